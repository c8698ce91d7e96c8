#include "platform/window.h"

#include <X11/Xlib.h>

#include <algorithm>
#include <array>
#include <cstdlib>
#include <deque>
#include <string_view>
#include <utility>
#include <vector>

#include "platform/clock.h"
#include "platform/display_keys.h"
#include "platform/display_messages.h"
#include "platform/key_event_merger.h"
#include "platform/sdl_window.h"
#include "platform/software_driver.h"
#include "platform/window_placement.h"

namespace platform {

namespace {

// Updated from the game's events, so that keys that tests press count, too.
std::array<bool, 256> g_keysDown{};
// The modifiers of the key that the game handles now. With sticky keys, the player needn't hold them.
std::vector<int> g_modifiers;
bool g_isComposing = false;
// Gets the keys when SDL reads them. That may be long before the game gets them.
KeyEventMerger g_keyEventMerger;

// Makes the input method drop its composition, by stopping and starting the text input. SDL's own function
// for this does nothing.
void RestartTextInput() {
    SDL_StopTextInput();
    SDL_StartTextInput();
}

class SdlWindow : public Window {
public:
    SdlWindow(SDL_Window* window, Size picture, bool fullScreen)
        : m_window(window), m_picture(picture), m_fullScreen(fullScreen) {
        g_keyEventMerger = KeyEventMerger();
        SDL_StopTextInput();
        SDL_AddEventWatch(OnSdlEvent, this);
    }
    ~SdlWindow() override {
        g_keysDown = {};
        SDL_DelEventWatch(OnSdlEvent, this);
        SDL_DestroyWindow(m_window);
    }

    bool Poll(Event& event) override {
        g_modifiers.clear();
        if (!m_pushed.empty()) {
            event = std::move(m_pushed.front());
            m_pushed.pop_front();
            UpdateInputState(event);
            return true;
        }
        if (m_read.empty()) Read();
        if (!m_read.empty()) {
            event = std::move(m_read.front());
            m_read.pop_front();
            UpdateInputState(event);
            return true;
        }
        if (!m_takesText && SDL_IsTextInputActive() == SDL_TRUE) SDL_StopTextInput();
        return false;
    }

    void Push(const Event& event) override {
        m_pushed.push_back(event);
        m_pushed.back().time = Milliseconds();
    }
    int Width() const override { return m_picture.width; }
    int Height() const override { return m_picture.height; }
    bool IsFullScreen() const override { return m_fullScreen; }
    bool IsVisible() const override {
        return (SDL_GetWindowFlags(m_window) & (SDL_WINDOW_MINIMIZED | SDL_WINDOW_HIDDEN)) == 0;
    }

    Point GetPosition() const override {
        Point place;
        int top = 0, left = 0;
        SDL_GetWindowPosition(m_window, &place.x, &place.y);
        // SDL 3 opens a window with its content at a position, SDL 2 with its frame. The borders stay 0 if
        // the system doesn't report them.
        if (!IsSdl3()) SDL_GetWindowBordersSize(m_window, &top, &left, nullptr, nullptr);
        return {place.x - left, place.y - top};
    }

    void SetIcon(std::vector<std::uint32_t> argb, int size) override {
        SDL_Surface* icon = SDL_CreateRGBSurfaceWithFormatFrom(argb.data(), size, size, 32, size * 4,
                                                               SDL_PIXELFORMAT_ARGB8888);
        if (icon != nullptr) SDL_SetWindowIcon(m_window, icon);
        SDL_FreeSurface(icon);
    }

    void ShowSystemCursor(bool show) override { SDL_ShowCursor(show ? SDL_ENABLE : SDL_DISABLE); }

    void SetTextInput(bool on) override {
        m_inputRect = {};
        m_takesText = on;
        if (on)
            SDL_StartTextInput();
        else
            SDL_StopTextInput();
    }

    void SetTextInputRect(int x, int y, int w, int h) override {
        Size window;
        SDL_GetWindowSize(m_window, &window.width, &window.height);
        const Rect area = FitPicture(m_picture, window);
        const SDL_Rect place = {area.left + x * area.Width() / m_picture.width,
                                area.top + y * area.Height() / m_picture.height,
                                w * area.Width() / m_picture.width, h * area.Height() / m_picture.height};
        if (SDL_RectEquals(&place, &m_inputRect) == SDL_TRUE) return;
        m_inputRect = place;
        SDL_SetTextInputRect(&place);
    }

    void Present() override { SDL_GL_SwapWindow(m_window); }
    void* Handle() override { return m_window; }

private:
    void Read() {
        SDL_PumpEvents();
        m_hasReadKey = false;
        if (!CollectEventsAndCheckPending()) QueueCollectedEvents();
    }

    // Called for each event as soon as SDL has read it. The input method doesn't have the key yet at this
    // moment.
    static int OnSdlEvent(void* self, SDL_Event* event) {
        auto& window = *static_cast<SdlWindow*>(self);
        const bool isKeyMessage = event->type == SDL_SYSWMEVENT && IsKeyMessage(*event->syswm.msg);
        // SDL 3 reports keys and texts in order, so the last key needn't be finished before the next.
        const bool isKey = isKeyMessage && !IsSdl3();
        const bool isClick = event->type == SDL_MOUSEBUTTONDOWN;
        // `FinishLastKey` also empties SDL's queue. The queue may be full after a stall, and SDL would then
        // drop the release.
        const bool isRelease = event->type == SDL_MOUSEBUTTONUP;
        if (isKey || isClick || isRelease || IsFocusLoss(*event)) window.FinishLastKey(IsFocusLoss(*event));
        if (isKeyMessage) UpdateModifierKeys(*event->syswm.msg);
        if (isClick && g_keyEventMerger.IsComposing()) RestartTextInput();
        window.m_hasReadKey |= isKey;
        window.EnableTextInputOnEnterKey(*event);
        return 0;
    }

    void FinishLastKey(bool isLeaving) {
        if (std::exchange(m_isFinishingKey, true)) return;
        if (m_hasReadKey) ReadInputMethodEvents(m_window);
        while (CollectEventsAndCheckPending()) {
            SDL_Delay(1);
            ReadInputMethodEvents(m_window);
        }
        QueueCollectedEvents(isLeaving);
        m_isFinishingKey = false;
    }

    // Collects all events since the last key. Returns true while the input method still has to report what it
    // has made of that key, but at most for `kTimeout`.
    bool CollectEventsAndCheckPending() {
        constexpr Uint32 kTimeout = 20;  // In milliseconds.
        const Uint32 now = SDL_GetTicks();
        if (m_collected.empty()) m_collectedSince = now;
        for (SDL_Event raw; SDL_PeepEvents(&raw, 1, SDL_GETEVENT, SDL_FIRSTEVENT, SDL_LASTEVENT) > 0;) {
            if (!m_messages.ConsumeMessage(raw)) m_collected.push_back(raw);
        }
        return now - m_collectedSince < kTimeout && g_keyEventMerger.IsWaitingForInputMethod(m_collected);
    }

    void QueueCollectedEvents(bool isLeaving = false) {
        const std::vector<SDL_Event> collected = std::exchange(m_collected, {});
        // SDL 3 reports keys and texts in the right order. The merger gets them one by one there, so that it
        // doesn't sort them.
        const auto count = IsSdl3() ? 1 : std::ssize(collected);
        for (auto first = collected.begin(); first != collected.end(); first += count) {
            for (const SDL_Event& raw : g_keyEventMerger.Merge({first, first + count}, isLeaving)) {
                if (Event event; TranslateEvent(raw, m_window, m_picture, event)) m_read.push_back(event);
            }
        }
    }

    // The Enter key may give the focus to a text box, but only when the game handles the key's event. By
    // then, SDL has already read the next keys, and would have dropped their text. So SDL has to report texts
    // from Enter on.
    void EnableTextInputOnEnterKey(const SDL_Event& event) const {
        const bool isEnter = event.type == SDL_KEYDOWN &&
                             (event.key.keysym.sym == SDLK_RETURN || event.key.keysym.sym == SDLK_KP_ENTER);
        if (!isEnter || m_takesText) return;
        SDL_EventState(SDL_TEXTINPUT, SDL_ENABLE);
        SDL_EventState(SDL_TEXTEDITING, SDL_ENABLE);
        // SDL 3 reports texts only to windows that have asked for them.
        if (IsSdl3()) SDL_StartTextInput();
    }

    void UpdateInputState(Event& event) {
        const bool isKey = event.key >= 0 && event.key < static_cast<int>(g_keysDown.size());
        switch (event.type) {
            case Event::Type::KeyDown:
            case Event::Type::KeyUp:
                if (isKey) g_keysDown[event.key] = event.type == Event::Type::KeyDown;
                if (event.key == kKeyRightAlt) event.key = kKeyAlt;
                g_modifiers = event.modifiers;
                break;
            case Event::Type::Composition: g_isComposing = !event.text.empty(); break;
            // The click has made the input method drop its composition.
            case Event::Type::MouseDown: g_isComposing = false; break;
            case Event::Type::Activate: SDL_DisableScreenSaver(); break;
            case Event::Type::Deactivate:
                g_isComposing = false;
                g_keysDown = {};  // Another window gets the release of these keys.
                SDL_EnableScreenSaver();
                break;
            default: break;
        }
    }

    SDL_Window* m_window;
    Size m_picture;
    bool m_fullScreen;
    bool m_takesText = false;
    SDL_Rect m_inputRect{};
    DisplayMessages m_messages;
    std::vector<SDL_Event> m_collected;  // Events since the last key.
    Uint32 m_collectedSince = 0;
    // Whether SDL has read a key, and the input method may still send events for it.
    bool m_hasReadKey = false;
    bool m_isFinishingKey = false;
    std::deque<Event> m_pushed;
    std::deque<Event> m_read;  // The system's events, translated for the game.
};

std::vector<Monitor> ListMonitors() {
    if (!HasDisplay()) return {};
    const auto convert = [](const SDL_Rect& rect) {
        return Rect{rect.x, rect.y, rect.x + rect.w, rect.y + rect.h};
    };
    std::vector<Monitor> monitors;
    for (int i = 0; i < SDL_GetNumVideoDisplays(); ++i) {
        SDL_Rect whole{}, usable{};
        SDL_GetDisplayBounds(i, &whole);
        SDL_GetDisplayUsableBounds(i, &usable);
        monitors.push_back({convert(whole), convert(usable)});
    }
    return monitors;
}

// Returns the factor by which the desktop enlarges all programs, as a whole number from 1 to 4. Always 1 on
// Wayland, where the desktop enlarges the window by itself.
int GetDesktopScale() {
    if (std::string_view(SDL_GetCurrentVideoDriver()) != "x11") return 1;
    Display* const server = XOpenDisplay(nullptr);
    if (server == nullptr) return 1;
    const char* const dpi = XGetDefault(server, "Xft", "dpi");  // "96" at 100 %.
    const long scale = dpi != nullptr ? std::strtol(dpi, nullptr, 10) / 96 : 1;
    XCloseDisplay(server);
    return static_cast<int>(std::clamp(scale, 1L, 4L));
}

}  // namespace

bool InitVideo() {
    if (SDL_WasInit(SDL_INIT_VIDEO) != 0) return true;
    // The system shows the list from which the player chooses in the input method.
    SDL_SetHint(SDL_HINT_IME_SHOW_UI, "1");
    SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");  // Allows compositions of any length.
    SDL_SetHint(SDL_HINT_VIDEO_MINIMIZE_ON_FOCUS_LOSS, "0");
    // The click that activates the window also reaches the game.
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
    // With XInput 2, SDL 3 reports some clicks twice, and no message tells when a click happened.
    SDL_SetHint("SDL_VIDEO_X11_XINPUT2", "0");
    // With SDL 3, sizes on Wayland would count in the display's own pixels. Its layer for older programs sets
    // this hint itself, so the hint has to be overridden.
    SDL_SetHintWithPriority("SDL_VIDEO_WAYLAND_SCALE_TO_DISPLAY", "0", SDL_HINT_OVERRIDE);
    if (SDL_Init(SDL_INIT_VIDEO) != 0) return false;
    CloseBoxesOnTermination();
    // By default, a request that X11 refuses ends the program silently, for example on a machine without a
    // graphics driver. The code that sent the request notices the failure by itself.
    XSetErrorHandler([](Display*, XErrorEvent*) { return 0; });
    DisplayMessages::Enable();
    // Keeps the driver loaded until the program ends, because loading it again for each window is slow.
    SDL_GL_LoadLibrary(nullptr);
    return true;
}

bool HasDisplay() {
    const char* driver = SDL_WasInit(SDL_INIT_VIDEO) != 0 ? SDL_GetCurrentVideoDriver() : nullptr;
    return driver != nullptr && std::string_view(driver) != "offscreen" &&
           std::string_view(driver) != "dummy";
}

Rect FitPicture(Size picture, Size window) {
    const double scale = std::min(static_cast<double>(window.width) / picture.width,
                                  static_cast<double>(window.height) / picture.height);
    const int width = std::max(1, static_cast<int>(picture.width * scale + 0.5));
    const int height = std::max(1, static_cast<int>(picture.height * scale + 0.5));
    const int left = (window.width - width) / 2, top = (window.height - height) / 2;
    return {left, top, left + width, top + height};
}

std::unique_ptr<Window> Window::Create(const std::string& utf8Title, int width, int height, bool fullScreen,
                                       std::string* error, std::optional<Point> place) {
    const auto fail = [&]() -> std::unique_ptr<Window> {
        if (error != nullptr) *error = SDL_GetError();
        return nullptr;
    };
    if (width <= 0 || height <= 0) {
        SDL_SetError("a window needs a size");
        return fail();
    }
    // The name of the program in task bars.
    setenv("SDL_VIDEO_X11_WMCLASS", utf8Title.c_str(), 0);
    // Without a desktop, SDL 3 already fails here. The message below is clearer than SDL's, so it comes
    // first.
    const bool hasVideo = InitVideo();
    if (!HasDisplay() && std::getenv("SDL_VIDEODRIVER") == nullptr) {
        SDL_SetError(
            "No desktop can be reached from here, so nobody could see the game. Start it on the desktop "
            "itself.");
        return fail();
    }
    if (!hasVideo) return fail();
    // Switches the desktop's compositor off only for a full-screen window, behind which nothing else is
    // visible.
    SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, fullScreen ? "1" : "0");
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_CORE);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 3);
    // The game's image has its own depth buffer, so the window needs none.
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
    const Uint32 flags =
        SDL_WINDOW_OPENGL | (fullScreen ? SDL_WINDOW_FULLSCREEN_DESKTOP : SDL_WINDOW_RESIZABLE);
    const WindowPlacement placement = PlaceWindow({.monitors = ListMonitors(),
                                                   .scale = GetDesktopScale(),
                                                   .picture = {width, height},
                                                   .isFullScreen = fullScreen,
                                                   .lastPosition = place,
                                                   .isPositionBelowTitleBar = IsSdl3()});
    const auto [x, y] = placement.position;
    SDL_Window* window =
        SDL_CreateWindow(utf8Title.c_str(), x, y, placement.window.width, placement.window.height, flags);
    if (window == nullptr) {
        // A window without OpenGL can always be created. So the failure means that OpenGL is missing.
        RestartWithSoftwareDriver();
        SDL_SetError("%s", kNeedsOpenGl);
        return fail();
    }
    return std::make_unique<SdlWindow>(window, placement.picture, fullScreen);
}

bool IsKeyDown(int key) {
    if (std::ranges::find(g_modifiers, key) != g_modifiers.end()) return true;
    if (key == kKeyAlt && g_keysDown[kKeyRightAlt]) return true;
    return key >= 0 && key < static_cast<int>(g_keysDown.size()) && g_keysDown[key];
}

void CancelComposition() {
    if (!std::exchange(g_isComposing, false)) return;
    g_keyEventMerger.ForgetComposition();
    RestartTextInput();
}

}  // namespace platform
