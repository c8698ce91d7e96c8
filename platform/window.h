// The program's window with its events, the clipboard, and the message boxes of the system.
#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "platform/rect.h"

namespace platform {

// The codes of the keys in the game's key tables. Letters and digits have the ASCII codes of their capitals.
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
        Close,     // The player wants to close the window.
        Activate,  // The window gets the keyboard.
        Deactivate,
        Expose,  // The window has to be drawn again.
        // x, y: the position of the cursor in the game's image. Outside the image, the coordinates continue
        // beyond its edges.
        MouseMove,
        MouseLeave,  // The cursor has left the window.
        MouseDown,   // button, x, y, time: which button was pressed, where and when.
        MouseUp,
        Wheel,  // delta: 120 per notch, positive away from the player.
        // key: repeated while the key is held. Both Alt keys are `kKeyAlt`, but AltGr counts as no Alt key.
        KeyDown,
        KeyUp,
        Text,         // text: what was typed or came from the input method, in UTF-8.
        Composition,  // text: the composition in UTF-8. cursor: its position in characters.
        // candidates, chosen: the list of the input method and the selected entry, if the system doesn't show
        // them itself.
        Candidates,
    };
    Type type{};
    int x = 0, y = 0;
    bool isOutside = false;  // The cursor isn't over the game's image.
    MouseButton button{};
    // When the event happened, in milliseconds. Only the difference between two such times has a meaning. The
    // game may get the event later, because a frame can take long.
    std::uint32_t time = 0;
    int delta = 0;
    int key = 0;
    // The modifiers of a `KeyDown`: `kKeyShift`, `kKeyControl` and `kKeyAlt`.
    std::vector<int> modifiers;
    std::string text;
    int cursor = 0;
    std::vector<std::string> candidates;
    int chosen = 0;
};

class Window {
public:
    virtual ~Window() = default;

    // Creates a window for an image of `width` x `height` pixels, ready for the graphics device. If the
    // display is too small, the image becomes smaller. If the desktop shows all programs at 200 % or more,
    // the window is larger than the image. `place` is the position of an earlier window. If it is missing, or
    // no display shows it any more, the window is centred. Returns null, and the reason in `error`, if there
    // is no desktop to show the window. `SDL_VIDEODRIVER` may name a driver that needs no desktop.
    static std::unique_ptr<Window> Create(const std::string& utf8Title, int width, int height,
                                          bool fullScreen, std::string* error = nullptr,
                                          std::optional<Point> place = std::nullopt);

    virtual bool Poll(Event& event) = 0;  // Returns the next event in `event`, or false if there is none.
    // Adds an event as if the player had caused it. Tests control the client like this.
    virtual void Push(const Event& event) = 0;
    virtual int Width() const = 0;
    virtual int Height() const = 0;
    virtual bool IsFullScreen() const = 0;
    virtual bool IsVisible() const = 0;  // False if the window is minimised or hidden.
    // Returns the `place` at which `Create` would open a window in the same position.
    virtual Point GetPosition() const = 0;
    // Sets the icon for the task bar, which has `size` x `size` pixels.
    virtual void SetIcon(std::vector<std::uint32_t> argb, int size) = 0;
    virtual void ShowSystemCursor(bool show) = 0;
    // Switches the input of text on or off, and the input method with it.
    virtual void SetTextInput(bool on) = 0;
    // Sets where the input method shows its composition. May be called in each frame, because the system only
    // gets changes.
    virtual void SetTextInputRect(int x, int y, int w, int h) = 0;
    virtual void Present() = 0;  // Shows what the graphics device has drawn.
    virtual void* Handle() = 0;  // SDL's window. Only for platform/.
};

// Returns whether a key is held now. With the desktop's sticky keys, the player taps Shift, Ctrl or Alt
// before another key. The tapped key then counts as held while the game handles the other one.
bool IsKeyDown(int key);

void CancelComposition();  // Makes the input method drop its composition.

std::string ClipboardText();  // In UTF-8.
void SetClipboardText(const std::string& utf8);

enum class BoxButtons { Ok, OkCancel, YesNo };
// Shows a message box of the system over the window. Returns true for OK and Yes. The text is also written to
// the standard error, so that it appears in a terminal or a log. Returns true at once if there is no display.
bool ShowMessageBox(const std::string& utf8Title, const std::string& utf8Text,
                    BoxButtons buttons = BoxButtons::Ok);

bool OpenWebPage(const std::string& url);  // Accepts only addresses with "http://" and "https://".

}  // namespace platform
