// The boxes, the clipboard and the browser of the player's system.
#include <pthread.h>
#include <sys/mman.h>
#include <unistd.h>

#include <atomic>
#include <csignal>
#include <cstdio>
#include <utility>

#include "platform/letter_case.h"
#include "platform/sdl_window.h"

namespace platform {

namespace {

// Set for good once the system has told the program to end: nobody is there to answer a box.
volatile std::sig_atomic_t g_isToldToEnd = 0;
void (*g_usualEnd)(int) = SIG_DFL;  // what SDL does at the signal

// SDL shows a box in a process of its own and waits for that. While one lives, that process ends at the
// signal, too.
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
        s_isUp = isReady;
    }
    ~BoxEnder() {
        if (s_isUp) *s_process = 0;
        s_isUp = false;
    }
    static void End() {
        if (s_isUp && *s_process != 0) kill(*s_process, SIGTERM);
    }

private:
    static void InNewProcess() {
        if (!s_isUp) return;
        if (g_isToldToEnd) _exit(1);  // SDL tries another way to show the box
        std::signal(SIGTERM, SIG_DFL);
        *s_process = getpid();
    }

    static inline std::atomic<pid_t>* s_process = nullptr;  // shared with that process
    static inline volatile bool s_isUp = false;
};

void OnEnd(int) {
    g_isToldToEnd = 1;
    BoxEnder::End();
    g_usualEnd(SIGTERM);  // it hears no other one
}

bool IsToldToEnd() {
    SDL_PumpEvents();
    return g_isToldToEnd != 0 || SDL_HasEvent(SDL_QUIT) == SDL_TRUE;
}

}  // namespace

void WatchForEnd() {
    struct sigaction action {};
    sigaction(SIGTERM, nullptr, &action);
    if (action.sa_handler == SIG_DFL || action.sa_handler == SIG_IGN || action.sa_handler == OnEnd) return;
    g_usualEnd = std::exchange(action.sa_handler, OnEnd);
    sigaction(SIGTERM, &action, nullptr);
    // The terminal closes. Who has begun the program to outlive it has the signal ignored.
    struct sigaction hangUp {};
    sigaction(SIGHUP, nullptr, &hangUp);
    if (hangUp.sa_handler == SIG_DFL) sigaction(SIGHUP, &action, nullptr);
}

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
