// Tests the packets about the player's items, and the requests that the player sends about them.
#include "gamemode/map/map_entry.h"
#include "render/texts/text_ids.h"
#include "replay/replay_mgr.h"
#include "session/items/cart.h"
#include "session/items/equipment.h"
#include "session/items/inventory.h"
#include "session/items/item_info.h"
#include "session/items/item_list.h"
#include "session/items/storage.h"
#include "session/trade/exchange.h"
#include "tests/support/game_screen.h"
#include "ui/drag_record.h"
#include "ui/frame_window.h"
#include "ui/window_requests.h"
#include "ui/window_types.h"
#include "world/actors/player.h"
#include "world/effects/vex_effect.h"

namespace {

// Returns the inventory and the worn equipment, as "2:501x5 3:2201x1 |9:2202". Worn items are in the order of
// the equipment slots.
std::string DescribeItems() {
    std::string text;
    for (const ItemInfo& item : g_session.m_inventory)
        text += std::to_string(item.itemIndex) + ":" + item.itemName + "x" + std::to_string(item.count) + " ";
    // The bar is written even if nothing stands before or after it, so an empty inventory with
    // nothing worn gives "|".
    text += "|";
    for (const ItemInfo& item : g_session.m_equipment.worn) {
        if (item.count != 0) text += std::to_string(item.itemIndex) + ":" + item.itemName + " ";
    }
    return text;
}

// Writes a record of 10 bytes whose last word, the worn place, is 0. It returns the writer that it
// got, so calls can be nested to put several records into one packet.
PacketWriter& AddStack(PacketWriter& list, int index, int id, int count, int type = 0) {
    return list.U16(index).U16(id).U8(type).U8(1).U16(count).U16(0);
}
// Writes 20 bytes: ten with values and ten skipped. A longer record needs a further `Skip` after
// the call.
PacketWriter& AddEquipment(PacketWriter& list, int index, int id, int place, int worn = 0) {
    return list.U16(index).U16(id).U8(4).U8(1).U16(place).U16(worn).Skip(10);
}
// `result` decides how the client reads the rest. With 0 the pieces are new, with 2 the request
// was refused, and with 3 `count` is the new total and not an addition.
PacketWriter MakeItemGained(int index, int id, int count, int type, int result) {
    PacketWriter packet(kTellItemGainedV1);
    packet.U16(index).U16(count).U16(id).U8(1).Skip(10).U16(0).U8(type).U8(result);
    return packet;
}
// In this version a `result` of 1 means that the item is now worn, and 0 that the server refused.
PacketWriter MakeItemWorn(int index, int place, int result = 1) {
    PacketWriter packet(kTellWornV1);
    packet.U16(index).U16(place).U16(0).U8(result);
    return packet;
}
PacketWriter MakeItemTakenOff(int index, int place) {
    PacketWriter packet(kTellTakenOffV1);
    packet.U16(index).U16(place).U8(1);
    return packet;
}
PacketWriter MakeItemRemoved(int index, int count) {
    PacketWriter packet(kTellItemRemovedV1);
    packet.U16(index).U16(count);
    return packet;
}

// Each test starts with five pieces of 501 at index 2, 30 of 1740 at index 4, an unworn hat at
// index 3 and a worn hat at index 5. Both hats need the same slot, so putting on one affects the
// other.
class ItemPackets : public testing::Test {
protected:
    ItemPackets() {
        // `Skip(0)` writes nothing. It returns a reference, which `AddStack` needs because a
        // temporary can't bind to its parameter. The temporary lives until the end of the whole
        // statement, long enough for `Receive` to copy it.
        Receive(AddStack(AddStack(PacketWriter(kTellStacksV1).Skip(0), 2, 501, 5), 4, 1740, 30, 10));
        Receive(
            AddEquipment(AddEquipment(PacketWriter(kTellEquipmentV1).Skip(0), 3, 2201, kUpperHeadLocation), 5,
                         2202, kUpperHeadLocation, kUpperHeadLocation));
        EXPECT_EQ(DescribeItems(), "2:501x5 4:1740x30 3:2201x1 |5:2202 ");
    }
    // The drag is global and would otherwise still be there when the next test begins.
    ~ItemPackets() override { ClearDrag(); }
    void Receive(PacketWriter packet) { game.Receive(packet); }

    // Members are built before the constructor's body runs, so the packets there already have a
    // game to go to.
    GameScreen game;
};

}  // namespace

TEST_F(ItemPackets, NewItemListReplacesTheOldOne) {
    // A list of stacks replaces only the stacks. Item 4 isn't in it and disappears, and item 2
    // moves behind the hat, which the list doesn't touch.
    Receive(AddStack(PacketWriter(kTellStacksV1).Skip(0), 2, 501, 4));
    EXPECT_EQ(DescribeItems(), "3:2201x1 2:501x4 |5:2202 ");
    // A list without records is valid too: it clears the equipment, both worn and unworn, and
    // leaves the stacks.
    Receive(PacketWriter(kTellEquipmentV1));
    EXPECT_EQ(DescribeItems(), "2:501x4 |");
}

TEST_F(ItemPackets, AnyPacketOrderKeepsTheRightItems) {
    // The new hat is put on before the old one is taken off.
    Receive(MakeItemWorn(3, kUpperHeadLocation));
    // Hat 5 has already made room for hat 3. This late packet must neither empty the slot, which
    // now holds hat 3, nor put hat 5 into the inventory a second time.
    Receive(MakeItemTakenOff(5, kUpperHeadLocation));
    EXPECT_EQ(DescribeItems(), "2:501x5 4:1740x30 5:2202x1 |3:2201 ");
    Receive(MakeItemTakenOff(3, kUpperHeadLocation));
    // The second packet finds nothing worn with index 3 and must not add another hat.
    Receive(MakeItemTakenOff(3, kUpperHeadLocation));
    EXPECT_EQ(DescribeItems(), "2:501x5 4:1740x30 5:2202x1 3:2201x1 |");
    Receive(MakeItemWorn(9, kBodyLocation));  // The player has no item with this index.

    // Two potions are offered in a trade. The server still counts them as the player's until the trade is
    // done.
    ItemInfo offer = *g_session.m_inventory.Find(2);
    // Adding the offer by hand leaves the inventory at five pieces. The next packet gives a total
    // of 6, of which two are offered, so 6 - 2 = 4 must remain.
    offer.count = 2;
    g_session.m_exchange.mine.Add(offer);
    Receive(MakeItemGained(2, 501, 6, 0, 3));
    EXPECT_EQ(g_session.m_inventory.CountOf(2), 4);
    Receive(MakeItemRemoved(4, 30));
    EXPECT_EQ(g_session.m_exchange.mine.At(0)->count, 2) << "the offer stays when another item is removed";
    // The server's total falls from 6 to 4 and the inventory must still show 4, so the two pieces
    // have to come off the offer.
    Receive(MakeItemRemoved(2, 2));
    EXPECT_EQ(DescribeItems(), "2:501x4 5:2202x1 3:2201x1 |");

    // An item that is used up or expires doesn't return when the offer is withdrawn.
    for (const int left : {2, 0}) {
        // The whole stack is offered, and then the server says how many pieces are left
        // altogether. The inventory must show that number and the offer must not add to it. The 2
        // has to come before the 0, because the second pass needs a stack at index 2 to offer.
        g_session.m_exchange.mine.Add(*g_session.m_inventory.Find(2));
        g_session.m_inventory.Remove(2);
        Receive(PacketWriter(kTellItemUsedV1).U16(2).U16(left).U8(1));
        EXPECT_EQ(g_session.m_inventory.CountOf(2), left);
    }
    g_session.m_exchange.mine.Add(*g_session.m_inventory.Find(5));
    g_session.m_inventory.Remove(5);
    // The hat is only in the offer now, so the end of the rental has to be looked up there as well
    // as in the inventory.
    Receive(PacketWriter(kTellRentalEnd).U16(5).U16(2202));
    EXPECT_TRUE(g_session.m_exchange.mine.IsEmpty());
    EXPECT_EQ(DescribeItems(), "3:2201x1 |");

    // An item list replaces the one before, so the server may send it twice.
    for (int i = 0; i < 2; ++i) {
        // The player and the cart both use index 2 for different stacks. The second round must
        // give 4 and 7 again, not 8 and 14.
        Receive(AddStack(PacketWriter(kTellStacksV1).Skip(0), 2, 501, 4));
        Receive(AddStack(PacketWriter(kTellCartStacksV1).Skip(0), 2, 501, 7));
    }
    EXPECT_EQ(DescribeItems(), "3:2201x1 2:501x4 |");
    EXPECT_EQ(g_session.m_cart.items.CountOf(2), 7);
    // One packet leaves a single piece and the other leaves none. At 0 the entry must go away
    // instead of staying with an empty count.
    Receive(PacketWriter(kTellItemUsedV2).U16(2).U16(501).U32(GameScreen::kMe).U16(1).U8(1));
    Receive(PacketWriter(kTellItemUsedV1).U16(2).U16(0).U8(1));
    EXPECT_EQ(DescribeItems(), "3:2201x1 |");
}

TEST_F(ItemPackets, CostumesDontReplaceEquipmentAndBecomeBound) {
    // Three bits are set, so one costume fills three slots at once: 0, 8 and 9 in the check below.
    constexpr int kWholeHead = 0x1c00;
    ItemInfo mask;
    mask.itemIndex = 6;
    mask.count = 1;
    // Wearing must change this to `kBoundItem` in the costume slots. The local `mask` is a
    // separate object and keeps the old value.
    mask.binding = kBindsWhenWorn;
    mask.SetItemId(2203);
    g_session.m_inventory.Add(mask);
    game.CaptureChat();
    Receive(MakeItemWorn(6, kWholeHead));
    const EquipmentSet& costume = g_session.m_equipment.costume;
    for (const int slot : {0, 8, 9}) EXPECT_EQ(costume.At(slot).itemIndex, 6) << slot;
    EXPECT_EQ(costume.At(9).binding, kBoundItem);
    EXPECT_EQ(DescribeItems(), "2:501x5 4:1740x30 3:2201x1 |5:2202 ")
        << "the costume doesn't replace the hat below it";
    // The costume fills three slots but is one item, so it must return once and leave all three
    // slots empty. The second packet must not add another mask or another chat line.
    for (int times = 0; times < 2; ++times) Receive(MakeItemTakenOff(6, kWholeHead));
    EXPECT_EQ(DescribeItems(), "2:501x5 4:1740x30 3:2201x1 6:2203x1 |5:2202 ");
    for (const int slot : {0, 8, 9}) EXPECT_EQ(costume.At(slot).count, 0) << slot;
    const std::string name = mask.GetItemFullName();
    EXPECT_EQ(game.TakeChatLines(), name + MsgStr(kTextPutOn) + '\n' + name + MsgStr(kTextTakenOff) + '\n');
}

TEST_F(ItemPackets, StorageIsHiddenInRecordingsWithoutItems) {
    const auto list = [this] { Receive(AddStack(PacketWriter(kTellStorageStacksV1).Skip(0), 1, 501, 7)); };
    // In this mode the client must drop both the whole list and the single added item, so the
    // storage stays empty.
    GetReplayMgr().SetMode(ReplayMode::kStopped);
    list();
    Receive(PacketWriter(kTellStorageAdded).U16(2).U32(1).U16(501).U8(0).Skip(11));
    EXPECT_TRUE(g_session.m_storage.items.IsEmpty());
    GetReplayMgr().SetMode(ReplayMode::kNormal);
    // Back in normal mode the same list is accepted. Sent twice, it must still give 7 pieces and
    // not 14.
    for (int times = 0; times < 2; ++times) list();
    EXPECT_EQ(g_session.m_storage.items.CountOf(1), 7);
}

TEST_F(ItemPackets, EachPotionRestartsItsEffect) {
    static constexpr EffectRow kRedSwirl{.id = 204, .duration = 100};
    // The test adds the effect that it expects for item 501, so it doesn't depend on effects that
    // are registered elsewhere.
    RegisterEffectRows(&kRedSwirl, 1);
    const CVexEffect* before = nullptr;
    // The clock isn't moved between the two potions, so the first effect is still running when the
    // second one starts. A different object shows that it was started anew and not just left to
    // run.
    for (const int left : {4, 3}) {
        Receive(PacketWriter(kTellItemUsedV2).U16(2).U16(501).U32(GameScreen::kMe).U16(left).U8(1));
        const CVexEffect* swirl = GetWorld()->GetPlayer()->FindEffect(kRedSwirl.id);
        EXPECT_NE(swirl, nullptr);
        EXPECT_NE(swirl, before) << "each potion starts the effect from its beginning";
        before = swirl;
    }
}

TEST_F(ItemPackets, MapChangeReturnsTheOfferedZeny) {
    static constexpr UIWindowRow kTrade[] = {{kExchangeWnd, MakeUI<UIFrameWnd>, 10, 10, {}, {}}};
    g_windowMgr.RegisterWindows(kTrade);
    g_session.m_zeny = 1000;
    Receive(PacketWriter(kTellExchangeAnswerV1).U8(3));
    // Index 0 stands for zeny instead of an item, and the count is the amount: 1000 - 300 = 700
    // remain once the server agrees.
    Ask(kModeAddToExchange, 0, 300);
    Receive(PacketWriter(kTellExchangeAdded).U16(0).U8(0));
    EXPECT_EQ(g_session.m_zeny, 700);
    // The reset must end the trade and give back the 300 zeny, and it also empties the inventory.
    ResetMap(game.Mode());
    EXPECT_EQ(g_session.m_zeny, 1000);
    EXPECT_EQ(g_session.m_inventory.Count(), 0) << "the server sends the items again";

    // The second round tries the other way to change maps, by leaving the mode and entering it
    // again. It must end at 1000 too, so the 300 zeny from the first round must not be counted
    // again.
    Receive(PacketWriter(kTellExchangeAnswerV1).U8(3));
    Ask(kModeAddToExchange, 0, 300);
    Receive(PacketWriter(kTellExchangeAdded).U16(0).U8(0));
    EXPECT_EQ(g_session.m_zeny, 700);
    g_modeMgr.Leave();
    g_modeMgr.Enter(CModeMgr::kGame, "small.rsw");
    EXPECT_EQ(g_session.m_zeny, 1000) << "the offered zeny return on another map";
}

TEST_F(ItemPackets, LoadedAmmunitionStaysInTheInventory) {
    Ask(kModeWearByShortcut, 4, kAmmoLocation);
    EXPECT_EQ(game.TakeSentPacket(kAskWear),
              GameScreen::Bytes(PacketWriter(kAskWear).U16(4).U16(kAmmoLocation)));
    Receive(MakeItemWorn(4, kAmmoLocation));
    // The slot shows the stack that is still in the inventory, with its full count of 30.
    EXPECT_EQ(GetWornItem(kAmmoSlot).count, 30);
    // One arrow has been shot, and the record has 0 as its worn place. The count may change, but
    // the arrows must stay loaded.
    Receive(AddStack(PacketWriter(kTellStacksV1).Skip(0), 4, 1740, 29, 10));
    EXPECT_EQ(g_session.m_equipment.ammoIndex, 4);
    // On another map, the server may send the equipment before the ammunition. The ammunition must still
    // count as loaded.
    g_session.m_inventory.Clear();
    // The inventory has no item with index 4 at this moment. The client must still keep the 4 in
    // `ammoIndex`, or the arrows in the next packet would no longer count as loaded.
    Receive(AddEquipment(PacketWriter(kTellEquipmentV1).Skip(0), 3, 2201, kUpperHeadLocation));
    Receive(AddStack(PacketWriter(kTellStacksV1).Skip(0), 4, 1740, 29, 10));
    EXPECT_EQ(g_session.m_equipment.ammoIndex, 4);
    // The request names a slot, but the packet must carry the index of the item in it, which is 4.
    Ask(kModeTakeOffItem, kAmmoSlot, false);
    EXPECT_EQ(game.TakeSentPacket(kAskTakeOff), GameScreen::Bytes(PacketWriter(kAskTakeOff).U16(4)));
    Receive(MakeItemTakenOff(4, kAmmoLocation));
    EXPECT_EQ(g_session.m_equipment.ammoIndex, 0);
    // The arrows never left the inventory, so taking them off must not add them again: 29 stay 29.
    EXPECT_EQ(g_session.m_inventory.CountOf(4), 29);
}

TEST_F(ItemPackets, OneRequestAtATime) {
    // Counting also takes the packets out, so each call counts only what was sent since the last
    // call for that packet. `TakeSentPacket` returns an empty text when none is left.
    const auto countSent = [this](int packet) {
        int count = 0;
        while (!game.TakeSentPacket(packet).empty()) ++count;
        return count;
    };
    for (int i = 0; i < 2; ++i) Ask(kModeUseItem, 2);
    Ask(kModeDropItem, 2, 1);
    EXPECT_EQ(countSent(kAskUseItem), 1);
    EXPECT_EQ(countSent(kAskDrop), 0) << "no item can be dropped until the response about the potion arrives";
    // This response ends the wait and also sets the stack to the four pieces that are left.
    Receive(PacketWriter(kTellItemUsedV1).U16(2).U16(4).U8(1));

    for (int i = 0; i < 2; ++i) Ask(kModeWearItem, 3, kUpperHeadLocation);
    EXPECT_EQ(countSent(kAskWear), 1);
    // A refusal is a response too. If only success ended the wait, the player could send nothing
    // more after it.
    Receive(MakeItemWorn(3, kUpperHeadLocation, 0));
    EXPECT_EQ(DescribeItems(), "2:501x4 4:1740x30 3:2201x1 |5:2202 ") << "a refused request changes nothing";
    Ask(kModeDropItem, 2, 1);
    EXPECT_EQ(countSent(kAskDrop), 1) << "after a response, the next request is sent at once";
    Receive(MakeItemRemoved(2, 1));
    game.Mode().m_playerDead = true;
    // The drop has been answered and five seconds have passed, so no earlier request can hold
    // these back. Only the player's death can be the reason that nothing is sent. Slot 8 still
    // holds hat 5, so there would be something to take off.
    TestClock::now += 5000;
    Ask(kModeUseItem, 2);
    Ask(kModeDropItem, 2, 1);
    Ask(kModeTakeOffItem, 8, false);
    EXPECT_EQ(countSent(kAskUseItem) + countSent(kAskDrop) + countSent(kAskTakeOff), 0);
}

TEST_F(ItemPackets, ItemsCanMoveAgainAfterARefusal) {
    MarkMovePending(g_session.m_inventory, 2);
    EXPECT_TRUE(g_session.m_inventory.Find(2)->move.IsWaiting());
    // A refusal has index 0 and names no item. The client must therefore end the wait of item 2
    // without being told which item it was, and must not add anything.
    Receive(MakeItemGained(0, 0, 0, 0, 2));
    EXPECT_FALSE(g_session.m_inventory.Find(2)->move.IsWaiting());
    EXPECT_EQ(DescribeItems(), "2:501x5 4:1740x30 3:2201x1 |5:2202 ");
}

TEST_F(ItemPackets, DropNeedsTheDraggedItemAndEnoughPieces) {
    // It has to be static, because a member function of a local class can't use the ordinary local
    // variables of the function around it.
    static std::function<void(int)> answer;
    // Takes the place of the window that asks for the amount. It only keeps the callback, so the
    // test can change the inventory between the question and the answer.
    struct CountWnd : UIWindow {
        void OnRequest(RequestCall& call) override {
            call.Answer(kEnterCount, [](int, const std::function<void(int)>& asker) { answer = asker; });
        }
    };
    static constexpr UIWindowRow kWindows[] = {{kItemWnd, MakeUI<UIFrameWnd>, 10, 10, {}, {}},
                                               {kItemDropCntWnd, MakeUI<CountWnd>, 10, 10, {}, {}}};
    g_windowMgr.RegisterWindows(kWindows);
    g_windowMgr.MakeWindow(kItemWnd);
    const auto [x, y] = game.GetScreenPoint({13, 10});
    const auto drop = [&] {
        TestClock::now += 2000;
        // A stack of several pieces leads to a question about the amount. The packet can only
        // follow when `answer` is called.
        const ItemInfo item = *g_session.m_inventory.Find(2);
        SetDragItem(kDragInventory, item, item.count);
        game.screen.MoveMouseTo(x, y);
        Ask(kModeDragReleased, x, y);
    };
    drop();
    Receive(MakeItemRemoved(2, 5));
    Receive(MakeItemGained(2, 7777, 5, 3, 0));  // Another item has the index now.
    // The new item has the same index and also five pieces, so three would be a possible amount.
    // Only the id shows that it isn't the item that was dragged.
    answer(3);
    EXPECT_EQ(game.TakeSentPacket(kAskDrop), "");
    drop();
    // Six is more than the five that the player had when the question was asked, so nothing is
    // sent.
    answer(6);
    EXPECT_EQ(game.TakeSentPacket(kAskDrop), "") << "more pieces than the player has";
    // The player uses one of the five pieces while the client asks for the amount.
    Receive(MakeItemRemoved(2, 1));
    // Five was a valid answer when the question was asked, but only four pieces are left. The
    // client must lower the amount to 4 instead of refusing it like the 6 above.
    answer(5);
    EXPECT_EQ(game.TakeSentPacket(kAskDrop), GameScreen::Bytes(PacketWriter(kAskDrop).U16(2).U16(4)))
        << "all remaining pieces";
    // A static variable outlives the test, so the callback is let go while the game still exists.
    answer = nullptr;

    TestClock::now += 2000;
    SetDragItem(kDragInventory, *g_session.m_inventory.Find(3), 1);
    // A single piece is dropped without a question, so here the item changes during the drag
    // itself. The release must compare the dragged item with the one that has index 3 now.
    Receive(MakeItemRemoved(3, 1));
    Receive(MakeItemGained(3, 7777, 1, 3, 0));
    Ask(kModeDragReleased, x, y);
    EXPECT_EQ(game.TakeSentPacket(kAskDrop), "") << "another item has this index now";
}

TEST_F(ItemPackets, ReleaseOutsideTheProgramDropsNothing) {
    static constexpr UIWindowRow kBag[] = {{kItemWnd, MakeUI<UIFrameWnd>, 10, 10, {}, {}}};
    g_windowMgr.RegisterWindows(kBag);
    g_windowMgr.MakeWindow(kItemWnd);
    const auto [x, y] = game.GetScreenPoint({13, 10});
    game.screen.MoveMouseTo(x, y);
    const auto drag = [] { SetDragItem(kDragInventory, *g_session.m_inventory.Find(3), 1); };
    platform::Event event;
    event.type = platform::Event::Type::MouseLeave;
    // The release below uses the same point as a valid drop. The client must therefore remember
    // that the mouse has left, because the coordinates alone don't show it.
    g_mouse.OnEvent(event);
    drag();
    Ask(kModeDragReleased, x, y);
    EXPECT_EQ(g_drag.source, kDragNone);

    // An item must not fall to the ground while a message box is open.
    game.screen.MoveMouseTo(x, y);
    // `ErrorMsg` waits for an answer and runs this meanwhile, so it must be set before the call.
    // It also gives the answer that closes the box.
    game.screen.whileModal = [&] {
        drag();
        Ask(kModeDragReleased, x, y);
        EXPECT_EQ(g_drag.source, kDragNone);
        g_windowMgr.SetModalAnswer(kIdNo);
    };
    g_windowMgr.ErrorMsg("Use it?", kBoxYesNo);
    // Sent packets are kept until they are taken, so this check covers the release outside the
    // program as well as the one during the message box.
    EXPECT_EQ(game.TakeSentPacket(kAskDrop), "");

    // The drag ends when another program gets the keyboard focus.
    game.screen.MoveMouseTo(x, y);
    game.screen.PressMouseButton();
    drag();
    g_appActive = false;
    // The frame must run while the program is inactive, because that is when the drag ends. The
    // button is released only after the focus is back, so the release itself is an ordinary one.
    game.RunFrame();
    g_appActive = true;
    game.screen.ReleaseMouseButton();
    EXPECT_EQ(game.TakeSentPacket(kAskDrop), "");

    // The same item and the same point work once nothing stands in the way. This shows that the
    // attempts above didn't fail for another reason.
    drag();
    Ask(kModeDragReleased, x, y);
    EXPECT_EQ(game.TakeSentPacket(kAskDrop), GameScreen::Bytes(PacketWriter(kAskDrop).U16(3).U16(1)));
}

TEST_F(ItemPackets, StoreTheEquipmentOfOtherPlayers) {
    PacketWriter packet(kTellEquipmentOfOtherV2);
    packet.FixedText("Ann", 24).U16(1).U16(7).U16(0).U16(5).U16(0).U16(2).U16(3).U16(4).U8(1);
    // The three records are a hat, a costume and an item that isn't worn, which must go to no
    // slot. Each has 20 + 8 = 28 bytes. Index and id are the same as those of the player's own
    // hat, which must not change.
    for (const int place : std::initializer_list<int>{kUpperHeadLocation, kUpperCostumeLocation, 0})
        AddEquipment(packet, 5, 2202, place, place).Skip(8);
    Receive(packet);
    EXPECT_EQ(g_session.m_equipment.viewed.At(8).itemName, "2202");
    EXPECT_EQ(g_session.m_equipment.viewedCostume.At(8).itemName, "2202");
    EXPECT_EQ(DescribeItems(), "2:501x5 4:1740x30 3:2201x1 |5:2202 ");
}

TEST_F(ItemPackets, ReportRareItemsOfOthersInTheChat) {
    // Writes the part that the three kinds have in common. Texts have their length in front, so
    // the 3 belongs to "Ann". What follows depends on `kind`.
    const auto makeNotice = [](int kind) {
        PacketWriter packet(kTellRareItemFound);
        packet.U8(kind).U16(501).U8(3).FixedText("Ann", 3);
        return packet;
    };
    const std::string item = g_session.m_inventory.Find(2)->GetItemFullName();
    game.CaptureChat();
    // Kind 0 names the source by an id of two bytes, kind 1 by a text of four letters, and kind 2
    // has no source. The client must look up the id, so the first line has the item's name twice.
    Receive(makeNotice(0).U8(2).U16(501));
    Receive(makeNotice(1).U8(4).FixedText("Hare", 4));
    Receive(makeNotice(2));
    EXPECT_EQ(game.TakeChatLines(), FormatMsg(kTextObtainedFromMonster, "Ann", item, item) + '\n' +
                                        FormatMsg(kTextObtainedFromMonster, "Ann", "Hare", item) + '\n' +
                                        FormatMsg(kTextMemberObtainedItem, "Ann", item) + '\n');
}
