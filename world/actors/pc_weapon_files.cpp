// Finds the files that show a character's weapon. If an item has no files of its own, the files of its weapon
// class are used.
#include "core/is_among.h"
#include "core/res_mgr.h"
#include "session/character/hands.h"
#include "session/character/job_kind.h"
#include "session/character/job_rules.h"
#include "session/character/jobs.h"
#include "session/character/weapon_class.h"
#include "session/items/item_rules.h"
#include "session/session.h"
#include "session/session_tables.h"
#include "world/actors/pc_appearance.h"

namespace {

// Builds the paths of a character's weapon sprite and of the trail that belongs to it, without
// file extensions. Both start with a stem made from the job's folder and the suffix of the sex.
// `GetWeaponItemFiles` first handles the jobs whose result doesn't depend on the items, then
// splits the items into hands: a single weapon goes to `GetOneItemFiles`, which prefers the item's
// own files, while a pair is shown by its class. `GetWeaponClassFiles` serves callers that know
// only the class. An empty path means that there is no such file to show.
constexpr const char* kTrailSuffix = "_검광";
constexpr const char* kGlowSuffix = "_발광";

constexpr WeaponClassSet kWithTrail =
    kWeaponsInBothHands | Classes({kDaggers, kSwords, kTwoHandedSwords, kSpears, kTwoHandedSpears, kAxes,
                                   kTwoHandedAxes, kPistols, kRifles});
bool HasTrail(int weaponClass) { return ContainsClass(kWithTrail, weaponClass); }

bool FightsFromMount(int job) {
    return IsAmong({kMountedRanger, kRebornMountedRanger, kMountedBabyRanger, kMechanicInMachine,
                    kRebornMechanicInMachine, kBabyMechanicInMachine},
                   job);
}

// Some jobs have no sprite for a weapon class, and use the one of another class.
int GetWeaponSpriteClass(int job, int weaponClass) {
    const bool isAxeOrClub = weaponClass == kTwoHandedAxes || weaponClass == kClubs;
    // Only these jobs also replace one-handed axes by swords. The next group does so just for
    // two-handed axes and clubs.
    if (IsAmong({kThief, kHighThief, kBabyThief}, job) && (isAxeOrClub || weaponClass == kAxes))
        return kSwords;
    if (isAxeOrClub && IsAmong({kAssassin, kRogue, kAssassinCross, kStalker, kBabyAssassin, kBabyRogue,
                                kGuillotineCross, kShadowChaser, kRebornGuillotineCross, kRebornShadowChaser,
                                kBabyGuillotineCross, kBabyShadowChaser},
                               job))
        return kSwords;
    if (weaponClass == kTwoHandedSpears && IsAmong({kWizard, kSage, kMagician, kHighWizard, kProfessor,
                                                    kHighMagician, kBabyWizard, kBabySage, kBabyMagician},
                                                   job))
        return kRods;
    // So a `kRogue` shows a two-handed axe as a sword but a one-handed axe as a dagger, while a
    // `kAssassin` keeps the one-handed axe.
    if (weaponClass == kAxes && IsAmong({kRogue, kStalker, kBabyRogue}, job)) return kDaggers;
    return weaponClass;
}

bool HasActFile(const std::string& path) { return GetResMgr()->IsExist((path + ".act").c_str()); }

class WeaponPaths {
public:
    WeaponPaths(int job, int sex)
        : m_stem("인간족\\" + g_session.m_tables.jobWeaponFolders[GetJobIndex(job)] +
                 g_session.m_tables.sexSuffixes[sex]) {}

    std::string GetPathWithSuffix(const char* ending) const { return m_stem + ending; }
    // Item 1201, for example, gives the stem followed by `_1201`.
    std::string GetItemPath(int item) const { return m_stem + "_" + std::to_string(item); }
    std::string GetClassPath(int weaponClass) const {
        return m_stem + g_session.m_tables.weaponSuffixes[weaponClass];
    }
    std::string GetClassTrailPath(int weaponClass) const {
        return HasTrail(weaponClass) ? GetClassPath(weaponClass) + kTrailSuffix : std::string();
    }
    std::string GetItemTrailPath(int item, int weaponClass) const {
        const std::string own = GetItemPath(item) + kTrailSuffix;
        // A class without a trail gets an empty path, even if the item has a trail file of its
        // own.
        return HasTrail(weaponClass) && HasActFile(own) ? own : GetClassTrailPath(weaponClass);
    }

private:
    std::string m_stem;
};

WeaponFiles GetOneItemFiles(const WeaponPaths& paths, int job, int item) {
    constexpr int kWithoutPicture = 1599;
    const int itemClass = GetWeaponClass(item);
    const int weaponClass = GetWeaponSpriteClass(job, itemClass);
    // Comes before the other checks, so an item with its own sprite is shown even if its class or
    // the job would otherwise rule it out.
    if (HasActFile(paths.GetItemPath(item)))
        return {paths.GetItemPath(item), paths.GetItemTrailPath(item, weaponClass)};
    // Tests the class of the item itself, not the one that the job substitutes for it.
    if (itemClass < 1 || item == kWithoutPicture) return {};
    if (weaponClass == kKnuckles &&
        IsAmong({kPriest, kHighPriest, kBabyPriest, kArchBishop, kBabyArchBishop, kRebornArchBishop}, job))
        return {};
    // An item that borrows the sprite of its class can still have its own trail.
    return {paths.GetClassPath(weaponClass), paths.GetItemTrailPath(item, weaponClass)};
}

}  // namespace

WeaponFiles GetWeaponClassFiles(int job, int sex, int weaponClass) {
    // The class is used as given here. Jobs that lack its sprite get empty paths, not a
    // substitute.
    if (!HasWeaponSprite(job, weaponClass)) return {};
    const WeaponPaths paths(job, sex);
    return {paths.GetClassPath(weaponClass), paths.GetClassTrailPath(weaponClass)};
}

WeaponFiles GetWeaponItemFiles(int job, int sex, int items) {
    if (IsUndeadJob(job)) return {};  // These jobs hold nothing.
    const WeaponPaths paths(job, sex);
    // Returned before the items are examined, so these jobs have their trail even with empty
    // hands. The weapon itself has no path. The same holds for the glow of the jobs that kick.
    if (FightsFromMount(job)) return {{}, paths.GetPathWithSuffix(kTrailSuffix)};
    if (FightsByKicks(job)) return {{}, paths.GetPathWithSuffix(kGlowSuffix)};
    if (items == 0) return {};
    const auto [right, left] = UnpackHands(items);
    // If the left hand holds nothing that counts as a weapon, such as a shield, the right hand
    // alone decides.
    if (GetWeaponClass(left) < 1) return GetOneItemFiles(paths, job, right);

    int pair = GetDualWeaponClass(right, left);
    // A combination without a class of its own would look like bare hands, so jobs that can hold
    // two weapons show two swords' worth of sprite under `kSwords` instead.
    if (CanDualWield(job) && pair == kBareHands) pair = kSwords;
    // Files of the single items and the substitutes for certain jobs are not considered for a
    // pair.
    return {paths.GetClassPath(pair), paths.GetClassTrailPath(pair)};
}
