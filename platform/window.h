// The program's one window, what the player does in it, the clipboard and the system's own boxes.
#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "platform/rect.h"

namespace platform {

// Keys by the numbers that the game's key tables use: letters and digits are their capital ASCII codes.
// clang-format off
enum Key : int {
    kKeyBackspace = 0x08, kKeyTab = 0x09, kKeyEnter = 0x0d, kKeyShift = 0x10, kKeyControl = 0x11,
    kKeyAlt = 0x12, kKeyPause = 0x13, kKeyCapsLock = 0x14, kKeyHangul = 0x15, kKeyHanja = 0x19,
    kKeyEscape = 0x1b, kKeySpace = 0x20, kKeyPageUp = 0x21, kKeyPageDown = 0x22, kKeyEnd = 0x23,
    kKeyHome = 0x24, kKeyLeft = 0x25, kKeyUp = 0x26, kKeyRight = 0x27, kKeyDown = 0x28,
    kKeyPrintScreen = 0x2c, kKeyInsert = 0x2d, kKeyDelete = 0x2e, kKeyNumpad0 = 0x60,
    kKeyMultiply = 0x6a, kKeyAdd = 0x6b, kKeySubtract = 0x6d, kKeyDecimal = 0x6e, kKeyDivide = 0x6f,
    kKeyF1 = 0x70, kKeyF12 = 0x7b, kKeyNumLock = 0x90, kKeyScrollLock = 0x91, kKeyRightAlt = 0xa5,
    kKeySemicolon = 0xba,
    kKeyEquals = 0xbb, kKeyComma = 0xbc, kKeyMinus = 0xbd, kKeyPeriod = 0xbe, kKeySlash = 0xbf,
    kKeyBackquote = 0xc0, kKeyLeftBracket = 0xdb, kKeyBackslash = 0xdc, kKeyRightBracket = 0xdd,
    kKeyQuote = 0xde,
};
// clang-format on

enum class MouseButton { Left, Right, Middle };

struct Event {
    enum class Type {
        Close,     // the player asks the window to close
        Activate,  // the window gains the keyboard
        Deactivate,
        Expose,      // the picture must be shown again
        MouseMove,   // x, y; outside the picture they go on beyond its edges
        MouseLeave,  // the window
        MouseDown,   // button, x, y, time
        MouseUp,
        Wheel,    // delta: 120 a notch, above 0 away from the player
        KeyDown,  // key; again and again while it is held; either Alt key is kKeyAlt, but a right one that
                  // types further characters is none
        KeyUp,
        Text,         // text: UTF-8 that was typed or committed by the input method
        Composition,  // text under composition (UTF-8), cursor in characters
        Candidates,   // the input method's list, and the chosen one, where the system shows none itself
    };
    Type type{};
    int x = 0, y = 0;
    bool isOutside = false;  // the cursor is not over the picture
    MouseButton button{};
    std::uint32_t time = 0;  // in milliseconds, of which only differences count; pictures may take long
    int delta = 0;
    int key = 0;
    std::string text;
    int cursor = 0;
    std::vector<std::string> candidates;
    int chosen = 0;
};

class Window {
public:
    virtual ~Window() = default;

    // A window whose picture is `width` x `height`, made ready for the graphics device. Null when there is no
    // desktop to show it, unless `SDL_VIDEODRIVER` names a driver that does without one; `error` then says
    // why. What the display has no room for becomes smaller. `place` is that of an earlier window; without
    // one, and when no display shows it any more, the window opens in the middle.
    static std::unique_ptr<Window> Create(const std::string& utf8Title, int width, int height,
                                          bool fullScreen, std::string* error = nullptr,
                                          std::optional<Point> place = std::nullopt);

    virtual bool Poll(Event& event) = 0;        // the next event; false when there is none
    virtual void Push(const Event& event) = 0;  // as if the player had done it; tests drive the client so
    virtual int Width() const = 0;
    virtual int Height() const = 0;
    virtual bool IsFullScreen() const = 0;
    virtual bool IsSeen() const = 0;  // neither minimised nor hidden
    virtual Point Place() const = 0;  // the upper left corner of its frame, on the desktop
    virtual void SetIcon(std::vector<std::uint32_t> argb, int size) = 0;  // a square, for the task bar
    virtual void ShowSystemCursor(bool show) = 0;
    virtual void SetTextInput(bool on) = 0;  // input method on or off
    // Where composition is shown. May be called every frame: only a new place is told to the system.
    virtual void SetTextInputPlace(int x, int y, int w, int h) = 0;
    virtual void Present() = 0;  // shows what the graphics device drew
    virtual void* Handle() = 0;  // for platform/ itself
};

bool IsKeyDown(int key);  // now, modifiers included

void CancelComposition();  // what the input method holds is dropped

std::string ClipboardText();  // UTF-8
void SetClipboardText(const std::string& utf8);

enum class BoxButtons { Ok, OkCancel, YesNo };
// A box of the system's own over the window; true for OK and Yes. Its text also goes to the standard error,
// so that a terminal and a log tell it, too. Without a display the answer is OK.
bool ShowMessageBox(const std::string& utf8Title, const std::string& utf8Text,
                    BoxButtons buttons = BoxButtons::Ok);

bool OpenWebPage(const std::string& url);  // only "http://" and "https://" addresses

}  // namespace platform
