// Attacks, damage and death, and players who sit down or stand up.
#include <algorithm>
#include <cstdlib>

#include "core/wrapping_time.h"
#include "platform/clock.h"
#include "sample/servers/zone/character_sheet.h"
#include "sample/servers/zone/inventory.h"
#include "sample/servers/zone/monsters.h"
#include "sample/servers/zone/zone.h"
#include "world/actors/actor_records.h"

namespace {

// The range of attacks, in cells. Clients attack from one cell farther than the range that the server sends.
// So the server sends `kReach - 1`.
constexpr int kReach = 2;
// In milliseconds. `kMotion` is the length of the attacker's animation, and `kFlinch` that of the target's
// flinch.
constexpr std::uint32_t kAttackInterval = 1000, kMotion = 600, kFlinch = 300;
constexpr std::uint32_t kRespawnTime = 8000;

void SendAction(Zone& zone, const ZoneActor& actor, int targetId, int damage, HitType type) {
    PacketWriter packet(kTellActV1);
    packet.U32(actor.id).U32(targetId).U32(timeGetTime()).U32(kMotion).U32(kFlinch);
    zone.SendToMapOf(actor, packet.U16(damage).U16(1).U8(type).U16(0));
}

int GetAttackStrength(ZoneActor& attacker) {
    if (attacker.kind != nullptr) return attacker.kind->damage;
    return 9 + (attacker.peer == nullptr ? 0 : GetEquipmentBonus(attacker).attack / 4);
}

void AttackTarget(Zone& zone, ZoneActor& attacker, ZoneActor& target) {
    const int strength = GetAttackStrength(attacker);
    const int defence = target.peer == nullptr ? 0 : GetEquipmentBonus(target).defence / 3;
    const bool isCritical = std::rand() % 10 == 0;
    const int damage = std::max(1, (strength + std::rand() % strength) * (isCritical ? 2 : 1) - defence);
    // A flinch would stop the target, so walking targets are hit without one.
    const bool isOnHisWay = !HasStoppedForClients(target);
    if (!isOnHisWay) StopWalking(zone, target);
    const HitType type = isOnHisWay ? kHitNoFlinch : isCritical ? kHitCritical : kHitPlain;
    StopWalking(zone, attacker);
    TurnTo(attacker, target.position.cell);
    SendAction(zone, attacker, target.id, damage, type);
    if (attacker.peer != nullptr) zone.logEvent("strikes " + target.name + ": " + attacker.name);
    ApplyDamage(zone, attacker, target, damage);
    const bool poisons = attacker.kind != nullptr && attacker.kind->isPoisonous;
    if (poisons && !target.condition.isPoisoned && target.pose != Pose::IsDead) PoisonActor(zone, target);
}

// Tells the client that the target is too far away. The client then walks closer and attacks again.
void SendOutOfReach(const ZoneActor& player, const ZoneActor& target) {
    PacketWriter packet(kTellOutOfReach);
    packet.U32(target.id);
    for (const Cell& cell : {target.position.cell, player.position.cell}) packet.U16(cell.x).U16(cell.y);
    Zone::Send(player, packet.U16(kReach - 1));
}

void OnMapLoaded(Zone&, ZoneActor& player) {
    Zone::Send(player, PacketWriter(kTellAttackRange).U16(kReach - 1));
}

void Step(Zone& zone) {
    const std::uint32_t now = timeGetTime();
    for (ZoneActor& actor : zone.GetActors()) {
        Fight& fight = actor.fight;
        if (fight.targetId == 0 || actor.pose == Pose::IsDead) continue;
        if (actor.peer != nullptr && CarriesTooMuchToFight(actor)) {
            constexpr std::uint32_t kTooMuch = 307;  // A text id: the player carries too much to attack.
            Zone::Send(actor, PacketWriter(kTellMessage).U16(kTooMuch));
            fight.targetId = 0;
            continue;
        }
        const bool isCasting = actor.spell.skillId != 0;
        if (isCasting || !IsTimeReached(fight.nextAttack, now)) continue;
        ZoneActor* target = zone.Find(fight.targetId);
        const bool isThere =
            target != nullptr && target->pose != Pose::IsDead && target->position.map == actor.position.map;
        if (!isThere) {
            fight.targetId = 0;
            continue;
        }
        if (DistanceBetween(actor.position.cell, target->position.cell) > kReach) {
            if (actor.peer != nullptr) {
                SendOutOfReach(actor, *target);
                fight.targetId = 0;
            }
            continue;
        }
        // Waits until clients, too, show the actor at its destination.
        if (!HasStoppedForClients(actor)) continue;
        fight.nextAttack = now + kAttackInterval;
        AttackTarget(zone, actor, *target);
        fight.owesFirstAttack = false;
        if (!fight.keepsAttacking) fight.targetId = 0;
    }
}

void SetSitting(Zone& zone, ZoneActor& player, bool sits) {
    StopWalking(zone, player);
    player.pose = sits ? Pose::Sits : Pose::Stands;
    player.fight.targetId = 0;
    SendAction(zone, player, 0, 0, sits ? kHitSitDown : kHitStandUp);
    zone.logEvent((sits ? "sits down: " : "stands up: ") + player.name);
}

void OnActionRequest(Zone& zone, ZoneActor& player, ByteReader& in) {
    const int targetId = in.I32(), act = in.U8();
    // Ignores the request if the player has died or left the map since the client sent it.
    if (player.pose == Pose::IsDead || !player.isOnMap) return;
    if (act == kSitDown || act == kStandUp) return SetSitting(zone, player, act == kSitDown);
    const ZoneActor* target = zone.Find(targetId);
    if (target == nullptr || target->kind == nullptr || player.pose == Pose::Sits) return;
    player.fight.targetId = targetId;
    player.fight.keepsAttacking = act == kAttackOn;
    player.fight.owesFirstAttack = true;
}

void StopAttacking(Zone&, ZoneActor& player, ByteReader&) {
    player.fight.keepsAttacking = false;
    if (!player.fight.owesFirstAttack) player.fight.targetId = 0;
}

constexpr ZonePacket kPackets[] = {
    {kAskAct, OnActionRequest},
    {kAskStopAttack, StopAttacking},
};

}  // namespace

void ApplyDamage(Zone& zone, ZoneActor& attacker, ZoneActor& target, int damage) {
    target.fight.hp = std::max(0, target.fight.hp - damage);
    // Clients show the target flinch, which also makes it stand up.
    if (target.pose == Pose::Sits) target.pose = Pose::Stands;
    if (target.peer != nullptr) SendHp(target);
    if (target.fight.hp == 0) {
        // What a companion kills counts for its owner.
        ZoneActor* const owner = zone.Find(attacker.companionState.ownerId);
        ZoneActor& hunter = owner != nullptr ? *owner : attacker;
        if (hunter.peer != nullptr && target.kind != nullptr) {
            AddExperience(zone, hunter, target.fight.maxHp);
            CountHuntedMonster(hunter, target.look.job);
        }
        KillActor(zone, target);
    }
    if (target.kind != nullptr && target.pose != Pose::IsDead && target.fight.targetId == 0)
        target.fight.targetId = attacker.id;
}

void KillActor(Zone& zone, ZoneActor& actor) {
    StopWalking(zone, actor);  // Makes all clients show the body in the same cell.
    actor.pose = Pose::IsDead;
    actor.fight.targetId = 0;
    actor.nextDecision = timeGetTime() + kRespawnTime;
    SendVanished(zone, actor, kHasDied);
    zone.logEvent("is dead: " + actor.name);
    if (actor.kind != nullptr) DropItem(zone, actor.position, actor.kind->drops);
}

constinit const ZoneHandlers kZoneFightHandlers{
    .packets = kPackets, .step = Step, .onMapLoaded = OnMapLoaded};
