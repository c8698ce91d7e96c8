// Tests the texts and message boxes that code outside the windows can show, and the list in which the input
// method suggests words.
#include <gtest/gtest.h>

#include "session/higher_layers.h"
#include "tests/support/ui_screen.h"
#include "tests/ui/test_windows.h"
#include "ui/controls/balloon_text.h"
#include "ui/controls/edit_ctrl.h"
#include "ui/keys.h"

// Shows texts and message boxes through the interfaces of the mode and the session, and sends the
// input method's suggestions as platform events. The tests then look up the resulting windows or
// their texts. A balloon text is hidden by `UpdateBalloonText` after its time, so that has to be
// called again after the wait.
TEST(ModeText, DisappearsAfterGivenTime) {
    UIScreen screen;
    CMode* const mode = g_modeMgr.GetCurrent();
    // The window is looked up again each time, because the removal of all windows destroys it and
    // the next text makes a new one.
    const auto balloon = [] { return g_windowMgr.GetWindow<UITransBalloonText>(kBalloonTextWnd); };
    mode->ShowBalloonText("Apple: 3", 700, -20);
    screen.RunFrame();
    ASSERT_NE(balloon(), nullptr);
    EXPECT_EQ(balloon()->GetLine(0), "Apple: 3");
    // The text was requested at 700, -20 and is moved back into the screen.
    EXPECT_EQ(balloon()->X() + balloon()->Width(), 640);
    EXPECT_EQ(balloon()->Y(), 0);
    mode->UpdateBalloonText();
    EXPECT_TRUE(balloon()->IsShown());
    screen.Wait(200);
    mode->UpdateBalloonText();
    EXPECT_FALSE(balloon()->IsShown());

    g_windowMgr.RemoveAllWindowsExceptChat();
    screen.RunFrame();
    mode->ShowBalloonText("Apple: 3", 10, 10, kRed);
    EXPECT_EQ(balloon()->GetLine(0), "Apple: 3");
    mode->HideBalloonText();
    EXPECT_FALSE(balloon()->IsShown());
}

TEST(SessionWindows, ShowMessageBoxes) {
    UIScreen screen;
    GetSessionWindows().ShowMessageBox("Too heavy", "메시지");
    EXPECT_EQ(screen.GetMessageBoxTexts(), std::vector<std::string>{"Too heavy"});
}

TEST(Candidates, AreListedBelowTextBoxUntilChosen) {
    UIScreen screen;
    auto* window = Open<FrameWnd>(100, 440, 200, 40);
    auto* edit = window->NewChild<UIEditCtrl>(10, 10, 100, 18);
    screen.Click(edit);
    screen.Compose("가", 1);
    platform::Event event;
    event.type = platform::Event::Type::Candidates;
    for (int i = 0; i < 12; ++i) event.candidates.push_back("word " + std::to_string(i));
    event.chosen = 10;
    g_windowMgr.Keys().OnEvent(event);
    screen.RunFrame();
    screen.SaveScreenshot("candidates");
    const UIWindow* list = g_windowMgr.GetWindow(kCandidateWnd);
    ASSERT_NE(list, nullptr);
    EXPECT_EQ(list->X(), 110);
    // The text box starts at 440 + 10 = 450, so the list has to end there.
    EXPECT_EQ(list->Y() + list->Height(), 450)
        << "the list is above the text box, because there is no room below";
    const int pageHeight = list->Height();
    // Word 10 was on the last page; word 2 turns the list back to the first one.
    event.chosen = 2;
    g_windowMgr.Keys().OnEvent(event);
    EXPECT_GT(list->Height(), pageHeight) << "the first page has more rows than the last one";
    screen.Type("word");
    EXPECT_EQ(g_windowMgr.GetWindow(kCandidateWnd), nullptr);
    EXPECT_EQ(edit->GetText(), "word");
}
