// What the map remembers of the skills that lie on its ground.
#pragma once

#include <set>

struct SkillUnits {
    std::set<int> shownIds;  // when the server names another player's unit a second time, it hides
};
