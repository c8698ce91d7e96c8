// What a character holds. One number tells it: the class of a weapon, or the items of both hands.
#pragma once

#include <cstdint>

#include "session/character/weapon_class.h"

// Ids of items, 0 for an empty hand.
struct Hands {
    int right = 0, left = 0;
};

// All items that can be held have greater ids.
constexpr bool IsWeaponClass(int weapon) { return weapon >= 0 && weapon < kWeaponClasses; }

// The item of the right hand stands in the low 16 bits, that of the left hand in the high ones.
constexpr Hands UnpackHands(int items) {
    const auto bits = static_cast<std::uint32_t>(items);
    return {static_cast<int>(bits & 0xffff), static_cast<int>(bits >> 16)};
}
constexpr int PackHands(const Hands& hands) {
    return static_cast<int>(static_cast<std::uint32_t>(hands.left) << 16 | (hands.right & 0xffff));
}
