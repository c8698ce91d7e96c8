/*
 * Takes abilities away from the process it runs in, and exchanges letters over standard input,
 * which serves for both directions. A letter is its length as four bytes in the machine's order,
 * then its bytes. Both helpers loop, because one call may move fewer bytes than asked.
 */
#include "platform/confinement.h"

#include <signal.h>
#include <sys/prctl.h>
#include <sys/resource.h>
#include <sys/time.h>
#include <unistd.h>

#include <cerrno>

namespace platform {

namespace {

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

}  // namespace

void ConfineThisProcess() {
    prctl(PR_SET_PDEATHSIG, SIGKILL);
    constexpr rlimit kNone{0, 0};
    // The limit on descriptors only stops new ones, so standard input stays usable for letters.
    for (const auto resource : {RLIMIT_CORE, RLIMIT_FSIZE, RLIMIT_NOFILE, RLIMIT_NPROC})
        setrlimit(resource, &kNone);
}

void LimitProcessorTime(std::uint32_t milliseconds) {
    itimerval timer{};
    timer.it_value.tv_sec = milliseconds / 1000;
    timer.it_value.tv_usec = milliseconds % 1000 * 1000;
    // Counts user and system time, then sends SIGPROF, which ends the process by default. 2500 ms
    // becomes 2 s and 500000 µs.
    setitimer(ITIMER_PROF, &timer, nullptr);
}

bool ReceiveLetter(std::string& letter) {
    std::uint32_t length = 0;
    if (!ReadAll(reinterpret_cast<char*>(&length), sizeof length)) return false;
    letter.resize(length);
    return ReadAll(letter.data(), length);
}

bool SendLetter(std::string_view letter) {
    const auto length = static_cast<std::uint32_t>(letter.size());
    return WriteAll(reinterpret_cast<const char*>(&length), sizeof length) &&
           WriteAll(letter.data(), letter.size());
}

}  // namespace platform
