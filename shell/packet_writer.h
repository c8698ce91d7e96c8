// Builds a packet for the server, field after field, and sends it:
//
//     PacketWriter(kAskServerTime).U32(timeGetTime()).Send();
//     PacketWriter(kAskWhisper).FixedText(name, kNameBytes).Text(line).Send();
#pragma once

#include <cstdint>
#include <span>

#include "core/byte_writer.h"
#include "shell/packet_ids.h"

class PacketWriter : public ByteFields<PacketWriter> {
public:
    // A packet of fixed length is filled up with zeros. A packet of variable length gets its length after the
    // id. The table in shell/packet_lengths.cpp tells which packets have a fixed length.
    explicit PacketWriter(PacketId id);

    void Send();
    std::span<const std::uint8_t> Get();  // Returns the bytes that `Send` sends.

private:
    std::size_t m_length = 0;  // 0 for a packet of variable length.
};
