// Mode messages that only tell the server: `On<kModeLeaveParty, SendBare<kAskLeaveParty>>` is a whole row.
#pragma once

#include "gamemode/subject.h"
#include "shell/packet_writer.h"

template <PacketId packetId>
void SendBare(CGameMode&) {
    PacketWriter(packetId).Send();
}
template <PacketId packetId>
void SendNumber(CGameMode&, int number) {
    PacketWriter(packetId).U32(number).Send();
}
template <PacketId packetId>
void SendShort(CGameMode&, int number) {
    PacketWriter(packetId).U16(number).Send();
}
template <PacketId packetId>
void SendByte(CGameMode&, int number) {
    PacketWriter(packetId).U8(number).Send();
}
template <PacketId packetId, std::size_t most = kNameBytes>  // letters that the server takes
void SendName(CGameMode&, const std::string& name) {
    PacketWriter(packetId).FixedText(name.substr(0, most), kNameBytes).Send();
}
template <PacketId packetId>
void SendNumbers(CGameMode&, int first, int second) {
    PacketWriter(packetId).U32(first).U32(second).Send();
}
