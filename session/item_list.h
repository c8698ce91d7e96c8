// What all lists of items share. An entry's key is its index in the server's list, or its item id as text.
#pragma once

#include <string_view>

#include "session/item_bag.h"
#include "session/session.h"

using ItemKey = bool (*)(const ItemInfo& a, const ItemInfo& b);

inline bool SameIndex(const ItemInfo& a, const ItemInfo& b) { return a.m_itemIndex == b.m_itemIndex; }
inline bool SameName(const ItemInfo& a, const ItemInfo& b) { return a.m_itemName == b.m_itemName; }
inline bool SameId(const ItemInfo& a, const ItemInfo& b) { return a.GetItemId() == b.GetItemId(); }

// Null when there is none.
const ItemInfo* FindItem(const ItemList& list, int index);
ItemInfo* FindItem(ItemList& list, int index);
const ItemInfo* FindItem(const ItemList& list, std::string_view itemName);

// Copies; an empty record when there is none.
ItemInfo ItemAt(const ItemList& list, int n);
ItemInfo ItemByIndex(const ItemList& list, int index);
ItemInfo ItemByName(const ItemList& list, std::string_view itemName);
int ItemCountByIndex(const ItemList& list, int index);
int ItemCountByName(const ItemList& list, std::string_view itemName);

// Whether as many of it are there still. Another item may have got its index since.
bool HoldsAll(const ItemList& list, const ItemInfo& item);

// Adds the count to the entry with the same key, or appends the record (true).
bool AddToItems(ItemList& list, const ItemInfo& item, ItemKey sameKey = SameIndex);
// Takes the count off the entry with the same key, and erases it when nothing is left. False without one.
bool RemoveFromItems(ItemList& list, const ItemInfo& item, ItemKey sameKey = SameIndex);
bool EraseItem(ItemList& list, int index);
void ReplaceItem(ItemList& list, const ItemInfo& item);  // of the same index, or appends it
// The sum of what the entries cost.
std::int64_t TotalPrice(const ItemList& list);
