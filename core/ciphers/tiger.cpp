/*
 * Hashes bytes to three 64-bit numbers. TigerHash pads the input and gives each block of 64 bytes
 * to Compress, which runs three passes over the state. ApplyKeySchedule changes the message words
 * between the passes, and the old state is mixed in at the end.
 */
#include "core/ciphers/ciphers.h"
#include "core/ciphers/tables.h"

namespace ciphers {

namespace {

using State = std::array<std::uint64_t, 3>;
using Words = std::array<std::uint64_t, 8>;

constexpr auto kBoxes = [] {
    TableSource source(0x54696765);
    std::array<std::array<std::uint64_t, 256>, 4> boxes{};
    for (auto& box : boxes) box = source.Words<std::uint64_t, 256>();
    return boxes;
}();

// Does eight steps, in which the three numbers of the state take turns.
void RunPass(State& state, const Words& words, int first, std::uint64_t factor) {
    for (int i = 0; i < 8; ++i) {
        std::uint64_t& a = state[(first + i) % 3];
        std::uint64_t& b = state[(first + i + 1) % 3];
        std::uint64_t& c = state[(first + i + 2) % 3];
        c ^= words[i];
        std::uint64_t even = 0, odd = 0;
        for (int box = 0; box < 4; ++box) {
            // Bytes 0, 2, 4 and 6 go through boxes 0 to 3, and bytes 1, 3, 5 and 7 through boxes 3
            // to 0.
            even ^= kBoxes[box][ByteOf(c, 2 * box)];
            odd ^= kBoxes[3 - box][ByteOf(c, 2 * box + 1)];
        }
        a -= even;
        b = (b + odd) * factor;
    }
}

// The order of the lines matters, because most of them read words that earlier lines have just
// changed.
void ApplyKeySchedule(Words& x) {
    x[0] -= x[7] ^ 0xa5a5a5a5a5a5a5a5;
    x[1] ^= x[0];
    x[2] += x[1];
    x[3] -= x[2] ^ ~x[1] << 19;
    x[4] ^= x[3];
    x[5] += x[4];
    x[6] -= x[5] ^ ~x[4] >> 23;
    x[7] ^= x[6];
    x[0] += x[7];
    x[1] -= x[0] ^ ~x[7] << 19;
    x[2] ^= x[1];
    x[3] += x[2];
    x[4] -= x[3] ^ ~x[2] >> 23;
    x[5] ^= x[4];
    x[6] += x[5];
    x[7] -= x[6] ^ 0x0123456789abcdef;
}

void Compress(State& state, const std::uint8_t* block) {
    const State before = state;
    auto words = LoadLittle<Words>(block);
    for (int pass = 0; pass < 3; ++pass) {
        if (pass > 0) ApplyKeySchedule(words);
        // The passes start with number 0, 2 and 1 of the state, and multiply by 5, 7 and 9.
        RunPass(state, words, (3 - pass) % 3, 5 + 2 * pass);
    }
    state = {state[0] ^ before[0], state[1] - before[1], state[2] + before[2]};
}

}  // namespace

State TigerHash(Bytes bytes) {
    const auto blocks = PadToBlocks(bytes, 1);
    State state{0x0123456789abcdef, 0xfedcba9876543210, 0xf096a5b4c3b2e187};
    for (std::size_t i = 0; i < blocks.size(); i += 64) Compress(state, &blocks[i]);
    return state;
}

}  // namespace ciphers
