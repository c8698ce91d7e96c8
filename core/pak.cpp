#include "core/pak.h"

#include <zlib.h>

#include <algorithm>
#include <bit>
#include <cstring>
#include <functional>
#include <utility>

#include "core/byte_reader.h"
#include "core/hashed_name.h"
#include "core/pak_format.h"
#include "platform/letter_case.h"

namespace {

// The table of files may unpack to 1 MB plus 64 times its stored size, and a file to 64 MB plus 64 times.
// Real ones stay far below that. Without these limits, a small archive could fill the memory.
constexpr std::uint64_t kInflateRatio = 64;
constexpr std::uint64_t kTableAllowance = 1 << 20;
constexpr std::uint64_t kFileAllowance = 64 << 20;

// Returns nothing if the bytes are damaged or `size` is above the limit.
std::optional<std::vector<std::uint8_t>> Inflate(std::span<const std::uint8_t> from, std::uint32_t size,
                                                 std::uint64_t allowance) {
    if (size > allowance + from.size() * kInflateRatio) return std::nullopt;
    std::vector<std::uint8_t> bytes(size);
    uLongf done = size;
    if (uncompress(bytes.data(), &done, from.data(), from.size()) != Z_OK || done != size)
        return std::nullopt;
    return bytes;
}

}  // namespace

bool CKPak::Open(std::unique_ptr<CArchiveFile> file) {
    m_file = std::move(file);
    m_entries.clear();
    m_names.clear();
    if (m_file != nullptr && ReadTable()) {
        FillBuckets();
        return true;
    }
    m_entries.clear();
    m_file.reset();
    return false;
}

// Converts the name at a position to lower case, and stores it in `entry`. Returns false if the name has no
// closing zero byte, or is too long to be found later.
bool CKPak::SetEntryName(std::size_t position, PakEntry& entry) {
    char* text = reinterpret_cast<char*>(m_names.data()) + position;
    const std::size_t left = m_names.size() - position, length = left == 0 ? 0 : strnlen(text, left);
    if (length == left || length > HashedName::kMaxLength) return false;
    std::transform(text, text + length, text, platform::ToLower);
    entry.name = static_cast<std::uint32_t>(position);
    entry.nameLength = static_cast<std::uint8_t>(length);
    return true;
}

std::size_t CKPak::BucketOf(std::string_view name) const {
    return std::hash<std::string_view>()(name) % m_buckets.size();
}

// If two files of the archive have the same name, `FindEntry` returns the one that comes first in the table
// of files.
void CKPak::FillBuckets() {
    m_buckets.assign(std::bit_ceil(m_entries.size() + 1), 0);
    for (std::size_t number = m_entries.size(); number > 0; --number) {
        PakEntry& entry = m_entries[number - 1];
        entry.next = std::exchange(m_buckets[BucketOf(NameOf(entry))], static_cast<std::uint32_t>(number));
    }
}

bool CKPak::ReadTable() {
    const auto header = m_file->Read(0, pak::kHeaderSize);
    if (!header || std::memcmp(header->data(), pak::kMagic, sizeof pak::kMagic) != 0) return false;
    ByteReader in(*header);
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

// Reads the table of files, which extends to the end of the archive. Layout of an entry:
//   u32 length of the name field, the field
//   u32 compressed size + real size + `kCompressedSizeAddend`, u32 aligned size + `kAlignedSizeAddend`
//   u32 real size, u8 flags, u32 offset
// From version 0x101 on, the field has 2 bytes before the name and 4 after it.
bool CKPak::ReadTableV1(std::uint32_t version, std::uint32_t position, std::uint32_t count) {
    constexpr std::size_t kAroundName = 6;
    if ((version & 0xff) > 3) return false;
    const auto table = m_file->Read(position, m_file->Size() - position);
    if (!table) return false;
    ByteReader in(*table);
    if (!in.HasBytesFor(count, 4 + 17)) return false;
    m_entries.resize(count);
    for (PakEntry& entry : m_entries) {
        auto field = in.Bytes(in.U32());
        if ((version & 0xff) != 0) {
            if (field.size() < kAroundName) return false;
            field = field.subspan(2, field.size() - kAroundName);
        }
        const std::size_t place = m_names.size();
        m_names.insert(m_names.end(), field.begin(), field.end());
        const auto name = std::span(m_names).subspan(place);
        pak::SwapNibbles(name);
        if ((version & 0xff) != 0) pak::ToggleBlockScrambling(name);
        if (!SetEntryName(place, entry)) return false;
        const std::uint32_t sizes = in.U32();
        entry.alignedSize = in.U32() - pak::kAlignedSizeAddend;
        entry.realSize = in.U32();
        entry.compressedSize = sizes - entry.realSize - pak::kCompressedSizeAddend;
        entry.flags = in.U8() | pak::GetScramblingFlag(HashedName(NameOf(entry)));
        entry.offset = in.U32();
    }
    return in.Ok();
}

// Reads a compressed table of files: u32 length of the zlib stream, u32 length of the table in it, the
// stream. Layout of an entry:
//   the name with its closing zero byte
//   u32 compressed size, u32 aligned size, u32 real size, u8 flags, u32 offset
bool CKPak::ReadTableV2(std::uint32_t position, std::uint32_t count) {
    const auto sizes = m_file->Read(position, 8);
    if (!sizes) return false;
    ByteReader sizeReader(*sizes);
    const std::uint32_t streamSize = sizeReader.U32();
    const std::uint32_t tableSize = sizeReader.U32();
    const auto stream = m_file->Read(position + 8, streamSize);
    if (!stream) return false;
    auto table = Inflate(*stream, tableSize, kTableAllowance);
    if (!table) return false;
    m_names = std::move(*table);

    ByteReader in(m_names);
    if (!in.HasBytesFor(count, 1 + 17)) return false;
    m_entries.resize(count);
    for (PakEntry& entry : m_entries) {
        if (!SetEntryName(in.Position(), entry)) return false;
        in.Skip(std::size_t{entry.nameLength} + 1);
        entry.compressedSize = in.U32();
        entry.alignedSize = in.U32();
        entry.realSize = in.U32();
        entry.flags = in.U8();
        entry.offset = in.U32();
    }
    return in.Ok();
}

const PakEntry* CKPak::FindEntry(const char* name) const {
    if (m_entries.empty()) return nullptr;
    char lowered[HashedName::kMaxLength];
    const std::size_t length = strnlen(name, sizeof lowered);
    std::transform(name, name + length, lowered, platform::ToLower);
    const std::string_view searched(lowered, length);
    for (std::uint32_t number = m_buckets[BucketOf(searched)]; number != 0;) {
        const PakEntry& entry = m_entries[number - 1];
        if (NameOf(entry) == searched) return &entry;
        number = entry.next;
    }
    return nullptr;
}

std::optional<std::vector<std::uint8_t>> CKPak::ReadEntry(const PakEntry& entry) const {
    if (entry.offset > m_file->Size() - pak::kHeaderSize) return std::nullopt;
    auto data = m_file->Read(entry.offset + pak::kHeaderSize, entry.alignedSize);
    if (!data) return std::nullopt;
    if ((entry.flags & pak::kScrambledCycled) != 0) {
        pak::UnscrambleCycled(*data, entry.compressedSize);
    } else if ((entry.flags & pak::kScrambledHead) != 0) {
        pak::ToggleHeadScrambling(*data);
    }
    if ((entry.flags & pak::kDeflated) != 0) return Inflate(*data, entry.realSize, kFileAllowance);
    if (entry.realSize > data->size()) return std::nullopt;
    data->resize(entry.realSize);
    return data;
}
