// The player's items: inventory, storage and cart. Whatever changes here is shown at once.
#include <algorithm>

#include "session/item_list.h"
#include "session/neighbours.h"
#include "session/session.h"

namespace {

void RefreshItemWindows() { GetSessionWindows().RefreshItemWindows(); }

void ClearMark(ItemList& list, int index) {
    if (ItemInfo* item = FindItem(list, index)) item->m_isPending = false;
}

}  // namespace

int CSession::GetItemCount() const { return static_cast<int>(m_items.size()); }

ItemInfo CSession::GetItemAt(int n) const { return ItemAt(m_items, n); }

ItemInfo CSession::GetItemInfoByIndex(int index) const { return ItemByIndex(m_items, index); }

bool CSession::HasItemIndex(int index) const { return FindItem(m_items, index) != nullptr; }

ItemInfo CSession::GetItemInfoById(int itemId, bool identifiedOnly) const {
    const auto item = std::ranges::find_if(m_items, [&](const ItemInfo& i) {
        return i.GetItemId() == itemId && (i.m_identified || !identifiedOnly);
    });
    return item == m_items.end() ? ItemInfo() : *item;
}

bool CSession::AddItem(const ItemInfo& item) {
    const bool isNew = AddToItems(m_items, item);
    RefreshItemWindows();
    return isNew;
}

void CSession::UpdateItem(const ItemInfo& item) {
    ItemInfo* entry = FindItem(m_items, item.m_itemIndex);
    if (!entry)
        m_items.push_back(item);
    else if (item.m_count == 0)
        EraseItem(m_items, item.m_itemIndex);
    else
        entry->UpdateFrom(item);
    ForgetLostAmmunition();
    RefreshItemWindows();
}

void CSession::RemoveItemCount(int index, int count) {
    ItemInfo removed;
    removed.m_itemIndex = index;
    removed.m_count = count;
    RemoveFromItems(m_items, removed);
    ClearMark(m_items, index);
    ForgetLostAmmunition();
    RefreshItemWindows();
}

// The next item that gets its index isn't ammunition.
void CSession::ForgetLostAmmunition() {
    if (!HasItemIndex(m_ammoIndex)) m_ammoIndex = 0;
}

void CSession::RemoveStackableItems() {
    std::erase_if(m_items, [](const ItemInfo& item) { return !IsEquipItemType(item.m_type); });
    RefreshItemWindows();
}

void CSession::RemoveEquipmentItems() {
    std::erase_if(m_items, [](const ItemInfo& item) { return IsEquipItemType(item.m_type); });
    RefreshItemWindows();
}

void CSession::MarkMoving(const ItemList& marked, int index) {
    for (ItemList* list : {&m_items, &m_storeItems, &m_cartItems})
        for (ItemInfo& item : *list) item.m_isPending = list == &marked && item.m_itemIndex == index;
    RefreshItemWindows();
}

void CSession::ClearInventory() {
    m_items.clear();
    RefreshItemWindows();
}

void CSession::ClearInventoryAndEquipment() {
    ClearInventory();
    ClearEquipItems();
}

int CSession::GetStoreItemCount() const { return static_cast<int>(m_storeItems.size()); }

ItemInfo CSession::GetStoreItemAt(int n) const { return ItemAt(m_storeItems, n); }

ItemInfo CSession::GetStoreItemByIndex(int index) const { return ItemByIndex(m_storeItems, index); }

int CSession::GetStoreCountByIndex(int index) const { return ItemCountByIndex(m_storeItems, index); }

bool CSession::AddStoreItem(const ItemInfo& item) {
    if (GetSessionGame().IsStorageLocked()) return true;
    const bool isNew = AddToItems(m_storeItems, item);
    RefreshStorageWindow();
    return isNew;
}

void CSession::SetStoreItem(const ItemInfo& item) {
    if (GetSessionGame().IsStorageLocked()) return;
    ReplaceItem(m_storeItems, item);
    RefreshStorageWindow();
}

void CSession::RemoveStoreItem(const ItemInfo& item) {
    RemoveFromItems(m_storeItems, item);
    ClearMark(m_storeItems, item.m_itemIndex);
    RefreshStorageWindow();
}

void CSession::ClearStoreItems() { m_storeItems.clear(); }

int CSession::GetCartItemCount() const { return static_cast<int>(m_cartItems.size()); }

ItemInfo CSession::GetCartItemAt(int n) const { return ItemAt(m_cartItems, n); }

ItemInfo CSession::GetCartItemByIndex(int index) const { return ItemByIndex(m_cartItems, index); }

int CSession::GetCartCountByIndex(int index) const { return ItemCountByIndex(m_cartItems, index); }

bool CSession::AddCartItem(const ItemInfo& item) {
    const bool isNew = AddToItems(m_cartItems, item);
    RefreshCartWindow();
    return isNew;
}

void CSession::SetCartItem(const ItemInfo& item) {
    ReplaceItem(m_cartItems, item);
    RefreshCartWindow();
}

void CSession::RemoveCartItem(const ItemInfo& item) {
    RemoveFromItems(m_cartItems, item);
    ClearMark(m_cartItems, item.m_itemIndex);
    RefreshCartWindow();
}

void CSession::ClearCartItems() { m_cartItems.clear(); }

void CSession::RefreshCartWindow() { GetSessionWindows().Refresh(SessionWindow::Cart); }

void CSession::RefreshStorageWindow() { GetSessionWindows().Refresh(SessionWindow::Storage); }

void CSession::InvalidateAllWindows() { GetSessionWindows().InvalidateUpdatingWindows(); }
