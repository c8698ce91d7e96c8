/*
 * Collects members in memory and builds an archive from them: a header, the stored bytes of all
 * members, and then the table that describes them. Build() fills data and table side by side,
 * since each entry needs its member's place in the data. Versions 0x1xx scramble the names in the
 * table, while other versions compress the table as a whole. Build() leaves the members unchanged,
 * so one writer can produce several versions.
 */
#include "sample/writers/pak_writer.h"

#include <zlib.h>

#include "core/byte_writer.h"

namespace {

using Bytes = std::vector<std::uint8_t>;

Bytes Deflate(std::span<const std::uint8_t> bytes) {
    // The largest size that the compressed data can have. compress() replaces it with the real
    // size, to which the buffer is then cut.
    uLongf size = compressBound(bytes.size());
    Bytes out(size);
    compress(out.data(), &size, bytes.data(), bytes.size());
    out.resize(size);
    return out;
}

struct EncodedMember {
    Bytes bytes;
    // The size before padding, so it can be smaller than `bytes`.
    std::uint32_t compressedSize;
};

EncodedMember EncodeMember(std::span<const std::uint8_t> bytes, std::uint8_t flags) {
    Bytes stored = (flags & pak::kDeflated) != 0 ? Deflate(bytes) : Bytes(bytes.begin(), bytes.end());
    const auto size = static_cast<std::uint32_t>(stored.size());
    // Scrambled data is padded with zeros to a multiple of 8: 13 bytes become 16, and 16 stay 16.
    // `size` was taken before this and keeps the real length.
    if ((flags & (pak::kScrambledCycled | pak::kScrambledHead)) != 0) stored.resize((size + 7) / 8 * 8);
    if ((flags & pak::kScrambledCycled) != 0) {
        pak::ScrambleCycled(stored, size);
    } else if ((flags & pak::kScrambledHead) != 0) {
        // If both flags are set, only the cycled scrambling is applied.
        pak::ToggleHeadScrambling(stored);
    }
    return {std::move(stored), size};
}

// Returns the name as it is stored in the file list of an archive of version 0x1xx.
Bytes ScrambledName(const std::string& name, std::uint32_t version) {
    Bytes bytes(name.begin(), name.end());
    bytes.push_back(0);
    if (version == 0x100) {
        pak::SwapNibbles(bytes);
        return bytes;
    }
    // A name of 10 characters has 11 bytes with its final zero and grows to 16 here. The bytes
    // added around it below make 22.
    bytes.resize((bytes.size() + 7) / 8 * 8);
    pak::ToggleBlockScrambling(bytes);
    pak::SwapNibbles(bytes);
    bytes.insert(bytes.begin(), 2, 0);
    bytes.insert(bytes.end(), 4, 0);
    return bytes;
}

}  // namespace

void CPakWriter::Add(std::string_view name, std::span<const std::uint8_t> bytes, std::uint8_t flags) {
    // Copies the name and the bytes, so the caller needn't keep them.
    m_members.push_back({std::string(name), Bytes(bytes.begin(), bytes.end()), flags});
}

void CPakWriter::Add(std::string_view name, std::string_view text, std::uint8_t flags) {
    Add(name, std::span(reinterpret_cast<const std::uint8_t*>(text.data()), text.size()), flags);
}

std::vector<std::uint8_t> CPakWriter::Build(std::uint32_t version) const {
    const bool isV1 = (version & 0xff00) == 0x100;
    ByteWriter data, table;
    for (const Member& member : m_members) {
        // In versions 0x1xx, the name of a member decides how it is scrambled. Of the caller's
        // flags, only the one for compression counts.
        const auto flags = static_cast<std::uint8_t>(
            isV1 ? (member.flags & pak::kDeflated) | pak::GetScramblingFlag(HashedName(member.name))
                 : member.flags);
        const EncodedMember stored = EncodeMember(member.bytes, flags);
        const std::size_t realSize = member.bytes.size(), alignedSize = stored.bytes.size();
        if (isV1) {
            const Bytes name = ScrambledName(member.name, version);
            table.U32(name.size()).Bytes(name);
            // This field holds a sum. The compressed size can be found only by subtracting the
            // real size, which follows below, and the constant.
            table.U32(stored.compressedSize + realSize + pak::kCompressedSizeAddend);
            table.U32(alignedSize + pak::kAlignedSizeAddend);
        } else {
            table.Text(member.name).U32(stored.compressedSize).U32(alignedSize);
        }
        // The offset is the length of the data so far, so the entry must be written before the
        // member's bytes are appended. It counts from the end of the header.
        table.U32(realSize).U8(isV1 ? flags & pak::kDeflated : flags).U32(data.GetBytes().size());
        data.Bytes(stored.bytes);
    }

    ByteWriter out(Bytes(std::begin(pak::kMagic), std::end(pak::kMagic)));
    // Fills the space after the magic with zeros up to byte 30. The four fields that follow
    // complete a header of 46 bytes. The first is the length of the data, and so also the place of
    // the table after the header.
    out.GetBytes().resize(30);
    out.U32(data.GetBytes().size()).U32(0).U32(m_members.size() + pak::kCountBase).U32(version);
    out.Bytes(data.GetBytes());
    if (isV1) return out.Bytes(table.GetBytes()).GetBytes();
    const Bytes stream = Deflate(table.GetBytes());
    return out.U32(stream.size()).U32(table.GetBytes().size()).Bytes(stream).GetBytes();
}
