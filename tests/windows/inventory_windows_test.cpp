// The windows of the player's items: the inventory, the equipment, the question for a number of pieces, and
// the description of an item.
#include "session/character/player_state.h"
#include "session/items/cart.h"
#include "session/items/equipment.h"
#include "session/items/inventory.h"
#include "session/items/item_list.h"
#include "session/items/storage.h"
#include "session/session.h"
#include "tests/support/game_screen.h"
#include "tests/windows/item_fixture.h"
#include "ui/window_requests.h"
#include "windows/all_windows.h"
#include "windows/items/item_collection_wnd.h"

namespace {

// Opens the real item windows, clicks in them or drops items on them, and compares the requests
// they post with the expected ones, which DescribeRequest writes as text. A test puts items into
// g_session, makes a window, and then acts through the screen or through the shared drag state
// g_drag. TakeRequests also empties the list, so its result belongs to the steps since the last
// call. Some drops open a question first, and then the request appears only after AnswerCount. The
// last test works without this fixture and looks at sent packets instead.
class InventoryWindows : public ItemWindows {
protected:
    std::string TakeRequests() { return screen.TakeRequests(); }
    // Sets the drag state directly, so the source window needn't be open. The drag holds the whole
    // pile.
    static void Drag(DragSource source, const ItemInfo& item, int slot = -1) {
        SetDragItem(source, item, item.count, slot);
    }
    // Call this after a drop that opened the question. A failed ASSERT leaves just this helper,
    // not the test that called it. Enter must close the question even for the number 0, which
    // posts nothing.
    void AnswerCount(const std::string& number) {
        ASSERT_TRUE(g_windowMgr.GetWindow(kItemDropCntWnd)->IsShown());
        screen.Type(number);  // This replaces the number that the text box contains.
        screen.PressKey(platform::kKeyEnter);
        EXPECT_FALSE(g_windowMgr.GetWindow(kItemDropCntWnd)->IsShown());
    }
};

// The location is a bit mask and comes back as the second number of the wear request, such as 256
// for a hat.
ItemInfo Gear(int index, int id, int location, bool isIdentified = true) {
    ItemInfo item = MakeItem(index, id, 1, 4);
    item.location = location;
    item.identified = isIdentified;
    return item;
}

}  // namespace

TEST_F(InventoryWindows, DoubleClickUsesOrWearsItem) {
    // Unidentified gear and the type 3 don't react to a double click. The type 10 is worn with the
    // location 32768, which is 1 << 15. The place 15 appears again when ammunition is taken off.
    struct {
        ItemInfo item;
        int tab;
        std::string posted;
    } const kCases[] = {
        {MakeItem(2, 501, 3, 0), 0, DescribeRequest(kModeUseItem, 2)},
        // Before an item of the type 18 is used, the game asks for a confirmation. The player answers "yes".
        {MakeItem(3, 501, 1, 18), 0, DescribeRequest(kModeUseItem, 3)},
        {Gear(4, 1201, 2), 1, DescribeRequest(kModeWearItem, 4, 2)},
        {Gear(5, 1201, 2, false), 1, ""},
        {MakeItem(6, 501, 1, 3), 2, ""},
        {MakeItem(7, 501, 1, 6), 2, DescribeRequest(kModeListCardTargets, 7)},
        {MakeItem(8, 501, 50, 10), 2, DescribeRequest(kModeWearByShortcut, 8, 32768)},
        {MakeItem(9, 501, 1, 20), 0, ""},  // An item with an unknown type isn't shown in any tab.
    };
    UIWindow* const bag = g_windowMgr.MakeWindow(kItemWnd);
    for (const auto& [item, tab, posted] : kCases) {
        // With a single item in the inventory, that item is in the first cell of its tab, where
        // the double click goes.
        g_session.m_inventory.Clear();
        g_session.m_inventory.Add(item);
        bag->OnTab(tab);
        screen.requests.clear();
        // The answer must be ready before the double click, because the question comes up while
        // the click is handled.
        screen.answers = {kIdYes};
        screen.DoubleClick(bag, CellX(0), CellY(0));
        EXPECT_EQ(TakeRequests(), posted) << "type " << item.type;
    }
    // The item left over from the loop isn't shown, so the added one gets the first cell. The loop
    // has already used this item successfully, so the manner alone makes the difference.
    g_session.m_status.manner = -1;
    g_session.m_inventory.Add(kCases[1].item);
    bag->OnTab(0);
    screen.DoubleClick(bag, CellX(0), CellY(0));
    EXPECT_EQ(TakeRequests(), "") << "a player with bad manners can't use items";
}

TEST_F(InventoryWindows, AskForNumberWhenItemsAreTakenFromStorage) {
    UIWindow* const bag = g_windowMgr.MakeWindow(kItemWnd);
    g_session.m_storage.items.Add(MakeItem(5, 501, 20));
    // The typed number is limited to the pile, so 500 becomes 20.
    struct {
        std::string typed, posted;
    } const kCases[] = {{"7", DescribeRequest(kModeStorageToInventory, 5, 7)},
                        {"500", DescribeRequest(kModeStorageToInventory, 5, 20)},
                        {"0", ""}};
    for (const auto& [typed, posted] : kCases) {
        Drag(kDragStorage, *g_session.m_storage.items.Find(5));
        DropOn(bag);
        EXPECT_EQ(TakeRequests(), "");
        AnswerCount(typed);
        EXPECT_EQ(TakeRequests(), posted) << typed;
    }
    Drag(kDragStorage, *g_session.m_storage.items.Find(5));
    DropOn(bag);
    // While the question is open, the index 5 and the count 20 stay the same, but the id changes
    // from 501 to 1201. The answer mustn't move an item that the player didn't drag.
    g_session.m_storage.items.Set(MakeItem(5, 1201, 20));
    AnswerCount("7");
    EXPECT_EQ(TakeRequests(), "") << "another item has this index now";

    g_session.m_cart.items.Add(MakeItem(6, 501, 1));
    Drag(kDragCart, MakeItem(6, 501, 1));
    DropOn(bag);
    EXPECT_EQ(TakeRequests(), DescribeRequest(kModeCartToInventory, 6, 1))
        << "a single piece is moved without a question";
}

TEST_F(InventoryWindows, MovingItemsCannotBeDragged) {
    g_session.m_cart.items.Add(MakeItem(5, 501, 20));
    const UIWindow* const cart = g_windowMgr.MakeWindow(kMerchantItemWnd);
    // The mark stays in the cart's list until ClearPendingMoves removes it. The second round then
    // shows that the same cell can be dragged again.
    for (const bool isMoving : {true, false}) {
        ClearDrag();
        if (isMoving)
            MarkMovePending(g_session.m_cart.items, 5);
        else
            ClearPendingMoves();
        PressCell(cart, 0, 0);
        EXPECT_EQ(g_drag.source, isMoving ? kDragNone : kDragCart);
    }
}

TEST_F(InventoryWindows, GearIsPutOnAndTakenOff) {
    constexpr int kHatX = 15, kHatY = 45;
    UIWindow* const gear = g_windowMgr.MakeWindow(kEquipWnd);
    UIWindow* const bag = g_windowMgr.MakeWindow(kItemWnd);
    // The windows are moved apart, because DropOn drops at the centre of a window and another
    // window could cover that point.
    bag->Move(0, 310);
    gear->Move(300, 0);
    for (const ItemInfo& item : {Gear(2, 1201, kUpperHeadLocation), Gear(3, 1201, kUpperHeadLocation, false),
                                 MakeItem(4, 501, 9, 10)}) {
        g_session.m_inventory.Add(item);
        Drag(kDragInventory, item);
        DropOn(gear);
    }
    // Three items were dropped, but the unidentified one with the index 3 adds no request.
    EXPECT_EQ(TakeRequests(),
              DescribeRequest(kModeWearItem, 2, 256) + DescribeRequest(kModeWearByShortcut, 4, 32768));

    ItemInfo worn = Gear(5, 1201, kUpperHeadLocation);
    worn.wearState = kUpperHeadLocation;
    g_session.m_equipment.worn.Wear(worn);
    // The same record serves as a costume with another index, so both tabs have an item at the
    // same point.
    worn.itemIndex = 6;
    worn.wearState = kUpperCostumeLocation;
    g_session.m_equipment.costume.Wear(worn);
    // Each round takes the item off twice, by a double click and by a drag to the inventory. The
    // place is 8 because 256 is 1 << 8, and the last value tells a costume from normal gear. A
    // request doesn't change the session here, so the item is still worn for the second way.
    for (const std::string& posted :
         {DescribeRequest(kModeTakeOffItem, 8, false) + DescribeRequest(kModeTakeOffItem, 8, false),
          DescribeRequest(kModeTakeOffItem, 8, true) + DescribeRequest(kModeTakeOffItem, 8, true)}) {
        screen.DoubleClick(gear, kHatX, kHatY);
        // Whatever the double click left in the drag state must go, so that the next check proves
        // that the single click starts a drag.
        ClearDrag();
        screen.Click(gear, kHatX, kHatY);
        EXPECT_EQ(g_drag.source, kDragEquipment);
        DropOn(bag);
        EXPECT_EQ(TakeRequests(), posted);
        screen.Click(gear, 60, 25);  // Switches to the tab with the costumes.
        ClearDrag();
        TakeRequests();
    }
    g_session.m_equipment.viewed.Wear(worn);
    UIWindow* const other = g_windowMgr.MakeWindow(kOtherEquipWnd);
    screen.DoubleClick(other, kHatX, kHatY);
    // The same item was accepted by the player's own equipment window above.
    Drag(kDragInventory, *g_session.m_inventory.Find(2));
    DropOn(other);
    EXPECT_EQ(TakeRequests(), "") << "another player's equipment can't be changed";
}

TEST_F(InventoryWindows, LoadedAmmunitionIsDraggedOutOfTheEquipment) {
    UIWindow* gear = g_windowMgr.MakeWindow(kEquipWnd);
    const int height = gear->Height();
    // The window is closed while it is minimized, to show that this state isn't kept for the next
    // opening.
    static_cast<UIFrameWnd*>(gear)->ToggleMinimized();
    g_windowMgr.CloseWindow(kEquipWnd);
    gear = g_windowMgr.MakeWindow(kEquipWnd);
    EXPECT_EQ(gear->Height(), height) << "the window opens in its full height";

    UIWindow* const bag = g_windowMgr.MakeWindow(kItemWnd);
    bag->Move(0, 310);
    gear->Move(300, 0);
    g_session.m_inventory.Add(MakeItem(4, 501, 9, 10));
    // Ammunition is worn by its index in the inventory and isn't in the list of worn gear, so the
    // item 4 must be in the inventory as well.
    g_session.m_equipment.ammoIndex = 4;
    screen.Click(gear, 120, 75);
    DropOn(bag);
    EXPECT_EQ(TakeRequests(), DescribeRequest(kModeTakeOffItem, 15, false));
}

TEST_F(InventoryWindows, DescribeItemsAndCompareOffersWithEquipment) {
    screen.Folder().Write("item.txt", "1201#\r\nKnife#\r\nSharp.#\r\nidenitfied equal unidentified#\r\n");
    // The numbers after the id are attack and defence. The knife has 12 and 1, the offer 20 and 0,
    // and a ring 0 and 3.
    screen.Folder().Write("itemParamTable.txt", "1201#12#1#\r\n501#20#0#\r\n2601#0#3#\r\n");
    // The offer has the same place as the knife, 2. The ring's 136 is 8 + 128, the two places
    // where the rings are worn below.
    screen.Folder().Write("itemSlotTable.txt", "1201#2#\r\n501#2#\r\n2601#136#\r\n");
    LoadItemTables();
    ItemInfo knife = Gear(2, 1201, 2);
    knife.expirationTime = 86400;
    // Returns null if the call has closed the description.
    const auto show = [](const ItemInfo& item, bool isOffer) {
        ShowItemInfo(item, isOffer);
        return g_windowMgr.GetWindow(kItemCollectionWnd);
    };
    UIWindow* const window = show(knife, false);
    ASSERT_NE(window, nullptr);
    const std::vector<std::string> about = screen.ReadTexts(window);
    EXPECT_TRUE(std::ranges::find(about, "Sharp.") != about.end());
    EXPECT_TRUE(about.size() > 2) << "the name and the expiration time are shown, too";
    // The index and the id stay the same, so the refine level alone must make this a different
    // item.
    ItemInfo better = knife;
    better.refineLevel = 7;
    EXPECT_NE(show(better, false), nullptr) << "another knife opens its own description";
    EXPECT_EQ(show(better, false), nullptr) << "the same item closes its description";

    knife.wearState = kRightHandLocation;
    g_session.m_equipment.worn.Wear(knife);
    for (const int slot : {3, 7}) {
        ItemInfo ring = Gear(slot, 2601, 1 << slot);
        ring.wearState = 1 << slot;
        g_session.m_equipment.worn.Wear(ring);
    }
    UIWindow* const comparison = g_windowMgr.MakeWindow(kItemParamChangeDisplayWnd);
    const ItemInfo offer = MakeItem(0, 501, 1, 5);
    // Unlike a normal description, that of an offer stays open when the same item is shown again.
    for (int i = 0; i < 2; ++i) EXPECT_NE(show(offer, true), nullptr);
    const std::vector<std::string> texts = screen.ReadTexts(comparison);
    // Attack goes from 12 to 20. Defence is 1 + 3 + 3 = 7 with the knife and both rings, and 6
    // when the offer replaces the knife.
    for (const char* number : {"12", "20", "7", "6"})
        EXPECT_TRUE(std::ranges::find(texts, number) != texts.end()) << number;
    g_windowMgr.CloseWindow(kItemCollectionWnd);
    screen.RunFrame();
    EXPECT_EQ(screen.Pixel(comparison, 94, 17), 0xff0000u) << "an upward arrow for more attack";
    EXPECT_EQ(screen.Pixel(comparison, 226, 13), 0x0000ffu) << "a downward arrow for less defence";

    UIWindow* const notice = g_windowMgr.MakeWindow(kNotifyItemObtainWnd);
    Ask(*notice, kShowObtainedItem, knife);
    const int width = notice->Width();
    // This knife had no refine level until now, so "+10" makes its name longer.
    knife.refineLevel = 10;
    Ask(*notice, kShowObtainedItem, knife);
    EXPECT_GT(notice->Width(), width) << "the window grows with the name";
    // The two waits check both sides of 5000: the window is still there after 4900 and gone after
    // 5100.
    screen.Wait(4900);
    EXPECT_EQ(g_windowMgr.GetWindow(kNotifyItemObtainWnd), notice);
    screen.Wait(200);
    EXPECT_EQ(g_windowMgr.GetWindow(kNotifyItemObtainWnd), nullptr);
}

TEST(BoundItems, AreWornOnlyAfterConfirmation) {
    constexpr int kHead = 256;
    GameScreen game;
    RegisterAllWindows();
    enum class Meanwhile { Nothing, AnotherItem, Trade };
    // The trade must come last, because the loop doesn't close the trade window and a later round
    // would start inside a trade.
    for (const Meanwhile meanwhile : {Meanwhile::Nothing, Meanwhile::AnotherItem, Meanwhile::Trade}) {
        ItemInfo hat = Gear(3, 1201, kHead);
        hat.binding = kBindsWhenWorn;
        g_session.m_inventory.Assign({hat});
        TestClock::now += 5000;
        Ask(kModeWearItem, 3, kHead);
        UIWindow* const question = g_windowMgr.GetWindow(kYourItemWnd);
        ASSERT_NE(question, nullptr);
        // Another item takes the index 3 while the question is open, so the confirmation no longer
        // fits what is there.
        if (meanwhile == Meanwhile::AnotherItem) g_session.m_inventory.Set(MakeItem(3, 501));
        if (meanwhile == Meanwhile::Trade) g_windowMgr.MakeWindow(kExchangeWnd);
        question->OnCommand({kIdOk});
        game.RunFrame();
        EXPECT_EQ(!game.TakeSentPacket(kAskWear).empty(), meanwhile == Meanwhile::Nothing);
    }
}
