#include "tests/support/session_test.h"

namespace {

using Slots = std::vector<int>;

class Shortcuts : public SessionTest {
protected:
    Slots TakeSaved() { return std::exchange(m_savedSlots, {}); }  // told to the server
};

}  // namespace

TEST_F(Shortcuts, AnEntryMovesWithinItsBar) {
    CSession& s = g_session;
    s.m_shortcutPage = 2;
    s.SetShortcutBarEntry(1, 28, 5, 20);
    EXPECT_EQ(TakeSaved(), (Slots{20}));
    s.SetShortcutBarEntry(1, 28, 5, 18);
    EXPECT_EQ(TakeSaved(), (Slots{20, 18}));
    EXPECT_EQ(s.m_shortcuts[20], ShortcutSlot{});
    EXPECT_EQ(s.m_shortcuts[18], (ShortcutSlot{1, 28, 5}));

    // On another bar it may stand once more.
    s.m_shortcutPage = 0;
    s.SetShortcutBarEntry(1, 28, 5, 0);
    EXPECT_EQ(s.m_shortcuts[18].id, 28u);
    s.SetShortcutBarEntry(0, 0, 0, 0);
    EXPECT_EQ(s.m_shortcuts[0], ShortcutSlot{});
    EXPECT_EQ(TakeSaved(), (Slots{0, 0}));

    s.SetExtraShortcutBarEntry(0, 501, 3, 0);
    s.SetExtraShortcutBarEntry(0, 501, 3, 1);
    EXPECT_EQ(TakeSaved(), (Slots{36, 36, 37}));
    s.ClearShortcuts();
    EXPECT_EQ(s.m_shortcuts[37].id, 501u);
    s.ClearShortcuts2();
    EXPECT_EQ(s.m_shortcuts[37].id, 0u);
    s.SetShortcutBarEntry(0, 501, 3, 36);
    s.SetExtraShortcutBarEntry(0, 501, 3, -1);
    EXPECT_EQ(TakeSaved(), Slots{});
}

TEST_F(Shortcuts, SavedNamesStandOnceAPage) {
    CSession& s = g_session;
    s.SetShortcutName("STRONG_BLOW", 1);
    s.m_shortcutPage = 1;
    s.SetShortcutName("STRONG_BLOW", 10);
    s.SetShortcutName("STRONG_BLOW", 12);
    EXPECT_EQ(s.GetShortcutName(1), "STRONG_BLOW");
    EXPECT_EQ(s.GetShortcutName(10), "nothing");
    s.SetShortcutName("", 12);
    EXPECT_EQ(s.GetShortcutName(12), "nothing");

    // With a level, only the same level counts as the same.
    s.SetShortcut("STRONG_BLOW", 3, 10);
    s.SetShortcut("STRONG_BLOW", 5, 11);
    s.SetShortcut("STRONG_BLOW", 3, 12);
    EXPECT_EQ(s.GetShortcutName(10), "nothing");
    EXPECT_EQ(s.GetShortcutLevel(10), 0);
    EXPECT_EQ(s.GetShortcutLevel(11), 5);
    EXPECT_EQ(s.GetShortcutLevel(12), 3);

    s.ResetShortcutNames();
    EXPECT_EQ(s.GetShortcutName(1), "nothing");
    EXPECT_EQ(s.GetShortcutName(12), "STRONG_BLOW");
    s.SetShortcutName("STRONG_BLOW", 36);
    EXPECT_EQ(s.GetShortcutName(36), "nothing");
}
