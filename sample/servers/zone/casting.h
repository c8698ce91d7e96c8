// Skills that are being cast, and the blessings and poison of actors.
#pragma once

#include <cstdint>

#include "platform/clock.h"
#include "world/space/cells.h"

struct ZoneActor;
class Zone;

// A skill that is being cast.
struct Spell {
    int skillId = 0;  // 0 if no skill is being cast.
    int level = 0;
    int targetId = 0;  // 0 if the skill is aimed at `cell`.
    Cell cell;
    std::uint32_t due = 0;  // When the cast ends, in milliseconds.
};

struct Condition {
    bool isBlessed = false, isPoisoned = false;
    std::uint32_t blessedUntil = 0, poisonedUntil = 0, nextPoisonDamage = 0;
    std::uint32_t nextRecovery = timeGetTime();  // When some HP and SP recover.
};

// Defined in casting.cpp. Attacks the spell's target at once.
void AttackWithSkill(Zone& zone, ZoneActor& user, const Spell& spell);
void PoisonActor(Zone& zone, ZoneActor& actor);  // Defined in statuses.cpp.
void BlessActor(Zone& zone, ZoneActor& actor, int level);
