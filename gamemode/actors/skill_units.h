// What the game remembers about the skill units on the map. A skill unit is an effect that a skill leaves on
// the ground, such as a trap or an area of fire.
#pragma once

#include <set>

struct SkillUnits {
    // The ids of the visible skill units. If the server sends another player's skill unit again while its id
    // is in this list, it becomes invisible. The next packet for the same skill unit shows it again.
    std::set<int> shownIds;
};
