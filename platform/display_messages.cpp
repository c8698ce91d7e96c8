#include "platform/display_messages.h"

#include <string_view>

#include "platform/display_keys.h"
#include "platform/sdl_window.h"

// The X11 headers come last, because their macros would replace names in other headers.
#include <SDL_syswm.h>
#include <X11/Xutil.h>
#include <X11/extensions/XKB.h>
#include <X11/keysym.h>

namespace platform {

namespace {

// Tells SDL that all held mouse buttons are released, because the window loses the focus. The real release
// may go to another window. SDL would then believe that the button is still held, and ignore the next press.
void ReleaseMouseButtons(SDL_Window* window) {
    SDL_SysWMinfo info;
    SDL_VERSION(&info.version);
    int x = 0, y = 0;
    const Uint32 held = SDL_GetMouseState(&x, &y);
    if (held == 0 || SDL_GetWindowWMInfo(window, &info) == SDL_FALSE || info.subsystem != SDL_SYSWM_X11)
        return;
    for (const unsigned button : {SDL_BUTTON_LEFT, SDL_BUTTON_MIDDLE, SDL_BUTTON_RIGHT}) {
        if ((held & SDL_BUTTON(button)) == 0) continue;
        XEvent release{};
        release.type = ButtonRelease;
        release.xbutton.display = info.info.x11.display;
        release.xbutton.window = info.info.x11.window;
        release.xbutton.x = x;
        release.xbutton.y = y;
        release.xbutton.button = button;
        XPutBackEvent(info.info.x11.display, &release);
    }
}

// Makes SDL read the keyboard layout again. Otherwise it would keep the old one after the player has switched
// to another.
void ReloadKeyboardLayout(Display* display) {
    XEvent change{};
    change.type = MappingNotify;
    change.xmapping.display = display;
    change.xmapping.request = MappingKeyboard;
    XPutBackEvent(display, &change);
}

}  // namespace

void DisplayMessages::Enable() { SDL_EventState(SDL_SYSWMEVENT, SDL_ENABLE); }

bool DisplayMessages::IsWayland() {
    const char* const driver = SDL_GetCurrentVideoDriver();
    return driver != nullptr && std::string_view(driver) == "wayland";
}

bool DisplayMessages::ConsumeMessage(SDL_Event& event) {
    if (event.type == SDL_SYSWMEVENT) {
        Read(*event.syswm.msg);
        const auto key = ToKeyEvent(*event.syswm.msg);
        if (key) event = *key;
        return !key;
    }
    if (event.type == SDL_WINDOWEVENT && event.window.event == SDL_WINDOWEVENT_FOCUS_LOST)
        ReleaseMouseButtons(SDL_GetWindowFromID(event.window.windowID));
    // Touches come without a message of the window system, so `m_pressTime` belongs to an earlier click.
    const bool isButton = event.type == SDL_MOUSEBUTTONDOWN && event.button.which != SDL_TOUCH_MOUSEID;
    if (isButton && m_pressTime) event.button.timestamp = *m_pressTime;
    if (event.type == SDL_KEYDOWN && !m_isPlainAlt) {
        SDL_Keysym& key = event.key.keysym;
        // SDL 3 gives AltGr a symbol of its own. On Wayland, nothing else tells the two keys apart.
        const bool isPlainAlt = IsSdl3() && IsWayland() && key.sym == SDLK_RALT;
        const bool isRightAlt = key.scancode == SDL_SCANCODE_RALT || key.sym == SDLK_RALT;
        if (isRightAlt && !isPlainAlt) key.scancode = kAltGr;
    }
    return false;
}

void DisplayMessages::Read(const SDL_SysWMmsg& message) {
    if (message.subsystem != SDL_SYSWM_X11) return;
    XEvent event = message.msg.x11.event;
    if (event.type == ButtonPress) m_pressTime = static_cast<std::uint32_t>(event.xbutton.time);
    const bool isKey = event.type == KeyPress || event.type == KeyRelease;
    const unsigned layout = isKey ? XkbGroupForCoreState(event.xkey.state) : m_layout;
    if (event.type == FocusIn || layout != m_layout) ReloadKeyboardLayout(event.xany.display);
    m_layout = layout;
    if (event.type != KeyPress) return;
    KeySym symbol = NoSymbol;
    XLookupString(&event.xkey, nullptr, 0, &symbol, nullptr);
    m_isPlainAlt = symbol == XK_Alt_R || symbol == XK_Alt_L || symbol == XK_Meta_R || symbol == XK_Meta_L;
}

}  // namespace platform
