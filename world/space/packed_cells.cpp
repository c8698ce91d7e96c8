/*
 * Packs cells and directions into fixed byte arrays and reads them back. The writer pushes each
 * number in at the low end of a 64-bit buffer, so the reader, which takes from the low end, must
 * ask for the fields in exactly the reverse order. Any change to a Pack function needs the
 * mirrored change in its Unpack function.
 */
#include "world/space/packed_cells.h"

namespace {

constexpr int kCoordinateBits = 10;
constexpr int kSmallBits = 4;

// Writes numbers one after the other. The first one gets the highest bits.
class BitWriter {
public:
    BitWriter& Put(int value, int bits) {
        // The mask keeps a value out of its neighbours' bits, but values out of range wrap: as a
        // coordinate, 1024 becomes 0 and -1 becomes 1023.
        m_bits = m_bits << bits | (static_cast<std::uint64_t>(value) & ((1u << bits) - 1));
        return *this;
    }
    template <typename Packed>
    Packed Bytes() const {
        Packed packed;
        std::uint64_t rest = m_bits;
        // Filled from the last byte backwards. The fields must add up to the array's size, here 24
        // or 48 bits. Cell 100, 200 with direction 3 gives the bytes 19 0C 83 in hexadecimal.
        for (auto byte = packed.rbegin(); byte != packed.rend(); ++byte, rest >>= 8) {
            *byte = static_cast<std::uint8_t>(rest);
        }
        return packed;
    }

private:
    std::uint64_t m_bits = 0;
};

// Reads the numbers in reverse order, so the last one comes first.
class BitReader {
public:
    explicit BitReader(std::span<const std::uint8_t> packed) {
        for (const std::uint8_t byte : packed) m_bits = m_bits << 8 | byte;
    }
    int Take(int bits) {
        const int value = static_cast<int>(m_bits & ((1u << bits) - 1));
        m_bits >>= bits;
        return value;
    }

private:
    std::uint64_t m_bits = 0;
};

}  // namespace

PackedCellDir PackCellDir(int x, int y, int dir) {
    return BitWriter()
        .Put(x, kCoordinateBits)
        .Put(y, kCoordinateBits)
        .Put(dir, kSmallBits)
        .Bytes<PackedCellDir>();
}

PackedCellPair PackCellPair(const SubCell& from, const Cell& to) {
    return BitWriter()
        .Put(from.x, kCoordinateBits)
        .Put(from.y, kCoordinateBits)
        .Put(to.x, kCoordinateBits)
        .Put(to.y, kCoordinateBits)
        .Put(from.subX, kSmallBits)
        .Put(from.subY, kSmallBits)
        .Bytes<PackedCellPair>();
}

CellDir UnpackCellDir(std::span<const std::uint8_t, 3> packed) {
    BitReader bits(packed);
    CellDir place;
    // Four bits can hold up to 15, so the mask brings the direction into 0 to 7: 9 becomes 1.
    place.dir = bits.Take(kSmallBits) & 7;
    place.y = bits.Take(kCoordinateBits);
    place.x = bits.Take(kCoordinateBits);
    return place;
}

CellPair UnpackCellPair(std::span<const std::uint8_t, 6> packed) {
    BitReader bits(packed);
    CellPair pair;
    pair.from.subY = bits.Take(kSmallBits);
    pair.from.subX = bits.Take(kSmallBits);
    pair.to.y = bits.Take(kCoordinateBits);
    pair.to.x = bits.Take(kCoordinateBits);
    pair.from.y = bits.Take(kCoordinateBits);
    pair.from.x = bits.Take(kCoordinateBits);
    return pair;
}
