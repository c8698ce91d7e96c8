// Who is on a map sees all others there.
#include "platform/clock.h"
#include "sample/servers/zone/zone.h"
#include "session/character/job_kind.h"
#include "world/actors/actor_records.h"
#include "world/space/packed_cells.h"

namespace {

// Builds the packets that make beings appear, change their status or vanish on clients. ShowTo
// picks the walking or the standing form, and both are put together from Describe and
// DescribeRest. Arrive uses it in both directions, so that the newcomer and those already on the
// map see each other. TypeOf tests the companion type first, so a companion is announced as such
// even if it also has a kind.
int TypeOf(const Being& being) {
    constexpr int kMonster = 5;  // its class tells clients as much
    if (being.service.type != CompanionType::None) return static_cast<int>(being.service.type);
    if (being.kind != nullptr) return kMonster;
    return IsPlayerJob(being.look.job) ? kTypePc : kTypeNpc;
}

// His body, his health, and what he has with him
PacketWriter& DescribeStatus(PacketWriter& packet, const Being& being) {
    // TellStatus sends these fields too, so a change here alters three kinds of packets.
    packet.U16(0).U16(being.condition.isPoisoned ? kHealthPoison : 0u);
    return packet.U32(being.look.hasCart ? kOptionCart : 0u);
}

// The words that all packets about actors share, up to their place.
PacketWriter& Describe(PacketWriter& packet, const Being& being) {
    const Look& look = being.look;
    packet.U8(TypeOf(being)).U32(being.id).U16(being.walk.speed);
    DescribeStatus(packet, being);
    return packet.U16(look.job).U16(look.head).U32(look.hands).U16(look.headGear[0]);
}

// Separate from Describe because a walking being's start time goes between the two parts.
PacketWriter& DescribeRest(PacketWriter& packet, const Being& being) {
    const Look& look = being.look;
    packet.U16(look.headGear[1]).U16(look.headGear[2]);
    packet.U16(look.headPalette).U16(look.bodyPalette).U16(being.headDirection);
    return packet.Skip(15).U8(look.sex);  // robe, guild, honour, virtue, tricks
}

// Needs a path that isn't empty, which ShowTo checks. It sends the path's first cell with its
// time, and the goal, rather than the present cell.
void ShowWalking(const Being& player, const Being& being) {
    const PathCell& from = being.walk.path.cells.front();
    PacketWriter packet(kTellWalkingV6);
    Describe(packet, being).U32(from.time);
    DescribeRest(packet, being).Bytes(PackCellPair({from.x, from.y}, being.walk.to));
    Zone::Tell(player, packet.Skip(6).Text(being.name));
}

void ShowStanding(const Being& player, const Being& being) {
    const Cell& cell = being.place.cell;
    PacketWriter packet(kTellStandingV6);
    Describe(packet, being);
    DescribeRest(packet, being).Bytes(PackCellDir(cell.x, cell.y, being.direction));
    packet.Skip(2).U8(static_cast<std::uint32_t>(being.pose)).Skip(4).Text(being.name);
    Zone::Tell(player, packet);
}

void Arrive(Zone& zone, Being& player) {
    for (const Being& other : zone.Beings()) {
        if (&other == &player || !other.isOnMap || other.place.map != player.place.map) continue;
        // Newcomers don't see dead monsters, but they do see dead players, whose pose ShowStanding
        // sends.
        if (other.kind == nullptr || other.pose != Pose::IsDead) ShowTo(player, other);
        ShowTo(other, player);
    }
}

void TellTime(Zone&, Being& player, ByteReader&) {
    Zone::Tell(player, PacketWriter(kTellServerTime).U32(timeGetTime()));
}

constexpr ZonePacket kSightPackets[] = {{kAskServerTime, TellTime}};

}  // namespace

// Monsters and others without a peer have no client to tell, so callers may pass any being as the
// viewer.
void ShowTo(const Being& player, const Being& being) {
    if (player.peer == nullptr) return;
    if (being.walk.path.IsEmpty())
        ShowStanding(player, being);
    else
        ShowWalking(player, being);
}

// Doesn't leave out the being itself: a player on the map is also shown to himself.
void ShowToAll(Zone& zone, const Being& being) {
    for (const Being& player : zone.Beings())
        if (player.isOnMap && player.place.map == being.place.map) ShowTo(player, being);
}

void TellStatus(Zone& zone, const Being& being) {
    PacketWriter packet(kTellConditionV2);
    zone.TellAround(being, DescribeStatus(packet.U32(being.id), being).U8(0));
}

void TellVanished(Zone& zone, const Being& being, Vanishing how) {
    PacketWriter packet(kTellVanish);
    packet.U32(being.id).U8(how);
    zone.TellAround(being, packet, how == kHasDied);
}

constinit const ZoneSubject kSightSubject{.packets = kSightPackets, .arrive = Arrive};
