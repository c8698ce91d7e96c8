/*
 * Translates location masks into slot numbers and keeps the items worn in those slots. Wearing and
 * taking off both go through the same translation, so an item leaves the slots that it took if the
 * same mask is given. Each change to a set ends by taking a new revision.
 */
#include "session/items/equipment.h"

#include <algorithm>

#include "session/revision.h"

namespace {

// The valid slots are 0 to 9. The ammunition slot, 15, lies outside the array, so the methods
// below must check the range.
constexpr int kSlots = std::tuple_size_v<EquipmentSet::Slots>;

constexpr int kCostumes = kUpperCostumeLocation | kMiddleCostumeLocation | kLowerCostumeLocation;

// Costumes are stored in the slots of the headgear that they cover.
int CostumeToHeadLocations(int mask) {
    // A mask that mixes costume bits with others isn't translated.
    if (!IsCostumeLocation(mask)) return mask;
    // For example, 0x1400 (upper and lower costume) becomes 0x101, which covers the slots 8 and 0.
    // Untranslated, its bits 10 and 12 would match no slot.
    return ((mask & kUpperCostumeLocation) != 0 ? kUpperHeadLocation : 0) |
           ((mask & kMiddleCostumeLocation) != 0 ? kMiddleHeadLocation : 0) |
           ((mask & kLowerCostumeLocation) != 0 ? kLowerHeadLocation : 0);
}

}  // namespace

std::array<int, 3> GetEquipSlots(int locationMask) {
    if (locationMask == kAmmoLocation) return {kAmmoSlot, -1, -1};
    std::array slots{-1, -1, -1};
    const int mask = CostumeToHeadLocations(locationMask);
    std::size_t count = 0;
    // Slots come out in ascending order: 0x22, both hands, gives {1, 5, -1}. Further bits after
    // the third match are ignored.
    for (int slot = 0; slot < kSlots && count < slots.size(); ++slot)
        if ((mask >> slot & 1) != 0) slots[count++] = slot;
    return slots;
}

// Without the test for 0, an empty mask would count as a costume and `GetSetFor` would choose the
// costume set.
bool IsCostumeLocation(int locationMask) { return (locationMask & ~kCostumes) == 0 && locationMask != 0; }

const ItemInfo& EquipmentSet::At(int slot) const {
    // Static, because the caller gets a reference that must outlive this call.
    static const ItemInfo nothing;
    return slot >= 0 && slot < kSlots ? m_items[slot] : nothing;
}

bool EquipmentSet::Contains(int itemIndex) const {
    // Empty slots have index 0, so without the test of the count a search for index 0 would find
    // them.
    return std::ranges::any_of(
        m_items, [=](const ItemInfo& item) { return item.count != 0 && item.itemIndex == itemIndex; });
}

void EquipmentSet::Wear(const ItemInfo& item) {
    for (const int slot : GetEquipSlots(item.wearState)) {
        if (slot < 0 || slot >= kSlots) continue;
        ItemInfo& worn = m_items[slot];
        worn = item;
        // `Contains` takes a count of 0 for an empty slot, so a worn item needs a count whatever
        // the given record says.
        worn.count = 1;
    }
    m_revision = NextRevision();
}

void EquipmentSet::TakeOff(int locationMask) {
    for (const int slot : GetEquipSlots(locationMask))
        if (slot >= 0 && slot < kSlots) m_items[slot] = {};
    m_revision = NextRevision();
}

void EquipmentSet::Remove(int itemIndex) {
    EditAll([=](ItemInfo& item) {
        if (item.itemIndex == itemIndex) item = {};
    });
}

// The callback also gets the empty slots, and the revision changes even if it alters nothing.
void EquipmentSet::EditAll(const std::function<void(ItemInfo&)>& change) {
    std::ranges::for_each(m_items, change);
    m_revision = NextRevision();
}

void EquipmentSet::Assign(const Slots& items) {
    m_items = items;
    m_revision = NextRevision();
}
