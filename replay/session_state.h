// Stores the session's state in the chunks of a recording and restores it from there. The chunks are 3 and 4
// for the character, 6 quests, 7 party and friends, 8 items, 9 companions, 10 the dungeon, and 13 shortcuts.
#pragma once

#include <cstdint>
#include <span>
#include <vector>

// The character is restored before the map is loaded, the other chunks after that, in this order.
inline constexpr int kCharacterChunk = 3;
inline constexpr int kSessionChunks[] = {6, 4, 8, 9, 7, 10, 13};

std::vector<std::uint8_t> WriteSessionChunk(int chunk);
// Restores the values that the bytes contain. All other values stay unchanged. Returns false if the bytes
// aren't a chunk of this type.
bool ReadSessionChunk(int chunk, std::span<const std::uint8_t> bytes);
