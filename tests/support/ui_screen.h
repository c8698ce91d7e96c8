// A screen with windows. Tests click, type and drag as a player does, and check what is drawn.
//
//     UIScreen screen;
//     UIWindow* wnd = g_windowMgr.MakeWindow(kEquipWnd);
//     screen.Click(kEquipWnd, kIdClose);             // Clicks the control with this id.
//     screen.Click(wnd, 10, 5);                      // Clicks a point in the window, in pixels.
//     screen.ReadTexts(wnd);                         // Returns the texts that the window shows.
//     EXPECT_TRUE(screen.HasRequested(kModeQuit));   // Returns whether a window has sent this request.
//     screen.SaveScreenshot("equip");                // Saves an image in the folder $PICTURES, if it is set.
#pragma once

#include <gtest/gtest.h>

#include <algorithm>
#include <deque>
#include <functional>
#include <string>
#include <vector>

#include "render/texts/msg_strings.h"
#include "shell/mode_mgr.h"
#include "tests/support/fresh_session.h"
#include "tests/support/input.h"
#include "tests/support/offscreen_window.h"
#include "tests/support/request_text.h"
#include "tests/support/test_clock.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"

// Creates a client folder, and resets the session, the windows and the texts to those of the Korean edition,
// which is the default. Missing bitmaps are replaced by plain ones. A simple mode replaces the login or the
// game, and records the requests that the windows send to it. Every action ends with a frame of 16 ms. Apart
// from that, time stands still.
class UIScreen {
public:
    static constexpr std::uint32_t kBackground = 0x305070;

    explicit UIScreen(int width = 640, int height = 480, CModeMgr::Type mode = CModeMgr::kGame);
    ~UIScreen();

    // --- Time

    void RunFrame();
    void Wait(std::uint32_t milliseconds);
    // Returns what `ProcessInput` found under the cursor in the last frame.
    CursorOver GetCursorOver() const { return m_input; }
    // If set, `RunFrame` calls this function, which runs a frame of the real game or login. Otherwise
    // `RunFrame` processes only the windows.
    std::function<void()> runModeFrame;

    // --- The mouse. Positions are pixels of the screen or of the window that is passed.

    void MoveMouseTo(int x, int y);
    void PressMouseButton(platform::MouseButton button = platform::MouseButton::Left);
    void ReleaseMouseButton(platform::MouseButton button = platform::MouseButton::Left);
    void Click(int x, int y, platform::MouseButton button = platform::MouseButton::Left);
    void Click(const UIWindow* window, int x, int y,
               platform::MouseButton button = platform::MouseButton::Left);
    void Click(const UIWindow* window) { Click(window, window->Width() / 2, window->Height() / 2); }
    // Returns the n-th visible control with this id in an open window, at any depth, or null if there is
    // none.
    static UIWindow* FindControl(int windowId, int id, int n = 0);
    void Click(WindowId windowId, int id, int n = 0);
    void RightClick(const UIWindow* window, int x, int y);
    void DoubleClick(const UIWindow* window, int x, int y);
    void Drag(int fromX, int fromY, int toX, int toY);
    void TurnWheel(int notches);  // Positive notches turn the wheel away from the player.

    // --- The keyboard

    void PressKey(int key);
    void KeyDown(int key) { input::SendKeyEvent(m_offscreen.Window(), platform::Event::Type::KeyDown, key); }
    void KeyUp(int key) { input::SendKeyEvent(m_offscreen.Window(), platform::Event::Type::KeyUp, key); }
    // Presses a key while the modifier is held. If `times` is above 1, the key repeats as if it were held,
    // too.
    void PressKeyWith(int modifier, int key, int times = 1);
    // The text is in the code page of the country's edition of the game (`g_codePage`).
    void Type(const std::string& text);
    // Shows uncommitted text of an input method. The text is in the same code page as for `Type`.
    void Compose(const std::string& text, int cursor);

    // --- Message boxes. A modal box is answered in the frame after it has opened: with the next id in
    // `answers`, or as if the player pressed Enter if there is none.

    std::deque<int> answers;
    const std::vector<std::string>& GetMessageBoxTexts() const { return m_boxes; }
    // If set, this is called in every frame while a modal box is open. The box is then not answered
    // automatically.
    std::function<void()> whileModal;

    // --- Requests of the windows to the mode

    std::vector<RequestCall> requests;
    std::function<void(RequestCall&)> onRequest;  // If set, this answers the requests.
    template <typename Result, typename... Args>
    bool HasRequested(Request<Result, Args...> request) const {
        return FindLastRequest(request) != nullptr;
    }
    // Returns the arguments of the last request of this kind, or null if there was none.
    template <typename Result, typename... Args>
    const std::tuple<Args...>* FindLastRequest(Request<Result, Args...> request) const {
        const auto post = std::find_if(requests.rbegin(), requests.rend(),
                                       [&](const RequestCall& call) { return call.Is(request); });
        return post == requests.rend() ? nullptr : &post->ArgsOf(request);
    }
    // Returns all requests since the last call except `kModeEndDrag`, as "19(4,2) 27(3) ". Each request is
    // described by its number and its arguments. `DescribeRequest` returns the expected text.
    std::string TakeRequests();

    // --- The pixels and texts of the last frame

    std::uint32_t Pixel(int x, int y) { return m_offscreen.Pixel(x, y); }  // As 0xRRGGBB.
    std::uint32_t Pixel(const UIWindow* window, int x, int y);
    // Returns all texts that a window and its controls draw. A text that is drawn at two positions is
    // returned twice, but one with a shadow only once.
    std::vector<std::string> ReadTexts(UIWindow* window);
    // Returns all pixels, row by row from the top.
    std::vector<std::uint32_t> ReadPixels() { return m_offscreen.ReadPixels(); }
    // Returns whether the screen looks the same after all windows are redrawn. If not, a window hasn't
    // redrawn itself after a change.
    bool IsUpToDate();
    void SaveScreenshot(const std::string& name);

    TempClientFolder& Folder() { return m_folder; }
    void RunLua(std::string_view script) { RunSessionLua(m_folder, script); }

private:
    class Mode;

    struct DrawnText {
        const UIWindow* window;
        int x, y;
        std::string text;
    };

    static UIWindow* FindControl(const UIWindow& window, int id, int& n);

    static UIScreen*& Current();

    static void Draw();

    void Pump();

    void AnswerMessageBox();

    TempClientFolder m_folder;
    OffscreenWindow m_offscreen;
    TestClock m_clock{100000};
    int m_x = 0, m_y = 0;
    CursorOver m_input{};
    std::vector<std::string> m_boxes;
    const UIWindow* m_textsOf = nullptr;
    std::vector<DrawnText> m_texts;
};
