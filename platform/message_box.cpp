// The message boxes, the clipboard and the web browser of the player's system.
#include <pthread.h>
#include <sys/mman.h>
#include <unistd.h>

#include <atomic>
#include <csignal>
#include <cstdio>
#include <utility>

#include "platform/letter_case.h"
#include "platform/sdl_window.h"
#include "platform/software_driver.h"

namespace platform {

namespace {

// Set once the system has told the program to terminate. From then on, no box is shown, because nobody may be
// there to answer it.
volatile std::sig_atomic_t g_isTerminating = 0;
void (*g_previousHandler)(int) = SIG_DFL;  // SDL's handler for SIGTERM.

// SDL shows a message box in a child process and waits for it. While an object of this class exists, a signal
// to terminate also ends that process.
class MessageBoxCloser {
public:
    MessageBoxCloser() {
        static const bool isReady = [] {
            void* page =
                mmap(nullptr, sizeof *s_process, PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
            if (page == MAP_FAILED) return false;
            s_process = new (page) std::atomic<pid_t>(0);
            return pthread_atfork(nullptr, nullptr, OnFork) == 0;
        }();
        s_isUp = isReady;
    }
    ~MessageBoxCloser() {
        if (s_isUp) *s_process = 0;
        s_isUp = false;
    }
    static void Close() {
        if (s_isUp && *s_process != 0) kill(*s_process, SIGTERM);
    }

private:
    static void OnFork() {
        if (!s_isUp) return;
        // `Close` has ended the first process, so SDL tries to show the box in another way. This ends that
        // attempt, too.
        if (g_isTerminating) _exit(1);
        std::signal(SIGTERM, SIG_DFL);
        *s_process = getpid();
    }

    static inline std::atomic<pid_t>* s_process = nullptr;  // Shared with the child process.
    static inline volatile bool s_isUp = false;
};

void OnTerminate(int) {
    g_isTerminating = 1;
    MessageBoxCloser::Close();
    g_previousHandler(SIGTERM);  // SDL's handler ignores SIGHUP, so it gets SIGTERM for both signals.
}

bool IsTerminating() {
    SDL_PumpEvents();
    return g_isTerminating != 0 || SDL_HasEvent(SDL_QUIT) == SDL_TRUE;
}

}  // namespace

void CloseBoxesOnTermination() {
    struct sigaction action{};
    sigaction(SIGTERM, nullptr, &action);
    if (action.sa_handler == SIG_DFL || action.sa_handler == SIG_IGN || action.sa_handler == OnTerminate)
        return;
    g_previousHandler = std::exchange(action.sa_handler, OnTerminate);
    sigaction(SIGTERM, &action, nullptr);
    // SIGHUP tells that the terminal was closed. It stays ignored if the program was started to
    // outlive the terminal.
    struct sigaction hangUp{};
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
    if (IsTerminating()) return !isQuestion;
    const MessageBoxCloser closer;
    int chosen = 0;
    return SDL_ShowMessageBox(&box, &chosen) != 0 || chosen == 1;
}

bool OpenWebPage(const std::string& url) {
    const std::string address = Lowered(url);
    if (!address.starts_with("http://") && !address.starts_with("https://")) return false;
    ForgetSoftwareDriver();
    return InitVideo() && HasDisplay() && SDL_OpenURL(url.c_str()) == 0;
}

}  // namespace platform
