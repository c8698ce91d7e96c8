// Handles the requests to return to the character selection, to leave the game, and to continue after death.
#include "sample/servers/zone/zone.h"

namespace {

void Restart(Zone& zone, ZoneActor& player, ByteReader& in) {
    const int where = in.U8();
    if (where == kRestartAtCharacters) return Zone::Send(player, PacketWriter(kTellRestart).U8(1));
    if (where != kRestartAtSavePoint || player.pose != Pose::IsDead) return;
    player.fight.hp = player.fight.maxHp;
    WarpPlayer(zone, player, player.home);
}

void AllowToLeave(Zone&, ZoneActor& player, ByteReader&) {
    Zone::Send(player, PacketWriter(kTellLeave).U16(0));
}

constexpr ZonePacket kPackets[] = {
    {kAskRestart, Restart},
    {kAskLeave, AllowToLeave},
};

}  // namespace

constinit const ZoneHandlers kZoneLeavingHandlers{.packets = kPackets};
