#include "platform/display_messages.h"

#include <SDL_syswm.h>
#include <X11/Xutil.h>
#include <X11/keysym.h>

namespace platform {

void DisplayMessages::Ask() { SDL_EventState(SDL_SYSWMEVENT, SDL_ENABLE); }

bool DisplayMessages::Take(SDL_Event& event) {
    if (event.type == SDL_SYSWMEVENT) {
        Read(*event.syswm.msg);
        return true;
    }
    // Of a finger's press it tells nothing.
    const bool isButton = event.type == SDL_MOUSEBUTTONDOWN && event.button.which != SDL_TOUCH_MOUSEID;
    if (isButton && m_pressTime) event.button.timestamp = *m_pressTime;
    if (event.type == SDL_KEYDOWN && event.key.keysym.scancode == SDL_SCANCODE_RALT && !m_isAlt)
        event.key.keysym.scancode = kAltGr;
    return false;
}

void DisplayMessages::Read(const SDL_SysWMmsg& message) {
    if (message.subsystem != SDL_SYSWM_X11) return;
    XEvent event = message.msg.x11.event;
    if (event.type == ButtonPress) m_pressTime = static_cast<std::uint32_t>(event.xbutton.time);
    if (event.type != KeyPress) return;
    KeySym symbol = NoSymbol;
    XLookupString(&event.xkey, nullptr, 0, &symbol, nullptr);
    m_isAlt = symbol == XK_Alt_R || symbol == XK_Alt_L || symbol == XK_Meta_R || symbol == XK_Meta_L;
}

}  // namespace platform
