// Adds information to SDL's events that only the messages of the window system (X11) contain.
#pragma once

#include <SDL.h>

#include <cstdint>
#include <optional>

namespace platform {

class DisplayMessages {
public:
    // Makes SDL report the messages of the window system. Call this as soon as SDL's video is initialised.
    static void Enable();
    // Call this for each event of SDL. There are three cases:
    // - A message of the window system about a key, with SDL 2: replaces it by a key event (see
    //   `KeyEventMerger`), and returns false.
    // - Any other message of the window system: returns true, because the game doesn't need the event.
    // - Any other event: returns false. Before that, adds information from earlier messages to the event. The
    //   press of a mouse button gets the time at which it happened, while SDL gives the time at which it has
    //   read the press. A right Alt key that types additional characters gets the scancode `kAltGr`.
    bool ConsumeMessage(SDL_Event& event);

    static constexpr SDL_Scancode kAltGr = SDL_SCANCODE_MODE;

private:
    static bool IsWayland();
    void Read(const SDL_SysWMmsg& message);

    std::optional<std::uint32_t> m_pressTime;  // Empty if the window system doesn't report it.
    // Whether the last pressed key is a plain Alt key. Wayland doesn't report this, so a right Alt key counts
    // as AltGr there, unless SDL 3 tells them apart.
    bool m_isPlainAlt = !IsWayland();
    unsigned m_layout = 0;  // Number of the keyboard layout that the player used last.
};

}  // namespace platform
