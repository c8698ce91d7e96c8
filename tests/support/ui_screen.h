// A screen with windows on it. Tests click, type and drag as a player does and read the picture.
//
//     UIScreen screen;
//     UIWindow* wnd = g_windowMgr.MakeWindow(kEquipWnd);
//     screen.Click(kEquipWnd, kIdClose);       // the control of that id
//     screen.Click(wnd, 10, 5);                // in the window's own pixels
//     screen.Texts(wnd);                       // what can be read in it
//     EXPECT_TRUE(screen.Posted(kModeQuit));   // what the windows told the mode
//     screen.Save("equip");                    // a picture to look at, where PICTURES names a folder
#pragma once

#include <gtest/gtest.h>

#include <algorithm>
#include <cstdlib>
#include <deque>
#include <functional>
#include <string>
#include <vector>

#include "core/res_mgr.h"
#include "core/service.h"
#include "platform/encoding.h"
#include "render/language.h"
#include "render/mouse.h"
#include "render/msg_strings.h"
#include "shell/mode_mgr.h"
#include "tests/support/asked.h"
#include "tests/support/fresh_session.h"
#include "tests/support/input.h"
#include "tests/support/offscreen.h"
#include "tests/support/png.h"
#include "tests/support/test_clock.h"
#include "tests/support/ui_pictures.h"
#include "ui/chat.h"
#include "ui/message_box.h"
#include "ui/mode_messages.h"
#include "ui/ui_start.h"
#include "ui/window_mgr.h"

// A client folder and a session of its own, the default service with its texts, pictures for every name, and
// a mode that keeps what is posted to it. Every action ends with a frame of 16 ms; time moves by frames only.
class UIScreen {
public:
    static constexpr std::uint32_t kBackground = 0x305070;

    explicit UIScreen(int width = 640, int height = 480, CModeMgr::Type mode = CModeMgr::kGame)
        : m_offscreen(width, height) {
        Current() = this;
        RenewSession();
        std::destroy_at(&g_windowMgr);
        std::construct_at(&g_windowMgr);
        StandInPicture::Register();
        ChooseLanguage();
        LoadMsgStringTable();
        StartUI();
        SetChat(nullptr);
        g_windowMgr.SetMainWindow(&m_offscreen.Window());
        g_windowMgr.SetScreenSize(width, height);
        g_windowMgr.SetDefaultLayout();
        g_mouse.Init();
        SetMessagePump([] { Current()->Pump(); });
        g_modeMgr.SetFactory(mode, [] { return std::make_unique<Mode>(); });
        g_modeMgr.Enter(mode, "");
        Frame();
    }
    ~UIScreen() {
        g_windowMgr.End();
        if (g_modeMgr.GetCurrent() != nullptr) g_modeMgr.Leave();
        SetMessagePump(nullptr);
        GetResMgr()->Clear();
        g_language->ClearInput();
        Current() = nullptr;
    }

    // --- Time

    void Frame() {
        m_clock.now += 16;
        if (runFrame) return runFrame();
        Pump();
        g_mouse.Poll();
        if (g_windowMgr.IsModalOpen()) AnswerBox();
        m_input = g_windowMgr.ProcessInput();
        Draw();
    }
    void Wait(std::uint32_t milliseconds) {
        m_clock.now += milliseconds;
        Frame();
    }
    int LastInput() const { return m_input; }  // what `ProcessInput` answered
    std::function<void()> runFrame;            // of a whole mode, in place of one of the windows alone

    // --- The mouse, in pixels of the screen, or of a window's own

    void MoveTo(int x, int y) {
        m_x = x, m_y = y;
        input::Mouse(m_offscreen.Window(), platform::Event::Type::MouseMove, x, y);
        Frame();
    }
    void Press(platform::MouseButton button = platform::MouseButton::Left) {
        input::Mouse(m_offscreen.Window(), platform::Event::Type::MouseDown, m_x, m_y, button);
        Frame();
    }
    void Release(platform::MouseButton button = platform::MouseButton::Left) {
        input::Mouse(m_offscreen.Window(), platform::Event::Type::MouseUp, m_x, m_y, button);
        Frame();
    }
    void Click(int x, int y, platform::MouseButton button = platform::MouseButton::Left) {
        m_clock.now += 1000;  // never the second half of a double click
        MoveTo(x, y);
        Press(button);
        Release(button);
    }
    void Click(const UIWindow* window, int x, int y,
               platform::MouseButton button = platform::MouseButton::Left) {
        window->GetGlobalCoor(x, y);
        Click(x, y, button);
    }
    void Click(const UIWindow* window) { Click(window, window->Width() / 2, window->Height() / 2); }
    // The n-th control of that id, in any depth, that the player sees in an open window; null: none.
    static UIWindow* Control(int windowId, int id, int n = 0) {
        const UIWindow* window = g_windowMgr.GetWindow(windowId);
        return window == nullptr ? nullptr : FindControl(*window, id, n);
    }
    void Click(WindowId windowId, int id, int n = 0) {
        const UIWindow* control = Control(windowId, id, n);
        ASSERT_NE(control, nullptr) << "window " << windowId << " shows no control " << id;
        Click(control);
    }
    void RightClick(const UIWindow* window, int x, int y) {
        Click(window, x, y, platform::MouseButton::Right);
    }
    void DoubleClick(const UIWindow* window, int x, int y) {
        Click(window, x, y);
        Press();
        Release();
    }
    void Drag(int fromX, int fromY, int toX, int toY) {
        MoveTo(fromX, fromY);
        Press();
        MoveTo((fromX + toX) / 2, (fromY + toY) / 2);
        MoveTo(toX, toY);
        Release();
    }
    void Wheel(int notches) {  // above 0 away from the player
        platform::Event event;
        event.type = platform::Event::Type::Wheel;
        event.delta = notches * 120;
        m_offscreen.Window().Push(event);
        Frame();
    }

    // --- The keyboard

    void Key(int key) {
        input::PressKey(m_offscreen.Window(), key);
        Frame();
    }
    void KeyDown(int key) { input::Key(m_offscreen.Window(), platform::Event::Type::KeyDown, key); }
    void KeyUp(int key) { input::Key(m_offscreen.Window(), platform::Event::Type::KeyUp, key); }
    void KeyWith(int modifier, int key, int times = 1) {  // more than once: it is held
        input::Key(m_offscreen.Window(), platform::Event::Type::KeyDown, modifier);
        while (--times > 0) input::Key(m_offscreen.Window(), platform::Event::Type::KeyDown, key);
        input::PressKey(m_offscreen.Window(), key);
        input::Key(m_offscreen.Window(), platform::Event::Type::KeyUp, modifier);
        Frame();
    }
    void Type(const std::string& text) {  // in the service's code page
        input::Type(m_offscreen.Window(), text);
        Frame();
    }
    void Compose(const std::string& text, int cursor) {  // with an input method, in the service's code page
        platform::Event event;
        event.type = platform::Event::Type::Composition;
        event.text = platform::ToUtf8(text, g_codePage);
        event.cursor = cursor;
        m_offscreen.Window().Push(event);
        Frame();
    }

    // --- Boxes. A modal box is answered in the frame after it opened: with the next of these ids, else as
    // Enter does.

    std::deque<int> answers;
    const std::vector<std::string>& Boxes() const { return m_boxes; }  // the texts of all that were shown
    // In place of answering: called in every frame while a box is up.
    std::function<void()> whileModal;

    // --- What the windows asked of the mode

    std::vector<RequestCall> posts;
    std::function<void(RequestCall&)> onPost;  // answers in the mode's place
    template <typename Result, typename... Args>
    bool Posted(Request<Result, Args...> request) const {
        return LastPost(request) != nullptr;
    }
    // What the last one of that kind carried; null when there was none.
    template <typename Result, typename... Args>
    const std::tuple<Args...>* LastPost(Request<Result, Args...> request) const {
        const auto post = std::find_if(posts.rbegin(), posts.rend(),
                                       [&](const RequestCall& call) { return call.Is(request); });
        return post == posts.rend() ? nullptr : &post->ArgsOf(request);
    }
    // All since the last time, beside the ends of drags: "19(4,2) 27(3) ".
    std::string TakePosts() {
        std::string text;
        for (const RequestCall& call : std::exchange(posts, {}))
            if (!call.Is(kModeEndDrag)) text += asked::Describe(call) + " ";
        return text;
    }

    // --- The picture of the last frame

    std::uint32_t Pixel(int x, int y) { return m_offscreen.Pixel(x, y); }  // 0xRRGGBB
    std::uint32_t Pixel(const UIWindow* window, int x, int y) {
        window->GetGlobalCoor(x, y);
        return Pixel(x, y);
    }
    // What a window and its controls write. A text that stands there twice is told twice.
    std::vector<std::string> Texts(UIWindow* window) {
        m_textsOf = window;
        m_texts.clear();
        window->InvalidateAll();
        UIWindow::SetTextListener([](const UIWindow& drawing, int x, int y, std::string_view text) {
            const auto isItsShadow = [&](const DrawnText& other) {
                return other.window == &drawing && other.text == text && std::abs(other.x - x) <= 2 &&
                       std::abs(other.y - y) <= 2;
            };
            auto& texts = Current()->m_texts;
            if (drawing.IsDescendantOf(Current()->m_textsOf) && std::ranges::none_of(texts, isItsShadow))
                texts.push_back({&drawing, x, y, std::string(text)});
        });
        Frame();
        UIWindow::SetTextListener(nullptr);
        std::vector<std::string> texts;
        for (const DrawnText& drawn : m_texts) texts.push_back(drawn.text);
        return texts;
    }
    auto Picture() { return m_offscreen.Picture(); }  // all of it, row by row
    // Whether every window that changed has drawn itself: the picture stays when all of them do.
    bool IsUpToDate() {
        static std::vector<std::uint32_t> seen, whole;  // kept: some ask after each click
        g_3dDevice.GetGraphics()->ReadPixels(seen);
        g_windowMgr.InvalidateAllWindows();
        Draw();
        g_3dDevice.GetGraphics()->ReadPixels(whole);
        return whole == seen;
    }
    void Save(const std::string& name) {
        const char* folder = std::getenv("PICTURES");
        if (folder == nullptr) return;
        SavePng(std::string(folder) + "/" + name + ".png", g_3dDevice.GetWidth(), g_3dDevice.GetHeight(),
                m_offscreen.Picture());
    }

    ClientFolder& Folder() { return m_folder; }
    void RunLua(std::string_view script) { RunSessionLua(m_folder, script); }

private:
    class Mode : public CMode {
    public:
        void OnInit(const char*) override {}
        void OnUpdate() override { Current()->Frame(); }
        void Answer(RequestCall& call) override {
            Current()->posts.push_back(call);
            if (Current()->onPost) Current()->onPost(call);
        }
    };

    struct DrawnText {
        const UIWindow* window;
        int x, y;
        std::string text;
    };

    static UIWindow* FindControl(const UIWindow& window, int id, int& n) {
        for (const auto& child : window.Children()) {
            if (!child->IsShown() || !child->IsInsideParent()) continue;
            if (child->Id() == id && n-- == 0) return child.get();
            if (UIWindow* found = FindControl(*child, id, n)) return found;
        }
        return nullptr;
    }

    static UIScreen*& Current() {
        static UIScreen* current = nullptr;
        return current;
    }

    static void Draw() {
        g_3dDevice.Clear(0xff000000 | kBackground);
        g_windowMgr.DrawWallPaper();
        g_windowMgr.Render();
        g_renderer->DrawScene();
    }

    void Pump() {
        for (platform::Event event; m_offscreen.Window().Poll(event);) {
            g_mouse.OnEvent(event);
            g_windowMgr.OnEvent(event);
        }
        if (runFrame && g_windowMgr.IsModalOpen()) AnswerBox();
    }

    void AnswerBox() {
        if (whileModal) {
            whileModal();
            return;
        }
        if (const auto* box = dynamic_cast<const UIMessageBoxWnd*>(g_windowMgr.GetModal()))
            m_boxes.push_back(box->GetText());
        if (answers.empty()) {
            g_windowMgr.OnEnterKey();
        } else {
            g_windowMgr.SetModalAnswer(answers.front());
            answers.pop_front();
        }
    }

    ClientFolder m_folder;
    Offscreen m_offscreen;
    TestClock m_clock{100000};
    int m_x = 0, m_y = 0;
    int m_input = 0;
    std::vector<std::string> m_boxes;
    const UIWindow* m_textsOf = nullptr;
    std::vector<DrawnText> m_texts;
};
