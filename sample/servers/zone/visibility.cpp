// Shows players all other actors on their map.
#include "platform/clock.h"
#include "sample/servers/zone/zone.h"
#include "session/character/job_kind.h"
#include "world/actors/actor_records.h"
#include "world/space/packed_cells.h"

namespace {

int GetActorType(const ZoneActor& actor) {
    // The type of monsters. The client has no constant for it, because the client recognises monsters by
    // their class.
    constexpr int kMonster = 5;
    if (actor.companionState.type != CompanionType::None) return static_cast<int>(actor.companionState.type);
    if (actor.kind != nullptr) return kMonster;
    return IsPlayerJob(actor.look.job) ? kTypePc : kTypeNpc;
}

// Writes the body state, the health state, and extras such as a cart.
PacketWriter& WriteConditions(PacketWriter& packet, const ZoneActor& actor) {
    packet.U16(0).U16(actor.condition.isPoisoned ? kHealthPoison : 0u);
    return packet.U32(actor.look.hasCart ? kOptionCart : 0u);
}

// Writes the first fields of all packets about actors. `WriteLastActorFields` writes the rest, up to the
// position. In packets about walking actors, the start time of the walk lies between these two groups of
// fields.
PacketWriter& WriteFirstActorFields(PacketWriter& packet, const ZoneActor& actor) {
    const Look& look = actor.look;
    packet.U8(GetActorType(actor)).U32(actor.id).U16(actor.walk.speed);
    WriteConditions(packet, actor);
    return packet.U16(look.job).U16(look.head).U32(look.hands).U16(look.headGear[0]);
}

PacketWriter& WriteLastActorFields(PacketWriter& packet, const ZoneActor& actor) {
    const Look& look = actor.look;
    packet.U16(look.headGear[1]).U16(look.headGear[2]);
    packet.U16(look.headPalette).U16(look.bodyPalette).U16(actor.headDirection);
    return packet.Skip(15).U8(look.sex);  // Skips the robe, guild, emblem, honour, virtue and pet trick.
}

void SendWalkingActor(const ZoneActor& player, const ZoneActor& actor) {
    const PathCell& from = actor.walk.path.cells.front();
    PacketWriter packet(kTellWalkingV6);
    WriteFirstActorFields(packet, actor).U32(from.time);
    WriteLastActorFields(packet, actor).Bytes(PackCellPair({from.x, from.y}, actor.walk.to));
    Zone::Send(player, packet.Skip(6).Text(actor.name));
}

void SendStandingActor(const ZoneActor& player, const ZoneActor& actor) {
    const Cell& cell = actor.position.cell;
    PacketWriter packet(kTellStandingV6);
    WriteFirstActorFields(packet, actor);
    WriteLastActorFields(packet, actor).Bytes(PackCellDir(cell.x, cell.y, actor.direction));
    packet.Skip(2).U8(static_cast<std::uint32_t>(actor.pose)).Skip(4).Text(actor.name);
    Zone::Send(player, packet);
}

void OnMapLoaded(Zone& zone, ZoneActor& player) {
    for (const ZoneActor& other : zone.GetActors()) {
        if (&other == &player || !other.isOnMap || other.position.map != player.position.map) continue;
        if (other.kind == nullptr || other.pose != Pose::IsDead) SendActorTo(player, other);
        SendActorTo(other, player);
    }
}

void SendServerTime(Zone&, ZoneActor& player, ByteReader&) {
    Zone::Send(player, PacketWriter(kTellServerTime).U32(timeGetTime()));
}

constexpr ZonePacket kPackets[] = {{kAskServerTime, SendServerTime}};

}  // namespace

void SendActorTo(const ZoneActor& player, const ZoneActor& actor) {
    if (player.peer == nullptr) return;
    if (actor.walk.path.IsEmpty())
        SendStandingActor(player, actor);
    else
        SendWalkingActor(player, actor);
}

void SendActorToMap(Zone& zone, const ZoneActor& actor) {
    for (const ZoneActor& player : zone.GetActors())
        if (player.isOnMap && player.position.map == actor.position.map) SendActorTo(player, actor);
}

void SendActorStatus(Zone& zone, const ZoneActor& actor) {
    PacketWriter packet(kTellConditionV2);
    zone.SendToMapOf(actor, WriteConditions(packet.U32(actor.id), actor).U8(0));
}

void SendVanished(Zone& zone, const ZoneActor& actor, VanishReason how) {
    PacketWriter packet(kTellVanish);
    packet.U32(actor.id).U8(how);
    zone.SendToMapOf(actor, packet, how == kHasDied);
}

constinit const ZoneHandlers kZoneVisibilityHandlers{.packets = kPackets, .onMapLoaded = OnMapLoaded};
