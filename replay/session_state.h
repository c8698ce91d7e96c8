// What a recording keeps of the session, by the numbers of its chunks: 3 the character, 4 more of his
// numbers, 6 quests, 7 party and friends, 8 items, 9 companions, 10 the dungeon, 13 shortcuts.
#pragma once

#include <cstdint>
#include <span>
#include <vector>

inline constexpr int kCharacterChunk = 3;  // read before the map is entered; the others there, in this order:
inline constexpr int kSessionChunks[] = {6, 4, 8, 9, 7, 10, 13};

std::vector<std::uint8_t> WriteSessionChunk(int chunk);
// What the bytes lack stays as it is. False when they hold no such chunk.
bool ReadSessionChunk(int chunk, std::span<const std::uint8_t> bytes);
