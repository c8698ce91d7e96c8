// What skills do to who uses them and to whom they hit, beyond the session's tables.
#pragma once

#include <array>

// clang-format off

// Their users move by `kSkillMotions`, not by the state of the skill.
inline constexpr int kSelfMotionSkills[] = {143, 263, 271, 272, 273, 371, 2326, 2328, 2329};

// The attacker swings for each of their hits, also for those beside the main target.
inline constexpr int kSpecialHitSkills[] = {11, 47, 273, 413, 2258, 2284, 2328, 2329, 2332, 2337, 2476};

// Their blows are told by the total, beside which the single blow isn't shown.
inline constexpr int kTotalSkills[] = {413, 415, 417, 419, 421, 2332, 2336, 2342};

// One blow of these is told like several.
inline constexpr int kComboSkills[] = {273, 371, 2218, 2219, 2220, 2221, 2328, 2329, 2330};

struct SkillValue {
    int skillId;
    int value;
};

// Effects that start on the target when a blow lands.
inline constexpr SkillValue kFirstEffects[] = {
    {7, 49}, {17, 49}, {19, 49}, {14, 51}, {15, 51}, {20, 52}, {54, 152}, {90, 147}, {91, 147}, {190, 180}, {467, 549},
    {468, 549},
};

// Milliseconds by which a skill's blows come later.
inline constexpr SkillValue kSkillDelays[] = {
    {77, 500}, {415, 300}, {417, 300}, {2219, 500}, {2220, 1000}, {2221, 1500},
};

inline constexpr int kActorDelay = -1;  // as long as the server has told

struct SkillMotion {
    int skillId;
    int ticksPerStep;  // 0: as before
    int action;        // 0: no motion
    int first, last;   // the last one is held
    int milliseconds;
    bool shakesCamera = false;
    const char* wave = nullptr;
    std::array<int, 2> userEffects{};
    std::array<int, 2> targetEffects{};
    int aimedEffect = 0;  // on the user, towards the target
    int unlessShown = 0;  // nothing but the motion while this effect runs on the user
};

inline constexpr SkillMotion kSkillMotions[] = {
    { 263,  4, 88, 0, 7, kActorDelay},
    { 266, 10, 96, 3, 4, 1100},
    { 267, 10, 96, 3, 4, 1100},
    { 271,  4, 88, 0, 7, 3500},
    { 272,  0, 96, 5, 5, kActorDelay, false, nullptr,                        {263},      {262, 273}},
    { 273,  6, 96, 1, 2, kActorDelay, true,  "effect\\mon_맹룡과강.wav",     {263, 330}},
    { 370,  0, 96, 3, 4, 1,           true,  "effect\\맹호경파산.wav",       {},         {376}},
    { 371,  6, 96, 4, 4, kActorDelay, true,  nullptr,                        {377, 263}},
    { 372,  0,  0, 0, 0, 0,           false, nullptr,                        {263},      {},         512},
    {2326,  6, 96, 4, 4, kActorDelay},
    {2327,  6, 96, 5, 5, kActorDelay},
    {2328,  6, 96, 1, 2, kActorDelay, true,  "effect\\SR_EARTHSHAKER.wav",   {886, 888}, {},         0,   888},
    {2329,  6, 96, 3, 3, kActorDelay, true,  "effect\\SR_FALLENEMPIRE.wav",  {886, 887}},
    {2330,  6, 96, 5, 5, kActorDelay},
    {2332,  0,  0, 0, 0, 0,           false, nullptr,                        {},         {549, 550}, 891},
    {2518, 10, 96, 3, 4, 1100},
};
// clang-format on
