// Which windows react to quick series of clicks. For clicks in the world see
// `tests/gamemode/world_input_test.cpp` and `tests/end_to_end/clicks_test.cpp`.
#include <gtest/gtest.h>

#include "render/mouse.h"
#include "tests/support/ui_screen.h"
#include "tests/ui/test_windows.h"
#include "ui/focus.h"
#include "ui/window_types.h"

namespace {
constexpr WndInfoRow kLayout{.name = "QUESTIONWNDINFO", .x = Fixed(200), .y = Fixed(200), .w = 280, .h = 120};
constexpr UIWindowRow kQuestion[] = {
    {.id = kStatusWnd, .make = MakeUI<FrameWnd>, .layout = &kLayout, .layer = UILayer::Questions}};
}  // namespace

// Mouse events have timestamps of their own, and wait in a queue while a frame is drawn. So slow frames
// mustn't change what counts as a double click.
TEST(Presses, CountAsDoubleClickByEventTime) {
    using Type = platform::Event::Type;
    for (const std::uint32_t picture : {16, 300, 700}) {
        UIScreen screen;
        auto* const window = Open<PlainWnd>(100, 100, 100, 100);
        std::uint32_t time = 5;
        for (const Type type : {Type::MouseDown, Type::MouseUp, Type::MouseDown, Type::MouseUp}) {
            platform::Event event;
            event.type = type;
            event.x = event.y = 150;
            event.time = time += 100;
            g_mouse.OnEvent(event);
            screen.Wait(picture);
        }
        EXPECT_EQ(window->TakeEvents(), "press; release; press; double; release; ") << picture;
    }
}

// A new question opens beside the cursor, because the player's next click isn't meant for it. When it is
// opened again later, it has its usual position.
TEST(Presses, MissQuestionThatHasJustOpened) {
    constexpr struct {
        int cursorX, cursorY;
        int x;
    } kCases[] = {{100, 250, 200}, {193, 250, 201}, {300, 250, 308}, {400, 327, 112}, {400, 328, 200}};
    UIScreen screen;
    g_windowMgr.RegisterWindows(kQuestion);
    for (const auto& [cursorX, cursorY, x] : kCases) {
        screen.MoveMouseTo(cursorX, cursorY);
        const UIFocus::ServerActionScope byServer;
        const UIWindow* const question = g_windowMgr.MakeWindow(kStatusWnd);
        EXPECT_EQ(std::pair(question->X(), question->Y()), std::pair(x, 200)) << cursorX << " " << cursorY;
        g_windowMgr.CloseWindow(kStatusWnd);
    }
}

// While the player clicks on a question quickly, the answer may open another window at the same position. The
// remaining clicks mustn't reach that window. For example, it may be a trade with a cancel button there.
TEST(Presses, DontReachWindowOpenedByAnswer) {
    UIScreen screen;
    g_windowMgr.RegisterWindows(kQuestion);
    screen.MoveMouseTo(10, 10);
    g_windowMgr.MakeWindow(kStatusWnd);
    screen.Wait(500);
    screen.MoveMouseTo(300, 250);
    const auto press = [&] {
        screen.PressMouseButton();
        screen.ReleaseMouseButton();
    };
    press();
    g_windowMgr.CloseWindow(kStatusWnd);
    auto* const opened = Open<PlainWnd>(200, 200, 280, 120);
    for (int i = 0; i < 4; ++i) {
        press();
        screen.Wait(100);
    }
    EXPECT_EQ(opened->TakeEvents(), "");
    press();
    EXPECT_EQ(opened->TakeEvents(), "press; release; ");
}
