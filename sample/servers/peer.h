// One client at one of the sample's servers: its connection, and packets in and out.
#pragma once

#include <cstdint>
#include <deque>
#include <span>
#include <vector>

#include "platform/socket.h"

class Peer {
public:
    platform::Socket& Socket() { return m_socket; }

    // Receives and sends what is waiting; false when the client has gone. Its last packets can still be
    // taken. What it is sent is under way for so many milliseconds.
    bool Poll(std::uint32_t travelTime);
    // The next whole packet, good until the next call; empty when there is none.
    std::span<const std::uint8_t> TakePacket();

    void SendBytes(const void* bytes, std::size_t size);
    template <typename Packet>
    void Send(const Packet& packet) {
        SendBytes(&packet, sizeof packet);
    }
    // A variable packet with what follows its fixed part; sets its length.
    template <typename Packet>
    void SendWith(Packet packet, const void* tail, std::size_t size) {
        packet.header.length = static_cast<std::uint16_t>(sizeof packet + size);
        Send(packet);
        SendBytes(tail, size);
    }
    void CloseWhenSent() { m_closing = true; }

    int accountId = 0;  // 0 until the login was accepted

private:
    struct Letter {
        std::uint32_t written;  // milliseconds
        std::vector<std::uint8_t> bytes;
    };

    platform::Socket m_socket;
    std::vector<std::uint8_t> m_in, m_packet;
    std::deque<Letter> m_letters;     // under way
    std::vector<std::uint8_t> m_out;  // what is due, in one piece: small ones would wait for each other
    bool m_closing = false;
};
