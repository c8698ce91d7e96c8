// What the server tells about repairs and monsters, for the windows that show it.
#pragma once

#include <array>
#include <cstdint>

// An item that the player could repair for its owner.
struct RepairEntry {
    int itemIndex = 0;
    int itemId = 0;
    std::array<std::uint8_t, 9> rest{};  // goes back to the server as it came
};

struct MonsterInfo {
    int job = 0;
    int level = 0;
    int size = 0;  // 0 small, 1 medium, 2 large
    int hp = 0;
    int defence = 0;
    int race = 0;  // 0 to 9
    int magicDefence = 0;
    int element = 0;                            // and its level: 20 for each
    std::array<std::uint8_t, 9> resistances{};  // percent, against the elements 1 to 9
};
