// Windows in which the player presses "Cancel". The server gets the response that it waits for and nothing
// else, the window closes, and it is empty when it is opened again.
#include "session/items/cart.h"
#include "session/items/item_list.h"
#include "session/session_tables.h"
#include "tests/support/game_screen.h"
#include "tests/windows/item_fixture.h"
#include "ui/controls/edit_ctrl.h"

namespace {

constexpr int kApple = 501, kAppleIndex = 2, kHazel = 100000;
constexpr std::uint32_t kNone = 0xffffffff;

class Cancelling : public testing::Test {
protected:
    Cancelling() {
        RegisterAllWindows();
        game.screen.Folder().Write("IdNum2ItemDisplayNameTable.txt", "501#Apple#\r\n");
        game.screen.Folder().Write("BuyingStoreItemList.txt", "501#\r\n");
        LoadItemTables();
        LoadBuyingStoreItems();
        g_session.m_zeny = 1000;
        g_session.m_inventory.Assign({MakeItem(kAppleIndex, kApple, 5)});
        g_session.m_cart.items = g_session.m_inventory;
    }
    ~Cancelling() override { ClearDrag(); }

    static void FindTextBoxes(const UIWindow* window, std::vector<UIWindow*>& entries) {
        for (const auto& child : window->Children()) {
            if (!child->IsShown()) continue;
            if (child->CanGetFocus()) entries.push_back(child.get());
            FindTextBoxes(child.get(), entries);
        }
    }
    // Selects the first row, types into every text box, and drops apples.
    void FillWindow(UIWindow* window, DragSource source) {
        game.screen.Click(window, 60, 50);
        std::vector<UIWindow*> entries;
        FindTextBoxes(window, entries);
        for (const UIWindow* entry : entries) {
            game.screen.Click(entry);
            game.screen.Type("7");
        }
        SetDragItem(source, MakeItem(kAppleIndex, kApple, 5), 5);
        int x = window->Width() / 2, y = window->Height() / 2;
        window->GetGlobalCoor(x, y);
        g_windowMgr.DropOnWindow(x, y, g_drag);
        const UIWindow* question = g_windowMgr.GetWindow(kItemDropCntWnd);
        if (question != nullptr && question->IsShown()) game.screen.PressKey(platform::kKeyEnter);
    }

    GameScreen game;
};

}  // namespace

TEST_F(Cancelling, SendsResponseAndClearsWindow) {
    using Packet = std::optional<PacketWriter>;
    struct Case {
        WindowId window;
        // The packet that opens the window. Without one, the player opens it.
        Packet offer;
        Packet answer;
        DragSource dragged = kDragInventory;
    };
    const auto question = [](PacketId id) {
        return PacketWriter(id).U32(kHazel).U32(5).FixedText("Hazel", 24);
    };
    const Case cases[] = {
        {kItemIdentifyWnd, PacketWriter(kTellUnidentified).U16(kAppleIndex),
         PacketWriter(kAskIdentify).U16(kNone)},
        {kItemCompositionWnd, PacketWriter(kTellCardTargets).U16(kAppleIndex),
         PacketWriter(kAskInsertCard).U16(kNone).U16(kNone)},
        {kMakingArrowListWnd, PacketWriter(kTellArrowMaterials).U16(kApple),
         PacketWriter(kAskMakeArrow).U16(kNone)},
        {kMakingArrowListWnd, PacketWriter(kTellDishes).U16(1).U16(kApple),
         PacketWriter(kAskCook).U16(1).U16(kNone)},
        {kPetEggListWnd, PacketWriter(kTellEggs).U16(kAppleIndex), {}},
        {kSpellListWnd, PacketWriter(kTellAutoSpells).U32(14), PacketWriter(kAskAutoSpell)},
        {kSpellListWnd, PacketWriter(kTellListedSkills).U32(1).U16(14), PacketWriter(kAskListedSkill).U32(1)},
        {kItemRepairWnd, PacketWriter(kTellRepairable).U16(kAppleIndex).U16(kApple).Skip(9),
         PacketWriter(kAskRepair).U16(kNone)},
        {kWeaponRefineWnd, PacketWriter(kTellRefinable).U16(kAppleIndex).U16(kApple).Skip(9),
         PacketWriter(kAskRefine).U32(kNone)},
        {kMakeTargetListWnd, PacketWriter(kTellProducts).U16(kApple).Skip(6), PacketWriter(kAskMake)},

        {kJoinPartyAcceptWnd, PacketWriter(kTellPartyInvitationV2).U32(9).FixedText("Hazel", 24),
         PacketWriter(kAskAnswerParty).U32(9)},
        {kJoinGuildAcceptWnd, PacketWriter(kTellGuildInvitation).U32(9).FixedText("Hazel", 24),
         PacketWriter(kAskAnswerGuild).U32(9)},
        {kAllyGuildAcceptWnd, PacketWriter(kTellAllianceAsked).U32(9).FixedText("Hazel", 24),
         PacketWriter(kAskAnswerAlliance).U32(9)},
        {kJoinFriendAcceptWnd, question(kTellFriendAsks), PacketWriter(kAskAnswerFriend).U32(kHazel).U32(5)},
        {kCoupleAcceptWnd, question(kTellMarriageAsked), PacketWriter(kAskAnswerMarriage).U32(kHazel).U32(5)},
        {kBabyAcceptWnd, question(kTellAdoptionAsked), PacketWriter(kAskAnswerAdoption).U32(kHazel).U32(5)},
        {kExchangeAcceptWnd, PacketWriter(kTellExchangeAskedV2).FixedText("Hazel", 24).U32(kHazel).U16(12),
         PacketWriter(kAskAnswerExchange).U8(4)},

        {kChooseSellBuyWnd, PacketWriter(kTellDealOffered).U32(7), {}},
        {kItemPurchaseWnd, PacketWriter(kTellGoods).U32(9).U32(9).U8(0).U16(kApple), {}, kDragNpcShop},
        {kItemSellWnd, PacketWriter(kTellWantedItems).U16(kAppleIndex).U32(9).U32(9), {}, kDragNpcShop},
        {kMerchantItemPurchaseWnd,
         PacketWriter(kTellShopGoodsV2)
             .U32(kHazel)
             .U32(5)
             .U32(9)
             .U16(9)
             .U16(kAppleIndex)
             .U8(0)
             .U16(kApple)
             .U8(1)
             .Skip(10),
         {},
         kDragShopVisited},
        {kMerchantShopMakeWnd, PacketWriter(kTellMayOpenShop).U16(3), PacketWriter(kAskOpenShop).Skip(81),
         kDragCartMirror},
        {kBuyingStoreMakeWnd, PacketWriter(kTellMayOpenBuyingStore).U8(3),
         PacketWriter(kAskOpenBuyingStore).Skip(85), kDragBuyingMirror},

        {kChatRoomMakeWnd, {}, {}},
        {kGraffiStrboxWnd, {}, {}},
        {kTalkboxTrapInputWnd, {}, {}},
        {kGuildLeaveReasonDescWnd, {}, {}},
        {kPartySettingWnd, {}, {}},
        {kSeekPartyMBWnd, {}, {}},
        {kAuctionMsgWnd, {}, {}},
    };
    for (Case c : cases) {
        SCOPED_TRACE("window " + std::to_string(c.window));
        const auto open = [&] {
            if (c.offer)
                game.Receive(*c.offer);
            else
                g_windowMgr.MakeWindow(c.window);
            return g_windowMgr.GetWindow(c.window);
        };
        UIWindow* window = open();
        ASSERT_NE(window, nullptr);
        const auto texts = game.screen.ReadTexts(window);
        FillWindow(window, c.dragged);
        game.TakeAllSentPackets();
        game.screen.Click(c.window, kIdCancel);
        EXPECT_EQ(game.TakeAllSentPackets(), c.answer ? GameScreen::Bytes(*c.answer) : "");
        EXPECT_EQ(g_windowMgr.GetWindow(c.window), nullptr);
        EXPECT_EQ(g_drag.source, kDragNone);
        window = open();
        ASSERT_NE(window, nullptr);
        EXPECT_EQ(game.screen.ReadTexts(window), texts);
        game.screen.Click(c.window, kIdCancel);
    }
}
