/*
 * Builds four shuffled tables from a key, then uses them either to produce a key stream or to mix
 * parts of a text or square into each other. The mixing only reads the tables, but `Next` swaps
 * their entries. So decryption needs the tables as they were at encryption, with no call of `Next`
 * in between.
 */
#include "core/ciphers/ciphers.h"
#include "core/ciphers/tables.h"

namespace ciphers {

// Shuffles four tables (the boxes) as RC4 does. Each table starts at a different byte of the key.
ByteBoxes::ByteBoxes(Bytes key) {
    for (std::size_t number = 0; number < m_boxes.size(); ++number) {
        Box& box = m_boxes[number];
        for (int i = 0; i < 256; ++i) box[i] = static_cast<std::uint8_t>(i);
        std::uint8_t other = 0;
        for (int i = 0; i < 256 * kPasses; ++i) {
            const std::uint8_t byte = key.empty() ? 0 : key[(i + number) % key.size()];
            // Adding `number` makes the tables differ even if the key is empty or repeats one
            // byte.
            other = static_cast<std::uint8_t>(other + box[i % 256] + byte + number);
            std::swap(box[i % 256], box[other]);
        }
    }
}

// The output of one box selects the entry that the next box swaps, so the four boxes form a chain.
std::uint8_t ByteBoxes::Next() {
    std::uint8_t out = 0;
    for (std::size_t number = 0; number < m_boxes.size(); ++number) {
        Box& box = m_boxes[number];
        std::uint8_t& at = m_at[number];
        at = static_cast<std::uint8_t>(at + number + 1);
        std::swap(box[at], box[out]);
        out = box[static_cast<std::uint8_t>(box[at] + box[out])];
    }
    return out;
}

// Changes `to` byte by byte, depending on `from`. The same call again restores it.
void ByteBoxes::MixHalf(std::span<std::uint8_t> to, std::span<const std::uint8_t> from, int round) const {
    std::uint8_t last = static_cast<std::uint8_t>(round);
    // Fold all of `from` into `last` first, so that even the first byte of `to` depends on all of
    // it.
    for (const std::uint8_t byte : from) last = m_boxes[round % 4][byte ^ last];
    for (std::size_t i = 0; i < to.size(); ++i) {
        // `last` takes in nothing from `to`, so a second call makes the same mask. `from` must not
        // be empty. If it is shorter, it starts over: of 5 bytes, the last is masked with the
        // first.
        last = m_boxes[(round + 1) % 4][static_cast<std::uint8_t>(last + from[i % from.size()])];
        to[i] ^= last;
    }
}

void ByteBoxes::EncryptHalves(std::span<std::uint8_t> text) const {
    const auto left = text.first(text.size() / 2), right = text.subspan(text.size() / 2);
    for (const int round : {0, 2}) {
        MixHalf(left, right, round);
        MixHalf(right, left, round + 1);
    }
}

void ByteBoxes::DecryptHalves(std::span<std::uint8_t> text) const {
    const auto left = text.first(text.size() / 2), right = text.subspan(text.size() / 2);
    for (const int round : {2, 0}) {
        MixHalf(right, left, round + 1);
        MixHalf(left, right, round);
    }
}

void ByteBoxes::Encrypt(std::span<std::uint8_t> text) const {
    if (text.size() < 2) return;
    EncryptHalves(text);
    if (text.size() == 2) return;
    Encrypt(text.first(text.size() / 2));
    Encrypt(text.subspan(text.size() / 2));
}

void ByteBoxes::Decrypt(std::span<std::uint8_t> text) const {
    if (text.size() < 2) return;
    // `Encrypt` mixed the inner halves last, so they must be undone first.
    if (text.size() > 2) {
        Decrypt(text.first(text.size() / 2));
        Decrypt(text.subspan(text.size() / 2));
    }
    DecryptHalves(text);
}

void ByteBoxes::MixSquare(std::span<std::uint8_t> square, int side) const {
    for (int i = 0; i < side; ++i) {
        const int next = (i + 1) % side;
        // The row step comes before the column step and changes bytes that the latter reads. After
        // the last row, `next` wraps to 0.
        MixHalf(square.subspan(next * side, side), square.subspan(i * side, side), i);
        for (int row = 0; row < side; ++row)
            square[row * side + next] ^= m_boxes[i % 4][square[row * side + i]];
    }
}

}  // namespace ciphers
