// Walking, turning, and the doors between the maps.
#include <algorithm>
#include <cmath>
#include <utility>

#include "core/text_utils.h"
#include "core/wrapping_time.h"
#include "platform/clock.h"
#include "sample/game/gates.h"
#include "sample/servers/accounts.h"
#include "sample/servers/zone/maps.h"
#include "sample/servers/zone/zone.h"
#include "world/space/directions.h"
#include "world/space/packed_cells.h"

namespace {

// Clients show an actor's arrival this much later than the server, in milliseconds.
constexpr std::uint32_t kArrivalDelay = 100;

// Rounds a walking actor's place on its path to the nearest cell and tells how far into that cell
// it is, in sixteenths. Cell n reaches from n - 0.5 to n + 0.5, hence the added half. At x =
// 10.25, the sum 10.75 gives cell 10 and 0.75 * 16 = 12, while the exact centre gives 8. An actor
// without a path is simply on its stored cell.
SubCell GetExactPosition(ZoneActor& actor, std::uint32_t now) {
    if (actor.walk.path.IsEmpty()) return {actor.position.cell.x, actor.position.cell.y};
    const PathPosition at = actor.walk.path.GetPosition(now);
    const auto part = [](float position, int& cell) {
        cell = static_cast<int>(std::floor(position + 0.5f));
        return static_cast<int>((position + 0.5f - static_cast<float>(cell)) * 16);
    };
    SubCell spot;
    spot.subX = part(at.x, spot.x);
    spot.subY = part(at.y, spot.y);
    return spot;
}

void OnWalkRequest(Zone& zone, ZoneActor& player, ByteReader& in) {
    // The player may have died or left the map since the client sent the request. Then it is ignored.
    if (player.pose != Pose::Stands || !player.isOnMap) return;
    // Three bytes hold a cell and a direction, and only the cell matters here. WalkTo works out
    // the way by itself.
    const CellDir to = UnpackCellDir(in.Bytes(3).first<3>());
    player.fight.targetId = 0;
    WalkTo(zone, player, {to.x, to.y});
}

void TurnPlayer(Zone& zone, ZoneActor& player, ByteReader& in) {
    player.headDirection = in.U16();
    // The mask keeps the direction within the eight that exist: 9 becomes 1.
    player.direction = in.U8() & 7;
    PacketWriter packet(kTellTurn);
    packet.U32(player.id).U16(player.headDirection);
    zone.SendToMapOf(player, packet.U8(player.direction), false);
}

void UseGate(Zone& zone, ZoneActor& player) {
    for (const Gate& gate : kGates) {
        if (player.position.map != gate.from.map || player.position.cell != Cell{gate.from.x, gate.from.y})
            continue;
        WarpPlayer(zone, player, {gate.to.map, {gate.to.x, gate.to.y}});
        // WarpPlayer has just changed the position that the loop compares. Without this return, a
        // later gate that begins at the destination would send the player on at once.
        return;
    }
}

void Step(Zone& zone) {
    const std::uint32_t now = timeGetTime();
    for (ZoneActor& actor : zone.GetActors()) {
        PathInfo& path = actor.walk.path;
        if (path.IsEmpty()) continue;
        // A copy, because the stored cell is overwritten below and the gates are checked only
        // after a change of cell.
        const Cell before = actor.position.cell;
        const PathPosition at = path.GetPosition(now);
        actor.direction = at.dir;
        actor.position.cell = GetExactPosition(actor, now).GetCell();
        // A segment of -1 means that the walk is over. The actor is then put exactly on its goal,
        // and the emptied path makes later steps skip it.
        if (at.segment == -1) {
            actor.position.cell = actor.walk.to;
            // An arrival at 5000 counts for clients from 5100. HasStoppedForClients reads this.
            actor.walk.arrivalSeenAt = now + kArrivalDelay;
            path = {};
        }
        // Gates work only for actors with a client, and only on entering the cell. A player whom a
        // warp puts on the cell of a gate therefore stays there until he walks onto one.
        if (actor.peer != nullptr && actor.position.cell != before) UseGate(zone, actor);
    }
}

constexpr ZonePacket kPackets[] = {
    {kAskWalk, OnWalkRequest},
    {kAskTurn, TurnPlayer},
};

}  // namespace

// Starts a walk, or redirects the current one from the very spot that the actor has reached, so
// that it doesn't jump back to the middle of a cell. Returns false if the map has no path finder
// or there is no way. Then the old walk goes on, because the new path is built in a local variable
// first.
bool WalkTo(Zone& zone, ZoneActor& actor, const Cell& cell) {
    const std::uint32_t now = timeGetTime();
    const SubCell from = GetExactPosition(actor, now);
    CPathFinder* pathFinder = GetPathFinder(actor.position.map);
    PathInfo path;
    if (pathFinder == nullptr || !pathFinder->FindPath(now, from, cell, actor.walk.speed, path)) return false;
    actor.walk.path = std::move(path);
    actor.walk.to = cell;
    // Lets the next StopWalking send its packet again.
    actor.walk.isStopSent = false;
    const PackedCellPair cells = PackCellPair(from, cell);
    Zone::Send(actor, PacketWriter(kTellPlayerWalk).U32(now).Bytes(cells));
    PacketWriter packet(kTellActorWalk);
    zone.SendToMapOf(actor, packet.U32(actor.id).Bytes(cells).U32(now), false);
    return true;
}

// The server empties the path on arrival, while clients still draw the last stretch, so both
// conditions are needed.
bool HasStoppedForClients(const ZoneActor& actor) {
    return actor.walk.path.IsEmpty() && IsTimeReached(actor.walk.arrivalSeenAt, timeGetTime());
}

void StopWalking(Zone& zone, ZoneActor& actor) {
    // Repeated calls send one packet only, until WalkTo clears the flag.
    if (std::exchange(actor.walk.isStopSent, true)) return;
    actor.walk.path = {};
    // The actor stops on the cell that the last Step stored. The goal is set to it too, so that no
    // old destination remains.
    const Cell& cell = actor.walk.to = actor.position.cell;
    PacketWriter packet(kTellStop);
    packet.U32(actor.id);
    zone.SendToMapOf(actor, packet.U16(cell.x).U16(cell.y));
}

void WarpPlayer(Zone& zone, ZoneActor& player, const MapPosition& position) {
    // Sent while the position still names the old map.
    SendVanished(zone, player, kHasWarped);
    player.walk.path = {};
    player.fight.targetId = 0;
    player.position = {};  // Otherwise, the player's own old cell could count as taken.
    player.position = {position.map, FindCellWithoutPlayer(zone, position)};
    // After a change of the map, clients show their own player standing and facing south.
    player.direction = kSouth;
    // OnWalkRequest accepts only players who stand, so one who was dead could not walk after the
    // warp without this.
    player.pose = Pose::Stands;
    player.isOnMap = false;  // Until the client has loaded the map.
    if (CHARACTER_INFO* character = player.account->FindCharacter(player.characterId))
        SetFieldText(character->map, position.map + ".gat");
    PacketWriter packet(kTellMapMove);
    packet.FixedText(position.map + ".gat", kMapBytes).U16(player.position.cell.x);
    Zone::Send(player, packet.U16(player.position.cell.y));
    zone.logEvent("is on the map " + position.map + ": " + player.name);
}

// Tries the four straight neighbours first, then the diagonal ones. If all eight are blocked or
// taken, the result is the given cell itself, so callers can't rely on it being free.
Cell FindFreeCellBeside(Zone& zone, const MapPosition& position) {
    constexpr Cell kAround[] = {{1, 0}, {0, 1}, {-1, 0}, {0, -1}, {1, 1}, {-1, 1}, {-1, -1}, {1, -1}};
    for (const Cell& step : kAround) {
        const Cell cell{position.cell.x + step.x, position.cell.y + step.y};
        const bool isTaken = std::ranges::any_of(zone.GetActors(), [&](const ZoneActor& actor) {
            // A walking actor takes up the cell where its walk ends, not the one it is crossing.
            // Otherwise two actors could be sent to the same goal.
            const Cell& end = actor.walk.path.IsEmpty() ? actor.position.cell : actor.walk.to;
            return actor.position.map == position.map && end == cell;
        });
        if (IsWalkable(position.map, cell) && !isTaken) return cell;
    }
    return position.cell;
}

// Only actors with a client count here, by the cell where they are now. If such a player is on
// (50, 50), the first cell tried instead is (51, 50).
Cell FindCellWithoutPlayer(Zone& zone, const MapPosition& position) {
    const bool isTaken = std::ranges::any_of(zone.GetActors(), [&](const ZoneActor& actor) {
        return actor.peer != nullptr && actor.position.map == position.map &&
               actor.position.cell == position.cell;
    });
    return isTaken ? FindFreeCellBeside(zone, position) : position.cell;
}

void TurnTo(ZoneActor& actor, const Cell& cell) {
    const Cell& at = actor.position.cell;
    // There is no angle from a cell to itself, so the actor keeps its direction then.
    if (cell != at) actor.direction = AngleToDir8(GetAngle(at.x, at.y, cell.x, cell.y));
}

// A diagonal step counts as one, like a straight one: from (0, 0) to (3, 5) the distance is 5.
int DistanceBetween(const Cell& a, const Cell& b) {
    return std::max(std::abs(a.x - b.x), std::abs(a.y - b.y));
}

constinit const ZoneHandlers kZoneMovementHandlers{.packets = kPackets, .step = Step};
