/*
 * Sorts items into kinds of use by their type and starts the matching action. `GetItemUse` only
 * decides and changes nothing, while `ActivateItem` acts on the result, mostly by sending the
 * item's index to the game mode. Items that don't qualify are ignored without a message.
 */
#include "windows/items/item_use.h"

#include "render/texts/msg_strings.h"
#include "session/character/player_state.h"
#include "session/companions/pet_tables.h"
#include "session/items/equipment.h"
#include "session/items/item_list.h"
#include "session/items/item_rules.h"
#include "session/session.h"
#include "shell/mode_mgr.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"

namespace {

using enum ItemUse;

void PutOn(const ItemInfo& item) {
    // An item without a location or one already worn is refused, except for pet accessories, which
    // skip this test. Both kinds must be identified.
    const bool isFree = item.location != 0 && item.wearState == 0;
    if (item.identified && (isFree || IsPetAccessory(item.GetItemId())))
        Ask(kModeWearItem, item.itemIndex, item.location);
}

// Looks for the item again after the question, because the game goes on meanwhile. Its index may belong to
// another item by then.
void ConfirmAndUse(const ItemInfo& item) {
    if (g_session.m_status.manner < 0) return;
    if (g_windowMgr.ErrorMsg(FormatMsg(kTextAskUseItem, item.GetItemFullName()), kBoxYesNo) != kIdYes) return;
    if (g_session.m_inventory.Find(item.itemIndex, item.itemName) != nullptr)
        Ask(kModeUseItem, item.itemIndex);
}

}  // namespace

ItemUse GetItemUse(const ItemInfo& item) {
    const int type = item.type;
    // The two exact types come before the general groups, so they win even if a group also
    // contains them.
    if (type == kCardItem) return Insert;
    if (type == kCashItem) return UseAfterConfirmation;
    if (IsUsableItemType(type)) return Use;
    if (IsEquipItemType(type)) return Wear;
    return IsAmmunitionType(type) ? Load : Nothing;
}

void ActivateItem(const ItemInfo& item) {
    switch (GetItemUse(item)) {
        case Nothing: break;
        case Use: Ask(kModeUseItem, item.itemIndex); break;
        case UseAfterConfirmation: ConfirmAndUse(item); break;
        case Wear: PutOn(item); break;
        case Load:
            // Ammunition that is already loaded causes no request.
            if (item.itemIndex != g_session.m_equipment.ammoIndex)
                Ask(kModeWearByShortcut, item.itemIndex, kAmmoLocation);
            break;
        case Insert: Ask(kModeListCardTargets, item.itemIndex); break;
    }
}
