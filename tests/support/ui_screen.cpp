/*
 * Drives the real window manager without a player. Each action pushes events into the offscreen
 * window and then runs a frame, which moves the clock, hands the events to the mouse and the keys,
 * answers a modal box, lets the windows process the input and draws them. The mode, the message
 * pump and the text listener take no pointer to the screen and reach it through `Current()`, so
 * one screen can exist at a time.
 */
#include "tests/support/ui_screen.h"

#include <algorithm>
#include <cstdlib>
#include <memory>
#include <utility>

#include "core/res_mgr.h"
#include "core/service.h"
#include "platform/encoding.h"
#include "render/mouse.h"
#include "render/texts/language.h"
#include "tests/support/input.h"
#include "tests/support/placeholder_bitmap.h"
#include "tests/support/png.h"
#include "tests/support/request_text.h"
#include "ui/chat.h"
#include "ui/focus.h"
#include "ui/keys.h"
#include "ui/layouts.h"
#include "ui/message_box.h"
#include "ui/ui_start.h"

namespace {

// Loads the default texts before each test, because a test may need them before it creates its `UIScreen`.
class TextTableReloader : public testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo&) override { LoadMsgStringTable(); }
};
// The listener is registered as a side effect of this initializer, when the program sets up its
// statics. GoogleTest owns it from then on.
const bool g_hasTexts = [] {
    testing::UnitTest::GetInstance()->listeners().Append(new TextTableReloader);
    return true;
}();

}  // namespace

class UIScreen::Mode : public CMode {
public:
    void OnInit(const char*) override {}
    void OnUpdate() override { Current()->RunFrame(); }
    void Answer(RequestCall& call) override {
        // The request is stored before it is answered, so `onRequest` finds it as the last element
        // of `requests`.
        Current()->requests.push_back(call);
        if (Current()->onRequest) Current()->onRequest(call);
    }
};

UIScreen::UIScreen(int width, int height, CModeMgr::Type mode) : m_offscreen(width, height) {
    // This comes first, because the pump and the mode that are installed below use `Current()`.
    Current() = this;
    ResetSession();
    // The global window manager is rebuilt in place. Its address stays the same, but no window or
    // setting of an earlier test is left in it.
    std::destroy_at(&g_windowMgr);
    std::construct_at(&g_windowMgr);
    PlaceholderBitmap::Register();
    ChooseLanguage();
    LoadMsgStringTable();
    StartUI();
    SetChat(nullptr);
    g_windowMgr.Focus().SetMainWindow(&m_offscreen.Window());
    g_windowMgr.SetScreenSize(width, height);
    g_windowMgr.Layouts().Reset();
    g_mouse.Init();
    SetMessagePump([] { Current()->Pump(); });
    g_modeMgr.SetFactory(mode, [] { return std::make_unique<Mode>(); });
    g_modeMgr.Enter(mode, "");
    RunFrame();
}

UIScreen::~UIScreen() {
    // The members are destroyed after this body, so the folder, the offscreen window and the test
    // clock still exist while the windows and the mode are closed. `Current()` is cleared last,
    // for callbacks that may still run until then.
    g_windowMgr.Shutdown();
    if (g_modeMgr.GetCurrent() != nullptr) g_modeMgr.Leave();
    SetMessagePump(nullptr);
    GetResMgr()->Clear();
    platform::CancelComposition();
    Current() = nullptr;
}

void UIScreen::RunFrame() {
    m_clock.now += 16;
    // A real mode runs its own frame, so the steps below are skipped, including the answer to a
    // modal box. `Pump` gives that answer instead.
    if (runModeFrame) return runModeFrame();
    Pump();
    g_mouse.Poll();
    if (g_windowMgr.IsModalOpen()) AnswerMessageBox();
    m_input = g_windowMgr.ProcessInput();
    Draw();
}

void UIScreen::Wait(std::uint32_t milliseconds) {
    // The frame adds its own 16 ms, so `Wait(100)` moves the clock by 116 ms.
    m_clock.now += milliseconds;
    RunFrame();
}

void UIScreen::MoveMouseTo(int x, int y) {
    m_x = x, m_y = y;
    input::SendMouseEvent(m_offscreen.Window(), platform::Event::Type::MouseMove, x, y);
    RunFrame();
}

void UIScreen::PressMouseButton(platform::MouseButton button) {
    input::SendMouseEvent(m_offscreen.Window(), platform::Event::Type::MouseDown, m_x, m_y, button);
    RunFrame();
}

void UIScreen::ReleaseMouseButton(platform::MouseButton button) {
    input::SendMouseEvent(m_offscreen.Window(), platform::Event::Type::MouseUp, m_x, m_y, button);
    RunFrame();
}

void UIScreen::Click(int x, int y, platform::MouseButton button) {
    m_clock.now += 1000;  // Enough time that this click is never the second half of a double click.
    MoveMouseTo(x, y);
    PressMouseButton(button);
    ReleaseMouseButton(button);
}

void UIScreen::Click(const UIWindow* window, int x, int y, platform::MouseButton button) {
    // Turns the position in the window into one on the screen, in place.
    window->GetGlobalCoor(x, y);
    Click(x, y, button);
}

UIWindow* UIScreen::FindControl(int windowId, int id, int n) {
    const UIWindow* window = g_windowMgr.GetWindow(windowId);
    return window == nullptr ? nullptr : FindControl(*window, id, n);
}

void UIScreen::Click(WindowId windowId, int id, int n) {
    const UIWindow* control = FindControl(windowId, id, n);
    // A failed assertion leaves only this function. The test itself goes on, without the click.
    ASSERT_NE(control, nullptr) << "window " << windowId << " has no visible control " << id;
    Click(control);
}

void UIScreen::RightClick(const UIWindow* window, int x, int y) {
    Click(window, x, y, platform::MouseButton::Right);
}

void UIScreen::DoubleClick(const UIWindow* window, int x, int y) {
    // The second press follows the first after two frames, which is 32 ms, so both belong to one
    // double click.
    Click(window, x, y);
    PressMouseButton();
    ReleaseMouseButton();
}

void UIScreen::Drag(int fromX, int fromY, int toX, int toY) {
    MoveMouseTo(fromX, fromY);
    PressMouseButton();
    // The stop halfway gives the window two moves in separate frames while the button is down.
    MoveMouseTo((fromX + toX) / 2, (fromY + toY) / 2);
    MoveMouseTo(toX, toY);
    ReleaseMouseButton();
}

void UIScreen::TurnWheel(int notches) {
    platform::Event event;
    event.type = platform::Event::Type::Wheel;
    event.delta = notches * 120;
    m_offscreen.Window().Push(event);
    RunFrame();
}

void UIScreen::PressKey(int key) {
    input::PressKey(m_offscreen.Window(), key);
    RunFrame();
}

void UIScreen::PressKeyWith(int modifier, int key, int times) {
    // All events are queued before a single frame runs. With `times` = 3, the loop sends two
    // key-down events and `input::PressKey` follows as the third. Values below 1 act like 1.
    input::SendKeyEvent(m_offscreen.Window(), platform::Event::Type::KeyDown, modifier);
    while (--times > 0) input::SendKeyEvent(m_offscreen.Window(), platform::Event::Type::KeyDown, key);
    input::PressKey(m_offscreen.Window(), key);
    input::SendKeyEvent(m_offscreen.Window(), platform::Event::Type::KeyUp, modifier);
    RunFrame();
}

void UIScreen::Type(const std::string& text) {
    input::Type(m_offscreen.Window(), text);
    RunFrame();
}

void UIScreen::Compose(const std::string& text, int cursor) {
    platform::Event event;
    event.type = platform::Event::Type::Composition;
    event.text = platform::ToUtf8(text, g_codePage);
    event.cursor = cursor;
    m_offscreen.Window().Push(event);
    RunFrame();
}

std::string UIScreen::TakeRequests() {
    std::string text;
    // The exchange empties `requests`, so a later `HasRequested` finds only what was sent after
    // this call.
    for (const RequestCall& call : std::exchange(requests, {}))
        if (!call.Is(kModeEndDrag)) text += request_text::DescribeCall(call) + " ";
    return text;
}

std::uint32_t UIScreen::Pixel(const UIWindow* window, int x, int y) {
    window->GetGlobalCoor(x, y);
    return Pixel(x, y);
}

std::vector<std::string> UIScreen::ReadTexts(UIWindow* window) {
    m_textsOf = window;
    m_texts.clear();
    // Windows that haven't changed needn't draw in the next frame, and the listener would miss
    // their texts.
    window->InvalidateAll();
    UIWindow::SetTextListener([](const UIWindow& drawing, int x, int y, std::string_view text) {
        // The same text in the same window, at most 2 pixels away on both axes, counts as a
        // shadow. After a text at (10, 10), one at (11, 11) is dropped, but one at (10, 13) is
        // kept.
        const auto isItsShadow = [&](const DrawnText& other) {
            return other.window == &drawing && other.text == text && std::abs(other.x - x) <= 2 &&
                   std::abs(other.y - y) <= 2;
        };
        auto& texts = Current()->m_texts;
        if (drawing.IsDescendantOf(Current()->m_textsOf) && std::ranges::none_of(texts, isItsShadow))
            texts.push_back({&drawing, x, y, std::string(text)});
    });
    RunFrame();
    UIWindow::SetTextListener(nullptr);
    std::vector<std::string> texts;
    for (const DrawnText& drawn : m_texts) texts.push_back(drawn.text);
    return texts;
}

bool UIScreen::IsUpToDate() {
    // Static, because allocating them again for every click would take long.
    static std::vector<std::uint32_t> seen, whole;
    // The current picture must be read before everything is redrawn. `Draw` is called directly,
    // not through `RunFrame`, so neither time nor input can cause a difference.
    g_3dDevice.GetGraphics()->ReadPixels(seen);
    g_windowMgr.InvalidateAllWindows();
    Draw();
    g_3dDevice.GetGraphics()->ReadPixels(whole);
    return whole == seen;
}

void UIScreen::SaveScreenshot(const std::string& name) {
    const char* folder = std::getenv("PICTURES");
    if (folder == nullptr) return;
    SavePng(std::string(folder) + "/" + name + ".png", g_3dDevice.GetWidth(), g_3dDevice.GetHeight(),
            m_offscreen.ReadPixels());
}

UIWindow* UIScreen::FindControl(const UIWindow& window, int id, int& n) {
    for (const auto& child : window.Children()) {
        // A hidden control hides its children too, so the whole branch is skipped.
        if (!child->IsShown()) continue;
        // `n` is shared by the whole recursive search and counts down at each match. With `n` = 1,
        // the first match lowers it to 0 and the search goes on into its children; the next match
        // is returned.
        if (child->Id() == id && n-- == 0) return child.get();
        if (UIWindow* found = FindControl(*child, id, n)) return found;
    }
    return nullptr;
}

UIScreen*& UIScreen::Current() {
    static UIScreen* current = nullptr;
    return current;
}

void UIScreen::Draw() {
    // Adds full opacity: 0xff305070.
    g_3dDevice.Clear(0xff000000 | kBackground);
    g_windowMgr.DrawWallPaper();
    g_windowMgr.Render();
    g_renderer->DrawScene();
}

void UIScreen::Pump() {
    for (platform::Event event; m_offscreen.Window().Poll(event);) {
        g_mouse.OnEvent(event);
        g_windowMgr.Keys().OnEvent(event);
    }
    // `RunFrame` doesn't get to its own check when `runModeFrame` is set, so the box is answered
    // here.
    if (runModeFrame && g_windowMgr.IsModalOpen()) AnswerMessageBox();
}

void UIScreen::AnswerMessageBox() {
    // The test takes over completely: the text of the box isn't recorded and `answers` stays as it
    // is.
    if (whileModal) {
        whileModal();
        return;
    }
    // Other kinds of modal windows are answered as well, but they leave no entry in
    // `GetMessageBoxTexts`.
    if (const auto* box = dynamic_cast<const UIMessageBoxWnd*>(g_windowMgr.GetModal()))
        m_boxes.push_back(box->GetText());
    if (answers.empty()) {
        g_windowMgr.Keys().OnEnter();
    } else {
        g_windowMgr.SetModalAnswer(answers.front());
        answers.pop_front();
    }
}
