#include "session/trade/shops.h"

#include <algorithm>
#include <iterator>

#include "session/session.h"
#include "session/session_tables.h"

void PickToSell(const ItemInfo& item) {
    NpcShop& shop = g_session.m_npcShop;
    ItemInfo all = item;
    ChangeCount(all.count, shop.sold.CountOf(item.itemIndex));
    if (!g_session.m_inventory.HoldsAll(all)) return;
    shop.sold.Add(item);
    shop.offered.Take(item);
}

bool CanSellAll() {
    return std::ranges::all_of(g_session.m_npcShop.sold,
                               [](const ItemInfo& sold) { return g_session.m_inventory.HoldsAll(sold); });
}

namespace {

std::list<ItemInfo> FindDealtIn() {
    const auto& dealtIn = g_session.m_tables.buyingStoreItemIds;
    std::list<ItemInfo> goods;
    std::ranges::copy_if(g_session.m_inventory, std::back_inserter(goods), [&](const ItemInfo& item) {
        return std::ranges::find(dealtIn, item.GetItemId()) != dealtIn.end();
    });
    return goods;
}

}  // namespace

void ListGoodsForBuying() {
    ItemBag& goods = g_session.m_ownShop.goods;
    goods.Assign(FindDealtIn());
    for (const ItemInfo& item : g_session.m_ownShop.setUp) goods.Remove(item.itemIndex);
}

void ListGoodsForSale() {
    const ItemBag& wanted = g_session.m_visitedShop.offered;
    ItemBag& goods = g_session.m_visitedShop.goods;
    goods.Assign(FindDealtIn());
    goods.RemoveIf([&](const ItemInfo& item) { return wanted.FindId(item.GetItemId()) == nullptr; });
    goods.EditAll([&](ItemInfo& item) { item.price = item.price2 = wanted.FindId(item.GetItemId())->price; });
    for (const ItemInfo& item : g_session.m_visitedShop.picked) goods.Take(item);
}
