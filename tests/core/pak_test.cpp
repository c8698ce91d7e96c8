#include "core/pak.h"

#include <gtest/gtest.h>

#include <filesystem>

#include "sample/writers/pak_writer.h"
#include "tests/support/client_folder.h"

namespace {

using Bytes = std::vector<std::uint8_t>;

class MemoryFile : public CArchiveFile {
public:
    explicit MemoryFile(Bytes bytes) : m_bytes(std::move(bytes)) {}
    std::uint32_t Size() const override { return static_cast<std::uint32_t>(m_bytes.size()); }
    std::optional<Bytes> Read(std::uint32_t offset, std::uint32_t length) const override {
        if (std::uint64_t{offset} + length > m_bytes.size()) return std::nullopt;
        return Bytes(m_bytes.begin() + offset, m_bytes.begin() + offset + length);
    }

private:
    Bytes m_bytes;
};

// Returns bytes that can hardly be compressed, so that the stored size is close to the original one.
Bytes MakeNoise(std::size_t size) {
    Bytes bytes(size);
    std::uint32_t state = 1;
    for (auto& byte : bytes) byte = static_cast<std::uint8_t>((state = state * 1664525 + 1013904223) >> 24);
    return bytes;
}

std::optional<Bytes> Read(CKPak& pak, const char* name) {
    const PakEntry* entry = pak.FindEntry(name);
    return entry == nullptr ? std::nullopt : pak.ReadEntry(*entry);
}

bool CanOpen(const Bytes& bytes) { return CKPak().Open(std::make_unique<MemoryFile>(bytes)); }

}  // namespace

TEST(Pak, ReadsFilesOfAllVersions) {
    // The scrambling of a file depends on how many digits its compressed size has. So there is a file for
    // each number of digits.
    const std::size_t sizes[] = {0, 1, 90, 150, 8000, 20000, 300000, 1200000};
    for (const std::uint32_t version : {0x100, 0x101, 0x103, 0x200, 0x2ff}) {
        CPakWriter writer;
        for (const std::size_t size : sizes) {
            const std::string name = "Data\\\xb0\xa1\\Size" + std::to_string(size);
            writer.Add(name + ".bmp", MakeNoise(size), pak::kDeflated | pak::kScrambledCycled);
            writer.Add(name + ".gat", MakeNoise(size), pak::kDeflated | pak::kScrambledHead);
            writer.Add(name + ".txt", MakeNoise(size), 0);
        }
        CKPak pak;
        ASSERT_TRUE(pak.Open(std::make_unique<MemoryFile>(writer.Build(version))));
        for (const std::size_t size : sizes) {
            const std::string name = "data\\\xb0\xa1\\SIZE" + std::to_string(size);
            for (const char* extension : {".bmp", ".gat", ".txt"}) {
                EXPECT_EQ(Read(pak, (name + extension).c_str()), MakeNoise(size))
                    << version << name << extension;
            }
        }
        EXPECT_EQ(pak.FindEntry("data\\missing"), nullptr);
    }
}

TEST(Pak, ScramblesTheRightBlocks) {
    Bytes block = {0x01, 0x23, 0x45, 0x67, 0x89, 0xab, 0xcd, 0xef};
    pak::ToggleBlockScrambling(block);
    EXPECT_EQ(block, (Bytes{0x51, 0x76, 0x05, 0x76, 0x98, 0xea, 0xd9, 0xeb}));

    CPakWriter old;  // Archives of version 0x100 swap the two halves of each byte in the file names.
    old.Add("a.txt", "");
    const Bytes archive = old.Build(0x100), name = {0x16, 0xe2, 0x47, 0x87, 0x47, 0x00};
    EXPECT_FALSE(std::ranges::search(archive, name).empty());

    // With 100 compressed bytes or more, the first 20 blocks are transformed, and then every 4th. Of the
    // other blocks, every 7th is rearranged.
    const Bytes plain = MakeNoise(60 * 8);
    Bytes scrambled = plain;
    pak::ScrambleCycled(scrambled, 100);
    std::string kinds;
    for (std::size_t i = 0; i < 60; ++i) {
        Bytes before(plain.begin() + i * 8, plain.begin() + i * 8 + 8);
        const Bytes after(scrambled.begin() + i * 8, scrambled.begin() + i * 8 + 8);
        const bool isCopied = before == after;
        pak::ToggleBlockScrambling(before);
        kinds += isCopied ? '.' : before == after ? 'T' : 'r';
    }
    EXPECT_EQ(kinds, "TTTTTTTTTTTTTTTTTTTTT...T...T.r.T...T..rT...T...Tr..T...T.r.");
}

TEST(Pak, RefusesDamagedArchives) {
    CPakWriter writer;
    writer.Add("data\\a.txt", MakeNoise(500));
    writer.Add("data\\a.txt", "second of the name");
    for (const std::uint32_t version : {0x103, 0x200}) {
        const Bytes whole = writer.Build(version);
        CKPak pak;
        ASSERT_TRUE(pak.Open(std::make_unique<MemoryFile>(whole)));
        EXPECT_EQ(Read(pak, "data\\a.txt"), MakeNoise(500));
        for (std::size_t size = 0; size < whole.size(); ++size) {
            EXPECT_FALSE(CanOpen(Bytes(whole.begin(), whole.begin() + size))) << size;
        }
        for (const std::size_t magic : {0, 15}) {
            Bytes bad = whole;
            bad[magic] ^= 1;
            EXPECT_FALSE(CanOpen(bad));
        }
    }
    EXPECT_FALSE(CanOpen(writer.Build(0x104)));
    EXPECT_FALSE(CanOpen(writer.Build(0x300)));

    CPakWriter longName;
    longName.Add(std::string(252, 'a'), "x");
    EXPECT_FALSE(CanOpen(longName.Build()));

    // The table of files is 200 times larger than its stored bytes. A small archive could fill the memory.
    CPakWriter hugeTable;
    for (int i = 0; i < 10000; ++i) hugeTable.Add(std::string(200, 'a'), "", 0);
    EXPECT_FALSE(CanOpen(hugeTable.Build()));
}

// A player may replace the files of the game while it is running. Then an open archive may suddenly be
// shorter.
TEST(Pak, SurvivesATruncatedFile) {
    const TempClientFolder folder;
    CPakWriter writer;
    writer.Add("a", MakeNoise(50000), 0);
    platform::WriteWholeFile("a.kvf", writer.Build());
    CKPak pak;
    ASSERT_TRUE(pak.Open(std::make_unique<CDiskFile>("a.kvf")));
    EXPECT_EQ(Read(pak, "a"), MakeNoise(50000));
    std::filesystem::resize_file(platform::ClientFolder() + "/a.kvf", 10);
    EXPECT_EQ(Read(pak, "a"), std::nullopt);
}
