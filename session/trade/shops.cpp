/*
 * Keeps the lists of the shop windows in step with the inventory, all of them in `g_session`.
 * Goods for sale to an NPC move from `offered` to `sold` after a check of the inventory. The lists
 * for buying stores are rebuilt from the inventory on each call, then reduced by what was already
 * chosen.
 */
#include "session/trade/shops.h"

#include <algorithm>
#include <iterator>

#include "session/session.h"
#include "session/session_tables.h"

void MoveToSellList(const ItemInfo& item) {
    NpcShop& shop = g_session.m_npcShop;
    ItemInfo all = item;
    // Counts the pieces already chosen as well: with 3 in `sold`, moving 2 more needs 5 in the
    // inventory.
    AddSaturated(all.count, shop.sold.CountOf(item.itemIndex));
    if (!g_session.m_inventory.HasEnoughOf(all)) return;
    shop.sold.Add(item);
    shop.offered.RemovePieces(item);
}

bool CanSellAll() {
    return std::ranges::all_of(g_session.m_npcShop.sold,
                               [](const ItemInfo& sold) { return g_session.m_inventory.HasEnoughOf(sold); });
}

namespace {

std::list<ItemInfo> GetBuyingStoreItems() {
    const auto& dealtIn = g_session.m_tables.buyingStoreItemIds;
    std::list<ItemInfo> goods;
    std::ranges::copy_if(g_session.m_inventory, std::back_inserter(goods), [&](const ItemInfo& item) {
        return std::ranges::find(dealtIn, item.GetItemId()) != dealtIn.end();
    });
    return goods;
}

}  // namespace

void ListGoodsForOwnStore() {
    ItemList& goods = g_session.m_ownShop.goods;
    goods.Assign(GetBuyingStoreItems());
    // Takes out the whole entry, whatever its count, while `ListGoodsWantedByVisitedStore` takes
    // out only the picked pieces.
    for (const ItemInfo& item : g_session.m_ownShop.setUp) goods.Remove(item.itemIndex);
}

void ListGoodsWantedByVisitedStore() {
    const ItemList& wanted = g_session.m_visitedShop.offered;
    ItemList& goods = g_session.m_visitedShop.goods;
    goods.Assign(GetBuyingStoreItems());
    goods.RemoveIf([&](const ItemInfo& item) { return wanted.FindByItemId(item.GetItemId()) == nullptr; });
    // Must come after `RemoveIf`, which leaves only wanted items; for others, `FindByItemId` would
    // return null here.
    goods.EditAll(
        [&](ItemInfo& item) { item.price = item.price2 = wanted.FindByItemId(item.GetItemId())->price; });
    for (const ItemInfo& item : g_session.m_visitedShop.picked) goods.RemovePieces(item);
}
