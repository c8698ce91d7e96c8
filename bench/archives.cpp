// Measures opening an archive, finding a member and reading it. Each of them is compared with the plain
// library call that does most of its work.
#include <benchmark/benchmark.h>
#include <zlib.h>

#include <cstdlib>
#include <filesystem>
#include <unordered_map>

#include "core/pak.h"
#include "platform/files.h"
#include "sample/writers/pak_writer.h"

namespace {

constexpr int kMembers = 50000;
constexpr std::size_t kMemberSize = 64 << 10;

std::string NameOf(int member) { return "data\\sprite\\monster\\" + std::to_string(member) + ".spr"; }

// An archive with many small members and a large one. The bytes of the large member hardly repeat.
class TemporaryArchive {
public:
    TemporaryArchive() {
        std::string folder = std::filesystem::temp_directory_path() / "archive-XXXXXX";
        platform::SetClientFolder(mkdtemp(folder.data()));
        CPakWriter writer;
        for (int i = 0; i < kMembers; ++i) writer.Add(NameOf(i), "small", 0);
        for (std::size_t i = 0; i < kMemberSize; ++i)
            m_large.push_back(static_cast<std::uint8_t>(i * i >> 7 ^ i / 64));
        writer.Add("large", m_large, pak::kDeflated | pak::kScrambledCycled);
        platform::WriteWholeFile("a.kvf", writer.Build());
        m_pak.Open(std::make_unique<CDiskFile>("a.kvf"));
    }
    ~TemporaryArchive() { std::filesystem::remove_all(platform::ClientFolder()); }

    CKPak m_pak;
    std::vector<std::uint8_t> m_large;
};

TemporaryArchive& GetArchive() {
    static TemporaryArchive archive;
    return archive;
}

std::vector<std::uint8_t> Deflated(const void* bytes, std::size_t size) {
    uLongf packedSize = compressBound(size);
    std::vector<std::uint8_t> packed(packedSize);
    compress(packed.data(), &packedSize, static_cast<const Bytef*>(bytes), size);
    packed.resize(packedSize);
    return packed;
}

void InflateWithZlib(benchmark::State& state, const std::vector<std::uint8_t>& packed, std::size_t size) {
    for (auto _ : state) {
        std::vector<std::uint8_t> bytes(size);
        uLongf done = size;
        uncompress(bytes.data(), &done, packed.data(), packed.size());
        benchmark::DoNotOptimize(bytes.data());
    }
}

// The comparison for `OpenArchive`: inflates a table with as many names and numbers as the archive's table
// contains.
void InflateTableWithZlib(benchmark::State& state) {
    std::string table;
    for (int i = 0; i < kMembers; ++i)
        table.append(NameOf(i)).append(1, '\0').append(std::to_string(i + 1e15), 0, 17);
    InflateWithZlib(state, Deflated(table.data(), table.size()), table.size());
}

void OpenArchive(benchmark::State& state) {
    GetArchive();
    for (auto _ : state) {
        CKPak pak;
        benchmark::DoNotOptimize(pak.Open(std::make_unique<CDiskFile>("a.kvf")));
    }
}

template <typename Find>
void MeasureFind(benchmark::State& state, Find&& find) {
    std::vector<std::string> names;
    for (int i = 0; i < 1000; ++i) names.push_back(NameOf(i * 7919 % kMembers));
    std::size_t next = 0;
    for (auto _ : state) benchmark::DoNotOptimize(find(names[++next % names.size()]));
}

void FindInHashTable(benchmark::State& state) {
    std::unordered_map<std::string, int> members;
    for (int i = 0; i < kMembers; ++i) members[NameOf(i)] = i;
    MeasureFind(state, [&](const std::string& name) { return members.find(name)->second; });
}

void FindArchiveMember(benchmark::State& state) {
    MeasureFind(state, [](const std::string& name) { return GetArchive().m_pak.FindEntry(name.c_str()); });
}

void InflateMemberWithZlib(benchmark::State& state) {
    const auto& bytes = GetArchive().m_large;
    InflateWithZlib(state, Deflated(bytes.data(), bytes.size()), bytes.size());
}

void ReadArchiveMember(benchmark::State& state) {
    CKPak& pak = GetArchive().m_pak;
    for (auto _ : state) benchmark::DoNotOptimize(pak.ReadEntry(*pak.FindEntry("large")));
}

}  // namespace

BENCHMARK(InflateTableWithZlib)->Unit(benchmark::kMillisecond);
BENCHMARK(OpenArchive)->Unit(benchmark::kMillisecond);
BENCHMARK(FindInHashTable);
BENCHMARK(FindArchiveMember);
BENCHMARK(InflateMemberWithZlib)->Unit(benchmark::kMicrosecond);
BENCHMARK(ReadArchiveMember)->Unit(benchmark::kMicrosecond);
