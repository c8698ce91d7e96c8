// A collection of ciphers and hash functions. So far, only tests use them: the game encrypts with `CAES`.
//
// All but the last follow a published design. Those with "our own tables" differ from it in their tables or
// constants, so the published test values don't apply to them. Blocks are encrypted in place. If a key is too
// short, its missing bytes count as 0; if it is too long, the rest is ignored.
#pragma once

#include <array>
#include <cstdint>
#include <span>
#include <vector>

namespace ciphers {

using Bytes = std::span<const std::uint8_t>;

// MacGuffin: blocks of 8 bytes, a key of 16.
class MacGuffin {
public:
    explicit MacGuffin(Bytes key);
    void Encrypt(std::uint8_t* block) const;
    void Decrypt(std::uint8_t* block) const;

private:
    static constexpr int kRounds = 32;
    std::array<std::uint16_t, kRounds * 3> m_keys{};
};

// SAFER K-64, or SK-64 with its stronger key schedule: blocks and key of 8 bytes, at most 13 rounds.
class Safer {
public:
    explicit Safer(Bytes key, int rounds = 6, bool isStrengthened = false);
    int Rounds() const { return m_rounds; }
    void Encrypt(std::uint8_t* block) const;
    void Decrypt(std::uint8_t* block) const;

private:
    int m_rounds;
    std::vector<std::uint8_t> m_keys;
};

// CAST-128 with our own tables, not the published ones: blocks of 8 bytes, a key of 5 to 16. Keys of up to 10
// bytes use 12 rounds, longer ones 16.
class Cast128 {
public:
    explicit Cast128(Bytes key);
    int Rounds() const { return m_rounds; }
    void Encrypt(std::uint8_t* block) const;
    void Decrypt(std::uint8_t* block) const;

private:
    std::uint32_t Round(int round, std::uint32_t half) const;
    int m_rounds;
    // The first 16 keys mask the half block, one in each round. The last 16 keys rotate it.
    std::array<std::uint32_t, 32> m_keys{};
};

// CRYPTON with our own tables, not the published ones: blocks of 16 bytes, a key of 16, 24 or 32. A key of
// another length is padded to the next of these.
class Crypton {
public:
    explicit Crypton(Bytes key);
    void Encrypt(std::uint8_t* block) const;
    void Decrypt(std::uint8_t* block) const;

    using State = std::array<std::uint32_t, 4>;

private:
    static constexpr int kRounds = 12;
    std::array<State, kRounds + 1> m_keys{};
};

// FEAL-8: blocks and key of 8 bytes.
class Feal8 {
public:
    explicit Feal8(Bytes key);
    const std::array<std::uint16_t, 16>& Keys() const { return m_keys; }
    void Encrypt(std::uint8_t* block) const;
    void Decrypt(std::uint8_t* block) const;

private:
    std::array<std::uint16_t, 16> m_keys{};
};

// MISTY1 with our own tables, not the published ones: blocks of 8 bytes, a key of 16.
class Misty1 {
public:
    explicit Misty1(Bytes key);
    void Encrypt(std::uint8_t* block) const;
    void Decrypt(std::uint8_t* block) const;

private:
    std::uint32_t FO(std::uint32_t half, int round) const;
    std::uint32_t FL(std::uint32_t half, int layer) const;
    std::uint32_t InverseFL(std::uint32_t half, int layer) const;
    std::array<std::uint16_t, 16> m_keys{};
};

// Snefru with our own tables, not the published ones: compresses 16 words to 4.
std::array<std::uint32_t, 4> SnefruCompress(const std::array<std::uint32_t, 16>& input);

// RIPEMD-128. The initial values are our own, unless the caller passes `kPublished`.
class Ripemd128 {
public:
    using State = std::array<std::uint32_t, 4>;
    static constexpr State kPublished{0x67452301, 0xefcdab89, 0x98badcfe, 0x10325476};
    static constexpr State kOwn{0x3b1f8a46, 0xc97e02d5, 0x58a4f31c, 0xe60d97b2};

    explicit Ripemd128(const State& initial = kOwn) : m_state(initial) {}
    std::array<std::uint8_t, 16> Hash(Bytes bytes);

private:
    void Compress(const std::uint8_t* block);
    State m_state;
};

// Tiger with our own tables, not the published ones.
std::array<std::uint64_t, 3> TigerHash(Bytes bytes);

// The compression function of SHA-1 for one block of 64 bytes. The round constants are our own, unless the
// caller passes `kPublished`.
struct Sha1 {
    using State = std::array<std::uint32_t, 5>;
    using Constants = std::array<std::uint32_t, 4>;
    static constexpr Constants kPublished{0x5a827999, 0x6ed9eba1, 0x8f1bbcdc, 0xca62c1d6};
    static constexpr Constants kOwn{0x4c7a13e5, 0x91d5b86f, 0x2ef0479b, 0xd83c6a12};
    static void Compress(State& state, const std::uint8_t* block, const Constants& constants = kOwn);
};

// SEAL, based on `Sha1::Compress`: a key stream that can start at any of its blocks of 1024 words.
class Seal {
public:
    static constexpr int kBlockWords = 1024;

    explicit Seal(const Sha1::State& key, const Sha1::Constants& constants = Sha1::kOwn);
    void SetBlock(std::uint32_t number);
    // To decrypt, call `SetBlock` with the number of the block at which the encryption started. Then encrypt
    // the bytes again.
    void Encrypt(std::span<std::uint8_t> bytes);
    const std::array<std::uint32_t, kBlockWords>& Block() const { return m_block; }

private:
    void FillQuarter(int quarter);
    std::array<std::uint32_t, 512> m_turns{};
    std::array<std::uint32_t, 256> m_masks{};
    std::array<std::uint32_t, 16> m_starts{};
    std::array<std::uint32_t, kBlockWords> m_block{};
    std::uint32_t m_number = 0;
    std::size_t m_used = 0;  // The number of bytes of `m_block` that are used up.
};

// Our own ciphers, based on shuffled tables of all byte values.
class ByteBoxes {
public:
    static constexpr int kPasses = 8;
    using Box = std::array<std::uint8_t, 256>;

    explicit ByteBoxes(Bytes key);
    std::uint8_t Next();  // Returns the next byte of a key stream. This also changes the shuffled tables.

    // Encrypt or decrypt a text of any length. Its halves are mixed with each other, then the halves of each
    // half, down to pairs of bytes.
    void Encrypt(std::span<std::uint8_t> text) const;
    void Decrypt(std::span<std::uint8_t> text) const;
    // Mix only the two halves of a text, in four rounds. The text must have at least two bytes.
    void EncryptHalves(std::span<std::uint8_t> text) const;
    void DecryptHalves(std::span<std::uint8_t> text) const;
    // Mixes a square of `side` x `side` bytes: each row into the next, and each column into the next. `side`
    // is from 4 to 8.
    void MixSquare(std::span<std::uint8_t> square, int side) const;

private:
    void MixHalf(std::span<std::uint8_t> to, std::span<const std::uint8_t> from, int round) const;
    std::array<Box, 4> m_boxes{};
    std::array<std::uint8_t, 4> m_at{};
};

}  // namespace ciphers
