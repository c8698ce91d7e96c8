#include "platform/files.h"

#include <gtest/gtest.h>
#include <sys/syscall.h>
#include <unistd.h>

#include <cerrno>
#include <filesystem>
#include <fstream>

#include "tests/support/temp_folder.h"

namespace fs = std::filesystem;

namespace {

std::string ReadText(std::string_view name) {
    const auto bytes = platform::ReadWholeFile(name);
    return bytes ? std::string(bytes->begin(), bytes->end()) : "missing";
}

int g_renameRefusal = 0;

}  // namespace

// Replaces the system's function of this name, so that a test can make it fail.
extern "C" int renameat2(int fromFolder, const char* from, int toFolder, const char* to,
                         unsigned flags) noexcept {
    if (g_renameRefusal == 0)
        return static_cast<int>(syscall(SYS_renameat2, fromFolder, from, toFolder, to, flags));
    errno = g_renameRefusal;
    return -1;
}

TEST(Files, FindsFilesDespiteCaseAndCodePage) {
    const TempFolder folder;
    fs::create_directories(folder.Path() + "/Data/유저");
    std::ofstream(folder.Path() + "/Data/유저/Name.TXT") << "here";

    // "유저" in code page 949.
    EXPECT_EQ(ReadText("data\\\xc0\xaf\xc0\xfa/name.txt"), "here");
    EXPECT_EQ(ReadText("DATA\\x\\..\\.\\\xc0\xaf\xc0\xfa\\\\NAME.txt"), "here");
    // The client remembers the file names of each folder. It must also find a file that is created just after
    // it has read the folder.
    EXPECT_FALSE(platform::FileOrFolderExists("data\\second.txt"));
    std::ofstream(folder.Path() + "/Data/Second.txt") << "2";
    EXPECT_EQ(ReadText("data\\second.txt"), "2");
}

// Some programs for unpacking archives write Korean file names wrongly: they take the bytes for western
// letters, or don't convert them at all. The game must find such files nevertheless.
TEST(Files, KoreanNamesAreFoundInForeignSpellings) {
    for (const char* spelling : {"\u00c0\u00af\u00c0\u00fa", "\xc0\xaf\xc0\xfa"}) {
        const TempFolder folder;
        std::filesystem::create_directories(folder.Path() + "/data/" + spelling);
        std::ofstream(folder.Path() + "/data/" + spelling + "/A.txt") << "here";
        EXPECT_EQ(ReadText("data\\\xc0\xaf\xc0\xfa\\a.txt"), "here");
        // The folder "가", with its bytes taken for western letters.
        std::filesystem::create_directories(folder.Path() + "/data/\u00b0\u00a1");
        std::filesystem::create_directories(folder.Path() + "/data/유저");
        std::ofstream(folder.Path() + "/data/유저/a.txt") << "the right one";
        EXPECT_EQ(ReadText("data\\\xc0\xaf\xc0\xfa\\a.txt"), "the right one");
        EXPECT_TRUE(platform::FileOrFolderExists("data\\\xb0\xa1"));
    }
}

TEST(Files, StayInTheClientFolder) {
    const TempFolder folder;
    for (const char* name : {"..\\a", "data\\..\\..\\a", "/etc/passwd", "\\\\server\\a", "C:\\a", "c:a"}) {
        EXPECT_FALSE(platform::ResolvePath(name)) << name;
        EXPECT_FALSE(platform::WriteWholeFile(name, "x")) << name;
        EXPECT_FALSE(platform::ReadWholeFile(name)) << name;
    }
    EXPECT_TRUE(platform::ResolvePath("data\\..\\_tmpEmblem\\a.ebm"));
}

TEST(Files, ReplaceAFileOnlyWhenItIsWhole) {
    const TempFolder folder;
    ASSERT_TRUE(platform::WriteWholeFile("new\\folder\\a.txt", "old"));
    platform::OutputFile file;
    ASSERT_TRUE(file.Create("new/folder/a.txt"));
    EXPECT_TRUE(file.Write("01234", 5));
    EXPECT_TRUE(file.Seek(1));
    EXPECT_TRUE(file.Write("x", 1));
    EXPECT_EQ(ReadText("new\\folder\\a.txt"), "old");
    EXPECT_TRUE(file.Close());
    EXPECT_EQ(ReadText("new\\folder\\a.txt"), "0x234");
    EXPECT_FALSE(file.Create("new"));  // There is a folder with this name.
    EXPECT_EQ(platform::ListFolder("new\\folder\\*").size(), 1u);
}

// Some file systems can't check for the target and rename in one step. Even there, an existing file mustn't
// be overwritten.
TEST(Files, MoveDoesntOverwrite) {
    const TempFolder folder;
    for (const int refusal : {0, EINVAL, ENOSYS}) {
        g_renameRefusal = refusal;
        platform::WriteWholeFile("a.txt", "a");
        platform::WriteWholeFile("b.txt", "b");
        EXPECT_FALSE(platform::MoveFile("a.txt", "b.txt"));
        EXPECT_EQ(ReadText("b.txt"), "b");
        platform::RemoveFile("b.txt");
        EXPECT_TRUE(platform::MoveFile("a.txt", "b.txt")) << refusal;
        EXPECT_EQ(ReadText("a.txt") + ReadText("b.txt"), "missinga");
    }
    g_renameRefusal = 0;
}

TEST(Files, ListsByPattern) {
    const TempFolder folder;
    for (const char* name : {"b.rrf", "A.RRF", "c.txt", "noextension"}) platform::WriteWholeFile(name, "123");
    platform::CreateFolder("d.rrf");
    const auto names = [](const char* pattern) {
        std::string all;
        for (const auto& entry : platform::ListFolder(pattern))
            all += entry.name + (entry.isFolder ? "/ " : " ");
        return all;
    };
    EXPECT_EQ(names("*.rrf"), "A.RRF b.rrf d.rrf/ ");
    EXPECT_EQ(names(".\\?.t*t"), "c.txt ");
    EXPECT_EQ(names("*.*"), "A.RRF b.rrf c.txt d.rrf/ noextension ");
    EXPECT_EQ(names("missing\\*"), "");
}

TEST(Files, OpenByListedName) {
    const TempFolder folder;
    fs::create_directory(folder.Path() + "/skin");
    for (const char* name : {"Grün", "Grön", "한글 €", "😀\u0301?"})
        std::ofstream(folder.Path() + "/skin/" + name) << name;
    const auto entries = platform::ListFolder("skin\\*");
    EXPECT_EQ(entries.size(), 4u);
    for (const auto& entry : entries)
        EXPECT_EQ(ReadText("SKIN\\" + entry.name), platform::NameToUtf8(entry.name));
    // In a file name, the byte 0xFF and six hexadecimal digits stand for a character. Here the first group
    // stands for "/", which isn't allowed in a name, and the second one has too few digits. Both are dropped.
    EXPECT_EQ(platform::NameToUtf8("a\xff"
                                   "00002fb\xff"
                                   "0000"),
              "ab");
}

TEST(Files, DeleteATreeWithoutFollowingLinks) {
    const TempFolder folder;
    platform::WriteWholeFile("keep\\a.txt", "a");
    platform::WriteWholeFile("skin\\deep\\b.txt", "b");
    fs::create_directory_symlink(folder.Path() + "/keep", folder.Path() + "/skin/deep/link");

    for (const char* name : {"", ".", "skin\\..", "..", "missing"}) {
        EXPECT_FALSE(platform::DeleteDirectoryTree(name)) << name;
    }
    EXPECT_TRUE(platform::DeleteDirectoryTree("skin"));
    EXPECT_FALSE(platform::FileOrFolderExists("skin"));
    EXPECT_EQ(ReadText("keep\\a.txt"), "a");
}
