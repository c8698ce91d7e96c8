// Handlers for requests that only send a packet. They need no function of their own, only a row in a table of
// handlers: `On<kModeLeaveParty, SendEmptyPacket<kAskLeaveParty>>`.
#pragma once

#include "gamemode/handlers.h"
#include "shell/packet_writer.h"

template <PacketId packetId>
void SendEmptyPacket(CGameMode&) {
    PacketWriter(packetId).Send();
}
template <PacketId packetId>
void SendU32(CGameMode&, int number) {
    PacketWriter(packetId).U32(number).Send();
}
template <PacketId packetId>
void SendU16(CGameMode&, int number) {
    PacketWriter(packetId).U16(number).Send();
}
template <PacketId packetId>
void SendU8(CGameMode&, int number) {
    PacketWriter(packetId).U8(number).Send();
}
// Sends at most `most` bytes of the name.
template <PacketId packetId, std::size_t most = kNameBytes>
void SendName(CGameMode&, const std::string& name) {
    PacketWriter(packetId).FixedText(name.substr(0, most), kNameBytes).Send();
}
template <PacketId packetId>
void SendTwoU32(CGameMode&, int first, int second) {
    PacketWriter(packetId).U32(first).U32(second).Send();
}
