#include "session/skills/skill_info.h"

#include "session/tables/skill_sets.h"

bool IsSupportSkill(int skillId) { return HoldsSkill(kSupportSkills, skillId); }

bool IsSkillUseEffectShown(int skillId) { return !HoldsSkill(kSkillsWithoutUseEffect, skillId); }

bool CostsShareOfSp(int skillId) { return skillId == 2039 || skillId == 2464; }
