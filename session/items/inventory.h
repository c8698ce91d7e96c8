// What the player has with him, and what of it is on its way.
#pragma once

class ItemBag;
struct ItemInfo;

// What leaves the player goes by here: it isn't worn any more, and ammunition that is used up isn't loaded,
// whoever gets its index next. What he offers in a trade is still his.
void TakeFromInventory(int index, int count);
void ForgetLostAmmunition();
// What the server tells of an item: its whole count, with which it goes when that is 0.
void UpdateInInventory(const ItemInfo& news);

// What the player wears in a slot; an empty record for nothing. The ammunition stays in the inventory.
ItemInfo GetWornItem(int slot, bool isCostume = false);

// A request to move the item is under way: it can't be dragged until the answer. Only one is at a time.
void MarkMoving(ItemBag& bag, int index);
void ClearMovingMarks();  // the server refused
