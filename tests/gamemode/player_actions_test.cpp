// Tests which packets the player's actions send, and when they send none.
#include "session/character/player_state.h"
#include "session/higher_layers.h"
#include "tests/support/game_screen.h"

// Each action is tried three times: the first try sends a packet, the second sends none, and the
// third sends one again after `answer` has ended the wait. What ends it differs by row: a notice
// and elapsed time, the end of the pending raise, or elapsed time alone.
TEST(PlayerActions, WaitForTheResponseToTheLastOne) {
    GameScreen game;
    CGameMode& mode = game.Mode();
    struct {
        const char* what;
        void (*ask)();
        int packet;
        void (*answer)(CGameMode&);
    } constexpr kCases[] = {
        {"show an emotion", [] { Ask(kModeEmotion, 3); }, kAskEmotion,
         [](CGameMode&) {
             Ask(kModeEmotionEnded);
             TestClock::now += 2520;
         }},
        {"raise a stat", [] { Ask(kModeRaiseStatus, 13, 1); }, kAskRaiseStat,
         [](CGameMode& m) { m.m_actions.statRaise.End(); }},
        {"pick up an item", [] { Ask(kModePickUp, 700); }, kAskPickUp,
         [](CGameMode&) { TestClock::now += 2000; }},
    };
    // Time passes first, so that a wait counted from the start can't hold back the first try.
    game.screen.Wait(3000);
    for (const auto& [what, ask, packet, answer] : kCases) {
        ask();
        EXPECT_NE(game.TakeSentPacket(packet), "") << what;
        ask();
        EXPECT_EQ(game.TakeSentPacket(packet), "") << what;
        answer(mode);
        ask();
        EXPECT_NE(game.TakeSentPacket(packet), "") << what;
    }
    Ask(kModeEmotion, 88);
    EXPECT_EQ(game.TakeSentPacket(kAskEmotion), "");
}

TEST(PlayerActions, PendingStatPointsWaitUntilThePlayerIsAlive) {
    GameScreen game;
    game.Mode().m_playerDead = true;
    // Two points wait while the player is dead, and the frame below must not send them.
    GetSessionGame().SetPendingStat(PlayerStat::Vitality, 2);
    game.RunFrame();
    EXPECT_EQ(game.TakeSentPacket(kAskRaiseStat), "");
    game.Mode().m_playerDead = false;
    game.AdvanceTime(64);
    // The points go out one by one: two packets that each raise stat 15 by 1, then nothing more.
    const std::string raise = GameScreen::Bytes(PacketWriter(kAskRaiseStat).U16(15).U8(1));
    EXPECT_EQ(game.TakeSentPacket(kAskRaiseStat), raise);
    EXPECT_EQ(game.TakeSentPacket(kAskRaiseStat), raise);
    EXPECT_EQ(game.TakeSentPacket(kAskRaiseStat), "");
}

TEST(PlayerActions, TextsForNpcsAreTruncated) {
    GameScreen game;
    const std::string text(300, 'a');
    Ask(kModeEnterText, 7, text);
    EXPECT_EQ(game.TakeSentPacket(kAskEnterText), "") << "there is no NPC with this id";
    EXPECT_NE(game.TakeSentPacket(kAskCloseDialogue), "") << "without the NPC, the dialogue ends";
    // Id 0 is accepted without an NPC on the map.
    Ask(kModeEnterText, 0, text);
    // Eight bytes come before the text, which is cut from 300 to 255 characters and followed by a
    // zero, 264 bytes in all.
    EXPECT_EQ(game.TakeSentPacket(kAskEnterText).size(), 8 + 255 + 1u);
}

TEST(PlayerActions, MoveWithinTheMapResetsTheMap) {
    GameScreen game;
    game.AddActor(7, 1002, {12, 10});
    // Aims at the actor added above. The warp removes that actor, so the aim has to end with it.
    game.Mode().m_targetMode = {TargetMode::kActor, 5, 0, 7};
    game.Mode().m_playerDead = true;
    // Sends 15 warps, x from 19 down to 5, without running the game in between. The one below is
    // the sixteenth.
    for (int x = 19; x > 4; --x)  // After a lag, several warps arrive at once.
        game.server.Send(PacketWriter(kTellMapMove).FixedText("small.gat", 16).U16(x).U16(5).Get());
    game.Receive(PacketWriter(kTellMapMove).FixedText("small.gat", 16).U16(4).U16(5));
    // The server expects one confirmation per warp, even though only the last position, 4, 5,
    // counts in the end.
    for (int i = 0; i < 16; ++i) EXPECT_NE(game.TakeSentPacket(kAskMapLoaded), "") << i;
    EXPECT_TRUE(GetWorld()->GetActors().empty());
    EXPECT_FALSE(game.Mode().m_targetMode.IsOn() || game.Mode().m_playerDead);
    EXPECT_EQ(ConvertToCell(game.Player().m_pos.x, game.Player().m_pos.z), (Cell{4, 5}));
    // Walking has to work again, which shows that the player is no longer treated as dead.
    game.Click({7, 5});
    EXPECT_NE(game.TakeSentPacket(kAskWalk), "");
}

TEST(PlayerActions, StoneAndSleepHoldBackItemsUntilTheMapChanges) {
    GameScreen game;
    for (const BodyState condition : {kBodyStone, kBodyAsleep}) {
        game.Receive(PacketWriter(kTellConditionV2).U32(GameScreen::kMe).U16(condition).U16(0).U32(0));
        Ask(kModeUseItem, 2);
        EXPECT_EQ(game.TakeSentPacket(kAskUseItem), "") << condition;
        // No packet lifts the condition. The warp alone must do so, even within the same map, and
        // it also gives the second round a fresh start.
        game.Receive(PacketWriter(kTellMapMove).FixedText("small.gat", 16).U16(4).U16(5));
        Ask(kModeUseItem, 2);
        EXPECT_NE(game.TakeSentPacket(kAskUseItem), "") << condition;
    }
}
