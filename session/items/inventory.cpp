#include "session/items/inventory.h"

#include "session/items/cart.h"
#include "session/items/equipment.h"
#include "session/items/storage.h"
#include "session/session.h"
#include "session/trade/exchange.h"

namespace {

// Worn items aren't in the inventory, so this removes them from the equipment.
void TakeWorn(int index) {
    for (WearSet* set : {&g_session.m_equipment.worn, &g_session.m_equipment.costume}) {
        if (set->Holds(index)) set->Remove(index);
    }
}

}  // namespace

void TakeFromInventory(int index, int count) {
    if (!g_session.m_inventory.Take(index, count) && count > 0) TakeWorn(index);
    ForgetLostAmmunition();
}

void ForgetLostAmmunition() {
    int& ammoIndex = g_session.m_equipment.ammoIndex;
    if (!g_session.m_inventory.Find(ammoIndex) && !g_session.m_exchange.mine.Find(ammoIndex)) ammoIndex = 0;
}

void UpdateInInventory(const ItemInfo& news) {
    ItemBag& bag = g_session.m_inventory;
    const int index = news.itemIndex;
    if (!bag.Find(index))
        bag.Add(news);
    else if (news.count == 0)
        bag.Remove(index);
    else
        bag.Edit(index, [&](ItemInfo& item) { item.UpdateFrom(news); });
    ForgetLostAmmunition();
}

ItemInfo GetWornItem(int slot, bool isCostume) {
    const Equipment& equipment = g_session.m_equipment;
    if (isCostume) return equipment.costume.At(slot);
    if (slot != kAmmoSlot) return equipment.worn.At(slot);
    const ItemInfo* ammunition = g_session.m_inventory.Find(equipment.ammoIndex);
    return ammunition ? *ammunition : ItemInfo();
}

void MarkMoving(ItemBag& bag, int index) {
    ClearMovingMarks();
    bag.Edit(index, [](ItemInfo& item) { item.move.Begin(); });
}

void ClearMovingMarks() {
    for (ItemBag* bag : {&g_session.m_inventory, &g_session.m_storage.items, &g_session.m_cart.items})
        bag->EditAll([](ItemInfo& item) { item.move.End(); });
}
