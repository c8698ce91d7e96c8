// Tests which items the player can select in shops. Nobody can sell more than they have, or more than the
// shop wants.
#include "session/trade/shops.h"

#include "session/session.h"
#include "session/session_tables.h"
#include "tests/support/session_test.h"

namespace {

class Shops : public SessionTest {
protected:
    static ItemInfo Item(int index, int count, int id = 501, int price = 0) {
        ItemInfo item;
        item.itemIndex = index;
        item.count = count;
        item.price = item.price2 = price;
        item.SetItemId(id);
        return item;
    }
};

}  // namespace

TEST_F(Shops, SellListIsLimitedToTheInventory) {
    NpcShop& shop = g_session.m_npcShop;
    g_session.m_inventory.Add(Item(2, 5));
    shop.offered.Assign({Item(2, 5), Item(7, 1)});
    for (const ItemInfo& item : {Item(2, 3), Item(2, 3), Item(7, 1)}) MoveToSellList(item);
    EXPECT_EQ(std::pair(shop.sold.Count(), shop.sold.CountOf(2)), std::pair(1, 3));
    EXPECT_EQ(std::pair(shop.offered.Count(), shop.offered.CountOf(2)), std::pair(2, 2));
    EXPECT_TRUE(CanSellAll());
    g_session.m_inventory.RemovePieces(2, 3);
    EXPECT_FALSE(CanSellAll());

    // The total price of expensive things must not overflow.
    for (int i = 0; i < 2; ++i) shop.bought.Add(Item(-1, 30000, 501, 2000000000));
    EXPECT_EQ(shop.bought.GetTotalPrice(), 120000000000000);
}

TEST_F(Shops, BuyingStoresListOnlyWantedItems) {
    g_session.m_tables.buyingStoreItemIds = {501, 502};
    g_session.m_inventory.Assign({Item(2, 5, 501), Item(3, 5, 502), Item(4, 5, 503)});
    const ItemList& goods = g_session.m_visitedShop.goods;
    ListGoodsForOwnStore();
    EXPECT_EQ(g_session.m_ownShop.goods.Count(), 2);
    g_session.m_visitedShop.offered.Add(Item(1, 9, 502, 70));
    ListGoodsWantedByVisitedStore();
    ASSERT_EQ(goods.Count(), 1);
    EXPECT_EQ(std::pair(goods.At(0)->itemIndex, goods.At(0)->price2), std::pair(3, 70));
    EXPECT_EQ(g_session.m_ownShop.goods.Count(), 2) << "the goods for the player's own store stay";

    // When a recording is played, the items that the player had selected are restored first. The lists are
    // made after that, and must leave these items out.
    g_session.m_visitedShop.picked.Add(Item(3, 2, 502));
    g_session.m_ownShop.setUp.Add(Item(2, 9, 501));
    ListGoodsWantedByVisitedStore();
    ListGoodsForOwnStore();
    EXPECT_EQ(std::pair(goods.CountOf(3), g_session.m_ownShop.goods.Count()), std::pair(3, 1));
}
