// The file names of characters, items and emblems, built from the name tables, and the sounds of a hit.
#include <cstdlib>

#include "core/file.h"
#include "core/res_mgr.h"
#include "core/spr_res.h"
#include "session/item_rules.h"
#include "session/session.h"
#include "session/session_tables.h"

namespace {

// Heads run from 0 to 27; HeadPath replaces others.
constexpr int kHeads = 28;
constexpr int kDefaultHead = 13;
constexpr int kHeadgearWithHair = 185;  // its picture shows the hair as well

// Numbers start at 1: a count of 4 gives the stem with 1 to 4 behind it. The count must be above
// 0, as it is the divisor.
std::string RandomSound(const char* stem, int count) {
    return stem + std::to_string(std::rand() % count + 1) + ".wav";
}

std::string RandomHitSound() { return RandomSound("_enemy_hit_normal", 4); }

// Sex 0 picks the women's names and any other value the men's. HeadPath and AccessoryPath limit
// `head` to 0 to 27 before they call this.
const std::string& HeadName(const CSession& session, int head, int sex) {
    return sex == 0 ? session.m_tables.m_hairNamesFemale[head] : session.m_tables.m_hairNamesMale[head];
}

// Writes the replacement back to the caller: a head of 28 comes out as 13.
std::string HeadPath(const CSession& session, int& head, int sex) {
    if (head < 0 || head >= kHeads) head = kDefaultHead;
    // Turns any sex other than 0 into 1, so that it fits the tables of two.
    const int known = sex != 0;
    return "인간족\\머리통\\" + session.m_tables.m_sexFolders[known] + "\\" + HeadName(session, head, known) +
           session.m_tables.m_sexSuffixes[known];
}

// Nothing without an accessory or without a picture of it.
std::string AccessoryPath(const CSession& session, int head, int sex, int accessory) {
    const std::string& name = session.m_tables.m_accessoryNames[accessory];
    if (accessory == 0 || name.empty()) return {};
    // The folder's name is used twice, as the folder and as the start of the file name.
    const std::string& folder = session.m_tables.m_sexFolders[sex];
    const std::string path = "악세사리\\" + folder + "\\" + folder;
    // The picture depends on the hair here, so the head's name takes the place of the accessory's.
    // A head outside 0 to 27 gets the plain name below.
    if (accessory == kHeadgearWithHair && head >= 0 && head < kHeads)
        return path + "_전장마당" + HeadName(session, head, sex);
    return path + name;
}

// Empty if there is no shield or the job doesn't show it. The suffix goes by the class from
// DrawnShieldClass, not by the item itself.
std::string ShieldPath(const CSession& session, int job, int sex, int shield) {
    if (shield == 0 || !CSession::IsShieldDrawn(job, shield)) return {};
    return "방패\\" + session.m_tables.m_jobWeaponFolders[JobIndex(job)] +
           session.m_tables.m_sexSuffixes[sex] + session.m_tables.m_shieldSuffixes[DrawnShieldClass(shield)];
}

// Keeps an empty path empty, so that callers can tell "no picture" from a file name.
std::string WithExtension(const std::string& path, const char* extension) {
    return path.empty() ? path : path + extension;
}

}  // namespace

// Has no extension, so the .act and the .spr of a body share one path.
std::string CSession::GetBodyPathName(int job, int sex) const {
    return "인간족\\몸통\\" + m_tables.m_sexFolders[sex] + "\\" + m_tables.m_jobNames[JobIndex(job)] +
           m_tables.m_sexSuffixes[sex];
}

std::string CSession::GetBodyActName(int job, int sex) const { return GetBodyPathName(job, sex) + ".act"; }

std::string CSession::GetBodySprName(int job, int sex) const { return GetBodyPathName(job, sex) + ".spr"; }

// There is only the one of women, in either folder.
std::string CSession::GetPriestDyeSprName(int sex) const {
    return "인간족\\몸통\\" + m_tables.m_sexFolders[sex] + "\\성직자_여_dye.spr";
}

// Corrects `head` in the caller's variable, as GetHeadSprName does, so both files belong to the
// same head.
std::string CSession::GetHeadActName(int& head, int sex) const { return HeadPath(*this, head, sex) + ".act"; }

std::string CSession::GetHeadSprName(int& head, int sex) const { return HeadPath(*this, head, sex) + ".spr"; }

std::string CSession::GetImfName(int job, int sex) const {
    return m_tables.m_jobImfNames[JobIndex(job)] + m_tables.m_sexSuffixes[sex] + ".imf";
}

// Empty if there is nothing to draw.
std::string CSession::GetAccessoryActName(int head, int sex, int accessory) const {
    return WithExtension(AccessoryPath(*this, head, sex, accessory), ".act");
}

std::string CSession::GetAccessorySprName(int head, int sex, int accessory) const {
    return WithExtension(AccessoryPath(*this, head, sex, accessory), ".spr");
}

std::string CSession::GetShieldActName(int job, int sex, int shield) const {
    return WithExtension(ShieldPath(*this, job, sex, shield), ".act");
}

std::string CSession::GetShieldSprName(int job, int sex, int shield) const {
    return WithExtension(ShieldPath(*this, job, sex, shield), ".spr");
}

// Bases 1 to 6 give heads 2 to 7 and all others give 1, so the result is never 0.
int CSession::DefaultPaletteHead(int paletteBase) {
    return paletteBase >= 1 && paletteBase <= 6 ? paletteBase + 1 : 1;
}

std::string CSession::GetHeadPaletteName(int head, int paletteBase, int sex, int palette) const {
    // Head 0 means that none is chosen: with a base of 3 the name of head 4 is used.
    if (head == 0) head = DefaultPaletteHead(paletteBase);
    return "머리\\머리" + HeadName(*this, head, sex) + m_tables.m_sexSuffixes[sex] + "_" +
           std::to_string(palette) + ".pal";
}

std::string CSession::GetBodyPaletteName(int job, int sex, int palette) const {
    // 0 and 1 both ask for the standard colours, whose number depends on the job: 1 for 4001 to
    // 4007, otherwise 0. Palettes from 2 up are kept.
    if (palette <= 1) palette = job >= 4001 && job <= 4007 ? 1 : 0;
    return "몸\\" + m_tables.m_jobPaletteNames[JobIndex(job)] + m_tables.m_sexSuffixes[sex] + "_" +
           std::to_string(palette) + ".pal";
}

// Guild 12 gives a name that ends in "flagGraffiti12.ebm" at version 0, and in "_12_3.ebm" at
// version 3.
std::string CSession::GetEmblemFileName(int guildId, int version) const {
    const std::string id = std::to_string(guildId);
    if (version < 1) return "..\\data\\texture\\effect\\flagGraffiti" + id + ".ebm";
    return FileNameOf(m_emblemPrefix) + "_" + id + "_" + std::to_string(version) + ".ebm";
}

std::string CSession::GetHitSoundByElement(int element) {
    switch (element) {
        case 3: return RandomSound("_enemy_hit_fire", 2);
        case 4: return RandomSound("_enemy_hit_wind", 2);
        default: return RandomHitSound();
    }
}

std::string CSession::GetWeaponHitSound(int weaponClass) const {
    if (weaponClass == -1) return RandomHitSound();
    // Job 4046 is left out and reads entry 0 of the table, where InitHitSounds leaves the mace, as
    // no row names class 0.
    if (weaponClass == 0 && GetMountedJob() != 4046) return RandomSound("_hit_fist", 4);
    return m_tables.m_hitSounds[weaponClass];
}

std::string CSession::GetJobHitSound(int job) const {
    // Anything but a player's job sounds like an ordinary enemy.
    if (job < 0 || !IsPlayerJob(job)) return RandomHitSound();
    return m_tables.m_playerHitSounds[JobIndex(job)];
}

namespace {

// The cursor and the damage figures stay sharp at every detail level.
void Sharpen() {
    // Both sizes are 0 while the two sheets load again and get their old values back afterwards,
    // so that later loads follow the detail level.
    const int halfWidth = std::exchange(g_halfSprWidth, 0);
    const int halfHeight = std::exchange(g_halfSprHeight, 0);
    for (const char* name : {"cursors.spr", "이팩트\\숫자.spr"}) {
        // A sheet that isn't there yet is skipped.
        if (CRes* sheet = GetResMgr()->GetIfExists(name)) sheet->Load(sheet->GetName());
    }
    g_halfSprWidth = halfWidth;
    g_halfSprHeight = halfHeight;
}

}  // namespace

void PreloadCommonSprites() {
    static std::vector<ResRef<CRes>> kept;  // for good: every map shows them
    // A repeated call would otherwise add the same six files again.
    kept.clear();
    for (const char* name :
         {"shadow.act", "shadow.spr", "cursors.act", "cursors.spr", "이팩트\\숫자.act", "이팩트\\숫자.spr"})
        kept.emplace_back(GetResMgr()->Get(name));
    // If both are 0, the sheets have just been loaded sharp.
    if (g_halfSprWidth != 0 || g_halfSprHeight != 0) Sharpen();
}

void ReloadSprites() {
    // Has to come first: it reloads these two sheets as well, at the current detail level, and
    // Sharpen then puts them right.
    GetResMgr()->ReloadType("spr");
    Sharpen();
}
