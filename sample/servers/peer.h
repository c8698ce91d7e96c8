// One client at one of the sample's servers: its connection, and packets in and out.
#pragma once

#include <cstdint>
#include <deque>
#include <span>
#include <vector>

#include "platform/socket.h"
#include "shell/packet_writer.h"

class Peer {
public:
    platform::Socket& Socket() { return m_socket; }

    // Receives and sends what is waiting; false when the client has gone. Its last packets can still be
    // taken. What it is sent is under way for so many milliseconds.
    bool Poll(std::uint32_t travelTime);
    // The next whole packet, good until the next call; empty when there is none.
    std::span<const std::uint8_t> TakePacket();

    void Send(std::span<const std::uint8_t> bytes);
    void Send(PacketWriter& packet) { Send(packet.Get()); }
    void CloseWhenSent() { m_closing = true; }

    int accountId = 0;  // 0 until the login was accepted

private:
    struct DelayedPacket {
        std::uint32_t written;  // milliseconds
        std::vector<std::uint8_t> bytes;
    };

    platform::Socket m_socket;
    std::vector<std::uint8_t> m_in, m_packet;
    std::deque<DelayedPacket> m_delayedPackets;  // under way
    std::vector<std::uint8_t> m_out;  // what is due, in one piece: small ones would wait for each other
    bool m_closing = false;
};
