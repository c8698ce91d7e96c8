/*
 * Checks that a process that has called platform::EnterSandbox gets EPERM from a list of system
 * calls. Each call runs in a forked child of its own, so the test process stays outside the
 * sandbox, and the child reports the outcome through its exit code.
 */
#include "platform/sandbox.h"

#include <fcntl.h>
#include <gtest/gtest.h>
#include <signal.h>
#include <sys/ptrace.h>
#include <sys/socket.h>
#include <sys/stat.h>
#include <sys/uio.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cerrno>

#include "platform/files.h"
#include "tests/support/temp_folder.h"

namespace {

int g_secret = 1;

long ReadMemoryOf(pid_t process) {
    int copy = 0;
    // A forked child has the same address layout, so the address of its own g_secret is also valid
    // in the game's process.
    const iovec here{&copy, sizeof copy}, there{&g_secret, sizeof g_secret};
    return process_vm_readv(process, &here, 1, &there, 1, 0);
}

long RunProgram() {
    char* const arguments[] = {nullptr};
    // Returns only if the call fails. If the program did run, its exit code of 1 would fail the
    // test.
    return execve("/bin/false", arguments, arguments);
}

}  // namespace

// The system must refuse these calls, whatever code runs in the sandbox.
TEST(Sandbox, SystemRefusesAllOtherCalls) {
    const TempFolder folder;
    platform::WriteWholeFile("file", std::string_view("text"));
    // The cases are plain function pointers, whose lambdas can't capture anything, so the values
    // they use are static. The file exists, so a missing file can't be the reason for a failure.
    static const std::string file = platform::ClientFolder() + "/file";
    static const pid_t game = getpid();
    const struct {
        const char* what;
        long (*call)();
    } cases[] = {
        {"open a file", [] { return long{open(file.c_str(), O_RDONLY)}; }},
        {"truncate a file", [] { return long{truncate(file.c_str(), 0)}; }},
        {"delete a file", [] { return long{unlink(file.c_str())}; }},
        {"rename a file", [] { return long{rename(file.c_str(), (file + "2").c_str())}; }},
        {"change the permissions of a file", [] { return long{chmod(file.c_str(), 0777)}; }},
        {"create a folder", [] { return long{mkdir((file + "s").c_str(), 0777)}; }},
        {"read the game's memory", [] { return ReadMemoryOf(game); }},
        {"trace the game's process", [] { return ptrace(PTRACE_SEIZE, game, nullptr, nullptr); }},
        {"send a signal to the game", [] { return long{kill(game, 0)}; }},
        {"open a network socket", [] { return long{socket(AF_INET, SOCK_STREAM, 0)}; }},
        {"start a process", [] { return long{fork()}; }},
        {"run a program", RunProgram},
    };
    for (const auto& [what, call] : cases) {
        const pid_t process = fork();
        if (process == 0) {
            platform::EnterSandbox();
            // Leaves without running the exit handlers copied from the test process.
            _exit(call() == -1 && errno == EPERM ? 0 : 1);
        }
        int status = 0;
        waitpid(process, &status, 0);
        // The status is 0 only after a normal exit with code 0, so a child killed by a signal
        // fails too.
        EXPECT_EQ(status, 0) << what;
    }
}
