// The windows in which items are identified, refined and made, and the materials for them.
#include "session/items/crafting_records.h"
#include "session/items/item_list.h"
#include "session/session.h"
#include "tests/support/game_screen.h"
#include "tests/support/request_text.h"
#include "tests/windows/item_fixture.h"
#include "ui/window_requests.h"
#include "windows/all_windows.h"
#include "windows/crafting/make_target_wnd.h"

namespace {

// These are item ids. The constructor below puts the items at the inventory indexes 10, 11 and 12,
// and the tests drag and count by index, so the two kinds of number must not be mixed up.
constexpr int kStar = 1000, kFirstStone = 994, kSecondStone = 995;

// Fills the global inventory and lets a test offer items to a window, act on it with the mouse or
// keyboard, and read the request that comes out. Requests are recorded in `screen.requests`, so an
// answer can be compared as text without a server.
class Crafting : public ItemWindows {
protected:
    Crafting() {
        // The five knives share one id. The refine level equals the index, so a test can tell them
        // apart both by the index in a request and by a text such as "+3 Knife".
        for (int index = 2; index < 7; ++index) {
            ItemInfo knife = MakeItem(index, 1201, 1, 5);
            knife.refineLevel = index;
            g_session.m_inventory.Add(knife);
        }
        g_session.m_inventory.Add(MakeItem(10, kStar, 3, 3));
        g_session.m_inventory.Add(MakeItem(11, kFirstStone, 1, 3));
        g_session.m_inventory.Add(MakeItem(12, kSecondStone, 1, 3));
    }
    // Returns the arguments of the first request of this kind, and removes all requests.
    template <typename Result, typename... Args>
    std::string TakeRequestArguments(Request<Result, Args...> request) {
        // `std::exchange` empties the recorded list before the loop starts, so the early return
        // can't leave older requests behind for the next check.
        for (const RequestCall& call : std::exchange(screen.requests, {}))
            if (call.Is(request)) return request_text::DescribeArguments(call);
        // This word can't be confused with "-1", which is what a window answers when no item is
        // chosen.
        return "none";
    }
    static int Count(int index) { return g_session.m_inventory.CountOf(index); }
    // `std::type_identity_t` keeps `what` out of the deduction, so `Args` come from the offer
    // alone and a caller can pass a braced list such as `{1201}`.
    template <typename... Args>
    static UIWindow* Open(int id, WindowRequest<void, Args...> offer, std::type_identity_t<Args>... what) {
        UIWindow* const window = g_windowMgr.MakeWindow(id);
        Ask(*window, offer, std::move(what)...);
        return window;
    }
};

}  // namespace

TEST_F(Crafting, AnswersWithTheChosenItemOnly) {
    const std::vector<int> knives{2, 3, 4, 5, 6};
    UIWindow* list = Open(kItemIdentifyWnd, kOfferItems, knives);
    screen.Click(kItemIdentifyWnd, kIdOk);
    EXPECT_NE(g_windowMgr.GetWindow(kItemIdentifyWnd), nullptr)
        << "the window stays open, because no item was selected";
    // The mouse has to be over the list before the wheel turns. After one step the rows show the
    // knives from index 3 on, so the fourth visible row holds index 6.
    screen.MoveMouseTo(list->X() + 60, list->Y() + 60);
    screen.TurnWheel(-1);
    screen.DoubleClick(list, 60, 140);  // This is the fifth item, in the fourth visible row.
    EXPECT_EQ(TakeRequestArguments(kModeIdentifyItem), "6");
    EXPECT_EQ(g_windowMgr.GetWindow(kItemIdentifyWnd), nullptr);

    list = Open(kItemIdentifyWnd, kOfferItems, knives);
    screen.Click(list, 60, 50);
    // The only piece at index 2 goes away and an apple takes its place. The window has to notice
    // that the selected item is no longer the same one, and answers -1 instead of 2.
    g_session.m_inventory.RemovePieces(2, 1);
    g_session.m_inventory.Add(MakeItem(2, 501));  // Another item has got the index.
    screen.Click(kItemIdentifyWnd, kIdOk);
    EXPECT_EQ(TakeRequestArguments(kModeIdentifyItem), "-1");

    list = Open(kItemCompositionWnd, kOfferCardTargets, 10, knives);
    // This selects the second row. The new offer below has a single entry, so a selection kept by
    // row number would point past its end.
    screen.Click(list, 60, 80);
    Ask(*list, kOfferCardTargets, 10, {5});
    screen.Click(kItemCompositionWnd, kIdOk);
    EXPECT_NE(g_windowMgr.GetWindow(kItemCompositionWnd), nullptr)
        << "the selection is cleared with a new list";
    screen.DoubleClick(list, 60, 50);
    // The target comes first and the card second: knife 5, card at index 10.
    EXPECT_EQ(TakeRequestArguments(kModeInsertCard), "5,10");

    // One window serves both kinds. The kind given with the offer decides which request is sent,
    // and only the request for meals repeats it as a second argument.
    constexpr int kArrows = 2, kMeals = 3;
    for (const int kind : {kArrows, kMeals}) {
        list = Open(kMakingArrowListWnd, kOfferGoods, kind, {1201});
        screen.DoubleClick(list, 60, 50);
        EXPECT_EQ(screen.TakeRequests(), kind == kArrows ? DescribeRequest(kModeMakeArrow, 1201)
                                                         : DescribeRequest(kModeCookItem, 1201, 3));
    }

    const std::vector<RepairEntry> worn{{.itemIndex = 2, .itemId = 1201, .rest = {}},
                                        {.itemIndex = 3, .itemId = 1201, .rest = {}}};
    constexpr int kUnknown = 29999;
    // A click at height 46 hits the second row here and in the refining window. The entry there
    // has an index and an id that the fixture never added, so the answer must be taken from the
    // offered entry and not from the inventory.
    screen.DoubleClick(Open(kItemRepairWnd, kOfferRepairs, {worn[0], {7, kUnknown, {}}}), 60, 46);
    ASSERT_TRUE(screen.HasRequested(kModeRepairItem));
    EXPECT_EQ(std::get<0>(*screen.FindLastRequest(kModeRepairItem)).value().itemId, kUnknown);
    list = Open(kWeaponRefineWnd, kOfferRefining, worn);
    const auto texts = screen.ReadTexts(list);
    EXPECT_NE(std::ranges::find(texts, "+3 Knife"), texts.end()) << "the list shows the refine level";
    screen.DoubleClick(list, 60, 46);
    EXPECT_EQ(TakeRequestArguments(kModeRefineItem), "3");
    Open(kWeaponRefineWnd, kOfferRefining, worn);
    screen.PressKey(platform::kKeyEscape);
    EXPECT_EQ(TakeRequestArguments(kModeRefineItem), "-1");
}

// The first OK replaces the list with the process window, and a hasty second press then reaches
// that new window. It must be ignored there, while a press half a second later counts.
TEST_F(Crafting, QuickSecondOkDoesntMakeTheProduct) {
    const auto press = [this](bool usesKey) {
        if (usesKey) return screen.PressKey(platform::kKeyEnter);
        screen.PressMouseButton();
        screen.ReleaseMouseButton();
    };
    for (const bool usesKey : {false, true}) {
        UIWindow* const list = Open(kMakeTargetListWnd, kOfferProducts, {1201});
        screen.Click(list, 60, 30);
        screen.Wait(1000);
        // The position is read while the list still exists. The mouse then stays there, so the
        // later mouse presses land on whatever window has taken its place.
        const platform::Rect ok = UIScreen::FindControl(kMakeTargetListWnd, kIdOk, 1)->ScreenRect();
        screen.MoveMouseTo(ok.left + 5, ok.top + 5);
        for (int i = 0; i < 2; ++i) press(usesKey);
        EXPECT_FALSE(screen.HasRequested(kModeMakeItem));
        ASSERT_NE(g_windowMgr.GetWindow(kMakeTargetProcessWnd), nullptr);
        screen.Wait(500);
        press(usesKey);
        EXPECT_EQ(std::get<0>(*screen.FindLastRequest(kModeMakeItem)), 1201);
        // Without this the second pass would find the request of the first one, and its check that
        // nothing was requested would fail.
        screen.requests.clear();
        g_windowMgr.DeleteWindow(kMakeTargetProcessWnd);
    }
}

TEST_F(Crafting, ReturnsUnusedMaterials) {
    auto* const making = g_windowMgr.MakeWindow<UIMakeTargetProcessWnd>(kMakeTargetProcessWnd);
    making->SetProduct(1201);
    // Imitates dropping one piece from the inventory on the window. `Find` is dereferenced, so the
    // index must still hold a piece. `g_drag` is global and is cleared after each drop.
    const auto drop = [&](int index) {
        SetDragItem(kDragInventory, *g_session.m_inventory.Find(index), 1);
        making->DragAndDrop(1, 1, g_drag);
        ClearDrag();
    };
    // The window takes a star, the first stone and a second star, and is then full. The knife, the
    // second stone and the last star are refused.
    for (const int index : {2, 10, 11, 12, 10, 10}) drop(index);
    EXPECT_EQ(Count(2), 1) << "a knife can't be added";
    EXPECT_EQ(Count(12), 1) << "only one stone can be added";
    // The factor 10 keeps the two counts apart in one number: 1 means one star and no first stone
    // are left, and 13 further down means three stars and one stone.
    EXPECT_EQ(Count(10) + 10 * Count(11), 1) << "three pieces were added";
    screen.Click(making, 20, making->Height() - 45);
    EXPECT_TRUE(screen.HasRequested(kModeDragItemIcon)) << "the added pieces can be dragged out again";
    // The text is the id of the star. The window held two stars, so the inventory goes from one to
    // two while the stone stays in the window.
    making->ReturnLastMaterial("1000");  // The player drags one piece back to the inventory.
    EXPECT_EQ(Count(10), 2);
    making->SetProduct(kStar);
    EXPECT_EQ(Count(10) + 10 * Count(11), 13)
        << "the pieces return, because the new product doesn't need them";
    // The star isn't a material for the product that is set now, so the drop changes nothing.
    drop(10);
    EXPECT_EQ(Count(10), 3);

    making->SetProduct(1201);
    drop(10);
    screen.PressKey(platform::kKeyEscape);
    EXPECT_EQ(Count(10), 3);
    ASSERT_TRUE(screen.HasRequested(kModeMakeItem));
    // Giving up still sends the request, with 0 in place of a product id.
    EXPECT_EQ(std::get<0>(*screen.FindLastRequest(kModeMakeItem)), 0);
}

// The server still counts the materials that the player has put into the window, because it isn't told of
// them until the item is made.
TEST(CraftingAndServer, CountEachPieceOnce) {
    GameScreen game;
    RegisterAllWindows();
    g_session.m_inventory.Add(MakeItem(10, kStar, 3, 3));
    const auto count = [] { return g_session.m_inventory.CountOf(10); };
    // Leaves one piece in the window and the rest in the inventory. The stack at index 10 must not
    // be empty, because the result of `Find` is dereferenced.
    const auto addOne = [] {
        auto* const making = g_windowMgr.MakeWindow<UIMakeTargetProcessWnd>(kMakeTargetProcessWnd);
        making->SetProduct(1201);
        SetDragItem(kDragInventory, *g_session.m_inventory.Find(10), 1);
        making->DragAndDrop(1, 1, g_drag);
    };
    const auto giveUp = [&] { game.screen.Click(kMakeTargetProcessWnd, kIdCancel); };

    addOne();
    EXPECT_EQ(count(), 2);
    constexpr int kMoreOfIt = 3;
    // The 4 is the server's new total for this index, including the piece in the window. Adding it
    // to the stack would give 7 after giving up, and ignoring the piece in the window would give
    // 5.
    game.Receive(
        PacketWriter(kTellItemGainedV1).U16(10).U16(4).U16(kStar).U8(1).Skip(12).U8(3).U8(kMoreOfIt));
    giveUp();
    EXPECT_EQ(count(), 4);
    addOne();
    // A complete list of stacks follows the same rule: 4 includes the piece in the window, so
    // three lie in the inventory until it returns.
    game.Receive(PacketWriter(kTellStacksV2).U16(10).U16(kStar).U8(3).U8(1).U16(4).Skip(10));
    giveUp();
    EXPECT_EQ(count(), 4);
    addOne();
    game.screen.Click(kMakeTargetProcessWnd, kIdOk);
    // This removal is settled with the piece in the window, so the inventory keeps its 3. The next
    // removal finds no such piece and lowers the stack to 2.
    game.Receive(PacketWriter(kTellItemRemovedV1).U16(10).U16(1));
    EXPECT_EQ(count(), 3) << "the used piece doesn't return";
    game.Receive(PacketWriter(kTellItemRemovedV1).U16(10).U16(1));
    EXPECT_EQ(count(), 2);
    addOne();
    // One piece is in the inventory and one in the window. Removing two uses up both, so giving up
    // has nothing to return.
    game.Receive(PacketWriter(kTellItemRemovedV1).U16(10).U16(2));
    giveUp();
    EXPECT_EQ(count(), 0);
}

TEST(CraftingAndServer, MarkRepairedItemAsWhole) {
    GameScreen game;
    for (const int index : {2, 3}) {
        ItemInfo item = MakeItem(index, 1201, 1, 5);
        item.damaged = true;
        g_session.m_inventory.Add(item);
    }
    const RepairEntry entry{.itemIndex = 3, .itemId = 1201, .rest = {}};
    // The refusal, 1, has to come first, because the success, 0, clears the mark that the refusal
    // must leave alone. The packet doesn't contain the index 3, so the item is known from the
    // request made before it.
    for (const int result : {1, 0}) {
        Ask(kModeRepairItem, entry);
        game.Receive(PacketWriter(kTellRepaired).U16(0).U8(result));
        EXPECT_EQ(g_session.m_inventory.Find(3)->damaged, result != 0);
    }
    // The other knife has the same id, so a search by id could have repaired the wrong one.
    EXPECT_TRUE(g_session.m_inventory.Find(2)->damaged);
}
