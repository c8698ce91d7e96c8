// Windows that packets have opened. After a recording has restored them, they must show the same texts as
// before.
#include <map>
#include <set>

#include "core/tagged_record.h"
#include "render/texts/text_encoding.h"
#include "replay/session_state.h"
#include "session/chat/chat_state.h"
#include "session/items/storage.h"
#include "session/session_tables.h"
#include "session/trade/exchange.h"
#include "session/trade/shops.h"
#include "tests/support/game_screen.h"
#include "tests/windows/item_fixture.h"
#include "ui/recorded_windows.h"
#include "ui/window_types.h"

namespace {

// The test sends packets that open windows, notes the texts on the screen, and records the session
// and the windows. It then clears both, restores them from the recorded bytes and compares the
// texts and a second recording with the first. Everything goes through the global session and
// window manager, so the order matters: windows are recorded before they are removed, and the
// session is restored before the windows that show its data.
constexpr int kApple = 501, kConvertible = 990, kKnife = 1201;

// The test's loop unpacks these fields by position, so their order has to match its structured
// binding.
struct WindowPacket {
    std::string word;  // A text that has to be visible after the packet.
    PacketWriter packet;
    // Whether the player selects the first of the offered rows.
    bool isChosen = false;
};

// Returns the texts of each open window, by window id.
std::map<int, std::vector<std::string>> ReadWindows(UIScreen& screen) {
    // Static because the listener captures nothing and can reach the map only this way. The map
    // outlives the call, so it has to be cleared at the start of the next one.
    static std::map<int, std::vector<std::string>> all;
    all.clear();
    // Texts are noted while they are drawn. A window that didn't need to be drawn again would
    // otherwise be missing from the result.
    g_windowMgr.InvalidateAllWindows();
    UIWindow::SetTextListener([](const UIWindow& drawing, int, int, std::string_view text) {
        const UIWindow* window = &drawing;
        while (window->Parent() != nullptr) window = window->Parent();
        // Controls draw texts too. The loop above climbs to the outermost parent, so their texts
        // count for the window that contains them.
        all[window->Id()].push_back(TextToUtf8(text));
    });
    screen.RunFrame();
    // Later frames must not add texts to the map.
    UIWindow::SetTextListener(nullptr);
    // Returns a copy, so the texts from before the restoration survive the next call, which clears
    // the map.
    return all;
}

// Closes all windows and replaces the session's data by the recorded data, as for somebody who watches a
// recording.
void MoveToNewSession() {
    std::map<int, std::vector<std::uint8_t>> recorded;
    // All chunks are written before anything is cleared, as they are the only source for the
    // restored session.
    recorded[kCharacterChunk] = WriteSessionChunk(kCharacterChunk);
    for (const int chunk : kSessionChunks) recorded[chunk] = WriteSessionChunk(chunk);
    g_windowMgr.RemoveAllWindows();
    // Without these resets, a window could show data left over from the packet, and a chunk that
    // lacks the data would go unnoticed.
    g_session.m_npcShop = {};
    g_session.m_visitedShop = {};
    g_session.m_ownShop = {};
    g_session.m_exchange = {};
    g_session.m_chat.room = {};
    for (const auto& [chunk, bytes] : recorded) ReadSessionChunk(chunk, bytes);
}

}  // namespace

TEST(WindowStates, AreRestoredFromRecording) {
    GameScreen game;
    RegisterAllWindows();
    game.screen.Folder().Write("IdNum2ItemDisplayNameTable.txt", "501#Apple#\r\n990#Ore#\r\n1201#Knife#\r\n");
    LoadItemTables();
    constexpr int kHazel = 8, kStranger = 9;
    game.AddActor(kHazel, 0, {12, 9});
    game.AddActor(kStranger, 0, {11, 9});
    game.Receive(PacketWriter(kTellActorName).U32(kHazel).FixedText("Hazel", 24));
    // The packets refer to these items by their index: 2 is the apple, 3 the knife and 4 the ore.
    // For example, kTellRefinable with index 3 has to show "Knife".
    g_session.m_inventory.Assign(
        {MakeItem(2, kApple, 50), MakeItem(3, kKnife, 1, 5), MakeItem(4, kConvertible)});
    g_session.m_storage.items = g_session.m_inventory;
    g_session.m_tables.buyingStoreItemIds = {kApple};
    // The warp packet names "small.gat", yet "Meadow" has to appear, so the lookup must get from
    // that name to this key with its other extension.
    g_session.m_tables.mapDisplayNames["small.rsw"] = "Meadow";
    game.screen.MoveMouseTo(600, 460);  // The cursor is outside all windows.

    // In recordings, the state of each window begins with one of these numbers.
    const std::map<int, std::uint16_t> tags{
        {kChatRoomWnd, 20500},
        {kExchangeWnd, 20600},
        {kItemPurchaseWnd, 20700},
        {kItemSellWnd, 20750},
        {kItemSellWnd2, 20800},
        {kChooseSellBuyWnd, 20850},
        {kItemStoreWnd, 20900},
        {kMerchantItemMyShopWnd, 21000},
        {kBuyingStoreMyShopWnd, 21050},
        {kBuyingStoreSellWnd, 21100},
        {kMerchantItemPurchaseWnd, 21150},
        {kMerchantItemShopWnd, 21200},
        {kBuyingStoreShopWnd, 21250},
        {kMerchantShopMakeWnd, 21300},
        {kBuyingStoreMakeWnd, 21350},
        {kBuyingStoreSellMirrorWnd, 21400},
        {kCoupleAcceptWnd, 21450},
        {kBabyAcceptWnd, 21500},
        {kBabyAcceptWnd2, 21550},
        {kJoinFriendAcceptWnd, 21600},
        {kExchangeAcceptWnd, 21650},
        {kStarPlaceAcceptWnd, 21700},
        {kJoinPartyAcceptWnd, 21750},
        {kJoinGuildAcceptWnd, 21800},
        {kAllyGuildAcceptWnd, 21850},
        {kChooseWnd, 21900},
        {kChooseWarpWnd, 21950},
        {kMakeTargetProcessWnd, 22000},
        {kMakeTargetListWnd, 22050},
        {kMakingArrowListWnd, 22100},
        {kItemRepairWnd, 22150},
        {kWeaponRefineWnd, 22200},
        {kItemIdentifyWnd, 22300},
        {kItemCompositionWnd, 22350},
        {kSayDialogWnd, 22500},
    };
    // Adoption and products occur twice. The second time the player also chooses a row, so that
    // what the choice opens is recorded and restored as well.
    WindowPacket packets[] = {
        {"Hazel", PacketWriter(kTellRoomMembers).U32(5).U32(0).FixedText("Hazel", 24)},
        {"Hazel", PacketWriter(kTellExchangeAnswerV2).U8(3).U32(kHazel).U16(12)},
        {"Apple", PacketWriter(kTellGoods).U32(50).U32(45).U8(0).U16(kApple)},
        {"Apple", PacketWriter(kTellWantedItems).U16(2).U32(10).U32(12)},
        {"Ore", PacketWriter(kTellConversions).U32(1)},
        {"", PacketWriter(kTellDealOffered).U32(kHazel)},
        {"Apple", PacketWriter(kTellStorageCounts).U16(3).U16(600)},
        {"4", PacketWriter(kTellOwnShop).U32(1).U32(5).U16(4).U16(2).U8(0).U16(kApple).U8(1).Skip(10)},
        {"4", PacketWriter(kTellOwnBuyingStore).U32(1).U32(0).U32(5).U16(4).U8(0).U16(kApple)},
        {"Apple",
         PacketWriter(kTellShopGoodsV1).U32(kStranger).U32(5).U16(4).U16(9).U8(0).U16(kApple).U8(1).Skip(10)},
        {"25",
         PacketWriter(kTellBuyingStoreWants).U32(kStranger).U32(5).U32(25).U32(10).U16(4).U8(0).U16(kApple)},
        {"", PacketWriter(kTellMayOpenShop).U16(3)},
        {"", PacketWriter(kTellMayOpenBuyingStore).U8(3)},
        {"Hazel", PacketWriter(kTellAdoptionAsked).U32(kHazel).U32(5).FixedText("Hazel", 24)},
        {"", PacketWriter(kTellAdoptionAsked).U32(kHazel).U32(5).FixedText("Hazel", 24), true},
        {"Hazel", PacketWriter(kTellFriendAsks).U32(kHazel).U32(5).FixedText("Hazel", 24)},
        {"Hazel", PacketWriter(kTellExchangeAskedV1).FixedText("Hazel", 24)},
        {"", PacketWriter(kTellStarPlaceWanted).U8(10)},
        {"Hazel", PacketWriter(kTellPartyInvitationV2).U32(5).FixedText("Hazel", 24)},
        {"Hazel", PacketWriter(kTellGuildInvitation).U32(5).FixedText("Hazel", 24)},
        {"Hazel", PacketWriter(kTellAllianceAsked).U32(5).FixedText("Hazel", 24)},
        {"Hazel", PacketWriter(kTellMarriageAsked).U32(kHazel).U32(5).FixedText("Hazel", 24)},
        {"Listen.", PacketWriter(kTellDialogueLine).U32(kHazel).Text("Listen.")},
        {"Yes", PacketWriter(kTellAnswers).U32(kHazel).Text("Yes:No")},
        {"Meadow", PacketWriter(kTellWarpPlaces).U16(26).FixedText("small.gat", 16).Skip(48)},
        {"Knife", PacketWriter(kTellProducts).U16(kKnife).Skip(6)},
        {"Knife", PacketWriter(kTellProducts).U16(kKnife).Skip(6), true},
        {"Knife", PacketWriter(kTellArrowMaterials).U16(kKnife)},
        {"Knife", PacketWriter(kTellRepairable).U16(3).U16(kKnife).Skip(9)},
        {"Knife", PacketWriter(kTellRefinable).U16(3).U16(kKnife).Skip(9)},
        {"Knife", PacketWriter(kTellUnidentified).U16(3)},
        {"Knife", PacketWriter(kTellCardTargets).U16(3)},
    };
    std::set<int> seen;
    for (auto& [word, packet, isChosen] : packets) {
        game.Receive(packet);
        if (isChosen) {
            game.screen.Wait(600);
            game.screen.PressKey(platform::kKeyDown);
            game.screen.PressKey(platform::kKeyEnter);
        }
        const auto texts = ReadWindows(game.screen);
        // The whole map is printed as one string, so the word may be in any open window.
        EXPECT_TRUE(testing::PrintToString(texts).find(word) != std::string::npos) << word;
        for (const auto& window : g_windowMgr.Windows()) {
            if (!window->HasTrait(kIsRecorded)) continue;
            SCOPED_TRACE("window " + std::to_string(window->Id()));
            seen.insert(window->Id());
            const auto state = window->GetReplayData();
            // Stops the test with a clear message. Without it, tags.at would throw for a window
            // that has no number in the table.
            ASSERT_TRUE(tags.contains(window->Id()));
            // The list has to use up the state exactly, so bytes left over at the end count as an
            // error.
            EXPECT_EQ(ReadTaggedList(state, tags.at(window->Id()), [](const TaggedRecord&) {}),
                      static_cast<int>(state.size()));
        }
        // Taken before MoveToNewSession, which removes the windows.
        const auto recorded = GetReplayWindowChunks();
        MoveToNewSession();
        ReadReplayWindowChunks(recorded);
        EXPECT_EQ(ReadWindows(game.screen), texts);
        // Also finds differences in state that no text shows.
        EXPECT_EQ(GetReplayWindowChunks(), recorded);
        g_windowMgr.RemoveAllWindows();
    }
    for (const int id : g_windowMgr.WindowIds()) {
        const UIWindowRow* const row = g_windowMgr.FindRow(id);
        // An id without a row counts as not recorded; the null check has to come before the traits
        // are read.
        const bool isRecorded = row != nullptr && (row->traits & kIsRecorded) != 0;
        // A new window type with the trait kIsRecorded fails here until a packet in the table
        // opens it.
        EXPECT_TRUE(!isRecorded || seen.contains(id)) << "window " << id;
    }
}
