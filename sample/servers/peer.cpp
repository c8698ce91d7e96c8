#include "sample/servers/peer.h"

#include "shell/packet_lengths.h"

bool Peer::Poll() {
    std::uint8_t bytes[4096];
    int size;
    while ((size = m_socket.Receive(bytes, sizeof bytes)) > 0) m_in.insert(m_in.end(), bytes, bytes + size);
    const bool isGone = size < 0;
    while (!m_out.empty() && (size = m_socket.Send(m_out.data(), m_out.size())) > 0) {
        m_out.erase(m_out.begin(), m_out.begin() + size);
    }
    return !isGone && !(m_closing && m_out.empty());
}

std::span<const std::uint8_t> Peer::TakePacket() {
    if (m_in.size() < 2) return {};
    const PacketLength* row = FindPacketLength(m_in[0] | m_in[1] << 8);
    std::size_t size = row != nullptr && !row->isVariable ? static_cast<std::size_t>(row->length) : 0;
    if (size == 0) {
        if (m_in.size() < 4) return {};
        size = static_cast<std::size_t>(m_in[2] | m_in[3] << 8);
        if (size < 4) {
            m_in.clear();
            return {};
        }
    }
    if (m_in.size() < size) return {};
    m_packet.assign(m_in.begin(), m_in.begin() + static_cast<std::ptrdiff_t>(size));
    m_in.erase(m_in.begin(), m_in.begin() + static_cast<std::ptrdiff_t>(size));
    return m_packet;
}

void Peer::SendBytes(const void* bytes, std::size_t size) {
    const auto* from = static_cast<const std::uint8_t*>(bytes);
    m_out.insert(m_out.end(), from, from + size);
}
