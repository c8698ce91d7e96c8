// What a player does, as events of the program's window.
#pragma once

#include <string>

#include "platform/window.h"

namespace input {

void SendMouseEvent(platform::Window& window, platform::Event::Type type, int x, int y,
                    platform::MouseButton button = platform::MouseButton::Left);

void SendKeyEvent(platform::Window& window, platform::Event::Type type, int key);

void PressKey(platform::Window& window, int key);

// The keys of letters and digits, then the text that they make.
void Type(platform::Window& window, const std::string& text);

}  // namespace input
