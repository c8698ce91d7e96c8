/*
 * Checks the lists of people that the session keeps: party members, friends, guild members and
 * ignored players. Updates replace an entry or add one, and lookups without a match return an
 * empty value instead of failing. The fixture collects whispered greetings in the same list as the
 * chat messages, so a test can compare both with the expected lines.
 */
#include "render/msg_strings.h"
#include "session/guild_info.h"
#include "tests/support/session_test.h"

namespace {

// Tests that add several friends or members pass their own ids, because the defaults are the same
// for everyone.
PartyMemberInfo Member(const std::string& name, int accountId = 1, int charId = 1) {
    PartyMemberInfo member;
    member.m_isValid = 1;
    member.m_accountId = accountId;
    member.m_charId = charId;
    member.m_name = name;
    return member;
}

class PartyLists : public SessionTest {
protected:
    // Records the greeting in place of sending it.
    void GreetByWhisper(const std::string& name, const std::string& text) override {
        m_chat.push_back(name + ": " + text);
    }
};

}  // namespace

TEST_F(PartyLists, MembersAreColouredByPlace) {
    CSession& s = g_session;
    for (int i = 0; i < 17; ++i) s.UpdatePartyMember(Member("m" + std::to_string(i), i + 1));
    // The sixteenth member shares the colour of the fourth. The seventeenth gets a fixed grey.
    EXPECT_EQ(s.GetPartyMemberAt(15).m_color, s.GetPartyMemberAt(3).m_color);
    EXPECT_EQ(s.GetPartyMemberAt(16).m_color, 0xFF323232u);

    PartyMemberInfo moved = Member("m3", 4);
    moved.m_mapName = "town.gat";
    moved.m_offline = 1;
    // The member is already in the list, so the count stays at 17 and the place, which decides the
    // colour, is kept. The map name changes from .gat to .rsw on the way.
    s.UpdatePartyMember(moved);
    EXPECT_EQ(s.GetPartyMemberCount(), 17);
    EXPECT_EQ(s.GetPartyMemberByName("m3").m_mapName, "town.rsw");
    EXPECT_EQ(s.GetPartyMemberById(4).m_color, 0xFF780000u);
    EXPECT_TRUE(s.IsPartyMemberId(4, false));
    // With `true`, only members who are online count.
    EXPECT_FALSE(s.IsPartyMemberId(4, true));

    s.RemovePartyMember("m3");
    EXPECT_EQ(s.GetPartyMemberIdByName("m3"), 0);
    // A missing member is returned as a record that isn't valid, so callers must check m_isValid.
    EXPECT_EQ(s.GetPartyMemberById(4).m_isValid, 0);
    s.m_partyName = "Us";
    s.ClearParty();
    EXPECT_EQ(s.m_partyName, "");
    EXPECT_EQ(s.GetPartyMemberAt(0).m_name, "");
}

TEST_F(PartyLists, FriendsComeAndGo) {
    LoadMsgStringTable();
    CSession& s = g_session;
    s.UpdateFriend(Member("Mira", 1, 11));
    s.UpdateFriend(Member("Tomo", 2, 12));
    // Account and character must belong to the same friend. Here the account is Mira's and the
    // character Tomo's.
    EXPECT_FALSE(s.SetFriendOnline(1, 12, true));
    EXPECT_TRUE(s.SetFriendOnline(1, 11, false));
    EXPECT_FALSE(s.SetFriendOnline(1, 11, false));  // no news
    EXPECT_EQ(s.GetFriendAt(0).m_offline, 1);
    s.m_isFriendLoginNotice = false;
    EXPECT_TRUE(s.SetFriendOnline(1, 11, true));
    // This is the only message so far. It appears although the flag is false, and the earlier
    // change to offline left none.
    EXPECT_EQ(m_chat, std::vector{FormatMsg(1041, std::string("Mira"))});

    m_chat.clear();
    s.GreetFriends("there");
    // Without a text, the greeting ends with a default smiley.
    s.GreetFriends(nullptr);
    EXPECT_EQ(m_chat, (std::vector<std::string>{"Mira: (Hi) there", "Tomo: (Hi) there", "Mira: (Hi) *^_^*",
                                                "Tomo: (Hi) *^_^*"}));
    EXPECT_TRUE(s.RemoveFriendById(11));
    // The result tells whether somebody was removed, so the second call returns false.
    EXPECT_FALSE(s.RemoveFriendById(11));
    EXPECT_FALSE(s.IsFriendName("Mira"));
}

TEST_F(PartyLists, SeeThroughLookalikes) {
    const struct {
        const char* name;
        const char* known;
        bool isAlike;
    } kCases[] = {
        {"Illumina", "lIIumina", true},     // I and l
        {"xxMirabel", "Mirabel", true},     // two characters before it
        {"xMirabel", "Mirabel", true},      //
        {"Miraxbel", "Mirabel", true},      // one inside
        {"Mirabel", "Mirabel", false},      // the friend
        {"Mirabexy", "Mirabelz", true},     // two others
        {"Mxryaael", "Mirabel", false},     //
        {"abc", "xyzuv", false},            //
        {"ab", "xyzu", true},               // too short to tell
        {"Mirabelxxxxx", "Mirabel", false}  //
    };
    for (const auto& test : kCases) {
        // Only one friend may be known at a time, or a name from an earlier case could cause the
        // match.
        g_session.ClearFriends();
        g_session.UpdateFriend(Member(test.known));
        EXPECT_EQ(g_session.IsLookalikeFriendName(test.name), test.isAlike) << test.name;
    }

    // The master isn't in the member list here, but must still count as a member.
    g_guildInfo.m_masterName = "Boss";
    g_guildInfo.m_members.emplace_back().m_name = "Illumina";
    EXPECT_TRUE(CSession::IsLookalikeGuildMemberName("lllumina"));
    // Exact comparison sees three small letters l, where the member's name starts with a capital
    // I.
    EXPECT_FALSE(CSession::IsGuildMemberName("lllumina"));
    EXPECT_TRUE(CSession::IsGuildMemberName("Boss") && CSession::IsGuildMemberName("Illumina"));
    g_guildInfo.Reset();
    // The master's name is empty after the reset. An empty name must not match it.
    EXPECT_FALSE(CSession::IsGuildMemberName(""));
}

TEST_F(PartyLists, IgnoreListsForgetOneEntryAtATime) {
    CSession& s = g_session;
    s.AddIgnoreName("Spam");
    // The name is now in the list twice, so one removal isn't enough.
    s.AddIgnoreName("Spam");
    s.RemoveIgnoreName("Spam");
    EXPECT_TRUE(s.IsIgnoredName("Spam"));
    s.RemoveIgnoreName("Spam");
    EXPECT_FALSE(s.IsIgnoredName("Spam"));
    s.AddChatIgnoreId(5);
    // Removing an id that isn't in the list must not touch the others.
    s.RemoveChatIgnoreId(6);
    EXPECT_TRUE(s.IsIgnoredId(5));
    s.ClearChatIgnoreIds();
    EXPECT_FALSE(s.IsIgnoredId(5));
}
