// Message boxes that wait for an answer while the game continues.
#include <gtest/gtest.h>

#include "tests/support/ui_screen.h"
#include "tests/ui/test_windows.h"
#include "ui/focus.h"
#include "ui/keys.h"
#include "ui/mouse.h"

namespace {

// Opens message boxes with `ErrorMsg`, which returns the answer once the box has closed, and
// checks that answer and the windows around the box. Because the call waits, a test has to put its
// input into `screen.whileModal` beforehand; the callback runs while the box is open. It can press
// a key, set the answer directly or call `PressButton`, which looks for the child of the open box
// with the given id and clicks it. `PressButton` needs an open box, so it belongs inside the
// callback.
void PressButton(UIScreen& screen, int id) {
    for (const auto& child : g_windowMgr.GetModal()->Children()) {
        if (child->Id() == id) screen.Click(child.get());
    }
}

}  // namespace

TEST(ModalBox, ReturnsIdOfPressedButton) {
    struct Case {
        BoxType type;
        int button, expected;
        // The key that has the same effect as the button.
        int key;
    };
    // In a box with one button, Enter and Escape both give `kIdOk`. With two buttons, Enter gives
    // the first answer and Escape the second.
    constexpr Case kCases[] = {
        {kBoxOk, kIdOk, kIdOk, platform::kKeyEnter},
        {kBoxOk, kIdOk, kIdOk, platform::kKeyEscape},
        {kBoxOkSecond, kIdOk, kIdOk, platform::kKeyEnter},
        {kBoxOkSecond, kIdSecondButton, kIdSecondButton, platform::kKeyEscape},
        {kBoxYesNo, kIdYes, kIdYes, platform::kKeyEnter},
        {kBoxYesNo, kIdNo, kIdNo, platform::kKeyEscape},
    };
    UIScreen screen;
    for (const Case& c : kCases) {
        bool isPressed = false;
        screen.whileModal = [&] {
            // `std::exchange` returns the old flag and sets it, so the button is pressed in the
            // first call of the callback and not in later ones.
            if (!std::exchange(isPressed, true)) PressButton(screen, c.button);
        };
        EXPECT_EQ(g_windowMgr.ErrorMsg("Really?", c.type), c.expected);
        // Both callbacks share this flag. If it stayed true, the key would not be pressed and
        // nothing would answer the second box.
        isPressed = false;
        screen.whileModal = [&] {
            if (!std::exchange(isPressed, true)) screen.PressKey(c.key);
        };
        EXPECT_EQ(g_windowMgr.ErrorMsg("Really?", c.type), c.expected) << c.key;
    }
    EXPECT_TRUE(g_windowMgr.Windows().empty());
}

TEST(ModalBox, TakesAllInput) {
    UIScreen screen;
    auto* behind = Open<FrameWnd>(0, 0, 640, 480, kWhite, kIdOk, kIdCancel);
    behind->canGetFocus = true;
    screen.Click(behind, 10, 10);
    ASSERT_EQ(g_windowMgr.Focus().GetHolder(), behind);
    behind->TakeEvents();
    behind->commands.clear();
    behind->keys.clear();
    FrameWnd* above = nullptr;
    bool isDone = false;
    screen.whileModal = [&] {
        if (std::exchange(isDone, true)) return;
        EXPECT_EQ(g_windowMgr.Focus().GetHolder(), nullptr);
        // The game may open a window now, but it mustn't hide the box.
        above = Open<FrameWnd>(0, 0, 640, 480, Rgb(255, 0, 0));
        screen.Click(10, 10);
        EXPECT_EQ(screen.GetCursorOver(), CursorOver::Window);
        EXPECT_NE(screen.Pixel(g_windowMgr.GetModal(), 100, 60), 0xff0000u);
        EXPECT_EQ(g_windowMgr.ErrorMsg("One more"), kIdCancel) << "a second message box doesn't open";
        behind->SetId(kEquipWnd);
        EXPECT_FALSE(g_windowMgr.DeleteWindow(kEquipWnd)) << "windows behind the message box can't be closed";
        // This answers the outer box, so it has to come after the checks that need it open.
        screen.PressKey(platform::kKeyEnter);
    };
    EXPECT_EQ(g_windowMgr.ErrorMsg("Wait"), kIdOk);
    EXPECT_EQ(behind->TakeEvents(), "no focus; leave; focus; ");
    EXPECT_TRUE(behind->HasNoEvents());
    EXPECT_EQ(above->TakeEvents(), "");
    EXPECT_EQ(g_windowMgr.Focus().GetHolder(), behind);
}

TEST(ModalBox, RestoresFocusAfterFocusedWindowHasClosed) {
    UIScreen screen;
    auto* first = Open<FrameWnd>(0, 0, 100, 100, kWhite, kIdOk, kIdCancel);
    auto* second = Open<FrameWnd>(200, 0, 100, 100, kWhite, kIdOk, kIdCancel);
    // `second` is clicked last and holds the focus. When it closes, the focus must go back to
    // `first`.
    for (auto* window : {first, second}) {
        window->canGetFocus = true;
        screen.Click(window, 50, 50);
    }
    screen.whileModal = [&] {
        g_windowMgr.PostDelete(second);
        g_windowMgr.SetModalAnswer(kIdOk);
    };
    g_windowMgr.ErrorMsg("It is over.");
    EXPECT_EQ(g_windowMgr.Focus().GetHolder(), first);
}

TEST(ModalBox, ClosesAfterTimeoutQuitOrMapChange) {
    UIScreen screen;
    screen.whileModal = [] {};
    EXPECT_EQ(g_windowMgr.ErrorMsg("Soon gone", kBoxYesNo, 500), kIdNo);
    screen.whileModal = [] { g_quitRequested = true; };
    EXPECT_EQ(g_windowMgr.ErrorMsg("Quit?", kBoxYesNo), kIdOk);
    // The flag is global. If it stayed true, it could end the next box before the callback answers
    // it.
    g_quitRequested = false;
    screen.whileModal = [] { g_windowMgr.SetModalAnswer(kIdCancel); };
    EXPECT_EQ(g_windowMgr.ErrorMsg("The map changes", kBoxYesNo), kIdCancel);
}

// A long text makes the box higher. Colour codes and line breaks aren't shown as letters.
TEST(ModalBox, FitsItsText) {
    UIScreen screen;
    int low = 0, high = 0;
    screen.whileModal = [&] {
        (low == 0 ? low : high) = g_windowMgr.GetModal()->Height();
        g_windowMgr.Keys().OnEnter();
    };
    g_windowMgr.ErrorMsg("^ff0000Short\r\nand red");
    std::string text;
    for (int i = 0; i < 60; ++i) text += "many words ";
    g_windowMgr.ErrorMsg(text);
    EXPECT_EQ(low, 120);
    EXPECT_GT(high, low + 50);
}
