// A new player uses the services of the smith and of the postman on the meadow.
#include <gtest/gtest.h>

#include <algorithm>

#include "sample/content_ids.h"
#include "session/items/item_list.h"
#include "session/post/auctions.h"
#include "session/post/mail.h"
#include "session/session.h"
#include "session/trade/shop_search.h"
#include "shell/mode_mgr.h"
#include "shell/packet_writer.h"
#include "tests/end_to_end/player.h"
#include "tests/support/inventory_item.h"
#include "ui/drag_record.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "windows/post/auction_wnd.h"

namespace {

// Returns a copy, so a condition must call this again in each frame to see a change. The tests
// read a count of 0 as "not in the inventory".
ItemInfo GetItem(int itemId) { return GetInventoryItem(itemId); }
bool IsOpen(int id) { return g_windowMgr.GetWindow(id) != nullptr; }
// Drops one piece at a fixed point of the window without moving the mouse. The window must be
// open. This happens at once and doesn't join the queue of clicks and keys, so a caller whose
// earlier clicks matter must wait for them first.
void DropItemInto(int windowId, int itemId) {
    SetDragItem(kDragInventory, GetItem(itemId), 1);
    g_windowMgr.GetWindow(windowId)->DragAndDrop(50, 50, g_drag);
}

// The 12 apples show that the inventory has arrived, so the steps that follow can look up items.
PlayTask LogInWithApples(Player& player, const char* name) {
    co_await LogIn(player, name);
    co_await player.WaitUntil([] { return GetItem(kApple).count == 12; });
}

PlayTask UseSmith(Player& player) {
    co_await LogInWithApples(player, "apprentice");

    PacketWriter(kAskContact).U32(kSmith).U8(1).Send();
    co_await player.WaitForWindow(kChooseWnd);
    player.TakeScreenshot("60-smith");
    player.PressKey(platform::kKeyEnter);  // Chooses "What have I found?".
    co_await player.WaitForWindow(kItemIdentifyWnd);
    player.TakeScreenshot("61-identify");
    player.DoubleClick(kItemIdentifyWnd, 60, 50);
    co_await player.WaitUntil([] { return GetItem(kSword).identified; });

    Ask(kModeListCardTargets, GetItem(kHareCard).itemIndex);
    co_await player.WaitForWindow(kItemCompositionWnd);
    player.TakeScreenshot("62-card");
    player.DoubleClick(kItemCompositionWnd, 60, 82);  // Selects the sword, which comes after the knife.
    // The card must be in the sword and also be gone from the inventory.
    co_await player.WaitUntil(
        [] { return GetItem(kSword).cards[0] == kHareCard && GetItem(kHareCard).count == 0; });

    // Refining succeeds twice. The third time, it fails and damages the sword.
    for (const int level : {1, 2, 2}) {
        // Each round expects the level after its attempt. In the third, level 2 already holds
        // beforehand, so the level can't show that the attempt failed. The wait for `damaged`
        // after the loop does that. The condition is first tested after the queued click and Enter
        // are done, so it can't pass on a window that they haven't reached yet.
        ChooseNpcAnswer(kSmith, 2);
        co_await player.WaitForWindow(kWeaponRefineWnd);
        player.Click(kWeaponRefineWnd, 60, 46);
        player.TakeScreenshot("63-refine");
        player.PressKey(platform::kKeyEnter);
        co_await player.WaitUntil(
            [level] { return !IsOpen(kWeaponRefineWnd) && GetItem(kSword).refineLevel == level; });
    }
    co_await player.WaitUntil([] { return GetItem(kSword).damaged; });
    ChooseNpcAnswer(kSmith, 3);
    co_await player.WaitForWindow(kItemRepairWnd);
    player.DoubleClick(kItemRepairWnd, 60, 30);
    co_await player.WaitUntil([] { return !IsOpen(kItemRepairWnd) && !GetItem(kSword).damaged; });
    ChooseNpcAnswer(kSmith, 3);
    // The smith says that there is nothing left to repair.
    co_await player.WaitForWindow(kSayDialogWnd);
    player.TakeScreenshot("63-whole");
    player.PressKey(platform::kKeyEscape);
    co_await player.WaitUntil([] { return !IsOpen(kSayDialogWnd); });

    ChooseNpcAnswer(kSmith, 4);
    co_await player.WaitForWindow(kMakeTargetListWnd);
    player.DoubleClick(kMakeTargetListWnd, 60, 30);
    co_await player.WaitForWindow(kMakeTargetProcessWnd);
    // `DropItemInto` needs the window that the double-click opens, hence the wait before it.
    DropItemInto(kMakeTargetProcessWnd, kMoonSplinter);
    player.TakeScreenshot("64-make");
    player.Click(kMakeTargetProcessWnd, kIdOk);
    // The player already had a knife, so looking one up by its number could find the old one. The
    // new one is recognised by the maker's name in its full name.
    co_await player.WaitUntil([] {
        return std::ranges::any_of(g_session.m_inventory, [](const ItemInfo& item) {
            return item.GetItemId() == kKnife && item.GetItemFullName().find("Linden's") != std::string::npos;
        });
    });
    // Making the knife must leave exactly one splinter.
    EXPECT_EQ(GetItem(kMoonSplinter).count, 1);
    player.TakeScreenshot("65-made");
    co_await player.WaitForActions();
}

PlayTask UsePostOffice(Player& player) {
    co_await LogInWithApples(player, "writer");

    ChooseNpcAnswer(kPostman, 1);
    // The window alone isn't enough, because the click below aims at a row, and the row exists
    // only when the letter has arrived.
    co_await player.WaitUntil([] { return IsOpen(kMailListWnd) && g_session.m_mail.list.size() == 1; });
    player.Click(kMailListWnd, 90, 56);
    co_await player.WaitForWindow(kMailViewWnd);
    player.TakeScreenshot("70-mail");
    player.Click(kMailViewWnd, 200, 340);
    // The letter brings two apples, which makes 14 out of 12, and raises the zeny to 16000. The
    // later sums build on this number.
    co_await player.WaitUntil([] { return GetItem(kApple).count == 14 && g_session.m_zeny == 16000; });

    // The two buttons share a number but belong to different windows. `Click` takes the window as
    // well, so they can't be confused.
    constexpr int kReply = 249, kSend = 249;
    player.Click(kMailViewWnd, kReply);
    co_await player.WaitForActions();
    player.Click(kMailListWnd, 150, 72);
    player.Type("A knife");
    player.Click(kMailListWnd, 150, 150);
    player.Type("For your kitchen.");
    // The typing is still queued at this point, while the drop happens at once. Without this wait,
    // the knife would be dropped before the text is written.
    co_await player.WaitForActions();
    DropItemInto(kMailListWnd, kKnife);
    co_await player.WaitUntil([] { return GetItem(kKnife).count == 0; });
    player.TakeScreenshot("71-letter");
    player.Click(kMailListWnd, kSend);
    // The list must grow from one letter to two, in addition to the request being finished.
    co_await player.WaitUntil(
        [] { return !g_session.m_mail.sending.IsWaiting() && g_session.m_mail.list.size() == 2; });
    g_windowMgr.DeleteWindow(kMailListWnd);

    ChooseNpcAnswer(kPostman, 2);
    co_await player.WaitUntil([] { return IsOpen(kAuctionWnd) && !g_session.m_auction.list->empty(); });
    player.TakeScreenshot("72-auctions");
    constexpr int kFormTab = 256, kAdd = 262, kSales = 257;
    player.Click(kAuctionWnd, kFormTab);
    // The form must be showing before the buckler is dropped, and the click on its tab is only
    // queued.
    co_await player.WaitForActions();
    DropItemInto(kAuctionWnd, kBuckler);
    co_await player.WaitUntil([] { return GetItem(kBuckler).count == 0; });
    player.Click(kAuctionWnd, 430, 88);
    player.Type("1");
    player.TakeScreenshot("73-put-up");
    player.Click(kAuctionWnd, kAdd);
    // The reply and the new auction have together taken 12000 of the 16000 zeny.
    co_await player.WaitUntil(
        [] { return !g_session.m_auction.request.IsWaiting() && g_session.m_zeny == 4000; });
    player.Click(kAuctionWnd, kSales);
    co_await player.WaitUntil([] {
        const auto& list = *g_session.m_auction.list;
        return list.size() == 1 && list[0].item.GetItemId() == kBuckler;
    });
    constexpr int kAllAuctions = 255;
    player.Click(kAuctionWnd, kAllAuctions);
    // The player's sales were a list of one. More than one entry therefore shows that the list of
    // all auctions has replaced it.
    co_await player.WaitUntil([] { return g_session.m_auction.list->size() > 1; });
    // Compares the item number of each auction with the straw hat. The sample auctions must
    // contain one, because the result is used directly. It points into the session's list, so no
    // `co_await` may come between the search and its use, as a new list could arrive there.
    const auto hat = std::ranges::find(*g_session.m_auction.list, kStrawHat,
                                       [](const auto& auction) { return auction.item.GetItemId(); });
    g_windowMgr.GetWindow<UIAuctionWnd>(kAuctionWnd)->AskPlayer(UIAuctionWnd::kBuyAtOnce, hat->auctionId);
    co_await player.WaitForWindow(kAuctionMsgWnd);
    player.TakeScreenshot("74-buy");
    player.Click(kAuctionMsgWnd, kIdOk);
    // The hat costs 300, which leaves 3700 of the 4000 zeny.
    co_await player.WaitUntil([] { return g_session.m_zeny == 3700; });
    g_windowMgr.DeleteWindow(kAuctionWnd);

    ChooseNpcAnswer(kPostman, 3);
    co_await player.WaitForWindow(kSearchStoreInfoWnd);
    constexpr int kFind = 309;
    player.Click(kSearchStoreInfoWnd, 130, 44);
    player.Type("Apple");
    player.Click(kSearchStoreInfoWnd, kFind);
    // The double-click below aims at a row of the results, so they must have arrived first.
    co_await player.WaitUntil([] { return !g_session.m_storeSearch.results.empty(); });
    player.TakeScreenshot("75-shops");
    player.DoubleClick(kSearchStoreInfoWnd, 80, 112);
    co_await player.WaitUntil([] { return g_session.m_storeSearch.x > 0; });
}

}  // namespace

// Each test makes its own `Player` and uses its own account, so neither depends on what the other
// has spent or changed.
TEST(Services, OfTheSmith) { Player().Play(UseSmith); }
TEST(Services, OfThePost) { Player().Play(UsePostOffice); }
