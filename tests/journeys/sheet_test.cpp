// A newcomer and his character sheet on the meadow: he grows stronger, learns to mend wounds, and puts the
// skill and some apples where a key reaches them.
#include <gtest/gtest.h>

#include "sample/things.h"
#include "session/character/player_state.h"
#include "session/session.h"
#include "session/skills/shortcuts.h"
#include "session/skills/skill_book.h"
#include "tests/journeys/player.h"
#include "tests/support/held_items.h"
#include "ui/window_mgr.h"

namespace {

constexpr int kMending = 21;

int StrengthOf() { return g_session.m_status.stats.base[0]; }
int Apples() { return HeldItem(kApple).count; }

// The middle of a slot of the first bar, on the screen.
std::pair<int, int> SlotAt(int column) {
    // Slots are 29 pixels apart, and the first has its middle at 17. Column 1 is thus at 17 + 29 =
    // 46 from the left edge of the bar, which must be open.
    const UIWindow* bars = g_windowMgr.GetWindow(kShortCutWnd);
    return {bars->X() + 17 + 29 * column, bars->Y() + 16};
}

Journey GrowUp(Player& player) {
    co_await LogIn(player, "newcomer");
    // Skills and things arrive separately, and both are needed below.
    co_await player.Until(
        [] { return g_session.m_skillBook.FindInTrees(kMending) != nullptr && Apples() > 0; });
    player.Photograph("40-on-the-meadow");
    co_await player.IsDone();

    constexpr int kRaiseStrength = 149;
    // Both are kept from before the click: strength must rise by exactly one, while the points
    // only have to become fewer, whatever the price.
    const int strength = StrengthOf(), before = g_session.m_status.statusPoints;
    g_windowMgr.MakeWindow(kStatusWnd);
    player.Click(kStatusWnd, kRaiseStrength);
    co_await player.Until([=] { return StrengthOf() == strength + 1; });
    EXPECT_LT(g_session.m_status.statusPoints, before);
    g_windowMgr.DeleteWindow(kStatusWnd);

    constexpr int kApply = 215, kMendingX = 156, kMendingY = 68;
    g_windowMgr.MakeWindow(kNewSkillListWnd)->Move(464, 40);
    co_await player.IsDone();
    player.Click(kNewSkillListWnd, kMendingX, kMendingY);
    player.Photograph("41-planned");
    // Until now the point is only planned. Apply brings up a box that asks again, and the level
    // changes after Yes.
    player.Click(kNewSkillListWnd, kApply);
    co_await player.Until([] { return g_windowMgr.IsModalOpen(); });
    player.AnswerBox(kIdYes);
    co_await player.Until([] { return g_session.m_skillBook.player.LevelOf(kMending) == 1; });
    // The height is the same for all columns of the bar, so it serves for the second slot too.
    const auto [firstX, y] = SlotAt(0);
    // A drag starts at a place within the window and ends at one on the screen, which is why
    // SlotAt adds the bar's own position.
    player.Drag(kNewSkillListWnd, kMendingX, kMendingY, firstX, y);
    co_await player.Until([] { return g_session.m_shortcuts[0].id == kMending; });
    g_windowMgr.DeleteWindow(kNewSkillListWnd);

    // The first cell begins at 40 and is 32 wide; 16 more is the middle of the second, at 88.
    constexpr int kSecondCell = 40 + 32 + 16, kFirstRow = 33;
    g_windowMgr.MakeWindow(kItemWnd);
    player.Drag(kItemWnd, kSecondCell, kFirstRow, SlotAt(1).first, y);
    co_await player.Until([] { return g_session.m_shortcuts[1].id == kApple; });
    g_windowMgr.DeleteWindow(kItemWnd);
    const int apples = Apples();
    // F2 belongs to the second slot, with the apples. One press eats exactly one.
    player.Key(platform::kKeyF1 + 1);
    co_await player.Until([=] { return Apples() == apples - 1; });
    // The skill is known to be cast by the points it costs, so they are read just before the key
    // is pressed.
    const int points = g_session.m_sp;
    player.Key(platform::kKeyF1);
    co_await player.Until([=] { return g_session.m_sp < points; });
    player.Photograph("42-shortcuts");
    co_await player.IsDone();
}

}  // namespace

TEST(Sheet, GrowsOnTheMeadow) { Player().Play(GrowUp); }
