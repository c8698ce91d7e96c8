// Tests typed commands, the ways to leave the game, and the packets about the map.
#include <gtest/gtest.h>

#include "gamemode/map/map_entry.h"
#include "platform/files.h"
#include "render/distortion.h"
#include "render/sound_mgr.h"
#include "render/texts/text_ids.h"
#include "session/chat/chat_commands.h"
#include "session/map/map_rules.h"
#include "session/map/map_state.h"
#include "session/options.h"
#include "session/session.h"
#include "shell/client_info.h"
#include "shell/login_messages.h"
#include "shell/packet_values.h"
#include "tests/support/game_screen.h"
#include "ui/frame_window.h"
#include "ui/keys.h"
#include "ui/message_box.h"
#include "ui/window_types.h"

namespace {

// Takes the same two steps for each line: the parser turns it into a number and arguments, and the
// mode receives them as a request. SystemScreen builds the command table beforehand.
void RunTypedCommand(const std::string& line) {
    const TypedCommand command = ParseChatCommand(line);
    Ask(kModeCommand, command.number, command.arguments);
}

struct SystemScreen : GameScreen {
    SystemScreen() {
        BuildChatCommandTable();
        CaptureChat();
    }
};

// The U32 is the loopback address in network byte order, so the move leads to a port on this
// machine, where a test can open its own listener.
PacketWriter MakeServerMove(int port) {
    PacketWriter packet(kTellServerMove);
    packet.FixedText("small.gat", 16).U16(4).U16(5).U32(0x0100007f).U16(port);
    return packet;
}

}  // namespace

TEST(Commands, SwitchOptionsAndReportIt) {
    SystemScreen game;
    constexpr struct {
        const char* typed;
        bool PlayerOptions::* option;
        TextId on, off;
    } kCases[] = {
        {"/noctrl", &PlayerOptions::isNoCtrl, kTextNoCtrlOn, kTextNoCtrlOff},
        {"/bgm", &PlayerOptions::isBgmOn, kTextMusicOn, kTextMusicOff},
        {"/effect", &PlayerOptions::isEffectOn, kTextEffectsOn, kTextEffectsOff},
        {"/battlechat", &PlayerOptions::isBattleChat, kTextBattleChatOn, kTextBattleChatOff},
    };
    for (const auto& [typed, option, on, off] : kCases) {
        // Two runs test both directions without assuming how the option starts, and the second run
        // puts it back.
        for (int i = 0; i < 2; ++i) {
            const bool before = g_session.m_options.*option;
            RunTypedCommand(typed);
            EXPECT_NE(g_session.m_options.*option, before) << typed;
            // If the option was on before, the "off" text is due, and the reverse. Comparing the
            // whole text also proves that the command wrote no second line.
            EXPECT_EQ(game.TakeChatLines(), std::string(MsgStr(before ? off : on)) + '\n') << typed;
        }
    }
    static constexpr UIWindowRow kAway[] = {{kAutoMessageWnd, MakeUI<UIFrameWnd>, 10, 10, {}, {}}};
    g_windowMgr.RegisterWindows(kAway);
    // The same command opens the window the first time and closes it the second time.
    for (const bool isAway : {true, false}) {
        constexpr int kSwitchAutoReply = 152;
        Ask(kModeCommand, kSwitchAutoReply, {});
        EXPECT_EQ(g_windowMgr.GetWindow(kAutoMessageWnd) != nullptr, isAway);
    }
    game.TakeChatLines();
    RunTypedCommand("/v 300");
    // 300 is above the range of the volume, so it is limited to 127.
    EXPECT_EQ(g_soundMgr.GetEffectVolume(), 127);
    RunTypedCommand("/nonsense");
    // Only the end is compared, because the volume command may have written a line of its own
    // before.
    EXPECT_TRUE(game.TakeChatLines().ends_with(std::string(MsgStr(kTextUnknownCommand)) + '\n'));
    RunTypedCommand("/where");
    EXPECT_NE(game.TakeChatLines().find("(small) : 10, 10"), std::string::npos);
}

TEST(Commands, SendTheirPackets) {
    SystemScreen game;
    // The kick packet carries an id, not a name, so the client must already know which actor is
    // called Ann.
    game.Mode().m_names.SetActorName(7, "Ann");
    // The local broadcast puts this name before the text: "/lb Hi" becomes "Ann: Hi".
    g_session.SetCharName("Ann");
    // Some commands translate their arguments: "/cmt 3 4 7" sends 1 as its last value, and "/ex"
    // asks for the list of ignored names if no name follows. The id 70000 doesn't fit into 16
    // bits, so a field that is too narrow would be noticed.
    const struct {
        const char* typed;
        PacketWriter packet;
    } kCases[] = {
        {"/kill Ann", PacketWriter(kAskKick).U32(7)},
        {"/mm meadow 10 20", PacketWriter(kAskMoveToMap).FixedText("meadow", 16).U16(10).U16(20)},
        {"/e1", PacketWriter(kAskEmotion).U8(36)},
        {"/ex Bob", PacketWriter(kAskIgnore).FixedText("Bob", 24).U8(0)},
        {"/blacksmith", PacketWriter(kAskBlacksmithRanking)},
        {"/item Apple", PacketWriter(kAskCreateByName).FixedText("Apple", 24)},
        {"/remove 70000", PacketWriter(kAskRemoveByAccount).U32(70000)},
        {"/recall 70000", PacketWriter(kAskRecallByAccount).U32(70000)},
        {"/shift Bob", PacketWriter(kAskSummonByName).FixedText("Bob", 24)},
        {"/summon Bob", PacketWriter(kAskRecallByName).FixedText("Bob", 24)},
        {"/check Bob", PacketWriter(kAskCheckPlayer).FixedText("Bob", 24)},
        {"/resetstate", PacketWriter(kAskResetPoints).U16(0)},
        {"/resetskill", PacketWriter(kAskResetPoints).U16(1)},
        {"/cmt 3 4 7", PacketWriter(kAskChangeCell).U16(3).U16(4).U16(1)},
        {"/hide", PacketWriter(kAskChangeOption).U32(64)},
        {"/lb Hi", PacketWriter(kAskLocalBroadcast).Text("Ann: Hi")},
        {"/exall", PacketWriter(kAskIgnoreAll).U8(0)},
        {"/inall", PacketWriter(kAskIgnoreAll).U8(1)},
        {"/ex", PacketWriter(kAskIgnoredNames)},
        {"/who", PacketWriter(kAskUserCount)},
        {"/memo", PacketWriter(kAskMemo)},
        {"/alchemist", PacketWriter(kAskAlchemistRanking)},
        {"/taekwon", PacketWriter(kAskTaekwonRanking)},
        {"/pk", PacketWriter(kAskKillerRanking)},
        {"/refuse", PacketWriter(kAskTakePartyInvitations).U8(1)},
        {"/bingbing", PacketWriter(kAskTurn).U16(0).U8(5)},
    };
    for (const auto& [typed, packet] : kCases) {
        RunTypedCommand(typed);
        PacketWriter expected = packet;
        const std::string bytes = GameScreen::Bytes(expected);
        // The packet's id is in the first two bytes, low byte first. Without the casts, a byte
        // from 0x80 up could become negative where char is signed, and would spoil the id.
        EXPECT_EQ(game.TakeSentPacket(static_cast<std::uint8_t>(bytes[0]) |
                                      static_cast<std::uint8_t>(bytes[1]) << 8),
                  bytes)
            << typed;
    }
    // No actor has this name, so there is no id to send and the command must stay silent.
    RunTypedCommand("/kill Nobody");
    EXPECT_EQ(game.TakeSentPacket(kAskKick), "");
    // Tries known and unknown numbers without any arguments. Nothing is compared: the commands
    // just have to survive it. This comes last because they may change what the cases above depend
    // on.
    for (int command = -1; command < 300; ++command) Ask(kModeCommand, command, {});
}

TEST(Commands, RepeatedHeadShakingIsReported) {
    SystemScreen game;
    // Five shakes count only at the right pace: pauses of 100 are too short and pauses of 1000 too
    // long, while 500 is reported.
    for (const auto& [pause, isHeard] : {std::pair(100, false), {1000, false}, {500, true}}) {
        game.Player().SetState(kStateSit);
        for (int i = 0; i < 5; ++i) {
            RunTypedCommand("/doridori");
            game.screen.Wait(pause);
        }
        EXPECT_EQ(game.TakeSentPacket(kAskHeadShaken) != "", isHeard) << pause;
        // The long gap separates the shakes of this round from those of the next.
        game.screen.Wait(10000);
    }
}

TEST(Handshake, SendsTheConfiguredAnswers) {
    SystemScreen game;
    // The question's distance from kTellQuestion selects the answer, counted from 0. Question 1
    // therefore gets the second entry, kAskRevive, and the first must not be sent.
    g_clientInfo.handshakeAnswers = {kAskKickAll, kAskRevive};
    PacketWriter question(static_cast<PacketId>(kTellQuestion + 1));
    game.Receive(question);
    EXPECT_EQ(game.TakeSentPacket(kAskKickAll), "");
    EXPECT_NE(game.TakeSentPacket(kAskRevive), "");
    // The client info is global and would carry these answers into later tests.
    g_clientInfo.handshakeAnswers.clear();
}

TEST(Leaving, RestartAndDisconnectLeadToTheRightState) {
    // An id of 0 means that no packet arrives and the server hangs up instead.
    constexpr struct {
        int id, answer, state;
        TextId told;  // The message that the player sees first.
    } kCases[] = {{kTellRestart, 1, 5, kNoText}, {0, 0, 3, kTextConnectionLost}};
    for (const auto& [id, answer, state, told] : kCases) {
        SystemScreen game;
        if (id != 0)
            game.Receive(PacketWriter(static_cast<PacketId>(id)).U8(answer));
        else
            game.server.HangUp();
        game.AdvanceTime(200);
        EXPECT_FALSE(game.Mode().IsLooping());
        EXPECT_EQ(g_startState, state);
        // Must be an ASSERT, because the check below reads the first text and needs it to exist.
        ASSERT_EQ(game.screen.GetMessageBoxTexts().size(), told == kNoText ? 0u : 1u);
        if (told != kNoText) {
            EXPECT_EQ(game.screen.GetMessageBoxTexts()[0], MsgStr(told));
        }
    }
}

TEST(Leaving, ContinuesAfterATimeout) {
    SystemScreen game;
    Ask(kModeRestart, kRestartAtCharacters);
    EXPECT_EQ(game.TakeSentPacket(kAskRestart), GameScreen::Bytes(PacketWriter(kAskRestart).U8(1)));
    // The request alone doesn't end the game: the client first waits for the server, which never
    // answers here. After the wait below it leaves by itself.
    EXPECT_TRUE(game.Mode().IsLooping());
    game.screen.Wait(6000);
    EXPECT_FALSE(game.Mode().IsLooping());
    EXPECT_EQ(g_startState, kStateReturnToCharacters);
}

TEST(Leaving, FadesToBlackAndTheNextMapFadesIn) {
    SystemScreen game;
    // Samples 40 pixels along one row in the middle of the screen. The mask drops the top byte, so
    // 0xff000000 counts as black too.
    const auto isBlack = [&] {
        for (int x = 0; x < 640; x += 16) {
            if ((game.screen.Pixel(x, 240) & 0xffffff) != 0) return false;
        }
        return true;
    };
    // If the picture were black from the start, the check after the fade would prove nothing.
    ASSERT_FALSE(isBlack());
    game.Mode().EndLoop();
    // The loop has already ended, so Run has only the leaving left to do, and the screen must be
    // black when it returns.
    game.Mode().Run();
    EXPECT_TRUE(isBlack());
    g_modeMgr.Leave();
    g_modeMgr.Enter(CModeMgr::kGame, "small.rsw");
    game.AdvanceTime(400);
    EXPECT_FALSE(isBlack());
}

TEST(Leaving, UnloadableMapLeadsToTheLogin) {
    SystemScreen game;
    game.Receive(PacketWriter(kTellMapMove).FixedText("nowhere.gat", 16).U16(4).U16(5));
    EXPECT_FALSE(game.Mode().IsLooping());
    // Cleared so that the state checked below can come only from the failed entry, not from the
    // packet above.
    g_startState = 0;
    g_modeMgr.Leave();
    g_modeMgr.Enter(CModeMgr::kGame, "nowhere.rsw");
    EXPECT_FALSE(game.Mode().IsLooping());
    EXPECT_EQ(g_startState, kStateLogin);
    // A frame must still be possible after the entry has failed.
    game.RunFrame();
}

// If a question is open when the connection ends, the player must still see the reason.
TEST(Leaving, DisconnectClosesAnOpenQuestion) {
    SystemScreen game;
    int frames = 0;
    std::vector<std::string> shown;
    // ErrorMsg doesn't return while its box is open, so this callback acts for the server and the
    // player. The second frame sends the disconnect. Enter is pressed only for later boxes,
    // because on the question it would count as the player's answer.
    game.screen.whileModal = [&] {
        shown.push_back(dynamic_cast<const UIMessageBoxWnd*>(g_windowMgr.GetModal())->GetText());
        if (++frames == 2) game.server.Send(PacketWriter(kTellDisconnect).U8(2).Get());
        if (shown.back() != "question") g_windowMgr.Keys().OnEnter();
    };
    // Nobody answers the question: it is closed from outside, and the caller sees that as a
    // cancel.
    EXPECT_EQ(g_windowMgr.ErrorMsg("question", kBoxYesNo), kIdCancel);
    game.AdvanceTime(50);
    EXPECT_EQ(shown.back(), MsgStr(kTextLoggedInElsewhere));
    EXPECT_FALSE(game.Mode().IsLooping());
}

TEST(Login, WelcomeDoesntOpenAHiddenChat) {
    // A call of ShowLines without a later Open leaves `isShown` true, so the order of the two
    // calls matters.
    struct HiddenChat : Chat {
        bool isShown = false;
        void ShowLines() override { isShown = true; }
        void Open() override { isShown = false; }
    } chat;
    SystemScreen game;
    SetChat(&chat);
    g_session.m_map.isFirstAfterLogin = true;
    ResetMap(game.Mode());
    EXPECT_FALSE(chat.isShown);
    // The chat is a local object, so the global pointer to it must not outlast this test.
    SetChat(nullptr);
}

// After a packet that it doesn't handle, the client drops the rest of the stream. It must handle all packets
// about sounds, even one with an unknown action (7), so that it keeps the packets after them.
TEST(WorldNotices, KeepTheFollowingPackets) {
    SystemScreen game;
    std::vector<std::uint8_t> stream;
    // Joins the packets into one block, so that they reach the client together.
    const auto add = [&](PacketWriter& packet) {
        const auto bytes = packet.Get();
        stream.insert(stream.end(), bytes.begin(), bytes.end());
    };
    for (const int action : {0, 1, 1, 2, 7})
        add(PacketWriter(kTellSound).FixedText("bell.wav", 24).U8(action).U32(100).U32(GameScreen::kMe));
    // This packet is the probe: the battle flag is set only if all sound packets before it were
    // consumed with their right lengths.
    add(PacketWriter(kTellMapProperty).U16(3));
    game.server.Send(stream);
    game.RunFrame();
    EXPECT_TRUE(g_session.m_map.isBattle);
}

TEST(MapProperties, SetTheFightRules) {
    SystemScreen game;
    const CWorld& world = *GetWorld();
    // Refers to the global table, where the row is the map type and the column is the rule. Rule 9
    // makes a guild war, and the packet with type 19 applies it to the world.
    int& rule = g_session.m_mapRules.table[19][9];
    rule = 1;
    game.Receive(PacketWriter(kTellMapType).U16(19));
    EXPECT_TRUE(world.m_isGuildWar && !world.m_isDuel && !world.m_isTeamFight);
    // Restores the table for other tests. The world keeps its flag, as the checks below rely on.
    rule = 0;

    game.Receive(PacketWriter(kTellMapProperty).U16(3));
    EXPECT_TRUE(g_session.m_map.isBattle && GetWorld()->m_isGuildWar);
    EXPECT_TRUE(g_session.m_options.isMinEffect);
    game.Receive(PacketWriter(kTellMapProperty).U16(4));
    EXPECT_FALSE(g_session.m_map.isBattle || g_session.m_options.isMinEffect);
    // The text is compared as a whole, so the packets before property 4 must not have written
    // anything.
    EXPECT_EQ(game.TakeChatLines(), std::string(MsgStr(kTextOwnMapRules)) + '\n');

    // These rules are all 0. The guild war from the map's type above stays in force.
    game.Receive(PacketWriter(kTellMapRules).U16(28).Bytes(std::vector<std::uint8_t>(25, 0)));
    EXPECT_TRUE(world.m_isGuildWar);

    // The client must ignore rules for a map type that doesn't exist (30), and additional bytes after the
    // last rule.
    std::vector<std::uint8_t> rules(200, 1);
    game.Receive(PacketWriter(kTellMapRules).U16(30).Bytes(rules));
    // 29 is the last valid type. Of the 200 bytes, 25 are rules with the indexes 0 to 24, and the
    // other 175 must be dropped.
    game.Receive(PacketWriter(kTellMapRules).U16(29).Bytes(rules));
    EXPECT_EQ(g_session.m_mapRules.type, 29);
    EXPECT_TRUE(g_session.m_map.isBattle && g_session.m_map.showsRank);
    EXPECT_EQ(g_session.m_mapRules.table[29][24], 1);
}

// If the player doesn't have the music file, the map's own music continues.
TEST(MapProperties, MissingMusicIsIgnored) {
    GameScreen game;
    platform::WriteWholeFile("bgm\\feast.mp3", "music");
    // The missing file comes first, because the flag would already be set after the other one.
    for (const char* name : {"missing", "feast"}) {
        game.Receive(PacketWriter(kTellMusic).FixedText(name, 24));
        EXPECT_EQ(game.Mode().m_mapSettings.playsBgmAgain, name == std::string("feast"));
    }
}

TEST(Rankings, ShowNamesOfFullLength) {
    SystemScreen game;
    // Ten names come first and then ten scores, so place 9 has 100 - 9 = 91 points. The name fills
    // its 24 bytes exactly and leaves no room for a closing zero, so the reader must stop at the
    // end of the field.
    PacketWriter ranking(kTellJobRanking);
    for (int place = 1; place <= 10; ++place) ranking.FixedText("Twenty four characters..", 24);
    for (std::uint32_t place = 1; place <= 10; ++place) ranking.U32(100 - place);
    game.Receive(ranking.U16(4051));
    const std::string told = game.TakeChatLines();
    EXPECT_NE(told.find(" [ 9 ] Twenty four characters..  :    91 POINT\n[ 10 ] Twenty"), std::string::npos)
        << told;
}

TEST(MapMoves, ReportAnUnreachableServer) {
    SystemScreen game;
    // Opening port 0 lets the system choose a free one. The listener closes again after its number
    // has been read, so nobody answers there.
    platform::Listener other;
    ASSERT_TRUE(other.Open(0));
    PacketWriter move = MakeServerMove(other.Port());
    other.Close();
    game.Receive(move);
    game.AdvanceTime(200);
    EXPECT_FALSE(game.Mode().IsLooping());
    ASSERT_EQ(game.screen.GetMessageBoxTexts().size(), 1u);
    EXPECT_EQ(game.screen.GetMessageBoxTexts()[0], MsgStr(kTextCannotConnect));
}

TEST(MapMoves, AllStatusesEndWithAMoveToAnotherServer) {
    constexpr int kHallucination = 34;
    SystemScreen game;
    platform::Listener other;
    ASSERT_TRUE(other.Open(0));
    game.Receive(PacketWriter(kTellStatus).U16(kHallucination).U32(GameScreen::kMe).U8(1));
    // Makes sure that the status has really begun, or its end below would mean nothing.
    EXPECT_TRUE(g_screenDistortion.IsActive());
    PacketWriter move = MakeServerMove(other.Port());
    game.Receive(move);
    EXPECT_FALSE(g_screenDistortion.IsActive() || g_session.HasStatusEffect(kHallucination));
}

TEST(MapMoves, ConnectingToANewServerCanBeCancelled) {
    SystemScreen game;
    // The listener stays open but never replies, so the client is left waiting until the request
    // below cancels it.
    platform::Listener other;
    ASSERT_TRUE(other.Open(0));
    PacketWriter move = MakeServerMove(other.Port());
    game.Receive(move);
    EXPECT_TRUE(game.Mode().IsLooping());
    Ask(kLoginCancelWaiting);
    EXPECT_FALSE(game.Mode().IsLooping());
    EXPECT_EQ(g_startState, kStateLogin);
}
