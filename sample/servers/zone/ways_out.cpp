// Out of the world: back to the characters, out of the game, and out of death.
#include "sample/servers/zone/zone.h"

namespace {

void Restart(Zone& zone, Being& player, ByteReader& in) {
    const int where = in.U8();
    if (where == kRestartAtCharacters) return Zone::Tell(player, PacketWriter(kTellRestart).U8(1));
    if (where != kRestartAtSavePoint || player.pose != Pose::IsDead) return;
    player.fight.hp = player.fight.maxHp;
    MoveTo(zone, player, player.home);
}

void LetGo(Zone&, Being& player, ByteReader&) { Zone::Tell(player, PacketWriter(kTellLeave).U16(0)); }

constexpr ZonePacket kWaysOutPackets[] = {
    {kAskRestart, Restart},
    {kAskLeave, LetGo},
};

}  // namespace

constinit const ZoneSubject kWaysOutSubject{.packets = kWaysOutPackets};
