// The keys of which the display tells, in the words of the system's library.
#pragma once

#include <SDL.h>

#include <optional>

namespace platform {

bool IsKey(const SDL_SysWMmsg& message);
std::optional<SDL_Event> KeyOf(const SDL_SysWMmsg& message);  // none: it is about something else

// Which keys are held with that one. The library knows only those that no input method has kept.
void TellHeldKeys(const SDL_SysWMmsg& message);

// Lets the library read what the input method has told, but none of the keys and clicks that wait.
void HearInputMethod(SDL_Window* window);

}  // namespace platform
