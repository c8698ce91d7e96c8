// Connects the client to a server that the test controls.
#pragma once

#include <gtest/gtest.h>

#include <span>
#include <string>

#include "platform/clock.h"
#include "platform/listener.h"
#include "shell/connection.h"

class TestServer {
public:
    TestServer();
    ~TestServer() { GetConnection()->Disconnect(); }

    // Sends bytes to the client, which reads them at its next poll.
    void Send(std::span<const std::uint8_t> bytes);

    void HangUp() { m_socket.Close(); }

    // Returns what the client has sent since the last call. It waits until there are at least `size` bytes.
    // If `size` is 0, it returns after a few milliseconds, even without any.
    std::string TakeReceived(std::size_t size = 0);

private:
    static constexpr int kTimeout = 2000;  // In milliseconds.

    static void Wait();

    platform::Listener m_listener;
    platform::Socket m_socket;
};
