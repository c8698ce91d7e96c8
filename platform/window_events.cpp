/*
 * Turns SDL's raw events into the game's `Event`, one at a time and without keeping state between
 * them. `TranslateEvent` picks the case by the event's type: keys go through `ToKey`, and cursor
 * positions are converted from the window to the game's image. It asks SDL for the window's size
 * and the keyboard layout at that moment. False means that the game gets nothing for the event,
 * and `SdlWindow` then drops it. `SdlWindow` calls it on what the key merger returns, but
 * `IsFocusLoss` already on the raw event, as soon as SDL has read it.
 */
#include <algorithm>
#include <cmath>
#include <iterator>

#include "platform/display_messages.h"
#include "platform/sdl_window.h"

namespace platform {

namespace {

// A row for keys that `ToKey` hasn't handled by a range. Left and right keys may share a code, but
// the right Alt key has its own, which `SdlWindow::UpdateInputState` records before it turns the
// key into `kKeyAlt`.
struct KeyRow {
    SDL_Scancode scancode;
    int key;
};

// clang-format off
constexpr KeyRow kKeys[] = {
    {SDL_SCANCODE_BACKSPACE,    kKeyBackspace},
    {SDL_SCANCODE_TAB,          kKeyTab},
    {SDL_SCANCODE_RETURN,       kKeyEnter},
    {SDL_SCANCODE_KP_ENTER,     kKeyEnter},
    {SDL_SCANCODE_LSHIFT,       kKeyShift},
    {SDL_SCANCODE_RSHIFT,       kKeyShift},
    {SDL_SCANCODE_LCTRL,        kKeyControl},
    {SDL_SCANCODE_RCTRL,        kKeyControl},
    {SDL_SCANCODE_LALT,         kKeyAlt},
    {SDL_SCANCODE_RALT,         kKeyRightAlt},
    {SDL_SCANCODE_PAUSE,        kKeyPause},
    {SDL_SCANCODE_CAPSLOCK,     kKeyCapsLock},
    {SDL_SCANCODE_LANG1,        kKeyHangul},
    {SDL_SCANCODE_LANG2,        kKeyHanja},
    {SDL_SCANCODE_ESCAPE,       kKeyEscape},
    {SDL_SCANCODE_SPACE,        kKeySpace},
    {SDL_SCANCODE_PAGEUP,       kKeyPageUp},
    {SDL_SCANCODE_PAGEDOWN,     kKeyPageDown},
    {SDL_SCANCODE_END,          kKeyEnd},
    {SDL_SCANCODE_HOME,         kKeyHome},
    {SDL_SCANCODE_LEFT,         kKeyLeft},
    {SDL_SCANCODE_UP,           kKeyUp},
    {SDL_SCANCODE_RIGHT,        kKeyRight},
    {SDL_SCANCODE_DOWN,         kKeyDown},
    {SDL_SCANCODE_PRINTSCREEN,  kKeyPrintScreen},
    {SDL_SCANCODE_INSERT,       kKeyInsert},
    {SDL_SCANCODE_DELETE,       kKeyDelete},
    {SDL_SCANCODE_KP_0,         kKeyNumpad0},
    {SDL_SCANCODE_KP_MULTIPLY,  kKeyMultiply},
    {SDL_SCANCODE_KP_PLUS,      kKeyAdd},
    {SDL_SCANCODE_KP_MINUS,     kKeySubtract},
    {SDL_SCANCODE_KP_PERIOD,    kKeyDecimal},
    {SDL_SCANCODE_KP_DIVIDE,    kKeyDivide},
    {SDL_SCANCODE_NUMLOCKCLEAR, kKeyNumLock},
    {SDL_SCANCODE_SCROLLLOCK,   kKeyScrollLock},
    {SDL_SCANCODE_SEMICOLON,    kKeySemicolon},
    {SDL_SCANCODE_EQUALS,       kKeyEquals},
    {SDL_SCANCODE_COMMA,        kKeyComma},
    {SDL_SCANCODE_MINUS,        kKeyMinus},
    {SDL_SCANCODE_PERIOD,       kKeyPeriod},
    {SDL_SCANCODE_SLASH,        kKeySlash},
    {SDL_SCANCODE_GRAVE,        kKeyBackquote},
    {SDL_SCANCODE_LEFTBRACKET,  kKeyLeftBracket},
    {SDL_SCANCODE_BACKSLASH,    kKeyBackslash},
    {SDL_SCANCODE_RIGHTBRACKET, kKeyRightBracket},
    {SDL_SCANCODE_APOSTROPHE,   kKeyQuote},
};
// clang-format on

// What the keypad's keys 1 to 9, 0 and the point do while NumLock is off. The 5 does nothing.
constexpr int kKeypadWithoutNumLock[] = {kKeyEnd,  kKeyDown, kKeyPageDown, kKeyLeft,   0,         kKeyRight,
                                         kKeyHome, kKeyUp,   kKeyPageUp,   kKeyInsert, kKeyDelete};

// Returns the scancode that fits what a key does. It differs from the key's own scancode if the player has
// given the key another function, for example if Caps Lock works as Ctrl.
SDL_Scancode GetEffectiveScancode(const SDL_Keysym& key) {
    // SDL builds the keysym of a key without a character from the mask bit and a scancode. If Caps
    // Lock works as the left Ctrl, its keysym is the mask plus 224, so 224 remains, the scancode
    // of that Ctrl key.
    const int task = key.sym & ~SDLK_SCANCODE_MASK;
    // Without the mask bit, the keysym is a character and names no scancode. A remainder of 0 is
    // the unknown scancode. In both cases, the position of the key has to do.
    const bool isOwn = task == key.sym || task == 0 || key.scancode == DisplayMessages::kAltGr;
    return isOwn ? key.scancode : static_cast<SDL_Scancode>(task);
}

// SDL's keysyms for letters are the lower-case characters, so a capital wouldn't be found.
bool IsLetterOnLayout(char lower) { return SDL_GetScancodeFromKey(lower) != SDL_SCANCODE_UNKNOWN; }

// Letters and digits depend on the keyboard's layout. Everything else depends on the position of the key, and
// so do letters that no key of the layout types.
int ToKey(const SDL_Keysym& key) {
    if (key.sym >= SDLK_a && key.sym <= SDLK_z) return 'A' + (key.sym - SDLK_a);
    if (key.sym >= SDLK_0 && key.sym <= SDLK_9) return '0' + (key.sym - SDLK_0);
    if (key.sym > 0 && key.sym < SDLK_SPACE) return key.sym;  // Backspace, Tab, Enter and Escape
    const SDL_Scancode code = GetEffectiveScancode(key);
    // With a Russian layout, the key at the position of A has a keysym above 0x7f and becomes 'A'.
    // With Dvorak, the key at the position of Q types an apostrophe, but another key types Q. So
    // this one must not count as Q, too, and ends as 0.
    if (const int letter = code - SDL_SCANCODE_A;
        letter >= 0 && letter < 26 && (key.sym > 0x7f || !IsLetterOnLayout(static_cast<char>('a' + letter))))
        return 'A' + letter;
    // Reached if the layout types something else without Shift, as the French one does. SDL
    // numbers these keys from 1 to 9 and then 0, so 0 needs its own line.
    if (code >= SDL_SCANCODE_1 && code <= SDL_SCANCODE_9) return '1' + (code - SDL_SCANCODE_1);
    if (code == SDL_SCANCODE_0) return '0';
    if (code >= SDL_SCANCODE_F1 && code <= SDL_SCANCODE_F12) return kKeyF1 + (code - SDL_SCANCODE_F1);
    // Has to come before the next range and the table, which treat the keypad as if NumLock were
    // on. The 11 scancodes from 1 to 9, 0 and the point match the 11 entries: keypad 7 has index
    // 6, which is Home.
    if (code >= SDL_SCANCODE_KP_1 && code <= SDL_SCANCODE_KP_PERIOD && (key.mod & KMOD_NUM) == 0)
        return kKeypadWithoutNumLock[code - SDL_SCANCODE_KP_1];
    if (code >= SDL_SCANCODE_KP_1 && code <= SDL_SCANCODE_KP_9)
        return kKeyNumpad0 + 1 + (code - SDL_SCANCODE_KP_1);
    const auto* row = std::find_if(std::begin(kKeys), std::end(kKeys),
                                   [code](const KeyRow& candidate) { return candidate.scancode == code; });
    return row != std::end(kKeys) ? row->key : 0;
}

// The right Alt key doesn't count, because it may be AltGr.
std::vector<int> ListModifiers(int mod) {
    std::vector<int> modifiers;
    // The mask covers the left and the right key, so holding both still gives one entry.
    if ((mod & KMOD_SHIFT) != 0) modifiers.push_back(kKeyShift);
    if ((mod & KMOD_CTRL) != 0) modifiers.push_back(kKeyControl);
    if ((mod & KMOD_LALT) != 0) modifiers.push_back(kKeyAlt);
    return modifiers;
}

// Scales a distance and rounds it down, also if it is negative.
int Scale(int distance, int to, int from) {
    // At half size, a distance of -1 gives -0.5 and thus -1. Integer division would give 0, a
    // position inside the image.
    return static_cast<int>(std::floor(static_cast<double>(distance) * to / from));
}

// The image is centred, with bars where the proportions differ. An image of 800 x 600 in a window
// of 1920 x 1080 covers x from 240 to 1679. There, x = 240 becomes 0, and x = 100 becomes -78 and
// counts as outside. `FitPicture` returns at least one pixel each way, so `Scale` never divides by
// 0.
void StoreCursorPosition(SDL_Window* window, Size picture, int x, int y, Event& to) {
    Size size;
    SDL_GetWindowSize(window, &size.width, &size.height);
    const Rect area = FitPicture(picture, size);
    to.isOutside = x < area.left || x >= area.right || y < area.top || y >= area.bottom;
    to.x = Scale(x - area.left, picture.width, area.Width());
    to.y = Scale(y - area.top, picture.height, area.Height());
}

bool TranslateWindowEvent(const SDL_WindowEvent& from, Event& to) {
    switch (from.event) {
        case SDL_WINDOWEVENT_FOCUS_GAINED: to.type = Event::Type::Activate; return true;
        case SDL_WINDOWEVENT_FOCUS_LOST: to.type = Event::Type::Deactivate; return true;
        case SDL_WINDOWEVENT_EXPOSED: to.type = Event::Type::Expose; return true;
        case SDL_WINDOWEVENT_LEAVE: to.type = Event::Type::MouseLeave; return true;
        default: return false;
    }
}

bool TranslateButton(const SDL_MouseButtonEvent& from, Event& to) {
    switch (from.button) {
        case SDL_BUTTON_LEFT: to.button = MouseButton::Left; break;
        case SDL_BUTTON_RIGHT: to.button = MouseButton::Right; break;
        case SDL_BUTTON_MIDDLE: to.button = MouseButton::Middle; break;
        // Further buttons, such as those on the side of a mouse, give no event.
        default: return false;
    }
    to.type = from.type == SDL_MOUSEBUTTONDOWN ? Event::Type::MouseDown : Event::Type::MouseUp;
    // The time comes from SDL's event, so a wait in the queue doesn't change it.
    to.time = from.timestamp;
    return true;
}

void StoreComposition(const char* text, int cursor, Event& to) {
    to.type = Event::Type::Composition;
    to.text = text != nullptr ? text : "";
    // A negative cursor stands for the end of the text. It is counted in characters, not bytes:
    // two Hangul syllables take 6 bytes, but give 2.
    to.cursor = cursor < 0 ? static_cast<int>(SDL_utf8strlen(to.text.c_str())) : cursor;
}

}  // namespace

// Null means that the event is no composition, while an empty text is a composition without
// content. The text belongs to the event, so the pointer must not outlive it.
const char* GetComposition(const SDL_Event& event) {
    if (event.type == SDL_TEXTEDITING) return event.edit.text;
    if (event.type != SDL_TEXTEDITING_EXT) return nullptr;
    return event.editExt.text != nullptr ? event.editExt.text : "";
}

bool IsFocusLoss(const SDL_Event& event) {
    return event.type == SDL_WINDOWEVENT && event.window.event == SDL_WINDOWEVENT_FOCUS_LOST;
}

// Sets only the fields that the type of event needs, so `to` should be a fresh `Event`.
bool TranslateEvent(const SDL_Event& from, SDL_Window* window, Size picture, Event& to) {
    switch (from.type) {
        case SDL_QUIT: to.type = Event::Type::Close; return true;
        case SDL_WINDOWEVENT: return TranslateWindowEvent(from.window, to);
        case SDL_MOUSEMOTION:
            to.type = Event::Type::MouseMove;
            StoreCursorPosition(window, picture, from.motion.x, from.motion.y, to);
            return true;
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            StoreCursorPosition(window, picture, from.button.x, from.button.y, to);
            return TranslateButton(from.button, to);
        case SDL_MOUSEWHEEL:
            to.type = Event::Type::Wheel;
            // A flipped wheel reports the opposite sign, which is undone here. Two notches away
            // from the player give 240.
            to.delta = 120 * (from.wheel.direction == SDL_MOUSEWHEEL_FLIPPED ? -from.wheel.y : from.wheel.y);
            // A purely horizontal movement has y = 0 and is dropped.
            return to.delta != 0;
        case SDL_KEYDOWN:
        case SDL_KEYUP:
            to.type = from.type == SDL_KEYDOWN ? Event::Type::KeyDown : Event::Type::KeyUp;
            // `key` is 0 if the key can't be a hot key. The character that it types comes as a separate event
            // in any case.
            to.key = ToKey(from.key.keysym);
            // A release keeps an empty list, so `IsKeyDown` then sees no modifiers from sticky
            // keys.
            if (from.type == SDL_KEYDOWN) to.modifiers = ListModifiers(from.key.keysym.mod);
            return true;
        case SDL_TEXTINPUT:
            to.type = Event::Type::Text;
            to.text = from.text.text;
            return true;
        case SDL_TEXTEDITING: StoreComposition(from.edit.text, from.edit.start, to); return true;
        case SDL_TEXTEDITING_EXT:
            StoreComposition(from.editExt.text, from.editExt.start, to);
            // SDL leaves freeing this text to the receiver of the event. `StoreComposition` has
            // copied it before, but `from` still holds the old pointer, so the same event must not
            // be translated or read again.
            SDL_free(from.editExt.text);
            return true;
        default: return false;
    }
}

}  // namespace platform
