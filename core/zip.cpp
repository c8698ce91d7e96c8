#include "core/zip.h"

#include <zlib.h>

#include <algorithm>

#include "core/byte_reader.h"
#include "platform/files.h"
#include "platform/new_folder.h"

namespace {

// Layout of the records (little-endian). Each begins with a mark of 4 bytes: the letters "PK" and two
// numbers.
//   end record of 22 bytes: "PK" 5 6, two u16 disk numbers, u16 entries on this disk, u16 entries in total,
//       u32 directory size, u32 directory offset, u16 comment length
//   directory entry of 46 bytes: "PK" 1 2, at 28 the length of the name
//   local header of 30 bytes: "PK" 3 4, at 26 the length of the name, at 28 that of the extra field;
//       the packed bytes follow after these
constexpr std::uint32_t kEndMark = 0x06054b50;
constexpr std::uint32_t kEntryMark = 0x02014b50;
constexpr std::uint32_t kLocalMark = 0x04034b50;
constexpr std::size_t kEndSize = 22;
constexpr std::size_t kEntrySize = 46;
constexpr std::uint32_t kMaxFileSize = 64 << 20;
constexpr std::size_t kMaxFiles = 20000;

// Returns the largest total size of the unpacked files. The game waits while it unpacks an archive, and a
// small archive could unpack to a huge size, because many entries may share the same packed bytes. So the
// limit grows with the size of the archive. The factor of 32 is enough for real archives, which contain
// images.
std::uint64_t MaxSizeOf(std::span<const std::uint8_t> archive) {
    constexpr std::uint64_t kAny = 16 << 20, kMostPacked = 32, kMost = 256 << 20;
    return std::min(kAny + archive.size() * kMostPacked, kMost);
}

std::optional<std::size_t> FindEndRecord(std::span<const std::uint8_t> archive) {
    if (archive.size() < kEndSize) return std::nullopt;
    const std::size_t last = archive.size() - kEndSize;
    // A comment of up to 0xffff bytes may follow the end record.
    const std::size_t first = last > 0xffff ? last - 0xffff : 0;
    for (std::size_t i = last + 1; i-- > first;) {
        if (ByteReader(archive.subspan(i)).U32() == kEndMark) return i;
    }
    return std::nullopt;
}

std::optional<std::vector<std::uint8_t>> InflateMember(std::span<const std::uint8_t> packed,
                                                       std::uint32_t size) {
    std::vector<std::uint8_t> bytes(size);
    z_stream stream{};
    if (inflateInit2(&stream, -MAX_WBITS) != Z_OK) return std::nullopt;
    stream.next_in = const_cast<Bytef*>(packed.data());
    stream.avail_in = static_cast<uInt>(packed.size());
    stream.next_out = bytes.data();
    stream.avail_out = size;
    const int result = inflate(&stream, Z_FINISH);
    const bool isWhole = result == Z_STREAM_END && stream.total_out == size;
    inflateEnd(&stream);
    if (!isWhole) return std::nullopt;
    return bytes;
}

bool StaysInside(const std::string& name) {
    if (name.starts_with('/') || name.starts_with('\\') || name.find(':') != std::string::npos) return false;
    std::string part;
    for (const char c : name + '/') {
        if (c != '/' && c != '\\') {
            part += c;
            continue;
        }
        if (part == "..") return false;
        part.clear();
    }
    return true;
}

// Returns whether the name would create too many nested folders. A single name could ask for thousands.
bool IsTooDeep(const ZipEntry& entry) {
    constexpr std::size_t kLongestName = 255;
    constexpr int kMostFolders = 8;
    const auto isSeparator = [](char c) { return c == '/' || c == '\\'; };
    return entry.name.size() > kLongestName || std::ranges::count_if(entry.name, isSeparator) > kMostFolders;
}

}  // namespace

std::optional<std::vector<ZipEntry>> ReadZipDirectory(std::span<const std::uint8_t> archive) {
    const auto end = FindEndRecord(archive);
    if (!end) return std::nullopt;
    ByteReader in(archive);
    in.Seek(*end + 10);
    const std::uint16_t count = in.U16();
    in.Skip(4);
    in.Seek(in.U32());
    if (!in.HasBytesFor(count, kEntrySize)) return std::nullopt;

    std::vector<ZipEntry> entries;
    for (int i = 0; i < count; ++i) {
        if (in.U32() != kEntryMark) return std::nullopt;
        ZipEntry entry;
        in.Skip(4);
        const bool isEncrypted = (in.U16() & 1) != 0;
        entry.method = in.U16();
        in.Skip(4);
        entry.checksum = in.U32();
        entry.packedSize = in.U32();
        entry.size = in.U32();
        const std::uint16_t nameLength = in.U16(), extraLength = in.U16(), commentLength = in.U16();
        in.Skip(8);
        entry.offset = in.U32();
        const auto name = in.Bytes(nameLength);
        entry.name.assign(name.begin(), name.end());
        in.Skip(extraLength + std::size_t{commentLength});
        if (!in.Ok() || isEncrypted) return std::nullopt;
        entries.push_back(std::move(entry));
    }
    return entries;
}

std::optional<std::vector<std::uint8_t>> ReadZipEntry(std::span<const std::uint8_t> archive,
                                                      const ZipEntry& entry) {
    ByteReader in(archive);
    in.Seek(entry.offset);
    if (in.U32() != kLocalMark || entry.size > kMaxFileSize) return std::nullopt;
    in.Skip(22);
    const std::uint16_t nameLength = in.U16(), extraLength = in.U16();
    in.Skip(nameLength + std::size_t{extraLength});
    const auto packed = in.Bytes(entry.packedSize);
    if (!in.Ok()) return std::nullopt;

    std::optional<std::vector<std::uint8_t>> bytes;
    if (entry.size == 0)
        bytes.emplace();  // An empty file needs no unpacking, whatever its compression method.
    else if (entry.method == 0 && entry.size == entry.packedSize)
        bytes.emplace(packed.begin(), packed.end());
    else if (entry.method == Z_DEFLATED)
        bytes = InflateMember(packed, entry.size);
    if (bytes && crc32(0, bytes->data(), static_cast<uInt>(bytes->size())) != entry.checksum)
        return std::nullopt;
    return bytes;
}

std::string UnpackZip(const std::string& archiveName, const std::string& folder) {
    const std::string damaged = "it is damaged";
    const auto archive = platform::ReadWholeFile(archiveName);
    if (!archive) return "it can't be read";
    const auto entries = ReadZipDirectory(*archive);
    if (!entries) return damaged;
    if (!std::ranges::all_of(*entries, StaysInside, &ZipEntry::name)) return "it writes outside its folder";
    if (entries->size() > kMaxFiles) return "it has too many files";
    if (std::ranges::any_of(*entries, IsTooDeep)) return "its folders are too deep";
    std::uint64_t size = 0;
    for (const ZipEntry& entry : *entries) size += entry.size;
    if (size > MaxSizeOf(*archive)) return "it is too large";
    platform::NewFolder files(folder);
    for (const ZipEntry& entry : *entries) {
        if (entry.name.ends_with('/')) continue;  // The entry is a folder.
        const auto bytes = ReadZipEntry(*archive, entry);
        if (!bytes) return damaged;
        if (!files.Write(entry.name, *bytes)) return "its files can't be written";
    }
    return {};
}
