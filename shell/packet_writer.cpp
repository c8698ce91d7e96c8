#include "shell/packet_writer.h"

#include <algorithm>
#include <cassert>

#include "shell/connection.h"
#include "shell/packet_lengths.h"

PacketWriter::PacketWriter(PacketId id) {
    const PacketLength* row = FindPacketLength(id);
    assert(row != nullptr);  // Add a missing packet to shell/packet_lengths.cpp.
    const bool isVariable = row == nullptr || row->isVariable;
    if (!isVariable) m_length = static_cast<std::size_t>(row->length);
    U16(id);
    if (isVariable) U16(0);
}

std::span<const std::uint8_t> PacketWriter::Get() {
    if (m_length != 0) {
        assert(m_bytes.size() <= m_length);
        m_bytes.resize(m_length);
    } else {
        const std::size_t size = std::min<std::size_t>(m_bytes.size(), 0xffff);
        m_bytes.resize(size);
        m_bytes[2] = static_cast<std::uint8_t>(size);
        m_bytes[3] = static_cast<std::uint8_t>(size >> 8);
    }
    return m_bytes;
}

void PacketWriter::Send() {
    const auto bytes = Get();
    GetConnection()->SendPacket(static_cast<int>(bytes.size()), bytes.data());
}
