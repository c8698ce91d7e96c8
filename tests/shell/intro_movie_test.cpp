/*
 * Plays a small generated movie in an offscreen window and counts the frames until
 * CIntroMovie::Play returns. The fixture installs a message pump that leads each frame to OnFrame,
 * which moves the clock, runs the test's own action and hands the window's events to the movie.
 * Tests put their checks or input into m_atFrame and compare the number of frames. A movie must be
 * written to the client folder before Play, which otherwise returns after no frames.
 */
#include "shell/intro_movie.h"

#include <gtest/gtest.h>

#include "platform/files.h"
#include "platform/settings.h"
#include "platform/window.h"
#include "shell/client_info.h"
#include "shell/mode_mgr.h"
#include "tests/support/client_folder.h"
#include "tests/support/input.h"
#include "tests/support/offscreen_window.h"
#include "tests/support/small_movie.h"
#include "tests/support/test_clock.h"

namespace {

constexpr std::uint32_t kOrange = 0xff8000;

// The window has 80 x 80 pixels, so there is room above and below the movie.
class IntroMovie : public testing::Test {
protected:
    IntroMovie() {
        s_test = this;
        platform::UserSettings().RemoveKey(g_clientInfo.registryKey);
        SetMessagePump([] { s_test->OnFrame(); });
    }
    ~IntroMovie() override {
        // The pump is removed first, because it uses the clock, the window and m_atFrame, which
        // are destroyed after this body.
        SetMessagePump(nullptr);
        g_quitRequested = false;
    }

    int Play(bool skipsSeen = false) {  // Plays the movie and returns how many frames it took.
        m_frames = 0;
        CIntroMovie::Play(skipsSeen);
        return m_frames;
    }
    void Write(const std::string& bytes) { platform::WriteWholeFile("openning.bik", bytes); }

    std::function<void()> m_atFrame = [] {};
    int m_frames = 0;
    TempClientFolder m_folder;
    OffscreenWindow m_offscreen{80, 80};

private:
    void OnFrame() {
        // The clock moves only here, by 50 ms a frame. The five movie frames of the tests take ten
        // such steps, so a movie that isn't skipped gives 10.
        TestClock::now += 50;
        ++m_frames;
        // The action runs before the events are polled, so input that it sends in frame 3 is
        // handled in frame 3 and a skipped movie returns 3.
        m_atFrame();
        for (platform::Event event; m_offscreen.Window().Poll(event);) {
            // The movie gets each event first. A close event that it doesn't take as its own asks
            // the whole program to quit.
            if (!CIntroMovie::OnEvent(event) && event.type == platform::Event::Type::Close)
                g_quitRequested = true;
        }
    }

    static inline IntroMovie* s_test = nullptr;
    TestClock m_clock{1000};
};

}  // namespace

TEST_F(IntroMovie, KeepsItsProportions) {
    EXPECT_FALSE(CIntroMovie::Exists());
    EXPECT_EQ(Play(), 0);
    Write(SmallMovie{std::vector(5, kOrange)}.Write());
    EXPECT_TRUE(CIntroMovie::Exists());
    // The movie fills the width of 80 pixels but only rows 20 to 59, a height of 40. Rows 19 and
    // 60 are the nearest black ones, so a shift or stretch by one row fails.
    m_atFrame = [this] {
        if (m_frames != 3) return;
        EXPECT_EQ(m_offscreen.Pixel(40, 19), 0u);
        for (const int y : {20, 40, 59}) EXPECT_EQ(m_offscreen.Pixel(79, y), kOrange) << y;
        EXPECT_EQ(m_offscreen.Pixel(40, 60), 0u);
    };
    EXPECT_EQ(Play(true), 10);
    EXPECT_EQ(Play(true), 0) << "at the start, the movie plays only once";
    EXPECT_EQ(Play(), 10) << "the player can watch the movie again";
    EXPECT_EQ(m_offscreen.Pixel(40, 40), 0u) << "the last frame of the movie is cleared";
}

TEST_F(IntroMovie, CanBeSkipped) {
    Write(SmallMovie{std::vector(5, kOrange)}.Write());
    platform::Window& window = m_offscreen.Window();
    const auto playWith = [&](const std::function<void()>& act) {
        // The lambda refers to act, which lives only as long as this call. That is enough, because
        // Play returns before playWith does.
        m_atFrame = [&] {
            if (m_frames == 3) act();
        };
        return Play();
    };
    for (const int key : {platform::kKeyEscape, platform::kKeyEnter, platform::kKeySpace})
        EXPECT_EQ(playWith([&] { input::PressKey(window, key); }), 3) << key;
    EXPECT_EQ(playWith([&] { input::PressKey(window, 'A'); }), 10);
    // Only the press is sent, with no release, unlike the Enter key in the loop above.
    EXPECT_EQ(
        playWith([&] { input::SendKeyEvent(window, platform::Event::Type::KeyDown, platform::kKeyEnter); }),
        10)
        << "a key that is still held doesn't skip the movie";
    EXPECT_EQ(playWith([&] {
                  input::SendMouseEvent(window, platform::Event::Type::MouseDown, 5, 5);
                  input::SendMouseEvent(window, platform::Event::Type::MouseUp, 5, 5);
              }),
              3);
    EXPECT_EQ(playWith([&] {
                  platform::Event close;
                  close.type = platform::Event::Type::Close;
                  window.Push(close);
              }),
              3);
    EXPECT_TRUE(g_quitRequested);
}

TEST_F(IntroMovie, ReportsADamagedFile) {
    Write("no movie");
    testing::internal::CaptureStderr();
    EXPECT_EQ(Play(true), 0);
    EXPECT_EQ(testing::internal::GetCapturedStderr(), "The movie openning.bik can't be played.\n");
}
