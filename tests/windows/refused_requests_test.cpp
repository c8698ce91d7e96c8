// If the server refuses a request or doesn't respond at all, the player can repeat it. The same request is
// sent again, and the player hasn't lost any item meanwhile.
#include "gamemode/items/item_actions.h"
#include "gamemode/trade/trade_offer.h"
#include "session/companions/companions.h"
#include "session/items/cart.h"
#include "session/items/equipment.h"
#include "session/items/inventory.h"
#include "session/items/storage.h"
#include "session/trade/exchange.h"
#include "session/trade/shops.h"
#include "shell/packet_values.h"
#include "tests/support/game_screen.h"
#include "tests/windows/item_fixture.h"
#include "ui/controls/edit_ctrl.h"
#include "ui/drag_record.h"
#include "ui/window_requests.h"
#include "windows/crafting/make_target_wnd.h"
#include "windows/post/mail_list_wnd.h"

namespace {

// Sends requests from a simulated client, answers them with hand-made packets or not at all, and
// looks at what the client sends next and what the player still owns. The fixture gives each test
// the same items, zeny and actors, and moves a test clock forward, so that timeouts pass without
// real waiting. The first test runs a table of actions through every listed refusal and one silent
// round. The others follow single windows and trades, where the order of responses decides whether
// a window closes or an offer is locked.
constexpr int kApple = 501, kHat = 2201, kStar = 1000, kEgg = 9001;
constexpr int kHead = 256;
constexpr int kHare = 7, kHazel = 8;
constexpr int kMe = GameScreen::kMe;

// One action of the player, with the packet it must send and the responses that refuse it. The
// list may be empty, and then only silence is tested. `ask` is a plain function pointer, so a
// lambda in the table can't capture anything and gets the game as its argument.
struct Case {
    const char* what;
    PacketId request;
    void (*ask)(GameScreen&);
    std::vector<PacketWriter> refusals;
    // Whether the player would pay twice if the server got the request twice.
    bool costs = false;
};
constexpr bool kCosts = true;

// Returns one response for each of the result codes. All begin with the same fields.
std::vector<PacketWriter> MakeRefusals(const PacketWriter& begin, std::initializer_list<int> results) {
    std::vector<PacketWriter> packets;
    // Copies the common fields into a new packet and appends the result to the copy, so `begin`
    // stays unchanged for the next code.
    for (const int result : results) packets.emplace_back(begin).U8(result);
    return packets;
}
// Joins the refusals of two versions of a response into one list, so that a single case covers
// both.
std::vector<PacketWriter> operator+(std::vector<PacketWriter> a, const std::vector<PacketWriter>& b) {
    a.insert(a.end(), b.begin(), b.end());
    return a;
}

class RefusedRequests : public testing::Test {
protected:
    // Items are addressed by their index, the first argument of MakeItem, and not by their kind.
    // Index 2 exists in both the inventory and the cart, and indexes 3 and 5 are two hats of the
    // same kind.
    RefusedRequests() {
        RegisterAllWindows();
        game.AddActor(kHare, 1063, {17, 10});
        game.AddActor(kHazel, 0, {9, 9});
        game.Receive(PacketWriter(kTellActorName).U32(kHazel).FixedText("Hazel", 24));
        g_session.m_inventory.Assign({MakeItem(2, kApple, 5), MakeItem(3, kHat, 1, 5),
                                      MakeItem(4, kStar, 3, 3), MakeItem(6, kEgg, 1, 7),
                                      MakeItem(7, kEgg, 1, 7)});
        // The worn hat is kept apart from the inventory. If a refused request to equip or take off
        // an item changed it anyway, DescribeItems would no longer end in "wears 5".
        ItemInfo worn = MakeItem(5, kHat, 1, 5);
        worn.wearState = kBodyLocation;
        g_session.m_equipment.worn.Wear(worn);
        g_session.m_cart.items.Assign({MakeItem(2, kApple, 9)});
        g_session.m_zeny = 1000;
        g_session.m_pet.eggIndex = 6;
        // Lets more time pass than a request can wait, so that nothing from the setup holds back
        // the first request of a test.
        Wait(5020);
    }
    // The drag record is global and would outlive the fixture.
    ~RefusedRequests() override { ClearDrag(); }

    // The clock jumps in one step and a single frame follows, which is where the client can notice
    // that a request has timed out.
    void Wait(int milliseconds) {
        TestClock::now += static_cast<std::uint32_t>(milliseconds);
        game.RunFrame();
    }
    // Presses the button 3000 and 5020 ms after a request that the server hasn't answered. The request times
    // out after 5000 ms, so only the second press has an effect. No frame runs between the two.
    void PressButton(int windowId, int button) {
        for (const int wait : {3000, 2020}) {
            TestClock::now += static_cast<std::uint32_t>(wait);
            // The window has to be still open at both presses, since the result of GetWindow is
            // used without a check. A window that closed at the first press would end the test in
            // a crash.
            g_windowMgr.GetWindow(windowId)->OnCommand({button});
        }
        game.RunFrame();
        game.RunFrame();
    }
    // Receives a packet that isn't a response. The server may have sent it before it got the request, so it
    // says nothing about the request.
    void ReceiveAnyPacket() { game.Receive(PacketWriter(kTellContactEnded).Skip(0)); }
    // Answers all requests for the server's time. The client may have sent several of them.
    void ReceiveServerTimes() {
        for (int i = 0; i < 4; ++i) game.Receive(PacketWriter(kTellServerTime).U32(1));
    }

    // Puts everything a request could cost into one line, so that a single comparison shows any
    // loss. After the setup it reads "1000 zeny, egg 6: 2x5 3x1 4x3 6x1 7x1, 2x9, wears 5", with
    // the inventory before the cart.
    static std::string DescribeItems() {
        std::string text = FormatText("%d zeny, egg %d:", g_session.m_zeny, g_session.m_pet.eggIndex);
        for (const ItemList* bag : {&g_session.m_inventory, &g_session.m_cart.items}) {
            // The map sorts by index. An item that was taken out and put back at another place in
            // the bag therefore still gives the same text.
            std::map<int, int> counts;
            for (const ItemInfo& item : *bag) counts[item.itemIndex] = item.count;
            for (const auto& [index, count] : counts) text += FormatText(" %dx%d", index, count);
            text += ",";
        }
        text += FormatText(" wears %d", g_session.m_equipment.worn.At(kBodySlot).itemIndex);
        return text;
    }

    GameScreen game;
};

// Does the same as the windows, which don't let the player drag an item that is already being moved.
template <auto request, ItemList& (*bag)()>
void Move(GameScreen&) {
    // Item 2 must exist in the bag. While it is being moved, nothing is asked, and the test then
    // sees no packet.
    if (!bag().Find(2)->move.IsWaiting()) Ask(request, 2, 1);
}
// Move takes its bag as a template argument. A function can be passed there and finds the list in
// the session at the time of the call.
ItemList& Bag() { return g_session.m_inventory; }
ItemList& Cart() { return g_session.m_cart.items; }

// Drops one piece of an item into a window without moving the mouse. The count is set to 1 because
// the stack may be larger: item 4 has three pieces and item 2 has five.
void DropInto(UIWindow* window, int itemIndex) {
    SetDragItem(kDragInventory, *g_session.m_inventory.Find(itemIndex), 1);
    g_drag.item.count = 1;
    window->DragAndDrop(0, 0, g_drag);
    ClearDrag();
}

void MakeKnife(GameScreen&) {
    // The product is chosen before the material is dropped in, and the command for OK then sends
    // the request. All of this is repeated for every attempt, so a second request is built from
    // the same choices.
    auto* const making = g_windowMgr.MakeWindow<UIMakeTargetProcessWnd>(kMakeTargetProcessWnd);
    making->SetProduct(1201);
    DropInto(making, 4);
    making->OnCommand({kIdOk});
}

void SendMail(GameScreen& game) {
    // This is the command of the button. Click finds the button by it, while the click on the form
    // before it uses a position to put the cursor into the text field.
    constexpr int kSend = 249;
    auto* const form = g_windowMgr.MakeWindow<UIMailListWnd>(kMailListWnd);
    // Starts a new mail for each attempt. A repeated request can only equal the first one if the
    // text isn't added to what was typed before.
    form->Compose("Hazel");
    game.screen.Click(form, 95, 70);
    game.screen.Type("Hello");
    game.screen.Click(kMailListWnd, kSend);
}

PacketWriter MakeItemGained() {
    // All fields before the result are zero. The result itself is left out here, because
    // MakeRefusals appends it.
    PacketWriter packet(kTellItemGainedV1);
    packet.U16(0).U16(0).U16(0).U8(0).Skip(10).U16(0).U8(0);
    return packet;
}

}  // namespace

// All cases run in the same game, one after another. Each must therefore leave the items, the
// windows and the waiting requests as it found them, or the next case would fail for a reason that
// isn't its own.
TEST_F(RefusedRequests, CanBeSentAgainAfterEachRefusalAndTimeout) {
    // The same response refuses an emotion and the making of an item, so both cases share it.
    const std::vector<PacketWriter> noSkill{PacketWriter(kTellSkillFailed).U16(1).U32(1).U8(0).U8(0)};
    const Case kCases[] = {
        {"use an item", kAskUseItem, [](GameScreen&) { Ask(kModeUseItem, 2); },
         MakeRefusals(PacketWriter(kTellItemUsedV1).U16(2).U16(5), {0}) +
             MakeRefusals(PacketWriter(kTellItemUsedV2).U16(2).U16(kApple).U32(kMe).U16(5), {0}),
         kCosts},
        {"drop an item",
         kAskDrop,
         [](GameScreen&) { Ask(kModeDropItem, 2, 1); },
         {PacketWriter(kTellItemRemovedV1).U16(2).U16(0)},
         kCosts},
        {"equip an item", kAskWear, [](GameScreen&) { Ask(kModeWearItem, 3, kHead); },
         MakeRefusals(PacketWriter(kTellWornV1).U16(3).U16(kHead).U16(0), {0, 2, 99}) +
             MakeRefusals(PacketWriter(kTellWornV2).U16(3).U16(kHead).U16(0), {1, 2, 99})},
        {"take off an item", kAskTakeOff, [](GameScreen&) { Ask(kModeTakeOffItem, 4, false); },
         MakeRefusals(PacketWriter(kTellTakenOffV1).U16(5).U16(16), {0}) +
             MakeRefusals(PacketWriter(kTellTakenOffV2).U16(5).U16(16), {1, 99})},
        {"move an item to the storage",
         kAskInventoryToStorage,
         Move<kModeInventoryToStorage, Bag>,
         {PacketWriter(kTellStorageFull).Skip(0)},
         kCosts},
        {"move an item to the cart", kAskInventoryToCart, Move<kModeInventoryToCart, Bag>,
         MakeRefusals(PacketWriter(kTellCartRefused), {0, 1, 99})},
        {"take an item from the cart", kAskCartToInventory, Move<kModeCartToInventory, Cart>,
         MakeRefusals(MakeItemGained(), {1, 2, 4, 5, 6, 7, 99})},
        {"pick up an item", kAskPickUp, [](GameScreen&) { Ask(kModePickUp, 700); },
         MakeRefusals(MakeItemGained(), {1, 2, 4, 6, 99})},
        {"show an emotion", kAskEmotion, [](GameScreen&) { Ask(kModeEmotion, 3); }, noSkill},
        {"raise a stat",
         kAskRaiseStat,
         [](GameScreen&) { Ask(kModeRaiseStatus, 13, 1); },
         {PacketWriter(kTellStatRaised).U16(13).U8(0).U8(0)},
         kCosts},
        {"offer an item in a trade", kAskAddToExchange, [](GameScreen&) { Ask(kModeAddToExchange, 2, 1); },
         MakeRefusals(PacketWriter(kTellExchangeAdded).U16(2), {1, 2, 3, 4, 99}), kCosts},
        {"buy an item for points",
         kAskBuyForCash,
         [](GameScreen&) {
             // Fills the list before every request, so that a repeat buys the same as the first
             // attempt.
             g_session.m_npcShop.bought.Assign({MakeItem(2, kApple, 1)});
             Ask(kModeBuyForCash, 0);
         },
         {PacketWriter(kTellCashBought).U32(0).U32(0).U16(6)},
         kCosts},
        {"enter a chat room", kAskEnterRoom, [](GameScreen&) { Ask(kModeEnterRoom, 5, "x"); },
         MakeRefusals(PacketWriter(kTellRoomRefused), {0, 1, 2, 3, 4, 5, 6, 7, 99})},
        {"make a knife", kAskMake, MakeKnife, noSkill, kCosts},
        {"feed the pet",
         kAskPetMenu,
         [](GameScreen&) { Ask(kModePetMenu, kPetFeed); },
         {PacketWriter(kTellPetFed).U8(0).U16(kApple)},
         kCosts},
        {"feed the homunculus",
         kAskHomunculusMenu,
         [](GameScreen&) { Ask(kModeHomunculusMenu, kHomunculusFeed); },
         {PacketWriter(kTellHomunculusFed).U8(0).U16(kApple)},
         kCosts},
        {"attach an item to a mail", kAskAttachToMail,
         [](GameScreen&) {
             // The request is sent by dropping the item, so a form has to be open and ready for a
             // new mail first.
             auto* const form = g_windowMgr.MakeWindow<UIMailListWnd>(kMailListWnd);
             form->Compose("Hazel");
             DropInto(form, 2);
         },
         MakeRefusals(PacketWriter(kTellMailAttached).U16(2), {1, 99})},
        {"send a mail", kAskSendMail, SendMail, MakeRefusals(PacketWriter(kTellMailSent), {1, 99}), kCosts},
        {"hatch an egg",
         kAskHatchPet,
         [](GameScreen& game) {
             // The list of eggs comes from the server and opens the window that is double-clicked
             // here. It names egg 7, as egg 6 already belongs to the current pet.
             game.Receive(PacketWriter(kTellEggs).U16(7));
             game.screen.DoubleClick(g_windowMgr.GetWindow(kPetEggListWnd), 60, 50);
         },
         {}},
        {"walk", kAskWalk, [](GameScreen& game) { game.Player().WalkTo({12, 12}); }, {}},
        {"walk to a monster to attack it",
         kAskWalk,
         [](GameScreen& game) { game.Player().BeginAttacks(kHare, PlayerIntent::kDone); },
         {}},
    };
    for (const Case& c : kCases) {
        // In milliseconds. `kPause` is longer than the player has to wait between two requests, and
        // `kTimeout` is longer than any request waits for its response.
        constexpr int kPause = 2520, kTimeout = 5020;
        const std::string before = DescribeItems();
        // The extra round after the last refusal is the silent one. Equipping an item has six
        // refusals and thus seven rounds, while walking has none and runs once.
        for (std::size_t i = 0; i <= c.refusals.size(); ++i) {
            SCOPED_TRACE(FormatText("%s, answer %d of %d", c.what, static_cast<int>(i),
                                    static_cast<int>(c.refusals.size())));
            // Removes packets of earlier rounds, so that the request found below was sent by this
            // one.
            game.TakeAllSentPackets();
            c.ask(game);
            game.RunFrame();
            const std::string request = game.TakeSentPacket(c.request);
            // An empty text would mean that nothing was sent. Without this check, the comparison
            // at the end of the round could succeed with two empty texts.
            EXPECT_NE(request, "");
            if (i < c.refusals.size()) {
                PacketWriter refusal = c.refusals[i];
                game.Receive(refusal);
            }
            const bool isSilent = i == c.refusals.size();
            // After a refusal, the short pause must be enough to ask again. Without an answer, the
            // request has to time out first.
            Wait(isSilent ? kTimeout : kPause);
            if (isSilent && c.costs) {
                // An unrelated packet must not release a request that costs something. The repeat
                // stays blocked until the server's time arrives below, because that is a response
                // to something the client asked.
                ReceiveAnyPacket();
                c.ask(game);
                game.RunFrame();
                EXPECT_EQ(game.TakeSentPacket(c.request), "")
                    << "the request isn't repeated, because the first one may only be late";
                // The item can't be made yet, so the player gets the chosen materials back.
                ReturnChosenMaterials();
            }
            // Comes before the comparison and the repeat in every round: in a silent one, a
            // request with costs may be sent again only after this.
            ReceiveServerTimes();
            EXPECT_EQ(DescribeItems(), before);
            c.ask(game);
            game.RunFrame();
            // Compares the complete packets, so a repeat with another item, count or target fails
            // too.
            EXPECT_EQ(game.TakeSentPacket(c.request), request);
            // The repeat isn't answered either. It has to time out and be settled before the next
            // round can ask again.
            Wait(kTimeout);
            ReceiveServerTimes();
        }
        // Ends the walk or the attack that the last cases begin. Otherwise the player could go on
        // sending requests of its own.
        game.Player().EndAction();
        // An open form or list would still hold the choices of this case when the next one starts.
        for (const int id : {kMailListWnd, kMakeTargetProcessWnd, kPetEggListWnd})
            g_windowMgr.CloseWindow(id);
        Wait(kTimeout);
    }
}

// These windows usually close when the server responds. They must also close if it never does.
TEST_F(RefusedRequests, WindowsCloseEvenIfServerIsSilent) {
    // The message about the counts opens the storage window. The click is the first request to
    // close it, and PressButton then repeats it before and after the timeout.
    game.Receive(PacketWriter(kTellStorageCounts).U16(1).U16(300));
    game.screen.Click(kItemStoreWnd, kIdClose);
    PressButton(kItemStoreWnd, kIdClose);
    EXPECT_EQ(g_windowMgr.GetWindow(kItemStoreWnd), nullptr);

    Ask(kModeMakeRoom, ChatRoomInfo{.title = "Tea"});
    game.Receive(PacketWriter(kTellRoomOpened).U8(0));
    // Here the Escape key makes the first request to leave, and the button repeats it.
    game.screen.PressKey(platform::kKeyEscape);
    PressButton(kChatRoomWnd, kIdClose);
    EXPECT_EQ(g_windowMgr.GetWindow(kChatRoomWnd), nullptr);

    // From here on, chat lines go to a list of the test. Otherwise the chat window would cover the buttons of
    // the exchange window.
    game.CaptureChat();
    game.Receive(PacketWriter(kTellExchangeAnswerV2).U8(3).U32(kHazel).U16(12));
    Ask(kModeAddToExchange, 2, 3);
    game.Receive(PacketWriter(kTellExchangeAdded).U16(2).U8(0));
    // Three of the five apples are in the offer now.
    EXPECT_EQ(g_session.m_inventory.CountOf(2), 2);
    game.TakeAllSentPackets();
    // The server refuses the zeny that the player offers. Then the player can still change the offer.
    game.screen.DoubleClick(g_windowMgr.GetWindow(kExchangeWnd), 190, 338);
    game.screen.Type("400");
    // The server refuses the zeny twice and then accepts it. Every press of OK must send the offer
    // again, and the request to lock may follow only after the acceptance.
    for (const bool isRefused : {true, true, false}) {
        game.screen.Click(kExchangeWnd, kIdOk);
        EXPECT_NE(game.TakeSentPacket(kAskAddToExchange).size(), 0u);
        EXPECT_EQ(game.TakeSentPacket(kAskLockExchange), "");
        // Item 0 stands for the zeny in an offer.
        game.Receive(PacketWriter(kTellExchangeAdded).U16(0).U8(isRefused ? 1 : 0));
        // The response alone triggers the lock: nothing is clicked between the two.
        EXPECT_EQ(game.TakeSentPacket(kAskLockExchange).empty(), isRefused);
    }
    game.screen.Click(kExchangeWnd, kIdCancel);
    PressButton(kExchangeWnd, kIdCancel);
    EXPECT_EQ(g_windowMgr.GetWindow(kExchangeWnd), nullptr);
    // Closing the window returns the offer: 2 + 3 apples are 5 again, and the 400 zeny are back in
    // the 1000.
    EXPECT_EQ(std::pair(g_session.m_inventory.CountOf(2), g_session.m_zeny), std::pair(5, 1000));

    game.Receive(PacketWriter(kTellDialogueLine).U32(kHazel).Text("Wait a moment."));
    game.RunFrame();
    game.TakeAllSentPackets();
    game.screen.PressKey(platform::kKeyEscape);
    // Unlike the windows above, the dialogue closes at once. The client tells the server but
    // doesn't wait for a response.
    EXPECT_NE(game.TakeSentPacket(kAskCloseDialogue), "");
    EXPECT_EQ(g_windowMgr.GetWindow(kSayDialogWnd), nullptr);
}

TEST_F(RefusedRequests, LateTradeResponsesApplyToTheirItem) {
    game.Receive(PacketWriter(kTellExchangeAnswerV2).U8(3).U32(kHazel).U16(12));
    // Five offers are sent, and none is answered before the next: three apples, one more apple,
    // one star, then 300 zeny and finally 400 zeny.
    for (const auto& [item, count] : {std::pair(2, 3), {2, 1}, {4, 1}, {0, 300}, {0, 400}}) {
        Ask(kModeAddToExchange, item, count);
        // Each offer has to time out, and the server's time has to arrive, before the client may
        // send the next one.
        Wait(5020);
        ReceiveServerTimes();
    }
    Ask(kModeLockExchange);
    // The responses come in the order of the requests. The first one for item 2 accepts the three
    // apples, and the second refuses the single one, so the offer must hold three and not four.
    for (const auto& [item, result] : {std::pair(2, 0), {2, 1}, {4, 0}})
        game.Receive(PacketWriter(kTellExchangeAdded).U16(item).U8(result));
    EXPECT_EQ(game.TakeSentPacket(kAskLockExchange), "")
        << "the offer isn't locked before the server accepts the zeny";
    // Now nothing is left to wait for, and the lock requested earlier is sent without another
    // click.
    game.Receive(PacketWriter(kTellExchangeAdded).U16(0).U8(0));
    EXPECT_NE(game.TakeSentPacket(kAskLockExchange), "");
    const ExchangeState& exchange = g_session.m_exchange;
    // The later amount replaces the earlier one, so the offer has 400 zeny and not 700.
    EXPECT_EQ(std::tuple(exchange.mine.CountOf(2), exchange.mine.CountOf(4), exchange.myZeny),
              std::tuple(3, 1, 400));
}

TEST_F(RefusedRequests, CancelledTradeDoesNotLockNextOne) {
    // Opens a trade with the same player. It is called twice, with a cancelled trade in between.
    const auto begin = [this] {
        game.Receive(PacketWriter(kTellExchangeAnswerV2).U8(3).U32(kHazel).U16(12));
    };
    begin();
    Ask(kModeAddToExchange, 0, 400);
    // The zeny hasn't been accepted yet, so this lock has to wait. The cancellation must drop it
    // together with the trade.
    Ask(kModeLockExchange);
    game.Receive(PacketWriter(kTellExchangeCancelled).Skip(0));
    begin();
    Ask(kModeAddToExchange, 2, 1);
    // An accepted item is just what would release a waiting lock. If the one from the first trade
    // had survived, it would be sent here and lock the new offer without the player's wish.
    game.Receive(PacketWriter(kTellExchangeAdded).U16(2).U8(0));
    EXPECT_EQ(game.TakeSentPacket(kAskLockExchange), "");
}
