/*
 * Turns a socket's byte stream into packets and back. Poll gathers received bytes in m_in, from
 * which TakePacket cuts whole packets. Send only queues a packet, and a later Poll moves it to
 * m_out once its delay is over and then to the socket.
 */
#include "sample/servers/peer.h"

#include "platform/clock.h"
#include "shell/packet_lengths.h"

bool Peer::Poll(std::uint32_t travelTime) {
    std::uint8_t bytes[4096];
    int size;
    while ((size = m_socket.Receive(bytes, sizeof bytes)) > 0) m_in.insert(m_in.end(), bytes, bytes + size);
    const bool isGone = size < 0;
    // Packets are queued in order of time, so checking the front is enough. The unsigned
    // difference stays right when the clock wraps.
    while (!m_delayedPackets.empty() && timeGetTime() - m_delayedPackets.front().written >= travelTime) {
        const std::vector<std::uint8_t>& packet = m_delayedPackets.front().bytes;
        m_out.insert(m_out.end(), packet.begin(), packet.end());
        m_delayedPackets.pop_front();
    }
    while (!m_out.empty() && (size = m_socket.Send(m_out.data(), m_out.size())) > 0)
        m_out.erase(m_out.begin(), m_out.begin() + size);
    // A closing connection lasts until both queues are empty, so a refusal is still sent.
    return !isGone && !(m_closing && m_delayedPackets.empty() && m_out.empty());
}

std::span<const std::uint8_t> Peer::TakePacket() {
    const auto size = ReadPacketSize(m_in);
    // No packet begins with these bytes. So the beginning of the next packet can't be found, and everything
    // that was received is dropped.
    if (size == 0) m_in.clear();
    if (!size || m_in.size() < *size) return {};
    const auto end = m_in.begin() + static_cast<std::ptrdiff_t>(*size);
    m_packet.assign(m_in.begin(), end);
    m_in.erase(m_in.begin(), end);
    return m_packet;
}

void Peer::Send(std::span<const std::uint8_t> bytes) {
    m_delayedPackets.push_back({timeGetTime(), {bytes.begin(), bytes.end()}});
}
