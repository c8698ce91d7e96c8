/*
 * Checks the global guild record, g_guildInfo: its members with their shares and titles, its
 * counts, its relations and the saved emblems. Shares and titles are stored in each member, so
 * they are only as fresh as the last call that worked them out. The counter of guild refreshes
 * shows whether a change found its target.
 */
#include "session/guild_info.h"

#include "core/emblem_res.h"
#include "core/resource_types.h"
#include "tests/support/session_test.h"

namespace {

class GuildInfo : public SessionTest {
protected:
    ~GuildInfo() override { g_guildInfo = {}; }

    // The character id is the account id plus 10, so Mira has 1 and 11, and Tomo 2 and 12; mixing
    // up the two kinds of id would find nobody.
    static void Add(const char* name, int id, int positionId) {
        GuildMemberInfo member;
        member.m_accountId = id;
        member.m_charId = id + 10;
        member.m_name = name;
        member.m_positionId = positionId;
        g_guildInfo.AddMember(member);
    }
};

}  // namespace

TEST_F(GuildInfo, MembersShareAndBearTitles) {
    g_guildInfo.m_positionTitles = {{0, "Boss"}};
    Add("Mira", 1, 0);
    Add("Tomo", 2, 3);
    g_guildInfo.RefreshMemberList();
    // Without any experience the total is 0, and the share must be 0 rather than the result of a
    // division by it.
    EXPECT_EQ(g_guildInfo.m_members.front().m_expShare, 0);
    EXPECT_EQ(g_guildInfo.m_members.front().m_positionTitle, "Boss");
    EXPECT_EQ(g_guildInfo.m_members.back().m_positionTitle, "");

    // The sum doesn't fit into the numbers that it is made of.
    g_guildInfo.m_members.front().m_exp = 2000000000;
    g_guildInfo.m_members.back().m_exp = 2000000000;
    g_guildInfo.RefreshMemberList();
    EXPECT_FLOAT_EQ(g_guildInfo.m_members.back().m_expShare, 50);

    // Nobody has account 2 with character 11, and no character has id 3. These misses, like the
    // additions and list refreshes before them, leave the counter at 0.
    g_guildInfo.SetMemberPosition(2, 11, 0);
    g_guildInfo.SetMemberOnline(3, 1);
    EXPECT_FALSE(g_guildInfo.RemoveMemberByName("Nobody"));
    EXPECT_EQ(m_guildRefreshes, 0);
    g_guildInfo.SetMemberPosition(2, 12, 0);
    g_guildInfo.SetMemberState({.charId = 12, .online = 1, .sex = 1, .headStyle = 5, .headPalette = 2});
    EXPECT_EQ(g_guildInfo.m_members.back().m_positionTitle, "Boss");
    EXPECT_EQ(g_guildInfo.m_members.back().m_headStyle, 5);
    EXPECT_TRUE(g_guildInfo.RemoveMemberByName("Mira"));
    // One refresh each for the position, the state and the removal.
    EXPECT_EQ(m_guildRefreshes, 3);
}

TEST_F(GuildInfo, CountsTheMembersThatItKnows) {
    g_guildInfo.m_memberCount = 9;
    Add("Mira", 1, 0);
    EXPECT_EQ(g_guildInfo.m_memberCount, 9);  // the list isn't there yet
    g_guildInfo.m_membersOpened = true;
    // Once the list is open, the count comes from its real size: 2, not 9 plus 1.
    Add("Tomo", 2, 3);
    g_guildInfo.SetMemberOnline(12, 1);
    EXPECT_EQ(std::pair(g_guildInfo.m_memberCount, g_guildInfo.m_onlineCount), std::pair(2, 1));
    g_guildInfo.RemoveMemberByName("Tomo");
    EXPECT_EQ(std::pair(g_guildInfo.m_memberCount, g_guildInfo.m_onlineCount), std::pair(1, 0));
}

TEST_F(GuildInfo, ResetKeepsTheNumberOnline) {
    g_guildInfo.m_onlineCount = 4;
    g_guildInfo.m_guildId = 9;
    g_guildInfo.m_pageMask = 3;
    g_guildInfo.m_relations.push_back({.m_guildId = 5, .m_type = 1, .m_name = "Foes"});
    // The guild id matches but the type doesn't, so the relation stays.
    g_guildInfo.RemoveRelation(5, 0);
    EXPECT_EQ(g_guildInfo.CountRelations(1), 1);
    g_guildInfo.Reset();
    EXPECT_EQ(g_guildInfo.m_onlineCount, 4);
    EXPECT_EQ(g_guildInfo.m_guildId, 0);
    EXPECT_EQ(g_guildInfo.m_pageMask, -1);
    EXPECT_EQ(g_guildInfo.CountRelations(1), 0);
}

TEST_F(GuildInfo, EmblemsReplaceTheirOlderVersions) {
    RegisterResourceTypes();
    const std::uint8_t emblem[] = {1, 2, 3};
    g_session.m_emblemPrefix = "World";
    g_guildInfo.m_guildId = 9;
    const auto files = [] {
        std::string names;
        for (const auto& file : platform::ListFolder("_tmpEmblem\\*")) names += file.name + " ";
        return names;
    };
    g_session.SaveEmblemCache(emblem, 9, 1);
    // The file name for guild 90 also begins with World_9; replacing the older emblem of guild 9
    // must not delete this file.
    g_session.SaveEmblemCache(emblem, 90, 1);
    g_session.SaveEmblemCache(emblem, 9, 2);
    EXPECT_EQ(files(), "World_90_1.ebm World_9_2.ebm ");
    EXPECT_EQ(g_guildInfo.m_emblemId, 2);
    EXPECT_EQ(g_session.GetEmblemFileName(9, 2), "World_9_2.ebm");
    EXPECT_NE(GetEmblemPicture("World_9_2.ebm"), nullptr);  // whoever shows it finds it there
    EXPECT_EQ(GetEmblemPicture("World_9_1.ebm"), nullptr);
    EXPECT_EQ(g_session.GetEmblemFileName(9, 0), "..\\data\\texture\\effect\\flagGraffiti9.ebm");
}
