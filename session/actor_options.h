// The option bits that the server sends for every actor, including the player. They tell what the actor
// wears, rides or takes along, and whether it is visible.
#pragma once

#include <cstdint>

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
    kOptionWedding = 1u << 12,  // Wears wedding clothes.
    kOptionSight2 = 1u << 13,
    kOptionFootprints = 1u << 14,
    kOptionStarGladiator = 1u << 15,
    kOptionSanta = 1u << 16,
    kOptionSummer = 1u << 18,
    kOptionDragon = 1u << 19,
    kOptionRider = 1u << 20,
    kOptionRangerMount = 1u << 21,
    kOptionMachine = 1u << 22,
    kOptionDragon2 = 1u << 23,
    kOptionDragon3 = 1u << 24,
    kOptionDragon4 = 1u << 25,
    kOptionDragon5 = 1u << 26,

    kOptionCarts = kOptionCart | kOptionCart2 | kOptionCart3 | kOptionCart4 | kOptionCart5,
    kOptionDragons = kOptionDragon | kOptionDragon2 | kOptionDragon3 | kOptionDragon4 | kOptionDragon5,
    kOptionMounts =
        kOptionMount | kOptionStarGladiator | kOptionRangerMount | kOptionMachine | kOptionDragons,
    kOptionCostumes = kOptionWedding | kOptionSanta | kOptionSummer,
    kOptionUnseen = kOptionHidden | kOptionCloaked | kOptionInvisible,
};

constexpr bool HasCart(std::uint32_t options) { return (options & kOptionCarts) != 0; }
constexpr bool CartChanged(std::uint32_t old, std::uint32_t now) { return HasCart(old ^ now); }
