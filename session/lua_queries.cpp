// What the Lua data files know: option values, hot keys, the jobs' line of descent, robes, skills.
#include "core/lua_state.h"
#include "core/res_mgr.h"
#include "session/session.h"
#include "session/session_tables.h"

// ---- Options. -1 stands for a value that the option file doesn't have.

int CSession::GetOptionValue(const char* key, int defaultValue) {
    // An option whose real value is -1 can't be told from a missing one, so it also yields the
    // default.
    int value = -1;
    m_lua->CallLuaFunc("l_GetOptionValue", "s>d", key, &value);
    return value == -1 ? defaultValue : value;
}

std::string CSession::GetOptionString(const char* key, const std::string& defaultValue) {
    // The same Lua function is asked for text here, so a missing option shows as the text "-1".
    std::string value = "-1";
    m_lua->CallLuaFunc("l_GetOptionValue", "s>s", key, &value);
    return value == "-1" ? defaultValue : value;
}

float CSession::GetOptionFloat(const char* key, float defaultValue) {
    double value = -1;
    m_lua->CallLuaFunc("l_GetOptionValue", "s>l", key, &value);
    return value == -1 ? defaultValue : static_cast<float>(value);
}

// ---- Hot keys. Some positions of the second page are not for the player to see.

namespace {

constexpr int kHiddenPage = 1;
// `GetHotKeyIndex` relies on this order, because it goes through the list once and shifts its
// index at each hit.
constexpr int kHiddenHotKeys[] = {30, 36, 37};  // ascending

// Pages count from 0 here but from 1 in Lua. If the call fails, the page counts as empty.
int FullHotKeyListSize(CLuaState& lua, int page) {
    int size = 0;
    return lua.CallLuaFunc("GetOriginalHotKeyListSize", "d>d", page + 1, &size) ? size : 0;
}

}  // namespace

void CSession::ResetHotKeys() {
    m_lua->CallLuaFunc("ResetTheHotKey", "dddd", 1, 132, 192, 18);
    m_lua->CallLuaFunc("ResetTheHotKey", "dddd", 1, 135, 36, 18);
}

HotKeyInfo CSession::GetHotKey(int page, int slot) {
    HotKeyInfo key;
    m_lua->CallLuaFunc("GetHotKey", "dd>ddss", page + 1, slot, &key.m_keyCode, &key.m_modifiers,
                       &key.m_command, &key.m_description);
    return key;
}

// Counts the hidden positions among the first `n` of the full list. On page 1, `n` = 37 gives 2,
// for 30 and 36. Other pages give 0.
int CSession::CountHiddenHotKeys(int page, int n) {
    int count = 0;
    for (const int hidden : kHiddenHotKeys) count += page == kHiddenPage && hidden < n;
    return count;
}

int CSession::GetHotKeyListSize(int page) {
    const int size = FullHotKeyListSize(*m_lua, page);
    return size - CountHiddenHotKeys(page, size);
}

// Turns a position among the visible hot keys into an index in the full list, or -1 if that is
// past the end. On page 1, position 35 becomes 36 because of 30, then 37 because of 36, then 38
// because of 37.
int CSession::GetHotKeyIndex(int page, int position) {
    int index = position;
    for (const int hidden : kHiddenHotKeys) index += page == kHiddenPage && hidden <= index;
    return index < FullHotKeyListSize(*m_lua, page) ? index : -1;
}

// ---- Jobs and sprites

int CSession::GetJobInheritJob(int job) {
    const int heir = m_lua->GetTableInt("JobInheritTable", job);
    // This table is asked about the heir, not about `job`. Its answer wins unless it is -1.
    const int replaced = m_lua->GetTableInt("JOB_INHERIT_LIST2", heir);
    return replaced == -1 ? heir : replaced;
}

std::string CSession::GetRobeName(int robe) {
    std::string name;
    m_lua->CallLuaFunc("ReqRobSprName", "d>s", robe, &name);
    return name;
}

// Returns the path without an extension, which the two callers below append. It is empty if there
// is no robe or Lua gives no name for it.
std::string CSession::GetRobePath(int job, int sex, int robe, bool riding) {
    if (robe < 1) return {};
    const std::string name = GetRobeName(robe);
    if (name.empty()) return {};
    const std::string& jobName = m_tables.m_jobNames[JobIndex(riding ? GetRidingSpriteJob(job) : job)];
    const std::string& sexFolder = m_tables.m_sexFolders[sex];
    return "sprite\\로브\\" + name + "\\" + sexFolder + "\\" + jobName + "_" + sexFolder;
}

std::string CSession::GetRobeSprName(int job, int sex, int robe, bool riding) {
    // An empty path must stay empty, or callers would get a bare ".spr" instead of the sign for no
    // robe.
    const std::string path = GetRobePath(job, sex, robe, riding);
    return path.empty() ? path : path + ".spr";
}

std::string CSession::GetRobeActName(int job, int sex, int robe, bool riding) {
    const std::string path = GetRobePath(job, sex, robe, riding);
    return path.empty() ? path : path + ".act";
}

std::string CSession::GetMonsterActName(int job) const {
    const std::string path = "몬스터\\" + m_tables.m_classNames[job] + ".act";
    // Unlike the robe's paths, this one is checked, so a result that isn't empty names an existing
    // resource.
    return GetResMgr()->IsExist(path.c_str()) ? path : std::string();
}

std::string CSession::GetMonsterSprName(int job) const {
    const std::string path = "몬스터\\" + m_tables.m_classNames[job] + ".spr";
    return GetResMgr()->IsExist(path.c_str()) ? path : std::string();
}
