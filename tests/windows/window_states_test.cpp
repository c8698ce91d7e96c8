// What windows keep of themselves in a recording: each has a block of its own, and takes it back.
#include "core/tagged_record.h"
#include "tests/support/game_screen.h"
#include "windows/all_windows.h"

TEST(WindowStates, BeginWithTheWindowsOwnTag) {
    GameScreen game;
    RegisterAllWindows();
    constexpr struct {
        int window;
        std::uint16_t tag;
    } kStates[] = {
        {kChatRoomWnd, 20500},           {kExchangeWnd, 20600},           {kItemPurchaseWnd, 20700},
        {kItemSellWnd, 20750},           {kItemSellWnd2, 20800},          {kChooseSellBuyWnd, 20850},
        {kItemStoreWnd, 20900},          {kMerchantItemMyShopWnd, 21000}, {kMerchantItemPurchaseWnd, 21150},
        {kMerchantItemShopWnd, 21200},   {kMerchantShopMakeWnd, 21300},   {kBuyingStoreMyShopWnd, 21050},
        {kBuyingStoreSellWnd, 21100},    {kBuyingStoreShopWnd, 21250},    {kBuyingStoreMakeWnd, 21350},
        {kMerchantMirrorItemWnd, 21400}, {kBabyAcceptWnd, 21500},         {kBabyAcceptWnd2, 21550},
        {kJoinFriendAcceptWnd, 21600},   {kExchangeAcceptWnd, 21650},     {kStarPlaceAcceptWnd, 21700},
        {kJoinPartyAcceptWnd, 21750},    {kJoinGuildAcceptWnd, 21800},    {kChooseWnd, 21900},
        {kChooseWarpWnd, 21950},         {kMakeTargetProcessWnd, 22000},  {kMakeTargetListWnd, 22050},
        {kMakingArrowListWnd, 22100},    {kItemRepairWnd, 22150},         {kWeaponRefineWnd, 22200},
        {kItemIdentifyWnd, 22300},       {kItemCompositionWnd, 22350},    {kSayDialogWnd, 22500},
    };
    for (const auto& row : kStates) {
        SCOPED_TRACE("window " + std::to_string(row.window));
        UIWindow* const window = g_windowMgr.MakeWindow(row.window);
        ASSERT_NE(window, nullptr);
        EXPECT_TRUE(window->HasTrait(kIsRecorded) || row.window == kMerchantMirrorItemWnd);
        const std::vector<std::uint8_t> state = window->GetReplayData();
        EXPECT_EQ(ReadTaggedList(state, row.tag, [](const TaggedRecord&) {}), static_cast<int>(state.size()));
        window->RestoreReplayData(state);
        if (UIWindow* const open = g_windowMgr.GetWindow(row.window)) {
            EXPECT_EQ(open->GetReplayData(), state);
        }
        g_windowMgr.RemoveAllWindows();
        game.screen.Frame();
    }
}
