// Monsters: they wander around their homes, fight who fights them, and come back some time after their death.
#include "sample/servers/zone/monsters.h"

#include <cstdlib>

#include "core/moments.h"
#include "platform/clock.h"
#include "sample/servers/zone/maps.h"
#include "sample/servers/zone/zone.h"
#include "sample/things.h"

namespace {

constexpr int kHomeRadius = 9, kSight = 5, kGivesUp = 14;

// Away from the village: nobody means to click on a hare where people stand.
// clang-format off
constexpr MonsterKind kKinds[] = {
    {kHare,   "Meadow Hare", 30,  1, 180, false, kClover, 5, {"meadow", 42, 32}},
    {kBeetle, "Moss Beetle", 60,  3, 260, false, kApple,  4, {"meadow", 50, 32}, true},
    {kSnail,  "Brook Snail", 110, 9, 480, true,  kTonic,  2, {"meadow", 84, 33}},
};
// clang-format on

int Random(int limit) { return std::rand() % limit; }

Cell FindCellNear(const Place& home) {
    for (int i = 0; i < 50; ++i) {
        const Cell cell{home.cell.x + Random(2 * kHomeRadius + 1) - kHomeRadius,
                        home.cell.y + Random(2 * kHomeRadius + 1) - kHomeRadius};
        if (IsFree(home.map, cell)) return cell;
    }
    return home.cell;
}

void Open(Zone& zone) {
    for (const MonsterKind& kind : kKinds) {
        for (int i = 0; i < kind.count; ++i) {
            Being monster;
            monster.id = zone.NextId();
            monster.name = kind.name;
            monster.kind = &kind;
            monster.home = {kind.home.map, {kind.home.x, kind.home.y}};
            monster.place = {monster.home.map, FindCellNear(monster.home)};
            monster.look.job = kind.job;
            monster.walk.speed = kind.speed;
            monster.fight.hp = monster.fight.maxHp = kind.hp;
            zone.Add(std::move(monster));
        }
    }
}

// It comes back as another one: clients may still show how it dies.
void ComeBack(Zone& zone, Being& monster) {
    monster.id = zone.NextId();
    monster.pose = Pose::Stands;
    monster.place.cell = FindCellNear(monster.home);
    monster.fight = {.hp = monster.kind->hp, .maxHp = monster.kind->hp};
    ShowToAll(zone, monster);
}

void LookForPrey(Zone& zone, Being& monster) {
    for (const Being& player : zone.Beings()) {
        const bool isNear = player.place.map == monster.place.map &&
                            DistanceBetween(player.place.cell, monster.place.cell) <= kSight;
        if (player.peer != nullptr && player.isOnMap && player.pose != Pose::IsDead && isNear)
            monster.fight.targetId = player.id;
    }
}

// On the side from which it comes: two on one cell can't be told apart.
Cell CellBeside(const Being& target, const Being& monster) {
    const auto step = [](int from, int to) { return (to > from) - (to < from); };
    const Cell &at = target.place.cell, &from = monster.place.cell;
    const Cell beside{at.x + step(at.x, from.x), at.y + step(at.y, from.y)};
    return IsFree(target.place.map, beside) ? beside : at;
}

void Chase(Zone& zone, Being& monster, const Being& target) {
    const bool isGone = target.place.map != monster.place.map ||
                        DistanceBetween(target.place.cell, monster.home.cell) > kGivesUp;
    if (isGone) {
        monster.fight.targetId = 0;
    } else if (DistanceBetween(target.place.cell, monster.place.cell) > 1) {
        const Cell beside = CellBeside(target, monster);
        if (monster.walk.to != beside) WalkTo(zone, monster, beside);
    }
}

void Step(Zone& zone) {
    const std::uint32_t now = timeGetTime();
    for (Being& monster : zone.Beings()) {
        if (monster.kind == nullptr || !HasCome(monster.nextIdea, now)) continue;
        if (monster.pose == Pose::IsDead) ComeBack(zone, monster);
        if (monster.kind->attacksFirst && monster.fight.targetId == 0) LookForPrey(zone, monster);
        if (const Being* target = zone.Find(monster.fight.targetId)) {
            monster.nextIdea = now + 300;
            Chase(zone, monster, *target);
        } else {
            monster.nextIdea = now + 6000 + Random(9000);
            WalkTo(zone, monster, FindCellNear(monster.home));
        }
    }
}

}  // namespace

constinit const ZoneSubject kMonstersSubject{.open = Open, .step = Step};
