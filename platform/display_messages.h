// What the display tells of an event, and the system's library leaves out.
#pragma once

#include <SDL.h>

#include <cstdint>
#include <optional>

namespace platform {

class DisplayMessages {
public:
    static void Ask();  // once the video is there
    // True: it is such a message. What it told is put into the event behind it: the time of a press, which is
    // that of its reading otherwise, and `kAltGr` for a right Alt key that types further characters. A
    // message of a key becomes an event itself (`Keystrokes`).
    bool Take(SDL_Event& event);

    static constexpr SDL_Scancode kAltGr = SDL_SCANCODE_MODE;

private:
    static bool IsWayland();
    void Read(const SDL_SysWMmsg& message);

    std::optional<std::uint32_t> m_pressTime;  // none where the display tells nothing
    bool m_isAlt = !IsWayland();               // the key that was pressed last; there nobody tells
    unsigned m_layout = 0;                     // which of the player's was used last
};

}  // namespace platform
