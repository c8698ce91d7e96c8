// All kinds of trades, from the mouse to the packets. Whatever the server responds, and whenever, no item is
// lost, duplicated or sold at the price of another one.
#include "gamemode/map/map_entry.h"
#include "gamemode/player_state.h"
#include "session/items/cart.h"
#include "session/items/item_list.h"
#include "session/options.h"
#include "session/session.h"
#include "session/session_tables.h"
#include "session/trade/exchange.h"
#include "session/trade/shops.h"
#include "shell/packet_values.h"
#include "tests/support/game_screen.h"
#include "tests/windows/item_fixture.h"
#include "windows/trade/exchange_wnd.h"

namespace {

// Item ids. The indexes on the next line are the places in the inventory, and most packets about
// the player's own items carry the index.
constexpr int kApple = 501, kKnife = 1201, kPotion = 502;
constexpr int kAppleIndex = 2, kKnifeIndex = 3;
// The id of the other player, used both as the partner of a trade and as the owner of a shop.
constexpr int kHazel = 100000;

// Runs the game against packets written by the test. Input goes through the screen to the windows,
// and what the game would send is taken back with `TakeSentPacket`. The player starts with 1000
// zeny, five apples and one knife, and the limits in the tests are calculated from these numbers.
class Deals : public testing::Test {
protected:
    Deals() {
        RegisterAllWindows();
        // The tables must be written before `LoadItemTables` reads them. They give the knife its
        // name and its three slots, which the windows show as " [3]".
        game.screen.Folder().Write("IdNum2ItemDisplayNameTable.txt",
                                   "501#Apple#\r\n502#Potion#\r\n1201#Knife#\r\n");
        game.screen.Folder().Write("itemSlotCountTable.txt", "1201#3#\r\n");
        LoadItemTables();
        g_session.m_zeny = 1000;
        // The order matters to the tests: the apples take the first cell of the item window and
        // the knife the second.
        g_session.m_inventory.Assign({MakeItem(kAppleIndex, kApple, 5), MakeItem(kKnifeIndex, kKnife, 1, 5)});
        game.screen.Wait(5000);
    }
    // `g_drag` is global and outlives the fixture, so a drag left over from a failed test would
    // otherwise reach the next one.
    ~Deals() override { ClearDrag(); }

    // Drags an item from a cell of one window to the centre of another. If the game is expected to ask for
    // the number of pieces, `count` is the answer.
    void Drag(int from, int column, int row, int to, const char* count = nullptr) {
        const UIWindow *source = g_windowMgr.GetWindow(from), *target = g_windowMgr.GetWindow(to);
        // A failed assertion leaves only this function, and the test goes on after it. The later
        // checks of that test may then fail as a consequence.
        ASSERT_TRUE(source != nullptr && target != nullptr) << from << " to " << to;
        // Cells are 32 pixels wide and high, and 16 more leads to the centre of the cell. Column 1
        // in row 0 is thus 48 pixels right of the edge of the grid.
        int x = UIItemBaseWnd::kGridLeft + 32 * column + 16, y = UIItemBaseWnd::kGridTop + 32 * row + 16;
        // These two forms show one item per line instead of a grid, so the column is ignored and
        // only the row counts.
        if (from == kMerchantShopMakeWnd || from == kBuyingStoreMakeWnd) x = 20, y = 60 + 32 * row;
        int toX = target->Width() / 2, toY = target->Height() / 2;
        // `GetGlobalCoor` turns the position inside the window into one on the screen, in the same
        // variables.
        source->GetGlobalCoor(x, y);
        target->GetGlobalCoor(toX, toY);
        // Windows may overlap. The source is raised before the button goes down and the target
        // before it goes up, so that each event reaches the window it is meant for.
        g_windowMgr.MoveToTop(g_windowMgr.GetWindow(from));
        game.screen.MoveMouseTo(x, y);
        game.screen.PressMouseButton();
        g_windowMgr.MoveToTop(g_windowMgr.GetWindow(to));
        game.screen.MoveMouseTo(toX, toY);
        game.screen.ReleaseMouseButton();
        const UIWindow* question = g_windowMgr.GetWindow(kItemDropCntWnd);
        // The question has to appear exactly when a count is given. A call without a count
        // therefore also checks that the game doesn't ask.
        ASSERT_EQ(question != nullptr && question->IsShown(), count != nullptr);
        if (count != nullptr) TypeCount(count);
    }
    // Separate from `Drag`, because one test lets packets arrive between the drop and the answer.
    void TypeCount(const char* count) {
        game.screen.Type(count);
        game.screen.PressKey(platform::kKeyEnter);
    }
    // Replaces the text in the text box at this position.
    void TypeInto(const UIWindow* window, int x, int y, const char* text) {
        game.screen.DoubleClick(window, x, y);
        game.screen.Type(text);
    }
    static bool IsOpen(int id) { return g_windowMgr.GetWindow(id) != nullptr; }
    static int CountHeld(int index) { return g_session.m_inventory.CountOf(index); }
    void Press(WindowId window, int id) { game.screen.Click(window, id); }
    // Returns an empty string if no such packet was sent. The packet is taken away, so a second
    // call shows whether the game has sent another one.
    std::string TakeSentPacket(int id) { return game.TakeSentPacket(id); }
    // The reference can't bind to a bare temporary writer, but it can to a chain such as
    // `PacketWriter(id).U32(7)`, because the chained calls return a reference.
    static std::string Bytes(PacketWriter& packet) { return GameScreen::Bytes(packet); }

    GameScreen game;
};

}  // namespace

TEST_F(Deals, BuyingFromTheGame) {
    game.Receive(PacketWriter(kTellDealOffered).U32(7));
    EXPECT_FALSE(CanActInWorld(game.Mode()));
    game.screen.PressKey(platform::kKeyEnter);
    // Enter chooses buying, which is 0 in the answer. The 7 is the id from the offer.
    EXPECT_EQ(TakeSentPacket(kAskDeal), Bytes(PacketWriter(kAskDeal).U32(7).U8(0)));
    PacketWriter goods(kTellGoods);
    // An item has two prices here, and the second one counts: a potion costs 45 and not 50.
    goods.U32(50).U32(45).U8(0).U16(kPotion).U32(400).U32(400).U8(5).U16(kKnife);
    game.Receive(goods);
    const auto names = game.screen.ReadTexts(g_windowMgr.GetWindow(kItemShopWnd));
    EXPECT_NE(std::ranges::find(names, " [3]"), names.end()) << "the number of the knife's slots is shown";
    // Two drags of the same item add up to one entry of five potions.
    Drag(kItemShopWnd, 0, 0, kItemPurchaseWnd, "3");
    Drag(kItemShopWnd, 0, 0, kItemPurchaseWnd, "2");
    Drag(kItemShopWnd, 0, 1, kItemPurchaseWnd);
    // Only one piece of equipment can be bought at a time.
    Drag(kItemShopWnd, 0, 1, kItemPurchaseWnd);
    Drag(kItemShopWnd, 0, 0, kItemPurchaseWnd, "20");
    // The list costs 625. Twenty more potions would cost 900 and exceed the 1000 zeny, and the
    // whole addition is refused instead of being cut down to what the player can pay.
    EXPECT_EQ(g_session.m_npcShop.bought.GetTotalPrice(), 5 * 45 + 400)
        << "20 more potions are too expensive";
    // One potion goes back, which leaves the four in the packet below.
    Drag(kItemPurchaseWnd, 0, 0, kItemShopWnd, "1");
    Press(kItemPurchaseWnd, kIdOk);
    EXPECT_EQ(TakeSentPacket(kAskBuy), Bytes(PacketWriter(kAskBuy).U16(4).U16(kPotion).U16(1).U16(kKnife)));
    EXPECT_FALSE(IsOpen(kItemShopWnd) || IsOpen(kItemPurchaseWnd) || !CanActInWorld(game.Mode()));
    game.Receive(PacketWriter(kTellBought).U8(0));
    EXPECT_EQ(g_session.m_zeny, 1000) << "the zeny change only when the server sends them";

    // The same goods open the shop again, this time to leave it with the keyboard. The player must
    // be able to act in the world afterwards, just as after a purchase.
    game.Receive(goods);
    game.screen.Wait(1000);
    // The first key press closes the window that describes the knife.
    for (int i = 0; i < 2; ++i) game.screen.PressKey(platform::kKeyEscape);
    EXPECT_FALSE(IsOpen(kItemShopWnd) || IsOpen(kItemPurchaseWnd) || !CanActInWorld(game.Mode()));
}

TEST_F(Deals, SellingToTheGame) {
    PacketWriter wanted(kTellWantedItems);
    // Each entry is an index followed by two prices. Nothing lies at index 77, so that entry is
    // dropped from the offer.
    wanted.U16(kAppleIndex).U32(10).U32(12).U16(kKnifeIndex).U32(90).U32(90).U16(77).U32(1).U32(1);
    game.Receive(wanted);
    ASSERT_EQ(g_session.m_npcShop.offered.Count(), 2) << "only items that the player has can be sold";
    // Unlike in buying, too large a number is cut down: 99 becomes the five apples that the player
    // has, and taking two back leaves three.
    Drag(kItemShopWnd, 0, 0, kItemSellWnd, "99");
    Drag(kItemShopWnd, 0, 0, kItemSellWnd);
    Drag(kItemSellWnd, 0, 0, kItemShopWnd, "2");
    EXPECT_EQ(g_session.m_npcShop.sold.CountOf(kAppleIndex), 3);
    Press(kItemSellWnd, kIdOk);
    EXPECT_EQ(TakeSentPacket(kAskSell),
              Bytes(PacketWriter(kAskSell).U16(kAppleIndex).U16(3).U16(kKnifeIndex).U16(1)));

    game.Receive(wanted);
    Drag(kItemShopWnd, 0, 1, kItemSellWnd);
    // The knife breaks before it is sold, and an expensive item gets its index. That item mustn't be sold
    // instead.
    game.Receive(PacketWriter(kTellItemRemovedV1).U16(kKnifeIndex).U16(1));
    // The potion arrives at the index of the knife that was just removed. The index alone would
    // still look valid, so the sale has to be checked against the item itself.
    game.Receive(PacketWriter(kTellItemGainedV1).U16(kKnifeIndex).U16(1).U16(kPotion).U8(1).Skip(14));
    Press(kItemSellWnd, kIdOk);
    EXPECT_EQ(TakeSentPacket(kAskSell), "");
    EXPECT_FALSE(IsOpen(kItemSellWnd));

    // If the player doesn't want to be asked for numbers, a double click moves the whole stack.
    game.Receive(wanted);
    g_session.m_options.sellsWholeStacks = true;
    // The point lies in the first cell, which holds the apples. The double click moves all five
    // without a question.
    game.screen.DoubleClick(g_windowMgr.GetWindow(kItemShopWnd), 56, 33);
    EXPECT_EQ(g_session.m_npcShop.sold.CountOf(kAppleIndex), 5);
    game.screen.DoubleClick(g_windowMgr.GetWindow(kItemSellWnd), 56, 33);
    // The sum is 0 only if the list is empty and nothing hangs on the mouse, so the second double
    // click must not begin a drag.
    EXPECT_EQ(g_session.m_npcShop.sold.Count() + g_drag.item.index, 0);
    // The option lives in the global session, so it is set back here.
    g_session.m_options.sellsWholeStacks = false;
    game.screen.PressKey(platform::kKeyEscape);
    EXPECT_FALSE(IsOpen(kItemShopWnd) || IsOpen(kItemSellWnd) || !CanActInWorld(game.Mode()));
}

TEST_F(Deals, BuyingForCash) {
    g_session.SetCharName("Ann");
    PacketWriter goods(kTellCashGoods);
    // The player has 500 cash points and 300 points of a second kind. A potion costs 350, so two
    // cost 700, more than the cash points cover.
    goods.U32(500).U32(300).U32(350).U32(350).U8(0).U16(kPotion);
    game.Receive(goods);
    Drag(kItemShopWnd, 0, 0, kItemPurchaseWnd, "2");
    Press(kItemPurchaseWnd, kIdOk);
    EXPECT_EQ(TakeSentPacket(kAskBuyForCash), "") << "the cash points alone aren't enough";
    const auto texts = game.screen.ReadTexts(g_windowMgr.GetWindow(kItemShopWnd));
    const std::string cash = FormatMsg(kTextCashOfAccount, "Ann", 500);
    EXPECT_NE(std::ranges::find(texts, cash), texts.end());
    const UIWindow* list = g_windowMgr.GetWindow(kItemPurchaseWnd);
    // With 250 points of the second kind, 450 cash points remain to be paid, which is within the
    // 500. The packet carries the 250, and the server gets no separate amount for the cash.
    TypeInto(list, 140, list->Height() - 33, "250");
    game.screen.answers = {kIdYes};
    Press(kItemPurchaseWnd, kIdOk);
    EXPECT_EQ(TakeSentPacket(kAskBuyForCash),
              Bytes(PacketWriter(kAskBuyForCash).U32(250).U16(1).U16(2).U16(kPotion)));
    game.CaptureChat();
    Press(kItemPurchaseWnd, kIdOk);
    EXPECT_EQ(TakeSentPacket(kAskBuyForCash), "") << "the request is sent only once";
    EXPECT_EQ(game.TakeChatLines(), std::string(MsgStr(kTextAnotherRequestUnderWay)) + "\n");
    // More points make it possible to add a third potion while the request for the first two is
    // still under way.
    g_session.m_cashPoints = 1000;
    Drag(kItemShopWnd, 0, 0, kItemPurchaseWnd, "1");
    // The response confirms the two requested potions, so just these leave the list. It also sets
    // both balances to 50, which is why another potion is refused below.
    game.Receive(PacketWriter(kTellCashBought).U32(50).U32(50).U16(0));
    EXPECT_EQ(g_session.m_npcShop.bought.GetTotalPrice(), 350)
        << "the item that was added later stays in the list";
    Drag(kItemShopWnd, 0, 0, kItemPurchaseWnd, "1");
    EXPECT_EQ(g_session.m_npcShop.bought.GetTotalPrice(), 350) << "the points don't suffice any more";

    g_session.m_cashPoints = 1000;
    game.screen.answers = {kIdYes};
    Press(kItemPurchaseWnd, kIdOk);
    EXPECT_NE(TakeSentPacket(kAskBuyForCash), "");
    // The windows close while the request is unanswered, and the shop then opens again with a new
    // list. The late response belongs to the old list and must not remove the potion from the new
    // one.
    Press(kItemPurchaseWnd, kIdCancel);
    game.Receive(goods);
    Drag(kItemShopWnd, 0, 0, kItemPurchaseWnd, "1");
    game.Receive(PacketWriter(kTellCashBought).U32(500).U32(300).U16(0));
    EXPECT_EQ(g_session.m_npcShop.bought.GetTotalPrice(), 350)
        << "the item that was added later stays in the list";
}

TEST_F(Deals, ConvertingItems) {
    constexpr int kOre = 990, kOreIndex = 7;
    g_session.m_inventory.Add(MakeItem(kOreIndex, kOre, 4, 3));
    // Opens the windows for converting, moves some ore over and prepares the Yes for the question
    // that follows OK. The ore lies in the first cell of the offer.
    const auto pick = [&](const char* count) {
        game.Receive(PacketWriter(kTellConversions).U32(1));
        Drag(kItemShopWnd2, 0, 0, kItemSellWnd2, count);
        game.screen.answers = {kIdYes};
    };
    // The game answers even when it can't convert: the second number, which counts the entries, is
    // 0 and no entries follow.
    const std::string refusal = Bytes(PacketWriter(kAskConvert).U32(1).U32(0));
    pick("3");
    Press(kItemSellWnd2, kIdOk);
    EXPECT_EQ(TakeSentPacket(kAskConvert),
              Bytes(PacketWriter(kAskConvert).U32(1).U32(1).U16(kOreIndex).U16(3)));
    EXPECT_FALSE(IsOpen(kItemShopWnd2) || IsOpen(kItemSellWnd2));

    // All four pieces are picked, but the server removes two before OK. The number must be
    // compared with the inventory at that moment and not with the one at the time of the drag.
    pick("4");
    game.Receive(PacketWriter(kTellItemRemovedV1).U16(kOreIndex).U16(2));
    Press(kItemSellWnd2, kIdOk);
    EXPECT_EQ(TakeSentPacket(kAskConvert), refusal) << "the player has too few pieces now";

    // Two pieces are left, so the number would be valid. The refusal comes from the trade that the
    // next line accepts.
    pick("2");
    Ask(kModeAnswerExchange, true);
    EXPECT_EQ(TakeSentPacket(kAskConvert), refusal) << "the player is trading";
}

TEST_F(Deals, StoringAndLoadingTheCart) {
    g_windowMgr.MakeWindow(kItemWnd);
    // Moved aside so that the cart doesn't cover the item window, which opens in its own place.
    g_windowMgr.MakeWindow(kMerchantItemWnd)->Move(300, 0);
    // This packet opens the storage window. The test doesn't make it, and the next drag needs it.
    game.Receive(PacketWriter(kTellStorageCounts).U16(1).U16(600));
    Drag(kItemWnd, 0, 0, kItemStoreWnd, "2");
    EXPECT_EQ(TakeSentPacket(kAskInventoryToStorage),
              Bytes(PacketWriter(kAskInventoryToStorage).U16(kAppleIndex).U32(2)));
    EXPECT_EQ(CountHeld(kAppleIndex), 5) << "the apples stay in the inventory until the server moves them";
    // These apples are still being moved.
    Drag(kItemWnd, 0, 0, kMerchantItemWnd);
    EXPECT_EQ(TakeSentPacket(kAskInventoryToCart), "");
    // This response ends the wait, and the same apples can then be moved again.
    game.Receive(PacketWriter(kTellCartRefused).U8(1));
    Drag(kItemWnd, 0, 0, kMerchantItemWnd, "5");
    EXPECT_EQ(TakeSentPacket(kAskInventoryToCart),
              Bytes(PacketWriter(kAskInventoryToCart).U16(kAppleIndex).U32(5)));
    // The move reaches the game as two packets, one that takes the apples from the inventory and
    // one that adds them to the cart. In the cart they have a new index, 1.
    game.Receive(PacketWriter(kTellItemRemovedV1).U16(kAppleIndex).U16(5));
    PacketWriter loaded(kTellCartAddedV2);
    loaded.U16(1).U32(5).U16(kApple).U8(0).U8(1);
    game.Receive(loaded);
    EXPECT_EQ(g_session.m_cart.items.CountOf(1), 5);

    // While the game asks the player how many items to move, another item gets the index of the dragged item.
    // This other item mustn't be moved.
    const UIWindow* cart = g_windowMgr.GetWindow(kMerchantItemWnd);
    // The drag is done by hand, because `Drag` would answer the question at once and leave no time
    // for the packets below.
    game.screen.MoveMouseTo(cart->X() + 50, cart->Y() + 30);
    game.screen.PressMouseButton();
    const UIWindow* store = g_windowMgr.GetWindow(kItemStoreWnd);
    game.screen.MoveMouseTo(store->X() + 100, store->Y() + 200);
    game.screen.ReleaseMouseButton();
    game.Receive(PacketWriter(kTellCartRemoved).U16(1).U32(5));
    game.Receive(PacketWriter(kTellCartAddedV2).U16(1).U32(1).U16(kKnife).U8(5).U8(1));
    // The question was asked about five apples. Index 1 now holds a knife, so the answer must send
    // nothing.
    TypeCount("5");
    EXPECT_EQ(TakeSentPacket(kAskCartToStorage), "");

    // Closing asks the server first, and the test expects the window to be gone once the server
    // has confirmed it.
    Press(kItemStoreWnd, kIdClose);
    EXPECT_NE(TakeSentPacket(kAskCloseStorage), "");
    game.Receive(PacketWriter(kTellStorageClosed).Skip(0));
    EXPECT_FALSE(IsOpen(kItemStoreWnd));
}

TEST_F(Deals, TradingWithAnotherPlayer) {
    // Sends a request for a trade under the given name. The id stays the same, so the two requests
    // in a pass can differ only in the name.
    const auto ask = [&](const char* name) {
        game.Receive(PacketWriter(kTellExchangeAskedV2).FixedText(name, 24).U32(kHazel).U16(12));
    };
    // The player is about to accept a trade when somebody else asks for one. The click mustn't accept a
    // request that the player hasn't read.
    const std::string yes = Bytes(PacketWriter(kAskAnswerExchange).U8(3));
    // In the first pass Rowan asks just before the click, and nothing may be sent. In the second
    // pass Hazel merely asks again, which must not hold up the answer to a request that has been
    // on the screen for a while.
    for (const auto& [other, answer] : {std::pair{"Rowan", std::string()}, {"Hazel", yes}}) {
        ask("Hazel");
        game.screen.Wait(600);
        const UIWindow* const ok = game.screen.FindControl(kExchangeAcceptWnd, kIdOk);
        int x = ok->Width() / 2, y = ok->Height() / 2;
        ok->GetGlobalCoor(x, y);
        // The mouse is already in place when the second request arrives, so the click follows it
        // without delay.
        game.screen.MoveMouseTo(x, y);
        ask(other);
        game.screen.PressMouseButton();
        game.screen.ReleaseMouseButton();
        EXPECT_EQ(TakeSentPacket(kAskAnswerExchange), answer) << other;
    }
    EXPECT_EQ(game.Mode().m_trade.exchangePartnerName, "Hazel");
    // The 3 is the same value that accepts a request above. This packet opens the trade window.
    const auto open = [&] { game.Receive(PacketWriter(kTellExchangeAnswerV2).U8(3).U32(kHazel).U16(12)); };
    // Offers three apples and checks the packet. The server's response isn't part of it, so a test
    // can also act while the offer is still pending.
    const auto offerApples = [&] {
        g_windowMgr.MakeWindow(kItemWnd)->Move(0, 300);
        Drag(kItemWnd, 0, 0, kExchangeWnd, "3");
        EXPECT_EQ(TakeSentPacket(kAskAddToExchange),
                  Bytes(PacketWriter(kAskAddToExchange).U16(kAppleIndex).U32(3)));
    };
    open();
    offerApples();
    game.screen.Click(kExchangeWnd, kIdOk);
    EXPECT_EQ(TakeSentPacket(kAskLockExchange), "")
        << "the offer can't be locked before all responses have arrived";
    // The 0 means that the offer is accepted. Only now do the apples leave the inventory: 5 - 3 =
    // 2.
    game.Receive(PacketWriter(kTellExchangeAdded).U16(kAppleIndex).U8(0));
    EXPECT_EQ(CountHeld(kAppleIndex), 2);
    // Sets the offered zeny to 400 and takes the same amount from the purse, as if the server had
    // accepted it. The purse holds 600 until the trade is cancelled.
    g_session.m_zeny -= g_session.m_exchange.myZeny = 400;
    game.Receive(PacketWriter(kTellExchangeCancelled).Skip(0));
    EXPECT_EQ(std::pair(CountHeld(kAppleIndex), g_session.m_zeny), std::pair(5, 1000))
        << "cancelling returns the offer";

    open();
    offerApples();
    game.Receive(PacketWriter(kTellExchangeAdded).U16(kAppleIndex).U8(0));
    TypeInto(g_windowMgr.GetWindow(kExchangeWnd), 190, 338, "5000");
    Press(kExchangeWnd, kIdOk);
    // Zeny is offered with the same packet as items, under the index 0. The typed 5000 is cut down
    // to the 1000 in the purse.
    EXPECT_EQ(TakeSentPacket(kAskAddToExchange), Bytes(PacketWriter(kAskAddToExchange).U16(0).U32(1000)))
        << "the player can't offer more zeny than they have";
    EXPECT_EQ(TakeSentPacket(kAskLockExchange), "")
        << "the offer isn't locked until the server accepts the zeny";
    game.Receive(PacketWriter(kTellExchangeAdded).U16(0).U8(0));
    // The press on OK is remembered. The lock follows by itself as soon as the zeny is accepted,
    // without a second click.
    EXPECT_NE(TakeSentPacket(kAskLockExchange), "");
    EXPECT_EQ(std::pair(g_session.m_zeny, g_session.m_exchange.myZeny), std::pair(0, 1000));
    // The two sides lock one after the other, told apart by 0 and 1. The button for the trade
    // itself must not exist after the first lock, and it is pressed further down after both.
    game.Receive(PacketWriter(kTellExchangeLocked).U8(0));
    EXPECT_EQ(UIScreen::FindControl(kExchangeWnd, UIExchangeWnd::kIdTrade), nullptr);
    game.Receive(PacketWriter(kTellExchangeLocked).U8(1));
    const auto offered = game.screen.ReadTexts(g_windowMgr.GetWindow(kExchangeWnd));
    game.Receive(PacketWriter(kTellPartnerAgrees).Skip(0));
    EXPECT_EQ(game.screen.ReadTexts(g_windowMgr.GetWindow(kExchangeWnd)), offered)
        << "the player's own offer stays visible";
    Press(kExchangeWnd, UIExchangeWnd::kIdTrade);
    EXPECT_NE(TakeSentPacket(kAskConcludeExchange), "");
    // The end of the trade and the changes of the inventory may arrive in any order.
    game.Receive(PacketWriter(kTellItemRemovedV1).U16(kAppleIndex).U16(3));
    game.Receive(PacketWriter(kTellExchangeEnded).U8(0));
    game.Receive(PacketWriter(kTellLongPlayerValue).U16(kValueZeny).U32(0));
    EXPECT_EQ(std::pair(CountHeld(kAppleIndex), g_session.m_zeny), std::pair(2, 0));
    EXPECT_FALSE(IsOpen(kExchangeWnd));

    // If there is only one piece, the game doesn't ask for the number.
    game.Receive(PacketWriter(kTellItemRemovedV1).U16(kAppleIndex).U16(1));
    open();
    Drag(kItemWnd, 0, 0, kExchangeWnd);
    EXPECT_EQ(TakeSentPacket(kAskAddToExchange),
              Bytes(PacketWriter(kAskAddToExchange).U16(kAppleIndex).U32(1)));
}

// The trade window has a text box of its own. After the player has typed an amount there, Enter
// must still lead to the chat, which the second line of the loop checks.
TEST_F(Deals, TalkingWhileTrading) {
    g_windowMgr.MakeWindow(kNewChatWnd);
    game.Receive(PacketWriter(kTellExchangeAnswerV2).U8(3).U32(kHazel).U16(12));
    for (const char* line : {"How much?", "Too much"}) {
        game.screen.PressKey(platform::kKeyEnter);
        game.screen.Type(line);
        game.screen.PressKey(platform::kKeyEnter);
        EXPECT_NE(TakeSentPacket(kAskSay), "") << line;
        TypeInto(g_windowMgr.GetWindow(kExchangeWnd), 190, 338, "5");
    }
}

TEST_F(Deals, InterruptedByMapChange) {
    game.Receive(PacketWriter(kTellExchangeAnswerV2).U8(3).U32(kHazel).U16(12));
    g_windowMgr.MakeWindow(kItemWnd)->Move(0, 300);
    // Three apples are put into the trade and accepted, so the inventory holds two when the map
    // changes. The shop opened below must be closed by the same call.
    Drag(kItemWnd, 0, 0, kExchangeWnd, "3");
    game.Receive(PacketWriter(kTellExchangeAdded).U16(kAppleIndex).U8(0));
    PacketWriter goods(kTellShopGoodsV2);
    goods.U32(kHazel).U32(5).U32(10).U16(9).U16(9).U8(0).U16(kApple).U8(1).Skip(10);
    game.Receive(goods);
    // `ResetMap` is called after a lost connection and after a warp.
    ResetMap(game.Mode());
    EXPECT_FALSE(IsOpen(kExchangeWnd) || IsOpen(kMerchantItemShopWnd) || !CanActInWorld(game.Mode()));
    PacketWriter bag(kTellStacksV1);
    // The server sends the inventory anew, with five apples. If the old offer of three were still
    // remembered, it could be mixed up with the new stack or absorb the removal below. The result
    // must be 5 - 1 = 4.
    game.Receive(bag.U16(kAppleIndex).U16(kApple).U8(0).U8(1).U16(5).U16(0));
    game.Receive(PacketWriter(kTellItemRemovedV1).U16(kAppleIndex).U16(1));
    EXPECT_EQ(CountHeld(kAppleIndex), 4) << "the old offer doesn't return to the new list";
}

TEST_F(Deals, OpeningAShop) {
    g_session.m_cart.items.Assign({MakeItem(1, kApple, 8), MakeItem(2, kKnife, 1, 5)});
    // The server grants 20 slots, but the shop uses no more than 13.
    game.Receive(PacketWriter(kTellMayOpenShop).U16(20));
    EXPECT_EQ(g_session.m_ownShop.slots, 13);
    // The name is typed without a click, so the form must open with its text box ready for input.
    // The prices below are typed in the same way after each drop.
    game.screen.Type("Apples");
    Drag(kMerchantMirrorItemWnd, 0, 0, kMerchantShopMakeWnd, "6");
    game.screen.Type("10");
    // Two of the eight apples are still in the first cell, so the knife is in the second.
    Drag(kMerchantMirrorItemWnd, 1, 0, kMerchantShopMakeWnd);
    game.screen.Type("500,000,000");
    // The apples are taken back. The knife moves up and keeps its price.
    Drag(kMerchantShopMakeWnd, 0, 0, kMerchantMirrorItemWnd, "6");
    Drag(kMerchantMirrorItemWnd, 0, 0, kMerchantShopMakeWnd, "4");
    game.screen.Type("12");
    game.CaptureChat();
    game.screen.answers = {kIdYes};  // Confirms the question about the high price.
    Press(kMerchantShopMakeWnd, kIdOk);
    PacketWriter shop(kAskOpenShop);
    // The entries follow the order in the form, each with index, count and price. The knife is
    // first since the apples were taken back, and the apples, added again, come second with their
    // new price of 12.
    shop.FixedText("Apples", 80).U8(1).U16(2).U16(1).U32(500000000).U16(1).U16(4).U32(12);
    EXPECT_EQ(TakeSentPacket(kAskOpenShop), Bytes(shop));
    EXPECT_NE(game.TakeChatLines().find("Knife [3]  :  500,000,000  Zeny"), std::string::npos);
    Press(kMerchantShopMakeWnd, kIdOk);
    EXPECT_EQ(TakeSentPacket(kAskOpenShop), "") << "the request is sent only once";
    const auto texts = game.screen.ReadTexts(g_windowMgr.GetWindow(kMerchantShopMakeWnd));
    EXPECT_NE(std::ranges::find(texts, "500,000,000"), texts.end())
        << "the form stays until the server responds";
    EXPECT_NE(std::ranges::find(texts, " [3]"), texts.end()) << "the number of the knife's slots is shown";

    PacketWriter opened(kTellOwnShop);
    // The server's list decides what the open shop contains. Here it has only the four apples, so
    // selling 3 and then 1 empties the shop.
    opened.U32(GameScreen::kMe).U32(12).U16(4).U16(1).U8(0).U16(kApple).U8(1).Skip(10);
    game.Receive(opened);
    EXPECT_TRUE(IsOpen(kMerchantItemMyShopWnd) && !IsOpen(kMerchantShopMakeWnd));
    Ask(kModeAnswerExchange, true);
    EXPECT_FALSE(CanActInWorld(game.Mode())) << "a response about a trade doesn't end the shop";
    game.Receive(PacketWriter(kTellSoldInShop).U16(1).U16(3));
    EXPECT_EQ(g_session.m_ownShop.offered.At(0)->count, 1);
    game.Receive(PacketWriter(kTellSoldInShop).U16(1).U16(1));
    // The game asks for the closing by itself after the last piece, without any input from the
    // player.
    EXPECT_NE(TakeSentPacket(kAskCloseShop), "") << "the shop closes when everything is sold";
    EXPECT_FALSE(IsOpen(kMerchantItemMyShopWnd) || !CanActInWorld(game.Mode()));
}

TEST_F(Deals, EveryPriceOfAFullShopCanBeTyped) {
    // As many as a shop can hold, one slot for each knife.
    constexpr int kGoods = 13;
    PacketWriter shop(kAskOpenShop);
    shop.FixedText("Knives", 80).U8(1);
    // Builds the expected packet along with the cart. Prices run from 101 to 113, so a price typed
    // into the wrong row would show up in the comparison.
    for (int i = 1; i <= kGoods; ++i) {
        g_session.m_cart.items.Add(MakeItem(i, kKnife, 1, 5));
        shop.U16(i).U16(1).U32(100 + i);
    }
    game.Receive(PacketWriter(kTellMayOpenShop).U16(kGoods));
    game.screen.Type("Knives");
    for (int i = 1; i <= kGoods; ++i) {
        // The first cell is right every time, because the remaining knives move up. No text box is
        // clicked, so the newest row has to receive the typing, down to the thirteenth.
        Drag(kMerchantMirrorItemWnd, 0, 0, kMerchantShopMakeWnd);
        game.screen.Type(std::to_string(100 + i));
    }
    Press(kMerchantShopMakeWnd, kIdOk);
    EXPECT_EQ(TakeSentPacket(kAskOpenShop), Bytes(shop));
}

TEST_F(Deals, AShopSellsOnlyWhatIsStillInTheCart) {
    g_session.m_cart.items.Assign({MakeItem(1, kApple, 8), MakeItem(2, kKnife, 1, 5)});
    game.Receive(PacketWriter(kTellMayOpenShop).U16(3));
    game.screen.Type("Cheap");
    // The knife is dragged first and gets the upper row, so the price 1 typed below belongs to it
    // and not to the apples.
    Drag(kMerchantMirrorItemWnd, 1, 0, kMerchantShopMakeWnd);
    Drag(kMerchantMirrorItemWnd, 0, 0, kMerchantShopMakeWnd, "8");
    TypeInto(g_windowMgr.GetWindow(kMerchantShopMakeWnd), 210, 62, "1");
    game.Receive(PacketWriter(kTellCartRemoved).U16(2).U32(1));
    // A potion takes the index of the knife in the cart. It must neither be sold in the knife's
    // place nor get the knife's price.
    game.Receive(PacketWriter(kTellCartAddedV2).U16(2).U32(1).U16(kPotion).Skip(12));
    Press(kMerchantShopMakeWnd, kIdOk);
    EXPECT_EQ(TakeSentPacket(kAskOpenShop), "") << "another item has the index of the knife now";
    EXPECT_EQ(g_session.m_ownShop.goods.Find(2)->GetItemId(), kPotion);
    // The knife's row is gone and the apples have moved up, so the same position now holds their
    // price.
    TypeInto(g_windowMgr.GetWindow(kMerchantShopMakeWnd), 210, 62, "5");
    Press(kMerchantShopMakeWnd, kIdOk);
    PacketWriter shop(kAskOpenShop);
    EXPECT_EQ(TakeSentPacket(kAskOpenShop), Bytes(shop.FixedText("Cheap", 80).U8(1).U16(1).U16(8).U32(5)));
}

TEST_F(Deals, BuyingInAShop) {
    // Shows a shop with apples at index 9. The owner and the 5 after it come back in the request
    // to buy, which ties the request to this shop.
    const auto shopOf = [&](int owner, int price, int count) {
        PacketWriter goods(kTellShopGoodsV2);
        goods.U32(owner).U32(5).U32(price).U16(count).U16(9).U8(0).U16(kApple).U8(1).Skip(10);
        game.Receive(goods);
    };
    Ask(kModeVisitShop, kHazel);
    Ask(kModeVisitBuyingStore, kHazel);
    EXPECT_TRUE(!TakeSentPacket(kAskVisitShop).empty() && TakeSentPacket(kAskVisitBuyingStore).empty())
        << "only one shop can be visited at a time";
    shopOf(kHazel, 100, 4);
    Drag(kMerchantItemShopWnd, 0, 0, kMerchantItemPurchaseWnd, "9");
    EXPECT_EQ(g_session.m_visitedShop.picked.GetTotalPrice(), 400)
        << "the player can't buy more than the shop has";
    // Another shop arrives while four apples are picked in the first. They must not be carried
    // over, because the index is the same but the price isn't.
    shopOf(7, 300, 9);
    EXPECT_EQ(g_session.m_visitedShop.picked.Count(), 0) << "the list is empty in another shop";
    // Three apples cost 900 of the 1000 zeny. A fourth would make it 1200, so it is refused with a
    // message.
    Drag(kMerchantItemShopWnd, 0, 0, kMerchantItemPurchaseWnd, "3");
    game.CaptureChat();
    Drag(kMerchantItemShopWnd, 0, 0, kMerchantItemPurchaseWnd, "1");
    EXPECT_EQ(game.TakeChatLines(), MsgStr(kTextNotEnoughMoney) + std::string("\n"));
    // Taking pieces back and picking them again must end with one entry of three, as the packet
    // below shows.
    Drag(kMerchantItemPurchaseWnd, 0, 0, kMerchantItemShopWnd, "2");
    Drag(kMerchantItemShopWnd, 0, 0, kMerchantItemPurchaseWnd, "2");
    Press(kMerchantItemPurchaseWnd, kIdOk);
    EXPECT_EQ(TakeSentPacket(kAskBuyFromShop),
              Bytes(PacketWriter(kAskBuyFromShop).U32(7).U32(5).U16(3).U16(9)));
    EXPECT_FALSE(IsOpen(kMerchantItemShopWnd) || IsOpen(kMerchantItemPurchaseWnd));
    // Another player has bought the last pieces.
    game.Receive(PacketWriter(kTellPurchaseFailed).U16(9).U16(1).U8(4));
    // The zeny weren't deducted when the request was sent, so a failed purchase has nothing to
    // give back.
    EXPECT_EQ(g_session.m_zeny, 1000);
}

TEST_F(Deals, BuyingStores) {
    // Only items in this table can be wanted by a store, so it has to be loaded before the form
    // opens. The apples are then in the first cell.
    game.screen.Folder().Write("BuyingStoreItemList.txt", "501#\r\n");
    LoadBuyingStoreItems();
    game.Receive(PacketWriter(kTellMayOpenBuyingStore).U8(3));
    const UIWindow* form = g_windowMgr.GetWindow(kBuyingStoreMakeWnd);
    game.screen.Type("Apples wanted");
    // No question appears here, because the number of pieces is typed into the form. The price box
    // is the one that is ready after the drop.
    Drag(kBuyingStoreMirrorWnd, 0, 0, kBuyingStoreMakeWnd);
    game.screen.Type("10");
    Press(kBuyingStoreMakeWnd, kIdOk);
    EXPECT_EQ(TakeSentPacket(kAskOpenBuyingStore), "") << "the number of pieces is missing";
    TypeInto(form, form->Width() - 165, 62, "20");
    // This is the most that the store will spend. It may be less than the full order, which would
    // cost 20 * 10 = 200.
    TypeInto(form, 100, form->Height() - 12, "150");
    Press(kBuyingStoreMakeWnd, kIdOk);
    PacketWriter store(kAskOpenBuyingStore);
    store.U32(150).U8(1).FixedText("Apples wanted", 80).U16(kApple).U16(20).U32(10);
    EXPECT_EQ(TakeSentPacket(kAskOpenBuyingStore), Bytes(store));
    Press(kBuyingStoreMakeWnd, kIdOk);
    EXPECT_EQ(TakeSentPacket(kAskOpenBuyingStore), "") << "the request is sent only once";
    game.CaptureChat();
    game.Receive(
        PacketWriter(kTellOwnBuyingStore).U32(GameScreen::kMe).U32(150).U32(10).U16(20).U8(0).U16(kApple));
    EXPECT_NE(game.TakeChatLines().find("Apple"), std::string::npos) << "the chat shows what the store buys";
    EXPECT_FALSE(IsOpen(kBuyingStoreMakeWnd) || IsOpen(kBuyingStoreMirrorWnd));
    // Fifteen apples at 10 zeny use up the whole 150, although the store wanted twenty.
    game.Receive(PacketWriter(kTellBoughtInStore).U16(kApple).U16(15).U32(0));
    game.Receive(PacketWriter(kTellBuyingStoreClosed).U16(3));
    EXPECT_FALSE(IsOpen(kBuyingStoreMyShopWnd) || !CanActInWorld(game.Mode()));

    // Another player's buying store takes only as many pieces as it still wants and can pay for.
    game.Receive(
        PacketWriter(kTellBuyingStoreWants).U32(kHazel).U32(5).U32(25).U32(10).U16(4).U8(0).U16(kApple));
    Drag(kBuyingStoreSellMirrorWnd, 0, 0, kBuyingStoreSellWnd, "5");
    EXPECT_EQ(g_session.m_visitedShop.picked.GetTotalPrice(), 40);
    Press(kBuyingStoreSellWnd, kIdOk);
    EXPECT_EQ(TakeSentPacket(kAskSellToBuyingStore), "") << "the store doesn't have enough zeny left";
    Drag(kBuyingStoreSellWnd, 0, 0, kBuyingStoreSellMirrorWnd, "2");
    // Of the five apples one was left and two came back. Two stay picked, and their 20 zeny are
    // within the 25.
    EXPECT_EQ(g_session.m_visitedShop.goods.CountOf(kAppleIndex), 3);
    Press(kBuyingStoreSellWnd, kIdOk);
    PacketWriter sale(kAskSellToBuyingStore);
    sale.U32(kHazel).U32(5).U16(kAppleIndex).U16(kApple).U16(2);
    EXPECT_EQ(TakeSentPacket(kAskSellToBuyingStore), Bytes(sale));
    // The sold apples leave the inventory only with this packet: 5 - 2 = 3.
    game.Receive(PacketWriter(kTellSoldToStore).U16(kAppleIndex).U16(2).U32(10));
    EXPECT_EQ(CountHeld(kAppleIndex), 3);
}
