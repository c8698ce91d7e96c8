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
    // The table of lengths tells whether the packet has a fixed length, to which it is filled up with zeros,
    // or carries its length behind the id.
    explicit PacketWriter(PacketId id);

    void Send();
    std::span<const std::uint8_t> Get();  // what `Send` sends

private:
    std::size_t m_length = 0;  // 0: it stands in the packet
};
