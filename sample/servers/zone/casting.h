// What a skill does on the sample's maps, and what a character suffers or enjoys for a while.
#pragma once

#include <cstdint>

#include "platform/clock.h"
#include "world/space/cells.h"

struct ZoneActor;
class Zone;

// A skill that is being cast.
struct Spell {
    int skillId = 0;  // 0: none
    int level = 0;
    int targetId = 0;  // 0: the cell
    Cell cell;
    std::uint32_t due = 0;  // milliseconds
};

struct Condition {
    bool isBlessed = false, isPoisoned = false;
    std::uint32_t blessedUntil = 0, poisonedUntil = 0, nextPoisonDamage = 0;
    std::uint32_t nextRecovery = timeGetTime();  // when some of the strength comes back
};

void AttackWithSkill(Zone& zone, ZoneActor& user, const Spell& spell);  // casting.cpp
void PoisonActor(Zone& zone, ZoneActor& actor);                         // statuses.cpp
void BlessActor(Zone& zone, ZoneActor& actor, int level);
