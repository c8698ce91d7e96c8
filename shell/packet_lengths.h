// How long each packet is.
#pragma once

#include <cstddef>
#include <cstdint>
#include <optional>
#include <span>

struct PacketLength {
    std::uint16_t id;
    std::int16_t length;  // of a variable packet: the least that its reader relies on
    bool isVariable;      // its length stands in its bytes 2 and 3
    bool isRecorded;      // goes into replay files
};

// Null for an id that the table does not have: such a packet is received as a variable one.
const PacketLength* FindPacketLength(int id);

// The size of the packet that these bytes begin with. None while they are too few to tell; 0 when no packet
// begins so.
std::optional<std::size_t> ReadPacketSize(std::span<const std::uint8_t> bytes);

int GetPacketSize(int id);  // of a fixed packet; 2 for others
bool IsPacketRecorded(int id);
