// The connection of a client to one of the sample's servers. Receives and sends its packets.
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

    // Receives and sends what is waiting. Packets to the client are delayed by `travelTime` milliseconds.
    // Returns false when the connection has ended. `TakePacket` then still returns the client's last packets.
    bool Poll(std::uint32_t travelTime);
    // Returns the next complete packet, or an empty one if there is none. It is valid until the next call.
    std::span<const std::uint8_t> TakePacket();

    void Send(std::span<const std::uint8_t> bytes);
    void Send(PacketWriter& packet) { Send(packet.Get()); }
    void CloseWhenSent() { m_closing = true; }

    int accountId = 0;  // 0 until the login has been accepted.

private:
    struct DelayedPacket {
        std::uint32_t written;  // When the packet was passed to `Send`, in milliseconds.
        std::vector<std::uint8_t> bytes;
    };

    platform::Socket m_socket;
    std::vector<std::uint8_t> m_in, m_packet;
    std::deque<DelayedPacket> m_delayedPackets;  // Packets whose delay isn't over yet.
    // Packets that are due. They are sent together, because the system may hold back small pieces that are
    // sent one by one.
    std::vector<std::uint8_t> m_out;
    bool m_closing = false;
};
