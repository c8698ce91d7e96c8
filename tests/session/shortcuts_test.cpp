/*
 * Checks the rules that keep a shortcut from standing twice on one bar, both in the live bars of
 * the session and in the saved list of names and levels. Setting a shortcut clears its old slot on
 * the same bar and leaves other bars alone. Changes to the live bars are also sent to the server
 * slot by slot, and the tests compare that order.
 */
#include "session/skills/shortcuts.h"

#include "session/session.h"
#include "session/skills/saved_shortcuts.h"
#include "tests/support/session_test.h"

namespace {

using Slots = std::vector<int>;

class ShortcutBars : public SessionTest {
protected:
    // Returns the slots that were sent to the server since the last call.
    Slots TakeSavedSlots() { return std::exchange(m_savedSlots, {}); }
};

}  // namespace

TEST_F(ShortcutBars, SkillMovesWithinItsBar) {
    Shortcuts& bars = g_session.m_shortcuts;
    bars.SetAndSave({1, 28, 5}, 20);
    EXPECT_EQ(TakeSavedSlots(), (Slots{20}));
    bars.SetAndSave({1, 28, 5}, 18);
    // The old slot is sent as empty before the new one, so a move sends two slots, 20 and then 18.
    EXPECT_EQ(TakeSavedSlots(), (Slots{20, 18}));
    EXPECT_EQ(bars[20], ShortcutSlot{});
    EXPECT_EQ(bars[18], (ShortcutSlot{1, 28, 5}));

    // On another bar, the same skill may have a second slot.
    bars.SetAndSave({1, 28, 5}, 0);
    EXPECT_EQ(bars[18].id, 28u);
    bars.SetAndSave({}, 0);
    EXPECT_EQ(bars[0], ShortcutSlot{});
    // Slot 0 was set and then emptied. Slot 18 isn't sent, because it is on another bar.
    EXPECT_EQ(TakeSavedSlots(), (Slots{0, 0}));

    bars.SetAndSave({0, 501, 3}, 36);
    bars.SetAndSave({0, 501, 3}, 37);
    EXPECT_EQ(TakeSavedSlots(), (Slots{36, 36, 37}));
    bars.ClearBars();
    EXPECT_EQ(bars[37].id, 501u);
    bars.ClearQuickSlots();
    EXPECT_EQ(bars[37].id, 0u);
    bars.SetAndSave({0, 501, 3}, 38);
    bars.SetAndSave({0, 501, 3}, -1);
    // Slots 38 and -1 lie outside the bars, so nothing is sent for them.
    EXPECT_EQ(TakeSavedSlots(), Slots{});
}

TEST_F(ShortcutBars, SavedNamesAreUniquePerBar) {
    SavedShortcuts saved;
    for (const int slot : {1, 10, 12, SavedShortcuts::kSlots}) saved.SetName("STRONG_BLOW", slot);
    EXPECT_EQ(saved[1].name, "STRONG_BLOW");
    // Slot 12 is on the same bar and took the name from slot 10. The call with kSlots is out of
    // range and must not take it from slot 12 in turn.
    EXPECT_EQ(saved[10].name, "nothing");
    EXPECT_EQ(saved[SavedShortcuts::kSlots].name, "nothing");
    saved.SetLevel(3, 12);
    saved.ClearFirstBarNames();
    EXPECT_EQ(saved[1].name, "nothing");
    EXPECT_EQ(saved[12], (SavedShortcut{"STRONG_BLOW", 3}));
    saved.ClearLevels();
    EXPECT_EQ(saved[12].level, 0);
    saved.SetName("", 12);
    EXPECT_EQ(saved[12].name, "nothing");
}

TEST_F(ShortcutBars, SavedShortcutsAreUniquePerBar) {
    SavedShortcuts saved;
    saved.Set("STRONG_BLOW", 3, 10);
    saved.Set("STRONG_BLOW", 5, 11);  // The same skill with another level is another shortcut.
    saved.Set("STRONG_BLOW", 3, 12);
    saved.Set("STRONG_BLOW", 3, 1);
    saved.Set("STRONG_BLOW", 3, SavedShortcuts::kSlots);
    EXPECT_EQ(saved[10], SavedShortcut());
    EXPECT_EQ(saved[11].level, 5);
    EXPECT_EQ(saved[12], (SavedShortcut{"STRONG_BLOW", 3}));
    // An empty name empties the whole slot, so level 3 is dropped as well.
    saved.Set("", 3, 12);
    EXPECT_EQ(saved[12], SavedShortcut());
    EXPECT_EQ(saved[1].name, "STRONG_BLOW");
    EXPECT_EQ(saved[SavedShortcuts::kSlots], SavedShortcut());
}
