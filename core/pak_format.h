// The parts of the archive format that its reader and its writer share.
//
// An archive consists of a header, the stored bytes of its files, and a table with their names. The header
// (offset, size, content):
//    0  16  magic
//   30   4  position of the table, counted from the end of the header
//   34   4  seed A of the count
//   38   4  value B of the count: the archive has B - A - 7 files
//   42   4  version: 0x1xx plain table with scrambled names, 0x2xx table in a zlib stream
#pragma once

#include <cstdint>
#include <span>

#include "core/hashed_name.h"

namespace pak {

inline constexpr char kMagic[16] = "Rizare ri Dazir";
inline constexpr std::uint32_t kHeaderSize = 46;
inline constexpr std::uint32_t kCountBase = 7;

enum Flags : std::uint8_t {
    kDeflated = 1,         // The stored bytes are a zlib stream.
    kScrambledCycled = 2,  // The first blocks are scrambled, and further ones at regular intervals.
    kScrambledHead = 4,    // Only the first blocks are scrambled.
};

// Tables of version 0x1xx store sizes with these numbers added.
inline constexpr std::uint32_t kCompressedSizeAddend = 3073;
inline constexpr std::uint32_t kAlignedSizeAddend = 36828;

// Returns how a file is scrambled in an archive of version 0x1xx. The table doesn't store that; it depends on
// the extension of the name.
std::uint8_t GetScramblingFlag(const HashedName& name);

void SwapNibbles(std::span<std::uint8_t> bytes);
// Applies a DES round without a key to each whole block of 8 bytes. A second call restores them.
void ToggleBlockScrambling(std::span<std::uint8_t> bytes);

// `compressedSize` determines the interval between scrambled blocks. Bytes after the last whole block stay
// unchanged.
void ScrambleCycled(std::span<std::uint8_t> bytes, std::uint32_t compressedSize);
void UnscrambleCycled(std::span<std::uint8_t> bytes, std::uint32_t compressedSize);
void ToggleHeadScrambling(std::span<std::uint8_t> bytes);  // A second call restores the bytes.

}  // namespace pak
