// The client's one connection with the server's end of it in the test's hand.
#pragma once

#include <gtest/gtest.h>

#include <array>
#include <span>
#include <string>

#include "platform/clock.h"
#include "platform/listener.h"
#include "shell/connection.h"

class TestServer {
public:
    TestServer();
    ~TestServer() { GetConnection()->Disconnect(); }

    // To the client, whose next poll takes it.
    void Send(std::span<const std::uint8_t> bytes);

    void HangUp() { m_socket.Close(); }

    // What the client sent since it was last asked. `size`: how much of it there must be; 0 when there may be
    // none.
    std::string TakeReceived(std::size_t size = 0);

private:
    static constexpr int kTimeout = 2000;  // milliseconds

    static void Wait();

    platform::Listener m_listener;
    platform::Socket m_socket;
};
