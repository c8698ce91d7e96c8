// Stores the players' shortcuts and sends them on each map.
#include "sample/servers/accounts.h"
#include "sample/servers/zone/zone.h"

namespace {

// Keeps shortcuts as raw bytes in the character's sheet: Save overwrites one slot with what the
// client sent, and OnMapLoaded sends all slots in order.
void OnMapLoaded(Zone&, ZoneActor& player) {
    PacketWriter packet(kTellShortcutsV2);
    for (const auto& slot : GetSheet(player).shortcuts) packet.Bytes(slot);
    Zone::Send(player, packet);
}

void Save(Zone&, ZoneActor& player, ByteReader& in) {
    const std::size_t slot = in.U16();
    const auto entry = in.Bytes(CharacterSheet::kShortcutBytes);
    // The slot number comes from the client, so one beyond the array is ignored.
    if (slot < CharacterSheet::kShortcuts)
        std::copy(entry.begin(), entry.end(), GetSheet(player).shortcuts[slot].begin());
}

constexpr ZonePacket kPackets[] = {{kAskSaveShortcut, Save}};

}  // namespace

constinit const ZoneHandlers kZoneShortcutHandlers{.packets = kPackets, .onMapLoaded = OnMapLoaded};
