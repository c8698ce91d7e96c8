#include "platform/key_event_merger.h"

#include <gtest/gtest.h>

#include <sstream>
#include <stdexcept>

#include "platform/sdl_window.h"

namespace {

using platform::KeyEventMerger;

// Makes an event from a word. "[가]" is a composition, "가" and "a" are texts, and "Space" and "A" are keys
// that SDL reports. "!Space" is a key that the display reports, and "!^A" is one with Ctrl. "Click" is a
// click of the mouse.
SDL_Event MakeEvent(const std::string& word) {
    SDL_Event event{};
    const bool isComposition = word.starts_with('['), isFromDisplay = word.starts_with('!');
    const bool isHotKey = word.starts_with("!^");
    std::string name = word.substr(isHotKey ? 2 : isFromDisplay ? 1 : 0);
    if (name == "Ctrl") name = "Left Ctrl";
    const SDL_Keycode key = SDL_GetKeyFromName(name.c_str());
    if (isFromDisplay) {
        const auto held = static_cast<Uint16>(isHotKey ? KMOD_LCTRL : 0);
        const bool isSign = !isHotKey && key > SDLK_SPACE && key < SDLK_a;
        return platform::MakeDisplayKeyEvent(true, {SDL_SCANCODE_UNKNOWN, key, held, 0},
                                             isSign ? static_cast<char>(key) : '\0');
    }
    const bool isKey = word[0] >= 'A' && word[0] <= 'Z';
    event.type = isComposition ? SDL_TEXTEDITING : isKey ? SDL_KEYDOWN : SDL_TEXTINPUT;
    if (word == "Click") event.type = SDL_MOUSEBUTTONDOWN;
    event.key.keysym.sym = key;
    if (isComposition) word.copy(event.edit.text, word.size() - 2, 1);
    if (event.type == SDL_TEXTINPUT) word.copy(event.text.text, word.size());
    return event;
}

std::string DescribeEvents(const std::vector<SDL_Event>& events) {
    std::string words;
    for (const SDL_Event& event : events) {
        const char* const composition = platform::GetComposition(event);
        if (!words.empty()) words += ' ';
        if (composition != nullptr)
            words += '[' + std::string(composition) + ']';
        else if (event.type == SDL_MOUSEBUTTONDOWN)
            words += "Click";
        else
            words += event.type == SDL_TEXTINPUT ? event.text.text : SDL_GetKeyName(event.key.keysym.sym);
    }
    return words;
}

std::vector<SDL_Event> MakeEvents(const std::string& words) {
    std::vector<SDL_Event> events;
    std::istringstream in(words);
    for (std::string word; in >> word;) events.push_back(MakeEvent(word));
    return events;
}

// Returns the events that the game gets. In `words`, "|" separates the events of one key from those of the
// next.
std::string MergeAndDescribe(KeyEventMerger& keys, const std::string& words) {
    std::vector<SDL_Event> output;
    std::istringstream in(words);
    for (std::string input; std::getline(in, input, '|');) {
        const std::vector<SDL_Event> sorted = keys.Merge(MakeEvents(input));
        output.insert(output.end(), sorted.begin(), sorted.end());
    }
    return DescribeEvents(output);
}

}  // namespace

TEST(KeyEvents, FollowTheirTextUnlessTheInputMethodUsedThem) {
    constexpr struct {
        const char *input, *output;
    } kCases[] = {
        // The Korean input method passes no keys on to SDL, not even those that it doesn't use.
        {"!G [ㅎ] | !K [하] | !, [] 하 [] | !0 [] | !R [ㄱ] | !K [가] | !Return [] 가 []",
         "[ㅎ] [하] [] 하 [] , , [] 0 0 [ㄱ] [가] [] 가 [] Return"},
        {"!G [ㅎ] | !Backspace [] | !Backspace [] | !Left []", "[ㅎ] [] [] Backspace [] Left"},
        {"!G [ㅎ] | !Ctrl [] ㅎ [] | !^V V []", "[ㅎ] [] ㅎ [] Left Ctrl [] V"},
        {"!G [ㅎ] | !Hangul [] ㅎ [] | !A A a | !Return Return", "[ㅎ] [] ㅎ [] A a Return"},
        {"!G [한] | !Down | !Return [] 韓", "[한] [] 韓"},  // These keys select from the list of ideograms.
        {"!M [ㅎ] | !1 [] ㅎ [ㅎ] | !1 [하]",
         "[ㅎ] [] ㅎ [ㅎ] [하]"},  // This keyboard has Korean letters on the digits.
        // During a composition, the Chinese input method passes no hot keys on to SDL. The game must get them
        // nevertheless.
        {"!N [年] | !I [你] | !Ctrl Ctrl | !^V | !1 你 []", "[年] [你] Left Ctrl V 你 []"},
        {"!N [年] | !, ， | !Escape [] | !, ， | !Return Return", "[年] ， [年] [] ， Return"},
        // The Japanese input method passes hot keys on to SDL, but not the Ctrl key itself.
        {"!K [k] | !Ctrl | !^V V | !^A [k] | !Return か []", "[k] Left Ctrl V [k] か []"},
    };
    for (const auto& [input, output] : kCases) {
        KeyEventMerger keys([] { return false; });
        EXPECT_EQ(MergeAndDescribe(keys, input), output);
    }
}

// When the game has taken a composition as a text, it tells the input method to drop the composition. Some
// input methods write it nevertheless. The text must not appear twice.
TEST(KeyEvents, LeaveOutTextThatTheGameAlreadyHas) {
    KeyEventMerger keys([] { return false; });
    EXPECT_EQ(MergeAndDescribe(keys, "!G [한] | Click [] 한 [] | !G [ㅎ] | !Return [] 한 []"),
              "[한] Click [] [ㅎ] [] 한 [] Return");
    EXPECT_EQ(
        MergeAndDescribe(keys, "!G [한] | Click | !G [] 한 [] [ㅎ] | Click | !G [한] | !Return [] 한 []"),
        "[한] Click [] [ㅎ] Click [한] [] 한 [] Return");
}

TEST(KeyEvents, KeepTextAndCompositionWhenTheFocusIsLost) {
    KeyEventMerger keys([] { return false; });
    std::vector<SDL_Event> input = MakeEvents("[k] A a");
    input[1].key.keysym.mod = KMOD_LCTRL;
    EXPECT_EQ(DescribeEvents(keys.Merge(input, true)), "[k] a A [k]");
}

TEST(KeyEvents, WaitForTheInputMethod) {
    constexpr struct {
        const char *composed, *input;
        bool lacksAnswer;
    } kCases[] = {
        {"", "!A A a", false},   {"", "!N", true},           {"", "!N [年]", false},
        {"한", "!Return", true}, {"한", "!Return []", true}, {"한", "!Return [] 한", false},
        {"한", "Return", true},  {"你", "!, ，", true},      {"你", "!Ctrl", false},
    };
    for (const auto& [composed, input, lacksAnswer] : kCases) {
        KeyEventMerger keys([] { return false; });
        MergeAndDescribe(keys, '[' + std::string(composed) + ']');
        EXPECT_EQ(keys.IsWaitingForInputMethod(MakeEvents(input)), lacksAnswer) << composed << input;
    }
}

// Before the first syllable is composed, the game has to ask which input method is active.
TEST(KeyEvents, CheckForTheKoreanInputMethodBeforeTheFirstSyllable) {
    KeyEventMerger korean([] { return true; }), other([] { return false; });
    EXPECT_EQ(MergeAndDescribe(other, "!Return [] | !1 []"), "[] []");
    EXPECT_EQ(MergeAndDescribe(korean, "!Return [] | !1 []"), "[] Return [] 1 1");

    KeyEventMerger unasked([]() -> bool { throw std::logic_error("asked for a key that was of use"); });
    EXPECT_NO_THROW(MergeAndDescribe(unasked, "!Return Return | !Space 　 | !1 [１] | !A"));
}
