#include "platform/kept_keys.h"

#include <algorithm>
#include <string_view>

#include "platform/sdl_window.h"

namespace platform {

namespace {

constexpr Uint32 kDisplay = ~0u;  // stands for the window; `keysym.unused` holds what the key types

bool IsFromDisplay(const SDL_Event& event) {
    if (event.type == SDL_TEXTINPUT) return event.text.windowID == kDisplay;
    return (event.type == SDL_KEYDOWN || event.type == SDL_KEYUP) && event.key.windowID == kDisplay;
}

bool IsKorean(std::string_view utf8) {
    const std::string_view letter = utf8.substr(0, 3);
    return (letter >= "ㄱ" && letter <= "ㆎ") || (letter >= "가" && letter <= "힣");
}

bool IsOfUse(const SDL_Keysym& key, bool isComposing) {
    if (key.sym == SDLK_UNKNOWN) return true;  // such as the one between Hangul and Latin letters
    if ((key.mod & (KMOD_CTRL | KMOD_ALT)) != 0) return false;
    if (key.sym == SDLK_BACKSPACE) return isComposing;
    if (key.sym == SDLK_SPACE) return (key.mod & KMOD_SHIFT) != 0;  // turns to Latin letters, too
    return key.sym >= SDLK_a && key.sym <= SDLK_z;
}

// Some Korean keyboards have letters on the keys of digits and signs, and a list of ideograms takes further
// keys. Then something else comes of a key than the end of a syllable. Of which one, is known where it was
// alone.
bool HasOtherUse(const std::vector<SDL_Event>& events) {
    const auto isPress = [](const SDL_Event& event) {
        return IsFromDisplay(event) && event.type == SDL_KEYDOWN;
    };
    const auto tellsUse = [](const SDL_Event& event) {
        const char* const composition = CompositionOf(event);
        if (composition != nullptr) return *composition != '\0';
        return event.type == SDL_TEXTINPUT && !IsKorean(event.text.text);
    };
    return std::ranges::count_if(events, isPress) == 1 && std::ranges::any_of(events, tellsUse);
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

std::vector<SDL_Event> KeptKeys::PutInto(std::vector<SDL_Event> events, bool isComposing) {
    for (const SDL_Event& event : events) {
        const char* const composition = CompositionOf(event);
        if (composition != nullptr && *composition != '\0') m_isKorean = IsKorean(composition);
    }
    if (!m_isKorean) {
        std::erase_if(events, IsFromDisplay);
        return events;
    }
    const bool hasOtherUse = HasOtherUse(events);
    std::vector<SDL_Event> all;
    for (auto event = events.begin(); event != events.end(); ++event) {
        const auto next = event + 1;
        const bool isFromDisplay = IsFromDisplay(*event), isPress = event->type == SDL_KEYDOWN;
        if (isFromDisplay && next != events.end() && next->type == event->type && !IsFromDisplay(*next))
            continue;
        const bool isOfUse = hasOtherUse || IsOfUse(event->key.keysym, isComposing);
        if (!isFromDisplay || !isPress || !isOfUse) all.push_back(*event);
        if (!isFromDisplay || !isPress) continue;
        isComposing = isOfUse;
        if (const auto typed = static_cast<char>(event->key.keysym.unused); !isOfUse && typed != '\0')
            all.push_back(MakeText(typed));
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
