// The usual input method for Korean (ibus-hangul) keeps every key from the system's library, and gives back
// those that it has no use for in a way that the library doesn't know: Enter, the blank, signs and hot keys
// would be lost. The display tells of all keys, so these are put in from there.
#pragma once

#include <SDL.h>

#include <vector>

namespace platform {

// A key of which the display tells. The library's own event of it, if there is one, comes right behind.
SDL_Event MakeDisplayKey(bool isPress, const SDL_Keysym& key, char typed);

// Whether that input method is in use now. The answer takes some hundredths of a second.
bool IsHangulChosen();

class KeptKeys {
public:
    explicit KeptKeys(bool (*isHangulChosen)() = IsHangulChosen) : m_isHangulChosen(isHangulChosen) {}

    bool AreLikely() const { return m_isKorean; }
    // Of the display's keys only those stay that were kept without a use for them, with what they type.
    std::vector<SDL_Event> PutInto(std::vector<SDL_Event> events, bool isComposing);
    // Takes them out again if the composition has gone on for long: then they were of use, as arrows are in a
    // list of ideograms.
    static void TakeOutUsed(std::vector<SDL_Event>& events);

private:
    bool IsOfUse(const SDL_Keysym& key, bool isComposing) const;

    bool (*m_isHangulChosen)();
    bool m_isKorean = false;     // what was composed last, or is going to be
    bool m_writesSigns = false;  // on some Korean keyboards letters are on the keys of digits and signs, too
};

}  // namespace platform
