// The boxes, the clipboard and the browser of the player's system.
#include <cstdio>

#include "platform/letter_case.h"
#include "platform/sdl_window.h"

namespace platform {

std::string ClipboardText() {
    if (!InitVideo()) return {};
    char* text = SDL_GetClipboardText();
    std::string result = text != nullptr ? text : "";
    SDL_free(text);
    return result;
}

void SetClipboardText(const std::string& utf8) {
    if (InitVideo()) SDL_SetClipboardText(utf8.c_str());
}

bool ShowMessageBox(const std::string& utf8Title, const std::string& utf8Text, BoxButtons buttons) {
    std::fprintf(stderr, "%s: %s\n", utf8Title.c_str(), utf8Text.c_str());
    if (!InitVideo() || !HasDisplay()) return true;
    const bool isQuestion = buttons != BoxButtons::Ok;
    const SDL_MessageBoxButtonData choices[] = {
        {SDL_MESSAGEBOX_BUTTON_RETURNKEY_DEFAULT, 1, buttons == BoxButtons::YesNo ? "Yes" : "OK"},
        {SDL_MESSAGEBOX_BUTTON_ESCAPEKEY_DEFAULT, 0, buttons == BoxButtons::YesNo ? "No" : "Cancel"},
    };
    const SDL_MessageBoxData box = {isQuestion ? SDL_MESSAGEBOX_INFORMATION : SDL_MESSAGEBOX_ERROR,
                                    SDL_GetKeyboardFocus(),
                                    utf8Title.c_str(),
                                    utf8Text.c_str(),
                                    isQuestion ? 2 : 1,
                                    choices,
                                    nullptr};
    int chosen = 0;
    return SDL_ShowMessageBox(&box, &chosen) != 0 || chosen == 1;
}

bool OpenWebPage(const std::string& url) {
    const std::string address = Lowered(url);
    if (!address.starts_with("http://") && !address.starts_with("https://")) return false;
    return InitVideo() && HasDisplay() && SDL_OpenURL(url.c_str()) == 0;
}

}  // namespace platform
