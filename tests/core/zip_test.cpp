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

// A small one could fill the disk.
TEST(ZipTest, EntriesThatShareTheirBytesAddUp) {
    constexpr int kEntries = 40;
    const TempFolder folder;
    std::string archive = WriteZip({{"x", std::string(8 << 20, 'x')}});
    const std::size_t directory = archive.find("PK\x01\x02"), end = archive.find("PK\x05\x06");
    const std::string entry = archive.substr(directory, end - directory);
    for (int i = 1; i < kEntries; ++i) archive.insert(directory, entry);
    for (const std::size_t count : {8, 10}) archive[archive.rfind("PK\x05\x06") + count] = kEntries;
    platform::WriteWholeFile("a.zip", archive);
    EXPECT_FALSE(UnpackZip("a.zip", "out"));
    EXPECT_FALSE(platform::FileOrFolderExists("out"));
}

}  // namespace
