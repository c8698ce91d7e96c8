#include <algorithm>

#include "core/ciphers/ciphers.h"
#include "core/ciphers/tables.h"

namespace ciphers {

namespace {

constexpr int kMaxRounds = 13;

struct Powers {
    std::array<std::uint8_t, 256> exp{}, log{};
};
constexpr Powers kPowers = [] {
    Powers powers;
    for (int i = 0, power = 1; i < 256; ++i, power = power * 45 % 257) {
        powers.exp[i] = static_cast<std::uint8_t>(power);  // The power 256 becomes 0.
        powers.log[powers.exp[i]] = static_cast<std::uint8_t>(i);
    }
    return powers;
}();

// The first key of a round is XORed with the bytes that are marked here, and added to the others. The second
// key is added to the marked bytes, and XORed with the others.
constexpr bool kIsXored[] = {true, false, false, true, true, false, false, true};
constexpr int kShuffle[] = {0, 4, 1, 5, 2, 6, 3, 7};  // The order of the bytes after the transforms.

void AddKey(std::uint8_t* block, const std::uint8_t* key, int sign, bool isXorFirst = true) {
    for (int i = 0; i < 8; ++i) {
        block[i] = static_cast<std::uint8_t>(kIsXored[i] == isXorFirst ? block[i] ^ key[i]
                                                                       : block[i] + sign * key[i]);
    }
}

// Calls `transform` for the pairs of bytes whose indexes differ by `distance` (1, 2 or 4).
template <typename Transform>
void ForEachPair(std::uint8_t* block, int distance, Transform transform) {
    for (int i = 0; i < 8; ++i) {
        if ((i & distance) == 0) transform(block[i], block[i + distance]);
    }
}

}  // namespace

Safer::Safer(Bytes key, int rounds, bool isStrengthened) : m_rounds(std::clamp(rounds, 1, kMaxRounds)) {
    const auto bytes = Padded<8>(key);
    std::array<std::uint8_t, 9> a{}, b{};  // The last byte is the parity of the others.
    for (int i = 0; i < 8; ++i) {
        a[i] = std::rotl(bytes[i], 5);
        b[i] = bytes[i];
        a[8] ^= a[i];
        b[8] ^= b[i];
    }
    m_keys.assign(bytes.begin(), bytes.end());
    for (int round = 1; round <= m_rounds; ++round) {
        for (std::uint8_t& byte : a) byte = std::rotl(byte, 6);
        for (std::uint8_t& byte : b) byte = std::rotl(byte, 6);
        for (int i = 0; i < 16; ++i) {
            const auto& half = i < 8 ? a : b;
            const int from = isStrengthened ? (i % 8 + 2 * round - (i < 8 ? 1 : 0)) % 9 : i % 8;
            const int bias = 18 * round + i % 8 + (i < 8 ? 1 : 10);
            m_keys.push_back(half[from] + kPowers.exp[kPowers.exp[bias & 255]]);
        }
    }
}

void Safer::Encrypt(std::uint8_t* block) const {
    const std::uint8_t* key = m_keys.data();
    for (int round = 0; round < m_rounds; ++round, key += 16) {
        AddKey(block, key, 1);
        for (int i = 0; i < 8; ++i) block[i] = (kIsXored[i] ? kPowers.exp : kPowers.log)[block[i]];
        AddKey(block, key + 8, 1, false);
        for (const int distance : {1, 2, 4}) {
            ForEachPair(block, distance, [](std::uint8_t& x, std::uint8_t& y) { y += x, x += y; });
        }
        const auto from = LoadLittle<std::array<std::uint8_t, 8>>(block);
        for (int i = 0; i < 8; ++i) block[i] = from[kShuffle[i]];
    }
    AddKey(block, key, 1);
}

void Safer::Decrypt(std::uint8_t* block) const {
    const std::uint8_t* key = m_keys.data() + 16 * m_rounds;
    AddKey(block, key, -1);
    for (int round = 0; round < m_rounds; ++round) {
        key -= 16;
        const auto from = LoadLittle<std::array<std::uint8_t, 8>>(block);
        for (int i = 0; i < 8; ++i) block[kShuffle[i]] = from[i];
        for (const int distance : {4, 2, 1}) {
            ForEachPair(block, distance, [](std::uint8_t& x, std::uint8_t& y) { x -= y, y -= x; });
        }
        AddKey(block, key + 8, -1, false);
        for (int i = 0; i < 8; ++i) block[i] = (kIsXored[i] ? kPowers.log : kPowers.exp)[block[i]];
        AddKey(block, key, -1);
    }
}

}  // namespace ciphers
