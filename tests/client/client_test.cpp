#include "client/client.h"

#include <gtest/gtest.h>

#include "client/login_mode.h"
#include "core/resource_types.h"
#include "render/mouse.h"
#include "shell/mode_mgr.h"
#include "tests/support/client_folder.h"
#include "tests/support/input.h"

namespace {

std::vector<std::string> StartAndGetErrors() {
    TempClientFolder::Errors().clear();
    CClient client;
    EXPECT_FALSE(client.Start({}));
    client.Shutdown();
    return TempClientFolder::Errors();
}

}  // namespace

TEST(Client, ReportsUnreadableArchive) {
    const TempClientFolder folder;
    const std::vector<std::string> noData{"The archive data.kvf is missing or damaged."};
    EXPECT_EQ(StartAndGetErrors(), noData);
    platform::WriteWholeFile("data.kvf", "damaged");
    EXPECT_EQ(StartAndGetErrors(), noData);
    CPakWriter archive;
    archive.Add("data\\a", "a", 0);
    platform::WriteWholeFile("data.kvf", archive.Build());
    const std::vector<std::string> noMore{"The archive rdata.kvf is missing or damaged."};
    EXPECT_EQ(StartAndGetErrors(), noMore);
    platform::WriteWholeFile("rdata.kvf", "damaged");
    EXPECT_EQ(StartAndGetErrors(), noMore);
}

// At the start, the client reports the first of the files that it needs and can't find. It searches for each
// file in the data folder and in the archives.
TEST(Client, ReportsMissingFile) {
    TempClientFolder folder;
    folder.Write("clientinfo.xml",
                 "<clientinfo><servicetype>1</servicetype><connection><address>127.0.0.1</address>"
                 "<port>1</port></connection></clientinfo>");
    const auto missing = [](const std::string& file, const std::string& archive) {
        return std::vector{"The file data\\" + file + " is missing" + archive + "."};
    };
    constexpr struct {
        const char *file, *place;
    } kFiles[] = {{"sprite\\cursors.act", "sprite\\cursors.act"},
                  {"texture\\유저인터페이스\\login_interface\\win_login.bmp",
                   // In the game's editions for some countries, this folder contains the images of the
                   // windows.
                   "texture\\UI\\login_interface\\win_login.bmp"},
                  {"msgStringTable.txt", "msgStringTable.txt"}};
    for (const auto& [file, place] : kFiles) {
        EXPECT_EQ(StartAndGetErrors(), missing(file, ", and so is the archive data.kvf"));
        folder.Write(place, "x");
    }
    EXPECT_EQ(StartAndGetErrors(),
              missing("Lua Files\\DataInfo\\jobName.lub", ", and so is the archive data.kvf"));
    CPakWriter archive;
    archive.Add("data\\a", "a", 0);
    for (const char* name : {"data.kvf", "rdata.kvf"}) platform::WriteWholeFile(name, archive.Build());
    EXPECT_EQ(StartAndGetErrors(), missing("Lua Files\\DataInfo\\jobName.lub", ""));
}

// The game must process clicks and keys in the order in which they happened. The mouse is read only once per
// frame, so a key may have to wait for the next frame.
TEST(Client, ProcessesClicksAndKeysInOrder) {
    using Type = platform::Event::Type;
    const TempClientFolder folder;
    ASSERT_TRUE(CreateMainWindow(64, 48, false));
    PumpWindowMessages();
    input::SendMouseEvent(*GetMainWindow(), Type::MouseDown, 1, 1);
    input::SendMouseEvent(*GetMainWindow(), Type::MouseUp, 1, 1);
    input::SendKeyEvent(*GetMainWindow(), Type::KeyDown, platform::kKeyShift);
    std::string states;
    for (int picture = 0; picture < 3; ++picture) {
        PumpWindowMessages();
        g_mouse.Poll();
        states += std::to_string(g_mouse.Left()) + (platform::IsKeyDown(platform::kKeyShift) ? "+" : "-");
    }
    EXPECT_EQ(states, "1-3-0+");
    DestroyMainWindow();
    g_mouse.Init();
}

TEST(Client, AcceptsMissingLoginBackground) {
    const TempClientFolder folder;
    RegisterResourceTypes();
    ShowWallPaper("유저인터페이스\\login_interface\\other.bmp");
    EXPECT_TRUE(TempClientFolder::Errors().empty());
}
