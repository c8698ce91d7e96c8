/*
 * Classifies items by their numbers alone: weapon ids by ranges, shield ids by lists, and item
 * types by small sets. The class for two weapons is built from the classes of the single ones. The
 * tables are constant, so the results depend only on the arguments.
 */
#include "session/items/item_rules.h"

#include <algorithm>
#include <initializer_list>
#include <utility>

#include "core/is_among.h"
#include "session/character/weapon_class.h"

namespace {

// Both ends belong to the range. The order of the rows matters where ranges overlap: 1472 also
// lies within 1450 to 1499, but counts as a rod because the narrower row stands first.
struct WeaponIds {
    int first, last;
    int weaponClass;
};

// If several rows contain an id, the first one counts.
constexpr WeaponIds kWeaponIds[] = {
    {0, 0, kBareHands},
    {1100, 1149, kSwords},
    {13400, 13499, kSwords},
    {1150, 1199, kTwoHandedSwords},
    {21000, 21999, kTwoHandedSwords},
    {1200, 1249, kDaggers},
    {13000, 13099, kDaggers},
    {1250, 1299, kKatars},
    {1300, 1349, kAxes},
    {1350, 1399, kTwoHandedAxes},
    {1400, 1449, kSpears},
    {1472, 1473, kRods},
    {1450, 1499, kTwoHandedSpears},
    {1500, 1549, kClubs},
    {16000, 16099, kClubs},
    {1550, 1599, kBooks},
    {1600, 1699, kRods},
    {1700, 1749, kBows},
    {18100, 18499, kBows},
    {1800, 1899, kKnuckles},
    {1900, 1949, kInstruments},
    {1950, 1999, kWhips},
    {2000, 2099, kTwoHandedRods},
    {13100, 13149, kPistols},
    {13150, 13199, kRifles},
    {13300, 13399, kShurikens},
};

// The lists don't own their numbers. This works because the arrays behind them live as long as the
// constexpr table.
struct ShieldIds {
    int shieldClass;
    std::initializer_list<int> ids;
};

constexpr ShieldIds kShieldIds[] = {
    {1, {2101, 2102, 2112, 2116, 2117, 2118, 2119, 2120, 2146}},
    {2, {2103, 2104, 2114, 2124, 2132, 2134, 2135, 2136, 2147}},
    {3, {2105, 2106, 2113, 2145, 2148}},
    {4, {2107, 2108, 2110, 2111, 2115, 2122, 2123, 2125, 2128, 2130, 2133, 2137, 2140}},
};

}  // namespace

int GetWeaponClass(int itemId) {
    // The row for id 0 makes an empty hand kBareHands rather than -1.
    const auto row = std::ranges::find_if(
        kWeaponIds, [itemId](const WeaponIds& ids) { return itemId >= ids.first && itemId <= ids.last; });
    return row == std::end(kWeaponIds) ? -1 : row->weaponClass;
}

int GetShieldClass(int itemId) {
    for (const ShieldIds& shields : kShieldIds)
        if (std::ranges::find(shields.ids, itemId) != shields.ids.end()) return shields.shieldClass;
    return 0;
}

// Values up to 2000 are taken as classes and returned unchanged: 2 stays 2, the item id 2103 also
// becomes 2, and an unlisted id such as 2200 becomes 0.
int GetDrawnShieldClass(int shield) { return shield > 2000 ? GetShieldClass(shield) : shield; }

// Returns the class for the weapons in both hands. Two different weapons only count as a pair in the order
// dagger, sword, axe. In any other order, only the first weapon counts: a sword and then a dagger are the
// same as a sword alone.
int GetDualWeaponClass(int firstId, int secondId) {
    // A weapon held only in the second hand is treated as the first: (0, 1201) becomes (1201, 0)
    // and yields kDaggers.
    if (firstId == 0) std::swap(firstId, secondId);
    const int first = GetWeaponClass(firstId), second = GetWeaponClass(secondId);
    switch (first) {
        case kDaggers:
            return second == kDaggers  ? kTwoDaggers
                   : second == kSwords ? kDaggerAndSword
                   : second == kAxes   ? kDaggerAndAxe
                                       : kDaggers;
        case kSwords: return second == kSwords ? kTwoSwords : second == kAxes ? kSwordAndAxe : kSwords;
        case kAxes: return second == kAxes ? kTwoAxes : kAxes;
        // Reached when both hands are empty, and also when the first weapon is of another class,
        // such as a bow, or isn't in the table.
        default: return kBareHands;
    }
}

bool IsPetEggItem(int itemId) { return itemId >= 9001 && itemId <= 9099; }

bool IsUsableItemType(int type) {
    return IsAmong({kHealingItem, kUsableItem, kUsableItem2, kCashItem}, type);
}

bool IsEquipItemType(int type) {
    return IsAmong({kArmourItem, kArmourItem2, kArmourItem3, kArmourItem4, kArmourItem5, kWeaponItem,
                    kWeaponItem2, kWeaponItem3, kWeaponItem4},
                   type);
}

bool IsEtcItemType(int type) {
    // Ammunition is left to IsAmmunitionType, so that a new ammunition type has to be added in one
    // place only.
    return IsAmong({kPlainItem, kCardItem, kPetEggItem}, type) || IsAmmunitionType(type);
}

bool IsAmmunitionType(int type) {
    return IsAmong({kAmmunitionItem, kAmmunitionItem2, kAmmunitionItem3, kAmmunitionItem4}, type);
}
