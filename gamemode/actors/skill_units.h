// What the game remembers about the skill units on the ground of the map.
#pragma once

#include <set>

struct SkillUnits {
    // The visible units. If the server sends a visible unit of another player again, that unit is hidden.
    std::set<int> shownIds;
};
