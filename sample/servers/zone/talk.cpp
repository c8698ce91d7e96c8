// What players say and show, and how they are called.
#include "sample/servers/zone/zone.h"

namespace {

std::uint32_t IdOf(const Being& being) { return static_cast<std::uint32_t>(being.id); }

// The line comes as everybody shall read it: "name : text".
void Say(Zone& zone, Being& player, ByteReader& in) {
    in.Skip(2);
    const std::string line = in.FixedText(in.Left());
    if (!line.starts_with(player.name + " : ")) return;
    Zone::Tell(player, PacketWriter(0x8e).Text(line));
    zone.TellAround(player, PacketWriter(0x8d).U32(IdOf(player)).Text(line), false);
}

void ShowEmotion(Zone& zone, Being& player, ByteReader& in) {
    zone.TellAround(player, PacketWriter(0xc0).U32(IdOf(player)).U8(in.U8()));
}

void TellName(Zone& zone, Being& player, ByteReader& in) {
    const Being* being = zone.Find(in.I32());
    if (being != nullptr) Zone::Tell(player, PacketWriter(0x95).U32(IdOf(*being)).FixedText(being->name, 24));
}

constexpr ZonePacket kPackets[] = {
    {0x0f3, Say},
    {0x0bf, ShowEmotion},
    {0x368, TellName},
};

}  // namespace

constinit const ZoneSubject kTalkSubject{.packets = kPackets};
