// Shops of players: the one that the player visits, the player's own, and the one being set up.
#include <algorithm>

#include "session/cart.h"
#include "session/item_list.h"
#include "session/neighbours.h"
#include "session/session.h"
#include "session/session_tables.h"

namespace {

// All three types share the one list `m_mirrorItems`. The type only decides how entries are added
// and removed, and which window is refreshed.
enum MirrorType { kCartMirror = 0, kBuyingStoreMirror = 1, kSaleMirror = 2 };

}  // namespace

int CSession::GetMerchantShopItemCount() const { return static_cast<int>(m_merchantShopItems.size()); }

ItemInfo CSession::GetMerchantShopItemAt(int n) const { return ItemAt(m_merchantShopItems, n); }

// Returns -1 if the shop doesn't have the item, which keeps it apart from a price of 0.
// PriceBuyingStoreSellList relies on this value. If several entries have the same ID, the first
// one sets the price.
int CSession::GetMerchantShopPriceById(int itemId) const {
    const auto item = std::ranges::find(m_merchantShopItems, itemId, &ItemInfo::GetItemId);
    return item == m_merchantShopItems.end() ? -1 : item->m_price;
}

void CSession::AddMerchantShopItem(const ItemInfo& item) { AddToItems(m_merchantShopItems, item); }

void CSession::RemoveMerchantShopItem(const ItemInfo& item) { RemoveFromItems(m_merchantShopItems, item); }

void CSession::ClearMerchantShopItems() { m_merchantShopItems.clear(); }

int CSession::GetMerchantPurchaseItemCount() const {
    return static_cast<int>(m_merchantPurchaseItems.size());
}

ItemInfo CSession::GetMerchantPurchaseItemAt(int n) const { return ItemAt(m_merchantPurchaseItems, n); }

// `index` is the item's own index, not its position in the list as in GetMerchantPurchaseItemAt.
ItemInfo CSession::GetMerchantPurchaseItemByIndex(int index) const {
    return ItemByIndex(m_merchantPurchaseItems, index);
}

ItemInfo CSession::GetMerchantPurchaseItemByName(std::string_view itemName) const {
    return ItemByName(m_merchantPurchaseItems, itemName);
}

int CSession::GetMerchantPurchaseCountByName(std::string_view itemName) const {
    return ItemCountByName(m_merchantPurchaseItems, itemName);
}

int CSession::GetMerchantPurchaseCountByIndex(int index) const {
    return ItemCountByIndex(m_merchantPurchaseItems, index);
}

std::int64_t CSession::GetMerchantPurchaseTotal() const { return TotalPrice(m_merchantPurchaseItems); }

void CSession::AddMerchantPurchaseItem(const ItemInfo& item) { AddToItems(m_merchantPurchaseItems, item); }

void CSession::RemoveMerchantPurchaseItem(const ItemInfo& item) {
    RemoveFromItems(m_merchantPurchaseItems, item);
}

void CSession::ClearMerchantPurchaseItems() { m_merchantPurchaseItems.clear(); }

void CSession::ClearMerchantLists() {
    m_merchantPurchaseItems.clear();
    m_merchantShopItems.clear();
}

// Takes a snapshot. Later changes to the purchase list, including ClearMerchantLists, leave the
// copy as it is, so its items can still be looked up by index.
void CSession::CopyMerchantPurchaseList() {
    m_purchaseCopy.clear();
    m_purchaseCopy.insert(m_purchaseCopy.end(), m_merchantPurchaseItems.begin(),
                          m_merchantPurchaseItems.end());
}

ItemInfo CSession::GetPurchaseCopyItemByIndex(int index) const { return ItemByIndex(m_purchaseCopy, index); }

int CSession::GetMyShopItemCount() const { return static_cast<int>(m_myShopItems.size()); }

ItemInfo CSession::GetMyShopItemAt(int n) const { return ItemAt(m_myShopItems, n); }

void CSession::AddMyShopItem(const ItemInfo& item) { AddToItems(m_myShopItems, item); }

// Also writes to the caller's item: it receives the name from the shop's entry. If there is no
// such entry, the caller's name stays.
void CSession::RemoveMyShopItem(ItemInfo& item) {
    // The name has to be copied before the removal, because `entry` points into the list and may
    // be gone afterwards.
    if (const ItemInfo* entry = FindItem(m_myShopItems, item.m_itemIndex))
        item.m_itemName = entry->m_itemName;
    RemoveFromItems(m_myShopItems, item);
}

// Matches by `SameId` instead of the default comparison, and unlike RemoveMyShopItem it doesn't
// fill in the name.
void CSession::RemoveMyShopItemById(ItemInfo& item) { RemoveFromItems(m_myShopItems, item, SameId); }

void CSession::ClearMyShopItems() { m_myShopItems.clear(); }

int CSession::GetShopMakeItemCount() const { return static_cast<int>(m_shopMakeItems.size()); }

ItemInfo CSession::GetShopMakeItemAt(int n) const { return ItemAt(m_shopMakeItems, n); }

ItemInfo CSession::GetShopMakeItemByIndex(int index) const { return ItemByIndex(m_shopMakeItems, index); }

int CSession::GetShopMakeCountByIndex(int index) const { return ItemCountByIndex(m_shopMakeItems, index); }

// `n` is a position in the list, not an item index. Positions out of range are ignored. Both price
// fields are set together so that they agree.
void CSession::SetShopMakePrice(int n, int price) {
    if (n < 0 || n >= GetShopMakeItemCount()) return;
    const auto item = std::next(m_shopMakeItems.begin(), n);
    item->m_price = item->m_price2 = price;
}

// Stores the count as given, without comparing it with what the player owns. A count of 0 doesn't
// remove the entry.
void CSession::SetShopMakeCount(int n, int count) {
    if (n >= 0 && n < GetShopMakeItemCount()) std::next(m_shopMakeItems.begin(), n)->m_count = count;
}

// A buying store names each of its items once.
bool CSession::AddShopMakeItem(const ItemInfo& item, bool buying) {
    // When buying, an index that is already in the list is refused here, before AddToItems can
    // touch the existing entry. An ordinary shop skips this check.
    const bool isRefused = buying && FindItem(m_shopMakeItems, item.m_itemIndex);
    const bool isNew = !isRefused && AddToItems(m_shopMakeItems, item);
    // The window is refreshed even if the item was refused, so the return value is the only sign
    // of a refusal.
    RefreshShopMakeWindow(buying);
    return isNew;
}

// For a buying store only the index is passed on, so the whole entry goes, whatever `item.m_count`
// says. For an ordinary shop the whole item is passed to RemoveFromItems.
bool CSession::RemoveShopMakeItem(const ItemInfo& item, bool buying) {
    const bool wasThere =
        buying ? EraseItem(m_shopMakeItems, item.m_itemIndex) : RemoveFromItems(m_shopMakeItems, item);
    RefreshShopMakeWindow(buying);
    return wasThere;
}

void CSession::ClearShopMakeItems() { m_shopMakeItems.clear(); }

int CSession::GetMirrorItemCount() const { return static_cast<int>(m_mirrorItems.size()); }

ItemInfo CSession::GetMirrorItemAt(int n) const { return ItemAt(m_mirrorItems, n); }

ItemInfo CSession::GetMirrorItemByIndex(int index) const { return ItemByIndex(m_mirrorItems, index); }

int CSession::GetMirrorCountByIndex(int index) const { return ItemCountByIndex(m_mirrorItems, index); }

bool CSession::AddMirrorItem(const ItemInfo& item, int type) {
    // For the cart and the sale, the same index may be added again. Any other type refuses an
    // index that is already in the list, as AddShopMakeItem does when buying.
    const bool countsMatter = type == kCartMirror || type == kSaleMirror;
    const bool isRefused = !countsMatter && FindItem(m_mirrorItems, item.m_itemIndex);
    const bool isNew = !isRefused && AddToItems(m_mirrorItems, item);
    RefreshMirrorWindow(type);
    return isNew;
}

bool CSession::RemoveMirrorItem(const ItemInfo& item, int type) {
    // Like RemoveShopMakeItem, the buying store drops the entry by its index alone.
    const bool wasThere = type == kBuyingStoreMirror ? EraseItem(m_mirrorItems, item.m_itemIndex)
                                                     : RemoveFromItems(m_mirrorItems, item);
    RefreshMirrorWindow(type);
    return wasThere;
}

void CSession::ClearMirrorItems() { m_mirrorItems.clear(); }

// Replaces the list without refreshing a window, so the caller has to do that if one is open. The
// entries are copies, and changing them leaves the cart alone.
void CSession::CopyCartToMirror() {
    m_mirrorItems.clear();
    m_mirrorItems.insert(m_mirrorItems.end(), m_cart.items.begin(), m_cart.items.end());
}

// Collects copies of the inventory items whose IDs are in the table of items that buying stores
// may handle. It doesn't look at the visited store, and leaves the prices as they are.
void CSession::BuildBuyingStoreSellList() {
    m_mirrorItems.clear();
    std::ranges::copy_if(m_inventory, std::back_inserter(m_mirrorItems), [this](const ItemInfo& item) {
        return std::ranges::find(m_tables.m_buyingStoreItemIds, item.GetItemId()) !=
               m_tables.m_buyingStoreItemIds.end();
    });
}

// Leaves what the visited buying store wants, at its prices.
void CSession::PriceBuyingStoreSellList() {
    // Starts again from the inventory, so entries dropped for an earlier store come back. The
    // visited store's items must already be in `m_merchantShopItems`: if that list is empty,
    // nothing is left here.
    BuildBuyingStoreSellList();
    // For example, if the store pays 40 for one candidate and doesn't list another, they get the
    // prices 40 and -1. The next step then erases the second.
    for (ItemInfo& item : m_mirrorItems)
        item.m_price = item.m_price2 = GetMerchantShopPriceById(item.GetItemId());
    std::erase_if(m_mirrorItems, [](const ItemInfo& item) { return item.m_price == -1; });
}

// A type that is neither the buying store nor the sale refreshes the general mirror window.
void CSession::RefreshMirrorWindow(int type) {
    GetSessionWindows().Refresh(type == kBuyingStoreMirror ? SessionWindow::MirrorBuyingStore
                                : type == kSaleMirror      ? SessionWindow::MirrorSale
                                                           : SessionWindow::Mirror);
}

void CSession::RefreshShopMakeWindow(bool buying) {
    GetSessionWindows().Refresh(buying ? SessionWindow::BuyingStoreMake : SessionWindow::ShopMake);
}
