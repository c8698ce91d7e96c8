// Walks by the server's clock, turns, and the doors between the maps.
#include <algorithm>
#include <cmath>
#include <utility>

#include "core/moments.h"
#include "core/text_utils.h"
#include "platform/clock.h"
#include "sample/game/gates.h"
#include "sample/servers/accounts.h"
#include "sample/servers/zone/maps.h"
#include "sample/servers/zone/zone.h"
#include "world/space/directions.h"
#include "world/space/packed_cells.h"

namespace {

// Step adds this to the time of an arrival, and IsSeenToStand counts the being as walking until
// then.
constexpr std::uint32_t kSeenLater = 100;  // milliseconds

CellSpot SpotOf(Being& being, std::uint32_t now) {
    if (being.walk.path.IsEmpty()) return {being.place.cell.x, being.place.cell.y};
    const PathPosition at = being.walk.path.GetPosition(now);
    const auto part = [](float position, int& cell) {
        cell = static_cast<int>(std::floor(position + 0.5f));
        return static_cast<int>((position + 0.5f - static_cast<float>(cell)) * 16);
    };
    CellSpot spot;
    spot.subX = part(at.x, spot.x);
    spot.subY = part(at.y, spot.y);
    return spot;
}

// An order to walk also ends the fight. The target is cleared before the path is sought, so it's
// gone even if WalkTo finds no way.
void WalkWhereAsked(Zone& zone, Being& player, ByteReader& in) {
    if (player.pose != Pose::Stands || !player.isOnMap) return;  // he clicked before he knew of the new map
    const CellDir to = UnpackCellDir(in.Bytes(3).first<3>());
    player.fight.targetId = 0;
    WalkTo(zone, player, {to.x, to.y});
}

// The mask keeps the direction within 0 to 7, so that a 9 from the client becomes 1. The player
// who turned isn't told.
void Turn(Zone& zone, Being& player, ByteReader& in) {
    player.headDirection = in.U16();
    player.direction = in.U8() & 7;
    PacketWriter packet(kTellTurn);
    packet.U32(player.id).U16(player.headDirection);
    zone.TellAround(player, packet.U8(player.direction), false);
}

// The player must stand on exactly the gate's cell. The loop has to end after MoveTo, because
// `player.place` has changed by then and could match a later gate.
void PassGate(Zone& zone, Being& player) {
    for (const Gate& gate : kGates) {
        if (player.place.map != gate.from.map || player.place.cell != Cell{gate.from.x, gate.from.y})
            continue;
        MoveTo(zone, player, {gate.to.map, {gate.to.x, gate.to.y}});
        return;
    }
}

// Moves each walking being to where its path has it now. The cell has to be computed before the
// path is emptied, since SpotOf reads the path.
void Step(Zone& zone) {
    const std::uint32_t now = timeGetTime();
    for (Being& being : zone.Beings()) {
        PathInfo& path = being.walk.path;
        if (path.IsEmpty()) continue;
        const Cell before = being.place.cell;
        const PathPosition at = path.GetPosition(now);
        being.direction = at.dir;
        being.place.cell = SpotOf(being, now).GetCell();
        // Segment -1 marks the end of the path. The being is put on the cell that was asked for,
        // not on a rounded position.
        if (at.segment == -1) {
            being.place.cell = being.walk.to;
            being.walk.seenAt = now + kSeenLater;
            path = {};
        }
        // Comes last, because MoveTo replaces both place and path. Only a change of cell counts,
        // so a player whom a gate puts down on another gate's cell isn't sent on at once.
        if (being.peer != nullptr && being.place.cell != before) PassGate(zone, being);
    }
}

constexpr ZonePacket kWalksPackets[] = {
    {kAskWalk, WalkWhereAsked},
    {kAskTurn, Turn},
};

}  // namespace

// Starts from the exact spot within a cell, so a new order in mid-walk goes on from there. The
// path is sought in a local variable: if there is none, the being keeps its current walk. Both
// packets carry the same start time as the path.
bool WalkTo(Zone& zone, Being& being, const Cell& cell) {
    const std::uint32_t now = timeGetTime();
    const CellSpot from = SpotOf(being, now);
    CPathFinder* ways = WaysOn(being.place.map);
    PathInfo path;
    if (ways == nullptr || !ways->FindPath(now, from, cell, being.walk.speed, path)) return false;
    being.walk.path = std::move(path);
    being.walk.to = cell;
    being.walk.isEndTold = false;
    const PackedCellPair cells = PackCellPair(from, cell);
    Zone::Tell(being, PacketWriter(kTellPlayerWalk).U32(now).Bytes(cells));
    PacketWriter packet(kTellActorWalk);
    zone.TellAround(being, packet.U32(being.id).Bytes(cells).U32(now), false);
    return true;
}

// An arrival at 5000 sets `seenAt` to 5100, so the being doesn't count as standing in between,
// although its path is empty already.
bool IsSeenToStand(const Being& being) {
    return being.walk.path.IsEmpty() && HasCome(being.walk.seenAt, timeGetTime());
}

// Tells of a stop at most once for each successful WalkTo, which resets the flag. Step leaves the
// flag alone, so the first call after an arrival still sends the packet.
void Halt(Zone& zone, Being& being) {
    if (std::exchange(being.walk.isEndTold, true)) return;
    being.walk.path = {};
    const Cell& cell = being.walk.to = being.place.cell;
    PacketWriter packet(kTellStop);
    packet.U32(being.id);
    zone.TellAround(being, packet.U16(cell.x).U16(cell.y));
}

// The others are told first, while `player.place` still names the map he leaves. `place` must not
// refer to `player.place`, which is emptied before `place` is read.
void MoveTo(Zone& zone, Being& player, const Place& place) {
    TellVanished(zone, player, kHasWarped);
    player.walk.path = {};
    player.fight.targetId = 0;
    player.place = {};  // he takes no cell from himself
    player.place = {place.map, FindCellWithoutPlayer(zone, place)};
    // As he entered the game: his client shows him so on each map.
    player.direction = kSouth;
    player.pose = Pose::Stands;
    player.isOnMap = false;  // until the client has loaded it
    // The account's record names the map with its ending, which MakePlayer cuts off at the next
    // login.
    if (CHARACTER_INFO* character = player.account->FindCharacter(player.characterId))
        SetFieldText(character->map, place.map + ".gat");
    PacketWriter packet(kTellMapMove);
    packet.FixedText(place.map + ".gat", kMapBytes).U16(player.place.cell.x);
    Zone::Tell(player, packet.U16(player.place.cell.y));
    zone.tell("is on the map " + place.map + ": " + player.name);
}

// Tries the four straight neighbours before the diagonal ones. A walking being takes the cell it
// walks to, not the one it crosses, so that two beings don't end on the same cell.
Cell FindCellBeside(Zone& zone, const Place& place) {
    constexpr Cell kAround[] = {{1, 0}, {0, 1}, {-1, 0}, {0, -1}, {1, 1}, {-1, 1}, {-1, -1}, {1, -1}};
    for (const Cell& step : kAround) {
        const Cell cell{place.cell.x + step.x, place.cell.y + step.y};
        const bool isTaken = std::ranges::any_of(zone.Beings(), [&](const Being& being) {
            const Cell& end = being.walk.path.IsEmpty() ? being.place.cell : being.walk.to;
            return being.place.map == place.map && end == cell;
        });
        if (IsFree(place.map, cell) && !isTaken) return cell;
    }
    return place.cell;
}

// Monsters and others without a client don't count here, but FindCellBeside avoids them too.
// Players who are still loading the map do count.
Cell FindCellWithoutPlayer(Zone& zone, const Place& place) {
    const bool isTaken = std::ranges::any_of(zone.Beings(), [&](const Being& being) {
        return being.peer != nullptr && being.place.map == place.map && being.place.cell == place.cell;
    });
    return isTaken ? FindCellBeside(zone, place) : place.cell;
}

// The same cell gives no angle, so the being keeps its direction.
void TurnTo(Being& being, const Cell& cell) {
    const Cell& at = being.place.cell;
    if (cell != at) being.direction = AngleToDir8(GetAngle(at.x, at.y, cell.x, cell.y));
}

// A diagonal step counts as one, so from (2, 3) to (5, 4) it's 3.
int DistanceBetween(const Cell& a, const Cell& b) {
    return std::max(std::abs(a.x - b.x), std::abs(a.y - b.y));
}

constinit const ZoneSubject kWalksSubject{.packets = kWalksPackets, .step = Step};
