/*
 * Tests unpacking of ZIP archives, which are built in memory, partly altered byte by byte, and
 * written to a temporary folder. `UnpackZip` returns an empty string on success and otherwise the
 * reason. Several tests also check that a refused archive leaves no files behind.
 */
#include "core/zip.h"

#include <gtest/gtest.h>

#include "platform/files.h"
#include "sample/writers/zip_writer.h"
#include "tests/support/temp_folder.h"

namespace {

// Tells a missing file, "(none)", from an empty one.
std::string ReadText(const char* name) {
    const auto bytes = platform::ReadWholeFile(name);
    return bytes ? std::string(bytes->begin(), bytes->end()) : "(none)";
}

TEST(ZipTest, UnpacksIntoAFolder) {
    const TempFolder folder;
    const std::string large(100000, 'x');
    // `false` stores a file uncompressed, so its text can be found and changed in the archive
    // below.
    const std::string archive = WriteZip(
        {{"skin/", "", false}, {"skin/a.txt", "stored", false}, {"skin/deep/b.txt", large}, {"Skin/Empty"}});
    platform::WriteWholeFile("a.zip", archive + "with something behind it");
    EXPECT_EQ(UnpackZip("no.zip", "out"), "it can't be read");
    ASSERT_EQ(UnpackZip("a.zip", "out"), "");
    EXPECT_EQ(ReadText("out\\skin\\a.txt"), "stored");
    EXPECT_EQ(ReadText("out\\skin\\deep\\b.txt"), large);
    EXPECT_EQ(ReadText("out\\skin\\empty"), "");

    std::string damaged = archive;
    // The structure of the archive stays intact, so only the checksum can reveal this change.
    damaged[damaged.find("stored")] = 'S';
    platform::WriteWholeFile("a.zip", damaged);
    EXPECT_EQ(UnpackZip("a.zip", "out"), "it is damaged");
}

TEST(ZipTest, NoFileLeavesTheFolder) {
    const TempFolder folder;
    for (const char* name : {"../x.txt", "a/..\\..\\x.txt", "/x.txt", "\\x.txt", "c:x.txt"}) {
        // The good file comes first. It would already be on the disk if names were checked only
        // while unpacking.
        platform::WriteWholeFile("a.zip", WriteZip({{"first.txt", "first"}, {name, "x"}}));
        EXPECT_NE(UnpackZip("a.zip", "out"), "") << name;
    }
    EXPECT_EQ(ReadText("out\\first.txt"), "(none)");  // If one name isn't allowed, nothing is unpacked.
    EXPECT_EQ(ReadText("x.txt"), "(none)");
}

TEST(ZipTest, LimitsTheNumberAndDepthOfFiles) {
    constexpr int kSome = 5000, kMost = 20000;
    const TempFolder folder;
    std::vector<ZipMember> members;
    for (int i = 0; i < kSome; ++i) members.push_back({"Skin/" + std::to_string(i) + ".BMP", "", false});
    platform::WriteWholeFile("a.zip", WriteZip(members));
    EXPECT_EQ(UnpackZip("a.zip", "out"), "");
    EXPECT_EQ(ReadText("out\\skin\\4999.bmp"), "");
    // Fills up to 20001 entries, one too many. Entries with the same name are counted separately.
    members.resize(kMost + 1, {"again.txt", "", false});
    platform::WriteWholeFile("a.zip", WriteZip(members));
    EXPECT_EQ(UnpackZip("a.zip", "out"), "it has too many files");

    std::string deep = "x";
    // The name gets 60001 bytes, which still fits the 16-bit length field of a ZIP entry.
    for (int i = 0; i < 30000; ++i) deep.insert(0, "a/");
    platform::WriteWholeFile("a.zip", WriteZip({{deep, "", false}}));
    EXPECT_EQ(UnpackZip("a.zip", "out"), "its folders are too deep");
}

// Several entries may refer to the same bytes. So a small archive could fill the disk, while the game waits
// for it.
TEST(ZipTest, OverlappingEntriesCountTowardsTheSizeLimit) {
    constexpr int kEntries = 3;
    const TempFolder folder;
    std::string archive = WriteZip({{"x", std::string(8 << 20, 'x')}});
    // These signatures begin a directory entry and the record at the end of the archive.
    const std::size_t directory = archive.find("PK\x01\x02"), end = archive.find("PK\x05\x06");
    const std::string entry = archive.substr(directory, end - directory);
    // Each copy refers to the same compressed data, so the archive hardly grows, but unpacks to 3
    // * 8 MB.
    for (int i = 1; i < kEntries; ++i) archive.insert(directory, entry);
    // The end record holds the number of entries twice, at offsets 8 and 10. It is searched for
    // again because the copies have moved it.
    for (const std::size_t count : {8, 10}) archive[archive.rfind("PK\x05\x06") + count] = kEntries;
    platform::WriteWholeFile("a.zip", archive);
    EXPECT_EQ(UnpackZip("a.zip", "out"), "it is too large");
    // The size is checked before anything is written, so not even the folder is created.
    EXPECT_FALSE(platform::FileOrFolderExists("out"));
}

}  // namespace
