// Windows in general: which one is in front, which one gets a mouse event, and what happens if a window is
// closed while it handles an event.
#include "ui/window.h"

#include <gtest/gtest.h>

#include "core/bitmap_res.h"
#include "tests/support/ui_screen.h"
#include "tests/ui/test_windows.h"
#include "ui/focus.h"
#include "ui/mouse.h"

namespace {}

// Opens windows on a test screen, moves and clicks the mouse, and checks pixels, the cursor's
// target and the events that the windows have noted. `TakeEvents` returns these notes and empties
// them, so a check covers what has happened since the previous call. The tests call `RunFrame`
// before they read a pixel, because a change becomes visible with the next frame. The later tests
// close windows from inside their handlers or while a message box waits, and count how often
// windows are drawn.
TEST(Windows, CoverEachOtherInListOrder) {
    UIScreen screen;
    auto* red = Open<FrameWnd>(40, 40, 100, 100, kRed);
    auto* blue = Open(90, 90, 100, 100, kBlue);
    auto* green = g_windowMgr.AddWindow(std::make_unique<PlainWnd>(kGreen), UILayer::Signs);
    green->Create(300, 60);
    green->Move(20, 20);
    // Red covers 40 to 139 and blue 90 to 189, so they overlap at 100, 100. Green was added last
    // but lies in a lower layer, so red hides it at 50, 50.
    screen.RunFrame();
    EXPECT_EQ(screen.Pixel(100, 100), 0x0000ffu);
    EXPECT_EQ(screen.Pixel(50, 50), 0xff0000u);
    EXPECT_EQ(screen.Pixel(30, 30), 0x00ff00u);
    EXPECT_EQ(screen.Pixel(300, 300), UIScreen::kBackground);

    screen.Click(100, 100);
    EXPECT_EQ(blue->TakeEvents(), "press; release; ");
    EXPECT_EQ(red->TakeEvents(), "");
    // The click moves the frame window to the top.
    screen.Click(50, 50);
    screen.RunFrame();
    EXPECT_EQ(screen.Pixel(100, 100), 0xff0000u);
    red->SetShow(false);
    screen.RunFrame();
    EXPECT_EQ(screen.Pixel(100, 100), 0x0000ffu);
}

// Windows stay in their layers, in whatever order they were opened or activated.
TEST(Windows, StayInTheirLayers) {
    constexpr UILayer kDownwards[] = {UILayer::Hints,     UILayer::Box,     UILayer::Lists,
                                      UILayer::Questions, UILayer::Windows, UILayer::Signs};
    UIScreen screen;
    std::vector<UIWindow*> windows;
    for (const UILayer layer : kDownwards) {
        const auto blue = static_cast<int>(windows.size());
        // The blue part of the colour is the window's index, so a pixel can be compared directly
        // with `highest`.
        windows.push_back(g_windowMgr.AddWindow(std::make_unique<PlainWnd>(Rgb(0, 0, blue)), layer));
        windows.back()->Create(100, 100);
    }
    // In each round, every window is moved to the top once, hidden ones too, and the highest
    // visible layer must stay in front. Then its window is hidden and the next layer takes its
    // place.
    for (std::uint32_t highest = 0; highest < windows.size(); ++highest) {
        for (UIWindow* const window : windows) {
            g_windowMgr.MoveToTop(window);
            screen.RunFrame();
            int x = 50, y = 50;
            EXPECT_EQ(g_windowMgr.FindWindowAt(x, y), windows[highest]);
            EXPECT_EQ(screen.Pixel(x, y), highest);
        }
        windows[highest]->SetShow(false);
    }
}

TEST(Windows, AreTransparentWhereNothingIsDrawn) {
    class Boxed : public UIWindow {
    public:
        void OnDraw() override { FillBox(0, 0, 10, 10, kRed); }
        bool GetTransBoxInfo(UIScreenBox& box) const override {
            // The box is in screen coordinates, therefore it starts from `m_x` and `m_y`. Its
            // colour is black with alpha 0x80, which halves the brightness behind it.
            box = {m_x + 20, m_y, 10, 10, 0x80000000};
            return true;
        }
    };
    UIScreen screen;
    auto* window = Open<Boxed>(100, 100, 40, 40);
    screen.RunFrame();
    EXPECT_EQ(screen.Pixel(window, 5, 5), 0xff0000u);
    EXPECT_EQ(screen.Pixel(window, 15, 15), UIScreen::kBackground);
    // The shift halves all three channels at once. The mask removes the bit that falls from one
    // channel into the next: 0x010000 >> 1 is 0x008000 and becomes 0.
    EXPECT_TRUE(AreColorsSimilar(screen.Pixel(window, 25, 5), UIScreen::kBackground >> 1 & 0x7f7f7f, 3));
    window->SetBlitColor(0x80ffffff);
    screen.RunFrame();
    // In the red channel, about 0x80 comes from the red box and the rest, 0x18, from the
    // background.
    EXPECT_TRUE(AreColorsSimilar(screen.Pixel(window, 5, 5), 0x982838, 4))
        << "the window is half transparent";
}

TEST(Windows, KeepTheirClicksFromTheWorld) {
    UIScreen screen;
    UIWindow* const window = Open(0, 0, 50, 50);
    Open(100, 0, 50, 50)->isInputTransparent = true;
    screen.MoveMouseTo(20, 20);
    EXPECT_EQ(screen.GetCursorOver(), CursorOver::Window);
    screen.MoveMouseTo(120, 20);
    EXPECT_EQ(screen.GetCursorOver(), CursorOver::ClearWindow);
    screen.MoveMouseTo(300, 300);
    EXPECT_EQ(screen.GetCursorOver(), CursorOver::World);
    screen.MoveMouseTo(20, 20);
    screen.PressMouseButton();
    screen.MoveMouseTo(300, 300);
    EXPECT_EQ(screen.GetCursorOver(), CursorOver::Window)
        << "a mouse button that was pressed in a window doesn't reach the world";
    screen.ReleaseMouseButton();
    screen.RunFrame();
    EXPECT_EQ(screen.GetCursorOver(), CursorOver::World);
    screen.MoveMouseTo(20, 20);
    screen.PressMouseButton();
    g_windowMgr.PostDelete(window);
    screen.RunFrame();
    EXPECT_EQ(screen.GetCursorOver(), CursorOver::Window)
        << "closing the window doesn't pass the click to the world";
    screen.ReleaseMouseButton();
    screen.RunFrame();
    EXPECT_EQ(screen.GetCursorOver(), CursorOver::World);
}

// A player who quickly clicks on an actor several times mustn't answer a window that opens meanwhile.
TEST(Windows, IgnoreQuickClicksMeantForTheWorld) {
    UIScreen screen;
    const auto click = [&] {
        screen.PressMouseButton();
        screen.ReleaseMouseButton();
    };
    screen.MoveMouseTo(150, 150);
    click();
    // Marks the press just made as one on an actor, so it has to follow the click.
    g_windowMgr.Presses().SetWorldTarget(7);
    auto* const window = Open<PlainWnd>(100, 100, 100, 100);
    // The four clicks take 800 in all, more than the pause of 500 that is enough below. So the
    // time since the previous click counts, not the time since the window opened.
    for (int i = 0; i < 4; ++i) {
        screen.Wait(200);
        click();
        EXPECT_EQ(window->TakeEvents(), "");
    }
    screen.Wait(500);
    click();
    EXPECT_EQ(window->TakeEvents(), "press; release; ");
    window->SetShow(false);
    screen.PressMouseButton();
    EXPECT_EQ(screen.GetCursorOver(), CursorOver::Window)
        << "the second click of a double click doesn't reach the world";
    screen.ReleaseMouseButton();
    screen.Wait(500);
    screen.PressMouseButton();
    EXPECT_EQ(screen.GetCursorOver(), CursorOver::World);
}

TEST(Windows, SendMouseEventsToInnermostChild) {
    UIScreen screen;
    auto* parent = Open<FrameWnd>(100, 100, 100, 100);
    auto* child = parent->NewChild<PlainWnd>(10, 10, 50, 50);
    auto* inner = child->NewChild<PlainWnd>(5, 5, 10, 10);
    // The inner window starts at 100 + 10 + 5 = 115, so this point is 2 pixels inside it.
    screen.Click(117, 117);
    EXPECT_EQ(inner->TakeEvents(), "press; release; ");
    screen.DoubleClick(child, 30, 30);
    EXPECT_EQ(child->TakeEvents(), "press; release; press; double; release; ");
    screen.Click(child, 30, 30);
    // This is 5 pixels below the previous click, which was at 140, 140.
    screen.MoveMouseTo(140, 145);
    screen.PressMouseButton();
    screen.ReleaseMouseButton();
    EXPECT_EQ(child->TakeEvents(), "press; release; press; release; ")
        << "clicks at different positions aren't a double click";
    screen.RightClick(child, 30, 30);
    // One step of the wheel is 120, so -2 steps arrive as -240.
    screen.TurnWheel(-2);
    EXPECT_EQ(child->TakeEvents(), "right press; right release; wheel -240; ");
    EXPECT_TRUE(g_windowMgr.Mouse().IsWheelUsed());
    screen.MoveMouseTo(300, 300);
    EXPECT_EQ(child->TakeEvents(), "leave; ");

    // A window gets the release of a button only if it got the press. If two buttons are pressed, only the
    // first one counts.
    using platform::MouseButton;
    for (const auto button : {MouseButton::Left, MouseButton::Right}) {
        screen.MoveMouseTo(300, 300);
        screen.PressMouseButton(button);
        screen.MoveMouseTo(140, 140);
        screen.ReleaseMouseButton(button);
        EXPECT_EQ(child->TakeEvents(), "");
        screen.PressMouseButton(button);
        screen.MoveMouseTo(300, 300);
        screen.ReleaseMouseButton(button);
        // Empties the notes, so that the second round starts without the events of the first.
        child->TakeEvents();
    }
    screen.MoveMouseTo(140, 140);
    screen.PressMouseButton();
    screen.PressMouseButton(MouseButton::Right);
    screen.ReleaseMouseButton(MouseButton::Right);
    screen.ReleaseMouseButton();
    EXPECT_EQ(child->TakeEvents(), "press; release; ");

    // A control that captures the mouse gets all its events, wherever the cursor is.
    g_windowMgr.Mouse().SetCapture(child);
    screen.Click(400, 300);
    EXPECT_EQ(child->TakeEvents(), "press; release; ");
    g_windowMgr.Mouse().SetCapture(nullptr);
    // A part of a control that is outside its parent can't be clicked.
    child->Move(-60, 10);
    screen.RunFrame();
    child->TakeEvents();
    // The child now covers 40 to 89 horizontally, but its parent starts at 100. The point is in
    // the child's area and still must not reach it.
    screen.Click(70, 130);
    EXPECT_EQ(child->TakeEvents(), "");
    EXPECT_EQ(parent->TakeEvents(), "");
}

TEST(Windows, MayBeClosedByAnyHandler) {
    UIScreen screen;
    const auto closeAll = [] { g_windowMgr.RemoveAllWindows(); };
    for (const char* moment : {"press", "release", "double", "right press", "right release", "wheel -120",
                               "leave", "focus", "no focus", "destroy"}) {
        auto* other = Open(300, 300, 50, 50);
        other->canGetFocus = true;
        auto* window = Open<FrameWnd>(100, 100, 100, 100);
        auto* child = window->NewChild<PlainWnd>(10, 10, 50, 50);
        child->canGetFocus = true;
        int closed = 0;
        child->onNote = [&](const std::string& note) {
            if (note != moment) return;
            ++closed;
            // The handler removes its own control, then the window, then everything, so the later
            // calls meet windows that are already being removed.
            window->DeleteChild(child);
            g_windowMgr.PostDelete(window);
            closeAll();
        };
        screen.DoubleClick(child, 10, 10);
        // An earlier step may have closed the window, so each step first asks `IsAlive` before it
        // uses the pointers again.
        if (g_windowMgr.IsAlive(window)) screen.RightClick(child, 10, 10);
        if (g_windowMgr.IsAlive(window)) screen.TurnWheel(-1);
        // The click on the other window takes the cursor and the focus away from the child, which
        // causes "leave" and "no focus".
        if (g_windowMgr.IsAlive(window)) screen.Click(310, 310);
        if (g_windowMgr.IsAlive(window)) g_windowMgr.PostDelete(window);
        screen.RunFrame();
        // Without this check, a moment that didn't occur would pass unnoticed.
        EXPECT_GE(closed, 1) << moment;
        EXPECT_EQ(g_windowMgr.Mouse().GetHovered(), nullptr) << moment;
        closeAll();
        EXPECT_EQ(g_windowMgr.Focus().GetHolder(), nullptr) << moment;
    }
}

TEST(Windows, ClearReferencesWhenTheyClose) {
    UIScreen screen;
    auto* window = Open<FrameWnd>(100, 100, 100, 100);
    const UIRef<FrameWnd> kept = window;
    const UIRef<> child = window->NewChild<PlainWnd>(10, 10, 50, 50);
    ASSERT_EQ(kept, window);
    ASSERT_NE(child, nullptr);
    g_windowMgr.PostDelete(window);
    // `PostDelete` itself clears the references; no frame has run since.
    EXPECT_EQ(kept, nullptr);
    EXPECT_EQ(child, nullptr);
    // `kept` is null now, and this call has to accept that.
    g_windowMgr.PostDelete(kept);
}

TEST(Windows, MayBeClosedWhileTheirMessageBoxIsOpen) {
    UIScreen screen;
    auto* window = Open<FrameWnd>(100, 100, 100, 100);
    auto* child = window->NewChild<PlainWnd>(10, 10, 50, 50);
    screen.whileModal = [&, frames = 0]() mutable {
        // `RemoveAllWindowsExceptChat` is called when the map changes. It closes the message box, too.
        if (++frames == 1) g_windowMgr.RemoveAllWindowsExceptChat();
    };
    int answer = 0;
    child->onNote = [&](const std::string& note) {
        // The map change happens inside this call, so the window is removed while its child's
        // press handler is still running. The child may be freed only after the handler has
        // returned.
        if (note == "press") answer = g_windowMgr.ErrorMsg("Really?", kBoxYesNo);
        // The control must still exist.
        if (note == "press") child->Resize(20, 20);
    };
    screen.Click(child, 10, 10);
    EXPECT_EQ(answer, kIdCancel);
    EXPECT_FALSE(g_windowMgr.IsModalOpen());
    EXPECT_TRUE(g_windowMgr.Windows().empty());
}

// Most players have several windows open all the time. A window that doesn't change mustn't be redrawn or
// sent to the graphics card again, because that would slow down every frame.
TEST(Windows, AreRedrawnAndUploadedOnlyAfterChange) {
    UIScreen screen;
    std::vector<FrameWnd*> windows;
    for (int i = 0; i < 20; ++i) {
        windows.push_back(Open<FrameWnd>(i * 20, i * 10, 200, 150, Rgb(255 - i, 0, 0)));
        windows.back()->NewChild<PlainWnd>(10, 10, 50, 20);
    }
    // The first frame draws and uploads the new windows, so the counts are taken after it.
    screen.RunFrame();
    const auto draws = [&] {
        int count = 0;
        for (const FrameWnd* window : windows) count += window->draws;
        return count;
    };
    const int drawn = draws(), sent = g_3dDevice.GetGraphics()->GetUploadCount();
    for (int i = 0; i < 10; ++i) screen.MoveMouseTo(100 + i, 100);
    // A new position doesn't change what the window shows, so it must cause neither a drawing nor
    // an upload.
    windows[3]->Move(5, 5);
    screen.RunFrame();
    EXPECT_EQ(draws(), drawn);
    EXPECT_EQ(g_3dDevice.GetGraphics()->GetUploadCount(), sent);
    // One invalid window costs exactly one drawing and one upload; the other 19 stay as they are.
    windows[7]->Invalidate();
    screen.RunFrame();
    EXPECT_EQ(draws(), drawn + 1);
    EXPECT_EQ(g_3dDevice.GetGraphics()->GetUploadCount(), sent + 1);
}
