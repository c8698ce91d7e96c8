// The words by which an actor's condition is told: its state, and the server's three status words.
#pragma once

#include <cstdint>

enum ActorState : int {
    kStateStand = 0,
    kStateWalk = 1,
    kStateAttack = 2,
    kStateDead = 3,  // for good: only a revival ends it
    kStateHit = 4,   // slides to where a blow knocks it
    kStatePickUp = 5,
    kStateSit = 6,
    kStateUseSkill = 7,
    kStateCast = 8,  // looks at its target
    kStateAttack2 = 9,
    kStateHeld = 10,
    kStateAction11 = 11,
    kStateAction12 = 12,
    kStateStance = 13,   // while its bar fills
    kStateSpecial = 16,  // 16 to 44: the fixed motions of skills
    kStateAction45 = 45,
};

enum BodyState : int {
    kBodyWell = 0,
    kBodyStone = 1,
    kBodyFrozen = 2,
    kBodyStunned = 3,
    kBodyAsleep = 4,
    kBodyStoneLike = 6,
    kBodyEffect790 = 7,
};

enum ActorOption : std::uint32_t {
    kOptionSight = 1u << 0,
    kOptionHidden = 1u << 1,
    kOptionCloaked = 1u << 2,
    kOptionCart = 1u << 3,
    kOptionFalcon = 1u << 4,
    kOptionMount = 1u << 5,
    kOptionInvisible = 1u << 6,
    kOptionCart2 = 1u << 7,
    kOptionCart3 = 1u << 8,
    kOptionCart4 = 1u << 9,
    kOptionCart5 = 1u << 10,
    kOptionOrcHead = 1u << 11,
    kOptionCostume22 = 1u << 12,  // as job 22; the next two as 26 and 27
    kOptionSight2 = 1u << 13,
    kOptionFootprints = 1u << 14,
    kOptionMount15 = 1u << 15,
    kOptionCostume26 = 1u << 16,
    kOptionCostume27 = 1u << 18,
    kOptionMount19 = 1u << 19,
    kOptionRider = 1u << 20,
    kOptionMount21 = 1u << 21,
    kOptionMount22 = 1u << 22,
    kOptionMount23 = 1u << 23,
    kOptionMount24 = 1u << 24,
    kOptionMount25 = 1u << 25,
    kOptionMount26 = 1u << 26,

    kOptionCarts = kOptionCart | kOptionCart2 | kOptionCart3 | kOptionCart4 | kOptionCart5,
    kOptionMounts = kOptionMount | kOptionMount15 | kOptionMount19 | kOptionMount21 | kOptionMount22 |
                    kOptionMount23 | kOptionMount24 | kOptionMount25 | kOptionMount26,
    kOptionCostumes = kOptionCostume22 | kOptionCostume26 | kOptionCostume27,
    kOptionUnseen = kOptionHidden | kOptionCloaked | kOptionInvisible,
};

inline bool HasCart(std::uint32_t option) { return (option & kOptionCarts) != 0; }

enum HealthState : std::uint32_t {
    kHealthPoison = 1u << 0,
    kHealthCurse = 1u << 1,
    kHealthSilence = 1u << 2,
    kHealthConfusion = 1u << 3,
    kHealthBlind = 1u << 4,
    kHealthMark8 = 1u << 5,
    kHealthHeavyPoison = 1u << 7,
};
