// What the player does himself, as a packet of a recording: the server's packets don't tell it.
#pragma once

#include <cstdint>

#include "core/byte_writer.h"
#include "shell/packet_ids.h"

class ClientEvent : public ByteFields<ClientEvent> {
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

    void Record(bool isStamped = true);  // while a recording runs
    // By the request's number, with what travels with it.
    static void RecordRequest(int number, int first, int second = 0, int third = 0) {
        ClientEvent(kRequest).U32(number).U32(first).U32(second).U32(third).Record();
    }
};
