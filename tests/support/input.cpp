/*
 * Builds input events by hand and pushes them onto a platform window, where they stay until the
 * program handles them. Nothing here waits for that.
 */
#include "tests/support/input.h"

#include "render/texts/text_encoding.h"

namespace input {

void SendMouseEvent(platform::Window& window, platform::Event::Type type, int x, int y,
                    platform::MouseButton button) {
    platform::Event event;
    event.type = type;
    event.button = button;
    event.x = x;
    event.y = y;
    window.Push(event);
}

void SendKeyEvent(platform::Window& window, platform::Event::Type type, int key) {
    platform::Event event;
    event.type = type;
    event.key = key;
    window.Push(event);
}

void PressKey(platform::Window& window, int key) {
    SendKeyEvent(window, platform::Event::Type::KeyDown, key);
    SendKeyEvent(window, platform::Event::Type::KeyUp, key);
}

void Type(platform::Window& window, const std::string& text) {
    const std::string utf8 = TextToUtf8(text);
    for (const char c : utf8) {
        const bool isLetter = (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z');
        // Clearing bit 0x20 makes both 'a' (0x61) and 'A' (0x41) press key 0x41, and no Shift key
        // is sent. Punctuation and the bytes of multi-byte characters press no key and appear only
        // in the text event.
        if (isLetter) PressKey(window, c & ~0x20);
        if (c >= '0' && c <= '9') PressKey(window, c);
    }
    platform::Event event;
    event.type = platform::Event::Type::Text;
    event.text = utf8;
    window.Push(event);
}

}  // namespace input
