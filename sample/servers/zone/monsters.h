// The kinds of monsters.
#pragma once

#include "sample/game/gates.h"

struct MonsterKind {
    int job;  // whose sprite it has
    const char* name;
    int hp, damage;
    int speed;          // milliseconds a cell
    bool attacksFirst;  // who comes near
    int drops;          // an item
    int count;
    GatePosition home;
    bool isPoisonous = false;
};
