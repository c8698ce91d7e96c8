#include <vector>

#include "core/ciphers/ciphers.h"
#include "core/ciphers/tables.h"
#include "core/des_round.h"

namespace ciphers {

namespace {

// `RoundTable` contains the output of all eight S-boxes for each number of 16 bits. This table says which six
// bits of the number are the input of each box.
constexpr int kInputBits[8][6] = {{2, 5, 6, 9, 11, 13},  {1, 4, 7, 10, 8, 14},  {3, 6, 8, 13, 0, 15},
                                  {12, 14, 1, 2, 4, 10}, {0, 10, 3, 14, 6, 12}, {7, 8, 12, 15, 1, 5},
                                  {9, 15, 5, 11, 2, 7},  {11, 13, 0, 4, 3, 9}};

// In each round, the eight boxes need 48 bits of input, but an index of `RoundTable` has only 16. So each
// round looks up the table four times, and uses the output of only two boxes each time. `in` selects the bits
// that these two boxes take from three words, and `out` selects their output.
struct Pair {
    std::uint16_t in[3];
    std::uint16_t out;
};
constexpr Pair kPairs[] = {{{0x0036, 0x06c0, 0x6900}, 0x000f},
                           {{0x5048, 0x2106, 0x8411}, 0x00f0},
                           {{0x8601, 0x4828, 0x10c4}, 0x3300},
                           {{0x2980, 0x9011, 0x022a}, 0xcc00}};

const std::vector<std::uint16_t>& RoundTable() {
    static const std::vector<std::uint16_t> table = [] {
        std::vector<std::uint16_t> made(0x10000);
        for (int i = 0; i < 0x10000; ++i) {
            for (int box = 0; box < 8; ++box) {
                int in = 0;
                for (int bit = 0; bit < 6; ++bit) in |= (i >> kInputBits[box][bit] & 1) << bit;
                // The boxes are those of DES, but only the outer two of their four output bits are used.
                const int des = DesSubstitution(box, in);
                made[i] |= static_cast<std::uint16_t>(((des >> 2 & 2) | (des & 1)) << 2 * box);
            }
        }
        return made;
    }();
    return table;
}

std::uint16_t Round(std::uint16_t a, std::uint16_t b, std::uint16_t c, const std::uint16_t* key) {
    const std::vector<std::uint16_t>& table = RoundTable();
    std::uint16_t out = 0;
    for (const Pair& pair : kPairs) {
        out |=
            table[((a ^ key[0]) & pair.in[0]) | ((b ^ key[1]) & pair.in[1]) | ((c ^ key[2]) & pair.in[2])] &
            pair.out;
    }
    return out;
}

}  // namespace

MacGuffin::MacGuffin(Bytes key) {
    const auto bytes = Padded<16>(key);
    for (int half = 0; half < 2; ++half) {
        std::uint8_t block[8];
        std::memcpy(block, &bytes[8 * half], sizeof block);
        for (int word = 0; word < kRounds * 3; word += 3) {
            Encrypt(block);
            for (int i = 0; i < 3; ++i) m_keys[word + i] ^= LoadLittle<std::uint16_t>(block + 2 * i);
        }
    }
}

void MacGuffin::Encrypt(std::uint8_t* block) const {
    auto words = LoadLittle<std::array<std::uint16_t, 4>>(block);
    for (int i = 0; i < kRounds; ++i) {
        words[i % 4] ^= Round(words[(i + 1) % 4], words[(i + 2) % 4], words[(i + 3) % 4], &m_keys[3 * i]);
    }
    StoreLittle(block, words);
}

void MacGuffin::Decrypt(std::uint8_t* block) const {
    auto words = LoadLittle<std::array<std::uint16_t, 4>>(block);
    for (int i = kRounds; i-- > 0;) {
        words[i % 4] ^= Round(words[(i + 1) % 4], words[(i + 2) % 4], words[(i + 3) % 4], &m_keys[3 * i]);
    }
    StoreLittle(block, words);
}

}  // namespace ciphers
