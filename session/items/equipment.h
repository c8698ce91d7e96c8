// What characters wear: the player, and the character whose equipment the player has opened in a window. Each
// has two sets: the normal equipment, and costumes over it.
#pragma once

#include <array>
#include <cstdint>
#include <functional>

#include "session/items/item_info.h"

enum EquipSlot : int {
    kLowerHeadSlot = 0,
    kRightHandSlot = 1,
    kBackSlot = 2,
    kBodySlot = 4,
    kLeftHandSlot = 5,
    kUpperHeadSlot = 8,
    kMiddleHeadSlot = 9,
    kAmmoSlot = 15,
};

// Where an item is worn. These are bits, so that a mask can contain several of them. Costumes have bits of
// their own.
enum EquipLocation : int {
    kLowerHeadLocation = 1 << kLowerHeadSlot,
    kRightHandLocation = 1 << kRightHandSlot,
    kBodyLocation = 1 << kBodySlot,
    kLeftHandLocation = 1 << kLeftHandSlot,
    kUpperHeadLocation = 1 << kUpperHeadSlot,
    kMiddleHeadLocation = 1 << kMiddleHeadSlot,
    kUpperCostumeLocation = 0x400,
    kMiddleCostumeLocation = 0x800,
    kLowerCostumeLocation = 0x1000,
    kAmmoLocation = 1 << kAmmoSlot,
};

// Returns the slots that a location mask covers. Unused elements are -1. Ammunition has only `kAmmoSlot`.
std::array<int, 3> GetEquipSlots(int locationMask);
bool IsCostumeLocation(int locationMask);

// The items in ten slots. An item can take several slots.
class EquipmentSet {
public:
    using Slots = std::array<ItemInfo, 10>;

    auto begin() const { return m_items.begin(); }
    auto end() const { return m_items.end(); }
    const ItemInfo& At(int slot) const;  // Returns an empty record if nothing is worn there.
    bool Contains(int itemIndex) const;

    void Wear(const ItemInfo& item);  // Puts the item into each slot that its wear state covers.
    void TakeOff(int locationMask);
    void Remove(int itemIndex);  // Empties all slots that the item takes.
    void EditAll(const std::function<void(ItemInfo&)>& change);
    void Assign(const Slots& items);
    void Clear() { Assign({}); }

    std::uint32_t Revision() const { return m_revision; }

private:
    Slots m_items;
    std::uint32_t m_revision = 0;
};

struct Equipment {
    EquipmentSet worn, costume;
    EquipmentSet viewed, viewedCostume;
    int ammoIndex = 0;  // The inventory index of the loaded ammunition, or 0.

    EquipmentSet& GetSetFor(int locationMask) { return IsCostumeLocation(locationMask) ? costume : worn; }
};
