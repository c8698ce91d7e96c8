// Monsters: they wander around their homes, fight back, and reappear some time after their death.
#include "sample/servers/zone/monsters.h"

#include <cstdlib>

#include "core/wrapping_time.h"
#include "platform/clock.h"
#include "sample/content_ids.h"
#include "sample/servers/zone/maps.h"
#include "sample/servers/zone/zone.h"

namespace {

constexpr int kHomeRadius = 9, kSightRange = 5, kMaxChaseDistance = 14;

// The monsters live far from the village, so that players who click on somebody there don't attack a monster
// by accident.
// clang-format off
constexpr MonsterKind kKinds[] = {
    {kHare,   "Meadow Hare", 30,  1, 180, false, kClover, 5, {"meadow", 42, 32}},
    {kBeetle, "Moss Beetle", 60,  3, 260, false, kApple,  4, {"meadow", 50, 32}, true},
    {kSnail,  "Brook Snail", 110, 9, 480, true,  kTonic,  2, {"meadow", 84, 33}},
};
// clang-format on

int GetRandom(int limit) { return std::rand() % limit; }

Cell FindCellNearHome(const MapPosition& home) {
    for (int i = 0; i < 50; ++i) {
        const Cell cell{home.cell.x + GetRandom(2 * kHomeRadius + 1) - kHomeRadius,
                        home.cell.y + GetRandom(2 * kHomeRadius + 1) - kHomeRadius};
        if (IsWalkable(home.map, cell)) return cell;
    }
    return home.cell;
}

void Open(Zone& zone) {
    for (const MonsterKind& kind : kKinds) {
        for (int i = 0; i < kind.count; ++i) {
            ZoneActor monster;
            monster.id = zone.MakeId();
            monster.name = kind.name;
            monster.kind = &kind;
            monster.home = {kind.home.map, {kind.home.x, kind.home.y}};
            monster.position = {monster.home.map, FindCellNearHome(monster.home)};
            monster.look.job = kind.job;
            monster.walk.speed = kind.speed;
            monster.fight.hp = monster.fight.maxHp = kind.hp;
            zone.Add(std::move(monster));
        }
    }
}

// Lets the monster reappear with a new id, because clients may still show the death of the old one.
void Respawn(Zone& zone, ZoneActor& monster) {
    monster.id = zone.MakeId();
    monster.pose = Pose::Stands;
    monster.position.cell = FindCellNearHome(monster.home);
    monster.fight = {.hp = monster.kind->hp, .maxHp = monster.kind->hp};
    SendActorToMap(zone, monster);
}

void FindTarget(Zone& zone, ZoneActor& monster) {
    for (const ZoneActor& player : zone.GetActors()) {
        const bool isNear = player.position.map == monster.position.map &&
                            DistanceBetween(player.position.cell, monster.position.cell) <= kSightRange;
        if (player.peer != nullptr && player.isOnMap && player.pose != Pose::IsDead && isNear)
            monster.fight.targetId = player.id;
    }
}

// Returns the cell beside the target that is nearest to the monster. If both stood on one cell, they couldn't
// be told apart.
Cell GetCellBeside(const ZoneActor& target, const ZoneActor& monster) {
    const auto step = [](int from, int to) { return (to > from) - (to < from); };
    const Cell &at = target.position.cell, &from = monster.position.cell;
    const Cell beside{at.x + step(at.x, from.x), at.y + step(at.y, from.y)};
    return IsWalkable(target.position.map, beside) ? beside : at;
}

void ChaseTarget(Zone& zone, ZoneActor& monster, const ZoneActor& target) {
    const bool isGone = target.position.map != monster.position.map ||
                        DistanceBetween(target.position.cell, monster.home.cell) > kMaxChaseDistance;
    if (isGone) {
        monster.fight.targetId = 0;
    } else if (DistanceBetween(target.position.cell, monster.position.cell) > 1) {
        const Cell beside = GetCellBeside(target, monster);
        if (monster.walk.to != beside) WalkTo(zone, monster, beside);
    }
}

void Step(Zone& zone) {
    const std::uint32_t now = timeGetTime();
    for (ZoneActor& monster : zone.GetActors()) {
        if (monster.kind == nullptr || !IsTimeReached(monster.nextDecision, now)) continue;
        if (monster.pose == Pose::IsDead) Respawn(zone, monster);
        if (monster.kind->attacksFirst && monster.fight.targetId == 0) FindTarget(zone, monster);
        if (const ZoneActor* target = zone.Find(monster.fight.targetId)) {
            monster.nextDecision = now + 300;
            ChaseTarget(zone, monster, *target);
        } else {
            monster.nextDecision = now + 6000 + GetRandom(9000);
            WalkTo(zone, monster, FindCellNearHome(monster.home));
        }
    }
}

}  // namespace

constinit const ZoneHandlers kZoneMonsterHandlers{.open = Open, .step = Step};
