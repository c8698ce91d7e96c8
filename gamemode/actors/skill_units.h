// What the game remembers about the skill units on the ground of the map.
#pragma once

#include <set>

struct SkillUnits {
    // The ids of the visible units. The server switches units of other players off and on by sending them
    // again: a unit that is in this list becomes invisible, and the next packet shows it.
    std::set<int> shownIds;
};
