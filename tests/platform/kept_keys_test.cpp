/*
 * Feeds short lists of events to KeptKeys::PutInto and compares what comes back, with both sides
 * written as words. Make and MakeAll turn words into SDL events, and Words turns events back into
 * words. The object remembers earlier calls, so a syllable composed before decides what happens to
 * keys that only the display reported. The last test covers the time before that, when a callback
 * says which input method is active.
 */
#include "platform/kept_keys.h"

#include <gtest/gtest.h>

#include <sstream>
#include <stdexcept>

#include "platform/sdl_window.h"

namespace {

using platform::KeptKeys;

// "[가]" is composed, "가" and "a" are text, "Space" and "A" are keys as the library tells of them, "!Space"
// is one as the display does.
SDL_Event Make(const std::string& word) {
    // The zeroed event ends the copied texts, because std::string::copy writes no terminator.
    // SDL_Event is a union, so the key code is stored before the text; stored later, it would land
    // inside a long text. Words must stay shorter than SDL's text buffer of 32 bytes.
    SDL_Event event{};
    const bool isComposition = word.starts_with('['), isFromDisplay = word.starts_with('!');
    const std::string name = isFromDisplay ? word.substr(1) : word;
    const SDL_Keycode key = SDL_GetKeyFromName(name.c_str());
    if (isFromDisplay)
        return platform::MakeDisplayKey(true, {SDL_SCANCODE_UNKNOWN, key, 0, 0}, name == "1" ? '1' : '\0');
    const bool isKey = word[0] >= 'A' && word[0] <= 'Z';
    event.type = isComposition ? SDL_TEXTEDITING : isKey ? SDL_KEYDOWN : SDL_TEXTINPUT;
    event.key.keysym.sym = key;
    if (isComposition) word.copy(event.edit.text, word.size() - 2, 1);
    if (event.type == SDL_TEXTINPUT) word.copy(event.text.text, word.size());
    return event;
}

std::vector<SDL_Event> MakeAll(const std::string& words) {
    std::vector<SDL_Event> events;
    std::istringstream in(words);
    for (std::string word; in >> word;) events.push_back(Make(word));
    return events;
}

// A key is written by its SDL name and a text as it is, so the key "A" and its text "a" stay
// apart. An empty composition gives "[]".
std::string Words(const std::vector<SDL_Event>& events) {
    std::string words;
    for (const SDL_Event& event : events) {
        const char* const composition = platform::CompositionOf(event);
        if (!words.empty()) words += ' ';
        if (composition != nullptr)
            words += '[' + std::string(composition) + ']';
        else
            words += event.type == SDL_TEXTINPUT ? event.text.text : SDL_GetKeyName(event.key.keysym.sym);
    }
    return words;
}

}  // namespace

TEST(KeptKeys, ComeInOnceWhereTheKoreanInputMethodHasNoUseForThem) {
    struct Case {
        const char *composed, *told, *events;
    };
    // "!1" carries the sign '1', so if the key comes back, it is written as a key and as a text:
    // "!Backspace !1 !Left" gives "Backspace 1 1 Left". In "!A A a" SDL reports the key as well,
    // and it must come out only once.
    constexpr Case kCases[] = {
        {"간", "!Return [] 간 []", "Return [] 간 []"},
        {"", "!Backspace !1 !Left", "Backspace 1 1 Left"},
        {"", "!A A a !Return Return", "A a Return"},  // it kept nothing
        {"", "!Left !A A a", "Left A a"},
        {"가", "!Backspace [ㄱ]", "[ㄱ]"},
        {"", "!A !1 !A [ㅁ] [] ㅁ [ㅁ]", "1 1 [ㅁ] [] ㅁ [ㅁ]"},
        {"하", "!1 [] 하1", "[] 하1"},  // another keyboard
        {"", "!Hangul !1 [ㅎ]", "[ㅎ]"},
        {"한", "!Return [] 韓", "[] 韓"},  // of the list of ideograms
        {"か", "!Return [] か", "[] か"},  // another input method
        {"", "!Space 　", "　"},
    };
    for (const auto& [composed, told, events] : kCases) {
        KeptKeys keys([] { return false; });
        // The callback answers no, so only this syllable can tell that the Korean input method is
        // in use.
        keys.PutInto({Make("[ㄱ]")}, false);
        keys.PutInto({Make('[' + std::string(composed) + ']')}, false);
        EXPECT_EQ(Words(keys.PutInto(MakeAll(told), *composed != '\0')), events) << told;
    }
}

// Before the first syllable only the name of the input method tells.
TEST(KeptKeys, ComeInBeforeAnythingIsComposedOnlyWhereThatInputMethodIsChosen) {
    KeptKeys korean([] { return true; }), other([] { return false; });
    // An "R" would come from a returned "Return", a "1" from a returned digit.
    for (const char* const lost : {"!Return", "[] [] !1 []"})
        EXPECT_EQ(Words(other.PutInto(MakeAll(lost), false)).find_first_of("R1"), std::string::npos) << lost;
    EXPECT_EQ(Words(korean.PutInto(MakeAll("!Return [] []"), false)), "Return [] []");
    EXPECT_EQ(Words(korean.PutInto(MakeAll("!1 [] []"), false)), "1 1 [] []");

    KeptKeys unasked([]() -> bool { throw std::logic_error("asked for a key that was of use"); });
    for (const char* const used : {"!Return Return", "!Space 　", "!1 [１]", "!A"})
        EXPECT_NO_THROW(unasked.PutInto(MakeAll(used), false)) << used;
}
