// What the archive format fixes, for its reader and its writer.
//
// An archive is a header, the stored bytes of its members, and a table that names them:
//    0  16  magic
//   30   4  position of the table, counted from the end of the header
//   34   4  count seed A
//   38   4  count value B: the members number B - A - 7
//   42   4  version: 0x1xx plain table with scrambled names, 0x2xx table in one zlib stream
#pragma once

#include <cstdint>
#include <span>

#include "core/hashed_name.h"

namespace pak {

inline constexpr char kMagic[16] = "Rizare ri Dazir";
inline constexpr std::uint32_t kHeaderSize = 46;
inline constexpr std::uint32_t kCountBase = 7;

enum Flags : std::uint8_t {
    kDeflated = 1,         // the stored bytes are a zlib stream
    kScrambledCycled = 2,  // the first blocks and every so many after them are scrambled
    kScrambledHead = 4,    // only the first blocks are
};

// Tables 0x1xx store sizes with these added.
inline constexpr std::uint32_t kCompressedSizeAddend = 3073;
inline constexpr std::uint32_t kAlignedSizeAddend = 36828;

// How a table 0x1xx scrambles a member, which it does not store: by the name's extension.
std::uint8_t ScramblingOfName(const HashedName& name);

void SwapNibbles(std::span<std::uint8_t> bytes);
// One keyless DES round on each whole 8-byte block; a second time undoes it.
void TransformBlocks(std::span<std::uint8_t> bytes);

// `compressedSize` sets how often blocks are scrambled. Bytes after the last whole block stay as they are.
void ScrambleCycled(std::span<std::uint8_t> bytes, std::uint32_t compressedSize);
void UnscrambleCycled(std::span<std::uint8_t> bytes, std::uint32_t compressedSize);
void ScrambleHead(std::span<std::uint8_t> bytes);  // a second time undoes it

}  // namespace pak
