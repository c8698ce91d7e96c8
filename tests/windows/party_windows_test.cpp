// The messenger, the party's settings, questions from other players, and the search for a party.
#include <functional>

#include "render/texts/text_ids.h"
#include "session/chat/chat_state.h"
#include "session/options.h"
#include "session/party/party.h"
#include "session/party/party_booking_info.h"
#include "session/session.h"
#include "shell/client_info.h"
#include "shell/packet_values.h"
#include "tests/support/game_screen.h"
#include "tests/windows/window_fixture.h"
#include "ui/mode_messages.h"
#include "ui/window_requests.h"
#include "windows/chat/whisper_wnd.h"
#include "windows/party/booking_jobs.h"
#include "windows/party/messenger_ids.h"

namespace {

// ListMembersAndTheirActions repeats Hazel's id as the literal 3000001, so both numbers must
// change together. The two tests without this fixture take the player's id from GameScreen::kMe
// instead.
constexpr int kMe = 2000001, kHazel = 3000001;

// There is no server here. The windows send their requests to the game mode, and the screen
// collects them as text. A test compares that whole text with DescribeRequest, so a request that
// is sent twice or that nobody expected fails just like a missing one. The party and the chat room
// live in the global session, which the tests change directly where a server's message would do so
// in the game.
class PartyWindows : public testing::Test {
protected:
    PartyWindows() {
        g_session.SetCharName("Ann");
        g_session.m_accountId = kMe;
    }
    // Leadership is stored twice, in the party's own flag and in the role of the member, and Join
    // keeps the two in step. Join(true) makes Ann the leader and Hazel a member, Join(false) swaps
    // the roles. AddOrReplace takes the account id as part of the record, so calling Join again is
    // meant to update the two rows.
    void Join(bool isLeader) {
        constexpr PartyRole kLeader = PartyRole::Leader, kMember = PartyRole::Member;
        g_session.m_party.name = "Oaks";
        g_session.m_party.isLeader = isLeader;
        g_session.m_party.members.AddOrReplace(
            {.accountId = kMe, .name = "Ann", .role = isLeader ? kLeader : kMember});
        g_session.m_party.members.AddOrReplace(
            {.accountId = kHazel, .name = "Hazel", .role = isLeader ? kMember : kLeader});
    }
    std::string TakeRequests() { return screen.TakeRequests(); }
    // Finds a text only if it is equal to a whole text of the window. "Oaks" alone wouldn't match
    // the title that ends with "(Oaks)".
    bool ShowsText(WindowId id, const std::string& text) {
        const auto texts = screen.ReadTexts(g_windowMgr.GetWindow(id));
        return std::ranges::find(texts, text) != texts.end();
    }

    // As a member it is constructed before the body of the constructor runs, so the session's name
    // and account are written when the screen already exists.
    WindowScreen screen{CModeMgr::kGame};
};

// One row of the table in AnswerEachQuestionOnce. An empty yes or no means that this answer must
// send no request at all.
struct Question {
    WindowId window;
    std::function<void(UIWindow&)> ask;
    std::string yes, no;
};

}  // namespace

// Opens every question twice, answers it with Enter in the first pass and with Cancel in the
// second, and compares the request with the table.
TEST_F(PartyWindows, AnswerEachQuestionOnce) {
    // The three lambdas differ in the arguments that their question needs. The numbers 7 and 8
    // come back in the expected requests, which shows that the window answers with the ids it was
    // asked about.
    const auto asks = [](UIWindow& window) { Ask(window, kShowProposal, 7, "Hazel"); };
    const auto befriends = [](UIWindow& window) { Ask(window, kShowFriendRequest, 7, 8, "Hazel"); };
    const auto isAboutPlace = [](UIWindow& window) { Ask(window, kConfirmStarPlace, 255); };
    // Two rows differ from the pattern. The question about the place is asked with 255, accepts
    // with -1 and sends nothing when it is refused. The first question about the adoption sends
    // nothing for a yes, because it opens kBabyAcceptWnd2 instead. Its row must stay behind the
    // row of kBabyAcceptWnd2, which would otherwise close that window before the last check of the
    // test looks for it.
    const Question kQuestions[] = {
        {kJoinPartyAcceptWnd, asks, DescribeRequest(kModeAnswerParty, 7, true),
         DescribeRequest(kModeAnswerParty, 7, false)},
        {kJoinGuildAcceptWnd, asks, DescribeRequest(kModeAnswerGuild, 7, true),
         DescribeRequest(kModeAnswerGuild, 7, false)},
        {kAllyGuildAcceptWnd, asks, DescribeRequest(kModeAnswerAlliance, 7, true),
         DescribeRequest(kModeAnswerAlliance, 7, false)},
        {kCoupleAcceptWnd, asks, DescribeRequest(kModeAnswerMarriage, 7, true),
         DescribeRequest(kModeAnswerMarriage, 7, false)},
        {kJoinFriendAcceptWnd, befriends, DescribeRequest(kModeAnswerFriend, 7, 8, true),
         DescribeRequest(kModeAnswerFriend, 7, 8, false)},
        {kStarPlaceAcceptWnd, isAboutPlace, DescribeRequest(kModeAcceptStarPlace, -1), ""},
        {kBabyAcceptWnd2, asks, DescribeRequest(kModeAnswerAdoption, 7, true),
         DescribeRequest(kModeAnswerAdoption, 7, false)},
        {kBabyAcceptWnd, asks, "", DescribeRequest(kModeAnswerAdoption, 7, false)},
    };
    for (const Question& question : kQuestions) {
        for (const bool isYes : {true, false}) {
            SCOPED_TRACE(question.window);
            question.ask(*g_windowMgr.MakeWindow(question.window));
            screen.Wait(500);  // The player needs some time to read the question.
            if (isYes)
                screen.PressKey(platform::kKeyEnter);
            else
                screen.Click(question.window, kIdCancel);
            EXPECT_EQ(TakeRequests(), isYes ? question.yes : question.no);
            // Both answers must close the window, so that the question can't be answered a second
            // time.
            EXPECT_EQ(g_windowMgr.GetWindow(question.window), nullptr);
        }
    }
    EXPECT_NE(g_windowMgr.GetWindow(kBabyAcceptWnd2), nullptr)
        << "the client asks for a second confirmation of the adoption";
}

// The invitations arrive as 7, 8, 7, 9, 8 while the first one is still open. The second 7 repeats
// the visible question and is dropped. The second 8 moves that guild behind 9. The player
// therefore sees 7, 9, 8, and is asked about each guild once.
TEST_F(PartyWindows, ShowInvitationsOneAfterAnother) {
    for (const int guild : {7, 8, 7, 9, 8})
        Ask(*g_windowMgr.MakeWindow(kJoinGuildAcceptWnd), kShowProposal, guild, "G" + std::to_string(guild));
    std::string answered;
    for (const std::string name : {"(G7)", "(G9)", "(G8)"}) {
        // Looked up again in each pass, because the previous answer may have replaced the window.
        // The assertion ends the test before a missing window is read.
        UIWindow* const question = g_windowMgr.GetWindow(kJoinGuildAcceptWnd);
        ASSERT_NE(question, nullptr) << name;
        EXPECT_TRUE(screen.ReadTexts(question).front().starts_with(name)) << name;
        screen.Wait(500);
        screen.PressKey(platform::kKeyEnter);
        answered += TakeRequests();
    }
    // The requests were joined in the order of the answers, so this checks the order as well as
    // the ids.
    EXPECT_EQ(answered, DescribeRequest(kModeAnswerGuild, 7, true) +
                            DescribeRequest(kModeAnswerGuild, 9, true) +
                            DescribeRequest(kModeAnswerGuild, 8, true));
    EXPECT_EQ(g_windowMgr.GetWindow(kJoinGuildAcceptWnd), nullptr);
}

TEST_F(PartyWindows, ListMembersAndTheirActions) {
    Join(true);
    // The tab must be set before the messenger opens, because kMessengerLastTab picks its window
    // by this option. With 1 it is the party's window, which the test then addresses as
    // kMessengerGroupWnd.
    g_session.m_options.messengerTab = 1;
    UIWindow* messenger = g_windowMgr.MakeWindow(kMessengerLastTab);
    EXPECT_TRUE(ShowsText(kMessengerGroupWnd, std::string(MsgStr(kTextParty)) + "(Oaks)"));
    // A click at x = 30 hits the name in a row, one at x = 150 lands beside it. The second row
    // belongs to Hazel, as the expected requests show.
    constexpr int kName = 30, kSecondRow = 50;
    screen.Click(messenger, 150, kSecondRow);
    screen.Click(kMessengerGroupWnd, kIdRemove);
    EXPECT_EQ(TakeRequests(), "") << "a click beside the names selects no member";

    // The prepared answers are used in turn. The first click on the button is answered with No and
    // sends nothing, the second with Yes. Hazel stays selected after the No, so she needn't be
    // clicked again.
    screen.answers = {kIdNo, kIdYes};
    screen.Click(messenger, kName, kSecondRow);
    screen.Click(kMessengerGroupWnd, kIdRemove);
    EXPECT_EQ(TakeRequests(), "");
    screen.Click(kMessengerGroupWnd, kIdRemove);
    EXPECT_EQ(TakeRequests(), DescribeRequest(kModeExpelFromParty, "Hazel"));

    // The last entry of the member's menu makes her the leader.
    screen.RightClick(messenger, kName, kSecondRow);
    UIWindow* menu = g_windowMgr.GetWindow(kMenuWnd);
    ASSERT_NE(menu, nullptr);
    screen.answers = {kIdYes};
    // Measured from the lower edge, so the click hits the last entry however many entries are
    // above it.
    screen.Click(menu, 20, menu->Height() - 10);
    // This request names the member by account id, while the expulsion above uses her name.
    EXPECT_EQ(TakeRequests(), DescribeRequest(kModeChangePartyLeader, 3000001));

    screen.Click(kMessengerGroupWnd, kIdSettings);
    EXPECT_NE(g_windowMgr.GetWindow(kPartySettingWnd), nullptr);
    screen.Click(kMessengerGroupWnd, kIdLock);
    screen.RightClick(messenger, kName, kSecondRow);
    EXPECT_EQ(g_windowMgr.GetWindow(kMenuWnd), nullptr) << "locked rows have no menu";
    // Closing the messenger must also close the settings that were opened from it. The check after
    // the click on kIdSettings proves that they were open before.
    g_windowMgr.DeleteWindow(kMessengerLastTab);
    EXPECT_EQ(g_windowMgr.GetWindow(kPartySettingWnd), nullptr);
}

TEST_F(PartyWindows, ChangePartySettings) {
    g_session.m_party.isPickupFree = true;
    g_windowMgr.MakeWindow(kPartySettingWnd);
    // The height tells the two forms of the window apart: 180 while the player has no party, 245
    // for the leader of one.
    EXPECT_EQ(g_windowMgr.GetWindow(kPartySettingWnd)->Height(), 180);
    screen.Click(kPartySettingWnd, kIdRadioButton, 3);
    screen.Click(kPartySettingWnd, kIdOk);
    EXPECT_EQ(TakeRequests(), DescribeRequest(kModeCreatePartyWithOptions, true, true));
    // This name is left from a window that the player has closed. A new window must not use it.
    g_session.m_party.newName = "Oaks";
    g_windowMgr.MakeWindow(kPartySettingWnd);
    EXPECT_EQ(g_session.m_party.newName, "");
    g_windowMgr.DeleteWindow(kPartySettingWnd);

    Join(true);
    // The player can't choose this value, so the window offers kExpAlone in its place. That
    // differs from the session, and OK sends it although nothing was clicked.
    g_session.m_party.expShare = kExpCantBeShared;
    g_windowMgr.MakeWindow(kPartySettingWnd);
    EXPECT_EQ(g_windowMgr.GetWindow(kPartySettingWnd)->Height(), 245);
    screen.Click(kPartySettingWnd, kIdOk);
    EXPECT_EQ(TakeRequests(), DescribeRequest(kModePartyOptions, kExpAlone, true, false));
    // No server confirms the change here, so the test stores it. The window now agrees with the
    // session and OK has nothing to send.
    g_session.m_party.expShare = kExpAlone;
    g_windowMgr.MakeWindow(kPartySettingWnd);
    screen.Click(kPartySettingWnd, kIdOk);
    EXPECT_EQ(TakeRequests(), "") << "nothing has changed";
    g_windowMgr.MakeWindow(kPartySettingWnd);
    // The leadership is lost while the window is open. A check made only when the window opens
    // would let this change through.
    g_session.m_party.isLeader = false;
    screen.Click(kPartySettingWnd, kIdRadioButton, 1);
    screen.Click(kPartySettingWnd, kIdOk);
    EXPECT_EQ(TakeRequests(), "") << "the player isn't the leader any more";
}

TEST_F(PartyWindows, RefuseInvalidPartyOffers) {
    g_windowMgr.MakeWindow(kSeekPartyMBWnd);
    // Presses OK and returns the newest message, or an empty text if there was none yet. Older
    // messages remain in the list, so each step expects another text than the step before.
    // Otherwise a click without any message would go unnoticed.
    const auto refusal = [this] {
        screen.Click(kSeekPartyMBWnd, kIdOk);
        return screen.GetMessageBoxTexts().empty() ? "" : screen.GetMessageBoxTexts().back();
    };
    // The checks have an order: first the job, then the level. That is why the same empty level is
    // reported only after a job has been ticked.
    EXPECT_EQ(refusal(), MsgStr(kTextChooseJobToOffer));
    screen.Click(kSeekPartyMBWnd, kIdCheckBox, 0);
    EXPECT_EQ(refusal(), MsgStr(kTextLevelRange)) << "the level is missing";
    screen.Click(g_windowMgr.GetWindow(kSeekPartyMBWnd), 60, 28);
    // A letter among the digits leads to the message about numbers, not to the one about the
    // range.
    screen.Type("12a");
    EXPECT_EQ(refusal(), MsgStr(kTextLevelInNumbers));

    SetSeekPartyJobFilter({3, 7, -1, 9, -1, -1});
    // The first -1 ends the list. Of 3, 7, -1, 9 only 3 and 7 are kept, and the 9 behind the gap
    // is ignored.
    EXPECT_EQ(g_seekPartyJobFilter.size(), 2u);
    g_windowMgr.MakeWindow(kSeekPartyListWnd);
    screen.Type("151");
    screen.Click(g_windowMgr.GetWindow(kSeekPartyListWnd), 60, 28);
    // These are full-width digits. The expected message is still the one about the range, not the
    // one about numbers.
    screen.Type("１５１");
    screen.PressKey(platform::kKeyEnter);
    EXPECT_EQ(screen.GetMessageBoxTexts().back(), MsgStr(kTextLevelRange));
}

// Rowan's offer is selected in the second row, then the first offer disappears and Rowan moves up.
// The talk must still go to Rowan. A window that remembered the row number would talk to Birch,
// who is in the second row now.
TEST_F(PartyWindows, KeepSelectedOfferWhenListChanges) {
    auto& shown = g_session.m_partyBooking.shown;
    for (const auto& [id, name] : {std::pair(1, "Hazel"), std::pair(2, "Rowan"), std::pair(3, "Birch")})
        shown[id].author = name;
    UIWindow* list = g_windowMgr.MakeWindow(kSeekPartyListWnd);
    constexpr int kTalk = 325, kSecondRow = 180;
    screen.Click(list, 100, kSecondRow);
    shown.erase(1);
    screen.Click(kSeekPartyListWnd, kTalk);
    const auto talks = g_windowMgr.GetWindows<UIWhisperWnd>();
    // Exactly one talk must be open. The assertion also keeps the next line from reading an empty
    // list.
    ASSERT_EQ(talks.size(), 1u);
    EXPECT_EQ(talks[0]->GetPartner(), "Rowan");
}

TEST_F(PartyWindows, KeepWhisperTargetWhenRoomMembersChange) {
    std::string said;
    // Records whom a line is addressed to. Answer calls the lambda only for a whisper and reports
    // whether it did, so any other request counts as a line to the whole room.
    screen.onRequest = [&](RequestCall& call) {
        const bool isWhisper = call.Answer(
            kModeWhisper, [&](const std::string& name, const auto&, bool) { said += "to " + name + ". "; });
        if (!isWhisper) said += "to all. ";
    };
    UIWindow* room = g_windowMgr.MakeWindow(kChatRoomWnd);
    for (const char* name : {"Ann", "Birch", "Hazel"}) g_session.m_chat.room.Add({name});
    // Emptying the record with std::exchange makes each call return only what its own line caused.
    const auto say = [&] {
        screen.Type("hello");
        screen.PressKey(platform::kKeyEnter);
        return std::exchange(said, {});
    };
    EXPECT_EQ(say(), "to all. ");
    // Selects Hazel, the third name in the list. When Birch leaves, Hazel moves up by one row, and
    // the next line must still go to her.
    screen.Click(room, room->Width() - 50, 52);
    EXPECT_EQ(say(), "to Hazel. ");
    g_session.m_chat.room.Remove("Birch");
    EXPECT_EQ(say(), "to Hazel. ");

    // The English edition of the game (1) accepts only English texts.
    const int service = std::exchange(g_serviceType, 1);
    screen.Type("가");
    screen.PressKey(platform::kKeyEnter);
    EXPECT_TRUE(ShowsText(kChatRoomWnd, "가")) << "the refused line stays in the text box";
    // The service type is global and later tests need the old value. An ASSERT between the change
    // and this line would leave the test early and skip it.
    g_serviceType = service;
}

TEST(ChatBans, ApplyToPlayerOfTheirList) {
    GameScreen game;
    RegisterAllWindows();
    // Makes the player an administrator for this test. The list is global, so it is emptied again
    // at the end.
    g_clientInfo.adminAids = {GameScreen::kMe};
    constexpr int kCommands = 212, kShown = 7, kAnother = 8;
    // The player opened a window about the bans of another account earlier. The commands must still apply to
    // the account whose list is visible.
    game.Mode().m_banTargetId = kAnother;
    Ask(*g_windowMgr.MakeWindow(kProhibitListWnd), kShowChatBans, kShown);
    game.RunFrame();
    game.screen.Click(kProhibitListWnd, kCommands);
    // The click on kCommands opens the list of commands as a window of its own. Its entries are
    // hit at y = 24 and, for the second command, at y = 40.
    game.screen.Click(g_windowMgr.GetWindow(kComboBoxWnd), 20, 24);
    // The packet must name account 7, whose list is visible, and not the 8 left in the mode. This
    // command has a fixed amount of 30000, while the next one asks for a number and sends the 15
    // that was typed.
    EXPECT_EQ(game.TakeSentPacket(kAskChangeManner),
              GameScreen::Bytes(PacketWriter(kAskChangeManner).U32(kShown).U8(0).U16(30000)));
    game.screen.Click(kProhibitListWnd, kCommands);
    game.screen.Click(g_windowMgr.GetWindow(kComboBoxWnd), 20, 40);
    game.screen.Type("15");
    game.screen.PressKey(platform::kKeyEnter);
    EXPECT_EQ(game.TakeSentPacket(kAskChangeManner),
              GameScreen::Bytes(PacketWriter(kAskChangeManner).U32(kShown).U8(0).U16(15)));
    g_clientInfo.adminAids.clear();
}

// The health of a member can come from two packets, and the later one counts. It is shown only
// while the member's actor is in sight.
TEST(Messenger, ShowsHealthOfVisibleMembers) {
    GameScreen game;
    RegisterAllWindows();
    g_session.m_party.members.AddOrReplace({.accountId = GameScreen::kMe, .name = "Ann"});
    g_session.m_party.members.AddOrReplace({.accountId = kHazel, .name = "Hazel"});
    UIWindow* const messenger = g_windowMgr.MakeWindow(kMessengerGroupWnd);
    // Runs a frame first, so that the packet received before has been handled when the texts are
    // read.
    const auto tells = [&](const std::string& health) {
        game.RunFrame();
        const auto texts = game.screen.ReadTexts(messenger);
        return std::ranges::find(texts, health) != texts.end();
    };
    game.AddActor(kHazel, 0, {12, 10});
    game.Receive(PacketWriter(kTellHealthBar).U32(kHazel).Skip(24).U16(35).U16(70));
    EXPECT_TRUE(tells("35/70")) << "the health from the bar below the actor";
    game.Receive(PacketWriter(kTellPartyMemberHealthV2).U32(kHazel).U32(40).U32(70));
    EXPECT_TRUE(tells("40/70"));
    game.Receive(PacketWriter(kTellVanish).U32(kHazel).U8(kHasLeftSight));
    EXPECT_FALSE(tells("40/70"));
    // Hazel returns without a new packet about her health. The 40/70 must have been forgotten when
    // she vanished, not merely hidden.
    game.AddActor(kHazel, 0, {12, 10});
    EXPECT_FALSE(tells("40/70")) << "the old health isn't shown again";
}
