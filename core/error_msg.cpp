#include "core/error_msg.h"

#include <mutex>
#include <thread>
#include <utility>
#include <vector>

#include "core/service.h"
#include "platform/encoding.h"
#include "platform/window.h"

namespace {

int ShowSystemBox(const std::string& text) {
    return platform::ShowMessageBox("Error", platform::ToUtf8(text, g_codePage)) ? 1 : 0;
}

const std::thread::id g_mainThread = std::this_thread::get_id();
thread_local int t_deferring = 0;

ErrorBox g_box = &ShowSystemBox;
std::mutex g_waitingLock;
std::vector<std::string> g_waiting;

bool MayShow() { return t_deferring == 0 && std::this_thread::get_id() == g_mainThread; }

}  // namespace

int ErrorMsg(const std::string& text) {
    if (MayShow()) return g_box(text);
    const std::lock_guard guard(g_waitingLock);
    g_waiting.push_back(text);
    return 0;
}

int ErrorNumber(int number) { return ErrorMsg(std::to_string(number) + "\n"); }

DeferErrors::DeferErrors() { ++t_deferring; }

DeferErrors::~DeferErrors() {
    --t_deferring;
    if (MayShow()) ShowDeferredErrors();
}

void ShowDeferredErrors() {
    std::vector<std::string> texts;
    {
        const std::lock_guard guard(g_waitingLock);
        texts = std::exchange(g_waiting, {});
    }
    for (const std::string& text : texts) g_box(text);
}

void SetErrorBox(ErrorBox box) { g_box = box == nullptr ? &ShowSystemBox : box; }
