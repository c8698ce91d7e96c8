// How the bits of an actor's health state are shown, and the auras of the highest level.
#pragma once

#include <cstdint>
#include <optional>

#include "session/character/jobs.h"
#include "session/skills/effect_ids.h"
#include "world/actors/actor_marks.h"
#include "world/actors/actor_states.h"

// clang-format off
struct HealthLook {
    std::uint32_t health;  // The row applies if any of these bits is set.
    std::optional<MarkSlot> mark;
    const char* wave;
    int ownEffect;  // Only on the player's own character.
};

inline constexpr HealthLook kHealthLooks[] = {
    {kHealthPoison | kHealthHeavyPoison, {},           "_poison.wav",    kPoisonFogEffect},
    {kHealthCurse,                       kSlotCurse,   "_curse.wav",     kNoEffect},
    {kHealthSilence,                     kSlotSilence, "_silence.wav",   kNoEffect},
    {kHealthUnseen,                      kSlotUnseen,  nullptr,          kNoEffect},
    {kHealthConfusion,                   {},           "_confusion.wav", kNoEffect},
    {kHealthBlind,                       {},           "_blind.wav",     kDarkVeilEffect},
};

// The aura of an actor with the highest level. `fullEffect` is only shown if the player has switched full
// auras on.
struct JobAura {
    int firstJob, lastJob;
    int fullEffect, effect;
    bool isLate = false;  // Whether the row applies only to jobs that can reach level 150.
};

inline constexpr int kLastJob = 0x7fffffff;

// The first row that applies counts.
inline constexpr JobAura kJobAuras[] = {
    {kRuneKnight,  kRidingLateSuperBaby, kBubblingRingsEffect, kSpreadingWavesEffect, true},
    {kHighNovice,  kLastJob,             kAuraRingsEffect,     kPaleOrbsEffect},
    {kSuperNovice, kSuperNovice,         kAuraRingsEffect,     kPaleOrbsEffect},
    // This row and the next four are for monsters.
    {1324,         1363,                 kNoEffect,            kNoEffect},
    {1732,         1732,                 kNoEffect,            kNoEffect},
    {1938,         1955,                 kNoEffect,            kNoEffect},
    {1638,         1663,                 kNoEffect,            kPaleOrbsEffect},
    {1664,         kLastJob,             kAuraRingsEffect,     kPaleOrbsEffect},
    {kNovice,      kLastJob,             kAuraRingsEffect,     kFrostOrbsEffect},
};
// clang-format on
