/*
 * Runs a helper program and exchanges messages with it over a pair of connected sockets. `Send`
 * queues a message in `m_out` and sends what the socket takes at once. `Receive` sends the rest,
 * collects the answer in `m_in` and waits until a message is complete or the time is up. A closed
 * connection or an oversized message leads to `End`, and `Start` must be called before more can be
 * sent.
 */
#include "platform/child_process.h"

#include <fcntl.h>
#include <poll.h>
#include <signal.h>
#include <spawn.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

#include <array>
#include <cerrno>
#include <chrono>
#include <cstring>
#include <filesystem>

namespace platform {

namespace {

using Length = std::uint32_t;  // Type of the length that precedes each message.

// Looks for the program in the directory of the running executable.
std::string PathOf(const std::string& program) {
    std::error_code error;
    return (std::filesystem::read_symlink("/proc/self/exe", error).parent_path() / program).string();
}

// Starts the program with the socket as its standard input. Its output is discarded, and it inherits no other
// open files.
pid_t Spawn(const std::string& path, int socket) {
    posix_spawn_file_actions_t files;
    posix_spawn_file_actions_init(&files);
    // The copy stays open in the new program, although the sockets themselves are created with
    // `SOCK_CLOEXEC`.
    posix_spawn_file_actions_adddup2(&files, socket, STDIN_FILENO);
    posix_spawn_file_actions_addopen(&files, STDOUT_FILENO, "/dev/null", O_WRONLY, 0);
    posix_spawn_file_actions_adddup2(&files, STDOUT_FILENO, STDERR_FILENO);
    // File actions run in the order in which they were added, so this comes after the socket has
    // been copied.
    posix_spawn_file_actions_addclosefrom_np(&files, STDERR_FILENO + 1);

    posix_spawnattr_t attributes;
    posix_spawnattr_init(&attributes);
    sigset_t signals;
    sigemptyset(&signals);
    posix_spawnattr_setsigmask(&attributes, &signals);
    // Ignored signals would stay ignored in the new program. With the default action, SIGPROF ends
    // it, which `End` relies on.
    for (const int signal : {SIGPROF, SIGPIPE}) sigaddset(&signals, signal);
    posix_spawnattr_setsigdefault(&attributes, &signals);
    posix_spawnattr_setflags(&attributes, POSIX_SPAWN_SETSIGMASK | POSIX_SPAWN_SETSIGDEF);

    std::string name = path;
    char* const arguments[] = {name.data(), nullptr};
    pid_t id = 0;
    const bool isStarted = posix_spawn(&id, path.c_str(), &files, &attributes, arguments, environ) == 0;
    posix_spawnattr_destroy(&attributes);
    posix_spawn_file_actions_destroy(&files);
    return isStarted ? id : 0;
}

}  // namespace

bool ChildProcess::Start(const std::string& program) {
    End();
    std::array<int, 2> ends{};
    if (socketpair(AF_UNIX, SOCK_STREAM | SOCK_CLOEXEC, 0, ends.data()) != 0) return false;
    m_id = Spawn(PathOf(program), ends[1]);
    // If this process kept the other end open, `recv` wouldn't report that the child has gone.
    close(ends[1]);
    m_socket = ends[0];
    m_hasExceededTimeLimit = false;
    // `End` leaves these bytes alone, so that `Receive` can still return a message that was
    // complete when the process ended.
    m_in.clear();
    if (!IsRunning()) End();
    return IsRunning();
}

void ChildProcess::End() {
    if (m_socket >= 0) close(m_socket);
    m_socket = -1;
    m_out.clear();
    if (!IsRunning()) return;
    // If the process has already ended, this does nothing, and `status` tells how it ended.
    kill(m_id, SIGKILL);
    int status = 0;
    pid_t ended = 0;
    // Waiting also removes the ended process from the system's table. A signal may interrupt the
    // wait, so it is repeated.
    while ((ended = waitpid(m_id, &status, 0)) < 0 && errno == EINTR) {
    }
    m_hasExceededTimeLimit = ended == m_id && WIFSIGNALED(status) && WTERMSIG(status) == SIGPROF;
    m_id = 0;
}

void ChildProcess::Send(std::string_view message) {
    if (!IsRunning()) return;
    const auto length = static_cast<Length>(message.size());
    m_out.append(reinterpret_cast<const char*>(&length), sizeof length).append(message);
    SendPendingBytes();
}

void ChildProcess::SendPendingBytes() {
    std::size_t sent = 0;
    while (sent < m_out.size()) {
        // If the socket is full, the rest stays in `m_out` for `Receive`. `MSG_NOSIGNAL` prevents
        // a SIGPIPE when the child has gone.
        const ssize_t done =
            send(m_socket, m_out.data() + sent, m_out.size() - sent, MSG_DONTWAIT | MSG_NOSIGNAL);
        if (done <= 0) break;  // An error is noticed when the response is read.
        sent += static_cast<std::size_t>(done);
    }
    m_out.erase(0, sent);
}

// Reads no more bytes than one message may have. All others stay in the socket.
void ChildProcess::ReceiveAvailableBytes() {
    std::array<char, 1 << 16> part;
    while (IsRunning() && m_in.size() < kMaxMessageSize + sizeof(Length)) {
        const ssize_t done = recv(m_socket, part.data(), part.size(), MSG_DONTWAIT);
        if (done < 0 && (errno == EAGAIN || errno == EINTR)) return;
        // A result of 0 means that the child has closed its end.
        if (done <= 0) return End();
        m_in.append(part.data(), done);
    }
}

std::optional<std::string> ChildProcess::TakeReceivedMessage() {
    Length length = 0;
    if (m_in.size() < sizeof length) return std::nullopt;
    std::memcpy(&length, m_in.data(), sizeof length);
    // This must be checked before waiting for the rest, because `ReceiveAvailableBytes` stops at
    // the limit and such a message would never be complete.
    if (length > kMaxMessageSize) {
        End();
        return std::nullopt;
    }
    // A message of 5 bytes needs 9 with its length. If only 7 have arrived, they stay in `m_in`
    // until the next call.
    if (m_in.size() < sizeof length + length) return std::nullopt;
    std::string message = m_in.substr(sizeof length, length);
    m_in.erase(0, sizeof length + length);
    return message;
}

std::optional<std::string> ChildProcess::Receive(std::uint32_t milliseconds) {
    using Clock = std::chrono::steady_clock;  // The game's clock may stand still in tests.
    const auto end = Clock::now() + std::chrono::milliseconds(milliseconds);
    while (IsRunning()) {
        SendPendingBytes();
        ReceiveAvailableBytes();
        // Comes before the check of the time, so that even a call with 0 milliseconds returns a
        // message that is already there.
        if (auto message = TakeReceivedMessage()) return message;
        // Rounded up, so that 0.4 milliseconds count as 1 and the wait doesn't end too early.
        const auto left = std::chrono::ceil<std::chrono::milliseconds>(end - Clock::now()).count();
        if (!IsRunning() || left <= 0) break;
        // Waits for `POLLOUT` only if bytes are left to send. A socket with free space is
        // writable, so `poll` would return at once and the loop would spin.
        pollfd socket{m_socket, static_cast<short>(m_out.empty() ? POLLIN : POLLIN | POLLOUT), 0};
        poll(&socket, 1, static_cast<int>(left));
    }
    return std::nullopt;
}

}  // namespace platform
