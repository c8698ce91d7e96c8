// What the bits of an actor's status words show.
#pragma once

#include <cstdint>
#include <optional>

#include "session/character/jobs.h"
#include "session/skills/effect_ids.h"
#include "world/actors/actor_marks.h"
#include "world/actors/actor_states.h"

// clang-format off
struct HealthLook {
    std::uint32_t health;  // any of these bits
    std::optional<MarkSlot> mark;
    const char* wave;
    int ownEffect;         // on the player's own character
};

inline constexpr HealthLook kHealthLooks[] = {
    {kHealthPoison | kHealthHeavyPoison, {},           "_poison.wav",    kPoisonFogEffect},
    {kHealthCurse,                       kSlotCurse,   "_curse.wav",     kNoEffect},
    {kHealthSilence,                     kSlotSilence, "_silence.wav",   kNoEffect},
    {kHealthUnseen,                      kSlotUnseen,  nullptr,          kNoEffect},
    {kHealthConfusion,                   {},           "_confusion.wav", kNoEffect},
    {kHealthBlind,                       {},           "_blind.wav",     kDarkVeilEffect},
};

// The aura of the highest level: particle effects, the first of them only while the player wants all.
struct JobAura {
    int firstJob, lastJob;
    int fullEffect, effect;
    bool isLate = false;  // only the jobs that came last
};

inline constexpr int kLastJob = 0x7fffffff;

// The first row that applies counts.
inline constexpr JobAura kJobAuras[] = {
    {kRuneKnight,  kRidingLateSuperBaby, kBubblingRingsEffect, kSpreadingWavesEffect, true},
    {kHighNovice,  kLastJob,             kAuraRingsEffect,     kPaleOrbsEffect},
    {kSuperNovice, kSuperNovice,         kAuraRingsEffect,     kPaleOrbsEffect},
    {1324,         1363,                 kNoEffect,            kNoEffect},  // monsters
    {1732,         1732,                 kNoEffect,            kNoEffect},
    {1938,         1955,                 kNoEffect,            kNoEffect},
    {1638,         1663,                 kNoEffect,            kPaleOrbsEffect},
    {1664,         kLastJob,             kAuraRingsEffect,     kPaleOrbsEffect},
    {kNovice,      kLastJob,             kAuraRingsEffect,     kFrostOrbsEffect},
};
// clang-format on
