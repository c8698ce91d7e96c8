#include <gtest/gtest.h>

#include <limits>
#include <memory>

#include "session/equipment.h"
#include "session/neighbours.h"
#include "session/session.h"
#include "session/session_tables.h"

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
    void RefreshItemWindows() override { ++itemRefreshes; }
    void AddChatLine(const std::string& text, std::uint32_t, ChatLineKind) override { chat = text; }
    SessionWindow last{};
    int itemRefreshes = 0;
    std::string chat;
};

class ReplayGame : public SessionGame {
public:
    bool IsStorageLocked() override { return true; }
};

class ItemLists : public testing::Test {
protected:
    ItemLists() { SetSessionWindows(&m_windows); }
    ~ItemLists() override {
        SetSessionWindows(nullptr);
        SetSessionGame(nullptr);
    }
    Windows m_windows;
    std::unique_ptr<CSession> m_session = std::make_unique<CSession>();
};

}  // namespace

TEST_F(ItemLists, InventoryAddsUpdatesAndErases) {
    CSession& s = *m_session;
    EXPECT_TRUE(s.AddItem(Item(2, 5)));
    EXPECT_FALSE(s.AddItem(Item(2, 3)));
    EXPECT_EQ(s.GetItemInfoByIndex(2).m_count, 8);
    s.MarkInventoryItemMoving(2);
    EXPECT_TRUE(s.GetItemAt(0).m_isPending);
    s.RemoveItemCount(2, 3);
    EXPECT_EQ(s.GetItemAt(0).m_count, 5);
    EXPECT_FALSE(s.GetItemAt(0).m_isPending);
    s.RemoveItemCount(2, 6);
    EXPECT_FALSE(s.HasItemIndex(2));
    EXPECT_EQ(s.GetItemInfoByIndex(2).m_itemIndex, 0);
    EXPECT_EQ(m_windows.itemRefreshes, 5);

    s.UpdateItem(Item(3, 0));
    EXPECT_EQ(s.GetItemCount(), 1);
    s.UpdateItem(Item(3, 4));
    EXPECT_EQ(s.GetItemAt(0).m_count, 4);
    s.UpdateItem(Item(3, 0));
    EXPECT_EQ(s.GetItemCount(), 0);

    constexpr int kMost = std::numeric_limits<int>::max();
    s.AddItem(Item(4, kMost));
    s.AddItem(Item(4, kMost));
    EXPECT_EQ(s.GetItemAt(0).m_count, kMost);
}

TEST_F(ItemLists, TypesDecideWhatAListPacketReplaces) {
    CSession& s = *m_session;
    for (int type = 0; type <= 20; ++type) s.AddItem(Item(type + 1, 1, 501, type));
    s.RemoveStackableItems();
    EXPECT_EQ(s.GetItemCount(), 9);
    s.RemoveEquipmentItems();
    EXPECT_EQ(s.GetItemCount(), 0);
}

TEST_F(ItemLists, NpcShops) {
    CSession& s = *m_session;
    s.AddItem(Item(2, 5));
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
    s.RemoveItemCount(2, 3);
    EXPECT_FALSE(s.CanSellAll());

    // Dear things in large numbers don't wrap into something cheap.
    ItemInfo dear = Item(1, 30000);
    dear.m_price2 = 2000000000;
    s.AddPurchaseItemByName(dear);
    s.AddPurchaseItemByName(dear);
    EXPECT_EQ(s.GetPurchaseTotal(), 120000000000000);
}

TEST_F(ItemLists, BuyingStoreSaleOffersWhatTheStoreWants) {
    CSession& s = *m_session;
    s.m_tables.m_buyingStoreItemIds = {501, 502};
    s.AddItem(Item(2, 5, 501));
    s.AddItem(Item(3, 5, 502));
    s.AddItem(Item(4, 5, 503));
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

TEST_F(ItemLists, StorageIsLeftAloneByAReplay) {
    ReplayGame game;
    SetSessionGame(&game);
    EXPECT_TRUE(m_session->AddStoreItem(Item(1, 1)));
    EXPECT_EQ(m_session->GetStoreItemCount(), 0);
    SetSessionGame(nullptr);
    m_session->AddStoreItem(Item(1, 1));
    EXPECT_EQ(m_session->GetStoreItemCount(), 1);
}

// A list that the server sends again isn't added to what it sent before.
TEST_F(ItemLists, ListsReplaceWhatTheyName) {
    CSession& s = *m_session;
    for (int times = 0; times < 2; ++times) {
        s.SetStoreItem(Item(1, 7));
        s.SetCartItem(Item(2, 8));
    }
    EXPECT_EQ(s.GetStoreCountByIndex(1), 7);
    EXPECT_EQ(s.GetCartCountByIndex(2), 8);
}

TEST_F(ItemLists, OneItemMovesAtATime) {
    CSession& s = *m_session;
    s.AddItem(Item(1, 5));
    s.AddStoreItem(Item(1, 5));
    s.MarkInventoryItemMoving(1);
    s.MarkStorageItemMoving(1);
    EXPECT_FALSE(s.GetItemInfoByIndex(1).m_isPending);
    EXPECT_TRUE(s.GetStoreItemByIndex(1).m_isPending);
    s.ClearMovingMarks();
    EXPECT_FALSE(s.GetStoreItemByIndex(1).m_isPending);
}

TEST_F(ItemLists, UsedUpAmmunitionIsForgotten) {
    CSession& s = *m_session;
    s.AddItem(Item(3, 2));
    s.SetAmmoIndex(3);
    s.RemoveItemCount(3, 1);
    EXPECT_EQ(s.m_equipment.ammoIndex, 3);
    s.RemoveItemCount(3, 1);
    EXPECT_EQ(s.m_equipment.ammoIndex, 0);
}

TEST_F(ItemLists, ACancelledExchangeGivesAllBack) {
    CSession& s = *m_session;
    s.m_zeny = 900;
    ItemInfo sword = Item(2, 1, 1101, 4);
    sword.m_kind = 2;
    s.AddItem(sword);
    s.AddItem(Item(3, 10));
    EXPECT_TRUE(s.AddMyExchangeItem(sword));
    EXPECT_TRUE(s.AddMyExchangeItem(Item(3, 4)));
    s.SetMyExchangeZeny(100);
    EXPECT_EQ(s.GetItemCount(), 1);
    EXPECT_TRUE(s.IsInMyExchange(2));

    s.RestoreExchangeItems();
    s.RestoreExchangeItems2();
    EXPECT_EQ(s.GetItemInfoByIndex(2).m_kind, 2);
    EXPECT_EQ(s.GetItemInfoByIndex(3).m_count, 10);
    EXPECT_EQ(s.m_zeny, 1000);
    EXPECT_EQ(s.GetMyExchangeCount(), 0);

    for (int i = 4; i < 14; ++i) s.AddMyExchangeItem(Item(i, 1));
    EXPECT_TRUE(s.IsMyExchangeFull());
    EXPECT_FALSE(s.AddMyExchangeItem(Item(3, 1)));
    EXPECT_EQ(s.GetItemInfoByIndex(3).m_count, 10);
}

TEST(Equipment, LocationsCoverSlots) {
    const struct {
        int mask, count;
        std::array<int, 3> slots;
    } kCases[] = {
        {0, 0, {-1, -1, -1}},       {0x300, 2, {8, 9, -1}},  {0x1c00, 3, {0, 8, 9}},
        {0x8000, -1, {15, -1, -1}}, {0x800, 1, {9, -1, -1}}, {0x3ff, 3, {0, 1, 2}},
    };
    for (const auto& test : kCases) {
        std::array<int, 3> slots;
        EXPECT_EQ(CSession::GetEquipSlots(test.mask, slots), test.count) << test.mask;
        EXPECT_EQ(slots, test.slots) << test.mask;
    }
}

TEST_F(ItemLists, EquippingTakesTheItemOutOfTheInventory) {
    CSession& s = *m_session;
    ItemInfo sword = Item(2, 1, 1101, 4);
    sword.m_wearState = 2;
    sword.m_kind = 1;
    s.AddItem(sword);
    s.EquipItemFromPacket(sword);
    EXPECT_EQ(s.GetItemCount(), 0);
    EXPECT_EQ(s.GetEquipItem(1).m_kind, 2);
    EXPECT_TRUE(s.IsEquippedIndex(2));
    EXPECT_FALSE(m_windows.chat.empty());
    s.ClearEquipItems();
    EXPECT_EQ(s.GetEquipItem(1).m_kind, 0);
    EXPECT_FALSE(s.IsEquippedIndex(2));
    EXPECT_EQ(s.GetEquipItem(11).m_itemIndex, 0);

    s.AddItem(Item(7, 50));
    s.SetAmmoIndex(7);
    EXPECT_EQ(s.GetEquipItem(kAmmoSlot).m_count, 50);
}

TEST_F(ItemLists, TakingOffPutsTheItemBack) {
    CSession& s = *m_session;
    ItemInfo robe = Item(4, 1, 2501, 5);
    robe.m_wearState = 0x1c00;  // covers three slots of the second set
    s.AddItem(robe);
    s.EquipItemFromPacket(robe);
    EXPECT_EQ(s.GetSecondEquipItem(9).m_itemIndex, 4);
    EXPECT_EQ(s.GetEquipItem(9).m_itemIndex, 0);
    s.TakeOffEquip(0x301);
    EXPECT_EQ(s.GetItemCount(), 0);
    s.TakeOffSecondEquip(0x1c00);
    s.TakeOffSecondEquip(0x1c00);
    EXPECT_EQ(s.GetItemInfoByIndex(4).m_count, 1);
    EXPECT_EQ(s.GetItemInfoByIndex(4).m_wearState, 0);
    for (const int slot : {0, 8, 9, 10, kAmmoSlot}) EXPECT_EQ(s.GetSecondEquipItem(slot).m_count, 0) << slot;

    s.SetAmmoIndex(7);
    s.TakeOffEquip(0x8000);
    EXPECT_FALSE(s.IsEquippedIndex(7));
}
