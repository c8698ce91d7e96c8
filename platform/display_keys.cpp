#include "platform/display_keys.h"

#include <vector>

#include "platform/key_event_merger.h"
#include "platform/sdl_window.h"

// The X11 headers come last, because their macros would replace names in other headers.
#include <SDL_syswm.h>
#include <X11/XKBlib.h>
#include <X11/Xlib-xcb.h>
#include <X11/Xutil.h>
#include <X11/keysym.h>

namespace platform {

namespace {

// Maps a range of X11 key symbols to SDL's scancodes. `place` is the scancode of the first symbol.
struct KeyRow {
    KeySym first, last;
    SDL_Scancode place;
};

// clang-format off
constexpr KeyRow kKeys[] = {
    {XK_F1,          XK_F12,         SDL_SCANCODE_F1},
    {XK_KP_1,        XK_KP_9,        SDL_SCANCODE_KP_1},
    {XK_KP_0,        XK_KP_0,        SDL_SCANCODE_KP_0},
    {XK_KP_Decimal,  XK_KP_Decimal,  SDL_SCANCODE_KP_PERIOD},
    {XK_KP_Add,      XK_KP_Add,      SDL_SCANCODE_KP_PLUS},
    {XK_KP_Subtract, XK_KP_Subtract, SDL_SCANCODE_KP_MINUS},
    {XK_KP_Multiply, XK_KP_Multiply, SDL_SCANCODE_KP_MULTIPLY},
    {XK_KP_Divide,   XK_KP_Divide,   SDL_SCANCODE_KP_DIVIDE},
    {XK_KP_Enter,    XK_KP_Enter,    SDL_SCANCODE_KP_ENTER},
    {XK_BackSpace,   XK_BackSpace,   SDL_SCANCODE_BACKSPACE},
    {XK_Tab,         XK_Tab,         SDL_SCANCODE_TAB},
    {XK_Return,      XK_Return,      SDL_SCANCODE_RETURN},
    {XK_Escape,      XK_Escape,      SDL_SCANCODE_ESCAPE},
    {XK_Insert,      XK_Insert,      SDL_SCANCODE_INSERT},
    {XK_Delete,      XK_Delete,      SDL_SCANCODE_DELETE},
    {XK_Home,        XK_Home,        SDL_SCANCODE_HOME},
    {XK_End,         XK_End,         SDL_SCANCODE_END},
    {XK_Prior,       XK_Prior,       SDL_SCANCODE_PAGEUP},
    {XK_Next,        XK_Next,        SDL_SCANCODE_PAGEDOWN},
    {XK_Left,        XK_Left,        SDL_SCANCODE_LEFT},
    {XK_Right,       XK_Right,       SDL_SCANCODE_RIGHT},
    {XK_Up,          XK_Up,          SDL_SCANCODE_UP},
    {XK_Down,        XK_Down,        SDL_SCANCODE_DOWN},
    {XK_Shift_L,     XK_Shift_L,     SDL_SCANCODE_LSHIFT},
    {XK_Shift_R,     XK_Shift_R,     SDL_SCANCODE_RSHIFT},
    {XK_Control_L,   XK_Control_L,   SDL_SCANCODE_LCTRL},
    {XK_Control_R,   XK_Control_R,   SDL_SCANCODE_RCTRL},
    {XK_Alt_L,       XK_Alt_L,       SDL_SCANCODE_LALT},
    {XK_Alt_R,       XK_Alt_R,       SDL_SCANCODE_RALT},
    {XK_Print,       XK_Print,       SDL_SCANCODE_PRINTSCREEN},
    {XK_Pause,       XK_Pause,       SDL_SCANCODE_PAUSE},
    {XK_Scroll_Lock, XK_Scroll_Lock, SDL_SCANCODE_SCROLLLOCK},
};
// clang-format on

constexpr bool IsPrintableAscii(KeySym symbol) { return symbol >= XK_space && symbol <= XK_asciitilde; }

SDL_Keysym FindKey(XKeyEvent key) {
    const KeySym first = XLookupKeysym(&key, 0);
    if (IsPrintableAscii(first)) {
        const auto sign = static_cast<SDL_Keycode>(first);
        return {SDL_GetScancodeFromKey(sign), sign, 0, 0};
    }
    // The second symbol of a key on the keypad is its digit.
    for (const KeySym symbol : {first, XLookupKeysym(&key, 1)}) {
        for (const KeyRow& row : kKeys) {
            if (symbol < row.first || symbol > row.last) continue;
            const auto place = static_cast<SDL_Scancode>(row.place + (symbol - row.first));
            return {place, SDL_GetKeyFromScancode(place), 0, 0};
        }
    }
    return {};
}

// X11 doesn't report whether the left or the right key is held. All count as left keys, because SDL 2 tells
// the usual input method (IBus) only about these.
Uint16 GetModifiers(unsigned state) {
    unsigned held = SDL_GetModState() & ~(KMOD_SHIFT | KMOD_CTRL | KMOD_ALT);
    if ((state & ShiftMask) != 0) held |= KMOD_LSHIFT;
    if ((state & ControlMask) != 0) held |= KMOD_LCTRL;
    if ((state & Mod1Mask) != 0) held |= KMOD_LALT;
    return static_cast<Uint16>(held);
}

}  // namespace

bool IsKeyMessage(const SDL_SysWMmsg& message) {
    const int type = message.subsystem == SDL_SYSWM_X11 ? message.msg.x11.event.type : 0;
    return type == KeyPress || type == KeyRelease;
}

std::optional<SDL_Event> ToKeyEvent(const SDL_SysWMmsg& message) {
    if (!IsKeyMessage(message) || IsSdl3()) return std::nullopt;  // SDL 3 reports all keys by itself.
    XKeyEvent from = message.msg.x11.event.xkey;
    char typed = '\0';
    XLookupString(&from, &typed, 1, nullptr, nullptr);
    const bool isText =
        (from.state & (ControlMask | Mod1Mask)) == 0 && IsPrintableAscii(static_cast<unsigned char>(typed));
    SDL_Keysym key = FindKey(from);
    key.mod = GetModifiers(from.state);
    return MakeDisplayKeyEvent(from.type == KeyPress, key, isText ? typed : '\0');
}

void UpdateModifierKeys(const SDL_SysWMmsg& message) {
    XKeyEvent key = message.msg.x11.event.xkey;
    // The state still contains the modifier key that is being released.
    if (key.type == KeyRelease) key.state &= ~XkbKeysymToModifiers(key.display, XLookupKeysym(&key, 0));
    SDL_SetModState(static_cast<SDL_Keymod>(GetModifiers(key.state)));
}

void ReadInputMethodEvents(SDL_Window* window) {
    SDL_SysWMinfo info;
    SDL_VERSION(&info.version);
    if (SDL_IsTextInputActive() == SDL_FALSE || SDL_GetWindowWMInfo(window, &info) == SDL_FALSE ||
        info.subsystem != SDL_SYSWM_X11)
        return;
    Display* const display = info.info.x11.display;
    // Keeps Xlib from reading new X11 events, so that SDL gets none of them below.
    XSetEventQueueOwner(display, XCBOwnsEventQueue);
    std::vector<XEvent> waiting;
    // Events of X11 extensions, such as touches, can't be put back into the queue, so they stay in it.
    const auto canWait = [](Display*, XEvent* event, XPointer) -> Bool {
        return event->type != GenericEvent;
    };
    for (XEvent event; XCheckIfEvent(display, &event, canWait, nullptr) != False;) waiting.push_back(event);
    SDL_PumpEvents();
    XSetEventQueueOwner(display, XlibOwnsEventQueue);
    for (; !waiting.empty(); waiting.pop_back()) XPutBackEvent(display, &waiting.back());
}

}  // namespace platform
