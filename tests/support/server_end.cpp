/*
 * Plays the server in the same process as the client, over a loopback connection. The waiting
 * loops poll the client's connection themselves in `Wait`, so both ends advance in turn.
 */
#include "tests/support/server_end.h"

#include <gtest/gtest.h>

#include <array>

#include "platform/clock.h"
#include "shell/connection.h"

ServerEnd::ServerEnd() {
    // Port 0 lets the system pick a free port, which `Port` then reports.
    EXPECT_TRUE(m_listener.Open(0));
    EXPECT_TRUE(GetConnection()->Connect("127.0.0.1", m_listener.Port()));
    for (int i = 0; i < kPatience && !m_listener.Accept(m_socket); ++i) Wait();
}

void ServerEnd::Send(std::span<const std::uint8_t> bytes) {
    ASSERT_EQ(m_socket.Send(bytes.data(), bytes.size()), static_cast<int>(bytes.size()));
}

std::string ServerEnd::Received(std::size_t size) {
    std::string bytes;
    // Size 0 makes five rounds and returns whatever came. Otherwise the loop ends once `size`
    // bytes are there or the patience runs out, so the result can be longer or shorter than
    // `size`.
    for (int i = 0; i < (size == 0 ? 5 : kPatience) && (size == 0 || bytes.size() < size); ++i) {
        Wait();
        std::array<char, 4096> piece;
        const int got = m_socket.Receive(piece.data(), piece.size());
        if (got > 0) bytes.append(piece.data(), got);
    }
    return bytes;
}

void ServerEnd::Wait() {
    GetConnection()->Poll();
    platform::SleepMilliseconds(1);
}
