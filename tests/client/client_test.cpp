#include "client/client.h"

#include <gtest/gtest.h>

#include "tests/support/client_folder.h"

TEST(Client, NamesTheArchiveThatItCantRead) {
    ClientFolder folder;
    const auto errorsOfStart = [] {
        ClientFolder::Errors().clear();
        CClient client;
        EXPECT_FALSE(client.Start({}));
        client.End();
        return ClientFolder::Errors();
    };
    const std::vector<std::string> noData{"The archive data.kvf is missing or damaged."};
    EXPECT_EQ(errorsOfStart(), noData);
    platform::WriteWholeFile("data.kvf", "damaged");
    EXPECT_EQ(errorsOfStart(), noData);
    CPakWriter archive;
    archive.Add("data\\a", "a", 0);
    platform::WriteWholeFile("data.kvf", archive.Build());
    const std::vector<std::string> noMore{"The archive rdata.kvf is missing or damaged."};
    EXPECT_EQ(errorsOfStart(), noMore);
    platform::WriteWholeFile("rdata.kvf", "damaged");
    EXPECT_EQ(errorsOfStart(), noMore);
}
