// What the player has of an item, by its id; an empty record for nothing.
#pragma once

#include "session/items/item_list.h"
#include "session/session.h"

inline ItemInfo GetInventoryItem(int itemId) {
    const ItemInfo* item = g_session.m_inventory.FindByItemId(itemId);
    return item != nullptr ? *item : ItemInfo();
}
