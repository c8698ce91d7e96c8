// A skill as the world shows it: who uses it, and at whom or where.
#pragma once

#include <algorithm>
#include <cstdint>
#include <optional>

#include "core/vector.h"
#include "world/space/cells.h"

class CGameActor;

struct SkillUse {
    int skillId = 0;
    // What the server tells beside it: of most skills the level, of some how much they heal or take; of a hit
    // the number of its blows, of one that is cast the milliseconds until then.
    int amount = 0;
    CGameActor* source = nullptr;  // both may be missing
    CGameActor* target = nullptr;  // may be a unit of a skill
    int targetId = 0;              // also of one that is out of sight
    Cell cell{};                   // that it is aimed at

    int GetLevel() const { return std::clamp(amount, 1, 10); }
    Vec3 GetAimedPosition() const;  // the middle of the cell, on the ground
};

enum class SkillMoment : std::uint8_t {
    Cast,    // its user begins to cast it
    Aim,     // he has turned to whom or what he aims at
    Ground,  // it takes effect on a cell
    Use,     // it takes effect on somebody without dealing damage
    Hit,     // it hits its target; both are there
    Damage,  // the server tells damage of it, also beside its main target
};

// Plays what `tables/skill_looks.h` has for it.
void ShowSkill(SkillMoment moment, const SkillUse& use);

// Starts an effect on one actor that leads to another. False when either is missing or none started.
bool LaunchEffectToward(int effectId, CGameActor* from, const CGameActor* to, std::optional<int> value = {});
