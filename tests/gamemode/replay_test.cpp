// Records a game on a map and plays the recording. The playback must show what the player saw, but it mustn't
// do anything in the name of the player who watches it.
#include "core/emblem_res.h"
#include "core/res_mgr.h"
#include "replay/client_event.h"
#include "replay/replay_file_list.h"
#include "replay/replay_mgr.h"
#include "sample/writers/picture_writer.h"
#include "session/character/player_state.h"
#include "session/guild/emblem_cache.h"
#include "session/items/item_list.h"
#include "session/map/map_state.h"
#include "session/session.h"
#include "session/skills/skill_book.h"
#include "shell/connection.h"
#include "shell/packet_values.h"
#include "tests/support/game_screen.h"
#include "ui/frame_window.h"
#include "ui/window_types.h"
#include "world/objects/item.h"
#include "world/objects/skill.h"

namespace {

// Each test owns a GameScreen, records with kModeStartRecording and lets PlayRecording open the
// result. The replay manager, the file list and the connection are reached as globals, so the
// destructor has to put them back, or the next test would begin in the middle of a playback or
// with a blocked connection.
class GameReplayTest : public testing::Test {
protected:
    GameReplayTest() { GetReplayFileList().m_isNamedByUser = false; }
    // This body runs before the member game is destroyed, so recording and playback have ended
    // when the screen goes away. It also covers a test that a failed ASSERT left early, while the
    // recording was still running.
    ~GameReplayTest() override {
        GetReplayFileList().EndRecording();
        GetReplayMgr().SetMode(ReplayMode::kNormal);
        GetReplayMgr().Close();
        GetConnection()->SetBlocked(false);
    }

    // Leaves the playback standing at its start: the map is entered and one frame has run, but the
    // recording only moves on after kModePlayReplay. The connection is blocked before the map is
    // entered, so that the entry is covered too. A failed ASSERT_TRUE returns from this function
    // alone, and the calling test goes on.
    void PlayRecording() {
        Ask(kModeStopRecording);
        ASSERT_TRUE(GetReplayFileList().OpenFile()) << GetReplayFileList().GetFile();
        GetConnection()->SetBlocked(true);
        GetReplayMgr().SetMode(ReplayMode::kStopped);
        EnterMapAgain();
    }
    // Clears parts of g_session because it outlives the mode. Otherwise a value left from the
    // recorded game could pass for one that the playback restored. This happens between Leave and
    // Enter, while no map is running.
    void EnterMapAgain() {
        g_modeMgr.Leave();
        g_session.m_zeny = 0;
        g_session.m_inventory.Clear();
        g_session.m_skillBook.player.Clear();
        g_session.m_map.countdown = {};
        g_session.m_statusEffects.clear();
        g_modeMgr.Enter(CModeMgr::kGame, "small.rsw");
        game.RunFrame();
    }

    GameScreen game;
};

}  // namespace

// What is set up before kModeStartRecording must come from the state saved at the start, and what
// follows from recorded packets and events. The recording lasts about 1000 ms and its events
// happen at about 500 ms, so the playback is examined at 300 ms, before them, and at 600 ms, after
// them.
TEST_F(GameReplayTest, ShowsWhatThePlayerSaw) {
    constexpr int kSkill = 8, kWaitingSkill = 9, kPet = 10, kBell = 10007, kSmith = 300, kBlessed = 10;
    constexpr int kGoing = 21, kDying = 22;
    static constexpr UIWindowRow kShop[] = {{kItemShopWnd, MakeUI<UIFrameWnd>, 50, 50, {}, {}}};
    g_windowMgr.RegisterWindows(kShop);
    g_session.m_zeny = 77;
    SkillInfo skill;
    skill.id = kSkill;
    skill.level = 3;
    g_session.m_skillBook.player.Add(skill);
    game.AddActor(kPet, 1002, {8, 8})->m_head = kPetHead;
    game.Receive(PacketWriter(kTellPetValue).U8(3).U32(kPet).U32(kBell));
    game.Receive(PacketWriter(kTellArrivingV6).U8(0).U32(8).Skip(55).Text("Ann"));
    CGameActor* ann = FindActor(8);
    ASSERT_NE(ann, nullptr);
    // This old packet contains the class of the weapon instead of an item.
    game.Receive(PacketWriter(kTellAppearanceV1).U32(8).U8(kAppearanceWeapon).U8(5));
    ann->PlaceOn({12, 11});
    ann->SetState(kStateSit);
    ann->Windows().ShowCastBar(5000);
    game.Receive(PacketWriter(kTellItemLies).U32(9).U16(540).U8(1).U16(9).U16(9).U16(4).Skip(2));
    PacketWriter graffiti(kTellSkillUnitV2);
    graffiti.U32(12).U32(8).U16(9).U16(10).U8(176).U8(1).U8(1).FixedText("back soon", 80);
    game.Receive(graffiti);
    game.Receive(PacketWriter(kTellCountdown).U8(1).U32(60));
    game.Receive(PacketWriter(kTellMapMark).U32(0).U32(CompassMark::kPermanent).U32(5).U32(6).U8(3).U32(0));
    game.Receive(PacketWriter(kTellCharacterName).U32(kSmith).FixedText("Smith", 24));
    g_session.m_statusEffects = {{kBlessed, TimedStatus::kNoEnd}};
    game.Player().m_rotation = Dir8ToAngle(3);
    game.Player().m_bodyState = kBodyStone;  // From the last map: the server hasn't sent it on this one.
    game.Receive(PacketWriter(kTellSkillDelay).U16(kWaitingSkill).U32(3000));
    game.Receive(PacketWriter(kTellPictureV2).FixedText("ann", 64).U8(2));
    game.Receive(PacketWriter(kTellBoss).U8(2).U32(4).U32(5));
    const auto goes = [&](int id, VanishReason how) {
        game.Receive(PacketWriter(kTellVanish).U32(id).U8(how));
    };
    game.AddActor(kGoing, 1002, {5, 5});
    // Both actors are on their way out when the recording begins. This one still has a hit due in
    // a second when its death is told.
    game.AddActor(kDying, 1002, {6, 5})->QueueHit({.due = timeGetTime() + 1000});
    goes(kGoing, kHasLeftSight);
    goes(kDying, kHasDied);
    Ask(kModeStartRecording);
    ASSERT_TRUE(GetReplayMgr().IsRecording());
    game.AdvanceTime(500);
    // The recorded game gets the request to choose a pet. The same packet is played back later,
    // and there it must not switch on the choice of a target.
    PacketWriter choose(kTellChoosePet);
    game.Receive(choose);
    Ask(kModeAskExchange, 8);
    // Both whispers are confirmed, yet the playback is expected to show a single line: the flag is
    // what tells them apart.
    for (const bool isGreeting : {false, true}) {
        Ask(kModeWhisper, "Ann", "Hello", isGreeting);
        game.Receive(PacketWriter(kTellWhisperResult).U8(0));
    }
    // Empties the server's log, so that the check for an empty log near the end concerns only what
    // comes later, the playback included.
    game.server.TakeReceived();
    game.Receive(PacketWriter(kTellLongPlayerValue).U16(kValueZeny).U32(500));
    // Arrives at about 500 ms with 2000 ms to run, so the cooldown ends at 2500 on the recording's
    // clock, the number expected below.
    game.Receive(PacketWriter(kTellSkillDelay).U16(kSkill).U32(2000));
    game.AdvanceTime(500);
    PlayRecording();

    EXPECT_EQ(GetReplayMgr().GetInfo().direction, 3)
        << "the recording has the direction in which the player looked";
    ann = FindActor(8);
    ASSERT_NE(ann, nullptr);
    EXPECT_EQ(ConvertToCell(ann->m_pos.x, ann->m_pos.z), (Cell{12, 11}));
    EXPECT_EQ(ann->m_state, kStateSit);
    EXPECT_EQ(ann->GetWeaponId(), 5);
    EXPECT_TRUE(ann->Windows().IsCastBarShown());
    EXPECT_FALSE(game.Player().Windows().IsCastBarShown()) << "only Ann casts a spell";
    EXPECT_FALSE(game.Player().IsImmobilized()) << "the player's condition was outdated";
    EXPECT_EQ(game.Mode().m_names.GetActorFullName(8)[0], "Ann")
        << "the name is shown without a request to the server";
    ASSERT_NE(FindActor(kPet), nullptr);
    EXPECT_EQ(FindActor(kPet)->m_petAccessory, kBell);
    EXPECT_EQ(GetWorld()->GetActors().size(), 2u) << "actors that were about to disappear aren't recorded";
    ASSERT_NE(GetWorld()->GetItemById(9), nullptr);
    EXPECT_EQ(GetWorld()->GetItemById(9)->m_itemId, 540);
    const auto* text = dynamic_cast<const CGraffiSkill*>(GetWorld()->GetSkillById(12));
    ASSERT_NE(text, nullptr);
    EXPECT_EQ(text->GetText(), "back soon");
    EXPECT_TRUE(g_session.HasStatusEffect(kBlessed));
    EXPECT_EQ(g_session.m_zeny, 0) << "the zeny are part of the character's data, which the login reads";
    game.CaptureChat();
    game.AdvanceTime(1000);
    EXPECT_TRUE(GetReplayMgr().IsStopped());
    Ask(kModePlayReplay);
    game.AdvanceTime(300);
    EXPECT_EQ(g_session.m_zeny, 0);
    EXPECT_EQ(game.Mode().m_names.GetCachedName(kSmith), "Smith")
        << "the recording has the names of smiths, because names of weapons contain them";
    // The shop is opened by hand at 300 ms, so that the recorded trade at 500 ms has a window to
    // close.
    g_windowMgr.MakeWindow(kItemShopWnd);
    EXPECT_TRUE(g_session.m_map.countdown.isOn);
    EXPECT_EQ(game.Mode().m_marks.compass.size(), 1u);
    // The delay of 3000 ms began just before the recording, so on a clock that starts at 0 it ends
    // near 3000.
    EXPECT_NEAR(g_session.m_skillBook.delays[kWaitingSkill], 3000, 100);
    EXPECT_EQ(game.Mode().m_illust, (NpcPicture{PictureLayout::Right, "ann.bmp"}));
    EXPECT_EQ(game.Mode().m_mapSettings.bossCell, (Cell{4, 5}));
    EXPECT_EQ(game.TakeChatLines(), "") << "lines from before the recording aren't repeated";
    game.AdvanceTime(300);
    EXPECT_EQ(g_session.m_zeny, 500);
    EXPECT_EQ(g_windowMgr.GetWindow(kItemShopWnd), nullptr) << "the player closed the shop for a trade";
    EXPECT_EQ(game.TakeChatLines(), "( To Ann ) : Hello\n");
    EXPECT_FALSE(game.Mode().m_targetMode.IsOn())
        << "the viewer can't select a target for the recorded player";
    EXPECT_EQ(g_session.m_skillBook.player.LevelOf(kSkill), 3);
    EXPECT_NEAR(g_session.m_skillBook.delays[kSkill], 2500, 100)
        << "the cooldown runs by the recording's clock";
    game.Click(Cell{8, 8});
    game.AdvanceTime(1000);
    EXPECT_TRUE(GetReplayMgr().IsStopped()) << "the playback stops at the end of the recording";
    const TestActor* figure = game.AddActor(20, 1002, {5, 5});
    // One step of speed is a factor of 0.8 in the delay of a motion. The figure was added after
    // the end of the recording, and the speed must reach it as well.
    Ask(kModeReplayFaster);
    const float fast = figure->m_motionDelay;
    Ask(kModeReplaySlower);
    EXPECT_FLOAT_EQ(fast, 0.8f * figure->m_motionDelay);
    EXPECT_EQ(game.server.TakeReceived(), "");
    EXPECT_TRUE(game.Mode().IsLooping());

    EnterMapAgain();
    // The jump lands about 500 ms after the cooldown arrived. The delay holds the time of its end,
    // 500 + 2000 = 2500, and not what is left of it, so the number is the same as before.
    GetReplayMgr().SeekToTime(1000);
    game.RunFrame();
    EXPECT_NEAR(g_session.m_skillBook.delays[kSkill], 2500, 100) << "the cooldown is also right after a jump";
    EXPECT_TRUE(GetReplayMgr().IsStopped()) << "the playback still stands after the jump";
}

// The server has run for 28 days here, and the clock of a playback starts at 0. So the recorded time looks
// like that of a late packet.
TEST_F(GameReplayTest, ActorsGoOnWalkingAtTheBeginning) {
    constexpr int kHare = 8;
    // 0x90000000 ms are about 27.96 days and more than half of the 32-bit range, so the distance
    // from a clock at 0 turns negative when it is taken as a signed 32-bit number.
    g_session.m_serverClock.Set(0x90000000);
    game.AddActor(kHare, 1002, {5, 5});
    game.AdvanceTime(100);
    for (CGameActor* actor : {FindActor(kHare), FindActor(GameScreen::kMe)}) {
        const SubCell from = ConvertToCellSub(actor->m_pos.x, actor->m_pos.z);
        actor->Walk({g_session.m_serverClock.Now(), from, {from.x + 8, from.y}});
    }
    Ask(kModeStartRecording);
    game.AdvanceTime(1000);
    g_session.m_serverClock = {};
    PlayRecording();
    Ask(kModePlayReplay);
    game.AdvanceTime(500);
    for (const auto& [id, start] : {std::pair{kHare, 5}, {GameScreen::kMe, 10}}) {
        const CGameActor& actor = *FindActor(id);
        EXPECT_GT(ConvertToCell(actor.m_pos.x, actor.m_pos.z).x, start) << id;
        EXPECT_FALSE(actor.m_isLate) << "the actor doesn't hurry: " << id;
    }
}

// A recording may come from another player. Its events must only reach windows that record events, and its
// packets must not end the game.
TEST_F(GameReplayTest, RecordedEventsAndPacketsCantActForThePlayer) {
    Ask(kModeStartRecording);
    const auto event = [](ClientEvent::Kind kind, int window, std::initializer_list<int> values) {
        ClientEvent(kind).U32(window).Records(values).Record();
    };
    constexpr int kStartButton = 362;
    event(ClientEvent::kButton, kReplayRECControlWnd, {kStartButton, 0, 0, 0});
    event(ClientEvent::kButton, kReplayControlWnd, {346, 0, 0, 0});
    event(ClientEvent::kButton, kEscOptionWnd, {195, 0, 0, 0});
    // These packets go into the recording past game.Receive, so the game that records doesn't
    // handle them and only the playback meets them.
    for (PacketWriter packet : {PacketWriter(kTellLeave).U16(0), PacketWriter(kTellRestart).U8(1),
                                PacketWriter(kTellDisconnect).U8(15)})
        GetReplayMgr().RecordPacket(packet.Get());
    game.AdvanceTime(100);
    PlayRecording();
    // Opens the window that the first event names, so that the event would find a receiver if the
    // playback didn't hold it back.
    g_windowMgr.MakeWindow(kReplayRECControlWnd);
    Ask(kModePlayReplay);
    game.AdvanceTime(300);
    EXPECT_TRUE(game.Mode().IsLooping());
    EXPECT_TRUE(GetReplayMgr().IsInPlayback());
}

// The server sent these emblems before the recording began, so the recording has to contain them. The player
// who watches it has other emblems with the same numbers, and must keep them.
TEST_F(GameReplayTest, ContainsEmblemsAndKeepsThoseOfTheWatcher) {
    constexpr int kAnn = 8, kBob = 9, kVersion = 2;
    constexpr std::uint32_t kRed = 0xffff0000, kBlue = 0xff0000ff;
    const auto tellEmblem = [&](int guild, std::uint32_t color) {
        const std::string emblem = WriteEmblem(WriteBmp({24, 24, std::vector(24 * 24, color)}));
        PacketWriter packet(kTellEmblem);
        packet.U32(guild).U32(kVersion);
        game.Receive(packet.Bytes({reinterpret_cast<const std::uint8_t*>(emblem.data()), emblem.size()}));
    };
    // The guilds have the same numbers as the actors. Both emblems arrive before the start, but
    // only Ann is in view then. Bob's guild shows up during the recording, whose file must contain
    // his older emblem all the same.
    for (const int guild : {kAnn, kBob}) tellEmblem(guild, kRed);
    game.AddActor(kAnn, 0, {8, 8})->SetGuild(kAnn, kVersion);
    Ask(kModeStartRecording);
    game.AdvanceTime(100);
    game.Receive(PacketWriter(kTellArrivingV6).U8(0).U32(kBob).Skip(55).Text("Bob"));
    ASSERT_NE(FindActor(kBob), nullptr);
    FindActor(kBob)->SetGuild(kBob, kVersion);
    game.AdvanceTime(100);
    // Stops before the blue emblems arrive, which keeps them out of the recording. They have the
    // same guild numbers and version as the red ones. PlayRecording later asks to stop once more,
    // when this recording has already ended.
    Ask(kModeStopRecording);
    for (const int guild : {kAnn, kBob}) tellEmblem(guild, kBlue);

    PlayRecording();
    Ask(kModePlayReplay);
    game.AdvanceTime(300);
    const auto colorOf = [](int guild) {
        // Unloads the emblems, so that the picture isn't taken from the resources already loaded.
        // A missing emblem gives 0, which is neither red nor blue and fails both comparisons.
        GetResMgr()->UnloadType("ebm");
        const CBitmapRes* emblem = GetEmblemPicture(GetEmblemFileName(guild, kVersion).c_str());
        return emblem == nullptr ? 0 : emblem->GetColor(0, 0);
    };
    for (const int guild : {kAnn, kBob}) EXPECT_EQ(colorOf(guild), kRed) << guild;
    GetReplayMgr().SetMode(ReplayMode::kNormal);
    EnterMapAgain();
    for (const int guild : {kAnn, kBob}) EXPECT_EQ(colorOf(guild), kBlue) << guild;
}

// The recorded move leads to the same map, so the playback has to pass through a change of map and
// go on. After 50 of about 100 ms it must still be playing, with the player on the cell that the
// move named.
TEST_F(GameReplayTest, RecordingContinuesAfterAMove) {
    static constexpr UIWindowRow kRecorder[] = {{kReplayRECControlWnd, MakeUI<UIFrameWnd>, 50, 50, {}, {}}};
    g_windowMgr.RegisterWindows(kRecorder);
    g_windowMgr.MakeWindow(kReplayRECControlWnd)->Move(-30, 40);
    Ask(kModeStartRecording);
    game.Receive(PacketWriter(kTellMapMove).FixedText("small.gat", 16).U16(5).U16(5));
    EXPECT_TRUE(GetReplayMgr().IsRecording());
    const UIWindow* recorder = g_windowMgr.GetWindow(kReplayRECControlWnd);
    ASSERT_NE(recorder, nullptr)
        << "the recorder stays open on the next map, so the player can stop the recording";
    EXPECT_EQ(recorder->X(), -30);
    game.AdvanceTime(100);
    PlayRecording();
    Ask(kModePlayReplay);
    game.AdvanceTime(50);
    EXPECT_EQ(GetReplayMgr().GetMode(), ReplayMode::kPlaying);
    EXPECT_EQ(ConvertToCell(game.Player().m_pos.x, game.Player().m_pos.z), (Cell{5, 5}));
}
