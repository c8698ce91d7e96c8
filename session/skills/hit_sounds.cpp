/*
 * Chooses the wave file that is played for a hit. `InitHitSounds` fills tables in `g_session`, one
 * by weapon class and one by job, and must run before `GetWeaponHitSound` and `GetJobHitSound`
 * read them. Cases that the tables don't cover, and hits by element, get a randomly chosen file
 * from a numbered series instead.
 */
#include "session/skills/hit_sounds.h"

#include <cstdlib>

#include "session/character/job_kind.h"
#include "session/character/jobs.h"
#include "session/character/weapon_class.h"
#include "session/session.h"
#include "session/session_tables.h"
#include "session/tables/class_values.h"

namespace {

struct WeaponSound {
    int weaponClass;
    const char* attack;  // Not played. The sound of a swing comes from the attacker's ".act" file.
    const char* hit;
};

// All other weapon classes sound like a mace.
constexpr WeaponSound kWeaponSounds[] = {
    {kDaggers, "_attack_sword.wav", "_hit_sword.wav"},
    {kSwords, "_attack_sword.wav", "_hit_sword.wav"},
    {kTwoHandedSwords, "_attack_sword.wav", "_hit_sword.wav"},
    {kSpears, "_attack_spear.wav", "_hit_spear.wav"},
    {kTwoHandedSpears, "_attack_spear.wav", "_hit_spear.wav"},
    {kAxes, "_attack_axe.wav", "_hit_axe.wav"},
    {kTwoHandedAxes, "_attack_axe.wav", "_hit_axe.wav"},
    {kRods, "_attack_rod.wav", "_hit_rod.wav"},
    {kTwoHandedRods, "_attack_rod.wav", "_hit_rod.wav"},
    {kBows, "_attack_bow.wav", "_hit_arrow.wav"},
    {kPistols, "_attack_mace.wav", "_hit_권총.wav"},
    {kRifles, "_attack_mace.wav", "_hit_라이플.wav"},
};

// The files are numbered from 1 to `count`: the stem "_hit_fist" with a remainder of 2 gives
// "_hit_fist3.wav". `count` must not be 0, because it is a divisor.
std::string GetRandomSound(const char* stem, int count) {
    return stem + std::to_string(std::rand() % count + 1) + ".wav";
}

std::string GetRandomHitSound() { return GetRandomSound("_enemy_hit_normal", 4); }

}  // namespace

void InitHitSounds() {
    SessionTables& tables = g_session.m_tables;
    tables.attackSounds.Reset(kWeaponClassCount, "_attack_mace.wav");
    tables.hitSounds.Reset(kWeaponClassCount, "_hit_mace.wav");
    // The defaults are set first, so this loop only has to overwrite the classes that differ from
    // them.
    for (const WeaponSound& sound : kWeaponSounds) {
        tables.attackSounds.Set(sound.weaponClass, sound.attack);
        tables.hitSounds.Set(sound.weaponClass, sound.hit);
    }
    tables.playerHitSounds.Reset(kJobIndexCount, "player_clothes.wav");
    // The table is indexed by `GetJobIndex`, not by the job's id, and `GetJobHitSound` must
    // convert in the same way.
    for (const JobHitSound& sound : kJobHitSounds)
        for (const int job : sound.jobs) tables.playerHitSounds.Set(GetJobIndex(job), sound.wave);
}

std::string GetHitSoundByElement(int element) {
    switch (element) {
        case 3: return GetRandomSound("_enemy_hit_fire", 2);
        case 4: return GetRandomSound("_enemy_hit_wind", 2);
        default: return GetRandomHitSound();
    }
}

std::string GetWeaponHitSound(int weaponClass) {
    // -1 is no index into the table, so it has to be handled before the lookup below.
    if (weaponClass == -1) return GetRandomHitSound();
    // For `kTaekwonBoy`, bare hands go on to the table. `kWeaponSounds` has no row for them, so
    // the default "_hit_mace.wav" is used.
    if (weaponClass == kBareHands && g_session.GetMountedJob() != kTaekwonBoy)
        return GetRandomSound("_hit_fist", 4);
    return g_session.m_tables.hitSounds[weaponClass];
}

std::string GetJobHitSound(int job) {
    if (job < 0 || !IsPlayerJob(job)) return GetRandomHitSound();
    return g_session.m_tables.playerHitSounds[GetJobIndex(job)];
}
