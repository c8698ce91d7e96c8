/*
 * Sends each error to a box at once if it comes from the main thread, and otherwise puts it in a
 * locked list that `ShowDeferredErrors` empties later. Errors that are hidden on their thread go
 * nowhere.
 */
#include "core/error_msg.h"

#include <mutex>
#include <thread>
#include <utility>
#include <vector>

#include "platform/files.h"
#include "platform/window.h"

namespace {

struct Error {
    std::string text;
    std::string caption;
};

const std::thread::id g_mainThread = std::this_thread::get_id();

ErrorBox g_box = nullptr;
// A count instead of a flag, so that nested objects work: the errors stay hidden until the
// outermost one is destroyed.
thread_local int g_hiding = 0;  // The number of `HideErrors` objects on this thread.
std::mutex g_waitingLock;
std::vector<Error> g_waiting;

int Show(const Error& error) {
    if (g_box != nullptr) return g_box(error.text);
    return platform::ShowMessageBox(platform::NameToUtf8(error.caption), platform::NameToUtf8(error.text))
               ? 1
               : 0;
}

}  // namespace

HideErrors::HideErrors() { ++g_hiding; }
HideErrors::~HideErrors() { --g_hiding; }
bool HideErrors::IsActive() { return g_hiding > 0; }

int ErrorMsg(const std::string& text, const std::string& caption) {
    if (g_hiding > 0) return 0;
    if (std::this_thread::get_id() == g_mainThread) return Show({text, caption});
    const std::lock_guard guard(g_waitingLock);
    g_waiting.push_back({text, caption});
    return 0;
}

int ErrorNumber(int number) { return ErrorMsg(std::to_string(number) + "\n"); }

void ShowDeferredErrors() {
    // Takes the whole list under the lock but shows it afterwards. Otherwise, other threads that
    // report errors would wait until the player closes the boxes.
    std::vector<Error> errors;
    {
        const std::lock_guard guard(g_waitingLock);
        errors = std::exchange(g_waiting, {});
    }
    for (const Error& error : errors) Show(error);
}

void SetErrorBox(ErrorBox box) { g_box = box; }
