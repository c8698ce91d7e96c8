/*
 * Computes a hash of 16 bytes. Hash pads the input and passes it to Compress in blocks of 64
 * bytes. For each block, Compress runs two independent lines of steps from the same `m_state`,
 * driven by the tables in `kLines`, and then combines both results with the old state.
 */
#include "core/ciphers/ciphers.h"
#include "core/ciphers/tables.h"

namespace ciphers {

namespace {

// One of the two lines of 64 steps that run side by side.
struct Line {
    // The index of the message word that each step reads. Each round of 16 steps uses every word
    // once.
    std::uint8_t word[64];
    // How many bits each step rotates its sum to the left.
    std::uint8_t turn[64];
    std::uint32_t constant[4];
    int function[4];  // The mixing function for each round of 16 steps.
};

// clang-format off
constexpr Line kLines[] = {
    {{0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15,
      7, 4, 13, 1, 10, 6, 15, 3, 12, 0, 9, 5, 2, 14, 11, 8,
      3, 10, 14, 4, 9, 15, 8, 1, 2, 7, 0, 6, 13, 11, 5, 12,
      1, 9, 11, 10, 0, 8, 12, 4, 13, 3, 7, 15, 14, 5, 6, 2},
     {11, 14, 15, 12, 5, 8, 7, 9, 11, 13, 14, 15, 6, 7, 9, 8,
      7, 6, 8, 13, 11, 9, 7, 15, 7, 12, 15, 9, 11, 7, 13, 12,
      11, 13, 6, 7, 14, 9, 13, 15, 14, 8, 13, 6, 5, 12, 7, 5,
      11, 12, 14, 15, 14, 15, 9, 8, 9, 14, 5, 6, 8, 6, 5, 12},
     {0, 0x5a827999, 0x6ed9eba1, 0x8f1bbcdc},
     {0, 1, 2, 3}},
    {{5, 14, 7, 0, 9, 2, 11, 4, 13, 6, 15, 8, 1, 10, 3, 12,
      6, 11, 3, 7, 0, 13, 5, 10, 14, 15, 8, 12, 4, 9, 1, 2,
      15, 5, 1, 3, 7, 14, 6, 9, 11, 8, 12, 2, 10, 0, 4, 13,
      8, 6, 4, 1, 3, 11, 15, 0, 5, 12, 2, 13, 9, 7, 10, 14},
     {8, 9, 9, 11, 13, 15, 15, 5, 7, 7, 8, 11, 14, 14, 12, 6,
      9, 13, 15, 7, 12, 8, 9, 11, 7, 7, 12, 7, 6, 15, 13, 11,
      9, 7, 15, 11, 8, 6, 6, 14, 12, 13, 5, 14, 13, 13, 7, 5,
      15, 5, 8, 11, 14, 14, 6, 14, 6, 9, 12, 9, 12, 5, 15, 8},
     {0x50a28be6, 0x5c4dd124, 0x6d703ef3, 0},
     {3, 2, 1, 0}},
};
// clang-format on

std::uint32_t Mix(int function, std::uint32_t x, std::uint32_t y, std::uint32_t z) {
    switch (function) {
        case 0: return x ^ y ^ z;
        // Takes the bits of `y` where `x` has ones, and those of `z` elsewhere. The default case
        // selects between `x` and `y` by the bits of `z`.
        case 1: return (x & y) | (~x & z);
        case 2: return (x | ~y) ^ z;
        default: return (x & z) | (y & ~z);
    }
}

}  // namespace

void Ripemd128::Compress(const std::uint8_t* block) {
    State ends[2];
    for (int line = 0; line < 2; ++line) {
        const Line& plan = kLines[line];
        // These are copies, so the second line starts from the same values as the first.
        auto [a, b, c, d] = m_state;
        for (int i = 0; i < 64; ++i) {
            const std::uint32_t word = LoadLittle<std::uint32_t>(block + 4 * plan.word[i]);
            const std::uint32_t sum = a + Mix(plan.function[i / 16], b, c, d) + word + plan.constant[i / 16];
            // The order matters: each variable must be passed on before it is overwritten, and
            // `sum` already holds the old `a`.
            a = d, d = c, c = b, b = std::rotl(sum, plan.turn[i]);
        }
        ends[line] = {a, b, c, d};
    }
    const State& x = ends[0];
    const State& y = ends[1];
    // Each new word adds three different positions, for example old word 1, `x[2]` and `y[3]` for
    // word 0. The whole right side is computed before the assignment, so it sees only old words.
    m_state = {m_state[1] + x[2] + y[3], m_state[2] + x[3] + y[0], m_state[3] + x[0] + y[1],
               m_state[0] + x[1] + y[2]};
}

std::array<std::uint8_t, 16> Ripemd128::Hash(Bytes bytes) {
    // Empty input still gives one block. Up to 55 bytes fit into a single block with the mark and
    // the length, and 56 bytes need two.
    const auto blocks = PadToBlocks(bytes, 0x80);
    for (std::size_t i = 0; i < blocks.size(); i += 64) Compress(&blocks[i]);
    std::array<std::uint8_t, 16> hash;
    StoreLittle(hash.data(), m_state);
    return hash;
}

}  // namespace ciphers
