#include "session/wear_sets.h"

#include "session/session.h"

void ClearSet(ItemSet& set) {
    for (ItemInfo& item : set) item = {};
}

ItemInfo GetFromSet(const ItemSet& set, int slot) {
    return slot >= 0 && slot < kEquipSlots ? set[static_cast<std::size_t>(slot)] : ItemInfo{};
}

void WearInSet(ItemSet& set, const ItemInfo& item) {
    std::array<int, 3> slots;
    CSession::GetEquipSlots(item.m_wearState, slots);
    for (const int slot : slots) {
        if (slot < 0 || slot >= kEquipSlots) continue;
        ItemInfo& worn = set[static_cast<std::size_t>(slot)];
        worn = item;
        worn.m_count = 1;
    }
}

void CSession::ClearSecondEquipItems() { ClearSet(m_secondEquipItems); }

void CSession::EquipSecondSetFromPacket(const ItemInfo& item) {
    WearInSet(m_secondEquipItems, item);
    InvalidateAllWindows();
}

ItemInfo CSession::GetSecondEquipItem(int slot) const { return GetFromSet(m_secondEquipItems, slot); }

void CSession::ClearThirdEquipItems() { ClearSet(m_thirdEquipItems); }

void CSession::EquipThirdSetFromPacket(const ItemInfo& item) { WearInSet(m_thirdEquipItems, item); }

ItemInfo CSession::GetThirdEquipItem(int slot) const { return GetFromSet(m_thirdEquipItems, slot); }
