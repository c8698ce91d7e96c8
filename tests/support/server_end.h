// The client's one connection with the server's end of it in the test's hand.
#pragma once

#include <gtest/gtest.h>

#include <array>
#include <span>
#include <string>

#include "platform/clock.h"
#include "platform/listener.h"
#include "shell/connection.h"

class ServerEnd {
public:
    ServerEnd() {
        EXPECT_TRUE(m_listener.Open(0));
        EXPECT_TRUE(GetConnection()->Connect("127.0.0.1", m_listener.Port()));
        for (int i = 0; i < kPatience && !m_listener.Accept(m_socket); ++i) Wait();
    }
    ~ServerEnd() { GetConnection()->Disconnect(); }

    // To the client, whose next poll takes it.
    void Send(std::span<const std::uint8_t> bytes) {
        ASSERT_EQ(m_socket.Send(bytes.data(), bytes.size()), static_cast<int>(bytes.size()));
    }

    void HangUp() { m_socket.Close(); }

    // What the client sent since it was last asked. `size`: how much of it there must be; 0 when there may be
    // none.
    std::string Received(std::size_t size = 0) {
        std::string bytes;
        for (int i = 0; i < (size == 0 ? 5 : kPatience) && (size == 0 || bytes.size() < size); ++i) {
            Wait();
            std::array<char, 4096> piece;
            const int got = m_socket.Receive(piece.data(), piece.size());
            if (got > 0) bytes.append(piece.data(), static_cast<std::size_t>(got));
        }
        return bytes;
    }

private:
    static constexpr int kPatience = 2000;  // milliseconds

    static void Wait() {
        GetConnection()->Poll();
        platform::SleepMilliseconds(1);
    }

    platform::Listener m_listener;
    platform::Socket m_socket;
};
