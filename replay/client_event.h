// Client events are the player's own actions in a recording, which the server's packets don't contain. They
// are recorded as packets with an id of their own.
#pragma once

#include <cstdint>

#include "core/byte_writer.h"
#include "shell/packet_ids.h"

class ClientEvent : public ByteFields<ClientEvent> {
public:
    static constexpr PacketId kPacketId{0x8ae};

    // Events from a window begin with the window's id.
    enum Kind : std::uint16_t {
        kButton = 900,
        kDrop = 901,
        kTextBoxTexts = 902,  // The texts in the window's text boxes.
        kOffer = 903,         // The number of items or the amount of zeny that the player adds to a trade.
        kChatRoom = 904,
        // What a window has asked the game mode to do, for example to attach an item to a mail.
        kRequest = 905,
        kWhisper = 906,
        kShopTitle = 907,
    };

    explicit ClientEvent(Kind kind);

    // Does nothing unless a recording runs. If `isStamped` is false, the event is recorded without a time,
    // and is played right after the packet before it.
    void Record(bool isStamped = true);
    // Records such a request (`kRequest`) with its number and its arguments.
    static void RecordRequest(int number, int first, int second = 0, int third = 0) {
        ClientEvent(kRequest).U32(number).U32(first).U32(second).U32(third).Record();
    }
};
