#include "platform/kept_keys.h"

#include <algorithm>
#include <cstdio>
#include <string_view>
#include <utility>

#include "platform/sdl_window.h"

namespace platform {

namespace {

constexpr Uint32 kDisplay = ~0u;  // stands for the window; `keysym.unused` holds what the key types

bool IsFromDisplay(const SDL_Event& event) {
    if (event.type == SDL_TEXTINPUT) return event.text.windowID == kDisplay;
    return (event.type == SDL_KEYDOWN || event.type == SDL_KEYUP) && event.key.windowID == kDisplay;
}

constexpr std::size_t kLetter = 3;  // bytes of a Korean one

bool IsKorean(std::string_view utf8) {
    struct Range {
        std::string_view first, last;
    };
    constexpr Range kRanges[] = {
        {"\u1100", "\u11ff"}, {"ㄱ", "ㆎ"}, {"가", "힣"}};  // parts, letters, syllables
    for (; !utf8.empty(); utf8.remove_prefix(std::min(kLetter, utf8.size()))) {
        const auto isIn = [letter = utf8.substr(0, kLetter)](const Range& range) {
            return letter >= range.first && letter <= range.last;
        };
        if (std::ranges::none_of(kRanges, isIn)) return false;
    }
    return true;
}

bool IsLetter(const SDL_Keysym& key) { return key.sym >= SDLK_a && key.sym <= SDLK_z; }
bool IsSign(const SDL_Keysym& key) { return key.sym > SDLK_SPACE && key.sym < SDLK_DELETE && !IsLetter(key); }

// The library's own event of a key comes right behind the display's: that one was not kept.
void TakeOutTold(std::vector<SDL_Event>& events) {
    std::vector<SDL_Event> rest;
    for (auto event = events.begin(); event != events.end(); ++event) {
        const auto next = event + 1;
        const bool isTold = IsFromDisplay(*event) && next != events.end() && next->type == event->type &&
                            !IsFromDisplay(*next);
        if (!isTold) rest.push_back(*event);
    }
    events = std::move(rest);
}

// The press that was kept, if nothing else was pressed; of several nobody knows which did what.
const SDL_Keysym* FindOnlyPress(const std::vector<SDL_Event>& events) {
    const auto isPress = [](const SDL_Event& event) {
        return event.type == SDL_KEYDOWN && event.key.keysym.sym != SDLK_UNKNOWN;
    };
    if (std::ranges::count_if(events, isPress) != 1) return nullptr;
    const SDL_Event& press = *std::ranges::find_if(events, isPress);
    return IsFromDisplay(press) ? &press.key.keysym : nullptr;
}

// Something else has come of a key than the end of a syllable.
bool TellsUse(const SDL_Event& event) {
    const char* const composition = CompositionOf(event);
    if (composition != nullptr) return *composition != '\0';
    return event.type == SDL_TEXTINPUT && !IsKorean(event.text.text);
}

// Nothing has come of a key that composes nothing by itself.
bool LacksKey(const std::vector<SDL_Event>& events) {
    const auto isKept = [](const SDL_Event& event) {
        return event.type == SDL_KEYDOWN && IsFromDisplay(event) && event.key.keysym.sym != SDLK_UNKNOWN &&
               !IsLetter(event.key.keysym);
    };
    return std::ranges::any_of(events, isKept) && std::ranges::none_of(events, TellsUse);
}

SDL_Event MakeText(char letter) {
    SDL_Event text{};
    text.type = SDL_TEXTINPUT;
    text.text.windowID = kDisplay;
    text.text.text[0] = letter;
    return text;
}

}  // namespace

SDL_Event MakeDisplayKey(bool isPress, const SDL_Keysym& key, char typed) {
    SDL_Event event{};
    event.type = isPress ? SDL_KEYDOWN : SDL_KEYUP;
    event.key.windowID = kDisplay;
    event.key.keysym = key;
    event.key.keysym.unused = static_cast<unsigned char>(typed);
    return event;
}

bool IsHangulChosen() {
    std::FILE* const answer = popen("timeout 0.5 ibus engine 2>/dev/null", "r");
    if (answer == nullptr) return false;
    char name[16] = {};
    const bool isAnswered = std::fgets(name, sizeof name, answer) != nullptr;
    pclose(answer);
    return isAnswered && std::string_view(name) == "hangul\n";
}

bool KeptKeys::IsOfUse(const SDL_Keysym& key, bool isComposing) const {
    if (key.sym == SDLK_UNKNOWN) return true;  // such as the one between Hangul and Latin letters
    if ((key.mod & (KMOD_CTRL | KMOD_ALT)) != 0) return false;
    if (key.sym == SDLK_BACKSPACE) return isComposing;
    if (key.sym == SDLK_SPACE) return (key.mod & KMOD_SHIFT) != 0;  // turns to Latin letters, too
    return IsLetter(key) || (m_writesSigns && IsSign(key));
}

std::vector<SDL_Event> KeptKeys::PutInto(std::vector<SDL_Event> events, bool isComposing) {
    for (const SDL_Event& event : events) {
        const char* const composition = CompositionOf(event);
        if (composition != nullptr && *composition != '\0')
            m_isKorean = IsKorean(std::string_view(composition).substr(0, kLetter));
    }
    TakeOutTold(events);
    // Other input methods have a use for such keys, too, as for the digits of a list: so its name decides.
    if (!m_isKorean && !isComposing && LacksKey(events)) m_isKorean = m_isHangulChosen();
    if (!m_isKorean) {
        std::erase_if(events, IsFromDisplay);
        return events;
    }
    const SDL_Keysym* const onlyPress = FindOnlyPress(events);
    const bool wasUsed = onlyPress != nullptr && std::ranges::any_of(events, TellsUse);
    if (onlyPress != nullptr && IsSign(*onlyPress)) m_writesSigns = wasUsed;
    std::vector<SDL_Event> all;
    for (const SDL_Event& event : events) {
        const bool isKeptPress = IsFromDisplay(event) && event.type == SDL_KEYDOWN;
        if (isKeptPress) isComposing = wasUsed || IsOfUse(event.key.keysym, isComposing);
        if (isKeptPress && isComposing) continue;
        all.push_back(event);
        const auto typed = isKeptPress ? static_cast<char>(event.key.keysym.unused) : '\0';
        if (typed != '\0') all.push_back(MakeText(typed));
    }
    return all;
}

void KeptKeys::TakeOutUsed(std::vector<SDL_Event>& events) {
    const auto isEnd = [](const SDL_Event& event) {
        const char* const composition = CompositionOf(event);
        return composition != nullptr && *composition == '\0';
    };
    if (std::ranges::none_of(events, isEnd)) std::erase_if(events, IsFromDisplay);
}

}  // namespace platform
