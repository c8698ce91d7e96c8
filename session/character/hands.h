// What a character holds in its hands. One number stores either a weapon class or the items of both hands.
#pragma once

#include <cstdint>

#include "session/character/weapon_class.h"

// Item ids, or 0 for an empty hand.
struct Hands {
    int right = 0, left = 0;
};

// Returns whether the number is a weapon class and not an item. All item ids are greater than the weapon
// classes.
constexpr bool IsWeaponClass(int weapon) { return weapon >= 0 && weapon < kWeaponClassCount; }

// The low 16 bits hold the item in the right hand, the high 16 bits the item in the left hand.
constexpr Hands UnpackHands(int items) {
    const auto bits = static_cast<std::uint32_t>(items);
    return {static_cast<int>(bits & 0xffff), static_cast<int>(bits >> 16)};
}
constexpr int PackHands(const Hands& hands) {
    return static_cast<int>(static_cast<std::uint32_t>(hands.left) << 16 | (hands.right & 0xffff));
}
