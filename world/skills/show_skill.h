// Shows the use of a skill in the world: who uses it, and on whom or where.
#pragma once

#include <algorithm>
#include <cstdint>
#include <optional>

#include "core/vector.h"
#include "world/space/cells.h"

class CGameActor;

struct SkillUse {
    int skillId = 0;
    // A number from the server. For most skills it is the level, for some the amount that they heal or take
    // away. When a skill hits, it is the number of hits. When a skill is cast, it is the casting time in
    // milliseconds.
    int amount = 0;
    // The actors. Both may be null. The target may be a skill unit, which is a trap or an area that a skill
    // has left on the ground.
    CGameActor* source = nullptr;
    CGameActor* target = nullptr;
    int targetId = 0;  // The target's id, even if the target isn't in view.
    Cell cell{};       // The cell at which the skill is aimed.

    int GetLevel() const { return std::clamp(amount, 1, 10); }
    // Returns the centre of the cell, at the height of the ground.
    Vec3 GetAimedPosition() const;
};

enum class SkillMoment : std::uint8_t {
    Cast,    // The user begins to cast the skill.
    Aim,     // The user has turned to the target or the cell.
    Ground,  // The skill takes effect on a cell.
    Use,     // The skill takes effect on an actor without dealing damage.
    // The skill hits its target. Both actors exist. Most skills skip this moment for hits of type
    // `kHitSkill`.
    Hit,
    // The server has sent the damage of a hit. Follows after `Hit`, and also comes if `Hit` was skipped.
    Damage,
};

// Plays the row of `tables/skill_looks.h` for this skill and moment.
void ShowSkill(SkillMoment moment, const SkillUse& use);

// Starts an effect on `from` that is aimed at `to`. Returns false if one of the actors is null or no effect
// was started.
bool LaunchEffectToward(int effectId, CGameActor* from, const CGameActor* to, std::optional<int> value = {});
