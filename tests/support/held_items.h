// What the player has of an item, by its id; an empty record for nothing.
#pragma once

#include "session/items/item_bag.h"
#include "session/session.h"

inline ItemInfo HeldItem(int itemId) {
    const ItemInfo* item = g_session.m_inventory.FindId(itemId);
    return item != nullptr ? *item : ItemInfo();
}
