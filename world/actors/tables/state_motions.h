// How an actor is animated in each state: the actions of its sprite, and the special motions of skills.
#pragma once

#include <algorithm>
#include <array>
#include <initializer_list>

#include "world/actors/actions.h"
#include "world/actors/actor_states.h"

struct ActionOfStates {
    PersonAction action;
    std::initializer_list<int> states;
};

// clang-format off

// In all other states the actor stands.
inline constexpr ActionOfStates kActionsOfStates[] = {
    {kPersonWalks,            {kStateWalk}},
    {kPersonPicksUp,          {kStatePickUp, 20, 25}},
    {kPersonIsReady,          {kStateReady}},
    {kPersonGestures,         {kStateGesture, 19, 26, 28, 40, 42}},
    {kPersonIsHit,            {kStateHit}},
    {kPersonIsDead,           {kStateDead}},
    {kPersonStrikes,          {kStateAttack, kStateStance, 43, 44}},
    {kPersonStrikesAlternate, {kStateAttack2, 18, 32}},
    {kPersonCasts,            {16, 17, 21, 22, 23, 24, 27, 30, 33, 34, 36, 37, 38, 39, 41, kStateArchbishop}},
};

struct StateMotion {
    int state;
    int ticksPerStep;
    int milliseconds;
    bool isSequence;
    // The frames of the action that are shown. For a sequence, these are its five steps. Otherwise only three
    // numbers are used: the first frame, the last frame, and the frame that stays visible after the last one.
    std::array<int, 5> motions;
    bool loops = false;
    int action = 0;  // 0 uses the action of the state.
    // The action of the last step of a sequence. 0 uses the same action as for the other steps.
    int lastAction = 0;
};

inline constexpr int kForeverMs = 99999999;
// Used as the third number in `StateMotion::motions`. The frames are then played back and forth.
inline constexpr int kPingPong = -1;
inline constexpr int kKick = 26;
inline constexpr int kSoulLinkersKick = 126;  // Soul linkers have their own motion for `kKick`.

// If a state has several rows, one is chosen at random.
inline constexpr StateMotion kStateMotions[] = {
    // state    ticks  ms          sequence  motions
    {16,            10, kForeverMs, false, {1, 3, kPingPong}, true},
    {17,            10, kForeverMs, false, {1, 3, 1},       true},
    {18,            10,       3000, false, {0, 0, 0}},
    {19,            10,       3000, true,  {0, 0, 0, 1, 1}},
    {20,            10,       3000, true,  {1, 1, 1, 1, 5}, false, 0, kPersonWalks},
    {21,            10,       2000, false, {0, 0, 0}},
    {22,            10,       2000, false, {2, 2, 2}},
    {23,            10,       2000, false, {3, 3, 3}},
    {24,            10,       2000, false, {4, 4, 4}},
    {25,            10,       2000, false, {1, 1, 1}},
    {26,             4,        500, true,  {2, 3, 4, 4, 4}},
    {27,            10,       3000, false, {5, 5, 5}},
    {28,            10,       1000, true,  {0, 1, 2, 3, 4}},
    {30,            10,       2000, false, {1, 1, 1}},
    {31,             5,        500, true,  {3, 5, 7, 8, 2}, false, kPersonStrikes},
    {32,             5,        500, true,  {4, 5, 6, 7, 2}},
    {33,            10,       1000, false, {2, 2, 2}},
    {34,            10,       1000, false, {3, 3, 3}},
    {35,             6,        500, false, {0, 1, 1}},
    {36,             6,       1000, false, {2, 5, 5}},
    {37,            10,        500, false, {3, 3, 3}},
    {37,            10,        500, false, {2, 2, 2}},
    {38,             6,       1000, true,  {3, 2, 1, 0, 0}},
    {38,             6,       1000, false, {0, 3, 3}},
    {39,             6,        500, false, {4, 5, 5}},
    {40,             6,        500, false, {0, 2, 2}},
    {41,            10,        500, false, {2, 2, 2}},
    {41,            10,        500, false, {1, 1, 1}},
    {42,            10,        500, false, {0, 0, 0}},
    {43,            10,        500, false, {5, 5, 5}},
    {44,            10,        500, false, {4, 4, 4}},
    {kSoulLinkersKick, 4,      500, true,  {4, 5, 6, 7, 2}},
};
static_assert(std::ranges::is_sorted(kStateMotions, {}, &StateMotion::state));

struct StateEffect {
    int state;
    int effect;
    bool isCleared, isStarted;
};

inline constexpr StateEffect kStateEffects[] = {
    {19, 446, true, false}, {19, 445, true, true},  {19, 411, false, true}, {21, 449, false, true},
    {22, 449, false, true}, {23, 449, false, true}, {24, 449, false, true}, {25, 449, false, true},
};
// clang-format on
