/*
 * Sorts item ids and item types into classes by table lookups and range checks. It keeps no state,
 * so the functions can be called in any order. A weapon id goes through its table to a class,
 * which is narrowed to one of three one-handed kinds before a pair of weapons gets a class of its
 * own. Shields have a separate table that lists single ids instead of ranges.
 */
#include "session/item_rules.h"

#include <algorithm>
#include <initializer_list>
#include <utility>

namespace {

// Both ends belong to the range.
struct WeaponIds {
    int first, last;
    int weaponClass;
};

// The first row that holds the id counts.
constexpr WeaponIds kWeaponIds[] = {
    {0, 0, 0},          {1100, 1149, 2},   {13400, 13499, 2}, {1150, 1199, 3},    {21000, 21999, 3},
    {1200, 1249, 1},    {13000, 13099, 1}, {1250, 1299, 16},  {1300, 1349, 6},    {1350, 1399, 7},
    {1400, 1449, 4},    {1472, 1473, 10},  {1450, 1499, 5},   {1500, 1549, 8},    {16000, 16099, 8},
    {1550, 1599, 15},   {1600, 1699, 10},  {1700, 1749, 11},  {18100, 18499, 11}, {1800, 1899, 12},
    {1900, 1949, 13},   {1950, 1999, 14},  {2000, 2099, 23},  {13100, 13149, 17}, {13150, 13199, 18},
    {13300, 13399, 22},
};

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

enum class OneHanded { None, Dagger, Sword, Axe };

// Class 3 and the other classes end up as None, as do 0 for an empty hand and -1 for an id in no
// row.
OneHanded OneHandedKind(int itemId) {
    switch (GetWeaponClass(itemId)) {
        case 1: return OneHanded::Dagger;
        case 2: return OneHanded::Sword;
        case 6: return OneHanded::Axe;
        default: return OneHanded::None;
    }
}

}  // namespace

int GetWeaponClass(int itemId) {
    // The order of the rows matters where they overlap: 1472 gives 10 because its narrow row
    // stands before 1450 to 1499, which would give 5.
    const auto row = std::ranges::find_if(
        kWeaponIds, [itemId](const WeaponIds& ids) { return itemId >= ids.first && itemId <= ids.last; });
    // Id 0 has a row of its own and gives 0, so only a negative result means that no row matched,
    // as for 1750.
    return row == std::end(kWeaponIds) ? -1 : row->weaponClass;
}

int GetShieldClass(int itemId) {
    for (const ShieldIds& shields : kShieldIds)
        if (std::ranges::find(shields.ids, itemId) != shields.ids.end()) return shields.shieldClass;
    return 0;
}

// The value 2 is returned as it is, while 2101 is looked up and gives 1. An id above 2000 that no
// row lists gives 0.
int DrawnShieldClass(int shield) { return shield > 2000 ? GetShieldClass(shield) : shield; }

// Pairs are only named in this order: a sword beside a dagger counts as a sword alone.
int GetDualWeaponClass(int firstId, int secondId) {
    // A single weapon in the second hand is treated as if it were in the first: (0, 1201) becomes
    // (1201, 0) and gives 1.
    if (firstId == 0) std::swap(firstId, secondId);
    const OneHanded second = OneHandedKind(secondId);
    switch (OneHandedKind(firstId)) {
        case OneHanded::Sword: return second == OneHanded::Sword ? 26 : second == OneHanded::Axe ? 30 : 2;
        // Only a dagger in front has a pair class with each of the three kinds: (1201, 1101) gives
        // 28, but (1101, 1201) gives 2.
        case OneHanded::Dagger:
            return second == OneHanded::Dagger  ? 25
                   : second == OneHanded::Sword ? 28
                   : second == OneHanded::Axe   ? 29
                                                : 1;
        case OneHanded::Axe: return second == OneHanded::Axe ? 27 : 6;
        case OneHanded::None: break;
    }
    // This is also the result when the first weapon is of another class, whatever the second one
    // is, because the swap above happens only for id 0.
    return 0;
}

bool IsPetEggItem(int itemId) { return itemId >= 9001 && itemId <= 9099; }

bool IsUsableItemType(int type) { return (type >= 0 && type <= 2) || type == 18; }

bool IsEquipItemType(int type) {
    return type == 4 || type == 5 || type == 8 || type == 9 || (type >= 11 && type <= 15);
}

// Together with the two tests above, this divides the types 0 to 19 without gap or overlap. Other
// types fail all three, so a new type must be added to exactly one of them.
bool IsEtcItemType(int type) {
    return type == 3 || type == 6 || type == 7 || type == 10 || type == 16 || type == 17 || type == 19;
}

bool IsAmmunitionType(int type) { return type == 10 || type == 16 || type == 17 || type == 19; }
