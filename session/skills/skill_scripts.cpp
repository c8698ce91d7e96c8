// Gets information on skills from the Lua data files.
#include "core/lua_state.h"
#include "session/session.h"
#include "session/skills/skill_info.h"

std::string GetSkillIdName(int skillId) {
    // Returned as it is if the script writes no name.
    std::string name = "Zero Skill";
    g_session.m_lua->CallLuaFunc("GetSkillIdName", "d>s", skillId, &name);
    return name;
}

std::string GetSkillName(int skillId) {
    std::string name = "Unknown-Skill";
    g_session.m_lua->CallLuaFunc("GetSkillName", "d>s", skillId, &name);
    return name;
}

int GetSpCostAtLevel(int skillId, int level) {
    // Without a result from the script, the cost equals the level: 5 at level 5.
    int amount = level;
    g_session.m_lua->CallLuaFunc("GetLevelUseSpAmount", "dd>d", skillId, level, &amount);
    return amount;
}

bool IsLevelUseSkill(int skillId) {
    // A skill counts as having no choice of level unless the script says otherwise.
    bool isLevelUse = false;
    g_session.m_lua->CallLuaFunc("IsLevelUseSkill", "d>b", skillId, &isLevelUse);
    return isLevelUse;
}
