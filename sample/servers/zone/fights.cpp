// Blows, death and revival; and that players sit down.
#include <algorithm>
#include <cstdlib>

#include "core/moments.h"
#include "platform/clock.h"
#include "sample/servers/zone/bag.h"
#include "sample/servers/zone/monsters.h"
#include "sample/servers/zone/sheet.h"
#include "sample/servers/zone/zone.h"
#include "world/actors/actor_records.h"

namespace {

constexpr int kReach = 2;  // cells; clients strike from one more than they are told
constexpr std::uint32_t kBlowTime = 1000, kMotion = 600, kFlinch = 300;  // milliseconds
constexpr std::uint32_t kStaysDead = 8000;

void TellAct(Zone& zone, const Being& being, int targetId, int damage, HitType type) {
    PacketWriter packet(kTellActV1);
    packet.U32(being.id).U32(targetId).U32(timeGetTime()).U32(kMotion).U32(kFlinch);
    zone.TellAround(being, packet.U16(damage).U16(1).U8(type).U16(0));
}

int GetStrength(Being& attacker) {
    if (attacker.kind != nullptr) return attacker.kind->damage;
    return 9 + (attacker.peer == nullptr ? 0 : GearOf(attacker).attack / 4);
}

void Strike(Zone& zone, Being& attacker, Being& target) {
    const int strength = GetStrength(attacker);
    const int defence = target.peer == nullptr ? 0 : GearOf(target).defence / 3;
    const bool isCritical = std::rand() % 10 == 0;
    const int damage = std::max(1, (strength + std::rand() % strength) * (isCritical ? 2 : 1) - defence);
    // Who flinches stands still, so nobody flinches on his way.
    const bool isOnHisWay = !IsSeenToStand(target);
    if (!isOnHisWay) Halt(zone, target);
    const HitType type = isOnHisWay ? kHitNoFlinch : isCritical ? kHitCritical : kHitPlain;
    Halt(zone, attacker);
    TurnTo(attacker, target.place.cell);
    TellAct(zone, attacker, target.id, damage, type);
    if (attacker.peer != nullptr) zone.tell("strikes " + target.name + ": " + attacker.name);
    Hurt(zone, attacker, target, damage);
    const bool poisons = attacker.kind != nullptr && attacker.kind->isPoisonous;
    if (poisons && !target.condition.isPoisoned && target.pose != Pose::IsDead) Poison(zone, target);
}

// The client walks closer before it strikes again.
void TellTooFar(const Being& player, const Being& target) {
    PacketWriter packet(kTellOutOfReach);
    packet.U32(target.id);
    for (const Cell& cell : {target.place.cell, player.place.cell}) packet.U16(cell.x).U16(cell.y);
    Zone::Tell(player, packet.U16(kReach - 1));
}

void Arrive(Zone&, Being& player) { Zone::Tell(player, PacketWriter(kTellAttackRange).U16(kReach - 1)); }

void Step(Zone& zone) {
    const std::uint32_t now = timeGetTime();
    for (Being& being : zone.Beings()) {
        Fight& fight = being.fight;
        if (fight.targetId == 0 || being.pose == Pose::IsDead) continue;
        if (being.peer != nullptr && CarriesTooMuchToFight(being)) {
            constexpr std::uint32_t kTooMuch = 307;  // a text
            Zone::Tell(being, PacketWriter(kTellMessage).U16(kTooMuch));
            fight.targetId = 0;
            continue;
        }
        const bool isCasting = being.spell.skillId != 0;
        if (isCasting || !HasCome(fight.nextBlow, now)) continue;
        Being* target = zone.Find(fight.targetId);
        const bool isThere =
            target != nullptr && target->pose != Pose::IsDead && target->place.map == being.place.map;
        if (!isThere) {
            fight.targetId = 0;
            continue;
        }
        if (DistanceBetween(being.place.cell, target->place.cell) > kReach) {
            if (being.peer != nullptr) {
                TellTooFar(being, *target);
                fight.targetId = 0;
            }
            continue;
        }
        if (!IsSeenToStand(being)) continue;  // he strikes where he is seen to arrive
        fight.nextBlow = now + kBlowTime;
        Strike(zone, being, *target);
        fight.owesBlow = false;
        if (!fight.keepsOn) fight.targetId = 0;
    }
}

void Sit(Zone& zone, Being& player, bool sits) {
    Halt(zone, player);
    player.pose = sits ? Pose::Sits : Pose::Stands;
    player.fight.targetId = 0;
    TellAct(zone, player, 0, 0, sits ? kHitSitDown : kHitStandUp);
    zone.tell((sits ? "sits down: " : "stands up: ") + player.name);
}

void DoAct(Zone& zone, Being& player, ByteReader& in) {
    const int targetId = in.I32(), act = in.U8();
    if (player.pose == Pose::IsDead || !player.isOnMap) return;  // he asked before he knew of the new map
    if (act == kSitDown || act == kStandUp) return Sit(zone, player, act == kSitDown);
    const Being* target = zone.Find(targetId);
    if (target == nullptr || target->kind == nullptr || player.pose == Pose::Sits) return;
    player.fight.targetId = targetId;
    player.fight.keepsOn = act == kAttackOn;
    player.fight.owesBlow = true;
}

void StopHitting(Zone&, Being& player, ByteReader&) {
    player.fight.keepsOn = false;
    if (!player.fight.owesBlow) player.fight.targetId = 0;
}

constexpr ZonePacket kFightsPackets[] = {
    {kAskAct, DoAct},
    {kAskStopAttack, StopHitting},
};

}  // namespace

void Hurt(Zone& zone, Being& attacker, Being& target, int damage) {
    target.fight.hp = std::max(0, target.fight.hp - damage);
    if (target.pose == Pose::Sits) target.pose = Pose::Stands;  // all see him flinch, and rise by that
    if (target.peer != nullptr) TellPoints(target);
    if (target.fight.hp == 0) {
        if (attacker.peer != nullptr && target.kind != nullptr) {
            LearnFrom(zone, attacker, target.fight.maxHp);
            CountHunted(attacker, target.look.job);
        }
        Die(zone, target);
    }
    if (target.kind != nullptr && target.pose != Pose::IsDead && target.fight.targetId == 0)
        target.fight.targetId = attacker.id;
}

void Die(Zone& zone, Being& being) {
    Halt(zone, being);  // all see him lie where he fell
    being.pose = Pose::IsDead;
    being.fight.targetId = 0;
    being.nextIdea = timeGetTime() + kStaysDead;
    TellVanished(zone, being, kHasDied);
    zone.tell("is dead: " + being.name);
    if (being.kind != nullptr) Drop(zone, being.place, being.kind->drops);
}

constinit const ZoneSubject kFightsSubject{.packets = kFightsPackets, .step = Step, .arrive = Arrive};
