/*
 * Scrambles and restores bytes in place, apart from the nibble swap in blocks of 8. The cycled
 * scheme walks over the blocks in the same way in both directions, and differs only in the step
 * that it is given, `Shuffle` or `Unshuffle`. Which blocks it treats depends on their index and on
 * the compressed size, not on their content, so both directions must get the same size.
 */
#include "core/pak_format.h"

#include <algorithm>
#include <array>
#include <cstring>
#include <string_view>

#include "core/des_round.h"

namespace pak {

namespace {

constexpr std::size_t kBlock = 8;
constexpr std::size_t kHeadBlocks = 20;

// Of the blocks that `KeylessDesRound` doesn't scramble, every seventh gets its bytes moved. To read such a
// block, take byte i from position kOrder[i]. Then replace the byte at kSwappedByte by its partner in kSwaps.
constexpr std::array<std::uint8_t, kBlock> kOrder = {5, 3, 7, 0, 6, 1, 4, 2};
constexpr std::size_t kSwappedByte = 1;
constexpr std::uint8_t kSwaps[7][2] = {{0xd9, 0xec}, {0x6a, 0xab}, {0xa4, 0xc3}, {0xdf, 0xe2},
                                       {0xba, 0xd4}, {0x65, 0x90}, {0xe1, 0x86}};

// No value stands in two pairs, so a second call gives the first byte back. Both directions can
// therefore share this function.
std::uint8_t SubstituteByte(std::uint8_t byte) {
    for (const auto& [a, b] : kSwaps) {
        if (byte == a) return b;
        if (byte == b) return a;
    }
    return byte;
}

// The inverse of `Unshuffle`. The byte to replace is taken from `from`, because it has left its
// index by then: byte 1 goes to position kOrder[1] = 3.
void Shuffle(std::uint8_t* block) {
    std::array<std::uint8_t, kBlock> from;
    std::memcpy(from.data(), block, kBlock);
    for (std::size_t i = 0; i < kBlock; ++i) block[kOrder[i]] = from[i];
    block[kOrder[kSwappedByte]] = SubstituteByte(from[kSwappedByte]);
}

void Unshuffle(std::uint8_t* block) {
    std::array<std::uint8_t, kBlock> from;
    std::memcpy(from.data(), block, kBlock);
    for (std::size_t i = 0; i < kBlock; ++i) block[i] = from[kOrder[i]];
    block[kSwappedByte] = SubstituteByte(block[kSwappedByte]);
}

// The interval depends on the number of decimal digits: sizes up to 99 give 1, 5000 gives 5, 50000
// gives 14 and 5000000 gives 22.
std::size_t GetScrambledBlockInterval(std::uint32_t compressedSize) {
    std::size_t digits = 1;
    for (; compressedSize >= 10; compressedSize /= 10) ++digits;
    if (digits <= 2) return 1;
    if (digits <= 4) return digits + 1;
    return digits <= 6 ? digits + 9 : digits + 15;
}

template <typename Move>
void TransformCycledBlocks(std::span<std::uint8_t> bytes, std::uint32_t compressedSize, Move move) {
    const std::size_t cycle = GetScrambledBlockInterval(compressedSize);
    const std::size_t blocks = bytes.size() / kBlock;
    std::size_t next = 0;  // The index of the next block to transform.
    int copied = 0;
    for (std::size_t i = 0; i < blocks; ++i) {
        std::uint8_t* block = bytes.data() + i * kBlock;
        if (i == next) {
            KeylessDesRound(block);
            // After the head, goes on to the next multiple of the interval: with 14, block 19 is
            // followed by 28 and then 42. With 1, every block gets the DES round and none reaches
            // `move`.
            next = i + 1 < kHeadBlocks ? i + 1 : (i / cycle + 1) * cycle;
        } else if (copied == 7) {
            move(block);
            // The moved block counts as the first of the next seven. So of the blocks without a
            // DES round, the 8th, 15th and 22nd are moved. The count runs on across blocks with
            // one.
            copied = 1;
        } else {
            ++copied;
        }
    }
}

}  // namespace

std::uint8_t GetScramblingFlag(const HashedName& name) {
    constexpr std::string_view kHeadOnly[] = {".gnd", ".gat", ".act", ".str"};
    const std::string& text = name.Text();
    // Without a dot, `rfind` returns `npos`, for which `substr` would throw. The size gives an
    // empty extension instead, and the file counts as cycled.
    const std::size_t dot = std::min(text.rfind('.'), text.size());
    const bool isHead = std::ranges::find(kHeadOnly, text.substr(dot)) != std::end(kHeadOnly);
    return isHead ? kScrambledHead : kScrambledCycled;
}

void SwapNibbles(std::span<std::uint8_t> bytes) {
    for (std::uint8_t& byte : bytes) byte = static_cast<std::uint8_t>(byte << 4 | byte >> 4);
}

void ToggleBlockScrambling(std::span<std::uint8_t> bytes) {
    for (std::size_t i = 0; i + kBlock <= bytes.size(); i += kBlock) KeylessDesRound(bytes.data() + i);
}

void ScrambleCycled(std::span<std::uint8_t> bytes, std::uint32_t compressedSize) {
    TransformCycledBlocks(bytes, compressedSize, Shuffle);
}

void UnscrambleCycled(std::span<std::uint8_t> bytes, std::uint32_t compressedSize) {
    TransformCycledBlocks(bytes, compressedSize, Unshuffle);
}

void ToggleHeadScrambling(std::span<std::uint8_t> bytes) {
    ToggleBlockScrambling(bytes.first(std::min(bytes.size(), kHeadBlocks * kBlock)));
}

}  // namespace pak
