/*
 * Compresses 16 words to four: eight passes mix the state in place, and its last four words are
 * XORed in reverse order with the first four input words.
 */
#include "core/ciphers/ciphers.h"
#include "core/ciphers/tables.h"

namespace ciphers {

std::array<std::uint32_t, 4> SnefruCompress(const std::array<std::uint32_t, 16>& input) {
    constexpr int kPasses = 8;
    // The turns add up to 64, so each pass uses all four bytes of a word as index once and ends
    // with the words unrotated.
    constexpr int kTurns[] = {16, 8, 16, 24};
    static constexpr auto kBoxes = TableSource(0x536e6566).Words<std::uint32_t, kPasses * 2 * 256>();

    auto state = input;
    for (int pass = 0; pass < kPasses; ++pass) {
        for (const int turn : kTurns) {
            for (int i = 0; i < 16; ++i) {
                const std::uint32_t entry = kBoxes[(pass * 2 + i / 2 % 2) * 256 + ByteOf(state[i], 0)];
                state[(i + 1) % 16] ^= entry;
                state[(i + 15) % 16] ^= entry;
            }
            for (std::uint32_t& word : state) word = std::rotr(word, turn);
        }
    }
    return {input[0] ^ state[15], input[1] ^ state[14], input[2] ^ state[13], input[3] ^ state[12]};
}

}  // namespace ciphers
