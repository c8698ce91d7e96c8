/*
 * Fills the session's name tables: the parts of sprite names, and the names of classes. Each table
 * first gets a default, then the names from constant tables, and for accessories, monsters and
 * NPCs those from Lua functions. Later steps overwrite earlier ones, so their order matters. The
 * Lua state must exist and `g_serviceType` must be set before the two load functions run.
 */
#include "session/character/job_names.h"

#include <span>

#include "core/lua_state.h"
#include "core/service.h"
#include "session/session.h"
#include "session/session_tables.h"
#include "session/tables/class_names.h"
#include "session/tables/job_sprite_names.h"

namespace {

constexpr int kAccessoryCount = 1000;

// The position in the array becomes the id, so inserting a name in the middle shifts all later
// ids.
void Fill(IdTable<std::string>& table, std::span<const char* const> names) {
    table.Reset(static_cast<int>(names.size()), {});
    int id = 0;
    for (const char* name : names) table.Set(id++, name);
}

// Rows carry their own ids, so they may leave gaps; ids without a row keep their name.
template <std::size_t N>
void SetNames(IdTable<std::string>& table, const ClassName (&names)[N]) {
    for (const ClassName& row : names) table.Set(row.classId, row.name);
}

// Gets the names of the ids from `first` to `last` from a Lua function. If the function doesn't know an id,
// the old name stays.
void SetLuaNames(IdTable<std::string>& table, int first, int last, CLuaState& lua, const char* function) {
    for (int id = first; id <= last; ++id) {
        // The variable starts with the old name, so that is what gets stored again if the call
        // leaves it untouched.
        std::string name = table[id];
        lua.CallLuaFunc(function, "d>s", id, &name);
        table.Set(id, std::move(name));
    }
}

// Index 0 is female and 1 is male, here and in the suffixes below.
constexpr const char* kSexFolders[] = {"여", "남"};
constexpr const char* kSexSuffixes[] = {"_여", "_남"};
constexpr const char* kShieldSuffixes[] = {"", "_가드", "_버클러", "_쉴드", "_미러쉴드"};
// Maps a hair style to the number used in sprite names. The two sexes differ for low styles: style
// 4 is "5" for men and "1" for women. From 13 on, the number equals the style.
constexpr const char* kHairNamesMale[] = {"2",  "2",  "1",  "7",  "5",  "4",  "3",  "6",  "8",  "9",
                                          "10", "12", "11", "13", "14", "15", "16", "17", "18", "19",
                                          "20", "21", "22", "23", "24", "25", "26", "27"};
constexpr const char* kHairNamesFemale[] = {"2",  "2",  "4",  "7",  "1",  "5",  "3",  "6",  "12", "10",
                                            "9",  "11", "8",  "13", "14", "15", "16", "17", "18", "19",
                                            "20", "21", "22", "23", "24", "25", "26", "27"};

// clang-format off
constexpr const char* kWeaponSuffixes[] = {
    "",           "_단검",        "_검",       "_검",         "_창",       "_창",
    "_도끼",      "_도끼",        "_클럽",     "_클럽",       "_롯드",     "_활",
    "_너클",      "_악기",        "_채찍",     "_책",         "_카타르_카타르", "_권총",
    "_기관총",    "_기관총",      "_기관총",   "_기관총",     "_수리검",   "_롯드",
    "",           "_단검_단검",   "_검_검",    "_도끼_도끼",  "_단검_검",  "_단검_도끼",
    "_검_도끼",
};
// clang-format on

}  // namespace

void LoadSpriteNames() {
    SessionTables& tables = g_session.m_tables;
    tables.jobNames.Reset(kJobIndexCount, "초보자");
    tables.jobImfNames.Reset(kJobIndexCount, "초보자");
    tables.jobWeaponFolders.Reset(kJobIndexCount, "초보자\\초보자");
    tables.jobPaletteNames.Reset(kJobIndexCount, "초보자");
    for (const JobSpriteNames& row : kJobSpriteNames) {
        // The job tables are addressed by this index and not by the job id, so whoever reads them
        // needs the same conversion.
        const int index = GetJobIndex(row.job);
        tables.jobNames.Set(index, row.body);
        tables.jobImfNames.Set(index, row.layers);
        // The name appears twice, as a folder and as the start of the name inside it, like the
        // default above.
        tables.jobWeaponFolders.Set(index, std::string(row.equipment) + "\\" + row.equipment);
        tables.jobPaletteNames.Set(index, g_serviceType == kKoreanService ? row.palette : row.palette2);
    }

    Fill(tables.sexFolders, kSexFolders);
    Fill(tables.sexSuffixes, kSexSuffixes);
    Fill(tables.hairNamesMale, kHairNamesMale);
    Fill(tables.hairNamesFemale, kHairNamesFemale);
    Fill(tables.weaponSuffixes, kWeaponSuffixes);
    Fill(tables.shieldSuffixes, kShieldSuffixes);

    tables.accessoryNames.Reset(kAccessoryCount, "_병아리모자");
    // Id 0 gets an empty name instead of the default. The Lua names start at 1 and so leave it
    // alone.
    tables.accessoryNames.Set(0, "");
    SetLuaNames(tables.accessoryNames, 1, kAccessoryCount - 1, *g_session.m_lua, "ReqAccName");
}

// The regional names come after the general ones, so that a row for the current service replaces
// the general name of its class. Ids that no step names stay "Poring".
void LoadClassNames() {
    SessionTables& tables = g_session.m_tables;
    tables.classNames.Reset(kClassIdCount, "Poring");
    SetNames(tables.classNames, kJobClassNames);
    for (const RegionalClassName& row : kRegionalClassNames)
        if (row.serviceType == g_serviceType) tables.classNames.Set(row.classId, row.name);

    // Monsters and NPCs
    SetLuaNames(tables.classNames, 45, 125, *g_session.m_lua, "ReqJobName");
    // The ranges leave out 126 to 399 and 1000, which therefore keep the names they had.
    SetLuaNames(tables.classNames, 400, 999, *g_session.m_lua, "ReqJobName");
    SetLuaNames(tables.classNames, 1001, 3998, *g_session.m_lua, "ReqJobName");
    // Coming last, these rows win over a Lua name for the same id.
    SetNames(tables.classNames, kServantClassNames);
}

const std::string& GetClassName(int classId) { return g_session.m_tables.classNames[classId]; }

// Looks up the job's heir, then looks up that heir, not the job, in the second table. If the heir
// is 7 and the second table gives 12 for 7, the result is 12; if it gives -1, the result stays 7.
int GetJobInheritJob(int job) {
    const int heir = g_session.m_lua->GetTableInt("JobInheritTable", job);
    const int replaced = g_session.m_lua->GetTableInt("JOB_INHERIT_LIST2", heir);
    return replaced == -1 ? heir : replaced;
}
