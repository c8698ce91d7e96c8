#include "windows/items/item_use.h"

#include "render/msg_strings.h"
#include "session/equipment.h"
#include "session/item_bag.h"
#include "session/player_state.h"
#include "session/session.h"
#include "shell/mode_mgr.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"

namespace {

using enum ItemUse;

// clang-format off
constexpr ItemType kTypes[] = {
    {0, Use},           //  0 healing
    {0, Use},
    {0, Use},
    {2, Nothing},       //  3 whatever is neither used nor worn
    {1, Wear},          //  4 armour
    {1, Wear},          //  5 weapon
    {2, Insert},        //  6 card
    {2, Nothing},
    {1, Wear},
    {1, Wear},
    {2, Load},          // 10 arrow
    {1, Wear},
    {1, Wear},
    {1, Wear},
    {1, Wear},
    {1, Wear},
    {2, Load},
    {2, Load},
    {0, UseOnceAsked},  // 18
    {2, Load},
};
// clang-format on

void PutOn(const ItemInfo& item) {
    const bool isFree = item.m_location != 0 && item.m_wearState == 0;
    if (item.m_identified && (isFree || g_session.IsPetAccessory(item.GetItemId())))
        Ask(kModeWearItem, item.m_itemIndex, item.m_location);
}

// The box runs frames: the index may belong to another item by then.
void AskAndUse(const ItemInfo& item) {
    if (g_session.m_status.manner < 0) return;
    if (g_windowMgr.ErrorMsg(FormatMsg(1226, item.GetItemFullName()), kBoxYesNo) != kIdYes) return;
    if (g_session.m_inventory.Find(item.m_itemIndex, item.m_itemName) != nullptr)
        Ask(kModeUseItem, item.m_itemIndex);
}

}  // namespace

const ItemType* FindItemType(int type) {
    return type >= 0 && type < static_cast<int>(std::size(kTypes)) ? &kTypes[type] : nullptr;
}

ItemUse GetItemUse(const ItemInfo& item) {
    const ItemType* const type = FindItemType(item.m_type);
    return type == nullptr ? Nothing : type->use;
}

void ActOn(const ItemInfo& item) {
    constexpr int kAmmunition = 0x8000;  // location
    switch (GetItemUse(item)) {
        case Nothing: break;
        case Use: Ask(kModeUseItem, item.m_itemIndex); break;
        case UseOnceAsked: AskAndUse(item); break;
        case Wear: PutOn(item); break;
        case Load:
            if (item.m_itemIndex != g_session.m_equipment.ammoIndex)
                Ask(kModeWearByShortcut, item.m_itemIndex, kAmmunition);
            break;
        case Insert: Ask(kModeListCardTargets, item.m_itemIndex); break;
    }
}
