/*
 * Keeps sets of worn items, indexed by equipment slot; slots out of range are skipped or read as
 * an empty item.
 */
#include "session/wear_sets.h"

#include "session/equipment.h"

void ClearSet(ItemSet& set) {
    for (ItemInfo& item : set) item = {};
}

ItemInfo GetFromSet(const ItemSet& set, int slot) {
    return slot >= 0 && slot < kEquipSlots ? set[static_cast<std::size_t>(slot)] : ItemInfo{};
}

void WearInSet(ItemSet& set, const ItemInfo& item) {
    for (const int slot : GetEquipSlots(item.m_wearState)) {
        if (slot < 0 || slot >= kEquipSlots) continue;
        ItemInfo& worn = set[static_cast<std::size_t>(slot)];
        // An item that covers several slots is copied into each, replacing what was there.
        worn = item;
        worn.m_count = 1;
    }
}
