// Shows the items on the ground, lets players pick them up, and removes them after a minute.
#include <algorithm>

#include "core/wrapping_time.h"
#include "platform/clock.h"
#include "sample/servers/zone/inventory.h"
#include "sample/servers/zone/zone.h"
#include "world/actors/actor_records.h"

namespace {

// Keeps items on the ground from the drop until somebody takes them or their time is up. DropItem
// adds an item with a new id and the time of its removal, and announces it to the map. OnMapLoaded
// shows a newly arrived player what already lies there. Step and PickUp both end an item's life,
// and both send SendItemGone before the item leaves the list.
constexpr std::uint32_t kLifetime = 60000;  // In milliseconds.

void SendItemGone(Zone& zone, const GroundItem& item) {
    zone.SendToMap(item.position.map, PacketWriter(kTellItemGone).U32(item.id));
}

void OnMapLoaded(Zone& zone, ZoneActor& player) {
    for (const GroundItem& item : zone.GetGroundItems()) {
        if (item.position.map != player.position.map) continue;
        PacketWriter packet(kTellItemLies);
        packet.U32(item.id).U16(item.itemId).U8(1);
        packet.U16(item.position.cell.x).U16(item.position.cell.y).U16(item.count);
        Zone::Send(player, packet.U8(8).U8(8));
    }
}

void Step(Zone& zone) {
    const std::uint32_t now = timeGetTime();
    std::erase_if(zone.GetGroundItems(), [&](const GroundItem& item) {
        const bool isGone = IsTimeReached(item.goneAt, now);
        // The packet must go out here, while the item still exists, since erase_if drops it once
        // the result is true.
        if (isGone) SendItemGone(zone, item);
        return isGone;
    });
}

void PickUp(Zone& zone, ZoneActor& player, ByteReader& in) {
    constexpr int kReach = 2;
    auto& items = zone.GetGroundItems();
    // If two players reach for the same item, the second request no longer finds its id and is
    // ignored.
    const auto item = std::ranges::find(items, in.I32(), &GroundItem::id);
    if (item == items.end() || item->position.map != player.position.map || player.pose != Pose::Stands ||
        DistanceBetween(item->position.cell, player.position.cell) > kReach)
        return;
    StopWalking(zone, player);
    PacketWriter act(kTellActV1);
    // The 12 skipped bytes are the fields that SendAction in fights.cpp fills with two durations,
    // damage and a count: 4 + 4 + 2 + 2.
    act.U32(player.id).U32(item->id).U32(timeGetTime()).Skip(12);
    zone.SendToMapOf(player, act.U8(kHitPickUp));
    SendItemGone(zone, *item);
    GiveItem(player, item->itemId, item->count);
    // Must stay last, because the calls above still read the item through this iterator.
    items.erase(item);
}

constexpr ZonePacket kPackets[] = {{kAskPickUp, PickUp}};

}  // namespace

void DropItem(Zone& zone, const MapPosition& position, int itemId, int count) {
    const GroundItem& item =
        zone.GetGroundItems().emplace_back(zone.MakeId(), itemId, count, position, timeGetTime() + kLifetime);
    PacketWriter packet(kTellItemFallsV1);
    packet.U32(item.id).U16(itemId).U8(1);
    // The count comes after the two bytes here, but before them in kTellItemLies.
    packet.U16(position.cell.x).U16(position.cell.y).U8(8).U8(8);
    zone.SendToMap(position.map, packet.U16(count));
}

constinit const ZoneHandlers kZoneGroundItemHandlers{
    .packets = kPackets, .step = Step, .onMapLoaded = OnMapLoaded};
