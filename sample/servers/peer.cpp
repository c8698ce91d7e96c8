#include "sample/servers/peer.h"

#include "platform/clock.h"
#include "shell/packet_lengths.h"

bool Peer::Poll(std::uint32_t travelTime) {
    std::uint8_t bytes[4096];
    int size;
    while ((size = m_socket.Receive(bytes, sizeof bytes)) > 0) m_in.insert(m_in.end(), bytes, bytes + size);
    const bool isGone = size < 0;
    while (!m_out.empty() && timeGetTime() - m_out.front().written >= travelTime) {
        std::vector<std::uint8_t>& letter = m_out.front().bytes;
        if ((size = m_socket.Send(letter.data(), letter.size())) <= 0) break;
        letter.erase(letter.begin(), letter.begin() + size);
        if (letter.empty()) m_out.pop_front();
    }
    return !isGone && !(m_closing && m_out.empty());
}

std::span<const std::uint8_t> Peer::TakePacket() {
    const auto size = ReadPacketSize(m_in);
    if (size == 0) m_in.clear();  // nothing after it can be trusted
    if (!size || m_in.size() < *size) return {};
    const auto end = m_in.begin() + static_cast<std::ptrdiff_t>(*size);
    m_packet.assign(m_in.begin(), end);
    m_in.erase(m_in.begin(), end);
    return m_packet;
}

void Peer::SendBytes(const void* bytes, std::size_t size) {
    const auto* from = static_cast<const std::uint8_t*>(bytes);
    if (size > 0) m_out.push_back({timeGetTime(), {from, from + size}});
}
