// Three tell of what the player types: the display of every key, the system's library of those that the input
// method has left alone, and the input method of what it has made of the others. None of them says which key
// it is talking of. So the window hears each key to its end before the input method learns of the next one,
// and all that was told meanwhile is about this key. It reaches the game in one order: what the input method
// wrote, as the key may have ended a composition, then the key with what it types, unless the input method
// had a use for it.
//
// Input methods also keep keys that they have no use for. While they compose, some keep every hot key, and
// the release of Ctrl. The usual one for Korean (ibus-hangul) keeps all keys, and gives them back in a way
// that the library doesn't know. Such keys come from the display.
#pragma once

#include <SDL.h>

#include <string>
#include <vector>

namespace platform {

// A key of which the display tells. The library's own event of it, if there is one, comes right behind.
SDL_Event MakeDisplayKey(bool isPress, const SDL_Keysym& key, char typed);

// Whether the Korean input method is in use now. The answer takes some hundredths of a second.
bool IsHangulChosen();

class Keystrokes {
public:
    explicit Keystrokes(bool (*isHangulChosen)() = IsHangulChosen) : m_isHangulChosen(isHangulChosen) {}

    // What was told of the last key, or since, in the order for the game. When the player turns to another
    // program, the input method forgets what it composes, while the game keeps it.
    std::vector<SDL_Event> Sort(const std::vector<SDL_Event>& told, bool isLeaving = false);
    // Whether the input method has yet to tell what became of the key.
    bool LackAnswer(const std::vector<SDL_Event>& told) const;

    bool AreComposing() const { return !m_composed.empty(); }
    // The game has taken what is composed as text, and the input method hears of it. Some write it then, too.
    void Forget();

private:
    struct Stroke {
        bool IsKept() const;  // by the input method
        const SDL_Event* press = nullptr;
        bool isComposing = false, hasEnd = false, hasText = false, hasOtherText = false;  // the answer
    };
    bool IsAnswer(const std::vector<SDL_Event>& told, std::size_t i) const;  // of the input method
    Stroke Read(const std::vector<SDL_Event>& told) const;
    bool MayBeLost(const Stroke& stroke) const;
    bool IsOfUse(const Stroke& stroke) const;
    bool IsForGame(const SDL_Event& answer);

    bool (*m_isHangulChosen)();
    bool m_isKorean = false;  // what was composed last, or is going to be
    std::string m_composed;
    std::string m_forgotten;
};

}  // namespace platform
