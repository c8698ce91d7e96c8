// What the game remembers about the skill units on the ground of the map.
#pragma once

#include <set>

struct SkillUnits {
    // The ids of the visible units. If the server sends another player's unit again while its id is in this
    // list, the unit becomes invisible. The next packet for the unit shows it again.
    std::set<int> shownIds;
};
