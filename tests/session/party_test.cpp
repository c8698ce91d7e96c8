/*
 * Checks the member list that parties and friends use, and the warning about names that look like
 * those of friends or guild members. The list has a revision number, from which its users see that
 * something has changed. The first test therefore checks after each step whether the revision
 * moved, and that steps without effect leave it alone.
 */
#include "session/party/party.h"

#include "session/character/player_names.h"
#include "session/guild/guild.h"
#include "tests/support/session_test.h"

namespace {

// Detects changes of a member list.
class Watcher {
public:
    explicit Watcher(const MemberList& list) : m_list(list), m_seen(list.Revision()) {}
    bool HasChanged() { return std::exchange(m_seen, m_list.Revision()) != m_seen; }

private:
    // Only a reference, so the list must be declared before the watcher and outlive it.
    const MemberList& m_list;
    std::uint32_t m_seen;
};

}  // namespace

TEST(MemberList, UpdatesMembersAndRevision) {
    MemberList list;
    Watcher watcher(list);
    for (int i = 0; i < 17; ++i) list.AddOrReplace({.accountId = i + 1, .name = "m" + std::to_string(i)});
    EXPECT_TRUE(watcher.HasChanged());
    EXPECT_EQ(list.Find(16)->color, list.Find(4)->color) << "the colour depends on the position in the list";
    EXPECT_EQ(list.Find(17)->color, 0xFF323232u);

    // Account 4 and the name m3 are already in the list, so the entry is replaced in its position
    // and gets a character id.
    list.AddOrReplace({.accountId = 4, .charId = 40, .name = "m3", .isOnline = false});
    EXPECT_TRUE(watcher.HasChanged());
    EXPECT_EQ(list.Count(), 17);
    EXPECT_EQ(list.Find("m3")->color, 0xFF780000u);
    EXPECT_TRUE(list.Has(4));
    EXPECT_FALSE(list.IsOnline(4));
    // A member is returned only if account and character match and the state really changes.
    // Account 5 doesn't have character 40.
    EXPECT_EQ(list.SetOnline(5, 40, true), nullptr);
    EXPECT_EQ(list.SetOnline(4, 40, false), nullptr) << "the state hasn't changed";
    EXPECT_FALSE(watcher.HasChanged());
    EXPECT_EQ(list.SetOnline(4, 40, true), list.Find(4));
    EXPECT_TRUE(watcher.HasChanged() && list.IsOnline(4));
    list.SetLeader("m3");
    EXPECT_TRUE(watcher.HasChanged());

    // Neither the name nor the character exists, so users of the list have nothing to redraw.
    list.Remove("nobody");
    list.RemoveCharacter(41);
    EXPECT_FALSE(watcher.HasChanged());
    list.RemoveCharacter(40);
    EXPECT_TRUE(watcher.HasChanged() && !list.Has("m3"));
    list.Remove("m5");
    EXPECT_TRUE(watcher.HasChanged() && !list.Has(6));
    // m3 and m5 stood before m6, which has account 7. Without them, it moves from the seventh
    // position to the fifth.
    EXPECT_EQ(list.Find(7)->color, 0xFF007800u)
        << "the member has moved up to the fifth position, and has its colour";
}

class PlayerNames : public SessionTest {};

TEST_F(PlayerNames, LookalikesAreDetected) {
    // The warning is one of these two numbers, or 0 if the name is harmless.
    constexpr int kLikeFriend = 917, kLikeGuildMember = 919;
    const struct {
        const char* name;
        const char* known;
        bool isAlike;
    } kCases[] = {
        {"Illumina", "lIIumina", true},     // `I` and `l`.
        {"xxMirabel", "Mirabel", true},     // Two characters before the name.
        {"xMirabel", "Mirabel", true},      //
        {"Miraxbel", "Mirabel", true},      // One character inside the name.
        {"Mirabel", "Mirabel", false},      // The friend's own name.
        {"Mirabexy", "Mirabelz", true},     // Two other characters.
        {"Mxryaael", "Mirabel", false},     //
        {"abc", "xyzuv", false},            //
        {"ab", "xyzu", true},               // Two letters are too few to tell names apart.
        {"Mirabelxxxxx", "Mirabel", false}  //
    };
    for (const auto& test : kCases) {
        // Assign replaces the whole list, so a case knows only its own friend.
        g_session.m_friends.Assign({{.name = test.known}});
        EXPECT_EQ(GetLookalikeWarning(test.name), test.isAlike ? kLikeFriend : 0) << test.name;
    }

    // Without friends, a warning can only come from the guild.
    g_session.m_friends.Clear();
    g_guild.Edit().masterName = "Boss";
    g_guild.Edit().AddMember({.name = "Illumina"});
    EXPECT_EQ(GetLookalikeWarning("lllumina"), kLikeGuildMember);
    EXPECT_FALSE(g_guild->HasMember("lllumina"));
    EXPECT_TRUE(g_guild->HasMember("Boss") && g_guild->HasMember("Illumina"));
    g_guild.Edit().Reset();
    // The reset leaves the master's name empty, and an empty name must not count as a member.
    EXPECT_FALSE(g_guild->HasMember(""));
}
