// What the bits of an actor's status words show.
#pragma once

#include <cstdint>

#include "world/objects/actor_messages.h"
#include "world/objects/actor_words.h"

// clang-format off
struct OptionMessages {
    std::uint32_t option;
    int on, off;
};

inline constexpr OptionMessages kOptionMessages[] = {
    {kOptionFalcon,    kActorFalconOn, kActorFalconOff},
    {kOptionRider,     kActorRiderOn,  kActorRiderOff},
    {kOptionMount,     kActorMount,    kActorDismount},
    {kOptionMount15,   kActorMount,    kActorDismount},
    {kOptionMount19,   kActorMount,    kActorDismount},
    {kOptionMount21,   kActorMount,    kActorDismount},
    {kOptionMount22,   kActorMount,    kActorDismount},
    {kOptionMount23,   kActorMount,    kActorDismount},
    {kOptionMount24,   kActorMount,    kActorDismount},
    {kOptionMount25,   kActorMount,    kActorDismount},
    {kOptionMount26,   kActorMount,    kActorDismount},
    {kOptionCostumes,  kActorDressAnew, kActorDressAnew},
};

struct HealthLook {
    std::uint32_t health;  // any of these bits
    int on, off;           // a mark; 0: none
    const char* wave;
    int ownEffect;         // on the player's own character
};

inline constexpr HealthLook kHealthLooks[] = {
    {kHealthPoison | kHealthHeavyPoison, 0, 0,                           "_poison.wav",    335},
    {kHealthCurse,                       kActorCurseOn, kActorCurseOff,  "_curse.wav",     0},
    {kHealthSilence,                     kActorSilenceOn, kActorSilenceOff, "_silence.wav", 0},
    {kHealthMark8,                       kActorMark8On, kActorMark8Off,  nullptr,          0},
    {kHealthConfusion,                   0, 0,                           "_confusion.wav", 0},
    {kHealthBlind,                       0, 0,                           "_blind.wav",     334},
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
    {4054, 4193,     978, 979, true},
    {4001, kLastJob, 200, 976},
    {  23, 23,       200, 976},
    {1324, 1363,     0,   0},
    {1732, 1732,     0,   0},
    {1938, 1955,     0,   0},
    {1638, 1663,     0,   976},
    {1664, kLastJob, 200, 976},
    {   0, kLastJob, 200, 977},
};
// clang-format on
