/*
 * Checks a guild record that stands on its own, and the emblem files of the session. The
 * GuildRecord tests fill a local Guild, so they need no session. Shares and titles are worked out
 * on request from the members and the title table, and no refresh is needed after a change.
 * Wrapped in Versioned, the record gets a higher revision when it is edited, by which readers can
 * notice changes.
 */
#include "session/guild/guild.h"

#include "core/emblem_res.h"
#include "core/resource_types.h"
#include "session/guild/emblem_cache.h"
#include "tests/support/session_test.h"

namespace {

void Add(Guild& guild, const char* name, int id, int positionId) {
    guild.AddMember({.accountId = id, .charId = id + 10, .name = name, .positionId = positionId});
}

}  // namespace

TEST(GuildRecord, ContributionSharesAndTitles) {
    Guild guild;
    guild.positionTitles = {{0, "Boss"}};
    Add(guild, "Mira", 1, 0);
    Add(guild, "Tomo", 2, 3);
    EXPECT_EQ(guild.GetContributionShare(guild.members.front()), 0);
    EXPECT_EQ(guild.GetPositionTitle(0), "Boss");
    EXPECT_EQ(guild.GetPositionTitle(3), "");

    // The sum doesn't fit into an `int`.
    guild.members.front().exp = guild.members.back().exp = 2000000000;
    // The total is 4,000,000,000, above the 2,147,483,647 that a 32-bit int can hold; each member
    // has half of it.
    EXPECT_FLOAT_EQ(guild.GetContributionShare(guild.members.back()), 50);

    guild.SetMemberPosition(2, 11, 0);
    EXPECT_EQ(guild.members.back().positionId, 3)
        << "only the other character of this account gets the new position";
    guild.SetMemberPosition(2, 12, 0);
    guild.SetMemberState({.charId = 12, .isOnline = true, .sex = 1, .headStyle = 5, .headPalette = 2});
    EXPECT_EQ(guild.members.back().positionId, 0);
    EXPECT_EQ(guild.members.back().headStyle, 5);
}

TEST(GuildRecord, CountsKnownMembers) {
    Guild guild;
    guild.memberCount = 9;
    Add(guild, "Mira", 1, 0);
    EXPECT_EQ(guild.memberCount, 9);  // The list of members hasn't arrived yet.
    guild.membersOpened = true;
    // The count now follows the list, which has two members; adding 1 to the 9 from before would
    // give 10.
    Add(guild, "Tomo", 2, 3);
    guild.SetMemberOnline(12, true);
    EXPECT_EQ(std::pair(guild.memberCount, guild.onlineCount), std::pair(2, 1));
    guild.RemoveMember("Nobody");
    guild.RemoveMember("Tomo");
    EXPECT_EQ(std::pair(guild.memberCount, guild.onlineCount), std::pair(1, 0));
}

TEST(GuildRecord, ResetKeepsTheNumberOnline) {
    Versioned<Guild> record;
    Guild& guild = record.Edit();
    // Taken after the first Edit(), so the comparison at the end depends on the second one;
    // changes through the plain reference can't raise the revision by themselves.
    const std::uint32_t revision = record.Revision();
    guild.onlineCount = 4;
    guild.guildId = 9;
    guild.pageMask = 3;
    guild.relations.push_back({.guildId = 5, .type = kHostility, .name = "Foes"});
    guild.RemoveRelation(5, kAlliance);
    EXPECT_EQ(record->relations.size(), 1u);
    record.Edit().Reset();
    EXPECT_EQ(record->onlineCount, 4);
    EXPECT_EQ(record->guildId, 0);
    // A reset mask is -1, with all its bits set, not 0.
    EXPECT_EQ(record->pageMask, -1);
    EXPECT_TRUE(record->relations.empty());
    EXPECT_GT(record.Revision(), revision);
}

class Emblems : public SessionTest {};

TEST_F(Emblems, ReplaceTheirOlderVersions) {
    RegisterResourceTypes();
    const std::uint8_t emblem[] = {1, 2, 3};
    g_session.m_emblemPrefix = "World";
    const auto files = [] {
        std::string names;
        for (const auto& file : platform::ListFolder("_tmpEmblem\\*")) names += file.name + " ";
        return names;
    };
    SaveEmblem(emblem, 9, 1);
    SaveEmblem(emblem, 90, 1);
    // Replaces World_9_1.ebm only. World_90_1.ebm begins with World_9 too, so the whole guild id
    // has to match.
    SaveEmblem(emblem, 9, 2);
    EXPECT_EQ(files(), "World_90_1.ebm World_9_2.ebm ");
    EXPECT_EQ(GetEmblemFileName(9, 2), "World_9_2.ebm");
    EXPECT_NE(GetEmblemPicture("World_9_2.ebm"), nullptr);  // The game finds the emblem under this name.
    EXPECT_EQ(GetEmblemPicture("World_9_1.ebm"), nullptr);
    // Emblem id 0 leads to a file named after the guild id alone, outside the folder of saved
    // emblems.
    EXPECT_EQ(GetEmblemFileName(9, 0), "..\\data\\texture\\effect\\flagGraffiti9.ebm");
}
