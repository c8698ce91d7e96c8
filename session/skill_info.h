// A skill as the server reports it, and the skill questions that need no session.
#pragma once

#include <string>
#include <vector>

struct NeededSkill {
    int skillId = 0;
    int level = 0;
};

struct SkillInfo {
    int m_kind = 0;  // 0 in an empty record
    int m_skillId = 0;
    int m_type = 0;  // how it is aimed; 0 is passive
    int m_level = 0;
    int m_spCost = 0;
    int m_upgradable = 0;
    int m_range = 0;
    std::string m_name = "Unknown-Skill";  // the internal name, which is also its icon's
    int m_treePos = 0;                     // cell of the skill tree; -1 when no tree holds it
    int m_maxLevel = 0;
    int m_treeUpgradable = 0;
    std::vector<NeededSkill> m_needSkills;

    std::string GetIdName() const;
    std::string GetName() const;  // for the player to read
    int GetLevelUseSpAmount(int level) const;
};

std::string GetSkillIdName(int skillId);
std::string GetSkillName(int skillId);
bool IsLevelUseSkill(int skillId);  // the player chooses the level at which it is used

bool IsSupportSkill(int skillId);  // may be aimed at another player
bool IsSkillUseEffectShown(int skillId);
