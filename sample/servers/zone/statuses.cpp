// Blessings and poison. Both last for a while, and clients show them with icons.
#include <algorithm>

#include "core/wrapping_time.h"
#include "platform/clock.h"
#include "sample/servers/zone/zone.h"

namespace {

// These ids have to be the same as in `EFSTIDs.lua`, or clients don't find the icons.
enum Status { kBlessed = 10, kPoisoned = 900 };
constexpr std::uint32_t kPoisonDuration = 15000, kPoisonInterval = 2500,
                        kBlessingDuration = 20000;  // In milliseconds.
constexpr int kPoisonDamage = 2;

void SendStatusStart(Zone& zone, const ZoneActor& actor, Status status, std::uint32_t lasts) {
    zone.SendToMapOf(actor, PacketWriter(kTellTimedStatus).U16(status).U32(actor.id).U8(1).U32(lasts));
}
void SendStatusEnd(Zone& zone, const ZoneActor& actor, Status status) {
    zone.SendToMapOf(actor, PacketWriter(kTellStatus).U16(status).U32(actor.id).U8(0));
}

void UpdatePoison(Zone& zone, ZoneActor& actor, std::uint32_t now) {
    Condition& condition = actor.condition;
    if (IsTimeReached(condition.poisonedUntil, now) || actor.pose == Pose::IsDead) {
        condition.isPoisoned = false;
        SendStatusEnd(zone, actor, kPoisoned);
        SendActorStatus(zone, actor);
    } else if (IsTimeReached(condition.nextPoisonDamage, now)) {
        condition.nextPoisonDamage = now + kPoisonInterval;
        actor.fight.hp = std::max(actor.fight.hp - kPoisonDamage, 1);  // Nobody dies of poison.
        if (actor.peer != nullptr) SendHp(actor);
    }
}

// Ends the statuses whose time is over. Skips players who are loading a map, because their clients wouldn't
// receive the packets. Their statuses end when they have arrived.
void Step(Zone& zone) {
    const std::uint32_t now = timeGetTime();
    for (ZoneActor& actor : zone.GetActors()) {
        if (!actor.isOnMap) continue;
        Condition& condition = actor.condition;
        if (condition.isPoisoned) UpdatePoison(zone, actor, now);
        if (!condition.isBlessed || !IsTimeReached(condition.blessedUntil, now)) continue;
        condition.isBlessed = false;
        SendStatusEnd(zone, actor, kBlessed);
    }
}

// Sends the poisoned state again whenever the player has loaded a map.
void OnMapLoaded(Zone& zone, ZoneActor& player) {
    if (player.condition.isPoisoned) SendActorStatus(zone, player);
}

}  // namespace

void PoisonActor(Zone& zone, ZoneActor& actor) {
    const std::uint32_t now = timeGetTime();
    actor.condition.isPoisoned = true;
    actor.condition.poisonedUntil = now + kPoisonDuration;
    actor.condition.nextPoisonDamage = now + kPoisonInterval;
    SendActorStatus(zone, actor);
    SendStatusStart(zone, actor, kPoisoned, kPoisonDuration);
}

void BlessActor(Zone& zone, ZoneActor& actor, int level) {
    const std::uint32_t lasts = kBlessingDuration * level;
    actor.condition.isBlessed = true;
    actor.condition.blessedUntil = timeGetTime() + lasts;
    SendStatusStart(zone, actor, kBlessed, lasts);
}

constinit const ZoneHandlers kZoneStatusHandlers{.step = Step, .onMapLoaded = OnMapLoaded};
