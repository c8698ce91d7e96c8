// The states of an actor, and the values in which the server sends its condition. One more such value,
// `ActorOption`, is in `session/actor_options.h`.
#pragma once

#include <cstdint>

#include "session/actor_options.h"

enum ActorState : int {
    kStateUnchanged = -1,
    kStateStand = 0,
    kStateWalk = 1,
    kStateAttack = 2,
    kStateDead = 3,  // Only a revival ends this state.
    kStateHit = 4,   // The actor slides to where a hit has knocked it.
    kStatePickUp = 5,
    kStateSit = 6,
    kStateUseSkill = 7,
    kStateCast = 8,  // The actor casts a skill, and turns to its target.
    kStateAttack2 = 9,
    kStateHeld = 10,
    kStateReady = 11,
    kStateGesture = 12,
    kStateStance = 13,   // Ready to strike back. Lasts until the cast bar is full.
    kStateSpecial = 16,  // 16 to 44 are the special motions of skills.
    kStateArchbishop = 45,
};

enum BodyState : int {
    kBodyWell = 0,
    kBodyStone = 1,
    kBodyFrozen = 2,
    kBodyStunned = 3,
    kBodyAsleep = 4,
    kBodyStoneLike = 6,
    kBodyBurning = 7,
};

enum HealthState : std::uint32_t {
    kHealthPoison = 1u << 0,
    kHealthCurse = 1u << 1,
    kHealthSilence = 1u << 2,
    kHealthConfusion = 1u << 3,
    kHealthBlind = 1u << 4,
    kHealthUnseen = 1u << 5,
    kHealthHeavyPoison = 1u << 7,
};
