// The neighbour: a player controlled by the server. She is always on the meadow, takes walks, and greets
// players who arrive.
#include "sample/servers/zone/neighbour.h"

#include <algorithm>

#include "core/wrapping_time.h"
#include "platform/clock.h"
#include "sample/content_ids.h"
#include "sample/servers/accounts.h"
#include "sample/servers/zone/zone.h"
#include "session/character/jobs.h"

namespace {

constexpr std::uint32_t kPause = 9000;  // The time between the beginnings of two walks, in milliseconds.

void Open(Zone& zone) {
    ZoneActor neighbour;
    neighbour.id = neighbour.characterId = kNeighbour;
    neighbour.name = kNeighbourName;
    neighbour.position = neighbour.home = {"meadow", kNeighboursWalk[0]};
    neighbour.look = {.job = kArcher, .sex = 0, .head = 3, .headPalette = 2};
    neighbour.fight.hp = neighbour.fight.maxHp = 100;
    constexpr int kOnHead = 256, kOnBody = 16;
    neighbour.inventory = {.items = {{2, kRibbon, 1, kOnHead}, {3, kLinenShirt, 1, kOnBody}},
                           .lastIndex = 3,
                           .isEquipmentVisible = true};
    zone.Add(std::move(neighbour));
}

void Step(Zone& zone) {
    ZoneActor* neighbour = zone.Find(kNeighbour);
    const std::uint32_t now = timeGetTime();
    if (neighbour == nullptr || !IsTimeReached(neighbour->nextDecision, now)) return;
    neighbour->nextDecision = now + kPause;
    const auto at = std::ranges::find(kNeighboursWalk, neighbour->position.cell);
    const Cell& next =
        at == std::end(kNeighboursWalk) || at + 1 == std::end(kNeighboursWalk) ? kNeighboursWalk[0] : at[1];
    WalkTo(zone, *neighbour, FindCellWithoutPlayer(zone, {neighbour->position.map, next}));
}

void Greet(Zone& zone, ZoneActor& player) {
    constexpr int kHello = 2;
    // Packets name a font by its number. 20 is the first font in the game's data folder.
    constexpr int kOwnFont = 20;
    const ZoneActor* neighbour = zone.Find(kNeighbour);
    if (neighbour == nullptr || neighbour->position.map != player.position.map) return;
    Zone::Send(player, PacketWriter(kTellEmotion).U32(kNeighbour).U8(kHello));
    Zone::Send(player, PacketWriter(kTellFont).U32(kNeighbour).U16(kOwnFont));
    Zone::Send(player, PacketWriter(kTellSaid).U32(kNeighbour).Text(neighbour->name + " : What a day!"));
}

}  // namespace

constinit const ZoneHandlers kZoneNeighbourHandlers{.open = Open, .step = Step, .onMapLoaded = Greet};
