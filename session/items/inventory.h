// Changes of the player's inventory, and items that are being moved to another list.
#pragma once

class ItemList;
struct ItemInfo;

// Removes pieces of an item that the player has lost, even if it is worn.
void RemoveFromInventory(int index, int count);
// Unloads ammunition that the player no longer has. Otherwise another item with the same index would count as
// loaded. Ammunition that is offered in a trade still belongs to the player.
void ClearMissingAmmunition();
// Updates an item with what the server has sent. Its count is the new total, and 0 removes the item.
void UpdateInventoryItem(const ItemInfo& update);

// Returns the item that the player wears in a slot, or an empty record. Loaded ammunition counts as worn, but
// stays in the inventory.
ItemInfo GetWornItem(int slot, bool isCostume = false);

// Call this when the client has requested to move an item. The item can't be dragged until the response. All
// other items can be dragged again, even if their moves were still pending.
void MarkMovePending(ItemList& bag, int index);
void ClearPendingMoves();  // Call this when the server has refused the move.
