// What the server sends about repairs and monsters, for the windows that show it.
#pragma once

#include <array>
#include <cstdint>

// An item that the player can repair. It may belong to another player.
struct RepairEntry {
    int itemIndex = 0;
    int itemId = 0;
    std::array<std::uint8_t, 9> rest{};  // Is sent back to the server unchanged.
};

struct MonsterInfo {
    int job = 0;
    int level = 0;
    int size = 0;  // 0 is small, 1 medium, 2 large.
    int hp = 0;
    int defence = 0;
    int race = 0;  // From 0 to 9.
    int magicDefence = 0;
    int element = 0;                            // The element, plus 20 for each of its levels.
    std::array<std::uint8_t, 9> resistances{};  // In percent, against the elements 1 to 9.
};
