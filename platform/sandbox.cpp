/*
 * Confines the current process to computing and to exchanging messages over descriptor 0, which
 * serves both directions and so must be open for reading and writing. A message is its length, as
 * four bytes in the machine's byte order, followed by that many bytes. Receiving and sending wait
 * until a whole message has passed.
 */
#include "platform/sandbox.h"

#include <seccomp.h>
#include <signal.h>
#include <sys/prctl.h>
#include <sys/resource.h>
#include <sys/time.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <cstdlib>

namespace platform {

namespace {

// One `read` may return fewer bytes than asked for. The end of the stream counts as a failure,
// even in the middle of a message.
bool ReadAll(char* bytes, std::size_t size) {
    while (size > 0) {
        const ssize_t done = read(STDIN_FILENO, bytes, size);
        if (done < 0 && errno == EINTR) continue;
        if (done <= 0) return false;
        bytes += done;
        size -= static_cast<std::size_t>(done);
    }
    return true;
}

bool WriteAll(const char* bytes, std::size_t size) {
    while (size > 0) {
        const ssize_t done = write(STDIN_FILENO, bytes, size);
        if (done < 0 && errno == EINTR) continue;
        if (done <= 0) return false;
        bytes += done;
        size -= static_cast<std::size_t>(done);
    }
    return true;
}

// Makes the system refuse all system calls except `kNeeded`. These are for messages, memory, the time and the
// end of the process. The C library and the sanitizers of test builds need a few, too.
bool InstallSystemCallFilter() {
    constexpr int kNeeded[] = {
        SCMP_SYS(read),      SCMP_SYS(write),         SCMP_SYS(brk),          SCMP_SYS(mmap),
        SCMP_SYS(mremap),    SCMP_SYS(munmap),        SCMP_SYS(mprotect),     SCMP_SYS(madvise),
        SCMP_SYS(setitimer), SCMP_SYS(exit_group),    SCMP_SYS(rt_sigreturn), SCMP_SYS(sigaltstack),
        SCMP_SYS(futex),     SCMP_SYS(clock_gettime),
    };
    const scmp_filter_ctx filter = seccomp_init(SCMP_ACT_ERRNO(EPERM));
    const auto isAllowed = [filter](int call) {
        return seccomp_rule_add(filter, SCMP_ACT_ALLOW, call, 0) == 0;
    };
    // The null check comes first, because the rules are added to `filter`.
    return filter != nullptr && std::ranges::all_of(kNeeded, isAllowed) && seccomp_load(filter) == 0;
}

}  // namespace

void EnterSandbox() {
    constexpr rlimit kNone{0, 0};
    prctl(PR_SET_PDEATHSIG, SIGKILL);
    setrlimit(RLIMIT_CORE, &kNone);
    // The filter comes last, because it refuses `prctl` and `setrlimit`.
    if (!InstallSystemCallFilter()) std::_Exit(EXIT_FAILURE);
}

// The timer sends SIGPROF, which ends a process that doesn't handle it. 2500 becomes 2 seconds and
// 500000 microseconds, while 0 switches the timer off. The filter lets `setitimer` through, so
// this also works inside the sandbox.
void LimitProcessorTime(std::uint32_t milliseconds) {
    itimerval timer{};
    timer.it_value.tv_sec = milliseconds / 1000;
    timer.it_value.tv_usec = milliseconds % 1000 * 1000;
    setitimer(ITIMER_PROF, &timer, nullptr);
}

bool ReceiveProcessMessage(std::string& message) {
    std::uint32_t length = 0;
    if (!ReadAll(reinterpret_cast<char*>(&length), sizeof length)) return false;
    message.resize(length);
    return ReadAll(message.data(), length);
}

bool SendProcessMessage(std::string_view message) {
    const auto length = static_cast<std::uint32_t>(message.size());
    return WriteAll(reinterpret_cast<const char*>(&length), sizeof length) &&
           WriteAll(message.data(), message.size());
}

}  // namespace platform
