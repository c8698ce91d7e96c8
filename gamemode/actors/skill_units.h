// What the game remembers about the skill units on the map. A skill unit is an effect that a skill leaves on
// the ground, such as a trap or an area of fire.
#pragma once

#include <set>

struct SkillUnits {
    // The ids of the skill units that are shown. Repeated packets for another player's skill unit hide it and
    // show it in turn, and this list tells which of the two comes next.
    std::set<int> shownIds;
};
