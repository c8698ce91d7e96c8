// Tests the player's party and friends, and what the menu of another player does.
#include "session/party/party.h"

#include <gtest/gtest.h>

#include "render/fonts.h"
#include "render/texts/text_ids.h"
#include "session/chat/chat_state.h"
#include "session/map/memorial_dungeon.h"
#include "session/options.h"
#include "session/party/party_booking_info.h"
#include "session/session.h"
#include "tests/support/game_screen.h"
#include "tests/support/request_text.h"
#include "ui/window_types.h"

namespace {

// These are account ids. Packets that also name a character carry a second id, such as 5 for Hazel
// and 6 for Rowan.
constexpr int kHazel = 3000001, kRowan = 3000002;

// Records the requests that the game mode sends to a window, as "35: 7,Oaks": the window's id and the
// arguments.
class RequestLogWnd : public UIWindow {
public:
    // Shared by all logging windows, so the text shows the order of requests across windows. It
    // outlives a test, which is why PartyScreen clears it.
    static inline std::string all;
    void OnRequest(RequestCall& call) override {
        all += std::to_string(Id()) + ": " + request_text::DescribeArguments(call) + "\n";
    }
};
// Makes a table row for a window that only logs. All rows use the same class, and the id at the
// start of a log line tells the windows apart.
constexpr UIWindowRow Window(int id) {
    return {.id = id, .make = MakeUI<RequestLogWnd>, .width = 10, .height = 10, .x = {}, .y = {}};
}
constexpr UIWindowRow kWindows[] = {Window(kJoinPartyAcceptWnd), Window(kJoinFriendAcceptWnd),
                                    Window(kCoupleAcceptWnd),    Window(kBabyAcceptWnd),
                                    Window(kMemorialDunWnd),     Window(kSeekPartyListWnd)};

// Prepares a player named Ann with logging windows in place of the real dialogs. The name matters
// because characters of one account share the account id, so the player's own entry in the party
// has to match by name.
struct PartyScreen : GameScreen {
    PartyScreen() {
        g_windowMgr.RegisterWindows(kWindows);
        g_session.SetCharName("Ann");
        RequestLogWnd::all.clear();
    }
    // Receives the entry of one member, either new or changed. Role 0 is the leader and 1 an
    // ordinary member; `offline` is 0 for a character who is online. The default map is the one on
    // which the tests run.
    void ReceiveMember(int id, const char* name, int role, const char* map = "small.gat", int offline = 0) {
        PacketWriter packet(kTellPartyMemberV2);
        packet.U32(id).U32(role).Skip(4);
        packet.U8(offline).FixedText("Oaks", 24).FixedText(name, 24);
        Receive(packet.FixedText(map, 16).U8(1).U8(0));
    }
    // The usual party of two, led by the player.
    void ReceiveParty() {
        ReceiveMember(kMe, "Ann", 0);
        ReceiveMember(kHazel, "Hazel", 1);
    }
    void ReceivePosition(int id, int x, int y) {
        Receive(PacketWriter(kTellPartyMemberPosition).U32(id).U16(x).U16(y));
    }
    // Reads a text that starts at byte `at` and ends at the first zero, which drops the padding of
    // fixed fields. If the packet is shorter than `at`, as when none was sent, substr throws and
    // the test fails.
    static std::string ReadName(const std::string& packet, std::size_t at) {
        return packet.substr(at).c_str();
    }
};

}  // namespace

// Follows a party from the typed name to a change of leader. The steps depend on each other: the
// name typed first is used several steps later, and expulsion needs the member list received in
// between.
TEST(Party, CreationInvitationAndLeader) {
    PartyScreen game;
    // In the packets a name has 24 bytes, so 24 letters would leave no room for the final zero.
    Ask(kModeCreateParty, std::string(24, 'x'));
    EXPECT_EQ(game.screen.GetMessageBoxTexts().back(), MsgStr(kTextNameTooLong));
    g_useCharsetCode = true;
    Ask(kModeCreateParty, "|cc\xc4\xf3\xe1\xfb");
    EXPECT_EQ(game.screen.GetMessageBoxTexts().back(), MsgStr(kTextNameCannotBeUsed))
        << "players with another character set couldn't read the name";
    // The switch is global, so it has to be turned off again for the names below and for other
    // tests.
    g_useCharsetCode = false;
    // This only stores the name. The packet goes out when the options follow in
    // kModeCreatePartyWithOptions.
    Ask(kModeCreateParty, "Oaks");

    // The player has typed a name for a new party. An invitation to another party must not change this name.
    game.Receive(PacketWriter(kTellPartyInvitationV2).U32(7).FixedText("Elms", 24));
    // Reads the log and empties it in one step, so that a later check sees only new requests.
    EXPECT_EQ(std::exchange(RequestLogWnd::all, {}), "35: 7,Elms\n");
    Ask(kModeAnswerParty, 7, 0);
    EXPECT_EQ(game.TakeSentPacket(kAskAnswerParty),
              PartyScreen::Bytes(PacketWriter(kAskAnswerParty).U32(7).U8(0)));
    Ask(kModeCreatePartyWithOptions, 1, 0);
    EXPECT_EQ(game.TakeSentPacket(kAskFoundParty),
              PartyScreen::Bytes(PacketWriter(kAskFoundParty).FixedText("Oaks", 24).U8(1).U8(0)));
    // The first request has used up the stored name, so the same options now send nothing.
    Ask(kModeCreatePartyWithOptions, 1, 0);
    EXPECT_EQ(game.TakeSentPacket(kAskFoundParty), "") << "no party name was entered";

    game.ReceiveParty();
    EXPECT_EQ(g_session.m_party.name, "Oaks");
    EXPECT_TRUE(g_session.m_party.isLeader);
    EXPECT_TRUE(g_session.m_party.isPickupFree);
    // The menu gives only a name, which is looked up among the members. Rowan was never received
    // as one.
    Ask(kModeExpelFromParty, "Rowan");
    EXPECT_EQ(game.TakeSentPacket(kAskExpelFromParty), "") << "only members can be expelled";
    Ask(kModeExpelFromParty, "Hazel");
    EXPECT_EQ(PartyScreen::ReadName(game.TakeSentPacket(kAskExpelFromParty), 6), "Hazel");

    // The packet names the old leader and then the new one. Both the player's own flag and Hazel's
    // role have to change.
    game.Receive(PacketWriter(kTellPartyLeader).U32(GameScreen::kMe).U32(kHazel));
    EXPECT_FALSE(g_session.m_party.isLeader);
    EXPECT_EQ(g_session.m_party.members.Find(kHazel)->role, PartyRole::Leader);
}

// Follows Hazel's mark and HP bar through the events that set, move and remove them. Positions,
// member entries, walking and health arrive in separate packets, and the test varies their order.
TEST(Party, MarksItsMembersOnTheMap) {
    PartyScreen game;
    // Hazel must also exist as an actor, since her walk and her HP bar are tested below.
    game.Receive(PacketWriter(kTellStandingV6)
                     .U8(0)
                     .U32(kHazel)
                     .U16(150)
                     .Skip(44)
                     .Bytes(PackCellDir(12, 10, 2))
                     .Skip(7)
                     .Text("Hazel"));
    // Must hold before the next line dereferences the pointer.
    ASSERT_NE(FindActor(kHazel), nullptr);
    const CGameActor& hazel = *FindActor(kHazel);
    game.ReceivePosition(kHazel, 12, 10);
    EXPECT_TRUE(game.Mode().m_marks.party.empty()) << "Hazel isn't a member yet";
    game.ReceiveParty();
    game.ReceivePosition(kHazel, 12, 10);
    // A repeated entry with the same map must leave the mark alone.
    game.ReceiveMember(kHazel, "Hazel", 1);
    EXPECT_TRUE(game.Mode().m_marks.party.contains(kHazel))
        << "a member on the same map is marked, and the extension of the map's name doesn't matter";
    // She walks from 12, 10 to 15, 9. No position packet follows, so the mark must come from the
    // walk itself.
    game.Receive(PacketWriter(kTellWalkingV6)
                     .U8(0)
                     .U32(kHazel)
                     .U16(150)
                     .Skip(48)
                     .Bytes(PackCellPair({12, 10, 8, 8}, {15, 9}))
                     .Skip(4)
                     .Text("Hazel"));
    EXPECT_EQ(game.Mode().m_marks.party[kHazel], (Cell{15, 9})) << "the mark is at the goal of Hazel's walk";
    game.Receive(PacketWriter(kTellPartyMemberHealthV2).U32(kHazel).U32(40).U32(70));
    ASSERT_NE(hazel.Windows().GetHpBar(), nullptr);
    EXPECT_EQ(hazel.Windows().GetHpBar()->GetHp(), 40);

    // The entry names another map, so the mark has to go although Hazel is still a member.
    game.ReceiveMember(kHazel, "Hazel", 1, "elsewhere.gat");
    EXPECT_TRUE(game.Mode().m_marks.party.empty());
    // With 2 as its last byte, the packet reports a refusal, and the member has to stay in the
    // list.
    game.Receive(PacketWriter(kTellPartyMemberLeft).U32(kHazel).FixedText("Hazel", 24).U8(2));
    EXPECT_EQ(g_session.m_party.members.Count(), 2) << "Hazel can't leave the party now";

    // Hazel's entry still names the other map. Her position is nevertheless enough for a mark, and
    // the new entry for Ann must not remove it.
    game.ReceivePosition(kHazel, 12, 10);
    game.ReceiveMember(GameScreen::kMe, "Ann", 0);
    EXPECT_TRUE(game.Mode().m_marks.party.contains(kHazel))
        << "the member's map may arrive after the position";
    // Set up only so that leaving the party has a dungeon name and a window to clear.
    g_session.m_memorialDungeon.name = "The mine";
    g_windowMgr.MakeWindow(kMemorialDunWnd);
    // When the player leaves, the whole party ends for this client: the members, marks, HP bars
    // and the party's dungeon all go, not just Ann's own entry.
    game.Receive(PacketWriter(kTellPartyMemberLeft).U32(GameScreen::kMe).FixedText("Ann", 24).U8(0));
    EXPECT_EQ(g_session.m_party.members.Count(), 0);
    EXPECT_TRUE(game.Mode().m_marks.party.empty());
    EXPECT_EQ(hazel.Windows().GetHpBar(), nullptr) << "the health of a former member isn't shown";
    EXPECT_EQ(g_session.m_memorialDungeon.name, "");
    EXPECT_EQ(g_windowMgr.GetWindow(kMemorialDunWnd), nullptr);
}

// A party can have several characters of the same account, but only one of them is online.
TEST(Party, DistinguishesCharactersOfOneAccount) {
    PartyScreen game;
    const Party& party = g_session.m_party;
    // An offline leader with the player's account id but another name. Comparing only the ids
    // would make Ann the leader.
    game.ReceiveMember(GameScreen::kMe, "Ann's brother", 0, "elsewhere.gat", 1);
    game.ReceiveMember(GameScreen::kMe, "Ann", 1);
    EXPECT_FALSE(party.isLeader) << "another character of the account is the leader";
    // The sister comes first and is offline. A search by account id must still find Hazel, who is
    // online, and not simply the first match.
    game.ReceiveMember(kHazel, "Hazel's sister", 1, "small.gat", 1);
    game.ReceiveMember(kHazel, "Hazel", 1);
    EXPECT_EQ(party.members.Find(kHazel)->name, "Hazel");

    game.ReceivePosition(kHazel, 12, 10);
    game.Receive(PacketWriter(kTellPartyMemberHealthV2).U32(kHazel).U32(40).U32(70));
    // Marks and health are stored by account id, which the sisters share. Neither the offline
    // sister's other map nor her departure may erase what belongs to Hazel.
    game.ReceiveMember(kHazel, "Hazel's sister", 1, "elsewhere.gat", 1);
    game.Receive(PacketWriter(kTellPartyMemberLeft).U32(kHazel).FixedText("Hazel's sister", 24).U8(1));
    EXPECT_TRUE(game.Mode().m_marks.party.contains(kHazel) && party.health.contains(kHazel));

    // The packet has only account ids, so the role must go to the character who is online. The
    // loop also checks that Ann's brother, the earlier leader, has lost it.
    game.Receive(PacketWriter(kTellPartyLeader).U32(GameScreen::kMe).U32(kHazel));
    for (const PartyMemberInfo& member : party.members)
        EXPECT_EQ(member.role == PartyRole::Leader, member.name == "Hazel") << member.name;
}

// Runs through the list, the online state, an accepted friend, a removal and a request from
// another player. Each friend is identified by account id and character id together.
TEST(Friends, ListAndChatFollowTheServer) {
    PartyScreen game;
    game.CaptureChat();
    game.Receive(PacketWriter(kTellFriends).U32(kHazel).U32(5).FixedText("Hazel", 24));
    EXPECT_FALSE(g_session.m_friends.begin()->isOnline);
    // State 0 means online. Friends from the list count as offline until such a packet arrives.
    game.Receive(PacketWriter(kTellFriendState).U32(kHazel).U32(5).U8(0));
    EXPECT_TRUE(g_session.m_friends.begin()->isOnline);
    game.Receive(PacketWriter(kTellFriendState).U32(kHazel).U32(5).U8(0));
    // Takes the chat of both packets at once, so a second message would show up as an extra line.
    EXPECT_EQ(game.TakeChatLines(), FormatMsg(kTextFriendCame, "Hazel") + '\n')
        << "the same state isn't reported twice";
    // Answer 0 is an acceptance and adds Rowan to the list.
    game.Receive(PacketWriter(kTellFriendAnswer).U16(0).U32(kRowan).U32(6).FixedText("Rowan", 24));
    EXPECT_EQ(g_session.m_friends.Count(), 2);
    game.Receive(PacketWriter(kTellFriendRemoved).U32(kHazel).U32(5));
    EXPECT_FALSE(g_session.m_friends.Has("Hazel"));

    game.Receive(PacketWriter(kTellFriendAsks).U32(kHazel).U32(5).FixedText("Hazel", 24));
    EXPECT_EQ(std::exchange(RequestLogWnd::all, {}), "109: 3000001,5,Hazel\n");
    // This option covers friend requests too. The client answers 0 by itself and opens no dialog.
    // The log was emptied above, so an empty log proves it.
    g_session.m_options.refusesTrade = true;
    game.Receive(PacketWriter(kTellFriendAsks).U32(kHazel).U32(5).FixedText("Hazel", 24));
    EXPECT_EQ(RequestLogWnd::all, "");
    EXPECT_EQ(game.TakeSentPacket(kAskAnswerFriend),
              PartyScreen::Bytes(PacketWriter(kAskAnswerFriend).U32(kHazel).U32(5).U32(0)));
}

// The player's answer contains only a character id; the client has to add the account id of
// whoever asked. Two kinds of proposal are therefore open at the same time.
TEST(Proposals, AnswerGoesToThePlayerWhoAsked) {
    PartyScreen game;
    game.Receive(PacketWriter(kTellMarriageAsked).U32(kHazel).U32(5).FixedText("Hazel", 24));
    game.Receive(PacketWriter(kTellAdoptionAsked).U32(kRowan).U32(6).FixedText("Rowan", 24));
    EXPECT_EQ(RequestLogWnd::all, "104: 5,Hazel\n105: 6,Rowan\n");
    // A second adoption request arrives before Rowan's is answered. The answer to 6 must still go
    // to Rowan's account and not to the latest one.
    game.Receive(PacketWriter(kTellAdoptionAsked).U32(kHazel).U32(5).FixedText("Hazel", 24));
    Ask(kModeAnswerMarriage, 5, 1);
    EXPECT_EQ(game.TakeSentPacket(kAskAnswerMarriage),
              PartyScreen::Bytes(PacketWriter(kAskAnswerMarriage).U32(kHazel).U32(5).U32(1)));
    Ask(kModeAnswerAdoption, 6, 0);
    EXPECT_EQ(game.TakeSentPacket(kAskAnswerAdoption),
              PartyScreen::Bytes(PacketWriter(kAskAnswerAdoption).U32(kRowan).U32(6).U32(0)));
}

TEST(PartyBooking, ShowsSearchResults) {
    PartyScreen game;
    PartyBookingInfo& booking = g_session.m_partyBooking;
    booking.Reset();
    booking.regions = {"Meadows"};
    // The map refers to its region by index 0, so the place is shown as the region's name followed
    // by the map's.
    booking.maps = {{2, {{"Lake shore", 0}}}};
    // Builds a result with one entry, number 9. Of its six last values only the first is used; the
    // others are 0xffff.
    const auto found = [] {
        PacketWriter packet(kTellBookingsFound);
        packet.U8(0).U32(9).FixedText("Hazel", 24).U32(0).U16(20).U16(0x100);
        for (int i = 0; i < 6; ++i) packet.U16(i == 0 ? 1 : 0xffff);
        return packet;
    };
    PacketWriter early = found(), entry = found();
    game.Receive(early);
    EXPECT_TRUE(booking.shown.empty()) << "results without a search are ignored";
    // The same result counts now, because the list window is open.
    g_windowMgr.MakeWindow(kSeekPartyListWnd);
    game.Receive(entry);
    // The size is checked first, as indexing with 9 would add a missing entry.
    ASSERT_EQ(booking.shown.size(), 1u);
    EXPECT_EQ(booking.shown[9].place, "Meadows Lake shore");
    game.Receive(PacketWriter(kTellBookingsFound).U8(0));
    EXPECT_EQ(booking.shown.size(), 1u) << "an empty result keeps the earlier ones";
    // With the only entry gone, another empty result finds nothing to keep, so the player gets a
    // message.
    game.Receive(PacketWriter(kTellBookingGone).U32(9));
    game.Receive(PacketWriter(kTellBookingsFound).U8(0));
    EXPECT_EQ(game.screen.GetMessageBoxTexts().back(), MsgStr(kTextNoPartySearches));
}

TEST(PlayerMenu, EntriesSendTheirRequests) {
    PartyScreen game;
    // The menu knows only the actor's id, but the invitation needs a name. The client asks for the
    // name and keeps the invitation until it arrives.
    Ask(kModeMenuChosen, kMenuPartyInvitation, kHazel);
    EXPECT_EQ(game.TakeSentPacket(kAskInviteToParty), "") << "the invitation waits for the name";
    EXPECT_NE(game.TakeSentPacket(kAskActorName), "");
    game.Receive(PacketWriter(kTellActorName).U32(kRowan).FixedText("Rowan", 24));
    EXPECT_EQ(game.TakeSentPacket(kAskInviteToParty), "")
        << "another player's name doesn't send the invitation";
    // The name arrives twice. The first arrival must send the invitation and forget it, so that
    // the second sends nothing.
    for (int i = 0; i < 2; ++i) game.Receive(PacketWriter(kTellActorName).U32(kHazel).FixedText("Hazel", 24));
    EXPECT_EQ(PartyScreen::ReadName(game.TakeSentPacket(kAskInviteToParty), 2), "Hazel");
    EXPECT_EQ(game.TakeSentPacket(kAskInviteToParty), "") << "the invitation is sent only once";
    // The actor is ignored at once by id. The name follows when the server confirms; that packet
    // contains no name, so the client uses the one it learned above.
    Ask(kModeMenuChosen, kMenuIgnore, kHazel);
    EXPECT_TRUE(g_session.m_chat.ignoredActors.contains(kHazel));
    game.Receive(PacketWriter(kTellIgnored).U8(0).U8(0));
    EXPECT_TRUE(g_session.m_chat.Ignores("Hazel"));
    Ask(kModeMenuChosen, kMenuEquipment, kHazel);
    EXPECT_EQ(game.TakeSentPacket(kAskEquipmentOfOther),
              PartyScreen::Bytes(PacketWriter(kAskEquipmentOfOther).U32(kHazel)));
}

// The chosen value goes out unchanged as a single byte.
TEST(StarPlace, SendsTheChosenPlace) {
    PartyScreen game;
    Ask(kModeAcceptStarPlace, 10);
    EXPECT_EQ(game.TakeSentPacket(kAskStarPlace), PartyScreen::Bytes(PacketWriter(kAskStarPlace).U8(10)));
}
