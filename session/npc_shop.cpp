// What an NPC's shop offers, what the player picked to buy there, and what the player picked to sell.
#include <algorithm>

#include "session/item_list.h"
#include "session/session.h"

int CSession::GetShopItemCount() const { return static_cast<int>(m_shopItems.size()); }

ItemInfo CSession::GetShopItemAt(int n) const { return ItemAt(m_shopItems, n); }

int CSession::GetShopCountByIndex(int index) const { return ItemCountByIndex(m_shopItems, index); }

bool CSession::HasShopItemIndex(int index) const { return FindItem(m_shopItems, index) != nullptr; }

void CSession::AddShopItem(const ItemInfo& item) { AddToItems(m_shopItems, item); }

void CSession::RemoveShopItem(const ItemInfo& item) { RemoveFromItems(m_shopItems, item); }

// Appends one entry per call and keeps the earlier ones, so ClearShopLists has to run before the
// list of another shop is filled in.
void CSession::SetShopItems(const ShopEntry& entry, bool isSellList) {
    ItemInfo item;
    // An entry of a sell list starts as a copy of the player's own item, and the shop's data is
    // then written over it. If the inventory has no item of that index, the entry is dropped. An
    // entry of a buy list starts from a default ItemInfo.
    if (isSellList) {
        const ItemInfo* owned = m_inventory.Find(entry.index);
        if (!owned) return;
        item = *owned;
    }
    item.SetFromShopEntry(entry);
    m_shopItems.push_back(item);
}

int CSession::GetPurchaseItemCount() const { return static_cast<int>(m_purchaseItems.size()); }

ItemInfo CSession::GetPurchaseItemAt(int n) const { return ItemAt(m_purchaseItems, n); }

ItemInfo CSession::GetPurchaseItemByName(std::string_view itemName) const {
    return ItemByName(m_purchaseItems, itemName);
}

int CSession::GetPurchaseItemCountByName(std::string_view itemName) const {
    return ItemCountByName(m_purchaseItems, itemName);
}

std::int64_t CSession::GetPurchaseTotal() const { return TotalPrice(m_purchaseItems); }

// Purchases are matched by name, so RemovePurchaseItemByName has to compare the same way to find
// what was added here.
void CSession::AddPurchaseItemByName(const ItemInfo& item) { AddToItems(m_purchaseItems, item, SameName); }

void CSession::RemovePurchaseItemByName(const ItemInfo& item) {
    RemoveFromItems(m_purchaseItems, item, SameName);
}

int CSession::GetSellItemCount() const { return static_cast<int>(m_sellItems.size()); }

ItemInfo CSession::GetSellItemAt(int n) const { return ItemAt(m_sellItems, n); }

ItemInfo CSession::GetSellItemByIndex(int index) const { return ItemByIndex(m_sellItems, index); }

int CSession::GetSellCountByIndex(int index) const { return ItemCountByIndex(m_sellItems, index); }

// Checks the picks against the inventory as it is now, since that may have changed after
// AddSellItem accepted them. If nothing is picked, the result is true.
bool CSession::CanSellAll() const {
    return std::ranges::all_of(m_sellItems,
                               [this](const ItemInfo& sold) { return m_inventory.HoldsAll(sold); });
}

// More than the player owns is not taken.
void CSession::AddSellItem(const ItemInfo& item) {
    // The check covers the new pieces plus those already picked of the same index, but only the
    // new ones are added. With 3 picked and 4 more wanted, the inventory has to hold 7. If it
    // holds 6, none of the 4 is taken.
    ItemInfo wanted = item;
    ChangeCount(wanted.m_count, GetSellCountByIndex(item.m_itemIndex));
    if (m_inventory.HoldsAll(wanted)) AddToItems(m_sellItems, item);
}

void CSession::RemoveSellItem(const ItemInfo& item) { RemoveFromItems(m_sellItems, item); }

void CSession::ClearShopLists() {
    m_purchaseItems.clear();
    m_sellItems.clear();
    m_shopItems.clear();
}
