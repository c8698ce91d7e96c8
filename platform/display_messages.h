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
    // Returns true if the event is a message of the window system that the game doesn't need. The event that
    // follows then gets the information from the message:
    // - The time at which a mouse button was pressed. SDL only gives the time at which it has read the press.
    // - `kAltGr` as the scancode of a right Alt key that types additional characters.
    // A message about a key becomes a key event itself (see `KeyEventMerger`).
    bool ConsumeMessage(SDL_Event& event);

    static constexpr SDL_Scancode kAltGr = SDL_SCANCODE_MODE;

private:
    static bool IsWayland();
    void Read(const SDL_SysWMmsg& message);

    std::optional<std::uint32_t> m_pressTime;  // Empty if the window system doesn't report it.
    // Whether the last pressed key is a plain Alt key. Wayland doesn't report this, so a right Alt key counts
    // as AltGr there.
    bool m_isPlainAlt = !IsWayland();
    unsigned m_layout = 0;  // Number of the keyboard layout that the player used last.
};

}  // namespace platform
