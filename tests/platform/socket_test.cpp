/*
 * Connects platform::Socket to real listeners on this machine and follows its state from
 * Connecting to Connected or Failed. Listener opens the server side and WaitFor polls until the
 * state is decided. The system completes a connection as soon as it is in the listener's queue, so
 * the client can be connected before Accept is called.
 */
#include "platform/socket.h"

#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <sys/socket.h>
#include <unistd.h>

#include <array>
#include <vector>

#include "platform/clock.h"
#include "tests/support/test_clock.h"

namespace {

// A server on a free port of this machine.
class Listener {
public:
    explicit Listener(std::uint32_t address = INADDR_LOOPBACK, std::uint16_t port = 0)
        : m_handle(socket(AF_INET, SOCK_STREAM, 0)) {
        m_address.sin_family = AF_INET;
        m_address.sin_addr.s_addr = htonl(address);
        // Port 0 lets the system choose a free port, and getsockname reads the chosen one back for
        // Port().
        m_address.sin_port = htons(port);
        socklen_t size = sizeof m_address;
        bind(m_handle, reinterpret_cast<sockaddr*>(&m_address), size);
        listen(m_handle, 1);
        getsockname(m_handle, reinterpret_cast<sockaddr*>(&m_address), &size);
    }
    ~Listener() { close(m_handle); }
    std::uint16_t Port() const { return ntohs(m_address.sin_port); }
    int Accept() const { return accept(m_handle, nullptr, nullptr); }

private:
    int m_handle;
    sockaddr_in m_address{};
};

platform::Socket::State WaitFor(platform::Socket& socket) {
    // Gives up after 2000 polls with a pause of 1 ms each. The result is then still Connecting.
    for (int i = 0; i < 2000 && socket.Poll() == platform::Socket::State::Connecting; ++i) {
        platform::SleepMilliseconds(1);
    }
    return socket.Poll();
}

}  // namespace

TEST(Socket, ExchangesDataAndNoticesADisconnect) {
    const Listener server;
    for (const char* host : {"127.0.0.1", "localhost"}) {
        platform::Socket socket;
        ASSERT_TRUE(socket.Connect(host, server.Port()));
        ASSERT_EQ(WaitFor(socket), platform::Socket::State::Connected) << host;
        const int peer = server.Accept();
        char buffer[8] = {};
        EXPECT_EQ(socket.Receive(buffer, sizeof buffer), 0);
        EXPECT_EQ(socket.Send("ping", 4), 4);
        EXPECT_EQ(read(peer, buffer, sizeof buffer), 4);
        EXPECT_STREQ(buffer, "ping");
        close(peer);
        int received = 0;
        // Receive returns 0 while there is nothing to read and -1 after the other side has closed.
        // The news may take a moment to arrive, so this asks repeatedly.
        for (int i = 0; i < 2000 && received == 0; ++i) {
            platform::SleepMilliseconds(1);
            received = socket.Receive(buffer, sizeof buffer);
        }
        EXPECT_EQ(received, -1);
    }
}

// The first address refuses the connection. The second one doesn't respond, because too many connections are
// waiting there.
TEST(Socket, TriesTheNextAddressOfAName) {
    constexpr std::uint32_t kRefuses = INADDR_LOOPBACK + 1, kSilent = INADDR_LOOPBACK + 2;
    const Listener server;
    const Listener silent(kSilent, server.Port());
    TestClock clock(1000);
    // Nobody accepts these connections, so they fill the short queue of `silent`. The check below
    // makes sure that the last one is really stuck.
    std::array<platform::Socket, 8> crowd;
    for (platform::Socket& one : crowd) {
        one.Connect(std::vector{htonl(kSilent)}, server.Port());
        platform::SleepMilliseconds(1);
    }
    ASSERT_EQ(crowd.back().Poll(), platform::Socket::State::Connecting);

    platform::Socket socket;
    ASSERT_TRUE(
        socket.Connect(std::vector{htonl(kRefuses), htonl(kSilent), htonl(INADDR_LOOPBACK)}, server.Port()));
    for (int i = 0; i < 20; ++i) {
        platform::SleepMilliseconds(1);
        ASSERT_EQ(socket.Poll(), platform::Socket::State::Connecting);
    }
    // Lets the silent address run out of time without a real wait of five seconds.
    TestClock::now += 5000;
    EXPECT_EQ(WaitFor(socket), platform::Socket::State::Connected);
}

TEST(Socket, FailsWhereNobodyListens) {
    std::uint16_t port = 0;
    // The temporary listener closes at the end of this statement, which leaves a port where nobody
    // listens.
    port = Listener().Port();
    platform::Socket socket;
    socket.Connect("127.0.0.1", port);
    EXPECT_EQ(WaitFor(socket), platform::Socket::State::Failed);
    EXPECT_EQ(socket.Send("x", 1), -1);
    // The lowest byte comes first in the text: 7f is 127, and the 01 at the top is the last
    // number.
    EXPECT_EQ(platform::FormatIpAddress(0x0100007f), "127.0.0.1");
}
