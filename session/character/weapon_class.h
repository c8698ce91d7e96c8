// Weapon classes. All weapons of a class look, move and sound alike.
#pragma once

#include <cstdint>
#include <initializer_list>

enum WeaponClass : int {
    kBareHands = 0,
    kDaggers = 1,
    kSwords = 2,
    kTwoHandedSwords = 3,
    kSpears = 4,
    kTwoHandedSpears = 5,
    kAxes = 6,
    kTwoHandedAxes = 7,
    kClubs = 8,
    kTwoHandedClubs = 9,
    kRods = 10,
    kBows = 11,
    kKnuckles = 12,
    kInstruments = 13,
    kWhips = 14,
    kBooks = 15,
    kKatars = 16,
    kPistols = 17,
    kRifles = 18,
    kMachineGuns = 19,
    kMachineGuns2 = 20,
    kMachineGuns3 = 21,
    kShurikens = 22,
    kTwoHandedRods = 23,
    kTwoDaggers = 25,  // This and the following classes are pairs, with one weapon in each hand.
    kTwoSwords = 26,
    kTwoAxes = 27,
    kDaggerAndSword = 28,
    kDaggerAndAxe = 29,
    kSwordAndAxe = 30,
};
inline constexpr int kWeaponClassCount = 31;

// A set of weapon classes, with one bit for each. The highest bit stands for everything that is no weapon
// class.
using WeaponClassSet = std::uint32_t;

constexpr WeaponClassSet Classes(std::initializer_list<int> classes) {
    WeaponClassSet set = 0;
    for (const int c : classes) set |= 1u << (c >= 0 && c < kWeaponClassCount ? c : kWeaponClassCount);
    return set;
}
constexpr bool ContainsClass(WeaponClassSet set, int weaponClass) {
    return (set & Classes({weaponClass})) != 0;
}

inline constexpr WeaponClassSet kAllWeaponClasses = ~0u;
inline constexpr WeaponClassSet kGuns =
    Classes({kPistols, kRifles, kMachineGuns, kMachineGuns2, kMachineGuns3});
// With these, the character holds a weapon in each hand.
inline constexpr WeaponClassSet kWeaponsInBothHands =
    Classes({kKatars, kTwoDaggers, kTwoSwords, kTwoAxes, kDaggerAndSword, kDaggerAndAxe, kSwordAndAxe});
