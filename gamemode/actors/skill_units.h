// What the game remembers about the skill units on the ground of the map.
#pragma once

#include <set>

struct SkillUnits {
    // The visible units. If the server sends one of them again, and it belongs to another player, it is
    // hidden.
    std::set<int> shownIds;
};
