// Builds a packet for the server, field after field, and sends it:
//
//     PacketWriter(kAskServerTime).U32(timeGetTime()).Send();
//     PacketWriter(kAskWhisper).FixedText(name, 24).Text(line).Send();
#pragma once

#include <cstdint>
#include <span>
#include <string_view>
#include <vector>

#include "shell/packet_ids.h"

class PacketWriter {
public:
    // The table of lengths tells whether the packet has a fixed length, to which it is filled up with zeros,
    // or carries its length behind the id.
    explicit PacketWriter(PacketId id);

    PacketWriter& U8(std::uint32_t value) { return Put(value, 1); }
    PacketWriter& U16(std::uint32_t value) { return Put(value, 2); }
    PacketWriter& U32(std::uint32_t value) { return Put(value, 4); }
    PacketWriter& Text(std::string_view text);                         // and its zero
    PacketWriter& FixedText(std::string_view text, std::size_t size);  // cut, or filled up with zeros
    PacketWriter& Bytes(std::span<const std::uint8_t> bytes);
    PacketWriter& Skip(std::size_t size);  // zeros

    void Send();
    std::span<const std::uint8_t> Get();  // what `Send` sends

private:
    PacketWriter& Put(std::uint32_t value, int size);

    std::vector<std::uint8_t> m_bytes;
    std::size_t m_length = 0;  // 0: it stands in the packet
};
