/*
 * Answers how a job is drawn and how it attacks, mostly from constant tables. The rows for
 * weapons, shields and motions belong to job families, so these rules search them with
 * `FindRowForJob` and choose their own answer if no row fits. The attack rules first reduce what
 * the character holds to one weapon class with `GetHeldWeaponClass`. Shadow sizes use a table in
 * the session, which `InitShadowScales` must fill before `GetShadowSize` reads it.
 */
#include "session/character/job_rules.h"

#include <algorithm>
#include <initializer_list>

#include "core/lua_state.h"
#include "session/character/hands.h"
#include "session/character/jobs.h"
#include "session/items/item_rules.h"
#include "session/session.h"
#include "session/session_tables.h"
#include "session/tables/class_values.h"
#include "session/tables/job_equipment.h"
#include "session/tables/mounted_jobs.h"
#include "session/tables/riding_jobs.h"

namespace {

constexpr bool IsBetween(int value, int first, int last) { return value >= first && value <= last; }

constexpr bool Contains(std::initializer_list<int> jobs, int job) {
    return std::ranges::find(jobs, job) != jobs.end();
}

// Returns the row for the family to which the job belongs, or null.
template <typename Row, std::size_t N>
const Row* FindRowForJob(const Row (&table)[N], int job) {
    // `families` is a set of bits, so one row can serve several families. The first row that
    // shares a bit wins, so the order matters if rows overlap.
    const JobFamily family = GetJobFamily(job);
    const auto row =
        std::ranges::find_if(table, [family](const Row& r) { return (r.families & family) != 0; });
    return row == std::end(table) ? nullptr : row;
}

}  // namespace

bool CanDualWield(int job) { return GetJobFamily(job) == kAssassins; }

int GetRidingSpriteJob(int job) {
    const auto row = std::ranges::find(kRidingJobs, job, &RidingJob::job);
    return row == std::end(kRidingJobs) ? job : row->spriteJob;
}

bool IsSmallBodyJob(int job) {
    return IsBetween(job, kBaby, kSuperBaby) || IsBetween(job, kBabyRuneKnight, kBabyMechanicInMachine) ||
           IsBetween(job, kRidingBaby, kRidingBabyShadowChaser) || job == kLateSuperBaby ||
           IsBetween(job, kRidingLateSuperBaby, kRidingBabyBlacksmith) ||
           IsBetween(job, kRidingBabyMechanic, kRidingBabyCrusader);
}

float GetBodyScale(int job) {
    if (!IsSmallBodyJob(job)) return 1.0f;
    return IsBetween(job, kBaby, kBabyThief) || job == kSuperBaby || job == kLateSuperBaby ? 0.75f : 0.82f;
}

int CSession::GetMountedJob() const { return GetDrawnJob(m_playerJob, m_playerOption); }

bool HasWeaponSprite(int job, int weaponClass) {
    const JobWeapons* row = FindRowForJob(kJobWeapons, job);
    // A job without a row has a sprite for daggers only.
    return row ? ContainsClass(row->weapons, weaponClass) : weaponClass == kDaggers;
}

bool IsShieldDrawn(int job, int shield) {
    const JobShields* row = FindRowForJob(kJobShields, job);
    // A mounted job differs from its unmounted form, so it shows no shield. Class 0 lies below the
    // range and isn't drawn either.
    return row && GetUnmountedJob(job) == job && IsBetween(GetDrawnShieldClass(shield), 1, row->lastClass);
}

// `weapon` is either a weapon class already or the packed contents of both hands. The left hand
// counts only if the job can dual wield and the class there is above 0.
static int GetHeldWeaponClass(int job, int weapon) {
    if (IsWeaponClass(weapon)) return weapon;
    const auto [right, left] = UnpackHands(weapon);
    const bool isPair = CanDualWield(job) && GetWeaponClass(left) > 0;
    return isPair ? GetDualWeaponClass(right, left) : GetWeaponClass(right);
}

bool UsesAltAttackMotion(int job, int sex, int weapon) {
    const JobAltMotions* row = FindRowForJob(kJobAltMotions, job);
    return row &&
           ContainsClass(sex == 1 ? row->weapons : row->weaponsOfWomen, GetHeldWeaponClass(job, weapon));
}

// In variant 1, an assassin with a dagger and a sword (class 28) gets 3.0, but with a single
// dagger (class 1) 6.0.
float GetAttackMotionFactor(int job, int sex, int weapon, int variant) {
    if (variant == 0 && job == kMerchant) return 5.85f;
    if (variant == 0 && job == kThief) return 5.75f;
    if (variant == 1) {
        if (sex == 1 && Contains({kNovice, kSuperNovice, kSuperBaby, kLateSuperNovice, kLateSuperBaby}, job))
            return 5.85f;
        if (CanDualWield(job) && ContainsClass(kWeaponsInBothHands, GetHeldWeaponClass(job, weapon)))
            return 3.0f;
    }
    return 6.0f;
}

void InitShadowScales() {
    IdTable<float>& scales = g_session.m_tables.jobValueTable;
    // The reset must come first, so that only classes listed in `kShadowScales` differ from 1.
    scales.Reset(kClassIdCount, 1.0f);
    for (const ShadowScale& shadow : kShadowScales)
        for (const int classId : shadow.classes) scales.Set(classId, shadow.scale);
}

float GetShadowSize(int job) {
    int radius = 0;
    g_session.m_lua->CallLuaFunc("GetNpcLocationRadius", "d>d", job, &radius);
    // A radius of 3 gives 2 * 3 + 1 = 7. A radius of 0 selects the value from the table.
    return radius != 0 ? 2.0f * static_cast<float>(radius) + 1.0f : g_session.m_tables.jobValueTable[job];
}
