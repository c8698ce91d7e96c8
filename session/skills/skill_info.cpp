/*
 * Answers questions about a skill from its id alone, by a table or by named ids.
 */
#include "session/skills/skill_info.h"

#include "session/skills/skill_ids.h"
#include "session/tables/support_skills.h"

bool IsSupportSkill(int skillId) { return ContainsSkill(kSupportSkills, skillId); }

bool CostsPercentOfSp(int skillId) { return skillId == kAncillaSkill || skillId == kRedStreamsSkill; }
