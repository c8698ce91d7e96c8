#include "session/skill_info.h"

#include "session/tables/skill_sets.h"

namespace {

template <typename Rows>
bool Contains(const Rows& rows, int skillId) {
    for (const SkillRange& row : rows) {
        if (skillId >= row.first && skillId <= row.last) return true;
    }
    return false;
}

}  // namespace

std::string SkillInfo::GetIdName() const { return GetSkillIdName(m_skillId); }

std::string SkillInfo::GetName() const { return GetSkillName(m_skillId); }

bool IsSupportSkill(int skillId) { return Contains(kSupportSkills, skillId); }

bool IsSkillUseEffectShown(int skillId) { return !Contains(kSkillsWithoutUseEffect, skillId); }
