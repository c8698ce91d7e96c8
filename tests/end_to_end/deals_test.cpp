// A new player makes all kinds of trades on the meadow: with the merchant, the innkeeper and other players,
// and in a shop of their own.
#include <gtest/gtest.h>

#include <algorithm>

#include "render/mouse.h"
#include "sample/content_ids.h"
#include "session/actor_options.h"
#include "session/character/player_state.h"
#include "session/items/cart.h"
#include "session/items/item_list.h"
#include "session/items/storage.h"
#include "session/session.h"
#include "session/trade/exchange.h"
#include "session/trade/shops.h"
#include "shell/mode_mgr.h"
#include "shell/packet_writer.h"
#include "tests/end_to_end/player.h"
#include "tests/support/inventory_item.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "windows/items/item_base_wnd.h"

namespace {

// Rows in the menu of the guide.
enum { kLendCart = 1, kOpenShop = 2 };
// kBuy and kSell are buttons of kChooseSellBuyWnd, and kTrade is a button of kExchangeWnd.
constexpr int kBuy = 168, kSell = 167, kTrade = 174;

// An item that the player doesn't have counts as 0, which the cancelled trade below relies on.
int Count(int itemId) { return GetInventoryItem(itemId).count; }
bool IsOpen(int id) { return g_windowMgr.GetWindow(id) != nullptr; }
// Only sends the request. The caller has to wait for the window that the NPC opens.
void TalkTo(int npcId) { PacketWriter(kAskContact).U32(npcId).U8(1).Send(); }

// Drags an item to the centre of another window.
void Drag(Player& player, int from, int itemId, int to) {
    auto* const source = g_windowMgr.GetWindow<UIItemBaseWnd>(from);
    const UIWindow* target = g_windowMgr.GetWindow(to);
    // ASSERT_TRUE returns from Drag alone and not from the test that calls it. It also needs a
    // plain void function, because a coroutine can't contain its return statement.
    ASSERT_TRUE(source != nullptr && target != nullptr) << from << " to " << to;
    source->OnProcess();  // A window that has just opened gets its list of items in its first frame.
    const auto& items = source->GetItems();
    // itemName holds the item id as text, hence the conversion. The item has to be in the list:
    // otherwise place is the number of items, which points behind the last one.
    const auto place = static_cast<int>(
        std::ranges::find(items, std::to_string(itemId), &ItemInfo::itemName) - items.begin());
    constexpr int kCell = UIItemBaseWnd::kCell;
    const bool isGrid = from == kItemWnd || from == kMerchantItemWnd || from == kMerchantMirrorItemWnd;
    const int column = isGrid ? place % 7 : 0, row = isGrid ? place / 7 : place;
    // Otherwise this press and an earlier one at the same position could count as a double click.
    g_mouse.ClearButtons();
    // The start is relative to the source window, while the end includes the position of the
    // target. Half a cell is added to press in the middle of the item.
    player.Drag(from, UIItemBaseWnd::kGridLeft + column * kCell + kCell / 2,
                UIItemBaseWnd::kGridTop + row * kCell + kCell / 2, target->X() + target->Width() / 2,
                target->Y() + target->Height() / 2);
}
void TypeCount(Player& player, const char* count) {
    player.Type(count);
    player.PressKey(platform::kKeyEnter);
}
// The window can exist while it is hidden, so finding it isn't enough to start typing.
bool IsAskedForCount() {
    const UIWindow* question = g_windowMgr.GetWindow(kItemDropCntWnd);
    return question != nullptr && question->IsShown();
}

// The steps share one inventory and one purse, so each expected number builds on the steps before
// it. The apples go 12, 8, 7, 4, 1, 0, 1, 11. Changing one step means recalculating the later
// ones.
PlayTask TradeWithEverybody(Player& player) {
    co_await LogIn(player, "trader");
    co_await player.WaitUntil([] { return Count(kApple) == 12; });
    EXPECT_EQ(g_session.m_zeny, 1000);

    // --- The merchant: buying a tonic and selling apples
    TalkTo(kTrader);
    co_await player.WaitForWindow(kChooseSellBuyWnd);
    player.TakeScreenshot("40-merchant");
    player.Click(kChooseSellBuyWnd, kBuy);
    co_await player.WaitForWindow(kItemPurchaseWnd);
    Drag(player, kItemShopWnd, kTonic, kItemPurchaseWnd);
    co_await player.WaitUntil(IsAskedForCount);
    TypeCount(player, "2");
    // So far the tonics are only picked. Money and items change after the click on OK.
    co_await player.WaitUntil([] { return g_session.m_npcShop.bought.Count() == 1; });
    player.TakeScreenshot("41-buying");
    // Read before the purchase is confirmed, since the new weight is compared with it.
    const int weight = g_session.m_status.weight;
    player.Click(kItemPurchaseWnd, kIdOk);
    // Two tonics cost 100 zeny, so 1000 becomes 900, and the player had 5 tonics before. Count,
    // money and weight are awaited together because they needn't change in the same frame.
    co_await player.WaitUntil(
        [=] { return Count(kTonic) == 7 && g_session.m_zeny == 900 && g_session.m_status.weight > weight; });
    TalkTo(kTrader);
    co_await player.WaitForWindow(kChooseSellBuyWnd);
    player.Click(kChooseSellBuyWnd, kSell);
    co_await player.WaitForWindow(kItemSellWnd);
    Drag(player, kItemShopWnd, kApple, kItemSellWnd);
    co_await player.WaitUntil(IsAskedForCount);
    TypeCount(player, "4");
    co_await player.WaitUntil([] { return g_session.m_npcShop.sold.Count() == 1; });
    player.TakeScreenshot("42-selling");
    player.Click(kItemSellWnd, kIdOk);
    // Four apples bring 28 zeny, 7 for each: 900 + 28 = 928.
    co_await player.WaitUntil([] { return Count(kApple) == 8 && g_session.m_zeny == 928; });

    // --- A trade with the neighbour, who always offers an apple
    g_windowMgr.MakeWindow(kItemWnd)->Move(0, 450);
    Ask(kModeAskExchange, kNeighbour);
    co_await player.WaitForWindow(kExchangeWnd);
    Drag(player, kItemWnd, kApple, kExchangeWnd);
    co_await player.WaitUntil(IsAskedForCount);
    TypeCount(player, "2");
    co_await player.WaitUntil([] { return g_session.m_exchange.mine.Count() == 1; });
    player.TakeScreenshot("44-offer");
    player.Click(kExchangeWnd, kIdOk);
    // The trade button is clicked only when the neighbour's offer has arrived, after the player
    // has confirmed their own.
    co_await player.WaitUntil([] { return g_session.m_exchange.others.Count() == 1; });
    player.TakeScreenshot("44-trade");
    co_await player.WaitForActions();
    player.Click(kExchangeWnd, kTrade);
    // Two apples are given and one is received: 8 - 2 + 1 = 7.
    co_await player.WaitUntil([] { return !IsOpen(kExchangeWnd) && Count(kApple) == 7; });
    EXPECT_EQ(g_session.m_zeny, 928);

    // --- The storage, and a cart that the guide lends to the player
    ChooseNpcAnswer(kGuide, kLendCart);
    // The key below opens the window of the cart, so the player has to have the cart first.
    co_await player.WaitUntil([] { return HasCart(g_session.m_playerOption); });
    player.PressKeyWith(platform::kKeyAlt, 'W');
    co_await player.WaitForWindow(kMerchantItemWnd);
    // Drag drops at the centre of the target on the screen, so the windows are moved apart to keep
    // that point free.
    g_windowMgr.GetWindow(kMerchantItemWnd)->Move(0, 120);
    TalkTo(kInnkeeper);
    co_await player.WaitForWindow(kChooseWnd);
    player.PressKey(platform::kKeyEnter);  // Chooses "Keep my things", the first row of the menu.
    co_await player.WaitForWindow(kItemStoreWnd);
    Drag(player, kItemWnd, kApple, kItemStoreWnd);
    co_await player.WaitUntil(IsAskedForCount);
    TypeCount(player, "3");
    // Three of the 7 apples go into the storage as a single entry, which leaves 4.
    co_await player.WaitUntil([] { return Count(kApple) == 4 && g_session.m_storage.items.Count() == 1; });
    Drag(player, kItemWnd, kApple, kMerchantItemWnd);
    co_await player.WaitUntil(IsAskedForCount);
    TypeCount(player, "3");
    // The three apples in the cart are the stock that the player's own shop offers at the end.
    co_await player.WaitUntil([] { return Count(kApple) == 1 && g_session.m_cart.items.Count() == 1; });
    player.TakeScreenshot("43-storage");
    player.Click(kItemStoreWnd, kIdClose);
    co_await player.WaitUntil([] { return !IsOpen(kItemStoreWnd); });

    // --- A trade that the player cancels
    Ask(kModeAskExchange, kNeighbour);
    co_await player.WaitForWindow(kExchangeWnd);
    Drag(player, kItemWnd, kApple, kExchangeWnd);
    // Nobody asks for a count here, because only one apple is left. An offered item leaves the
    // inventory at once, before the trade is completed.
    co_await player.WaitUntil([] { return Count(kApple) == 0; });
    player.Click(kExchangeWnd, kIdCancel);
    // Cancelling has to give the offered apple back, so the count returns to 1.
    co_await player.WaitUntil([] { return !IsOpen(kExchangeWnd) && Count(kApple) == 1; });

    // --- Buying apples in the shop of another player
    Ask(kModeVisitShop, kShopKeeper);
    co_await player.WaitForWindow(kMerchantItemPurchaseWnd);
    Drag(player, kMerchantItemShopWnd, kApple, kMerchantItemPurchaseWnd);
    co_await player.WaitUntil(IsAskedForCount);
    TypeCount(player, "10");
    co_await player.WaitUntil([] { return g_session.m_visitedShop.picked.Count() == 1; });
    player.TakeScreenshot("45-visit");
    player.Click(kMerchantItemPurchaseWnd, kIdOk);
    // Ten apples at 12 zeny each cost 120: 928 - 120 = 808, and 1 + 10 = 11 apples.
    co_await player.WaitUntil([] { return Count(kApple) == 11 && g_session.m_zeny == 808; });

    // --- The player's own shop, which sells the apples from the cart
    g_windowMgr.DeleteWindow(kItemWnd);
    g_windowMgr.DeleteWindow(kMerchantItemWnd);
    ChooseNpcAnswer(kGuide, kOpenShop);
    co_await player.WaitForWindow(kMerchantShopMakeWnd);
    // Typed without a click, so the field for the shop's name has to have the focus when the
    // window opens.
    player.Type("Apples");
    // The source shows the contents of the cart, not the inventory, where the player still has 11
    // apples.
    Drag(player, kMerchantMirrorItemWnd, kApple, kMerchantShopMakeWnd);
    co_await player.WaitUntil(IsAskedForCount);
    TypeCount(player, "3");
    co_await player.WaitUntil([] { return g_session.m_ownShop.setUp.Count() == 1; });
    // After the count has been entered, typing goes to the price of the new item.
    player.Type("25");
    player.TakeScreenshot("46-own-shop");
    player.Click(kMerchantShopMakeWnd, kIdOk);
    co_await player.WaitForWindow(kMerchantItemMyShopWnd);
    // The window of the open shop has to be there first, since At(0) is used without checking that
    // anything is offered. price2 has to be the price typed above.
    EXPECT_EQ(g_session.m_ownShop.offered.At(0)->price2, 25);
    player.TakeScreenshot("47-open");
    player.Click(kMerchantItemMyShopWnd, kIdClose);
    co_await player.WaitUntil([] { return !IsOpen(kMerchantItemMyShopWnd); });
}

}  // namespace

TEST(Deals, BuySellTradeAndStoreItems) { Player().Play(TradeWithEverybody); }
