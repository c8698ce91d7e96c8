// Tests windows with items. The tool tip, a drag and a right click must all refer to the item under the
// cursor. And no window may show the name or the number of an item twice.
#include "render/texts/msg_strings.h"
#include "session/character/jobs.h"
#include "session/character/player_state.h"
#include "session/companions/companions.h"
#include "session/items/cart.h"
#include "session/items/item_list.h"
#include "session/items/storage.h"
#include "session/skills/shortcuts.h"
#include "session/trade/exchange.h"
#include "tests/support/game_screen.h"
#include "tests/windows/item_fixture.h"
#include "ui/drag_record.h"

namespace {

constexpr int kApple = 501, kPotion = 502, kOrange = 503, kKnife = 1201, kHazel = 100000;
const std::map<int, std::string> kNames{
    {kApple, "Apple"}, {kPotion, "Potion"}, {kOrange, "Orange"}, {kKnife, "Knife"}};

class ItemToolTips : public testing::Test {
protected:
    ItemToolTips() {
        RegisterAllWindows();
        game.screen.Folder().Write("IdNum2ItemDisplayNameTable.txt",
                                   "501#Apple#\r\n502#Potion#\r\n503#Orange#\r\n1201#Knife#\r\n");
        LoadItemTables();
        ItemInfo knife = MakeItem(3, kKnife, 1, 5);
        knife.refineLevel = 7;
        g_session.m_inventory.Assign({MakeItem(2, kApple, 50), knife, MakeItem(4, kPotion, 70)});
        g_session.m_cart.items = g_session.m_storage.items = g_session.m_inventory;
        g_session.m_shortcuts.Set(1, {.kind = 0, .id = kPotion, .count = 0});
        g_session.m_homun.job = kFirstHomunculus;
        g_session.m_homun.hunger = 25;
        g_session.m_homun.exp = 1;
        g_session.m_homun.maxExp = 8;
    }

    // Returns the tool tip at this point of the window, in pixels.
    std::string ReadAt(const UIWindow* window, int x, int y) {
        window->GetGlobalCoor(x, y);
        game.screen.MoveMouseTo(x, y);
        UIWindow* const balloon = g_windowMgr.GetWindow(kBalloonTextWnd);
        std::string text;
        if (balloon == nullptr || !balloon->IsShown()) return text;
        for (const std::string& part : game.screen.ReadTexts(balloon)) text += part;
        return text;
    }
    // Returns the texts of the description that a right click opens.
    std::string ReadInfo(const UIWindow* window, int x, int y) {
        game.screen.RightClick(window, x, y);
        UIWindow* const info = g_windowMgr.GetWindow(kItemCollectionWnd);
        std::string text;
        if (info != nullptr) {
            for (const std::string& part : game.screen.ReadTexts(info)) text += part + "; ";
        }
        g_windowMgr.CloseWindow(kItemCollectionWnd);
        return text;
    }
    // Starts a trade in which both players have offered two items.
    void Trade() {
        game.Receive(PacketWriter(kTellExchangeAnswerV2).U8(3).U32(kHazel).U16(12));
        for (const int index : {2, 3}) {
            ItemInfo item = *g_session.m_inventory.Find(index);
            item.count = 1;
            g_session.m_exchange.mine.Add(item);
        }
        for (const int id : {kOrange, kPotion})
            game.Receive(PacketWriter(kTellExchangeOffer).U16(id).U8(0).U32(40).U8(1).Skip(10));
    }

    GameScreen game;
};

}  // namespace

TEST_F(ItemToolTips, DescribeItemUnderCursor) {
    struct Case {
        WindowId window;
        int x, y;
        std::string text;
        // The item that can be dragged from there. 0 if there is none.
        int item;
        // The packet that opens the window. Without one, the player opens it.
        std::optional<PacketWriter> offer = {};
    };
    // Positions in the windows, in pixels: the second column of a grid, the first row, and the second row of
    // a list.
    constexpr int kSecond = 88, kTop = 33;
    constexpr int kSecondRow = 65;
    const std::string pieces = MsgStr(kTextPieceUnit);
    const Case cases[] = {
        {kItemWnd, kSecond, kTop, FormatMsg(kTextNameAndPieces, "Potion", 70), kPotion},
        {kMerchantItemWnd, kSecond, kTop, "+7 Knife 1 " + pieces, kKnife},
        {kItemStoreWnd, 200, kSecondRow, "Potion", 0, PacketWriter(kTellStorageCounts).U16(3).U16(600)},
        {kShortCutWnd, 45, 18, FormatMsg(kTextNameAndPieces, "Potion", 70), kPotion},
        {kHomunInfoWnd, 120, 122, "12.5 %", 0},
        {kHomunInfoWnd, 120, 148, "25.0 %", 0},

        {kItemShopWnd, 60, kSecondRow, "Knife 400 Zeny", kKnife,
         PacketWriter(kTellGoods).U32(50).U32(45).U8(0).U16(kPotion).U32(400).U32(400).U8(5).U16(kKnife)},
        {kItemShopWnd, 60, kTop, "Apple 50 " + pieces + " 10 -> 12 Zeny", kApple,
         PacketWriter(kTellWantedItems).U16(2).U32(10).U32(12).U16(3).U32(90).U32(90)},
        {kMerchantItemShopWnd, 60, kTop, "Orange", kOrange,
         PacketWriter(kTellShopGoodsV2)
             .U32(kHazel)
             .U32(5)
             .U32(9)
             .U16(9)
             .U16(2)
             .U8(0)
             .U16(kOrange)
             .U8(1)
             .Skip(10)},
    };
    for (Case c : cases) {
        SCOPED_TRACE("window " + std::to_string(c.window));
        if (c.offer) game.Receive(*c.offer);
        UIWindow* const window = c.offer ? g_windowMgr.GetWindow(c.window) : g_windowMgr.MakeWindow(c.window);
        ASSERT_NE(window, nullptr);
        EXPECT_EQ(ReadAt(window, c.x, c.y), c.text);
        if (c.item != 0) {
            game.screen.PressMouseButton();
            EXPECT_EQ(g_drag.item.itemName, std::to_string(c.item));
            ClearDrag();
            game.screen.ReleaseMouseButton();
            EXPECT_NE(ReadInfo(window, c.x, c.y).find(kNames.at(c.item)), std::string::npos);
        }
        const auto texts = game.screen.ReadTexts(window);
        for (const char* once : {"50", "70", "Apple", "Potion", "Knife", "Orange"})
            EXPECT_LE(std::ranges::count(texts, once), 1) << once;
        g_windowMgr.CloseWindow(c.window);
    }
}

TEST_F(ItemToolTips, DescribeItemsOfBothTradePartners) {
    Trade();
    UIWindow* const window = g_windowMgr.GetWindow(kExchangeWnd);
    constexpr int kOwn = 60, kPartners = 340, kFirst = 36, kSecond = 66;
    EXPECT_EQ(ReadAt(window, kOwn, kFirst), "Apple");
    EXPECT_EQ(ReadAt(window, kOwn, kSecond), "+7 Knife");
    EXPECT_EQ(ReadAt(window, kPartners, kFirst), "Orange");
    EXPECT_EQ(ReadAt(window, kPartners, kSecond), "Potion");
    EXPECT_NE(ReadInfo(window, kOwn, kSecond).find("Knife"), std::string::npos);
    EXPECT_NE(ReadInfo(window, kPartners, kFirst).find("Orange"), std::string::npos);
    const auto texts = game.screen.ReadTexts(window);
    for (const char* name : {"Apple", "Knife", "Orange", "Potion"})
        EXPECT_EQ(std::ranges::count(texts, name), 1) << name;
}
