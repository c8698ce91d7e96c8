/*
 * Encrypts and decrypts blocks of 8 bytes in eight Feistel rounds, with a keyed FL layer on both
 * halves before each pair of rounds and once more at the end. The constructor expands the key into
 * the 16 words of `m_keys`, which the rounds only read. FI does the substitution, both for that
 * expansion and inside FO. Decrypt takes the steps of Encrypt backwards, so a change to one needs
 * its mirror image in the other.
 */
#include "core/ciphers/ciphers.h"
#include "core/ciphers/tables.h"

namespace ciphers {

namespace {

constexpr auto kBox7 = TableSource(0x4d495357).Permutation<std::uint16_t, 128>();
constexpr auto kBox9 = TableSource(0x4d495359).Permutation<std::uint16_t, 512>();

// Splits the input into 9 high and 7 low bits, hence boxes of 512 and 128 entries. The parts
// change places in the result: the 7 bits end up on top.
std::uint16_t FI(std::uint16_t in, std::uint16_t key) {
    std::uint16_t high = in >> 7, low = in & 0x7f;
    high = kBox9[high] ^ low;
    low = kBox7[low] ^ (high & 0x7f) ^ key >> 9;
    high = kBox9[high ^ (key & 0x1ff)] ^ low;
    return static_cast<std::uint16_t>(low << 9 | high);
}

}  // namespace

// The first eight round keys are the 16-bit words of the key. The other eight are the same words, each
// encrypted with the next one.
Misty1::Misty1(Bytes key) {
    const auto bytes = Padded<16>(key);
    for (int i = 0; i < 8; ++i) m_keys[i] = LoadBig<std::uint16_t>(&bytes[2 * i]);
    for (int i = 0; i < 8; ++i) m_keys[8 + i] = FI(m_keys[i], m_keys[(i + 1) % 8]);
}

// Needs no inverse, because its result is only XORed into the other half. Key indexes wrap within
// each group of eight words: in round 7, the first step takes word 7 and word (7 + 5) % 8 + 8 =
// 12.
std::uint32_t Misty1::FO(std::uint32_t half, int round) const {
    constexpr int kOuter[] = {0, 2, 7}, kInner[] = {5, 1, 3};
    auto left = static_cast<std::uint16_t>(half >> 16), right = static_cast<std::uint16_t>(half);
    for (int i = 0; i < 3; ++i) {
        left ^= m_keys[(round + kOuter[i]) % 8];
        left = FI(left, m_keys[(round + kInner[i]) % 8 + 8]) ^ right;
        std::swap(left, right);
    }
    left ^= m_keys[(round + 4) % 8];
    return std::uint32_t{left} << 16 | right;
}

std::uint32_t Misty1::FL(std::uint32_t half, int layer) const {
    const int i = layer / 2;
    auto left = static_cast<std::uint16_t>(half >> 16), right = static_cast<std::uint16_t>(half);
    right ^= left & (layer % 2 == 0 ? m_keys[i % 8] : m_keys[(i + 2) % 8 + 8]);
    left ^= right | (layer % 2 == 0 ? m_keys[(i + 6) % 8 + 8] : m_keys[(i + 4) % 8]);
    return std::uint32_t{left} << 16 | right;
}

// Undoes `left` first, because FL changed it last and the `right` that it used is still here. Only
// then does `left` have the value that FL used to change `right`.
std::uint32_t Misty1::InverseFL(std::uint32_t half, int layer) const {
    const int i = layer / 2;
    auto left = static_cast<std::uint16_t>(half >> 16), right = static_cast<std::uint16_t>(half);
    left ^= right | (layer % 2 == 0 ? m_keys[(i + 6) % 8 + 8] : m_keys[(i + 4) % 8]);
    right ^= left & (layer % 2 == 0 ? m_keys[i % 8] : m_keys[(i + 2) % 8 + 8]);
    return std::uint32_t{left} << 16 | right;
}

void Misty1::Encrypt(std::uint8_t* block) const {
    auto left = LoadBig<std::uint32_t>(block), right = LoadBig<std::uint32_t>(block + 4);
    for (int round = 0; round < 8; round += 2) {
        left = FL(left, round);
        right = FL(right, round + 1) ^ FO(left, round);
        left ^= FO(right, round + 1);
    }
    // The halves are stored in swapped order, so Decrypt has to read `right` from the first four
    // bytes.
    StoreBig(block, FL(right, 9));
    StoreBig(block + 4, FL(left, 8));
}

void Misty1::Decrypt(std::uint8_t* block) const {
    std::uint32_t right = InverseFL(LoadBig<std::uint32_t>(block), 9);
    std::uint32_t left = InverseFL(LoadBig<std::uint32_t>(block + 4), 8);
    for (int round = 6; round >= 0; round -= 2) {
        left ^= FO(right, round + 1);
        right = InverseFL(right ^ FO(left, round), round + 1);
        left = InverseFL(left, round);
    }
    StoreBig(block, left);
    StoreBig(block + 4, right);
}

}  // namespace ciphers
