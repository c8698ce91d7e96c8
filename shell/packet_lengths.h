// How long each packet is.
#pragma once

#include <cstddef>
#include <cstdint>
#include <optional>
#include <span>

struct PacketLength {
    std::uint16_t id;
    std::int16_t length;  // For packets of variable length, the smallest length that their handlers rely on.
    bool isVariable;      // The packet contains its length in the bytes 2 and 3.
    bool isRecorded;      // Recordings of the game contain the packet.
};

// Returns null for an unknown id. Such a packet is received as one of variable length.
const PacketLength* FindPacketLength(int id);

// Returns the size of the packet that begins with these bytes. Returns `nullopt` if there are too few bytes
// to know the size, and 0 if no packet can begin like this.
std::optional<std::size_t> ReadPacketSize(std::span<const std::uint8_t> bytes);

// Returns the length of a packet with this id. If the id is unknown or the length is variable, returns 2,
// which is the size of the id.
int GetPacketSize(int id);
bool IsPacketRecorded(int id);
