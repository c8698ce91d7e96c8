// A new player raises a stat, learns a healing skill, and puts the skill and some apples into the shortcut
// bar.
#include <gtest/gtest.h>

#include "sample/content_ids.h"
#include "session/character/player_state.h"
#include "session/session.h"
#include "session/skills/shortcuts.h"
#include "session/skills/skill_book.h"
#include "tests/end_to_end/player.h"
#include "tests/support/inventory_item.h"
#include "ui/window_mgr.h"

namespace {

constexpr int kMending = 21;

int GetStrength() { return g_session.m_status.stats.base[0]; }
int CountApples() { return GetInventoryItem(kApple).count; }

// Returns the centre of a slot in the first shortcut bar, on the screen.
std::pair<int, int> GetSlotPoint(int column) {
    // GetSlotPoint needs the bar to be open, because the pointer is used at once.
    const UIWindow* bars = g_windowMgr.GetWindow(kShortCutWnd);
    // Slots are 29 pixels apart and the first centre is 17 pixels from the left edge, so column 1
    // lies at 17 + 29 = 46.
    return {bars->X() + 17 + 29 * column, bars->Y() + 16};
}

// Each step waits until the game's state shows its effect, since the next step builds on it. For
// example, a skill is dragged only after it has been learned.
PlayTask RaiseStatsAndSkills(Player& player) {
    co_await LogIn(player, "newcomer");
    co_await player.WaitUntil(
        [] { return g_session.m_skillBook.FindInTrees(kMending) != nullptr && CountApples() > 0; });
    player.TakeScreenshot("40-on-the-meadow");
    co_await player.WaitForActions();

    constexpr int kRaiseStrength = 149;
    // Both values are read before the click, because the checks below compare against them.
    const int strength = GetStrength(), before = g_session.m_status.statusPoints;
    g_windowMgr.MakeWindow(kStatusWnd);
    player.Click(kStatusWnd, kRaiseStrength);
    co_await player.WaitUntil([=] { return GetStrength() == strength + 1; });
    EXPECT_LT(g_session.m_status.statusPoints, before);
    g_windowMgr.DeleteWindow(kStatusWnd);

    constexpr int kApply = 215, kMendingX = 156, kMendingY = 68;
    g_windowMgr.MakeWindow(kNewSkillListWnd)->Move(464, 40);
    co_await player.WaitForActions();
    // This click only plans the skill. The level becomes 1 after Apply and a Yes in the message
    // box.
    player.Click(kNewSkillListWnd, kMendingX, kMendingY);
    player.TakeScreenshot("41-planned");
    player.Click(kNewSkillListWnd, kApply);
    co_await player.WaitUntil([] { return g_windowMgr.IsModalOpen(); });
    player.AnswerMessageBox(kIdYes);
    co_await player.WaitUntil([] { return g_session.m_skillBook.player.LevelOf(kMending) == 1; });
    const auto [firstX, y] = GetSlotPoint(0);
    // The drag starts at a point in the window but ends at a point on the screen. `y` also serves
    // for the second slot, which is in the same row.
    player.Drag(kNewSkillListWnd, kMendingX, kMendingY, firstX, y);
    co_await player.WaitUntil([] { return g_session.m_shortcuts[0].id == kMending; });
    g_windowMgr.DeleteWindow(kNewSkillListWnd);

    // This is the centre of the second cell: 40 to the first cell, 32 across it and half of the
    // next, which gives 88.
    constexpr int kSecondCell = 40 + 32 + 16, kFirstRow = 33;
    g_windowMgr.MakeWindow(kItemWnd);
    player.Drag(kItemWnd, kSecondCell, kFirstRow, GetSlotPoint(1).first, y);
    co_await player.WaitUntil([] { return g_session.m_shortcuts[1].id == kApple; });
    g_windowMgr.DeleteWindow(kItemWnd);
    const int apples = CountApples();
    // F2 uses the second slot, so one apple is eaten. F1 below uses the first slot with the skill,
    // which costs SP.
    player.PressKey(platform::kKeyF1 + 1);
    co_await player.WaitUntil([=] { return CountApples() == apples - 1; });
    const int points = g_session.m_sp;
    player.PressKey(platform::kKeyF1);
    co_await player.WaitUntil([=] { return g_session.m_sp < points; });
    player.TakeScreenshot("42-shortcuts");
    co_await player.WaitForActions();
}

}  // namespace

TEST(StatsAndSkills, AreRaisedAndUsed) { Player().Play(RaiseStatsAndSkills); }
