/*
 * Applies changes to the inventory in the global session and keeps the loaded ammunition and the
 * pending moves consistent with it. Functions that can take an item away change the list first and
 * then check the ammunition index, which must not outlast its item. Move requests are tracked
 * across the inventory, the storage and the cart together.
 */
#include "session/items/inventory.h"

#include "session/items/cart.h"
#include "session/items/equipment.h"
#include "session/items/storage.h"
#include "session/session.h"
#include "session/trade/exchange.h"

namespace {

// Worn items aren't in the inventory, so this removes them from the equipment.
void RemoveWornItem(int index) {
    for (EquipmentSet* set : {&g_session.m_equipment.worn, &g_session.m_equipment.costume}) {
        // The test spares a set that doesn't hold the item a new revision.
        if (set->Contains(index)) set->Remove(index);
    }
}

}  // namespace

void RemoveFromInventory(int index, int count) {
    // The removal fails only if the inventory has no entry to take from, and then the item may be
    // worn. A worn item goes as a whole, so a count of 0 or less must not reach it.
    if (!g_session.m_inventory.RemovePieces(index, count) && count > 0) RemoveWornItem(index);
    ClearMissingAmmunition();
}

void ClearMissingAmmunition() {
    int& ammoIndex = g_session.m_equipment.ammoIndex;
    if (!g_session.m_inventory.Find(ammoIndex) && !g_session.m_exchange.mine.Find(ammoIndex)) ammoIndex = 0;
}

// An unknown index is added as it comes. A known one is merged by `UpdateFrom`, so that the fields
// it keeps survive.
void UpdateInventoryItem(const ItemInfo& update) {
    ItemList& bag = g_session.m_inventory;
    const int index = update.itemIndex;
    if (!bag.Find(index))
        bag.Add(update);
    else if (update.count == 0)
        bag.Remove(index);
    else
        bag.Edit(index, [&](ItemInfo& item) { item.UpdateFrom(update); });
    ClearMissingAmmunition();
}

ItemInfo GetWornItem(int slot, bool isCostume) {
    const Equipment& equipment = g_session.m_equipment;
    if (isCostume) return equipment.costume.At(slot);
    if (slot != kAmmoSlot) return equipment.worn.At(slot);
    // The equipment sets have no slot 15, so the ammunition is looked up by its index instead. A
    // costume request for that slot has already returned an empty record.
    const ItemInfo* ammunition = g_session.m_inventory.Find(equipment.ammoIndex);
    return ammunition ? *ammunition : ItemInfo();
}

void MarkMovePending(ItemList& bag, int index) {
    // Must come first: afterwards it would also end the move that begins here.
    ClearPendingMoves();
    bag.Edit(index, [](ItemInfo& item) { item.move.Begin(); });
}

// All three lists get a new revision, even if no move was pending.
void ClearPendingMoves() {
    for (ItemList* bag : {&g_session.m_inventory, &g_session.m_storage.items, &g_session.m_cart.items})
        bag->EditAll([](ItemInfo& item) { item.move.End(); });
}
