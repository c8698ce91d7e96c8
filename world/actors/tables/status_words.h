// What the bits of an actor's status words show.
#pragma once

#include <cstdint>
#include <optional>

#include "session/character/jobs.h"
#include "world/actors/actor_marks.h"
#include "world/actors/actor_words.h"

// clang-format off
struct HealthLook {
    std::uint32_t health;  // any of these bits
    std::optional<MarkSlot> mark;
    const char* wave;
    int ownEffect;         // on the player's own character
};

inline constexpr HealthLook kHealthLooks[] = {
    {kHealthPoison | kHealthHeavyPoison, {},           "_poison.wav",    335},
    {kHealthCurse,                       kSlotCurse,   "_curse.wav",     0},
    {kHealthSilence,                     kSlotSilence, "_silence.wav",   0},
    {kHealthUnseen,                      kSlotUnseen,  nullptr,          0},
    {kHealthConfusion,                   {},           "_confusion.wav", 0},
    {kHealthBlind,                       {},           "_blind.wav",     334},
};

// The aura of the highest level: particle effects, the first of them only while the player wants all.
struct JobAura {
    int firstJob, lastJob;
    int fullEffect, effect;  // 0: none
    bool isLate = false;     // only the jobs that came last
};

inline constexpr int kLastJob = 0x7fffffff;

// The first row that applies counts.
inline constexpr JobAura kJobAuras[] = {
    {kRuneKnight,  kRidingLateSuperBaby, 978, 979, true},
    {kHighNovice,  kLastJob,             200, 976},
    {kSuperNovice, kSuperNovice,         200, 976},
    {1324,         1363,                 0,   0},  // monsters
    {1732,         1732,                 0,   0},
    {1938,         1955,                 0,   0},
    {1638,         1663,                 0,   976},
    {1664,         kLastJob,             200, 976},
    {kNovice,      kLastJob,             200, 977},
};
// clang-format on
