// Keeps the players' shortcuts for them.
#include "sample/servers/accounts.h"
#include "sample/servers/zone/zone.h"

namespace {

void Arrive(Zone&, Being& player) {
    PacketWriter packet(kTellShortcutsV2);
    for (const auto& slot : SheetOf(player).shortcuts) packet.Bytes(slot);
    Zone::Tell(player, packet);
}

void Save(Zone&, Being& player, ByteReader& in) {
    const std::size_t slot = in.U16();
    const auto entry = in.Bytes(Sheet::kShortcutBytes);
    if (slot < Sheet::kShortcuts)
        std::copy(entry.begin(), entry.end(), SheetOf(player).shortcuts[slot].begin());
}

constexpr ZonePacket kShortcutsPackets[] = {{kAskSaveShortcut, Save}};

}  // namespace

constinit const ZoneSubject kShortcutsSubject{.packets = kShortcutsPackets, .arrive = Arrive};
