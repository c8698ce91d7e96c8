// Items on the ground.
#include <algorithm>

#include "core/moments.h"
#include "platform/clock.h"
#include "sample/servers/zone/bag.h"
#include "sample/servers/zone/zone.h"
#include "world/actors/actor_records.h"

namespace {

// Keeps the items lying on the zone's maps in one list, and tells the map about each change to it.
// Drop adds an item and announces its fall, while Arrive describes what already lies there to a
// player who has just come. An item leaves the list through PickUp or, once its time is up,
// through Step, and both announce it with TellGone before it is erased.
constexpr std::uint32_t kLies = 60000;  // milliseconds

void TellGone(Zone& zone, const GroundItem& item) {
    zone.TellMap(item.place.map, PacketWriter(kTellItemGone).U32(item.id));
}

void Arrive(Zone& zone, Being& player) {
    for (const GroundItem& item : zone.Items()) {
        if (item.place.map != player.place.map) continue;
        PacketWriter packet(kTellItemLies);
        packet.U32(item.id).U16(item.itemId).U8(1);
        packet.U16(item.place.cell.x).U16(item.place.cell.y).U16(item.count);
        Zone::Tell(player, packet.U8(8).U8(8));
    }
}

void Step(Zone& zone) {
    const std::uint32_t now = timeGetTime();
    // std::erase_if calls the lambda exactly once per item, so an expired item is announced once,
    // while it can still be read.
    std::erase_if(zone.Items(), [&](const GroundItem& item) {
        const bool isGone = HasCome(item.goneAt, now);
        if (isGone) TellGone(zone, item);
        return isGone;
    });
}

void PickUp(Zone& zone, Being& player, ByteReader& in) {
    constexpr int kReach = 2;
    auto& items = zone.Items();
    const auto item = std::ranges::find(items, in.I32(), &GroundItem::id);
    // The check for the end comes first, since the other conditions read the item. A distance of 2
    // is still in reach, 3 isn't.
    if (item == items.end() || item->place.map != player.place.map || player.pose != Pose::Stands ||
        DistanceBetween(item->place.cell, player.place.cell) > kReach)
        return;
    Halt(zone, player);
    PacketWriter act(kTellActV1);
    act.U32(player.id).U32(item->id).U32(timeGetTime()).Skip(12);
    zone.TellAround(player, act.U8(kHitPickUp));
    TellGone(zone, *item);
    Give(player, item->itemId, item->count);
    // Comes last, because the lines above still read the item through this iterator.
    items.erase(item);
}

constexpr ZonePacket kItemsPackets[] = {{kAskPickUp, PickUp}};

}  // namespace

void Drop(Zone& zone, const Place& place, int itemId, int count) {
    const GroundItem& item =
        zone.Items().emplace_back(zone.NextId(), itemId, count, place, timeGetTime() + kLies);
    PacketWriter packet(kTellItemFallsV1);
    packet.U32(item.id).U16(itemId).U8(1);
    packet.U16(place.cell.x).U16(place.cell.y).U8(8).U8(8);
    zone.TellMap(place.map, packet.U16(count));
}

constinit const ZoneSubject kItemsSubject{.packets = kItemsPackets, .step = Step, .arrive = Arrive};
