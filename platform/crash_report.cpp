#include "platform/crash_report.h"

#include <dlfcn.h>
#include <execinfo.h>
#include <fcntl.h>
#include <link.h>
#include <signal.h>
#include <unistd.h>
#include <unwind.h>

#include <array>
#include <charconv>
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
    {SIGTRAP, "it came upon an instruction that stops it"},  // GCC's trap on ARM.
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

// Writes an address in the program so that addr2line accepts the line as it is: as "function+0x12", or as a
// number if the function isn't exported. For an address in a library, the line begins with the library's
// path.
void WriteAddress(int file, std::uintptr_t address) {
    void* const pointer = reinterpret_cast<void*>(address);
    Dl_info symbol{};
    link_map* binary = nullptr;
    const int isFound = dladdr1(pointer, &symbol, reinterpret_cast<void**>(&binary), RTLD_DL_LINKMAP);
    const bool isInProgram = isFound != 0 && *binary->l_name == '\0';  // Only libraries have a name there.
    if (!isInProgram) return backtrace_symbols_fd(&pointer, 1, file);
    std::uintptr_t start = binary->l_addr;
    if (symbol.dli_sname != nullptr) {
        Write(file, symbol.dli_sname);
        Write(file, "+");
        start = reinterpret_cast<std::uintptr_t>(symbol.dli_saddr);
    }
    std::array<char, 20> digits{};
    std::to_chars(digits.begin(), digits.end(), address - start, 16);
    Write(file, "0x");
    Write(file, digits.data());
    Write(file, "\n");
}

struct CallList {
    int file;
    bool hasBegun = false;
    int remaining = 64;  // Limits the report of an endless recursion.
};

// `_Unwind_Backtrace` calls this for each function, innermost first. The signal handler's own functions come
// before the one that has crashed, and are skipped.
_Unwind_Reason_Code WriteCall(_Unwind_Context* context, void* data) {
    CallList& list = *static_cast<CallList*>(data);
    int hasCrashed = 0;
    const std::uintptr_t address = _Unwind_GetIPInfo(context, &hasCrashed);
    if (hasCrashed != 0) list.hasBegun = true;
    if (!list.hasBegun) return _URC_NO_REASON;
    const bool isEnd = hasCrashed == 0 && address == 0;
    if (isEnd || list.remaining-- == 0) return _URC_NORMAL_STOP;
    // A return address is behind the call, often in the next line of the code.
    WriteAddress(list.file, hasCrashed != 0 ? address : address - 1);
    return _URC_NO_REASON;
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
    CallList list{.file = file};
    _Unwind_Backtrace(WriteCall, &list);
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
