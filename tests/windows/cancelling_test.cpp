// Who cancels leaves nothing behind: the server hears what it waits for, and no more; the window is gone, and
// the next time it is as it was the first time.
#include "session/item_bag.h"
#include "session/player_state.h"
#include "session/session_tables.h"
#include "tests/support/game_screen.h"
#include "tests/windows/item_fixture.h"
#include "ui/edit_ctrl.h"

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

    static void FindEntries(const UIWindow* window, std::vector<UIWindow*>& entries) {
        for (const auto& child : window->Children()) {
            if (!child->IsShown() || !child->IsInsideParent()) continue;
            if (child->CanGetFocus()) entries.push_back(child.get());
            FindEntries(child.get(), entries);
        }
    }
    // Chooses the first row, types into every entry, and drops apples.
    void Fill(UIWindow* window, int source) {
        game.screen.Click(window, 60, 50);
        std::vector<UIWindow*> entries;
        FindEntries(window, entries);
        for (const UIWindow* entry : entries) {
            game.screen.Click(entry);
            game.screen.Type("7");
        }
        SetDragItem(source, MakeItem(kAppleIndex, kApple, 5), 5);
        int x = window->Width() / 2, y = window->Height() / 2;
        window->GetGlobalCoor(x, y);
        g_windowMgr.DropOnWindow(x, y, g_drag);
        const UIWindow* question = g_windowMgr.GetWindow(kItemDropCntWnd);
        if (question != nullptr && question->IsShown()) game.screen.Key(platform::kKeyEnter);
    }

    GameScreen game;
};

}  // namespace

TEST_F(Cancelling, LeavesNothingBehind) {
    using Packet = std::optional<PacketWriter>;
    struct Case {
        WindowId window;
        Packet offer;  // opens it; none: the player does
        Packet answer;
        int dragged = kDragInventory;
    };
    const auto question = [](std::uint16_t id) {
        return PacketWriter(id).U32(kHazel).U32(5).FixedText("Hazel", 24);
    };
    const Case cases[] = {
        {kItemIdentifyWnd, PacketWriter(0x177).U16(kAppleIndex), PacketWriter(0x178).U16(kNone)},
        {kItemCompositionWnd, PacketWriter(0x17b).U16(kAppleIndex),
         PacketWriter(0x17c).U16(kNone).U16(kNone)},
        {kMakingArrowListWnd, PacketWriter(0x1ad).U16(kApple), PacketWriter(0x1ae).U16(kNone)},
        {kMakingArrowListWnd, PacketWriter(0x25a).U16(1).U16(kApple), PacketWriter(0x25b).U16(1).U16(kNone)},
        {kPetEggListWnd, PacketWriter(0x1a6).U16(kAppleIndex), {}},
        {kSpellListWnd, PacketWriter(0x1cd).U32(14), PacketWriter(0x1ce)},
        {kSpellListWnd, PacketWriter(0x442).U32(1).U16(14), PacketWriter(0x443).U32(1)},
        {kItemRepairWnd, PacketWriter(0x1fc).U16(kAppleIndex).U16(kApple).Skip(9),
         PacketWriter(0x1fd).U16(kNone)},
        {kWeaponRefineWnd, PacketWriter(0x221).U16(kAppleIndex).U16(kApple).Skip(9),
         PacketWriter(0x222).U32(kNone)},
        {kMakeTargetListWnd, PacketWriter(0x18d).U16(kApple).Skip(6), PacketWriter(0x18e)},

        {kJoinPartyAcceptWnd, PacketWriter(0x2c6).U32(9).FixedText("Hazel", 24), PacketWriter(0x2c7).U32(9)},
        {kJoinGuildAcceptWnd, PacketWriter(0x16a).U32(9).FixedText("Hazel", 24), PacketWriter(0x16b).U32(9)},
        {kAllyGuildAcceptWnd, PacketWriter(0x171).U32(9).FixedText("Hazel", 24), PacketWriter(0x172).U32(9)},
        {kJoinFriendAcceptWnd, question(0x207), PacketWriter(0x208).U32(kHazel).U32(5)},
        {kCoupleAcceptWnd, question(0x1e2), PacketWriter(0x1e3).U32(kHazel).U32(5)},
        {kBabyAcceptWnd, question(0x1f6), PacketWriter(0x1f7).U32(kHazel).U32(5)},
        {kExchangeAcceptWnd, PacketWriter(0x1f4).FixedText("Hazel", 24).U32(kHazel).U16(12),
         PacketWriter(0xe6).U8(4)},

        {kChooseSellBuyWnd, PacketWriter(0xc4).U32(7), {}},
        {kItemPurchaseWnd, PacketWriter(0xc6).U32(9).U32(9).U8(0).U16(kApple), {}, kDragNpcShop},
        {kItemSellWnd, PacketWriter(0xc7).U16(kAppleIndex).U32(9).U32(9), {}, kDragNpcShop},
        {kMerchantItemPurchaseWnd,
         PacketWriter(0x800)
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
        {kMerchantShopMakeWnd, PacketWriter(0x12d).U16(3), PacketWriter(0x1b2).Skip(81), kDragCartMirror},
        {kBuyingStoreMakeWnd, PacketWriter(0x810).U8(3), PacketWriter(0x811).Skip(85), kDragBuyingMirror},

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
        const auto texts = game.screen.Texts(window);
        Fill(window, c.dragged);
        game.AllSent();
        game.screen.Click(c.window, kIdCancel);
        EXPECT_EQ(game.AllSent(), c.answer ? GameScreen::Bytes(*c.answer) : "");
        EXPECT_EQ(g_windowMgr.GetWindow(c.window), nullptr);
        EXPECT_EQ(g_drag.source, kDragNone);
        window = open();
        ASSERT_NE(window, nullptr);
        EXPECT_EQ(game.screen.Texts(window), texts);
        game.screen.Click(c.window, kIdCancel);
    }
}
