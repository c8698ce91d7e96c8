// What the player does himself, as a packet of a recording: the server's packets don't tell it.
#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

#include "shell/packet_ids.h"

class ClientEvent {
public:
    static constexpr PacketId kPacketId{0x8ae};

    // All that a window did begin with its id.
    enum Kind : std::uint16_t {
        kButton = 900,
        kDrop = 901,
        kEntries = 902,  // of its text fields
        kOffer = 903,    // how many of an item, or how much zeny, in a trade
        kChatRoom = 904,
        kRequest = 905,  // what he asked the mode for
        kWhisper = 906,
        kShopTitle = 907,
    };

    explicit ClientEvent(Kind kind);

    ClientEvent& Add(int value);
    ClientEvent& AddText(std::string_view text);
    ClientEvent& AddFixedText(std::string_view text, std::size_t size);  // cut, or filled up with zeros
    std::vector<std::uint8_t>& Bytes() { return m_bytes; }

    void Record(bool isStamped = true);  // while a recording runs
    // By the request's number, with what travels with it.
    static void RecordRequest(int number, int first, int second = 0, int third = 0) {
        ClientEvent(kRequest).Add(number).Add(first).Add(second).Add(third).Record();
    }

private:
    void Add16(int value);

    std::vector<std::uint8_t> m_bytes;
};
