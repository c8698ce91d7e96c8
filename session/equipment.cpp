/*
 * Translates location masks, in which each bit is a slot, into slot numbers, and keeps the set of
 * worn items by slot. Wearing and taking off go through GetEquipSlots, so both reach the same
 * slots for the same mask. Each change takes a new revision number, even if no item was affected.
 */
#include "session/equipment.h"

#include <algorithm>

#include "session/revision.h"

namespace {

constexpr int kSlots = std::tuple_size_v<WearSet::Slots>;

// Costumes have locations of their own that stand for the slots of the head and the robe.
int FoldCostumes(int mask) {
    switch (mask) {
        case 0x1000: return 0x1;
        case 0x400: return 0x100;
        case 0x800: return 0x200;
        case 0x1400: return 0x101;
        case 0xc00: return 0x300;
        case 0x1800: return 0x201;
        case 0x1c00: return 0x301;
        default: return mask;
    }
}

}  // namespace

// Lists up to three slots from the lowest bit upwards and fills the rest with -1. The mask 0x1400
// folds to 0x101, whose bits 0 and 8 give {0, 8, -1}.
std::array<int, 3> GetEquipSlots(int locationMask) {
    if (locationMask == kAmmoLocation) return {kAmmoSlot, -1, -1};
    std::array slots{-1, -1, -1};
    const int mask = FoldCostumes(locationMask);
    std::size_t count = 0;
    for (int slot = 0; slot < kSlots && count < slots.size(); ++slot)
        if ((mask >> slot & 1) != 0) slots[count++] = slot;
    return slots;
}

bool IsCostumeLocation(int locationMask) { return (locationMask & ~0x1c00) == 0 && locationMask != 0; }

const ItemInfo& WearSet::At(int slot) const {
    // Gives the returned reference something that outlives the call when the slot is out of range.
    static const ItemInfo nothing;
    return slot >= 0 && slot < kSlots ? m_items[static_cast<std::size_t>(slot)] : nothing;
}

bool WearSet::Holds(int itemIndex) const {
    return std::ranges::any_of(
        m_items, [=](const ItemInfo& item) { return item.count != 0 && item.itemIndex == itemIndex; });
}

// An item that covers several slots is copied into each of them, so a count over the slots would
// find it more than once.
void WearSet::Wear(const ItemInfo& item) {
    for (const int slot : GetEquipSlots(item.wearState)) {
        if (slot < 0 || slot >= kSlots) continue;
        ItemInfo& worn = m_items[static_cast<std::size_t>(slot)];
        worn = item;
        // The count marks the slot as occupied, which Holds tests.
        worn.count = 1;
    }
    m_revision = NextRevision();
}

void WearSet::TakeOff(int locationMask) {
    for (const int slot : GetEquipSlots(locationMask))
        if (slot >= 0 && slot < kSlots) m_items[static_cast<std::size_t>(slot)] = {};
    m_revision = NextRevision();
}

void WearSet::Remove(int itemIndex) {
    // Goes through the whole set because the same item may lie in several slots.
    EditAll([=](ItemInfo& item) {
        if (item.itemIndex == itemIndex) item = {};
    });
}

void WearSet::EditAll(const std::function<void(ItemInfo&)>& change) {
    std::ranges::for_each(m_items, change);
    m_revision = NextRevision();
}

void WearSet::Assign(const Slots& items) {
    m_items = items;
    m_revision = NextRevision();
}
