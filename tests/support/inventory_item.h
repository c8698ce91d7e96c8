// Returns the first item with this id in the player's inventory, or an empty record if there is none.
#pragma once

#include "session/items/item_list.h"
#include "session/session.h"

inline ItemInfo GetInventoryItem(int itemId) {
    const ItemInfo* item = g_session.m_inventory.FindByItemId(itemId);
    return item != nullptr ? *item : ItemInfo();
}
