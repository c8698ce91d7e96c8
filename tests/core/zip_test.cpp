#include "core/zip.h"

#include <gtest/gtest.h>

#include "platform/files.h"
#include "sample/writers/zip_writer.h"
#include "tests/support/temp_folder.h"

namespace {

std::string TextOf(const char* name) {
    const auto bytes = platform::ReadWholeFile(name);
    return bytes ? std::string(bytes->begin(), bytes->end()) : "(none)";
}

TEST(ZipTest, UnpacksBelowAFolder) {
    const TempFolder folder;
    const std::string large(100000, 'x');
    const std::string archive =
        WriteZip({{"skin/", "", false}, {"skin/a.txt", "stored", false}, {"skin/deep/b.txt", large}});
    platform::WriteWholeFile("a.zip", archive + "with something behind it");
    EXPECT_FALSE(UnpackZip("no.zip", "out"));
    ASSERT_TRUE(UnpackZip("a.zip", "out"));
    EXPECT_EQ(TextOf("out\\skin\\a.txt"), "stored");
    EXPECT_EQ(TextOf("out\\skin\\deep\\b.txt"), large);

    std::string damaged = archive;
    damaged[damaged.find("stored")] = 'S';
    platform::WriteWholeFile("a.zip", damaged);
    EXPECT_FALSE(UnpackZip("a.zip", "out"));
}

TEST(ZipTest, NoFileLeavesTheFolder) {
    const TempFolder folder;
    for (const char* name : {"../x.txt", "a/..\\..\\x.txt", "/x.txt", "\\x.txt", "c:x.txt"}) {
        platform::WriteWholeFile("a.zip", WriteZip({{"first.txt", "first"}, {name, "x"}}));
        EXPECT_FALSE(UnpackZip("a.zip", "out")) << name;
    }
    EXPECT_EQ(TextOf("out\\first.txt"), "(none)");  // nothing of such an archive is trusted
    EXPECT_EQ(TextOf("x.txt"), "(none)");
}

}  // namespace
