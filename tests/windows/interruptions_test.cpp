// What happens in windows when other players or the server interrupt the player. Nobody keeps waiting for an
// answer, and no window stays open for a player who has left.
#include "gamemode/input/follow_target.h"
#include "gamemode/player_state.h"
#include "platform/listener.h"
#include "session/items/item_list.h"
#include "session/party/party.h"
#include "session/session.h"
#include "session/session_tables.h"
#include "shell/login_messages.h"
#include "shell/packet_values.h"
#include "tests/support/game_screen.h"
#include "tests/windows/item_fixture.h"
#include "ui/controls/check_box.h"

namespace {

constexpr int kHazel = 8, kRowan = 9, kApple = 501;

class Interruptions : public testing::Test {
protected:
    Interruptions() {
        RegisterAllWindows();
        game.CaptureChat();
        game.AddActor(kHazel, 0, {12, 9});
        for (const auto& [id, name] : {std::pair{kHazel, "Hazel"}, {kRowan, "Rowan"}})
            game.Receive(PacketWriter(kTellActorName).U32(id).FixedText(name, 24));
        game.screen.Wait(1000);
        game.TakeAllSentPackets();
    }
    static bool IsOpen(int window) { return g_windowMgr.GetWindow(window) != nullptr; }
    void MoveToServer(const platform::Listener& server) {
        constexpr std::uint32_t kThisMachine = 0x0100007f;
        PacketWriter move(kTellServerMove);
        game.Receive(move.FixedText("small.gat", 16).U16(4).U16(5).U32(kThisMachine).U16(server.Port()));
    }
    void ReceiveDialogueLine() { game.Receive(PacketWriter(kTellDialogueLine).U32(kRowan).Text("Listen.")); }

    GameScreen game;
};

}  // namespace

TEST_F(Interruptions, ATradeEndsTheNpcDialogue) {
    ReceiveDialogueLine();
    Ask(kModeAnswerExchange, true);
    EXPECT_EQ(game.TakeSentPacket(kAskCloseDialogue),
              GameScreen::Bytes(PacketWriter(kAskCloseDialogue).U32(kRowan)));
    ReceiveDialogueLine();
    game.Receive(PacketWriter(kTellAnswers).U32(kRowan).Text("Yes:No"));
    Ask(kModeAskExchange, kHazel);
    EXPECT_EQ(game.TakeSentPacket(kAskAnswer),
              GameScreen::Bytes(PacketWriter(kAskAnswer).U32(kRowan).U8(0xff)));
    EXPECT_FALSE(IsOpen(kChooseWnd) || IsOpen(kSayDialogWnd));

    game.Receive(PacketWriter(kTellExchangeAskedV2).FixedText("Rowan", 24).U32(kRowan).U16(12));
    ReceiveDialogueLine();
    game.TakeAllSentPackets();
    game.Receive(PacketWriter(kTellExchangeAnswerV2).U8(3).U32(kHazel).U16(12));
    EXPECT_NE(game.TakeSentPacket(kAskCloseDialogue), "") << "the trade ends the dialogue";
    EXPECT_FALSE(IsOpen(kExchangeAcceptWnd)) << "the player is trading already";
}

TEST_F(Interruptions, DeathEndsTheNpcDialogue) {
    ReceiveDialogueLine();
    game.Receive(PacketWriter(kTellVanish).U32(GameScreen::kMe).U8(kHasDied));
    EXPECT_EQ(game.TakeSentPacket(kAskCloseDialogue),
              GameScreen::Bytes(PacketWriter(kAskCloseDialogue).U32(kRowan)));
    EXPECT_FALSE(IsOpen(kSayDialogWnd));
}

TEST_F(Interruptions, InputWindowsCloseWithTheDialogue) {
    for (const auto& [asked, window] :
         {std::pair{kTellNumberWanted, kNpcEditDialogWnd}, {kTellTextWanted, kNpcTextEditDialogWnd}}) {
        for (const bool isTold : {true, false}) {
            if (isTold) game.Receive(PacketWriter(kTellDialogueLine).U32(kHazel).Text("Listen."));
            game.Receive(PacketWriter(asked).U32(kHazel));
            Ask(kModeCloseShops);
            ASSERT_TRUE(IsOpen(window)) << "closing the shops doesn't close this window";
            Ask(kModeAnswerExchange, true);
            EXPECT_EQ(game.TakeSentPacket(kAskCloseDialogue),
                      GameScreen::Bytes(PacketWriter(kAskCloseDialogue).U32(kHazel)));
            EXPECT_EQ(game.TakeSentPacket(kAskCloseDialogue), "") << "the request is sent only once";
            EXPECT_FALSE(IsOpen(window) || IsOpen(kSayDialogWnd));
        }
    }
}

TEST_F(Interruptions, ABuyingStoreClosesWithItsOwner) {
    g_session.m_tables.buyingStoreItemIds = {kApple};
    g_session.m_inventory.Assign({MakeItem(2, kApple, 5)});
    game.Receive(
        PacketWriter(kTellBuyingStoreWants).U32(kHazel).U32(5).U32(25).U32(10).U16(4).U8(0).U16(kApple));
    ASSERT_TRUE(IsOpen(kBuyingStoreShopWnd));
    game.Receive(PacketWriter(kTellVanish).U32(kHazel).U8(kHasLeftGame));
    EXPECT_FALSE(IsOpen(kBuyingStoreShopWnd) || IsOpen(kBuyingStoreSellWnd));
}

TEST_F(Interruptions, FollowingPausesInDialogueAndEndsWithDeath) {
    const auto walks = [this] {
        game.TakeAllSentPackets();
        game.AdvanceTime(1100);
        return !game.TakeSentPacket(kAskWalk).empty();
    };
    BeginFollowing(kHazel);
    EXPECT_TRUE(walks());
    ReceiveDialogueLine();
    EXPECT_FALSE(walks());
    g_windowMgr.CloseWindow(kSayDialogWnd);
    EXPECT_TRUE(walks());
    game.Mode().m_playerDead = true;
    EXPECT_FALSE(walks());
    EXPECT_EQ(GetFollowedActor(), 0);
}

// While the client changes to another server, it mustn't send requests. They would reach the new server,
// where the same cells and ids mean something else.
TEST_F(Interruptions, NoRequestsWhileServerChanges) {
    platform::Listener nextServer;
    ASSERT_TRUE(nextServer.Open(0));
    MoveToServer(nextServer);
    game.screen.Wait(6000);
    EXPECT_TRUE(IsOpen(kWaitWnd));
    EXPECT_FALSE(CanActInWorld(game.Mode()));
}

TEST_F(Interruptions, NewLeaderCanChangeOpenPartySettings) {
    g_session.m_party.members.AddOrReplace({.accountId = kHazel, .name = "Hazel"});
    g_windowMgr.MakeWindow(kPartySettingWnd);
    game.RunFrame();
    const auto changes = [this] {
        game.screen.Click(kPartySettingWnd, kIdRadioButton, 1);
        return static_cast<UIRadioBtn*>(UIScreen::FindControl(kPartySettingWnd, kIdRadioButton, 1))
            ->IsChosen();
    };
    EXPECT_FALSE(changes());
    g_session.m_party.isLeader = true;
    game.RunFrame();
    EXPECT_TRUE(changes());
}

// If the server doesn't respond any more, the player can leave without its permission. As long as the server
// sends anything, its permission is needed.
TEST_F(Interruptions, PlayerCanLeaveSilentServer) {
    const int start = g_startState;
    Ask(kModeRestart, kRestartAtCharacters);
    game.screen.Wait(3000);
    game.Receive(PacketWriter(kTellServerTime).U32(1));
    game.screen.Wait(4000);
    EXPECT_TRUE(game.Mode().IsLooping());
    game.screen.Wait(1500);
    EXPECT_FALSE(game.Mode().IsLooping());
    EXPECT_EQ(std::exchange(g_startState, start), kStateReturnToCharacters);
}

// The player asks to leave, but the server moves the player to another one. That server needs some time to
// let the player in, and doesn't count as silent yet.
TEST_F(Interruptions, ServerChangeEndsRequestToLeave) {
    platform::Listener nextServer;
    ASSERT_TRUE(nextServer.Open(0));
    Ask(kModeRestart, kRestartAtCharacters);
    game.screen.Wait(4000);
    MoveToServer(nextServer);
    game.screen.Wait(1500);
    EXPECT_TRUE(game.Mode().IsLooping());
}

// These skills have a casting pose of their own. The pose must end even if the skill is never used.
TEST_F(Interruptions, CastingPoseEndsWithoutSkill) {
    for (const int skill : {382, 394, 478, 490}) {
        game.Receive(
            PacketWriter(kTellCastV1).U32(GameScreen::kMe).U32(kHazel).U32(0).U16(skill).U32(0).U32(500));
        EXPECT_GE(game.Player().m_state, kStateSpecial);
        game.AdvanceTime(600);
        EXPECT_EQ(game.Player().m_state, kStateStand) << skill;
    }
}
