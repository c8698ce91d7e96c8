/*
 * Builds file names by joining folders, names and sex suffixes from the session's tables. Each
 * pair of functions for a motion file and its sprite file shares one path function or pattern, so
 * that both names stay in step. An empty path means that nothing is drawn, and it must stay empty
 * when the extension is added. Robe names come from Lua instead of a table, and monster files are
 * also looked up in the resource manager.
 */
#include "session/character/sprite_paths.h"

#include "core/lua_state.h"
#include "core/res_mgr.h"
#include "session/character/job_rules.h"
#include "session/items/item_rules.h"
#include "session/session.h"
#include "session/session_tables.h"

namespace {

constexpr int kHeadStyleCount = 28;
constexpr int kDefaultHead = 13;
// This headgear has a sprite for each hair style, which includes the hair.
constexpr int kHeadgearWithHair = 185;

const SessionTables& GetTables() { return g_session.m_tables; }

// Doesn't limit `head` to the known styles. `GetHeadPath` and `GetAccessoryPath` check the range
// before they call this.
const std::string& GetHeadName(int head, int sex) {
    return sex == 0 ? GetTables().hairNamesFemale[head] : GetTables().hairNamesMale[head];
}

std::string GetHeadPath(int& head, int sex) {
    // This writes to the caller's variable, so the caller goes on with the corrected style. For
    // example, 27 is kept, but 28 and -1 become 13.
    if (head < 0 || head >= kHeadStyleCount) head = kDefaultHead;
    // Reduces the sex to 0 or 1, because it is used as an index below.
    const int known = sex != 0;
    return "인간족\\머리통\\" + GetTables().sexFolders[known] + "\\" + GetHeadName(head, known) +
           GetTables().sexSuffixes[known];
}

// Returns an empty path if there is no accessory, or no sprite for it.
std::string GetAccessoryPath(int head, int sex, int accessory) {
    const std::string& name = GetTables().accessoryNames[accessory];
    if (accessory == 0 || name.empty()) return {};
    const std::string& folder = GetTables().sexFolders[sex];
    // The sex folder appears twice: as the directory and as the beginning of the file name.
    const std::string path = "악세사리\\" + folder + "\\" + folder;
    // With an unknown hair style there is no hair name to add, so the headgear falls back to its
    // own name in the table.
    if (accessory == kHeadgearWithHair && head >= 0 && head < kHeadStyleCount)
        return path + "_전장마당" + GetHeadName(head, sex);
    return path + name;
}

std::string GetShieldPath(int job, int sex, int shield) {
    // `IsShieldDrawn` accepts only classes from 1 up to the last one for this job family, so the
    // suffix below is looked up only for such a class.
    if (shield == 0 || !IsShieldDrawn(job, shield)) return {};
    return "방패\\" + GetTables().jobWeaponFolders[GetJobIndex(job)] + GetTables().sexSuffixes[sex] +
           GetTables().shieldSuffixes[GetDrawnShieldClass(shield)];
}

// Without the test, an empty path would become the bare extension and no longer mean that there is
// nothing to draw.
std::string AddExtension(const std::string& path, const char* extension) {
    return path.empty() ? path : path + extension;
}

}  // namespace

static std::string GetBodyPath(int job, int sex) {
    return "인간족\\몸통\\" + GetTables().sexFolders[sex] + "\\" + GetTables().jobNames[GetJobIndex(job)] +
           GetTables().sexSuffixes[sex];
}

std::string GetBodyActName(int job, int sex) { return GetBodyPath(job, sex) + ".act"; }

std::string GetBodySprName(int job, int sex) { return GetBodyPath(job, sex) + ".spr"; }

// The file name contains the word for "female" in the folders of both sexes.
std::string GetPriestDyeSprName(int sex) {
    return "인간족\\몸통\\" + GetTables().sexFolders[sex] + "\\성직자_여_dye.spr";
}

std::string GetHeadActName(int& head, int sex) { return GetHeadPath(head, sex) + ".act"; }

std::string GetHeadSprName(int& head, int sex) { return GetHeadPath(head, sex) + ".spr"; }

std::string GetImfName(int job, int sex) {
    return GetTables().jobImfNames[GetJobIndex(job)] + GetTables().sexSuffixes[sex] + ".imf";
}

std::string GetAccessoryActName(int head, int sex, int accessory) {
    return AddExtension(GetAccessoryPath(head, sex, accessory), ".act");
}

std::string GetAccessorySprName(int head, int sex, int accessory) {
    return AddExtension(GetAccessoryPath(head, sex, accessory), ".spr");
}

std::string GetShieldActName(int job, int sex, int shield) {
    return AddExtension(GetShieldPath(job, sex, shield), ".act");
}

std::string GetShieldSprName(int job, int sex, int shield) {
    return AddExtension(GetShieldPath(job, sex, shield), ".spr");
}

// Bases 1 to 6 give the heads 2 to 7, and all others give head 1. For example, 3 gives 4, while 0
// and 7 give 1.
static int DefaultPaletteHead(int paletteBase) {
    return paletteBase >= 1 && paletteBase <= 6 ? paletteBase + 1 : 1;
}

std::string GetHeadPaletteName(int head, int paletteBase, int sex, int palette) {
    // Head 0 stands for no chosen style here, so `paletteBase` decides. Other heads are used as
    // they are.
    if (head == 0) head = DefaultPaletteHead(paletteBase);
    return "머리\\머리" + GetHeadName(head, sex) + GetTables().sexSuffixes[sex] + "_" +
           std::to_string(palette) + ".pal";
}

std::string GetBodyPaletteName(int job, int sex, int palette) {
    // Palettes 0 and 1 both mean the default, so the job decides between them. A novice with
    // palette 1 gets a name ending in "_0.pal", while palette 2 is kept for every job.
    if (palette <= 1) palette = IsRebornFirstJob(job) ? 1 : 0;
    return "몸\\" + GetTables().jobPaletteNames[GetJobIndex(job)] + GetTables().sexSuffixes[sex] + "_" +
           std::to_string(palette) + ".pal";
}

static std::string GetRobeName(int robe) {
    std::string name;
    g_session.m_lua->CallLuaFunc("ReqRobSprName", "d>s", robe, &name);
    return name;
}

// A rider's robe is named after the job from `GetRidingSpriteJob`, which is the same job if it has
// no entry there. Unlike the other paths here, this one already begins with the "sprite" folder.
static std::string GetRobePath(int job, int sex, int robe, bool riding) {
    if (robe < 1) return {};
    const std::string name = GetRobeName(robe);
    // Without this test, a robe that has no name would still yield a path.
    if (name.empty()) return {};
    const std::string& jobName = GetTables().jobNames[GetJobIndex(riding ? GetRidingSpriteJob(job) : job)];
    const std::string& sexFolder = GetTables().sexFolders[sex];
    return "sprite\\로브\\" + name + "\\" + sexFolder + "\\" + jobName + "_" + sexFolder;
}

std::string GetRobeSprName(int job, int sex, int robe, bool riding) {
    const std::string path = GetRobePath(job, sex, robe, riding);
    return path.empty() ? path : path + ".spr";
}

std::string GetRobeActName(int job, int sex, int robe, bool riding) {
    const std::string path = GetRobePath(job, sex, robe, riding);
    return path.empty() ? path : path + ".act";
}

std::string GetMonsterActName(int job) {
    const std::string path = "몬스터\\" + GetTables().classNames[job] + ".act";
    return GetResMgr()->IsExist(path.c_str()) ? path : std::string();
}

// The two monster files are checked separately, so one name can be empty while the other isn't.
std::string GetMonsterSprName(int job) {
    const std::string path = "몬스터\\" + GetTables().classNames[job] + ".spr";
    return GetResMgr()->IsExist(path.c_str()) ? path : std::string();
}
