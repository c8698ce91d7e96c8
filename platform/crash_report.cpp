#include "platform/crash_report.h"

#include <execinfo.h>
#include <fcntl.h>
#include <signal.h>
#include <unistd.h>

#include <array>
#include <cstring>
#include <filesystem>

#include "platform/files.h"
#include "platform/settings.h"

namespace platform {

namespace {

struct CrashSignal {
    int number;
    const char* words;
};
constexpr CrashSignal kSignals[] = {
    {SIGSEGV, "it used memory that it does not have"},
    {SIGBUS, "it used memory that the system could not provide"},
    {SIGFPE, "it divided by zero"},
    {SIGILL, "it came upon an instruction that this processor does not know"},
    {SIGABRT, "it gave up"},
};

// These are prepared in advance, because a program that crashes can't allocate memory any more.
std::array<std::string, 2> g_reportPaths;  // The second path is used if the first can't be written.
std::string g_viewerOption, g_commit;
// The signal handler's own stack, because the program's stack may be full.
std::array<char, 64 * 1024> g_stack;

void Write(int file, const char* text) {
    // If the text can't be written, the report is just shorter.
    if (write(file, text, std::strlen(text)) < 0) return;
}

// Returns the path of the report, or null if it can't be written.
const char* WriteReport(int signal) {
    int file = -1;
    const char* path = nullptr;
    for (auto next = g_reportPaths.begin(); file < 0 && next != g_reportPaths.end(); ++next) {
        path = next->c_str();
        file = open(path, O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0666);
    }
    if (file < 0) return nullptr;
    Write(file, "Built from ");
    Write(file, g_commit.c_str());
    Write(file, "\nThe game ended because of an error: ");
    for (const CrashSignal& row : kSignals) {
        if (row.number == signal) Write(file, row.words);
    }
    Write(file, ".\n\nWhere it was, innermost first:\n");
    void* calls[64];
    backtrace_symbols_fd(calls, backtrace(calls, std::size(calls)), file);
    close(file);
    return path;
}

void StartReportViewer(const char* report) {
    if (g_viewerOption.empty() || _Fork() != 0) return;
    sigset_t none;
    sigemptyset(&none);
    sigprocmask(SIG_SETMASK, &none, nullptr);
    execl("/proc/self/exe", "game", g_viewerOption.c_str(), report, nullptr);
    _exit(1);
}

// The signal has its default effect again while this function runs. So `raise` ends the program as soon as
// the function returns.
void OnCrash(int signal) {
    StartReportViewer(WriteReport(signal));
    raise(signal);
}

}  // namespace

bool InstallCrashHandler(const std::string& reportFile, const std::string& viewerOption,
                         const std::string& commit) {
    const auto path = ResolvePath(reportFile);
    if (!path) return false;
    const std::filesystem::path settings = UserSettingsPath();
    g_reportPaths = {*path, settings.parent_path() / std::filesystem::path(*path).filename()};
    g_viewerOption = viewerOption;
    g_commit = commit;
    void* call;
    backtrace(&call, 1);  // The first call loads a library, which may fail during a crash.

    const stack_t stack = {.ss_sp = g_stack.data(), .ss_flags = 0, .ss_size = g_stack.size()};
    stack_t there{};
    if (sigaltstack(nullptr, &there) != 0) return false;
    if ((there.ss_flags & SS_DISABLE) != 0 && sigaltstack(&stack, nullptr) != 0) return false;
    struct sigaction action{};
    action.sa_handler = OnCrash;
    action.sa_flags = SA_ONSTACK | SA_RESETHAND;
    for (const CrashSignal& row : kSignals) {
        struct sigaction before{};
        if (sigaction(row.number, nullptr, &before) != 0) return false;
        if (before.sa_handler == SIG_DFL && sigaction(row.number, &action, nullptr) != 0) return false;
    }
    return true;
}

void RemoveCrashHandler() {
    for (const CrashSignal& row : kSignals) {
        struct sigaction now{};
        if (sigaction(row.number, nullptr, &now) == 0 && now.sa_handler == OnCrash)
            signal(row.number, SIG_DFL);
    }
}

}  // namespace platform
