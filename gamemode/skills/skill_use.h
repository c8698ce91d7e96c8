// A skill that somebody has used without dealing damage, as the server tells it.
#pragma once

#include "world/skills/steps.h"

class CGameMode;
class CSkill;

struct SkillUse {
    int skillId = 0;
    int amount = 0;  // for most skills the level
    int level = 1;   // 1 to 10
    int sourceId = 0, targetId = 0;
    SkillScenario who;
    CSkill* trap = nullptr;  // at which the skill is aimed
};

// The skills that need more than the rows of `use_rows.h`. False: it is none of them.
bool ShowSpecialUse(CGameMode& mode, const SkillUse& use);
