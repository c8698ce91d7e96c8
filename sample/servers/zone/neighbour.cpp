// The neighbour: a second player whom nobody plays. She is always there, takes her walks, and greets who
// comes.
#include "sample/servers/zone/neighbour.h"

#include <algorithm>

#include "core/moments.h"
#include "platform/clock.h"
#include "sample/servers/accounts.h"
#include "sample/servers/zone/zone.h"
#include "sample/things.h"
#include "session/character/jobs.h"

namespace {

constexpr std::uint32_t kPause = 9000;  // milliseconds

void Open(Zone& zone) {
    Being neighbour;
    neighbour.id = kNeighbour;
    neighbour.name = kNeighbourName;
    neighbour.place = neighbour.home = {"meadow", kNeighboursWalk[0]};
    neighbour.look = {.job = kArcher, .sex = 0, .head = 3, .headPalette = 2};
    neighbour.fight.hp = neighbour.fight.maxHp = 100;
    constexpr int kOnHead = 256, kOnBody = 16;
    neighbour.bag = {
        .items = {{2, kRibbon, 1, kOnHead}, {3, kLinenShirt, 1, kOnBody}}, .lastIndex = 3, .isShown = true};
    zone.Add(std::move(neighbour));
}

void Step(Zone& zone) {
    Being* neighbour = zone.Find(kNeighbour);
    const std::uint32_t now = timeGetTime();
    if (neighbour == nullptr || !HasCome(neighbour->nextIdea, now)) return;
    neighbour->nextIdea = now + kPause;
    const auto at = std::ranges::find(kNeighboursWalk, neighbour->place.cell);
    const Cell& next =
        at == std::end(kNeighboursWalk) || at + 1 == std::end(kNeighboursWalk) ? kNeighboursWalk[0] : at[1];
    WalkTo(zone, *neighbour, FindCellWithoutPlayer(zone, {neighbour->place.map, next}));
}

void Greet(Zone& zone, Being& player) {
    constexpr int kHello = 2;
    constexpr int kOwnFont = 20;  // the first of those that the game brings along
    const Being* neighbour = zone.Find(kNeighbour);
    if (neighbour == nullptr || neighbour->place.map != player.place.map) return;
    Zone::Tell(player, PacketWriter(kTellEmotion).U32(kNeighbour).U8(kHello));
    Zone::Tell(player, PacketWriter(kTellFont).U32(kNeighbour).U16(kOwnFont));
    Zone::Tell(player, PacketWriter(kTellSaid).U32(kNeighbour).Text(neighbour->name + " : What a day!"));
}

}  // namespace

constinit const ZoneSubject kNeighbourSubject{.open = Open, .step = Step, .arrive = Greet};
