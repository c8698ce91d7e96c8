// A screen with windows on it. Tests click, type and drag as a player does and read the picture.
//
//     UIScreen screen;
//     UIWindow* wnd = g_windowMgr.MakeWindow(kEquipWnd);
//     screen.Click(kEquipWnd, kIdClose);       // the control of that id
//     screen.Click(wnd, 10, 5);                // in the window's own pixels
//     screen.ReadTexts(wnd);                       // what can be read in it
//     EXPECT_TRUE(screen.HasRequested(kModeQuit));   // what the windows told the mode
//     screen.SaveScreenshot("equip");                    // a picture to look at, where PICTURES names a
//     folder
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

// A client folder and a session of its own, the default service with its texts, pictures for every name, and
// a mode that keeps what is posted to it. Every action ends with a frame of 16 ms; time moves by frames only.
class UIScreen {
public:
    static constexpr std::uint32_t kBackground = 0x305070;

    explicit UIScreen(int width = 640, int height = 480, CModeMgr::Type mode = CModeMgr::kGame);
    ~UIScreen();

    // --- Time

    void RunFrame();
    void Wait(std::uint32_t milliseconds);
    CursorOver GetCursorOver() const { return m_input; }  // what `ProcessInput` answered
    std::function<void()> runModeFrame;  // of a whole mode, in place of one of the windows alone

    // --- The mouse, in pixels of the screen, or of a window's own

    void MoveTo(int x, int y);
    void Press(platform::MouseButton button = platform::MouseButton::Left);
    void Release(platform::MouseButton button = platform::MouseButton::Left);
    void Click(int x, int y, platform::MouseButton button = platform::MouseButton::Left);
    void Click(const UIWindow* window, int x, int y,
               platform::MouseButton button = platform::MouseButton::Left);
    void Click(const UIWindow* window) { Click(window, window->Width() / 2, window->Height() / 2); }
    // The n-th control of that id, in any depth, that the player sees in an open window; null: none.
    static UIWindow* FindControl(int windowId, int id, int n = 0);
    void Click(WindowId windowId, int id, int n = 0);
    void RightClick(const UIWindow* window, int x, int y);
    void DoubleClick(const UIWindow* window, int x, int y);
    void Drag(int fromX, int fromY, int toX, int toY);
    void TurnWheel(int notches);  // above 0 away from the player

    // --- The keyboard

    void PressKey(int key);
    void KeyDown(int key) { input::SendKeyEvent(m_offscreen.Window(), platform::Event::Type::KeyDown, key); }
    void KeyUp(int key) { input::SendKeyEvent(m_offscreen.Window(), platform::Event::Type::KeyUp, key); }
    void PressKeyWith(int modifier, int key, int times = 1);  // more than once: it is held
    void Type(const std::string& text);                       // in the service's code page
    void Compose(const std::string& text, int cursor);  // with an input method, in the service's code page

    // --- Boxes. A modal box is answered in the frame after it opened: with the next of these ids, else as
    // Enter does.

    std::deque<int> answers;
    const std::vector<std::string>& GetBoxTexts() const {
        return m_boxes;
    }  // the texts of all that were shown
    // In place of answering: called in every frame while a box is up.
    std::function<void()> whileModal;

    // --- What the windows asked of the mode

    std::vector<RequestCall> requests;
    std::function<void(RequestCall&)> onRequest;  // answers in the mode's place
    template <typename Result, typename... Args>
    bool HasRequested(Request<Result, Args...> request) const {
        return FindLastRequest(request) != nullptr;
    }
    // What the last one of that kind carried; null when there was none.
    template <typename Result, typename... Args>
    const std::tuple<Args...>* FindLastRequest(Request<Result, Args...> request) const {
        const auto post = std::find_if(requests.rbegin(), requests.rend(),
                                       [&](const RequestCall& call) { return call.Is(request); });
        return post == requests.rend() ? nullptr : &post->ArgsOf(request);
    }
    // All since the last time, beside the ends of drags: "19(4,2) 27(3) ".
    std::string TakeRequests();

    // --- The picture of the last frame

    std::uint32_t Pixel(int x, int y) { return m_offscreen.Pixel(x, y); }  // 0xRRGGBB
    std::uint32_t Pixel(const UIWindow* window, int x, int y);
    // What a window and its controls write. A text that stands there twice is told twice.
    std::vector<std::string> ReadTexts(UIWindow* window);
    std::vector<std::uint32_t> ReadPixels() { return m_offscreen.ReadPixels(); }  // all of it, row by row
    // Whether every window that changed has drawn itself: the picture stays when all of them do.
    bool IsUpToDate();
    void SaveScreenshot(const std::string& name);

    ClientFolder& Folder() { return m_folder; }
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

    void AnswerBox();

    ClientFolder m_folder;
    OffscreenWindow m_offscreen;
    TestClock m_clock{100000};
    int m_x = 0, m_y = 0;
    CursorOver m_input{};
    std::vector<std::string> m_boxes;
    const UIWindow* m_textsOf = nullptr;
    std::vector<DrawnText> m_texts;
};
