#include <gtest/gtest.h>

#include "session/item_bag.h"
#include "session/neighbours.h"
#include "session/session.h"
#include "session/session_tables.h"
#include "tests/support/fresh_session.h"

namespace {

ItemInfo Item(int index, int count, int id = 501, int type = 0) {
    ItemInfo item;
    item.m_itemIndex = index;
    item.m_count = count;
    item.m_type = type;
    item.SetItemId(id);
    return item;
}

class Windows : public SessionWindows {
public:
    void Refresh(SessionWindow window) override { last = window; }
    SessionWindow last{};
};

class ItemLists : public testing::Test {
protected:
    ItemLists() {
        RenewSession();
        SetSessionWindows(&m_windows);
    }
    ~ItemLists() override { SetSessionWindows(nullptr); }
    Windows m_windows;
};

}  // namespace

TEST_F(ItemLists, NpcShops) {
    CSession& s = g_session;
    s.m_inventory.Add(Item(2, 5));
    s.SetShopItems({.index = 2, .price = 10, .price2 = 12, .type = 3, .identified = true, .itemName = "501"},
                   true);
    s.SetShopItems({.index = 9, .price = 1, .price2 = 1, .type = 3, .identified = true, .itemName = "502"},
                   true);
    ASSERT_EQ(s.GetShopItemCount(), 1);
    EXPECT_EQ(s.GetShopItemAt(0).m_count, 5);
    EXPECT_EQ(s.GetShopItemAt(0).m_price2, 12);

    s.AddSellItem(Item(2, 3));
    s.AddSellItem(Item(2, 3));
    s.AddSellItem(Item(7, 1));
    EXPECT_EQ(s.GetSellCountByIndex(2), 3);
    EXPECT_EQ(s.GetSellItemCount(), 1);
    EXPECT_TRUE(s.CanSellAll());
    s.m_inventory.Take(2, 3);
    EXPECT_FALSE(s.CanSellAll());

    // Dear things in large numbers don't wrap into something cheap.
    ItemInfo dear = Item(1, 30000);
    dear.m_price2 = 2000000000;
    s.AddPurchaseItemByName(dear);
    s.AddPurchaseItemByName(dear);
    EXPECT_EQ(s.GetPurchaseTotal(), 120000000000000);
}

TEST_F(ItemLists, BuyingStoreSaleOffersWhatTheStoreWants) {
    CSession& s = g_session;
    s.m_tables.m_buyingStoreItemIds = {501, 502};
    s.m_inventory.Add(Item(2, 5, 501));
    s.m_inventory.Add(Item(3, 5, 502));
    s.m_inventory.Add(Item(4, 5, 503));
    ItemInfo wanted = Item(1, 9, 502);
    wanted.m_price = 70;
    s.AddMerchantShopItem(wanted);
    s.PriceBuyingStoreSellList();
    ASSERT_EQ(s.GetMirrorItemCount(), 1);
    EXPECT_EQ(s.GetMirrorItemAt(0).m_itemIndex, 3);
    EXPECT_EQ(s.GetMirrorItemAt(0).m_price2, 70);

    EXPECT_TRUE(s.RemoveMirrorItem(Item(3, 2), 2));
    EXPECT_EQ(s.GetMirrorCountByIndex(3), 3);
    EXPECT_EQ(m_windows.last, SessionWindow::MirrorSale);
    EXPECT_FALSE(s.AddMirrorItem(Item(3, 2), 1));
    EXPECT_EQ(s.GetMirrorCountByIndex(3), 3);
}

TEST_F(ItemLists, ACancelledExchangeGivesAllBack) {
    CSession& s = g_session;
    s.m_zeny = 900;
    ItemInfo sword = Item(2, 1, 1101, 4);
    sword.m_kind = 2;
    s.m_inventory.Add(sword);
    s.m_inventory.Add(Item(3, 10));
    EXPECT_TRUE(s.AddMyExchangeItem(sword));
    EXPECT_TRUE(s.AddMyExchangeItem(Item(3, 4)));
    s.SetMyExchangeZeny(100);
    EXPECT_EQ(s.m_inventory.Count(), 1);
    EXPECT_TRUE(s.IsInMyExchange(2));

    s.RestoreExchangeItems();
    s.RestoreExchangeItems2();
    EXPECT_EQ(s.m_inventory.Find(2)->m_kind, 2);
    EXPECT_EQ(s.m_inventory.CountOf(3), 10);
    EXPECT_EQ(s.m_zeny, 1000);
    EXPECT_EQ(s.GetMyExchangeCount(), 0);

    for (int i = 4; i < 14; ++i) s.AddMyExchangeItem(Item(i, 1));
    EXPECT_TRUE(s.IsMyExchangeFull());
    EXPECT_FALSE(s.AddMyExchangeItem(Item(3, 1)));
    EXPECT_EQ(s.m_inventory.CountOf(3), 10);
}
