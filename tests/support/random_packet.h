// Fills packets with random values, to test that no packet can crash the client.
#pragma once

#include <algorithm>
#include <cstdint>
#include <iterator>
#include <random>
#include <vector>

#include "shell/packet_ids.h"
#include "shell/packet_lengths.h"

// Returns a packet with this id and size. Its values are random, but it often refers to this actor or item.
template <typename Random>
std::vector<std::uint8_t> MakeRandomPacket(int id, std::size_t size, int actor, Random& random) {
    std::vector<std::uint8_t> packet(size);
    const auto put = [&packet](std::size_t at, int value) {
        if (at + 2 > packet.size()) return;
        packet[at] = static_cast<std::uint8_t>(value);
        packet[at + 1] = static_cast<std::uint8_t>(value >> 8);
    };
    // Small numbers reach more code than large ones, because they are valid ids and types.
    constexpr int kLimits[] = {1, 4, 256};
    const int limit = kLimits[random() % std::size(kLimits)];
    for (std::uint8_t& byte : packet) byte = static_cast<std::uint8_t>(random() % limit);
    put(0, id);
    const bool isVariable = FindPacketLength(id)->isVariable;
    if (isVariable) put(2, static_cast<int>(size));
    constexpr int kAddress = 22;
    if (id == kTellServerMove && size > kAddress + 4) {
        constexpr std::uint8_t kThisMachine[] = {127, 0, 0, 1};
        std::ranges::copy(kThisMachine, packet.begin() + kAddress);
    }
    // Packets mention an actor or item near their beginning, after at most a type or a length.
    const std::size_t at = (isVariable ? 4 : 2) + random() % 4;
    put(at, actor);
    put(at + 2, actor >> 16);
    return packet;
}
