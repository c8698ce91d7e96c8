#include "core/pak.h"

#include <zlib.h>

#include <algorithm>
#include <cstring>

#include "core/byte_reader.h"
#include "core/pak_format.h"

namespace {

// Deflated bytes never grow more than this many times: a larger size comes from a damaged table, and no
// memory is reserved for it.
constexpr std::uint32_t kLargestGrowth = 1100;

std::optional<std::vector<std::uint8_t>> Inflate(std::span<const std::uint8_t> from, std::uint32_t size) {
    if (size / kLargestGrowth > from.size()) return std::nullopt;
    std::vector<std::uint8_t> bytes(size);
    uLongf done = size;
    if (uncompress(bytes.data(), &done, from.data(), from.size()) != Z_OK || done != size)
        return std::nullopt;
    return bytes;
}

// A zero-terminated name; false when it is unterminated or too long to be found again.
bool ReadName(std::span<const std::uint8_t> bytes, HashedName& name) {
    const auto* text = reinterpret_cast<const char*>(bytes.data());
    const std::size_t length = bytes.empty() ? 0 : strnlen(text, bytes.size());
    if (length == bytes.size() || length > HashedName::kMaxLength) return false;
    name.Set({text, length});
    return true;
}

}  // namespace

bool CKPak::Open(std::unique_ptr<CMemFile> file) {
    m_file = std::move(file);
    m_entries.clear();
    if (m_file != nullptr && ReadTable()) {
        // Of two members with one name, the first of the table is found.
        std::ranges::stable_sort(m_entries, {}, &PakEntry::name);
        return true;
    }
    m_entries.clear();
    m_file.reset();
    return false;
}

bool CKPak::ReadTable() {
    const std::uint8_t* header = m_file->GetView(0, pak::kHeaderSize);
    if (header == nullptr || std::memcmp(header, pak::kMagic, sizeof pak::kMagic) != 0) return false;
    ByteReader in(header, pak::kHeaderSize);
    in.Seek(30);
    const std::uint32_t position = in.U32();
    const std::uint32_t seed = in.U32();
    const std::uint32_t count = in.U32() - seed - pak::kCountBase;
    const std::uint32_t version = in.U32();
    if (position > m_file->Size() - pak::kHeaderSize) return false;
    const std::uint32_t family = version & 0xff00;
    if (family == 0x100) return ReadTableV1(version, position + pak::kHeaderSize, count);
    return family == 0x200 && ReadTableV2(position + pak::kHeaderSize, count);
}

// Runs to the end of the file. A record: u32 length of the name field, the field, u32 compressed size + real
// size + addend, u32 aligned size + addend, u32 real size, u8 flags, u32 offset. From version 0x101 the field
// has 2 bytes before the name and 4 after it.
bool CKPak::ReadTableV1(std::uint32_t version, std::uint32_t position, std::uint32_t count) {
    constexpr std::size_t kAroundName = 6;
    if ((version & 0xff) > 3) return false;
    const std::uint32_t size = m_file->Size() - position;
    const std::uint8_t* table = m_file->GetView(position, size);
    ByteReader in(table, size);
    if (table == nullptr || !in.CanHold(count, 4 + 17)) return false;
    m_entries.resize(count);
    std::vector<std::uint8_t> name;
    for (PakEntry& entry : m_entries) {
        auto field = in.Bytes(in.U32());
        if ((version & 0xff) != 0) {
            if (field.size() < kAroundName) return false;
            field = field.subspan(2, field.size() - kAroundName);
        }
        name.assign(field.begin(), field.end());
        pak::SwapNibbles(name);
        if ((version & 0xff) != 0) pak::TransformBlocks(name);
        if (!ReadName(name, entry.name)) return false;
        const std::uint32_t sizes = in.U32();
        entry.alignedSize = in.U32() - pak::kAlignedSizeAddend;
        entry.realSize = in.U32();
        entry.compressedSize = sizes - entry.realSize - pak::kCompressedSizeAddend;
        entry.flags = in.U8() | pak::ScramblingOfName(entry.name);
        entry.offset = in.U32();
    }
    return in.Ok();
}

// u32 length of the zlib stream, u32 length of the table in it, the stream. A record of the table: the name
// with its zero, u32 compressed size, u32 aligned size, u32 real size, u8 flags, u32 offset.
bool CKPak::ReadTableV2(std::uint32_t position, std::uint32_t count) {
    const std::uint8_t* sizes = m_file->GetView(position, 8);
    if (sizes == nullptr) return false;
    ByteReader sizeReader(sizes, 8);
    const std::uint32_t streamSize = sizeReader.U32();
    const std::uint32_t tableSize = sizeReader.U32();
    const std::uint8_t* stream = m_file->GetView(position + 8, streamSize);
    if (stream == nullptr) return false;
    const auto table = Inflate({stream, streamSize}, tableSize);
    if (!table) return false;

    ByteReader in(*table);
    if (!in.CanHold(count, 1 + 17)) return false;
    m_entries.resize(count);
    for (PakEntry& entry : m_entries) {
        const auto rest = std::span(*table).subspan(in.Position());
        if (!ReadName(rest, entry.name)) return false;
        in.Skip(entry.name.Text().size() + 1);
        entry.compressedSize = in.U32();
        entry.alignedSize = in.U32();
        entry.realSize = in.U32();
        entry.flags = in.U8();
        entry.offset = in.U32();
    }
    return in.Ok();
}

const PakEntry* CKPak::FindEntry(const char* name) const {
    const HashedName searched(name);
    const auto found = std::ranges::lower_bound(m_entries, searched, {}, &PakEntry::name);
    return found != m_entries.end() && found->name == searched ? &*found : nullptr;
}

std::optional<std::vector<std::uint8_t>> CKPak::ReadStored(const PakEntry& entry) {
    if (entry.offset > m_file->Size() - pak::kHeaderSize) return std::nullopt;
    const std::lock_guard guard(m_viewLock);
    const std::uint8_t* stored = m_file->GetView(entry.offset + pak::kHeaderSize, entry.alignedSize);
    if (stored == nullptr) return std::nullopt;
    return std::vector<std::uint8_t>(stored, stored + entry.alignedSize);
}

std::optional<std::vector<std::uint8_t>> CKPak::ReadEntry(const PakEntry& entry) {
    auto data = ReadStored(entry);
    if (!data) return std::nullopt;
    if ((entry.flags & pak::kScrambledCycled) != 0) {
        pak::UnscrambleCycled(*data, entry.compressedSize);
    } else if ((entry.flags & pak::kScrambledHead) != 0) {
        pak::ScrambleHead(*data);
    }
    if ((entry.flags & pak::kDeflated) != 0) return Inflate(*data, entry.realSize);
    if (entry.realSize > data->size()) return std::nullopt;
    data->resize(entry.realSize);
    return data;
}
