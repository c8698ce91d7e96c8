// A newcomer has the smith's and the postman's help on the meadow.
#include <gtest/gtest.h>

#include <algorithm>

#include "sample/things.h"
#include "session/items/item_bag.h"
#include "session/post/auctions.h"
#include "session/post/mail.h"
#include "session/session.h"
#include "session/trade/shop_search.h"
#include "shell/mode_mgr.h"
#include "shell/packet_writer.h"
#include "tests/journeys/player.h"
#include "tests/support/held_items.h"
#include "ui/drag_record.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "windows/post/auction_wnd.h"

namespace {

ItemInfo Item(int itemId) { return HeldItem(itemId); }
bool IsOpen(int id) { return g_windowMgr.GetWindow(id) != nullptr; }
// This acts at once, while clicks and typing are queued and done one a frame. Whatever must come
// before the drop therefore needs a wait first, and the window must already be open. One piece is
// dropped, whatever the size of the stack.
void DropInto(int windowId, int itemId) {
    SetDragItem(kDragInventory, Item(itemId), 1);
    g_windowMgr.GetWindow(windowId)->DragAndDrop(50, 50, g_drag);
}

// Both journeys begin here. The twelve apples show that the bag has arrived, and the post counts
// on from them.
Journey WithApples(Player& player, const char* name) {
    co_await LogIn(player, name);
    co_await player.Until([] { return Item(kApple).count == 12; });
}

Journey AtTheSmith(Player& player) {
    co_await WithApples(player, "apprentice");

    // Here the menu is really opened and its first entry taken with Enter. Later visits use
    // ChooseFrom, which picks the entry by its number.
    PacketWriter(kAskContact).U32(kSmith).U8(1).Send();
    co_await player.Sees(kChooseWnd);
    player.Photograph("60-smith");
    player.Key(platform::kKeyEnter);  // "What have I found?"
    co_await player.Sees(kItemIdentifyWnd);
    player.Photograph("61-identify");
    player.DoubleClick(kItemIdentifyWnd, 60, 50);
    co_await player.Until([] { return Item(kSword).identified; });

    // The card is named by its index in the bag, and the window then lists the things it fits
    // into.
    Ask(kModeListCardTargets, Item(kHareCard).itemIndex);
    co_await player.Sees(kItemCompositionWnd);
    player.Photograph("62-card");
    player.DoubleClick(kItemCompositionWnd, 60, 82);  // the sword, behind the knife
    // Both ends are checked: the card is in the sword's first slot and has left the bag.
    co_await player.Until([] { return Item(kSword).cards[0] == kHareCard && Item(kHareCard).count == 0; });

    // Twice all goes well.
    for (const int level : {1, 2, 2}) {
        // Each round is one attempt with the level expected after it: 0 to 1, 1 to 2, and a third
        // that fails and leaves the sword at 2.
        ChooseFrom(kSmith, 2);
        co_await player.Sees(kWeaponRefineWnd);
        player.Click(kWeaponRefineWnd, 60, 46);
        player.Photograph("63-refine");
        player.Key(platform::kKeyEnter);
        // In the third round the level is 2 before anything happens, so the level alone would end
        // the wait at once. The closed window shows that the attempt is over.
        co_await player.Until(
            [level] { return !IsOpen(kWeaponRefineWnd) && Item(kSword).refineLevel == level; });
    }
    // This is the price of the failed third attempt, and it gives the next window something to
    // mend.
    co_await player.Until([] { return Item(kSword).damaged; });
    ChooseFrom(kSmith, 3);
    co_await player.Sees(kItemRepairWnd);
    player.DoubleClick(kItemRepairWnd, 60, 30);
    co_await player.Until([] { return !IsOpen(kItemRepairWnd) && !Item(kSword).damaged; });
    // The same choice now leads to a dialog instead of the list, because the sword was the only
    // damaged thing.
    ChooseFrom(kSmith, 3);
    co_await player.Sees(kSayDialogWnd);  // there is nothing more to mend
    player.Photograph("63-whole");
    player.Key(platform::kKeyEscape);
    co_await player.Until([] { return !IsOpen(kSayDialogWnd); });

    ChooseFrom(kSmith, 4);
    co_await player.Sees(kMakeTargetListWnd);
    player.DoubleClick(kMakeTargetListWnd, 60, 30);
    co_await player.Sees(kMakeTargetProcessWnd);
    // The material is laid into the window before OK is clicked; the drop itself needs no frame.
    DropInto(kMakeTargetProcessWnd, kMoonSplinter);
    player.Photograph("64-make");
    player.Click(kMakeTargetProcessWnd, kIdOk);
    // He has owned a knife from the start, so finding one proves nothing. The made one is known by
    // the maker's name within its full name.
    co_await player.Until([] {
        return std::ranges::any_of(g_session.m_inventory, [](const ItemInfo& item) {
            return item.GetItemId() == kKnife && item.GetItemFullName().find("Linden's") != std::string::npos;
        });
    });
    EXPECT_EQ(Item(kMoonSplinter).count, 1);
    player.Photograph("65-made");
    co_await player.IsDone();
}

Journey AtThePost(Player& player) {
    co_await WithApples(player, "writer");

    ChooseFrom(kPostman, 1);
    // The window and its letters come separately, and the click below needs a first row to hit.
    co_await player.Until([] { return IsOpen(kMailListWnd) && g_session.m_mail.list.size() == 1; });
    player.Click(kMailListWnd, 90, 56);
    co_await player.Sees(kMailViewWnd);
    player.Photograph("70-mail");
    player.Click(kMailViewWnd, 200, 340);
    // The letter brought two apples, from 12 to 14, and money. The sums further down go on from
    // these 16000 zeny.
    co_await player.Until([] { return Item(kApple).count == 14 && g_session.m_zeny == 16000; });

    // The numbers are equal, but they go to different windows: the reply button is in the opened
    // letter, the send button in the list's window, where the answer is written.
    constexpr int kReply = 249, kSend = 249;
    player.Click(kMailViewWnd, kReply);
    co_await player.IsDone();
    player.Click(kMailListWnd, 150, 72);
    player.Type("A knife");
    player.Click(kMailListWnd, 150, 150);
    player.Type("For your kitchen.");
    // The typed text is still queued here, and the drop would overtake it.
    co_await player.IsDone();
    DropInto(kMailListWnd, kKnife);
    // The knife leaves the bag as soon as it is attached, before the letter is sent.
    co_await player.Until([] { return Item(kKnife).count == 0; });
    player.Photograph("71-letter");
    player.Click(kMailListWnd, kSend);
    // The request must be answered and the list must have grown from one letter to two. Either
    // alone could be true too early.
    co_await player.Until(
        [] { return !g_session.m_mail.sending.IsWaiting() && g_session.m_mail.list.size() == 2; });
    g_windowMgr.DeleteWindow(kMailListWnd);

    ChooseFrom(kPostman, 2);
    co_await player.Until([] { return IsOpen(kAuctionWnd) && !g_session.m_auction.list->empty(); });
    player.Photograph("72-auctions");
    constexpr int kFormTab = 256, kAdd = 262, kSales = 257;
    player.Click(kAuctionWnd, kFormTab);
    // The tab has to be open before the buckler is dropped, or the drop would meet the page before
    // it.
    co_await player.IsDone();
    DropInto(kAuctionWnd, kBuckler);
    co_await player.Until([] { return Item(kBuckler).count == 0; });
    player.Click(kAuctionWnd, 430, 88);
    player.Type("1");
    player.Photograph("73-put-up");
    player.Click(kAuctionWnd, kAdd);
    // Of the 16000 zeny 4000 are left when the buckler is up. The answer is awaited too, so that
    // the next request doesn't meet one under way.
    co_await player.Until(
        [] { return !g_session.m_auction.request.IsWaiting() && g_session.m_zeny == 4000; });
    player.Click(kAuctionWnd, kSales);
    // His own sales replace the auctions in the same list, so it shrinks to the buckler alone.
    co_await player.Until([] {
        const auto& list = *g_session.m_auction.list;
        return list.size() == 1 && list[0].item.GetItemId() == kBuckler;
    });
    constexpr int kAllAuctions = 255;
    player.Click(kAuctionWnd, kAllAuctions);
    // The list still holds the single sale until the answer comes. More than one entry means that
    // the full list is back, and only there can the hat be found.
    co_await player.Until([] { return g_session.m_auction.list->size() > 1; });
    const auto hat = std::ranges::find(*g_session.m_auction.list, kStrawHat,
                                       [](const auto& auction) { return auction.item.GetItemId(); });
    // The window is asked directly, by the auction's id, so the hat's row and page don't matter.
    // The list must hold a straw hat, as its entry is read at once.
    g_windowMgr.GetWindow<UIAuctionWnd>(kAuctionWnd)->AskPlayer(UIAuctionWnd::kBuyAtOnce, hat->auctionId);
    co_await player.Sees(kAuctionMsgWnd);
    player.Photograph("74-buy");
    player.Click(kAuctionMsgWnd, kIdOk);
    // The hat costs 300, from 4000 down to 3700.
    co_await player.Until([] { return g_session.m_zeny == 3700; });
    g_windowMgr.DeleteWindow(kAuctionWnd);

    ChooseFrom(kPostman, 3);
    co_await player.Sees(kSearchStoreInfoWnd);
    constexpr int kFind = 309;
    player.Click(kSearchStoreInfoWnd, 130, 44);
    player.Type("Apple");
    player.Click(kSearchStoreInfoWnd, kFind);
    co_await player.Until([] { return !g_session.m_storeSearch.results.empty(); });
    player.Photograph("75-shops");
    // A double click on a result asks where that shop is; a place with x above 0 is the answer.
    player.DoubleClick(kSearchStoreInfoWnd, 80, 112);
    co_await player.Until([] { return g_session.m_storeSearch.x > 0; });
}

}  // namespace

// Each test makes a Player of its own, with its own servers and another account, so the sums in
// one don't depend on the other.
TEST(Services, OfTheSmith) { Player().Play(AtTheSmith); }
TEST(Services, OfThePost) { Player().Play(AtThePost); }
