/*
 * Checks how mouse events become button states, positions and wheel values that last for one
 * frame, and how the frame timer divides time into ticks. Events are queued with `OnEvent`, and
 * nothing is visible until `Poll` takes them over, so the tests alternate between the two. Time
 * comes from a test clock that moves only when a test changes it. The timer test shares this
 * fixture because it needs the same clock.
 */
#include "render/mouse.h"

#include <gtest/gtest.h>

#include "platform/window.h"
#include "render/frame_timer.h"
#include "tests/support/test_clock.h"

namespace {

class MouseTest : public testing::Test {
protected:
    // Fills in all values of the event, whatever its type. The event gets the current test time,
    // so the clock must be set before the call.
    void Send(platform::Event::Type type, platform::MouseButton button = platform::MouseButton::Left) {
        platform::Event event;
        event.type = type;
        event.button = button;
        event.x = 12;
        event.y = 34;
        event.delta = 120;
        event.time = m_clock.now;
        m_mouse.OnEvent(event);
    }
    int PollLeftButton() {
        m_mouse.Poll();
        return m_mouse.Left();
    }

    static constexpr auto kDown = platform::Event::Type::MouseDown;
    static constexpr auto kUp = platform::Event::Type::MouseUp;
    // In milliseconds. The clock starts close to 0, where the first press could be mistaken for a double
    // click.
    TestClock m_clock{100};
    CMouse m_mouse;
};

}  // namespace

TEST_F(MouseTest, DistinguishesPressHoldAndDoubleClick) {
    std::vector<int> states;
    // Runs one frame: sets the clock, queues at most one event and records the state after the
    // poll. Without an event, it shows how a state develops by itself, such as from pressed to
    // held.
    const auto at = [&](std::uint32_t time, std::optional<platform::Event::Type> type = {}) {
        m_clock.now = time;
        if (type) Send(*type);
        states.push_back(PollLeftButton());
    };
    at(100, kDown), at(116), at(132, kUp), at(148);
    at(400, kDown), at(416, kUp);              // A double click: within half a second of the first press.
    at(600, kDown), at(616, kUp);              // The third press is a new click.
    // The gap is exactly 500 ms, so the limit itself no longer counts as a double click.
    at(1100, kDown), at(1116, kUp), at(1132);  // No double click: half a second after the third press.
    // 0 is up, 1 pressed, 2 held, 3 released and 4 pressed again, as a double click.
    EXPECT_EQ(states, (std::vector{1, 2, 3, 0, 4, 3, 1, 3, 1, 3, 0}));
    EXPECT_EQ(m_mouse.X(), 12);
    EXPECT_EQ(m_mouse.Y(), 34);
}

// Each frame handles one press or release. Only the time between the presses counts, not the time of the
// frames.
TEST_F(MouseTest, DoubleClickDependsOnTheTimeOfThePresses) {
    struct Case {
        std::uint32_t betweenPresses, picture;
        CMouse::ButtonState second;
    };
    // In the first case, the presses are 200 ms apart but are polled 800 ms apart, and it is still
    // a double click. In the second, they are 900 ms apart but are polled within 2 ms, and they
    // stay single clicks.
    for (const auto& [betweenPresses, picture, second] :
         {Case{200, 400, CMouse::kPressedAgain}, Case{900, 1, CMouse::kPressed}}) {
        m_mouse.Init();
        const std::uint32_t first = m_clock.now;
        for (const std::uint32_t time : {first, first + betweenPresses}) {
            platform::Event event;
            event.time = time;
            // The release comes first, so that the second press finds the button up. A button that
            // is still held can't be pressed again.
            for (const auto type : {kUp, kDown}) {
                event.type = type;
                m_mouse.OnEvent(event);
                m_mouse.Poll();
                m_clock.now += picture;
            }
        }
        EXPECT_EQ(m_mouse.Left(), second) << betweenPresses;
    }
}

TEST_F(MouseTest, DragContinuesOutsideTheWindow) {
    const auto at = [&](platform::Event::Type type, int x, bool isOutside) {
        platform::Event event;
        event.type = type;
        event.x = x;
        event.isOutside = isOutside;
        m_mouse.OnEvent(event);
        m_mouse.Poll();
        return m_mouse.X();
    };
    // While no button is held, a pointer outside the window is reported at -100 instead of its
    // real position.
    EXPECT_EQ(at(platform::Event::Type::MouseMove, -7, true), -100);
    EXPECT_EQ(at(kDown, 5, false), 5);
    EXPECT_EQ(at(platform::Event::Type::MouseMove, -7, true), -7);
    // The position of the release still counts. Otherwise a dragged slider would jump back.
    EXPECT_EQ(at(kUp, -8, true), -8);
    // The pointer already counts as outside, although `X` still returns the place of the release.
    // Only the next event moves it to -100.
    EXPECT_TRUE(m_mouse.IsOutside());
    EXPECT_EQ(at(platform::Event::Type::MouseMove, -8, true), -100);
    EXPECT_EQ(at(platform::Event::Type::MouseMove, 9, false), 9);
    // Leaving the window is enough. The position and `isOutside` of this event don't matter.
    EXPECT_EQ(at(platform::Event::Type::MouseLeave, 0, false), -100);
}

TEST_F(MouseTest, KeepsClicksWithinOneFrame) {
    Send(kDown, platform::MouseButton::Right);
    Send(kUp, platform::MouseButton::Right);
    m_mouse.Poll();
    // Both events came before the poll, but the press is reported first and the release one frame
    // later. Otherwise a quick click would be lost.
    EXPECT_EQ(m_mouse.Right(), CMouse::kPressed);
    EXPECT_EQ(m_mouse.Left(), CMouse::kUp);
    m_mouse.Poll();
    EXPECT_EQ(m_mouse.Right(), CMouse::kReleased);
}

TEST_F(MouseTest, ButtonStaysHeldWithoutFocus) {
    Send(kDown);
    EXPECT_EQ(PollLeftButton(), CMouse::kPressed);
    m_mouse.SetAcquired(false);
    EXPECT_EQ(PollLeftButton(), CMouse::kHeld);
    // No release is ever sent here. The button stays held while the focus is away, and getting the
    // focus back ends the press at the next poll.
    m_mouse.SetAcquired(true);
    EXPECT_EQ(PollLeftButton(), CMouse::kReleased);
}

TEST_F(MouseTest, HeldButtonIsntPressedAgain) {
    Send(kDown);
    PollLeftButton();
    // Hides the press from whoever asks next in this frame. The button is still down, so the next
    // poll must report it as held, or one press would count twice.
    m_mouse.ClearButtons();
    EXPECT_EQ(m_mouse.Left(), CMouse::kUp);
    EXPECT_EQ(PollLeftButton(), CMouse::kHeld);
}

TEST_F(MouseTest, WheelValueLastsOneFrame) {
    Send(platform::Event::Type::Wheel);
    Send(platform::Event::Type::Wheel);
    m_mouse.Poll();
    // Both events have a delta of 120, and the poll adds them up.
    EXPECT_EQ(m_mouse.Wheel(), 240);
    m_mouse.Poll();
    EXPECT_EQ(m_mouse.Wheel(), 0);
}

TEST_F(MouseTest, FrameTimerCarriesTheRemainderOver) {
    // A tick lasts 16 ms, which is 1000 / 60 without the fraction. The times below are counted
    // from this call.
    StartFrameTimer(60);
    m_clock.now += 50;
    EXPECT_EQ(GetFrameTicks(), 4) << "50 ms are three whole ticks and a part of the fourth";
    EXPECT_NEAR(GetFrameTiming().progress, 50 / 64.0f, 0.001f);
    m_clock.now += 14;
    EXPECT_EQ(GetFrameTicks(), 0);
    EXPECT_EQ(GetFrameTiming().progress, 1);
    {
        // Each scope stands for one tick and sets the clock to its start: 64 ms for this one and
        // 80 ms for the next, although only 65 ms have passed.
        const TickClockScope clock;
        m_clock.now += 1;
        EXPECT_EQ(GetFrameTicks(), 1);
        EXPECT_EQ(timeGetTime(), m_clock.now - 1) << "the clock stands still during the tick";
    }
    {
        const TickClockScope clock;
        EXPECT_EQ(timeGetTime(), m_clock.now + 15);
    }
    // Now 79 ms have passed, but 80 was already returned. The clock waits there until the real
    // time overtakes it.
    m_clock.now += 14;
    EXPECT_EQ(timeGetTime(), m_clock.now + 1) << "the clock never runs back";
    m_clock.now += 2;
    EXPECT_EQ(timeGetTime(), m_clock.now);
    // Uses up the tick that is due at 81 ms, so that it can't affect the next counts.
    GetFrameTicks();
    g_fixedStep = false;
    // With a fixed step, 160 ms would be ten ticks. Without it, a frame runs one tick, however
    // long it took.
    m_clock.now += 160;
    EXPECT_EQ(GetFrameTicks(), 1);
    EXPECT_EQ(GetFrameTicks(), 0) << "a second frame at the same time runs no tick";
    // The time that passed without the fixed step must not be made up for afterwards.
    g_fixedStep = true;
    EXPECT_EQ(GetFrameTicks(), 0);
    m_clock.now += 160;
    // Drops the ten ticks that are due by now.
    ResetFrameTimer();
    EXPECT_EQ(GetFrameTicks(), 0);
    ResetFrameTimer();  // Other tests expect this state.
}
