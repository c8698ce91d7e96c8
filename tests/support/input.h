// Sends mouse and keyboard events to the program's window, as if a player caused them.
#pragma once

#include <string>

#include "platform/window.h"

namespace input {

void SendMouseEvent(platform::Window& window, platform::Event::Type type, int x, int y,
                    platform::MouseButton button = platform::MouseButton::Left);

void SendKeyEvent(platform::Window& window, platform::Event::Type type, int key);

void PressKey(platform::Window& window, int key);

// Sends the key events of letters and digits, and then an event with the whole text.
void Type(platform::Window& window, const std::string& text);

}  // namespace input
