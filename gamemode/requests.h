// Mode messages that only tell the server: `{kModeLeaveParty, SendBare<0x100>}` is a whole row.
#pragma once

#include "gamemode/subject.h"
#include "shell/packet_writer.h"
#include "ui/messages.h"

inline std::uint32_t Word(std::intptr_t value) { return static_cast<std::uint32_t>(value); }
// A text among the arguments; never null.
inline const char* TextOf(std::intptr_t argument) { return argument != 0 ? ArgPtr(argument) : ""; }

template <std::uint16_t packetId>
std::intptr_t SendBare(CGameMode&, const MessageArgs&) {
    PacketWriter(packetId).Send();
    return 0;
}

template <std::uint16_t packetId>
void TellServer(CGameMode&) {
    PacketWriter(packetId).Send();
}
template <std::uint16_t packetId>
void TellNumber(CGameMode&, int number) {
    PacketWriter(packetId).U32(number).Send();
}
template <std::uint16_t packetId>
void TellShort(CGameMode&, int number) {
    PacketWriter(packetId).U16(number).Send();
}
template <std::uint16_t packetId>
void TellByte(CGameMode&, int number) {
    PacketWriter(packetId).U8(number).Send();
}
template <std::uint16_t packetId>
void TellNumbers(CGameMode&, int first, int second) {
    PacketWriter(packetId).U32(first).U32(second).Send();
}

template <std::uint16_t packetId>
std::intptr_t SendNumber(CGameMode&, const MessageArgs& args) {
    PacketWriter(packetId).U32(Word(args.p1)).Send();
    return 0;
}

template <std::uint16_t packetId>
std::intptr_t SendShort(CGameMode&, const MessageArgs& args) {
    PacketWriter(packetId).U16(Word(args.p1)).Send();
    return 0;
}

template <std::uint16_t packetId>
std::intptr_t SendByte(CGameMode&, const MessageArgs& args) {
    PacketWriter(packetId).U8(Word(args.p1)).Send();
    return 0;
}

template <std::uint16_t packetId>
std::intptr_t SendNumbers(CGameMode&, const MessageArgs& args) {
    PacketWriter(packetId).U32(Word(args.p1)).U32(Word(args.p2)).Send();
    return 0;
}
