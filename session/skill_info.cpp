/*
 * Answers questions about a skill from its id alone, with name lookups and fixed sets of skill
 * ids.
 */
#include "session/skill_info.h"

#include "session/tables/skill_sets.h"

std::string SkillInfo::GetIdName() const { return GetSkillIdName(m_skillId); }

std::string SkillInfo::GetName() const { return GetSkillName(m_skillId); }

bool IsSupportSkill(int skillId) { return HoldsSkill(kSupportSkills, skillId); }

bool IsSkillUseEffectShown(int skillId) { return !HoldsSkill(kSkillsWithoutUseEffect, skillId); }
