#include "core/des_round.h"

#include <array>
#include <bit>
#include <cstring>

namespace {

// clang-format off
constexpr std::uint8_t kSubstitutions[8][64] = {
    {14, 4,13, 1, 2,15,11, 8, 3,10, 6,12, 5, 9, 0, 7, 0,15, 7, 4,14, 2,13, 1,10, 6,12,11, 9, 5, 3, 8,
      4, 1,14, 8,13, 6, 2,11,15,12, 9, 7, 3,10, 5, 0,15,12, 8, 2, 4, 9, 1, 7, 5,11, 3,14,10, 0, 6,13},
    {15, 1, 8,14, 6,11, 3, 4, 9, 7, 2,13,12, 0, 5,10, 3,13, 4, 7,15, 2, 8,14,12, 0, 1,10, 6, 9,11, 5,
      0,14, 7,11,10, 4,13, 1, 5, 8,12, 6, 9, 3, 2,15,13, 8,10, 1, 3,15, 4, 2,11, 6, 7,12, 0, 5,14, 9},
    {10, 0, 9,14, 6, 3,15, 5, 1,13,12, 7,11, 4, 2, 8,13, 7, 0, 9, 3, 4, 6,10, 2, 8, 5,14,12,11,15, 1,
     13, 6, 4, 9, 8,15, 3, 0,11, 1, 2,12, 5,10,14, 7, 1,10,13, 0, 6, 9, 8, 7, 4,15,14, 3,11, 5, 2,12},
    { 7,13,14, 3, 0, 6, 9,10, 1, 2, 8, 5,11,12, 4,15,13, 8,11, 5, 6,15, 0, 3, 4, 7, 2,12, 1,10,14, 9,
     10, 6, 9, 0,12,11, 7,13,15, 1, 3,14, 5, 2, 8, 4, 3,15, 0, 6,10, 1,13, 8, 9, 4, 5,11,12, 7, 2,14},
    { 2,12, 4, 1, 7,10,11, 6, 8, 5, 3,15,13, 0,14, 9,14,11, 2,12, 4, 7,13, 1, 5, 0,15,10, 3, 9, 8, 6,
      4, 2, 1,11,10,13, 7, 8,15, 9,12, 5, 6, 3, 0,14,11, 8,12, 7, 1,14, 2,13, 6,15, 0, 9,10, 4, 5, 3},
    {12, 1,10,15, 9, 2, 6, 8, 0,13, 3, 4,14, 7, 5,11,10,15, 4, 2, 7,12, 9, 5, 6, 1,13,14, 0,11, 3, 8,
      9,14,15, 5, 2, 8,12, 3, 7, 0, 4,10, 1,13,11, 6, 4, 3, 2,12, 9, 5,15,10,11,14, 1, 7, 6, 0, 8,13},
    { 4,11, 2,14,15, 0, 8,13, 3,12, 9, 7, 5,10, 6, 1,13, 0,11, 7, 4, 9, 1,10,14, 3, 5,12, 2,15, 8, 6,
      1, 4,11,13,12, 3, 7,14,10,15, 6, 8, 0, 5, 9, 2, 6,11,13, 8, 1, 4,10, 7, 9, 5, 0,15,14, 2, 3,12},
    {13, 2, 8, 4, 6,15,11, 1,10, 9, 3,14, 5, 0,12, 7, 1,15,13, 8,10, 3, 7, 4,12, 5, 6,11, 0,14, 9, 2,
      7,11, 4, 1, 9,12,14, 2, 0, 6,10,13,15, 3, 5, 8, 2, 1,14, 7, 4,10, 8,13,15,12, 9, 0, 3, 5, 6,11},
};
constexpr int kPermutation[32] = {
    16, 7,20,21,29,12,28,17, 1,15,23,26, 5,18,31,10, 2, 8,24,14,32,27, 3, 9,19,13,30, 6,22,11, 4,25,
};
// Which bits of the block form the first half of the permuted block. Bit 1 is the highest bit of the first
// byte.
constexpr int kInitialLeft[32] = {
    58,50,42,34,26,18,10, 2,60,52,44,36,28,20,12, 4,62,54,46,38,30,22,14, 6,64,56,48,40,32,24,16, 8,
};
// clang-format on

constexpr int Substitute(int box, int in) {
    const int row = (in >> 4 & 2) | (in & 1);
    return kSubstitutions[box][row * 16 + (in >> 1 & 15)];
}

// For each substitution box and each of its 64 inputs: the bits of the block that the round inverts. The
// highest byte of this mask belongs to the first byte of the block.
constexpr auto kTurnedBits = [] {
    std::array<std::array<std::uint64_t, 64>, 8> turned{};
    for (int box = 0; box < 8; ++box) {
        for (int in = 0; in < 64; ++in) {
            const std::uint32_t out = Substitute(box, in);
            const std::uint32_t word = out << (28 - 4 * box);
            for (int i = 0; i < 32; ++i) {
                if ((word >> (32 - kPermutation[i]) & 1) != 0) {
                    turned[box][in] |= std::uint64_t{1} << (64 - kInitialLeft[i]);
                }
            }
        }
    }
    return turned;
}();

// Returns the second half of the permuted block. Its first byte consists of the highest bits of all eight
// bytes, from the last byte to the first. The next bytes consist of their third, fifth and seventh highest
// bits.
std::uint32_t GetInitialRightHalf(std::uint64_t block) {
    constexpr std::uint64_t kColumns = 0x0101010101010101;
    // A multiplication by this number gathers one bit of each byte in the highest byte.
    constexpr std::uint64_t kGather = 0x8040201008040201;
    std::uint32_t right = 0;
    for (int shift = 7; shift > 0; shift -= 2) {
        right = right << 8 | static_cast<std::uint32_t>((block >> shift & kColumns) * kGather >> 56);
    }
    return right;
}

}  // namespace

int DesSubstitution(int box, int in) { return Substitute(box, in); }

void KeylessDesRound(std::uint8_t* block) {
    static_assert(std::endian::native == std::endian::little);
    std::uint64_t bits = 0;
    std::memcpy(&bits, block, sizeof bits);
    bits = __builtin_bswap64(bits);
    const std::uint32_t right = GetInitialRightHalf(bits);
    for (int box = 0; box < 8; ++box) {
        bits ^= kTurnedBits[box][std::rotl(right, 5 + 4 * box) & 63];
    }
    bits = __builtin_bswap64(bits);
    std::memcpy(block, &bits, sizeof bits);
}
