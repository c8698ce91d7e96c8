// Translates the key messages of the window system (X11) into SDL's key events.
#pragma once

#include <SDL.h>

#include <optional>

namespace platform {

bool IsKeyMessage(const SDL_SysWMmsg& message);
// Returns nothing if the message isn't about a key, or if SDL 3 reports the key itself.
std::optional<SDL_Event> ToKeyEvent(const SDL_SysWMmsg& message);

// Tells SDL which modifier keys were held when the message was sent. SDL misses the modifier keys that an
// input method has taken.
void UpdateModifierKeys(const SDL_SysWMmsg& message);

// Lets SDL read the events of the input method, but none of the keys and clicks that wait in the queue.
void ReadInputMethodEvents(SDL_Window* window);

}  // namespace platform
