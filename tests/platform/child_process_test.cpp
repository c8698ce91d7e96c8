/*
 * Runs small shell scripts as child processes and checks how messages pass to and from them, and
 * what becomes of a script that sends nonsense, stops halfway or dies. Start writes the script
 * into a temporary folder and launches it, then the tests use Send and Receive. On the wire, a
 * message is its length in four bytes, lowest byte first, followed by the content.
 */
#include "platform/child_process.h"

#include <gtest/gtest.h>
#include <sys/wait.h>

#include <filesystem>

#include "platform/files.h"
#include "tests/support/temp_folder.h"

namespace {

class ChildProcesses : public testing::Test {
protected:
    // Starts a program with these shell commands. Its standard input is a socket, so the program can also
    // write its responses to it.
    bool Start(const std::string& commands) {
        const std::string path = platform::ClientFolder() + "/program";
        platform::WriteWholeFile("program", "#!/bin/sh\n" + commands);
        std::filesystem::permissions(path, std::filesystem::perms::owner_all);
        return m_child.Start(path);
    }

    TempFolder m_folder;
    platform::ChildProcess m_child;
};

}  // namespace

TEST_F(ChildProcesses, ExchangeMessages) {
    ASSERT_TRUE(Start("exec cat >&0"));
    // Nothing was sent yet, so cat has nothing to return.
    EXPECT_FALSE(m_child.Receive());
    // The last message is larger than the buffer of the system.
    for (const std::size_t size : {0, 5, 1 << 20}) {
        const std::string letter(size, 'x');
        m_child.Send(letter);
        EXPECT_EQ(m_child.Receive(10000), letter);
    }
    EXPECT_TRUE(m_child.IsRunning());
}

TEST_F(ChildProcesses, InvalidMessageEndsThem) {
    const struct {
        const char* commands;
        bool isLetter, isRunning;
    } cases[] = {
        {"printf '\\2\\0\\0\\0ab' >&0", true, true},
        {"printf '\\5\\0\\0\\0ab' >&0", false, false},
        {"printf '\\5\\0\\0\\0ab' >&0; exec sleep 100", false, true},
        {"printf 'garbage' >&0; exec sleep 100", false, false},
        {"exec yes >&0", false, false},
        {"kill -PROF $$", false, false},
        {"", false, false},
    };
    for (const auto& [commands, isLetter, isRunning] : cases) {
        ASSERT_TRUE(Start(commands));
        EXPECT_EQ(m_child.Receive(isRunning ? 300 : 10000).has_value(), isLetter) << commands;
        // The first program exits right after its message, so whether it still runs depends on
        // timing and isn't checked. "garb", read as a length, is over 1.6 billion, so that program
        // must be ended although it would sleep on.
        EXPECT_TRUE(isLetter || m_child.IsRunning() == isRunning) << commands;
        EXPECT_EQ(m_child.HasExceededTimeLimit(), std::string_view(commands).starts_with("kill")) << commands;
    }
    m_child.End();
    // A negative result means that no child is left, neither running nor ended but uncollected. So
    // each Start must also have cleaned up the child before it.
    EXPECT_LT(waitpid(-1, nullptr, WNOHANG), 0) << "a child process is still there";
    EXPECT_FALSE(m_child.Start("no such program"));
    EXPECT_FALSE(m_child.Receive(10000));
}
