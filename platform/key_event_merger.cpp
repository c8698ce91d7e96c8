#include "platform/key_event_merger.h"

#include <algorithm>
#include <cstdio>
#include <string_view>
#include <utility>

#include "platform/sdl_window.h"

namespace platform {

namespace {

// The window id of the key events that are made from the key messages of the display (X11). Their
// `keysym.unused` holds the character that the key types.
constexpr Uint32 kDisplay = ~0u;

bool IsFromDisplay(const SDL_Event& event) {
    return (event.type == SDL_KEYDOWN || event.type == SDL_KEYUP) && event.key.windowID == kDisplay;
}

constexpr std::size_t kKoreanLetterSize = 3;  // Bytes of a Korean letter in UTF-8.

bool IsKorean(std::string_view utf8) {
    struct Range {
        std::string_view first, last;
    };
    // Combining letters, single letters and syllables.
    constexpr Range kRanges[] = {{"\u1100", "\u11ff"}, {"ㄱ", "ㆎ"}, {"가", "힣"}};
    for (; !utf8.empty(); utf8.remove_prefix(std::min(kKoreanLetterSize, utf8.size()))) {
        const auto isIn = [letter = utf8.substr(0, kKoreanLetterSize)](const Range& range) {
            return letter >= range.first && letter <= range.last;
        };
        if (std::ranges::none_of(kRanges, isIn)) return false;
    }
    return true;
}

bool IsModifier(const SDL_Keysym& key) {
    constexpr SDL_Keycode kHeld[] = {SDLK_LSHIFT, SDLK_RSHIFT, SDLK_LCTRL, SDLK_RCTRL, SDLK_LALT, SDLK_RALT};
    return std::ranges::find(kHeld, key.sym) != std::end(kHeld);
}

bool IsLetterKey(const SDL_Keysym& key) { return key.sym >= SDLK_a && key.sym <= SDLK_z; }

// Returns whether a key types a character by itself, without the input method. Keys with Ctrl do so only in a
// few keyboard layouts. So if a text follows such a key while the input method is composing, the text comes
// from the input method.
bool TypesText(const SDL_Event& event, bool isComposing) {
    if (event.type != SDL_KEYDOWN || ((event.key.keysym.mod & KMOD_CTRL) != 0 && isComposing)) return false;
    const auto [scancode, sym, modifiers, unused] = event.key.keysym;
    if (scancode >= SDL_SCANCODE_KP_DIVIDE && scancode <= SDL_SCANCODE_KP_PLUS) return true;
    if (scancode >= SDL_SCANCODE_KP_1 && scancode <= SDL_SCANCODE_KP_PERIOD)
        return (modifiers & KMOD_NUM) != 0;
    return sym >= SDLK_SPACE && sym != SDLK_DELETE && (sym & SDLK_SCANCODE_MASK) == 0;
}

// Returns whether SDL's own event for the same key follows.
bool IsRepeatedBySdl(const std::vector<SDL_Event>& events, std::size_t i) {
    return i + 1 < events.size() && events[i + 1].type == events[i].type && !IsFromDisplay(events[i + 1]);
}

SDL_Event MakeTextEvent(Uint32 letter) {
    SDL_Event text{};
    text.type = SDL_TEXTINPUT;
    text.text.text[0] = static_cast<char>(letter);
    return text;
}

SDL_Event MakeCompositionEvent(const std::string& text) {
    SDL_Event composition{};
    composition.type = SDL_TEXTEDITING_EXT;
    composition.editExt.text = SDL_strdup(text.c_str());
    composition.editExt.start = -1;
    return composition;
}

}  // namespace

SDL_Event MakeDisplayKeyEvent(bool isPress, const SDL_Keysym& key, char typed) {
    SDL_Event event{};
    event.type = isPress ? SDL_KEYDOWN : SDL_KEYUP;
    event.key.windowID = kDisplay;
    event.key.keysym = key;
    event.key.keysym.unused = static_cast<unsigned char>(typed);
    return event;
}

bool IsKoreanInputMethodActive() {
    std::FILE* const answer = popen("timeout 0.5 ibus engine 2>/dev/null", "r");
    if (answer == nullptr) return false;
    char name[16] = {};
    const bool isAnswered = std::fgets(name, sizeof name, answer) != nullptr;
    pclose(answer);
    return isAnswered && std::string_view(name) == "hangul\n";
}

bool KeyEventMerger::Stroke::IsTakenByInputMethod() const {
    return press != nullptr && IsFromDisplay(*press);
}

// Returns whether the event comes from the input method. A text doesn't if it directly follows SDL's event
// for a key that types a text by itself.
bool KeyEventMerger::IsInputMethodEvent(const std::vector<SDL_Event>& events, std::size_t i) const {
    if (GetComposition(events[i]) != nullptr) return true;
    const bool isOwn = i > 0 && !IsFromDisplay(events[i - 1]) && TypesText(events[i - 1], IsComposing());
    return events[i].type == SDL_TEXTINPUT && !isOwn;
}

KeyEventMerger::Stroke KeyEventMerger::Read(const std::vector<SDL_Event>& events) const {
    Stroke stroke;
    for (std::size_t i = 0; i < events.size(); ++i) {
        if (events[i].type == SDL_KEYDOWN) stroke.press = &events[i];
        if (!IsInputMethodEvent(events, i)) continue;
        const char* const composition = GetComposition(events[i]);
        stroke.isComposing |= composition != nullptr && *composition != '\0';
        stroke.hasEnd |= composition != nullptr && *composition == '\0';
        stroke.hasText |= composition == nullptr;
        stroke.hasOtherText |= composition == nullptr && !IsKorean(events[i].text.text);
    }
    return stroke;
}

bool KeyEventMerger::IsWaitingForInputMethod(const std::vector<SDL_Event>& events) const {
    const Stroke stroke = Read(events);
    if (stroke.isComposing) return false;
    // When the player finishes a composition, the input method sends its text, and then an empty composition.
    // An empty composition without a text and without a key means that the player is switching to another
    // program. The event that says so arrives a little later.
    const bool isOver = stroke.hasText && stroke.hasEnd;
    if (stroke.press == nullptr) return IsComposing() && stroke.hasEnd && !isOver;
    if (IsModifier(stroke.press->key.keysym)) return false;
    return IsComposing() ? !isOver : stroke.IsTakenByInputMethod() && !stroke.hasText && !stroke.hasEnd;
}

// Returns whether the name of the input method has to be checked. An input method gets every key before the
// game does, but doesn't always have a use for it. The Korean one ignores digits, for example, while others
// use them to choose from a list. Until the player has typed the first Korean syllable, only the name tells
// which one is active.
bool KeyEventMerger::MustCheckInputMethod(const Stroke& stroke) const {
    if (!stroke.IsTakenByInputMethod() || m_isKorean || IsComposing() || stroke.isComposing ||
        stroke.hasOtherText)
        return false;
    const SDL_Keysym& key = stroke.press->key.keysym;
    return key.sym != SDLK_UNKNOWN && !IsModifier(key) && !IsLetterKey(key);
}

// Returns whether the input method had a use for the key. If not, the game gets the key.
bool KeyEventMerger::IsUsedByInputMethod(const Stroke& stroke) const {
    const SDL_Keysym& key = stroke.press->key.keysym;
    // Keys without a known symbol are always used, such as the one that switches between Korean and Latin
    // letters.
    if (key.sym == SDLK_UNKNOWN) return true;
    if (IsModifier(key)) return false;
    if (stroke.isComposing || stroke.hasOtherText) return true;
    const bool isHotKey = (key.mod & (KMOD_CTRL | KMOD_ALT)) != 0;
    if (!m_isKorean) return !isHotKey || !IsComposing() || stroke.hasEnd;
    if (isHotKey) return false;
    if (key.sym == SDLK_BACKSPACE) return IsComposing();
    // Shift and Space also switch to Latin letters.
    if (key.sym == SDLK_SPACE && (key.mod & KMOD_SHIFT) != 0) return true;
    if (IsLetterKey(key)) return true;
    // The input method uses all other keys only during a composition, for example the arrows to choose from a
    // list of Chinese characters.
    return IsComposing() && !stroke.hasEnd;
}

// Updates the composition with an event of the input method. Returns whether the game gets this event, too.
bool KeyEventMerger::UpdateComposition(const SDL_Event& answer) {
    const char* const composition = GetComposition(answer);
    if (composition == nullptr) return std::exchange(m_forgotten, {}) != answer.text.text;
    m_composed = composition;
    if (m_composed.empty()) return m_forgotten.empty();
    m_forgotten.clear();
    m_isKorean = IsKorean(m_composed.substr(0, kKoreanLetterSize));
    return true;
}

void KeyEventMerger::ForgetComposition() {
    if (IsComposing()) m_forgotten = std::exchange(m_composed, {});
}

std::vector<SDL_Event> KeyEventMerger::Merge(const std::vector<SDL_Event>& events, bool isLeaving) {
    const Stroke stroke = Read(events);
    if (MustCheckInputMethod(stroke)) m_isKorean = m_isKoreanInputMethodActive();
    const bool isLost = stroke.IsTakenByInputMethod() && !IsUsedByInputMethod(stroke);
    const bool isForgetting = isLeaving && !stroke.hasText;
    // The game gets the events in `behind` after those of the input method.
    std::vector<SDL_Event> sorted, behind;
    for (std::size_t i = 0; i < events.size(); ++i) {
        const SDL_Event& event = events[i];
        if (IsInputMethodEvent(events, i)) {
            const char* const composition = GetComposition(event);
            const bool isForgotten = isForgetting && composition != nullptr && *composition == '\0';
            if (!isForgotten && UpdateComposition(event)) sorted.push_back(event);
            continue;
        }
        const bool isKeptPress = event.type == SDL_KEYDOWN && IsFromDisplay(event);
        if (isKeptPress && !(isLost && &event == stroke.press)) continue;
        if (IsFromDisplay(event) && IsRepeatedBySdl(events, i)) continue;
        if (event.type == SDL_MOUSEBUTTONDOWN || IsFocusLoss(event)) ForgetComposition();
        (behind.empty() && event.type != SDL_KEYDOWN ? sorted : behind).push_back(event);
        if (isKeptPress && event.key.keysym.unused != 0)
            behind.push_back(MakeTextEvent(event.key.keysym.unused));
    }
    sorted.insert(sorted.end(), behind.begin(), behind.end());
    // For the game, a text ends the composition. Some input methods continue the composition after a text, so
    // the game gets the composition again.
    const auto last = std::find_if(sorted.rbegin(), sorted.rend(), [](const SDL_Event& event) {
        return event.type == SDL_TEXTINPUT || GetComposition(event) != nullptr;
    });
    if (IsComposing() && last != sorted.rend() && last->type == SDL_TEXTINPUT)
        sorted.push_back(MakeCompositionEvent(m_composed));
    return sorted;
}

}  // namespace platform
