// Helpers that the ciphers share: they convert words to bytes and back, and generate tables.
#pragma once

#include <algorithm>
#include <array>
#include <bit>
#include <cstdint>
#include <cstring>
#include <span>
#include <utility>
#include <vector>

namespace ciphers {

template <typename Word>
Word LoadBig(const std::uint8_t* bytes) {
    Word word = 0;
    for (std::size_t i = 0; i < sizeof(Word); ++i) word = static_cast<Word>(word << 8 | bytes[i]);
    return word;
}

template <typename Word>
void StoreBig(std::uint8_t* bytes, Word word) {
    for (std::size_t i = sizeof(Word); i-- > 0; word = static_cast<Word>(word >> 8))
        bytes[i] = static_cast<std::uint8_t>(word);
}

template <typename Word>
Word LoadLittle(const std::uint8_t* bytes) {
    static_assert(std::endian::native == std::endian::little);
    Word word;
    std::memcpy(&word, bytes, sizeof word);
    return word;
}

template <typename Word>
void StoreLittle(std::uint8_t* bytes, Word word) {
    std::memcpy(bytes, &word, sizeof word);
}

constexpr std::uint8_t ByteOf(std::uint64_t word, int index) {
    return static_cast<std::uint8_t>(word >> 8 * index);
}

// Returns the first `Size` bytes of a key, padded with zeros.
template <std::size_t Size>
std::array<std::uint8_t, Size> Padded(std::span<const std::uint8_t> key) {
    std::array<std::uint8_t, Size> bytes{};
    for (std::size_t i = 0; i < std::min(key.size(), Size); ++i) bytes[i] = key[i];
    return bytes;
}

// Pads bytes to whole blocks of 64 bytes, as hash functions need it. Appends the byte `mark`, then zeros, and
// at the end the original length in bits.
inline std::vector<std::uint8_t> PadToBlocks(std::span<const std::uint8_t> text, std::uint8_t mark) {
    std::vector<std::uint8_t> blocks(text.begin(), text.end());
    blocks.push_back(mark);
    blocks.resize((blocks.size() + 8 + 63) / 64 * 64);
    StoreLittle(&blocks[blocks.size() - 8], std::uint64_t{text.size()} * 8);
    return blocks;
}

// Generates random-looking tables at compile time, instead of pages of numbers in the source.
class TableSource {
public:
    constexpr explicit TableSource(std::uint64_t seed) : m_state(seed) {}

    constexpr std::uint64_t Next() {
        m_state += 0x9e3779b97f4a7c15;
        std::uint64_t word = m_state;
        word = (word ^ word >> 30) * 0xbf58476d1ce4e5b9;
        word = (word ^ word >> 27) * 0x94d049bb133111eb;
        return word ^ word >> 31;
    }

    template <typename Word, std::size_t Size>
    constexpr std::array<Word, Size> Words() {
        std::array<Word, Size> table{};
        for (Word& word : table) word = static_cast<Word>(Next());
        return table;
    }

    // Returns the numbers below `Size` in random order, each of them once.
    template <typename Word, std::size_t Size>
    constexpr std::array<Word, Size> Permutation() {
        std::array<Word, Size> table{};
        for (std::size_t i = 0; i < Size; ++i) {
            table[i] = static_cast<Word>(i);
            std::swap(table[i], table[Next() % (i + 1)]);
        }
        return table;
    }

private:
    std::uint64_t m_state;
};

}  // namespace ciphers
