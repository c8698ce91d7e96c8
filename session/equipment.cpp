// What the player wears, and what another player wears whose equipment the player looks at.
#include <algorithm>

#include "render/msg_strings.h"
#include "session/chat_line_kind.h"
#include "session/neighbours.h"
#include "session/session.h"

namespace {

constexpr int kAmmoLocation = 0x8000;
constexpr std::uint32_t kGreen = 0xc8ff00;
constexpr std::uint32_t kRed = 0xff;

void TellEquipment(const ItemInfo& item, int message, std::uint32_t color) {
    GetSessionWindows().AddChatLine(item.GetItemFullName() + MsgStr(message), color, kEquipmentLine);
}

// The second wear set has locations of its own that stand for the slots of the head and the robe.
int FoldSecondSet(int mask) {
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

int CSession::GetEquipSlots(int locationMask, std::array<int, 3>& slots) {
    slots.fill(-1);
    if (locationMask == kAmmoLocation) {
        slots[0] = kAmmoSlot;
        return -1;
    }
    const int mask = FoldSecondSet(locationMask);
    std::size_t count = 0;
    for (int slot = 0; slot < kEquipSlots && count < slots.size(); ++slot)
        if ((mask >> slot & 1) != 0) slots[count++] = slot;
    return static_cast<int>(count);
}

void CSession::EquipItem(const ItemInfo& item) {
    WearInSet(m_equipItems, item);
    InvalidateAllWindows();
}

void CSession::SetViewedEquipItem(const ItemInfo& item) { WearInSet(m_viewedEquipItems, item); }

void CSession::EquipItemFromPacket(ItemInfo item) {
    TellEquipment(item, 170, kGreen);
    if (item.m_kind == 1) item.m_kind = 2;
    if (IsSecondEquipLocation(item.m_wearState))
        EquipSecondSetFromPacket(item);
    else
        EquipItem(item);
    RemoveItemCount(item.m_itemIndex, 1);
    GetSessionWindows().Rebuild(SessionWindow::ItemParamChange);
}

void CSession::ClearEquipItems() {
    ClearSet(m_equipItems);
    InvalidateAllWindows();
}

void CSession::ClearViewedEquipItems() { ClearSet(m_viewedEquipItems); }

ItemInfo CSession::GetEquipItem(int slot) const {
    return slot == kAmmoSlot ? GetItemInfoByIndex(m_ammoIndex) : GetFromSet(m_equipItems, slot);
}

ItemInfo CSession::GetExtraEquipItem(int slot) const { return GetFromSet(m_viewedEquipItems, slot); }

bool CSession::IsEquippedIndex(int index) const {
    if (index != 0 && index == m_ammoIndex) return true;
    return std::ranges::any_of(
        m_equipItems, [index](const ItemInfo& i) { return i.m_count == 1 && i.m_itemIndex == index; });
}

void CSession::SetAmmoIndex(int index) {
    m_ammoIndex = index;
    InvalidateAllWindows();
}

void CSession::TakeOff(ItemSet& set, int locationMask) {
    std::array<int, 3> slots;
    GetEquipSlots(locationMask, slots);
    if (slots[0] == kAmmoSlot) {
        m_ammoIndex = 0;
    } else if (ItemInfo item = GetFromSet(set, slots[0]); item.m_count != 0) {
        TellEquipment(item, 171, kRed);
        item.m_wearState = 0;
        AddItem(item);
        for (const int slot : slots)
            if (slot >= 0) set[static_cast<std::size_t>(slot)] = {};
    }
    InvalidateAllWindows();
    GetSessionWindows().Rebuild(SessionWindow::ItemParamChange);
}
