// The properties of a kind of monster. The kinds themselves are listed in monsters.cpp.
#pragma once

#include "sample/game/gates.h"

struct MonsterKind {
    int job;  // The class of the monster. Clients choose the sprite by this number.
    const char* name;
    int hp, damage;
    int speed;          // In milliseconds per cell.
    bool attacksFirst;  // Whether the monster attacks players who come near.
    int drops;          // The id of the item that the monster drops.
    int count;
    GatePosition home;
    bool isPoisonous = false;
};
