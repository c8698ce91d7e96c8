// What the map remembers of the skills that lie on its ground.
#pragma once

#include <set>

struct SkillUnits {
    std::set<int> shownIds;  // told again, a unit of others hides
};
