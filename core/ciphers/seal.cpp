/*
 * A stream cipher: it XORs data with a key stream that depends on the key and a block number. The
 * constructor derives three tables from the key with the compression step of SHA-1, and
 * FillQuarter turns them and `m_number` into `m_block`. Encrypt consumes that block byte by byte,
 * counts the used bytes in `m_used` and moves on to the next number when the block is used up. The
 * same call at the same stream position also decrypts.
 */
#include "core/ciphers/ciphers.h"
#include "core/ciphers/tables.h"

namespace ciphers {

// Updates `state` in place with one block of 64 bytes. It does no padding, which is left to the
// caller.
void Sha1::Compress(State& state, const std::uint8_t* block, const Constants& constants) {
    std::array<std::uint32_t, 80> words;
    for (int i = 0; i < 16; ++i) words[i] = LoadBig<std::uint32_t>(block + 4 * i);
    for (int i = 16; i < 80; ++i)
        words[i] = std::rotl(words[i - 3] ^ words[i - 8] ^ words[i - 14] ^ words[i - 16], 1);
    auto [a, b, c, d, e] = state;
    for (int i = 0; i < 80; ++i) {
        const int round = i / 20;
        // Round 0 selects `c` or `d` by the bits of `b`, round 2 takes the majority of the three,
        // and the other two rounds XOR them.
        const std::uint32_t mixed = round == 0   ? (b & c) | (~b & d)
                                    : round == 2 ? (b & c) | (b & d) | (c & d)
                                                 : b ^ c ^ d;
        const std::uint32_t sum = std::rotl(a, 5) + mixed + e + words[i] + constants[round];
        e = d, d = c, c = std::rotl(b, 30), b = a, a = sum;
    }
    state = {state[0] + a, state[1] + b, state[2] + c, state[3] + d, state[4] + e};
}

namespace {

// Returns a word of one of the tables. Each hash that is made with the key gives five words.
std::uint32_t TableWord(const Sha1::State& key, const Sha1::Constants& constants, std::uint32_t index) {
    // The key serves as the starting state, and the block holds only the hash number. For index
    // 0x1000, that is hash 819 and its word 1, since 4096 = 5 * 819 + 1.
    std::uint8_t block[64] = {};
    StoreBig(block, index / 5);
    Sha1::State hash = key;
    Sha1::Compress(hash, block, constants);
    return hash[index % 5];
}

}  // namespace

Seal::Seal(const Sha1::State& key, const Sha1::Constants& constants) {
    const auto fill = [&](auto& table, std::uint32_t first) {
        for (std::size_t i = 0; i < table.size(); ++i)
            table[i] = TableWord(key, constants, first + static_cast<std::uint32_t>(i));
    };
    fill(m_turns, 0);
    fill(m_masks, 0x1000);
    fill(m_starts, 0x2000);
    // Must come after the three tables are filled, because FillQuarter reads all of them.
    SetBlock(0);
}

// Jumps to the start of any block of the key stream and drops what is left of the current one.
void Seal::SetBlock(std::uint32_t number) {
    m_number = number;
    m_used = 0;
    for (int quarter = 0; quarter < 4; ++quarter) FillQuarter(quarter);
}

void Seal::FillQuarter(int quarter) {
    // Selects nine bits of a word, which are the byte offset of a table entry.
    constexpr std::uint32_t kIndex = 0x7fc;
    // The mask leaves multiples of 4 up to 0x7fc, so the table index ranges from 0 to 511.
    const auto turn = [this](std::uint32_t at) { return m_turns[(at & kIndex) / 4]; };
    std::uint32_t a = m_number ^ m_starts[4 * quarter];
    std::uint32_t b = std::rotr(m_number, 8) ^ m_starts[4 * quarter + 1];
    std::uint32_t c = std::rotr(m_number, 16) ^ m_starts[4 * quarter + 2];
    std::uint32_t d = std::rotr(m_number, 24) ^ m_starts[4 * quarter + 3];
    const auto stir = [&] {
        b += turn(a), a = std::rotr(a, 9);
        c += turn(b), b = std::rotr(b, 9);
        d += turn(c), c = std::rotr(c, 9);
        a += turn(d), d = std::rotr(d, 9);
    };
    stir();
    stir();
    // Saved before the last stir, so these values differ from the registers that the loop starts
    // with. The loop feeds them back in as a second, hidden part of the state.
    const std::uint32_t extra[] = {d, b, a, c};
    stir();

    std::uint32_t* out = &m_block[256 * quarter];
    for (int i = 0; i < 64; ++i, out += 4) {
        std::uint32_t p = a & kIndex, q;
        b += turn(p), a = std::rotr(a, 9), b ^= a;
        q = b & kIndex;
        c ^= turn(q), b = std::rotr(b, 9), c += b;
        // From here on, each index also includes the previous value of `p` or `q`, so a lookup
        // depends on the earlier ones. The mask keeps the sum within the table.
        p = (p + c) & kIndex;
        d += turn(p), c = std::rotr(c, 9), d ^= c;
        q = (q + d) & kIndex;
        a ^= turn(q), d = std::rotr(d, 9), a += d;
        p = (p + a) & kIndex;
        b ^= turn(p), a = std::rotr(a, 9);
        q = (q + b) & kIndex;
        c += turn(q), b = std::rotr(b, 9);
        p = (p + c) & kIndex;
        d ^= turn(p), c = std::rotr(c, 9);
        q = (q + d) & kIndex;
        a += turn(q), d = std::rotr(d, 9);
        out[0] = b + m_masks[4 * i];
        out[1] = c ^ m_masks[4 * i + 1];
        out[2] = d + m_masks[4 * i + 2];
        out[3] = a ^ m_masks[4 * i + 3];
        // Even iterations add the saved `d` and `b`, odd ones the saved `a` and `c`.
        const int pair = i % 2 * 2;
        a += extra[pair], c += extra[pair + 1];
    }
}

void Seal::Encrypt(std::span<std::uint8_t> bytes) {
    for (std::uint8_t& byte : bytes) {
        // Refills only when another byte is needed, so data can be passed in pieces of any length
        // with the same result.
        if (m_used == 4 * kBlockWords) SetBlock(m_number + 1);
        // Uses the highest byte of each word first: with `m_used` at 5, this is byte 2 of word 1.
        byte ^= ByteOf(m_block[m_used / 4], 3 - static_cast<int>(m_used % 4));
        ++m_used;
    }
}

}  // namespace ciphers
