// Frame windows: dragging, snapping, minimising, and the Enter and Escape keys.
#include <gtest/gtest.h>

#include "session/options.h"
#include "session/session.h"
#include "tests/support/placeholder_bitmap.h"
#include "tests/support/ui_screen.h"
#include "tests/ui/test_windows.h"
#include "ui/controls/button.h"
#include "ui/snap.h"

namespace {

std::pair<int, int> GetPosition(const UIWindow* window) { return {window->X(), window->Y()}; }

// Turns snapping on for the rest of a test. The option and the leader are global, so the
// destructor resets both, even if the test ends early. Declare it after the screen, so that the
// leader is forgotten before the screen goes away.
class Snapping {
public:
    Snapping() { g_session.m_options.snapsWindows = true; }
    ~Snapping() {
        g_session.m_options.snapsWindows = false;
        g_snapMgr.SetLeader(nullptr);
    }
};

}  // namespace

TEST(FrameWindow, IsTransparentWhileDragged) {
    UIScreen screen;
    auto* window = Open<FrameWnd>(100, 100, 100, 60, Rgb(255, 0, 0));
    screen.MoveMouseTo(110, 110);
    screen.PressMouseButton();
    // The window was taken at 10 pixels from its left and upper edges and keeps this distance from
    // the mouse: 210 - 10 and 190 - 10.
    screen.MoveMouseTo(210, 190);
    EXPECT_EQ(GetPosition(window), std::pair(200, 180));
    // The change takes some time, both here and after the button is released.
    screen.Wait(200);
    EXPECT_TRUE(AreColorsSimilar(screen.Pixel(250, 200), 0x982838, 4))
        << "the dragged window is half transparent";
    screen.ReleaseMouseButton();
    screen.Wait(200);
    EXPECT_EQ(screen.Pixel(250, 200), 0xff0000u);
    // The button is up, so the window no longer follows the mouse.
    screen.MoveMouseTo(300, 300);
    EXPECT_EQ(GetPosition(window), std::pair(200, 180));

    // A message box that opens ends the drag.
    screen.MoveMouseTo(210, 190);
    screen.PressMouseButton();
    g_windowMgr.ErrorMsg("Stop");
    screen.MoveMouseTo(250, 230);
    EXPECT_EQ(GetPosition(window), std::pair(200, 180));
}

// When the player drags a chat tab out of its window, the drag begins in one window and continues in another.
TEST(FrameWindow, ContinuesDragThatBeganInOtherWindow) {
    UIScreen screen;
    auto* floating = Open<FrameWnd>(400, 300, 100, 60);
    auto* strip = Open<PlainWnd>(100, 100, 100, 20);
    // The press arrives in the strip. Its handler moves the other window to the same place and
    // passes the press on with the same offset, (110, 105) - (100, 100). From then on, that window
    // follows the mouse and must also notice the release.
    strip->onNote = [&](const std::string& note) {
        if (note != "press") return;
        floating->Move(strip->X(), strip->Y());
        floating->OnLBtnDown(10, 5);
    };
    screen.Drag(110, 105, 160, 155);
    EXPECT_EQ(GetPosition(floating), std::pair(150, 150));
    screen.MoveMouseTo(300, 300);
    EXPECT_EQ(GetPosition(floating), std::pair(150, 150));
}

TEST(FrameWindow, StaysOnScreenWhenDraggedFar) {
    UIScreen screen;
    auto* window = Open<FrameWnd>(100, 100, 100, 60);
    // The mouse stops at the last pixel of the screen, (639, 479). The window was taken at (10,
    // 5), so its corner ends at (629, 474) and a part of it can still be taken again.
    screen.Drag(110, 105, 2000, 3000);
    EXPECT_EQ(GetPosition(window), std::pair(629, 474));
    screen.Drag(639, 479, -500, 200);
    // The window snaps to the edge, because it is near enough.
    EXPECT_EQ(GetPosition(window), std::pair(0, 195));
}

TEST(FrameWindow, SnapsToTheScreenAndToOthers) {
    UIScreen screen;
    auto* window = Open<FrameWnd>(200, 200, 100, 60);
    auto* other = Open<FrameWnd>(400, 100, 100, 100);
    // Takes the window 5 pixels from its corner. So x and y are the position that it would have
    // without snapping.
    const auto dragTo = [&](int x, int y) {
        screen.Drag(window->X() + 5, window->Y() + 5, x + 5, y + 5);
        return GetPosition(window);
    };
    // The distances to the edges are 7 and 9 pixels, near enough to snap in both directions.
    EXPECT_EQ(dragTo(7, -9), std::pair(0, 0));
    // The right edge is 4 pixels beyond the screen and the lower one 10 pixels above its end. 10
    // is the largest distance that snaps, since the 11 pixels of the next line are too many.
    EXPECT_EQ(dragTo(640 - 100 + 4, 480 - 60 - 10), std::pair(540, 420));
    EXPECT_EQ(dragTo(11, 409), std::pair(11, 409)) << "too far from the edges to snap";
    EXPECT_EQ(dragTo(295, 104), std::pair(295, 104)) << "without snapping to other windows";
    const Snapping snapping;
    // Takes the window away first, so that the next drag really brings it to the other one.
    dragTo(200, 300);
    // The right edge at 395 snaps to the other window's left edge at 400, and the upper edges are
    // aligned at 100.
    EXPECT_EQ(dragTo(295, 104), std::pair(300, 100));
    // The left edges are aligned at 400, and the window touches the lower edge of the other one at
    // 200.
    EXPECT_EQ(dragTo(403, 205), std::pair(400, 200));
    // The right edge is again 5 pixels from 400, but this window lies between 300 and 360 and the
    // other one ends at 200. Edges count only where the windows are side by side.
    EXPECT_EQ(dragTo(295, 300), std::pair(295, 300)) << "there is no window to snap to";
    // A hidden window doesn't attract others.
    other->SetShow(false);
    EXPECT_EQ(dragTo(295, 104), std::pair(295, 104));
}

TEST(FrameWindow, LeaderMovesAttachedWindows) {
    UIScreen screen;
    const Snapping snapping;
    auto* leader = Open<FrameWnd>(100, 100, 100, 50);
    auto* below = Open<FrameWnd>(100, 150, 100, 50);
    // Touches `below`, but not the leader.
    auto* next = Open<FrameWnd>(200, 180, 100, 50);
    auto* apart = Open<FrameWnd>(400, 400, 50, 50);
    g_snapMgr.SetLeader(leader);
    // The leader moves by (50, 30), and so do the windows that touch it directly or through
    // another window.
    screen.Drag(105, 105, 155, 135);
    EXPECT_EQ(GetPosition(leader), std::pair(150, 130));
    EXPECT_EQ(GetPosition(below), std::pair(150, 180));
    EXPECT_EQ(GetPosition(next), std::pair(250, 210));
    EXPECT_EQ(GetPosition(apart), std::pair(400, 400));
    screen.Drag(155, 135, 639, 479);
    EXPECT_EQ(GetPosition(below), std::pair(540, 430)) << "the windows below stop at the edge of the screen";
    screen.Drag(639, 479, 155, 135);
    // The edge of the screen has changed how the windows lie next to each other, so they are put
    // back by hand.
    below->Move(150, 180);
    next->Move(250, 210);
    // Only the leader moves other windows with it. The window that is dragged here isn't the leader.
    screen.Drag(155, 185, 305, 305);
    EXPECT_EQ(GetPosition(leader), std::pair(150, 130));

    below->Move(150, 180);
    below->ToggleMinimized();
    EXPECT_TRUE(below->IsMinimized());
    // The minimised window is 17 pixels high, so 180 + 17 is directly below it. The next one
    // follows at 197 + 50.
    next->Move(150, 197);
    apart->Move(180, 247);
    // The window grows by 33 pixels, from 17 to 50. The windows below move down by the same
    // amount, to 197 + 33 and 247 + 33, while the leader above stays.
    below->ToggleMinimized();
    EXPECT_EQ(below->Height(), 50);
    EXPECT_EQ(GetPosition(next), std::pair(150, 230)) << "the window below moves";
    EXPECT_EQ(GetPosition(apart), std::pair(180, 280)) << "and so does the window below that one";
    EXPECT_EQ(GetPosition(leader), std::pair(150, 130));
}

TEST(FrameWindow, StaysAboveOwnerAndClosesWithIt) {
    UIScreen screen;
    auto* owner = Open<FrameWnd>(0, 0, 200, 200);
    auto* owned = Open<FrameWnd>(10, 10, 50, 50);
    auto* hint = Open<PlainWnd>(20, 20, 10, 10);
    auto* other = Open<FrameWnd>(100, 0, 200, 200);
    // The hint belongs to a window that itself has an owner, so the order and the closing have to
    // work through both steps.
    owned->SetOwner(owner);
    hint->SetOwner(owned);
    // Counts down from the topmost of the four windows, so 0 is the one in front.
    const auto top = [](int n) { return g_windowMgr.Windows()[3 - n].get(); };
    screen.Click(other, 150, 150);
    // The click raises the owner above the other window, and the windows that belong to it must
    // stay above the owner.
    screen.Click(owner, 5, 150);
    EXPECT_TRUE(top(0) == hint && top(1) == owned && top(2) == owner);
    // The owned window and its hint close too, and only the window without an owner is left.
    g_windowMgr.PostDelete(owner);
    EXPECT_EQ(g_windowMgr.Windows().size(), 1u);
}

TEST(FrameWindow, EnterAndEscapePressButtons) {
    UIScreen screen(640, 480, CModeMgr::kLogin);
    auto* plain = Open<FrameWnd>(0, 0, 50, 50);
    auto* window = Open<FrameWnd>(100, 100, 50, 50, kWhite, kIdOk, kIdCancel);
    // The topmost window has no buttons for Enter and Escape, so these keys have to go on to the
    // window below that has them.
    Open<FrameWnd>(200, 100, 50, 50);
    screen.PressKey(platform::kKeyEnter);
    EXPECT_TRUE(window->GotCommand(kIdOk));
    screen.PressKey(platform::kKeyEscape);
    EXPECT_TRUE(window->GotCommand(kIdCancel));
    EXPECT_TRUE(plain->commands.empty());
    // No window uses this key for a button, so it reaches even the lowest one.
    screen.PressKey(platform::kKeyPageUp);
    EXPECT_TRUE(plain->GotKey(UIKey::PageUp));
}

TEST(FrameWindow, ShowsItsFrame) {
    UIScreen screen;
    class Framed : public UIFrameWnd {
    public:
        void OnCreate(int, int) override {
            AddBaseButton();
            AddMiniButton();
            AddCloseButton("Close");
            // The 190 is the distance from the right edge, so the button moves when the width
            // changes.
            ok = AddBarButton(kIdOk, 190, "btn_ok");
            AddResizer({200, 300, 200}, {100, 250, 120});
        }
        void OnDraw() override {
            DrawBackground(DrawTitleBar(true, "Title"));
            DrawButtonBar(2);
        }
        UIWindow* ok = nullptr;
    };
    auto* window = Open<Framed>(100, 100, 200, 120);
    screen.RunFrame();
    screen.SaveScreenshot("frame");
    // In the tests, a bitmap has a colour that depends on its file name. The colour on the screen
    // therefore shows which part of the frame was drawn there.
    const auto part = [](const char* name) {
        return PlaceholderBitmap::GetColorFor(std::string("texture\\유저인터페이스\\basic_interface\\") +
                                              name);
    };
    EXPECT_TRUE(AreColorsSimilar(screen.Pixel(window, 100, 8), part("titlebar_mid.bmp"), 8));
    EXPECT_TRUE(AreColorsSimilar(screen.Pixel(window, 100, 110), part("btnbar_mid2.bmp"), 8));
    // The button for minimising begins 28 pixels from the right edge and the one for closing 14
    // pixels. The 5 leads into the button.
    screen.Click(window, 200 - 28 + 5, 8);
    EXPECT_TRUE(window->IsMinimized());
    screen.Click(window, 200 - 28 + 5, 8);
    EXPECT_EQ(window->Height(), 120);
    // A double click on the title bar does the same as the small button, and the button bar is
    // hidden as well.
    screen.DoubleClick(window, 100, 8);
    EXPECT_TRUE(window->IsMinimized());
    EXPECT_FALSE(window->ok->IsShown());
    screen.DoubleClick(window, 100, 8);
    // The size changes in whole steps, up to the maximum.
    screen.Drag(295, 215, 350, 500);
    // One step is 32 pixels. The mouse moves 55 to the right, which is one whole step: 200 + 32.
    // Downwards, 120 + 4 * 32 = 248 is the last step below the maximum of 250.
    EXPECT_EQ(std::pair(window->Width(), window->Height()), std::pair(232, 248));
    EXPECT_EQ(GetPosition(window->ok), std::pair(232 - 190, 248 - 24))
        << "the button stays at the lower edge";
    // 73 pixels are two more steps, 232 + 64 = 296. Another step would exceed the maximum of 300.
    screen.Drag(327, 343, 400, 343);
    EXPECT_EQ(window->Width(), 296);
    screen.Click(window, 296 - 14 + 5, 8);
    EXPECT_FALSE(g_windowMgr.IsAlive(window));
}
