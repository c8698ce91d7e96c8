// What the Lua data files know of skills: their names, their costs and the tree of the player's job.
#include "core/lua_state.h"
#include "session/job_names.h"
#include "session/session.h"

// The fallback in `name` is what the caller gets if the script writes no result.
std::string GetSkillIdName(int skillId) {
    std::string name = "Zero Skill";
    g_session.m_lua->CallLuaFunc("GetSkillIdName", "d>s", skillId, &name);
    return name;
}

std::string GetSkillName(int skillId) {
    std::string name = "Unknown-Skill";
    g_session.m_lua->CallLuaFunc("GetSkillName", "d>s", skillId, &name);
    return name;
}

int SkillInfo::GetLevelUseSpAmount(int level) const {
    // Starts as the level itself, which is returned unless the script overwrites it.
    int amount = level;
    g_session.m_lua->CallLuaFunc("GetLevelUseSpAmount", "dd>d", m_skillId, level, &amount);
    return amount;
}

bool IsLevelUseSkill(int skillId) {
    bool isLevelUse = false;
    g_session.m_lua->CallLuaFunc("IsLevelUseSkill", "d>b", skillId, &isLevelUse);
    return isLevelUse;
}

int CSession::GetSkillAttackRange(int skillId, int level) const {
    SkillInfo skill = GetSkillInfoById(skillId);
    // A kind of 0 counts as not found. The second lookup then also replaces the caller's `level`
    // with the level stored in that entry.
    if (skill.m_kind == 0) {
        skill = GetSkillFromList(skillId);
        level = skill.m_level;
    }
    if (skill.m_kind == 0) return 1;
    int range = 1;
    int included = 0;  // in what the server reported
    m_lua->CallLuaFunc("GetSkillAttackRange", "dd>dd", skillId, level, &range, &included);
    // `included` is subtracted so that this part isn't counted twice: with `range` 9, `m_range` 5
    // and `included` 2 the result is 12.
    return range + skill.m_range - included;
}

void CSession::InitSkillTreeView() {
    int jobs = 0;
    // This has to come before the lists are cleared, so that a job without an answer leaves the
    // old tree in place.
    if (!m_lua->CallLuaFunc("GetInheritJob", "d>d", m_playerJob, &jobs) || jobs == 0) return;
    for (auto& list : m_skillTree) list.clear();
    m_extraSkills.clear();
    for (int i = jobs; i >= 1; --i) {
        const int job = GetJobInheritJob(i);
        const bool hasNext = job != 0 && GetJobInheritJob(i + 1) != 0;
        m_lua->CallLuaFunc("InitSkillTreeView", "dd", job, hasNext);
    }
    // The lists were emptied above, so the skills that the player has must be entered again.
    for (const SkillInfo& skill : m_skills) UpdateSkillTree(skill);
}
