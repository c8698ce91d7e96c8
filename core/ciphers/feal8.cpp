/*
 * Encrypts blocks of 8 bytes in eight rounds, each of which XORs one half with a keyed function of
 * the other. The constructor derives sixteen keys of 16 bits: the first eight serve the rounds,
 * the others mask the block before and after them. Decryption runs the same steps backwards.
 */
#include "core/ciphers/ciphers.h"
#include "core/ciphers/tables.h"

namespace ciphers {

namespace {

using Half = std::array<std::uint8_t, 4>;

// The sum wraps at 256 before the rotation: 200 + 100 + 1 gives 45, which turns into 180.
std::uint8_t S(int x, int y, int one) { return std::rotl(static_cast<std::uint8_t>(x + y + one), 2); }

// The two middle bytes are made first, because the outer ones depend on them. `F` needs no
// inverse, as decryption computes the same value again and XORs it away.
std::uint32_t F(std::uint32_t half, std::uint16_t key) {
    Half a;
    StoreBig(a.data(), half);
    const int first = a[0] ^ a[1] ^ key >> 8;
    const int second = a[2] ^ a[3] ^ (key & 255);
    const std::uint8_t u1 = S(first, second, 1);
    const std::uint8_t u2 = S(second, u1, 0);
    const Half u = {S(a[0], u1, 0), u1, u2, S(a[3], u2, 1)};
    return LoadBig<std::uint32_t>(u.data());
}

std::uint32_t FK(std::uint32_t half, std::uint32_t key) {
    Half a, b;
    StoreBig(a.data(), half);
    StoreBig(b.data(), key);
    const int first = a[0] ^ a[1];
    const int second = a[2] ^ a[3];
    const std::uint8_t u1 = S(first, second ^ b[0], 1);
    const std::uint8_t u2 = S(second, u1 ^ b[1], 0);
    const Half u = {S(a[0], u1 ^ b[2], 0), u1, u2, S(a[3], u2 ^ b[3], 1)};
    return LoadBig<std::uint32_t>(u.data());
}

}  // namespace

Feal8::Feal8(Bytes key) {
    const auto bytes = Padded<8>(key);
    std::uint32_t before = 0;
    auto left = LoadBig<std::uint32_t>(bytes.data()), right = LoadBig<std::uint32_t>(&bytes[4]);
    for (int i = 0; i < 8; ++i) {
        // `before` is the left half of the previous pass, and 0 in the first. It must be saved
        // before `left` is overwritten.
        const std::uint32_t made = FK(left, right ^ before);
        before = left;
        left = right;
        right = made;
        m_keys[2 * i] = static_cast<std::uint16_t>(made >> 16);
        m_keys[2 * i + 1] = static_cast<std::uint16_t>(made);
    }
}

// The keys 8 to 11 whiten the block before the rounds, 12 to 15 after them.
void Feal8::Encrypt(std::uint8_t* block) const {
    const auto pair = [this](int i) { return std::uint32_t{m_keys[i]} << 16 | m_keys[i + 1]; };
    std::uint32_t left = LoadBig<std::uint32_t>(block) ^ pair(8);
    // `left` is already masked here, and `Decrypt` relies on that when it removes it last.
    std::uint32_t right = LoadBig<std::uint32_t>(block + 4) ^ pair(10) ^ left;
    for (int i = 0; i < 8; ++i) left = std::exchange(right, left ^ F(right, m_keys[i]));
    // The halves are stored in swapped order, so `Decrypt` reads `right` first and needs it to
    // recover `left`.
    StoreBig(block, right ^ pair(12));
    StoreBig(block + 4, left ^ right ^ pair(14));
}

void Feal8::Decrypt(std::uint8_t* block) const {
    const auto pair = [this](int i) { return std::uint32_t{m_keys[i]} << 16 | m_keys[i + 1]; };
    std::uint32_t right = LoadBig<std::uint32_t>(block) ^ pair(12);
    std::uint32_t left = LoadBig<std::uint32_t>(block + 4) ^ pair(14) ^ right;
    for (int i = 8; i-- > 0;) right = std::exchange(left, right ^ F(left, m_keys[i]));
    StoreBig(block, left ^ pair(8));
    StoreBig(block + 4, right ^ left ^ pair(10));
}

}  // namespace ciphers
