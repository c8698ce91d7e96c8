#include "session/character/sprite_paths.h"

#include "core/file.h"
#include "core/lua_state.h"
#include "core/res_mgr.h"
#include "session/character/job_rules.h"
#include "session/items/item_rules.h"
#include "session/session.h"
#include "session/session_tables.h"

namespace {

constexpr int kHeads = 28;
constexpr int kDefaultHead = 13;
// This headgear has a sprite for each hair style, which includes the hair.
constexpr int kHeadgearWithHair = 185;

const SessionTables& Tables() { return g_session.m_tables; }

const std::string& HeadName(int head, int sex) {
    return sex == 0 ? Tables().hairNamesFemale[head] : Tables().hairNamesMale[head];
}

std::string HeadPath(int& head, int sex) {
    if (head < 0 || head >= kHeads) head = kDefaultHead;
    const int known = sex != 0;
    return "인간족\\머리통\\" + Tables().sexFolders[known] + "\\" + HeadName(head, known) +
           Tables().sexSuffixes[known];
}

// Returns an empty path if there is no accessory, or no sprite for it.
std::string AccessoryPath(int head, int sex, int accessory) {
    const std::string& name = Tables().accessoryNames[accessory];
    if (accessory == 0 || name.empty()) return {};
    const std::string& folder = Tables().sexFolders[sex];
    const std::string path = "악세사리\\" + folder + "\\" + folder;
    if (accessory == kHeadgearWithHair && head >= 0 && head < kHeads)
        return path + "_전장마당" + HeadName(head, sex);
    return path + name;
}

std::string ShieldPath(int job, int sex, int shield) {
    if (shield == 0 || !IsShieldDrawn(job, shield)) return {};
    return "방패\\" + Tables().jobWeaponFolders[JobIndex(job)] + Tables().sexSuffixes[sex] +
           Tables().shieldSuffixes[DrawnShieldClass(shield)];
}

std::string WithExtension(const std::string& path, const char* extension) {
    return path.empty() ? path : path + extension;
}

}  // namespace

static std::string BodyPath(int job, int sex) {
    return "인간족\\몸통\\" + Tables().sexFolders[sex] + "\\" + Tables().jobNames[JobIndex(job)] +
           Tables().sexSuffixes[sex];
}

std::string GetBodyActName(int job, int sex) { return BodyPath(job, sex) + ".act"; }

std::string GetBodySprName(int job, int sex) { return BodyPath(job, sex) + ".spr"; }

// Both folders contain the file under the name for women.
std::string GetPriestDyeSprName(int sex) {
    return "인간족\\몸통\\" + Tables().sexFolders[sex] + "\\성직자_여_dye.spr";
}

std::string GetHeadActName(int& head, int sex) { return HeadPath(head, sex) + ".act"; }

std::string GetHeadSprName(int& head, int sex) { return HeadPath(head, sex) + ".spr"; }

std::string GetImfName(int job, int sex) {
    return Tables().jobImfNames[JobIndex(job)] + Tables().sexSuffixes[sex] + ".imf";
}

std::string GetAccessoryActName(int head, int sex, int accessory) {
    return WithExtension(AccessoryPath(head, sex, accessory), ".act");
}

std::string GetAccessorySprName(int head, int sex, int accessory) {
    return WithExtension(AccessoryPath(head, sex, accessory), ".spr");
}

std::string GetShieldActName(int job, int sex, int shield) {
    return WithExtension(ShieldPath(job, sex, shield), ".act");
}

std::string GetShieldSprName(int job, int sex, int shield) {
    return WithExtension(ShieldPath(job, sex, shield), ".spr");
}

static int DefaultPaletteHead(int paletteBase) {
    return paletteBase >= 1 && paletteBase <= 6 ? paletteBase + 1 : 1;
}

std::string GetHeadPaletteName(int head, int paletteBase, int sex, int palette) {
    if (head == 0) head = DefaultPaletteHead(paletteBase);
    return "머리\\머리" + HeadName(head, sex) + Tables().sexSuffixes[sex] + "_" + std::to_string(palette) +
           ".pal";
}

std::string GetBodyPaletteName(int job, int sex, int palette) {
    if (palette <= 1) palette = IsRebornJob(job) ? 1 : 0;
    return "몸\\" + Tables().jobPaletteNames[JobIndex(job)] + Tables().sexSuffixes[sex] + "_" +
           std::to_string(palette) + ".pal";
}

static std::string RobeName(int robe) {
    std::string name;
    g_session.m_lua->CallLuaFunc("ReqRobSprName", "d>s", robe, &name);
    return name;
}

static std::string RobePath(int job, int sex, int robe, bool riding) {
    if (robe < 1) return {};
    const std::string name = RobeName(robe);
    if (name.empty()) return {};
    const std::string& jobName = Tables().jobNames[JobIndex(riding ? GetRidingSpriteJob(job) : job)];
    const std::string& sexFolder = Tables().sexFolders[sex];
    return "sprite\\로브\\" + name + "\\" + sexFolder + "\\" + jobName + "_" + sexFolder;
}

std::string GetRobeSprName(int job, int sex, int robe, bool riding) {
    const std::string path = RobePath(job, sex, robe, riding);
    return path.empty() ? path : path + ".spr";
}

std::string GetRobeActName(int job, int sex, int robe, bool riding) {
    const std::string path = RobePath(job, sex, robe, riding);
    return path.empty() ? path : path + ".act";
}

std::string GetMonsterActName(int job) {
    const std::string path = "몬스터\\" + Tables().classNames[job] + ".act";
    return GetResMgr()->IsExist(path.c_str()) ? path : std::string();
}

std::string GetMonsterSprName(int job) {
    const std::string path = "몬스터\\" + Tables().classNames[job] + ".spr";
    return GetResMgr()->IsExist(path.c_str()) ? path : std::string();
}
