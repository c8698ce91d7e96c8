// The boxes, the clipboard and the browser of the player's system.
#include <pthread.h>
#include <sys/mman.h>
#include <unistd.h>

#include <atomic>
#include <csignal>
#include <cstdio>

#include "platform/letter_case.h"
#include "platform/sdl_window.h"

namespace platform {

namespace {

// While one lives, SIGTERM also ends the process in which SDL shows a box and for which it waits: else a
// client that is told to end would wait for the player.
class BoxEnder {
public:
    BoxEnder() {
        static const bool isReady = [] {
            void* page =
                mmap(nullptr, sizeof *s_process, PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
            if (page == MAP_FAILED) return false;
            s_process = new (page) std::atomic<pid_t>(0);
            return pthread_atfork(nullptr, nullptr, InNewProcess) == 0;
        }();
        if (!isReady) return;
        s_isUp = true;
        s_isToldToEnd = 0;
        struct sigaction action {};
        action.sa_handler = End;
        sigaction(SIGTERM, &action, &s_before);
    }
    ~BoxEnder() {
        if (!s_isUp) return;
        sigaction(SIGTERM, &s_before, nullptr);
        s_isUp = false;
        *s_process = 0;
    }

private:
    static void InNewProcess() {
        if (!s_isUp) return;
        if (s_isToldToEnd) _exit(1);  // SDL tries another way to show the box
        std::signal(SIGTERM, SIG_DFL);
        *s_process = getpid();
    }
    static void End(int signal) {
        s_isToldToEnd = 1;
        if (*s_process != 0) kill(*s_process, SIGTERM);
        if (s_before.sa_handler != SIG_DFL && s_before.sa_handler != SIG_IGN) s_before.sa_handler(signal);
    }

    static inline std::atomic<pid_t>* s_process = nullptr;  // shared with that process
    static inline bool s_isUp = false;
    static inline volatile std::sig_atomic_t s_isToldToEnd = 0;
    static inline struct sigaction s_before {};
};

bool IsToldToEnd() {
    SDL_PumpEvents();
    return SDL_HasEvent(SDL_QUIT) == SDL_TRUE;
}

}  // namespace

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
    if (IsToldToEnd()) return !isQuestion;
    const BoxEnder ender;
    int chosen = 0;
    return SDL_ShowMessageBox(&box, &chosen) != 0 || chosen == 1;
}

bool OpenWebPage(const std::string& url) {
    const std::string address = Lowered(url);
    if (!address.starts_with("http://") && !address.starts_with("https://")) return false;
    return InitVideo() && HasDisplay() && SDL_OpenURL(url.c_str()) == 0;
}

}  // namespace platform
