// The tabs of the guild's window.
#include "windows/guild/guild_windows.h"

#include "core/emblem_res.h"
#include "sample/writers/picture_writer.h"
#include "session/character/player_state.h"
#include "session/guild/guild.h"
#include "session/session.h"
#include "session/skills/skill_book.h"
#include "tests/support/ui_screen.h"
#include "ui/mode_messages.h"
#include "windows/guild/guild_info_manage_wnd.h"
#include "windows/guild/guild_member_manage_wnd.h"
#include "windows/guild/guild_notice_wnd.h"
#include "windows/guild/guild_position_manage_wnd.h"

namespace {

// A screen with a guild that has three positions and twelve members. The player is Ann, the guild
// master, in row 0. The others are "Friend 1" to "Friend 11", and all of them start with position
// 2.
struct GuildWindows : UIScreen {
    GuildWindows() : UIScreen(1024, 768) {
        RegisterGuildWindows();
        g_guild = {};
        Guild& guild = g_guild.Edit();
        guild.guildId = 700;
        guild.name = "Friends of Apples";
        guild.masterName = "Ann";
        guild.isMaster = true;
        guild.positionTitles = {{0, "Master"}, {1, "Deputy"}, {2, "Friend"}};
        // The ranking is one higher than the id, so "Friend" with id 2 has ranking 3.
        for (const auto& [id, title] : guild.positionTitles)
            guild.positions.push_back({.ranking = id + 1, .positionId = id, .title = title});
        g_session.SetCharName("Ann");
        g_session.m_accountId = 1;
        g_session.m_charId = 10;
        for (int i = 0; i < 12; ++i) {
            GuildMemberInfo member;
            // The ids follow from the row, and the tests count on that: "Friend 1" has account 2
            // and character 11, "Friend 2" has account 3 and character 12.
            member.accountId = i + 1;
            member.charId = i + 10;
            member.name = i == 0 ? "Ann" : "Friend " + std::to_string(i);
            member.positionId = i == 0 ? 0 : 2;
            member.isOnline = i < 3;
            guild.AddMember(member);
        }
    }
    // The guild is global and would otherwise still be there for the next test.
    ~GuildWindows() { g_guild = {}; }

    // Clicks into the middle of a row that is 16 pixels high, such as y = 24 for row 1. An earlier
    // click must have opened the list.
    void ChooseInList(int row) { Click(g_windowMgr.GetWindow(kComboBoxWnd), 20, 16 * row + 8); }
    void ChooseInMenu(int row) { Click(g_windowMgr.GetWindow(kMenuWnd), 10, 14 * row + 7); }
};

}  // namespace

TEST(GuildWindow, SwitchesTabs) {
    GuildWindows screen;
    // kGuildWnd stands for whichever page is open, while Id() tells which page that is.
    UIWindow* page = g_windowMgr.MakeWindow(kGuildWnd);
    EXPECT_EQ(page->Id(), kGuildInfoManageWnd);
    EXPECT_TRUE(screen.HasRequested(kModeRequestGuild));
    // Only bit 1 is set. The clicks below expect tab 1 to be refused and tab 2 to open.
    g_guild.Edit().pageMask = 0x02;
    screen.Click(page, 66 * 1 + 10, 30);
    EXPECT_EQ(g_windowMgr.GetWindow(kGuildWnd), page) << "this player may not see the members";
    screen.Click(page, 66 * 2 + 10, 30);
    EXPECT_EQ(g_windowMgr.GetWindow(kGuildWnd)->Id(), kGuildPositionManageWnd);
    // Switching tabs replaces the window, so the old pointer in page mustn't be used until it is
    // assigned again.
    EXPECT_EQ(g_windowMgr.GetWindow(kGuildInfoManageWnd), nullptr);
    // The page is moved and closed to check that the guild window opens again with the same tab at
    // the same place.
    g_windowMgr.GetWindow(kGuildWnd)->Move(100, 90);
    EXPECT_TRUE(g_windowMgr.DeleteWindow(kGuildWnd));
    EXPECT_FALSE(g_windowMgr.DeleteWindow(kGuildWnd));
    page = g_windowMgr.MakeWindow(kGuildWnd);
    EXPECT_EQ(std::tuple(page->Id(), page->X(), page->Y()), std::tuple(+kGuildPositionManageWnd, 100, 90));
}

TEST(GuildWindow, GivesMembersPositions) {
    GuildWindows screen;
    UIWindow* page = g_windowMgr.MakeWindow(kGuildMemberManageWnd);
    screen.RunFrame();
    screen.Click(kGuildMemberManageWnd, UIGuildMemberManageWnd::kIdPosition, 1);
    screen.ChooseInList(1);
    // The OK button exists only while there are changes to send. The checks further down use this
    // to see that the changes were sent or that a choice was refused.
    EXPECT_NE(screen.FindControl(kGuildMemberManageWnd, kIdOk), nullptr);

    // Packets about other members don't discard the changes that the guild master has made.
    g_guild.Edit().SetMemberOnline(12, false);
    g_guild.Edit().RemoveMember("Friend 5");
    // The page has to take in the new member list before OK is clicked, or the test wouldn't show
    // that the change survives.
    screen.RunFrame();
    screen.Click(kGuildMemberManageWnd, kIdOk);
    ASSERT_TRUE(screen.HasRequested(kModeSendMemberPositions));
    const auto& [changes] = *screen.FindLastRequest(kModeSendMemberPositions);
    ASSERT_EQ(changes.size(), 1u);
    // Only the changed member is sent: row 1 is "Friend 1" with character 11, and row 1 of the
    // list is "Deputy" with id 1.
    EXPECT_EQ(std::pair(changes[0].charId, changes[0].positionId), std::pair(11, 1));
    EXPECT_EQ(screen.FindControl(kGuildMemberManageWnd, kIdOk), nullptr);

    // The guild master's rank can't be changed, and no other member can get it.
    screen.Click(kGuildMemberManageWnd, UIGuildMemberManageWnd::kIdPosition, 0);
    screen.ChooseInList(1);
    screen.Click(kGuildMemberManageWnd, UIGuildMemberManageWnd::kIdPosition, 1);
    screen.ChooseInList(0);
    EXPECT_EQ(screen.FindControl(kGuildMemberManageWnd, kIdOk), nullptr);

    // The rows start at y = 81 and are 35 pixels high, so y = 126 is in row 1, which is still
    // "Friend 1".
    screen.RightClick(page, 50, 81 + 35 + 10);
    screen.ChooseInMenu(1);
    screen.Type("ate all apples");
    screen.PressKey(platform::kKeyEnter);
    ASSERT_TRUE(screen.HasRequested(kModeExpelFromGuild));
    const auto& [target, reason] = *screen.FindLastRequest(kModeExpelFromGuild);
    EXPECT_EQ(std::tuple(target.guildId, target.accountId, target.charId), std::tuple(700, 2, 11));
    EXPECT_EQ(reason, "ate all apples");
}

// While the player has the list of ranks or the menu of one member open, another member leaves the guild. The
// rows move up, but the player's choice must still apply to the same member.
TEST(GuildWindow, ActsOnChosenMemberAfterOthersLeave) {
    GuildWindows screen;
    UIWindow* page = g_windowMgr.MakeWindow(kGuildMemberManageWnd);
    screen.RunFrame();
    // Running a frame moves the rows up before the player makes a choice.
    const auto leaves = [&](const char* name) {
        g_guild.Edit().RemoveMember(name);
        screen.RunFrame();
    };
    // Row 2 is "Friend 2" with character 12. After "Friend 1" has left, row 2 holds "Friend 3", so
    // a choice remembered by row would send 13.
    screen.Click(kGuildMemberManageWnd, UIGuildMemberManageWnd::kIdPosition, 2);
    leaves("Friend 1");
    screen.ChooseInList(1);
    screen.Click(kGuildMemberManageWnd, kIdOk);
    ASSERT_TRUE(screen.HasRequested(kModeSendMemberPositions));
    EXPECT_EQ(std::get<0>(*screen.FindLastRequest(kModeSendMemberPositions)).front().charId, 12);

    // The rows are now Ann, "Friend 2" and "Friend 3", so this opens the menu of character 13.
    // When "Friend 2" leaves, that member moves to row 1.
    screen.RightClick(page, 50, 81 + 2 * 35 + 10);
    leaves("Friend 2");
    screen.ChooseInMenu(1);
    // The requests are cleared after the choice in the menu, so the one found below can only come
    // from the Enter key. No reason is typed this time.
    screen.requests.clear();
    screen.PressKey(platform::kKeyEnter);
    ASSERT_TRUE(screen.HasRequested(kModeExpelFromGuild));
    EXPECT_EQ(std::get<0>(*screen.FindLastRequest(kModeExpelFromGuild)).charId, 13);
}

TEST(GuildWindow, UsesSelectedSkill) {
    GuildWindows screen;
    SkillInfo skill;
    // The skills are learned, and they cost no points to use.
    skill.level = 1;
    for (skill.id = 10000; skill.id <= 10015; ++skill.id) g_session.m_skillBook.guild.Add(skill);
    UIWindow* page = g_windowMgr.MakeWindow(kGuildSkillWnd);
    screen.RunFrame();
    screen.Click(kGuildSkillWnd, kIdOk);
    EXPECT_FALSE(screen.HasRequested(kModeUseSkill)) << "no skill is selected";
    // The cursor is still on the tab that has opened the page.
    screen.MoveMouseTo(page->X() + 66 * 3 + 10, page->Y() + 30);
    screen.TurnWheel(-1);
    screen.Click(page, 120, 50);
    screen.Click(kGuildSkillWnd, kIdOk);
    ASSERT_TRUE(screen.HasRequested(kModeUseSkill));
    EXPECT_EQ(std::get<0>(*screen.FindLastRequest(kModeUseSkill)).id, 10003) << "the list has scrolled";
}

TEST(GuildWindow, EditsPositions) {
    GuildWindows screen;
    UIWindow* page = g_windowMgr.MakeWindow(kGuildPositionManageWnd);
    screen.RunFrame();
    // Row 2 has the title "Friend", and the six backspaces below remove its six letters.
    screen.Click(kGuildPositionManageWnd, UIGuildPositionManageWnd::kIdTitle, 2);
    for (int i = 0; i < 6; ++i) screen.PressKey(platform::kKeyBackspace);
    screen.Type("Guest");
    // The server sends new data about the guild. The text that the player is typing must stay.
    g_guild.Edit().level = 2;
    screen.RunFrame();
    // Typing goes on without another click, so the field must keep its focus as well as its text:
    // "Guest" becomes "Guests".
    screen.Type("s");
    // The numbers of the boxes run on across the rows. Number 4 belongs to row 2, where mayInvite
    // is expected below.
    screen.Click(kGuildPositionManageWnd, kIdCheckBox, 4);
    screen.Click(kGuildPositionManageWnd, kIdOk);
    ASSERT_TRUE(screen.HasRequested(kModeSendPositions));
    const auto& [edits] = *screen.FindLastRequest(kModeSendPositions);
    ASSERT_EQ(edits.size(), 1u);
    EXPECT_EQ(edits[0],
              (GuildPositionInfo{.ranking = 3, .positionId = 2, .title = "Guests", .mayInvite = true}));

    // The open page must change from fields to plain titles as soon as the player is no longer the
    // master.
    g_guild.Edit().isMaster = false;
    screen.RunFrame();
    EXPECT_EQ(screen.FindControl(kGuildPositionManageWnd, UIGuildPositionManageWnd::kIdTitle), nullptr);
    const auto texts = screen.ReadTexts(page);
    EXPECT_NE(std::ranges::find(texts, "Deputy"), texts.end());
}

TEST(GuildWindow, KeepsTypedTitleWhileScrolling) {
    GuildWindows screen;
    // With these 17 there are 20 positions, so the list can scroll.
    for (int id = 3; id < 20; ++id)
        g_guild.Edit().positions.push_back({.ranking = id + 1, .positionId = id, .title = "Friend"});
    const UIWindow* page = g_windowMgr.MakeWindow(kGuildPositionManageWnd);
    screen.RunFrame();
    screen.Click(kGuildPositionManageWnd, UIGuildPositionManageWnd::kIdTitle, 1);
    screen.Type("s");
    screen.MoveMouseTo(page->X() + 30, page->Y() + 100);
    // Scrolling moves the edited row away from its place. The typed text must stay with its
    // position and not with the place on the screen.
    screen.TurnWheel(-1);
    screen.Click(kGuildPositionManageWnd, kIdOk);
    ASSERT_TRUE(screen.HasRequested(kModeSendPositions));
    EXPECT_EQ(std::get<0>(*screen.FindLastRequest(kModeSendPositions)).front().title, "Deputys");
}

TEST(GuildWindow, SendsValidEmblemsAndNotices) {
    GuildWindows screen;
    const auto write = [&](const char* name, int size) {
        const std::vector<std::uint32_t> pixels(size * size);
        platform::WriteWholeFile(std::string("emblem\\") + name, WriteBmp({size, size, pixels}));
    };
    write("a large one.bmp", 32);
    write("good.bmp", 24);
    platform::WriteWholeFile("emblem\\text.bmp", "no picture");
    g_windowMgr.MakeWindow(kGuildInfoManageWnd);
    screen.RunFrame();
    // The files are listed by name: the one of 32 pixels in row 0, the good one in row 1, the text
    // in row 2. The good one is chosen last, so the check at the start of each pass shows that
    // neither of the others was sent.
    for (const int row : {0, 2, 1}) {
        EXPECT_FALSE(screen.HasRequested(kModeSendEmblem)) << row;
        screen.Click(kGuildInfoManageWnd, UIGuildInfoManageWnd::kIdEdit);
        screen.ChooseInList(row);
    }
    ASSERT_TRUE(screen.HasRequested(kModeSendEmblem));
    EXPECT_TRUE(IsEmblem(std::get<0>(*screen.FindLastRequest(kModeSendEmblem))));

    g_windowMgr.DeleteWindow(kGuildWnd);
    g_windowMgr.MakeWindow(kGuildNoticeWnd);
    screen.RunFrame();
    // No click comes first, so the field for the subject must have the focus when the page opens.
    screen.Type("Harvest");
    screen.Click(kGuildNoticeWnd, UIGuildNoticeWnd::kIdText, 0);
    screen.Type("Bring");
    screen.Click(kGuildNoticeWnd, UIGuildNoticeWnd::kIdText, 2);
    screen.Type("baskets");
    for (const int tab : {2, 5}) {  // The player looks at other tabs before sending the notice.
        // Each switch replaces the page, so the window is looked up anew. Tab 5 is the notice
        // itself, which must be open again for the click on the send button.
        const UIWindow* page = g_windowMgr.GetWindow(kGuildWnd);
        screen.Click(page->X() + 66 * tab + 5, page->Y() + 30);
        screen.RunFrame();
    }
    screen.Click(kGuildNoticeWnd, UIGuildNoticeWnd::kIdSend);
    ASSERT_TRUE(screen.HasRequested(kModeSendGuildNotice));
    const auto& [guild, subject, text] = *screen.FindLastRequest(kModeSendGuildNotice);
    EXPECT_EQ(subject + "|" + text, "Harvest|Bring baskets ");
}
