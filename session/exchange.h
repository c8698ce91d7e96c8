// What the player and another one offer each other.
#pragma once

#include "session/wear_sets.h"

struct Exchange {
    ItemSet mine, others;
    int myZeny = 0, othersZeny = 0;
};
