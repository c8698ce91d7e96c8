/*
 * Checks in which order archives and the data folder are searched for a file, and when reads,
 * seeks, writes and backups succeed. A test that touches files first makes a TempClientFolder,
 * puts files or archives in it and reads them back through ReadText or a CFile. The switch
 * g_readFolder is global, so a test that changes it must set it back.
 */
#include "core/file.h"

#include <gtest/gtest.h>

#include <atomic>
#include <thread>

#include "core/file_backup.h"
#include "core/service.h"
#include "tests/support/client_folder.h"

namespace {

// A file that can't be opened gives the text "missing", so no test file may have that text as its
// content.
std::string ReadText(const char* name) {
    CFile file;
    if (!file.Open(name)) return "missing";
    return {file.Bytes().begin(), file.Bytes().end()};
}

}  // namespace

TEST(File, LooksInArchivesThenInTheFolder) {
    TempClientFolder folder;
    folder.Write("a.txt", "folder");
    folder.Write("damaged.txt", "folder");
    folder.Write("only.txt", "folder");
    folder.Write("empty.txt", "");
    CPakWriter first;
    first.Add("data\\a.txt", "first");
    first.Add("data\\damaged.txt", "not deflated at all", 0);
    CPakWriter second;
    second.Add("data\\a.txt", "second");
    second.Add("data\\b.txt", "second");
    ASSERT_TRUE(folder.AddPak("data.kvf", first));
    ASSERT_TRUE(folder.AddPak("rdata.kvf", second));
    EXPECT_FALSE(g_fileMgr.AddPak("missing.kvf"));

    // Names match in any case, and the archive that was added first wins over the second one and
    // over the folder.
    EXPECT_EQ(ReadText("A.TXT"), "first");
    EXPECT_EQ(ReadText("b.txt"), "second");
    EXPECT_EQ(ReadText("only.txt"), "folder");
    // An empty file in the folder counts as missing.
    EXPECT_EQ(ReadText("empty.txt"), "missing");
    EXPECT_EQ(ReadText("c.txt"), "missing");
    EXPECT_TRUE(FileExists("b.txt") && FileExists("only.txt"));
    EXPECT_FALSE(FileExists("c.txt"));
    EXPECT_TRUE(folder.Errors().empty());

    g_readFolder = true;
    // The folder now comes before the archives, but b.txt isn't in it and still comes from the
    // second archive.
    EXPECT_EQ(ReadText("a.txt"), "folder");
    EXPECT_EQ(ReadText("b.txt"), "second");
    g_readFolder = false;
}

// If a file in an archive is damaged, the game reads it from the next archive. If no archive has it, the game
// reads it from the data folder.
TEST(File, SkipsDamagedArchiveMembers) {
    TempClientFolder folder;
    CPakWriter archive;
    archive.Add("data\\a.txt", std::string(100, 'x'));
    auto bytes = archive.Build();
    bytes[50] ^= 0xff;  // Damages the zlib stream.
    platform::WriteWholeFile("data.kvf", bytes);
    ASSERT_TRUE(g_fileMgr.AddPak("data.kvf"));
    EXPECT_EQ(ReadText("a.txt"), "missing");
    folder.Write("a.txt", "folder");
    EXPECT_EQ(ReadText("a.txt"), "folder");
}

TEST(File, ReadsAllOrNothing) {
    TempClientFolder folder;
    folder.Write("a.txt", "0123456789");
    CFile file;
    ASSERT_TRUE(file.Open("a.txt"));
    char bytes[10] = {};
    EXPECT_TRUE(file.Seek(4, 0));
    // Six bytes are left after position 4, so a read of seven fails as a whole and doesn't move
    // the position.
    EXPECT_FALSE(file.Read(bytes, 7));
    EXPECT_EQ(file.Position(), 4u);
    EXPECT_TRUE(file.Read(bytes, 6));
    EXPECT_EQ(std::string(bytes, 6), "456789");
    // Origin 2 counts from the end. Position 15 would lie outside the ten bytes, so the position
    // stays where the last read left it.
    EXPECT_FALSE(file.Seek(5, 2));
    EXPECT_EQ(file.Position(), 10u);
    EXPECT_TRUE(file.Seek(-3, 2) && file.Seek(0, 2));
    EXPECT_FALSE(file.Write("x", 1));
    file.Close();
    EXPECT_FALSE(file.Read(bytes, 0) || file.Seek(0, 0));
}

TEST(File, WritesOutsideTheDataFolder) {
    const TempClientFolder folder;
    CFile file;
    ASSERT_TRUE(file.Open("a.txt", CFile::kWrite));
    EXPECT_TRUE(file.Write("text", 4));
    char end[2] = {};
    EXPECT_TRUE(file.Seek(2, 0) && file.Read(end, 2));
    EXPECT_EQ(std::string(end, 2), "xt");
    EXPECT_FALSE(file.Read(end, 1));
    EXPECT_TRUE(file.Close());
    // Writing doesn't put "data\" before the name, so the file must be opened in the client folder
    // itself.
    ASSERT_TRUE(file.OpenInClientFolder("a.txt"));
    EXPECT_EQ(file.Size(), 4u);

    EXPECT_FALSE(file.Open("missing\\a.txt", CFile::kWrite));
    EXPECT_EQ(folder.Errors(), std::vector<std::string>{"missing\\a.txt"});
}

TEST(File, BackupIsHeldByOneClientAtATime) {
    TempClientFolder folder;
    folder.Write("a.txt", "old");
    std::atomic<bool> isSecondIn = false;
    // Declared outside the block, because the thread can finish only after `first` is destroyed.
    // Joining it inside the block would wait forever.
    std::thread second;
    {
        const FileBackup first("data\\a.txt");
        second = std::thread([&] {
            const FileBackup old("data\\a.txt");
            isSecondIn = true;
        });
        std::this_thread::sleep_for(std::chrono::milliseconds(20));
        EXPECT_FALSE(isSecondIn);
    }
    second.join();
    EXPECT_EQ(ReadText("a.txt"), "old");
}

TEST(File, MakesDataPaths) {
    EXPECT_EQ(MakeDataPath("a\\b.txt"), "data\\a\\b.txt");
    // Runs of forward slashes shrink to one, while backslashes stay. A path with a drive gets no
    // prefix.
    EXPECT_EQ(MakeDataPath("a////b//c.txt"), "data\\a/b/c.txt");
    EXPECT_EQ(MakeDataPath("C:\\temp\\a.txt"), "C:\\temp\\a.txt");
}
