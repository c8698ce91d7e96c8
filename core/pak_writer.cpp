/*
 * Builds an archive in memory, in the layout that `CKPak` reads. `Add` collects copies of the
 * files. `Build` turns each one into stored bytes and an entry of the table, which grow side by
 * side, and then joins header, data and table. A file is compressed, padded and scrambled in this
 * order, because the reader unscrambles before it unpacks. `Build` changes no member, so the same
 * files can be written in several versions.
 */
#include "core/pak_writer.h"

#include <zlib.h>

namespace {

using Bytes = std::vector<std::uint8_t>;

void Put(Bytes& out, std::span<const std::uint8_t> bytes) {
    out.insert(out.end(), bytes.begin(), bytes.end());
}

// Writes the lowest byte first, whatever the byte order of the machine: 46 becomes 2e 00 00 00.
void PutU32(Bytes& out, std::uint32_t value) {
    for (int shift = 0; shift < 32; shift += 8) out.push_back(static_cast<std::uint8_t>(value >> shift));
}

Bytes Deflate(std::span<const std::uint8_t> bytes) {
    // `compressBound` gives the worst case, so the stream fits. `compress` then sets `size` to the
    // real length, to which the buffer is cut.
    uLongf size = compressBound(bytes.size());
    Bytes out(size);
    compress(out.data(), &size, bytes.data(), bytes.size());
    out.resize(size);
    return out;
}

struct Stored {
    Bytes bytes;
    // The length before padding. It determines the interval of the scrambled blocks, so the reader
    // must find this number in the table and not the padded one.
    std::uint32_t compressedSize;
};

Stored Store(std::span<const std::uint8_t> bytes, std::uint8_t flags) {
    Bytes stored = (flags & pak::kDeflated) != 0 ? Deflate(bytes) : Bytes(bytes.begin(), bytes.end());
    const auto size = static_cast<std::uint32_t>(stored.size());
    // Fills up the last block, since the scrambling would leave out a shorter rest: 13 bytes
    // become 16.
    if ((flags & (pak::kScrambledCycled | pak::kScrambledHead)) != 0) stored.resize((size + 7) / 8 * 8);
    if ((flags & pak::kScrambledCycled) != 0) {
        pak::ScrambleCycled(stored, size);
    } else if ((flags & pak::kScrambledHead) != 0) {
        pak::ScrambleHead(stored);
    }
    return {std::move(stored), size};
}

// The name field of a table 0x1xx.
Bytes ScrambledName(const std::string& name, std::uint32_t version) {
    Bytes bytes(name.begin(), name.end());
    // The reader finds the end of the name by this byte, so the padding that may follow doesn't
    // become part of the name.
    bytes.push_back(0);
    if (version == 0x100) {
        pak::SwapNibbles(bytes);
        return bytes;
    }
    // A name of 9 characters has 10 bytes with its zero, 16 after padding and 22 with the bytes
    // around it. The reader swaps the nibbles before it undoes the DES round, so here the swap
    // comes last.
    bytes.resize((bytes.size() + 7) / 8 * 8);
    pak::TransformBlocks(bytes);
    pak::SwapNibbles(bytes);
    bytes.insert(bytes.begin(), 2, 0);
    bytes.insert(bytes.end(), 4, 0);
    return bytes;
}

}  // namespace

void CPakWriter::Add(std::string_view name, std::span<const std::uint8_t> bytes, std::uint8_t flags) {
    m_members.push_back({std::string(name), Bytes(bytes.begin(), bytes.end()), flags});
}

void CPakWriter::Add(std::string_view name, std::string_view text, std::uint8_t flags) {
    Add(name, std::span(reinterpret_cast<const std::uint8_t*>(text.data()), text.size()), flags);
}

std::vector<std::uint8_t> CPakWriter::Build(std::uint32_t version) const {
    const bool isV1 = (version & 0xff00) == 0x100;
    Bytes data;
    Bytes table;
    for (const Member& member : m_members) {
        // In a table 0x1xx, only the choice to compress is the caller's. The scrambling must
        // follow from the name, because the reader derives it from there.
        const auto flags = static_cast<std::uint8_t>(isV1 ? (member.flags & pak::kDeflated) |
                                                                pak::ScramblingOfName(HashedName(member.name))
                                                          : member.flags);
        const Stored stored = Store(member.bytes, flags);
        const auto realSize = static_cast<std::uint32_t>(member.bytes.size());
        const auto alignedSize = static_cast<std::uint32_t>(stored.bytes.size());
        if (isV1) {
            const Bytes name = ScrambledName(member.name, version);
            PutU32(table, static_cast<std::uint32_t>(name.size()));
            Put(table, name);
            // The reader subtracts the real size and the addend again: a compressed size of 100
            // and a real size of 250 are stored as 3423.
            PutU32(table, stored.compressedSize + realSize + pak::kCompressedSizeAddend);
            PutU32(table, alignedSize + pak::kAlignedSizeAddend);
        } else {
            table.insert(table.end(), member.name.begin(), member.name.end());
            table.push_back(0);
            PutU32(table, stored.compressedSize);
            PutU32(table, alignedSize);
        }
        PutU32(table, realSize);
        table.push_back(isV1 ? flags & pak::kDeflated : flags);
        // This must come before the bytes are appended: the size of the data so far is the offset
        // at which this file begins.
        PutU32(table, static_cast<std::uint32_t>(data.size()));
        Put(data, stored.bytes);
    }

    Bytes out(std::begin(pak::kMagic), std::end(pak::kMagic));
    // Fills with zeros up to offset 30. The four numbers after that end at 46, which is
    // `kHeaderSize`.
    out.resize(30);
    PutU32(out, static_cast<std::uint32_t>(data.size()));
    // With a seed of 0, the next number is simply the count plus `kCountBase`.
    PutU32(out, 0);
    PutU32(out, static_cast<std::uint32_t>(m_members.size()) + pak::kCountBase);
    PutU32(out, version);
    Put(out, data);
    if (!isV1) {
        const Bytes stream = Deflate(table);
        PutU32(out, static_cast<std::uint32_t>(stream.size()));
        // The unpacked size has to be written before the stream takes the place of `table`.
        PutU32(out, static_cast<std::uint32_t>(table.size()));
        table = stream;
    }
    Put(out, table);
    return out;
}
