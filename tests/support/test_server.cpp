/*
 * Runs both ends of a loopback connection from the test's own code. The loops try an operation,
 * let the client poll its connection, sleep for a millisecond and try again, up to `kTimeout`
 * times. A client that doesn't respond therefore ends in an exception, a failed assertion or a
 * short result.
 */
#include "tests/support/test_server.h"

#include <gtest/gtest.h>

#include <array>
#include <stdexcept>

#include "platform/clock.h"
#include "shell/connection.h"

TestServer::TestServer() {
    // Port 0 lets the system choose a free port, so `Port` is read after `Open`.
    bool isConnected = m_listener.Open(0) && GetConnection()->Connect("127.0.0.1", m_listener.Port());
    for (int i = 0; isConnected && !m_listener.Accept(m_socket); ++i) {
        isConnected = i < kTimeout && GetConnection()->Poll();
        platform::SleepMilliseconds(1);
    }
    if (!isConnected)
        throw std::runtime_error("Can't connect to 127.0.0.1. Tests need the loopback network interface.");
}

void TestServer::Send(std::span<const std::uint8_t> bytes) {
    for (int i = 0; !bytes.empty(); ++i) {
        const int sent = m_socket.Send(bytes.data(), bytes.size());
        ASSERT_GE(sent, 0) << "The client has closed the connection.";
        bytes = bytes.subspan(sent);
        if (bytes.empty()) return;
        // The system's buffers are full until the client reads from the connection.
        ASSERT_LT(i, kTimeout) << "The client doesn't read the last " << bytes.size() << " bytes.";
        Wait();
    }
}

std::string TestServer::TakeReceived(std::size_t size) {
    std::string bytes;
    // Size 0 means five rounds of about 1 ms. Otherwise a timeout isn't reported here: the caller
    // gets the bytes that came so far.
    for (int i = 0; i < (size == 0 ? 5 : kTimeout) && (size == 0 || bytes.size() < size); ++i) {
        Wait();
        std::array<char, 4096> piece;
        const int got = m_socket.Receive(piece.data(), piece.size());
        if (got > 0) bytes.append(piece.data(), got);
    }
    return bytes;
}

void TestServer::Wait() {
    GetConnection()->Poll();
    platform::SleepMilliseconds(1);
}
