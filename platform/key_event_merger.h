// Brings the events of typed keys into the right order for the game. These events have three sources:
// - The display (X11) reports every key.
// - SDL reports only the keys that the input method has left alone.
// - The input method reports what it has made of the others.
//
// No event tells which key it belongs to. So the window collects all events of one key before the input
// method gets the next key. Then the game first gets the text from the input method, because the key may have
// ended a composition. After that it gets the key and the character that the key types, unless the input
// method has used the key.
//
// Input methods also take keys that they don't use. During a composition, some take all hot keys and the
// release of Ctrl. The usual one for Korean (ibus-hangul) takes all keys, and returns them in a way that SDL
// doesn't know. For such keys, the event of the display is used.
//
// All this holds for SDL 2. SDL 3 reports all keys and texts itself, and in the right order. There, `Merge`
// gets each event alone, and only keeps track of the composition.
#pragma once

#include <SDL.h>

#include <string>
#include <vector>

namespace platform {

// Creates the event for a key that the display (X11) has reported. `typed` is the character that the key
// types, or 0. If SDL reports the same key, too, SDL's event comes directly after this one.
SDL_Event MakeDisplayKeyEvent(bool isPress, const SDL_Keysym& key, char typed);

// Returns whether the Korean input method is active. This takes some hundredths of a second.
bool IsKoreanInputMethodActive();

class KeyEventMerger {
public:
    explicit KeyEventMerger(bool (*isKoreanInputMethodActive)() = IsKoreanInputMethodActive)
        : m_isKoreanInputMethodActive(isKoreanInputMethodActive) {}

    // `events` are the events of one key, and those that came after it. Returns them in the order in which
    // the game must get them, without those that it doesn't need. Set `isLeaving` if the player is switching
    // to another program. The input method then drops its composition, but the game keeps it.
    std::vector<SDL_Event> Merge(const std::vector<SDL_Event>& events, bool isLeaving = false);
    // `events` are the events of one key so far. Returns whether the input method is still expected to send
    // more events for this key.
    bool IsWaitingForInputMethod(const std::vector<SDL_Event>& events) const;

    bool IsComposing() const { return !m_composed.empty(); }
    // Call this when the game has taken the composition as a text, and the input method is told to drop it.
    // If the input method then writes the same text, it is ignored.
    void ForgetComposition();

private:
    struct Stroke {
        bool IsTakenByInputMethod() const;
        const SDL_Event* press = nullptr;
        // What the input method has reported: a composition, its end, a text, and a text that isn't Korean.
        bool isComposing = false, hasEnd = false, hasText = false, hasOtherText = false;
    };
    bool IsInputMethodEvent(const std::vector<SDL_Event>& events, std::size_t i) const;
    Stroke Read(const std::vector<SDL_Event>& events) const;
    bool MustCheckInputMethod(const Stroke& stroke) const;
    bool IsUsedByInputMethod(const Stroke& stroke) const;
    bool UpdateComposition(const SDL_Event& answer);

    bool (*m_isKoreanInputMethodActive)();
    bool m_isKorean = false;  // Whether the last composition was Korean, or the next one will be.
    std::string m_composed;
    std::string m_forgotten;
};

}  // namespace platform
