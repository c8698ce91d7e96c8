// The marks that messages hang on an actor and take away.
#pragma once

#include "world/objects/actor_messages.h"
#include "world/objects/actor_parts.h"

// Ties pairs of messages to marks: `on` hangs the row's sprite in `slot`, and `off` empties that
// slot again. The sprites in these rows stand still or loop, so they need a message to take them
// away. Those of `kPassingMarks` run out, so a row there has neither a slot nor an `off`.
struct MarkMessage {
    int on, off;
    MarkSlot slot;
    int sprite;  // see `CreateSpriteEffect`
};

// clang-format off
inline constexpr MarkMessage kMarkMessages[] = {
    {kActorMark2On,           kActorMark2Off,           kSlot2,               2},
    {kActorFreezeOn,          kActorFreezeOff,          kSlotFreeze,          3},
    {kActorCurseOn,           kActorCurseOff,           kSlotCurse,           6},
    {kActorSleepOn,           kActorSleepOff,           kSlotSleep,           7},
    {kActorStunOn,            kActorStunOff,            kSlotStun,            8},
    {kActorSilenceOn,         kActorSilenceOff,         kSlotSilence,         9},
    {kActorMark8On,           kActorMark8Off,           kSlot8,              10},
    {kActorMark9On,           kActorMark9Off,           kSlot9,              11},
    {kActorCompanionTargetOn, kActorCompanionTargetOff, kSlotCompanionTarget, 31},
};

// These end by themselves.
struct PassingMark {
    int message;
    int sprite;
};

// Sprite 4 is row 4 of `kMarkSprites`. Its kind is 6, which `kMarkRows` plays once and fast.
inline constexpr PassingMark kPassingMarks[] = {
    {kActorBreakIce,     4},
    {kActorSmoke,        5},
    {kActorCriticalMark, 12},
    {kActorLuckyMark,    13},
    {kActorTotalMark,    22},
};
// clang-format on
