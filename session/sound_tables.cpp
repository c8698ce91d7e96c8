// What sounds when a weapon strikes and when a player is hit, and how large the shadows are.
#include "core/lua_state.h"
#include "session/session.h"
#include "session/session_tables.h"
#include "session/tables/class_values.h"

namespace {

// Must exceed the highest class in kWeaponSounds, which is 23.
constexpr int kWeaponClasses = 31;

// One row feeds both tables: `attack` goes to InitAttackSounds and `hit` to InitHitSounds.
struct WeaponSound {
    int weaponClass;
    const char* attack;
    const char* hit;
};

// Every other class sounds like a mace.
constexpr WeaponSound kWeaponSounds[] = {
    {1, "_attack_sword.wav", "_hit_sword.wav"}, {2, "_attack_sword.wav", "_hit_sword.wav"},
    {3, "_attack_sword.wav", "_hit_sword.wav"}, {4, "_attack_spear.wav", "_hit_spear.wav"},
    {5, "_attack_spear.wav", "_hit_spear.wav"}, {6, "_attack_axe.wav", "_hit_axe.wav"},
    {7, "_attack_axe.wav", "_hit_axe.wav"},     {10, "_attack_rod.wav", "_hit_rod.wav"},
    {23, "_attack_rod.wav", "_hit_rod.wav"},    {11, "_attack_bow.wav", "_hit_arrow.wav"},
    {17, "_attack_mace.wav", "_hit_권총.wav"},  {18, "_attack_mace.wav", "_hit_라이플.wav"},
};

}  // namespace

// The reset has to come first, since the rows name just the exceptions: class 11 gets the bow,
// class 8 keeps the mace.
void CSession::InitAttackSounds() {
    m_tables.m_attackSounds.Reset(kWeaponClasses, "_attack_mace.wav");
    for (const WeaponSound& sound : kWeaponSounds)
        m_tables.m_attackSounds.Set(sound.weaponClass, sound.attack);
}

// Classes 17 and 18 strike with the mace's sound and differ from it only here.
void CSession::InitHitSounds() {
    m_tables.m_hitSounds.Reset(kWeaponClasses, "_hit_mace.wav");
    for (const WeaponSound& sound : kWeaponSounds) m_tables.m_hitSounds.Set(sound.weaponClass, sound.hit);
}

// The key is the job index, not the job id, so GetJobHitSound converts with JobIndex before it
// reads.
void CSession::InitPlayerHitSounds() {
    m_tables.m_playerHitSounds.Reset(kJobIndices, "player_clothes.wav");
    for (const JobHitSound& sound : kJobHitSounds) m_tables.m_playerHitSounds.Set(sound.jobIndex, sound.wave);
}

// Keyed by class id. GetNpcLocationRadius falls back on these values too.
void CSession::InitShadowScales() {
    m_tables.m_jobValueTable.Reset(kClassIds, 1.0f);
    for (const ShadowScale& shadow : kShadowScales)
        m_tables.m_jobValueTable.Set(shadow.classId, shadow.scale);
}

float CSession::GetNpcLocationRadius(int job) {
    // Starts at 0 so that a script that sets nothing leads to the table below.
    int radius = 0;
    m_lua->CallLuaFunc("GetNpcLocationRadius", "d>d", job, &radius);
    // A radius of 3 gives 2 * 3 + 1 = 7, the full width with the centre counted.
    return radius != 0 ? 2.0f * static_cast<float>(radius) + 1.0f : m_tables.m_jobValueTable[job];
}
