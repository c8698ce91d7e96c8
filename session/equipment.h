// What characters wear: the player in two sets, and another player whose equipment he looks at.
#pragma once

#include "session/wear_sets.h"

struct Equipment {
    ItemSet worn, secondSet;
    ItemSet viewed, viewedSecondSet;
    int ammoIndex = 0;  // inventory index of the equipped ammunition
};
