// A new player founds a guild on the meadow, gives it an emblem and a notice, names the ranks of its members,
// and lets a neighbour join and leave.
#include "session/guild/guild.h"

#include <gtest/gtest.h>

#include <algorithm>

#include "core/res_mgr.h"
#include "sample/content_ids.h"
#include "session/character/player_state.h"
#include "session/guild/emblem_cache.h"
#include "session/session.h"
#include "tests/end_to_end/player.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "windows/guild/guild_info_manage_wnd.h"
#include "windows/guild/guild_notice_wnd.h"
#include "windows/guild/guild_position_manage_wnd.h"
#include "world/actors/player.h"
#include "world/map/world.h"

namespace {

// Needs a visible input line, which the caller opens with Enter beforehand.
void Say(Player& player, const std::string& line) {
    player.Type(line);
    player.PressKey(platform::kKeyEnter);
}

// Returns null if nobody has this name. The pointer leads into g_guild->members, so use it at once
// and don't keep it while the list can change.
const GuildMemberInfo* FindMember(const char* name) {
    const auto member = std::ranges::find(g_guild->members, name, &GuildMemberInfo::name);
    return member == g_guild->members.end() ? nullptr : &*member;
}

// The pages have window ids of their own, so the click goes to whichever window currently answers
// to kGuildWnd. Pages count from 0: page 2 is clicked at x = 66 * 2 + 20 = 152. The guild window
// has to be open.
void OpenGuildPage(Player& player, int page) {
    constexpr int kTabWidth = 66;
    player.Click(g_windowMgr.GetWindow(kGuildWnd)->Id(), kTabWidth * page + 20, 30);
}

PlayTask RunGuild(Player& player) {
    co_await LogIn(player, "founder");

    player.PressKey(platform::kKeyEnter);  // Shows the input line.
    Say(player, "/guild \"Friends of Apples\"");
    // A guild id of 0 means that the player has no guild. The end of the test waits for the same
    // value.
    co_await player.WaitUntil([] { return g_guild->guildId != 0; });
    g_windowMgr.MakeWindow(kGuildWnd);
    co_await player.WaitUntil([] { return g_guild->isMaster && !g_guild->members.empty(); });

    player.Click(kGuildInfoManageWnd, UIGuildInfoManageWnd::kIdEdit);
    co_await player.WaitForWindow(kComboBoxWnd);
    // Picks the first row of the list of emblems.
    player.Click(kComboBoxWnd, 20, 8);
    // The player's emblem version and the image file are separate things, so both have to be there
    // before the emblem can be drawn.
    co_await player.WaitUntil([] {
        const CPlayer& self = *GetWorld()->GetPlayer();
        return self.GetEmblemVersion() == 1 &&
               GetResMgr()->IsExist(GetEmblemFileName(self.GetGuildId(), 1).c_str());
    });
    // kNeighbour is Hazel, who is expelled later, and kBuyer is Clove, who has to stay.
    for (const int id : {kNeighbour, kBuyer}) Ask(kModeInviteToGuild, id);
    co_await player.WaitUntil(
        [] { return FindMember("Hazel") != nullptr && FindMember("Clove") != nullptr; });
    player.TakeScreenshot("60-guild");
    OpenGuildPage(player, 1);
    co_await player.WaitForWindow(kGuildMemberManageWnd);
    player.TakeScreenshot("61-members");
    OpenGuildPage(player, 2);
    co_await player.WaitForWindow(kGuildPositionManageWnd);
    co_await player.WaitUntil([] { return g_guild->positions.size() > 2; });
    player.TakeScreenshot("62-positions");
    OpenGuildPage(player, 3);
    co_await player.WaitForWindow(kGuildSkillWnd);
    // The starting value of 3 is awaited first, so that the 2 below proves that raising a skill
    // cost one point.
    co_await player.WaitUntil([] { return g_session.m_status.guildSkillPoints == 3; });
    player.TakeScreenshot("63-skills");
    Ask(kModeRaiseSkill, 10000);
    co_await player.WaitUntil([] { return g_session.m_status.guildSkillPoints == 2; });

    OpenGuildPage(player, 5);
    co_await player.WaitForWindow(kGuildNoticeWnd);
    player.Type("Harvest");
    // The title has the focus at first, so the text field is clicked before the notice itself is
    // typed.
    player.Click(kGuildNoticeWnd, UIGuildNoticeWnd::kIdText);
    player.Type("Bring a basket");
    // This Enter goes into the text and doesn't send it. It is the reason for the space at the end
    // of the expected notice.
    player.PressKey(platform::kKeyEnter);
    co_await player.WaitForActions();
    player.TakeScreenshot("64-notice");
    player.Click(kGuildNoticeWnd, UIGuildNoticeWnd::kIdSend);
    co_await player.WaitUntil([] { return g_guild->notice == "Bring a basket "; });

    // Built while Hazel is still in the list, because FindMember returns null after the expulsion.
    const GuildMemberKey hazel{g_guild->guildId, kNeighbour, FindMember("Hazel")->charId};
    Ask(kModeExpelFromGuild, hazel, "no apples");
    co_await player.WaitUntil([] { return FindMember("Hazel") == nullptr; });
    OpenGuildPage(player, 1);  // Requests the list of members from the server.
    co_await player.WaitForWindow(kGuildMemberManageWnd);
    co_await player.WaitForActions();
    EXPECT_NE(FindMember("Clove"), nullptr) << "only Hazel was expelled";
    OpenGuildPage(player, 4);
    co_await player.WaitForWindow(kGuildBanishedMemberWnd);
    co_await player.WaitUntil([] { return g_guild->expulsions.size() == 1; });
    player.TakeScreenshot("65-expelled");
    co_await player.WaitForActions();
    OpenGuildPage(player, 2);
    co_await player.WaitForWindow(kGuildPositionManageWnd);
    // Starts changing a title without saving it. This leaves a draft, so that the last check has
    // something that must disappear with the guild.
    player.Click(kGuildPositionManageWnd, UIGuildPositionManageWnd::kIdTitle);
    player.Type("s");
    co_await player.WaitForActions();
    // Passes the exact name under which the guild was founded.
    Ask(kModeBreakUpGuild, "Friends of Apples");
    co_await player.WaitUntil([] { return g_guild->guildId == 0; });
    // The test never closes the window itself: it has to go away together with the guild.
    EXPECT_EQ(g_windowMgr.GetWindow(kGuildWnd), nullptr);
    EXPECT_TRUE(g_guild->positionDrafts.empty()) << "titles that weren't saved are dropped with the guild";
}

}  // namespace

TEST(Guild, IsFoundedManagedAndDissolved) { Player().Play(RunGuild); }
