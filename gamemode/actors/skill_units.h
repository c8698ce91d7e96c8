// What the game remembers about the skill units on the ground of the map.
#pragma once

#include <set>

struct SkillUnits {
    // If the server sends another player's unit a second time, the unit is hidden.
    std::set<int> shownIds;
};
