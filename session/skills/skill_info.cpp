#include "session/skills/skill_info.h"

#include "session/skills/skill_ids.h"
#include "session/tables/support_skills.h"

bool IsSupportSkill(int skillId) { return HoldsSkill(kSupportSkills, skillId); }

bool CostsShareOfSp(int skillId) { return skillId == kAncillaSkill || skillId == kRedStreamsSkill; }
