// Tests chat lines, whispers, chat rooms, ignored players, and the server's announcements.
#include <gtest/gtest.h>

#include "core/service.h"
#include "render/texts/text_ids.h"
#include "session/chat/chat_state.h"
#include "session/guild/guild.h"
#include "session/options.h"
#include "session/party/party.h"
#include "session/session.h"
#include "tests/support/game_screen.h"
#include "tests/support/scoped_service.h"
#include "ui/window_requests.h"
#include "ui/window_types.h"

namespace {

// Takes the place of the chat room window and records the text of each line added to it. The list
// is static, so the tests can read it without the window, even after the window has closed.
class FakeRoomWnd : public UIWindow {
public:
    static inline std::vector<std::string> lines;
    void OnRequest(RequestCall& call) override {
        call.Answer(kAddRoomLine, [](const std::string& text, TextColor) { lines.push_back(text); });
    }
};
constexpr UIWindowRow kWindows[] = {
    {.id = kChatRoomWnd, .make = MakeUI<FakeRoomWnd>, .width = 10, .height = 10, .x = {}, .y = {}},
};

struct ChatScreen : GameScreen {
    // Much of the state here is global and could be left over from another test, so it is set
    // again for each one. The windows are registered first, so that opening a room makes the fake
    // window. The whisper options are off, since the tests look for whispers among the chat lines.
    ChatScreen() {
        g_windowMgr.RegisterWindows(kWindows);
        CaptureChat();
        FakeRoomWnd::lines.clear();
        g_session.SetCharName("Ann");
        g_guild.Edit().Reset();
        g_session.m_options.opensWhispers = g_session.m_options.opensFriendWhispers = false;
    }
    void Say(const std::string& line, Request<void, std::string> chat = kModePublicChat) { Ask(chat, line); }
    void SendWhisper(const char* name, const std::string& line) { Ask(kModeWhisper, name, line, false); }
    void ReceiveWhisper(const std::string& text, const char* from = "Hazel", std::uint32_t mark = 0) {
        Receive(PacketWriter(kTellWhisper).FixedText(from, 24).U32(mark).Text(text));
    }
};

}  // namespace

TEST(Chat, SendsLinesUnlessTheyAreRepeated) {
    ChatScreen game;
    game.Say("good morning");
    EXPECT_EQ(game.TakeSentPacket(kAskSay),
              ChatScreen::Bytes(PacketWriter(kAskSay).Text("Ann : good morning")));
    game.Say("good morning");
    EXPECT_NE(game.TakeSentPacket(kAskSay), "");
    game.Say("good morning");
    EXPECT_EQ(game.TakeSentPacket(kAskSay), "") << "a line isn't sent for the third time in a row";
    EXPECT_EQ(game.TakeChatLines(), std::string(MsgStr(kTextLineRepeated)) + '\n');
    // The percent signs must be sent as they are and not be taken as a format. The line is also
    // too long, so it is cut: the packet has 4 bytes of header, 246 characters including "Ann : ",
    // and a zero at the end.
    game.Say("%s%n" + std::string(400, 'x'));
    EXPECT_EQ(game.TakeSentPacket(kAskSay).size(), 4 + 246 + 1);
    game.Say("nobody hears this", kModeGuildChat);
    EXPECT_EQ(game.TakeSentPacket(kAskSayToGuild), "") << "the player has no guild";
}

// The byte 0xDE is a different letter on a Turkish system. So the client puts the character set code "|00"
// before a text with this byte.
TEST(Chat, BroadcastsHaveACharacterSetCode) {
    ChatScreen game;
    const ScopedService service(kEuropeanService);
    // The code goes directly before the text, not at the start of the packet: after the name in
    // "Ann: |00", and after the color in "toolff0000|00". The line "hello" has no such byte and
    // gets no code.
    const struct {
        BroadcastStyle look;
        std::string typed, sent;
    } kCases[] = {
        {BroadcastStyle::Blue, "hello", "bluehello"},
        {BroadcastStyle::Named, "\xdeor", "Ann: |00\xdeor"},
        {BroadcastStyle::Plain, "toolff0000\xdeor", "toolff0000|00\xdeor"},
    };
    for (const auto& [look, typed, sent] : kCases) {
        Ask(kModeBroadcast, look, false, typed);
        EXPECT_EQ(game.TakeSentPacket(kAskBroadcast),
                  ChatScreen::Bytes(PacketWriter(kAskBroadcast).Text(sent)));
    }
}

TEST(Chat, ReportsFlooding) {
    ChatScreen game;
    // The packet is looked for before each line is said. So ten lines within a second are still
    // accepted, and the eleventh, said in the last round, causes the report.
    for (int i = 0; i < 11; ++i) {
        EXPECT_EQ(game.TakeSentPacket(kAskChangeManner), "") << i;
        game.Say("line " + std::to_string(i));
        game.AdvanceTime(100);
    }
    EXPECT_EQ(game.TakeSentPacket(kAskChangeManner),
              ChatScreen::Bytes(PacketWriter(kAskChangeManner).U32(GameScreen::kMe).U8(2).U16(10)));
}

// The player changes a letter each time, so no line is refused as a repetition. But the lines are similar
// enough to be reported to the server.
TEST(Chat, ReportsSimilarLinesAsFlooding) {
    ChatScreen game;
    // Five lines are fewer than the eleven that the test above needs for a report, so their number
    // alone can't be the cause here. The two texts alternate, so the same one is never said twice
    // in a row.
    for (int i = 0; i < 5; ++i) {
        EXPECT_EQ(game.TakeSentPacket(kAskChangeManner), "") << i;
        game.Say(i % 2 == 0 ? "hello there" : "hello theree");
        game.AdvanceTime(100);
    }
    EXPECT_NE(game.TakeSentPacket(kAskChangeManner), "");
}

TEST(Chat, ReportsACompletedChant) {
    ChatScreen game;
    // The first round says the whole chant with another job. Its last line is checked at the start
    // of the second round, where still nothing may have been sent. Only the second round ends with
    // the packet.
    for (const int job : {0, int{kSuperNovice}}) {
        g_session.m_playerJob = job;
        for (int i = 0; i < 11; ++i) {
            EXPECT_EQ(game.TakeSentPacket(kAskChantDone), "") << i;
            // Only the lines at 7 and 9 have the wording of the chant. The others are plain
            // numbers, so the chant must be accepted whatever they say.
            game.Say(i == 7   ? MsgStr(kTextCallGuardian)
                     : i == 9 ? MsgStr(kTextCallCourage)
                              : std::to_string(i));
            game.screen.Wait(1500);
        }
    }
    EXPECT_NE(game.TakeSentPacket(kAskChantDone), "");
}

TEST(Chat, ShowsWhispersAndTheirResults) {
    ChatScreen game;
    game.SendWhisper("Hazel", "come along");
    EXPECT_EQ(game.TakeSentPacket(kAskWhisper),
              ChatScreen::Bytes(PacketWriter(kAskWhisper).FixedText("Hazel", 24).Text("come along")));
    // Two whispers now wait for their results. The packet with a result holds no name, so results
    // are matched to the whispers in the order of sending: the first belongs to Hazel, the second
    // to Bea. A whisper is shown only when its result arrives.
    game.SendWhisper("Bea", "you too");
    game.Receive(PacketWriter(kTellWhisperResult).U8(0));
    EXPECT_EQ(game.TakeChatLines(), "( To Hazel ) : come along\n");
    game.Receive(PacketWriter(kTellWhisperResult).U8(1));
    EXPECT_EQ(game.TakeChatLines(), FormatMsg(kTextIsNotOnline, "(Bea)") + '\n');
    game.Receive(PacketWriter(kTellWhisperResult).U8(1));
    EXPECT_EQ(game.TakeChatLines(), "") << "a response without a request is ignored";

    game.ReceiveWhisper("I am on my way %s");
    // The recorded lines are checked before TakeChatLines, which empties them.
    ASSERT_EQ(FakeChat::lines.size(), 1u);
    EXPECT_EQ(FakeChat::lines[0].speaker, "Hazel");
    EXPECT_EQ(game.TakeChatLines(), "( From Hazel ) : I am on my way %s\n");
    g_session.m_chat.ignoredNames.emplace_back("Hazel");
    game.ReceiveWhisper("hello?");
    EXPECT_EQ(game.TakeChatLines(), "");
    // A mark other than 0 lets a whisper through although its sender is still ignored.
    game.ReceiveWhisper("the server marks this one", "Hazel", 1);
    EXPECT_NE(game.TakeChatLines(), "");

    // The chat shows each greeting once, when the player sends it to all friends. The server's responses to
    // greetings add no lines.
    g_session.m_friends.AddOrReplace({.name = "Bea"});
    constexpr int kGreetFriends = 150;
    for (int i = 0; i < 3; ++i) Ask(kModeCommand, kGreetFriends, {});
    g_session.m_friends.Clear();
    EXPECT_TRUE(game.TakeChatLines().ends_with("[ To Friends ] : (Hi) *^_^*\n"));
    // The three greetings to Bea still wait for their results, ahead of this whisper. The next
    // three results belong to them and add no line, and only the fourth one shows the whisper to
    // Hazel.
    game.SendWhisper("Hazel", "and you?");
    for (int i = 0; i < 3; ++i) game.Receive(PacketWriter(kTellWhisperResult).U8(0));
    EXPECT_EQ(game.TakeChatLines(), "");
    game.Receive(PacketWriter(kTellWhisperResult).U8(0));
    EXPECT_EQ(game.TakeChatLines(), "( To Hazel ) : and you?\n");

    game.SendWhisper("Hazel", "lost");
    game.screen.Wait(20000);
    game.SendWhisper("Bea", "heard");
    game.Receive(PacketWriter(kTellWhisperResult).U8(0));
    EXPECT_EQ(game.TakeChatLines(), "( To Bea ) : heard\n")
        << "the unanswered request before this one is forgotten";
}

TEST(Chat, AutoReplyDoesntAnswerAutoReplies) {
    ChatScreen game;
    g_session.m_chat.autoReply = true;
    g_session.m_chat.autoReplyText = "Back soon";
    game.ReceiveWhisper("are you there?");
    const std::string reply = game.TakeSentPacket(kAskWhisper);
    // The text starts after 4 bytes of header and 24 bytes for the name, and the zero at the end
    // is left out: a packet of 48 bytes has 48 - 29 = 19 characters of text.
    const std::string text = reply.substr(28, reply.size() - 29);
    EXPECT_TRUE(text.ends_with("Back soon"));
    // The reply comes back as if another player's client had sent it. If it were answered, two
    // players with automatic replies would write to each other without end.
    game.ReceiveWhisper(text);
    EXPECT_EQ(game.TakeSentPacket(kAskWhisper), "") << "an automatic reply isn't answered automatically";
}

TEST(Chat, RoomsOpenChangeAndClose) {
    ChatScreen game;
    const ChatRoomInfo room{.title = "Apples", .memberLimit = 5};
    Ask(kModeMakeRoom, room);
    const std::string asked = game.TakeSentPacket(kAskOpenRoom);
    // The title follows 15 bytes of other fields and has no zero at its end, or the comparison
    // would fail.
    EXPECT_EQ(asked.substr(15), "Apples");
    game.Receive(PacketWriter(kTellRoomOpened).U8(0));
    ASSERT_NE(g_windowMgr.GetWindow(kChatRoomWnd), nullptr);
    // A reference to the global state, so the checks below see each change that a packet makes.
    const ChatRoom& own = g_session.m_chat.room;
    // The packet only reports success. The client has to enter the player as the owner by itself,
    // and take the other details from its request.
    EXPECT_EQ(own.members, (std::vector<ChatRoomMember>{{"Ann", kRoomOwner}}));
    game.Receive(PacketWriter(kTellRoomEntered).U16(2).FixedText("Hazel", 24));
    EXPECT_EQ(own.members, (std::vector<ChatRoomMember>{{"Ann", kRoomOwner}, {"Hazel"}}));
    EXPECT_EQ(own.info.memberCount, 2);
    game.Receive(PacketWriter(kTellSaid).U32(9).Text("Hazel : two, please"));
    game.Receive(PacketWriter(kTellRoomLeft).U16(1).FixedText("Hazel", 24).U8(0));
    EXPECT_EQ(own.members.size(), 1u);
    const std::vector<std::string> heard = {FormatMsg(kTextEnteredRoom, "Hazel"), "Hazel : two, please",
                                            FormatMsg(kTextLeftRoom, "Hazel")};
    EXPECT_EQ(FakeRoomWnd::lines, heard);
    EXPECT_EQ(game.TakeChatLines().find("two, please"), std::string::npos)
        << "lines in a chat room don't appear in the chat window";

    const ChatRoomInfo locked{.title = "Pears", .password = "core", .type = ChatRoomInfo::kPrivate};
    Ask(kModeChangeRoom, locked);
    // This packet has no field for the password. The client has to take it from the request it
    // sent before.
    game.Receive(
        PacketWriter(kTellRoomChanged).U32(GameScreen::kMe).U32(5).U16(5).U16(1).U8(0).Text("Pears"));
    EXPECT_EQ(own.info.title, "Pears");
    EXPECT_EQ(own.info.password, "core") << "the client keeps the password of the player's own room";
    // The player's own name in this packet means that the player has left, so the window closes.
    // With Hazel's name above, only the list of members became shorter.
    game.Receive(PacketWriter(kTellRoomLeft).U16(0).FixedText("Ann", 24).U8(0));
    EXPECT_EQ(g_windowMgr.GetWindow(kChatRoomWnd), nullptr);

    Ask(kModeMakeRoom, room);
    game.Receive(PacketWriter(kTellRoomOpened).U8(0));
    // The room now has the number 6, while the client last heard of room 5. It has to accept the
    // new number, since the packet about the end of the room below refers to it.
    game.Receive(
        PacketWriter(kTellRoomChanged).U32(GameScreen::kMe).U32(6).U16(5).U16(1).U8(0).Text("Plums"));
    EXPECT_EQ(own.info.title, "Plums") << "although the server hasn't reported the first room as gone";
    game.Receive(PacketWriter(kTellRoomGone).U32(6));
    EXPECT_EQ(g_windowMgr.GetWindow(kChatRoomWnd), nullptr);

    // If the server doesn't respond, the player leaves the room after a timeout.
    g_windowMgr.MakeWindow(kChatRoomWnd);
    // The request alone doesn't close the window, because the client first waits for the server to
    // confirm.
    Ask(kModeLeaveRoom);
    EXPECT_NE(g_windowMgr.GetWindow(kChatRoomWnd), nullptr);
    game.screen.Wait(6000);
    EXPECT_EQ(g_windowMgr.GetWindow(kChatRoomWnd), nullptr);

    // A late packet about the room must not open the window again.
    game.Receive(PacketWriter(kTellRoomEntered).U16(2).FixedText("Hazel", 24));
    EXPECT_EQ(g_windowMgr.GetWindow(kChatRoomWnd), nullptr);
}

TEST(Chat, LatePacketsOfTheLastRoomDontCloseTheNext) {
    ChatScreen game;
    const PacketWriter gone = PacketWriter(kTellRoomGone).U32(5);
    const PacketWriter left = PacketWriter(kTellRoomLeft).U16(0).FixedText("Ann", 24).U8(0);
    // After a player leaves, the packets about this can arrive in either order, and one of them
    // can be absent. None of these endings may affect the room that is opened next.
    const std::vector<PacketWriter> kEnds[] = {{left, gone}, {gone, left}, {gone}};
    for (const auto& end : kEnds) {
        SCOPED_TRACE(&end - kEnds);
        game.Receive(PacketWriter(kTellRoomMembers).U32(5).U32(1).FixedText("Ann", 24));
        Ask(kModeLeaveRoom);
        EXPECT_NE(game.TakeSentPacket(kAskLeaveRoom), "");
        for (PacketWriter packet : end) game.Receive(packet);
        game.Receive(PacketWriter(kTellRoomOpened).U8(0));
        // Gives the timeout of the first request to leave the time to run out. If it were still
        // pending, it would close the window of the new room.
        game.screen.Wait(5020);
        EXPECT_NE(g_windowMgr.GetWindow(kChatRoomWnd), nullptr);
        // The new room must be possible to leave as well, so the first request may not count as
        // still unanswered.
        Ask(kModeLeaveRoom);
        EXPECT_NE(game.TakeSentPacket(kAskLeaveRoom), "");
        game.Receive(PacketWriter(left).Skip(0));
    }
}

TEST(Chat, ParsesTheStyleOfBroadcasts) {
    ChatScreen game;
    // The start of a text sets its look: "tool" is followed by six digits of a color, "blue" and
    // "ssss" stand alone, and "ssss" also changes the kind of line. A part from "#" to the colon
    // is removed only if it belongs to a name before the first colon, so "room #5" stays whole. A
    // bare "tool" has no digits to read and gives an empty black line.
    const struct {
        const char* sent;
        const char* told;
        TextColor color;
        int kind;
    } kCases[] = {
        {"toolFF0000the gate opens", "the gate opens", kRed, 20},
        {"blueall is well", "all is well", kCyanColor, 20},
        {"ssssto arms", "to arms", kGoldColor, 13},
        {"Hazel#night: sleep well", "Hazel: sleep well", kGoldColor, 20},
        {"#no name", "#no name", kGoldColor, 20},
        {"Ann: room #5 opens: come!", "Ann: room #5 opens: come!", kGoldColor, 20},
        {"room #5 opens", "room #5 opens", kGoldColor, 20},
        {"tool", "", kBlack, 20},
    };
    for (const auto& c : kCases) {
        game.Receive(PacketWriter(kTellBroadcast).Text(c.sent));
        ASSERT_EQ(FakeChat::lines.size(), 1u) << c.sent;
        // Empties the list for the next case, which again expects exactly one line. The line is
        // copied, since the old list is gone after this statement.
        const auto line = std::exchange(FakeChat::lines, {})[0];
        EXPECT_EQ(line.text, c.told);
        EXPECT_EQ(line.kind, c.kind) << c.sent;
        EXPECT_EQ(line.color, c.color) << c.sent;
    }
    // These bytes have no zero at the end, so the text has to stop where the packet stops.
    constexpr std::uint8_t kWithoutEnd[] = {'s', 'o', 'o', 'n'};
    game.Receive(PacketWriter(kTellBroadcast).Bytes(kWithoutEnd));
    EXPECT_EQ(FakeChat::lines.back().text, "soon");
}

TEST(Chat, StoresIgnoredPlayers) {
    ChatScreen game;
    const auto ask = [&](int command, const char* name) {
        const ChatArguments arguments = {name};
        Ask(kModeCommand, command, arguments);
    };
    constexpr int kBlock = 18, kAllow = 19;
    ask(kBlock, "Hazel");
    ask(kBlock, "Bea");
    ask(kAllow, "Cid");
    // The first byte tells blocking (0) from unblocking (1), and the second is 0 for success.
    // There is no name in the packet, so the responses are matched to the requests in order: Hazel
    // is blocked, Bea is refused, and Cid can't be unblocked.
    game.Receive(PacketWriter(kTellIgnored).U8(0).U8(0));
    game.Receive(PacketWriter(kTellIgnored).U8(0).U8(1));
    game.Receive(PacketWriter(kTellIgnored).U8(1).U8(1));
    EXPECT_EQ(game.TakeChatLines(), "Hazel" + std::string(MsgStr(kTextIsBlocked)) + "\nBea" +
                                        MsgStr(kTextNotBlocked) + "\nCid" + MsgStr(kTextNotUnblocked) + '\n');
    EXPECT_TRUE(g_session.m_chat.Ignores("Hazel"));
    EXPECT_FALSE(g_session.m_chat.Ignores("Bea"));
    game.Receive(PacketWriter(kTellIgnored).U8(0).U8(0));
    EXPECT_EQ(game.TakeChatLines(), "") << "a response without a request is ignored";

    // The player can also block an actor through the actor's menu. The typed command must be able to unblock
    // this actor, too.
    game.Mode().m_names.SetActorName(7, "Hazel");
    // Hazel is now ignored both by name and as actor 7. One successful response has to remove both
    // entries.
    g_session.m_chat.ignoredActors.insert(7);
    ask(kAllow, "Hazel");
    game.Receive(PacketWriter(kTellIgnored).U8(1).U8(0));
    EXPECT_FALSE(g_session.m_chat.Ignores("Hazel"));
    EXPECT_FALSE(g_session.m_chat.ignoredActors.contains(7));
    // A refused request to block also takes the actor with this name off the list, whichever of
    // these codes the server gives.
    for (const int refusal : {1, 2, 99}) {
        g_session.m_chat.ignoredActors.insert(7);
        ask(kBlock, "Hazel");
        game.Receive(PacketWriter(kTellIgnored).U8(0).U8(refusal));
        EXPECT_FALSE(g_session.m_chat.ignoredActors.contains(7)) << refusal;
    }
}

TEST(Chat, SaysARandomLineOfAFile) {
    ChatScreen game;
    Ask(kModeSayRandomLine, SkillLines::Screams);
    EXPECT_EQ(game.TakeSentPacket(kAskSay), "") << "there is no file with such lines";
    // The first line is a headline and must not be said, and the tab before the other line must be
    // removed. Only one line is left to choose, so the random choice has a known result.
    game.screen.Folder().Write("DC_scream.txt", "a headline\r\n\tLook out!\r\n");
    // The Thai edition reads the file as plain text. In the Korean edition, it would have to be scrambled.
    g_serviceType = kThaiService;
    Ask(kModeSayRandomLine, SkillLines::Screams);
    // The service type is global, so it is set back before the check.
    g_serviceType = kKoreanService;
    EXPECT_EQ(game.TakeSentPacket(kAskSay), ChatScreen::Bytes(PacketWriter(kAskSay).Text("Ann : Look out!")));
}
