// Blessings and poison: they last for a while, and the client shows them with icons.
#include <algorithm>

#include "core/moments.h"
#include "platform/clock.h"
#include "sample/servers/zone/zone.h"

namespace {

// As the sample's scripts name them
enum Status { kBlessed = 10, kPoisoned = 900 };
// One poisoning hurts at most 5 times, for 10 points: after 12.5 seconds the next pain would fall
// on the end, and `Suffer` checks the end first.
constexpr std::uint32_t kPoisonLasts = 15000, kPainEvery = 2500, kBlessingLasts = 20000;  // milliseconds
constexpr int kPain = 2;

void TellBegins(Zone& zone, const Being& being, Status status, std::uint32_t lasts) {
    zone.TellAround(being, PacketWriter(kTellTimedStatus).U16(status).U32(being.id).U8(1).U32(lasts));
}
void TellEnds(Zone& zone, const Being& being, Status status) {
    zone.TellAround(being, PacketWriter(kTellStatus).U16(status).U32(being.id).U8(0));
}

void Suffer(Zone& zone, Being& being, std::uint32_t now) {
    Condition& condition = being.condition;
    // The dead have to be caught here, since `max` below would lift 0 points to 1.
    if (HasCome(condition.poisonedUntil, now) || being.pose == Pose::IsDead) {
        condition.isPoisoned = false;
        TellEnds(zone, being, kPoisoned);
        TellStatus(zone, being);
    } else if (HasCome(condition.nextPain, now)) {
        condition.nextPain = now + kPainEvery;
        being.fight.hp = std::max(being.fight.hp - kPain, 1);  // nobody dies of it
        if (being.peer != nullptr) TellPoints(being);
    }
}

void Step(Zone& zone) {
    const std::uint32_t now = timeGetTime();
    for (Being& being : zone.Beings()) {
        Condition& condition = being.condition;
        if (condition.isPoisoned) Suffer(zone, being, now);
        // Poison comes first because this line skips the rest. A blessing ends by time alone;
        // death doesn't lift it here.
        if (!condition.isBlessed || !HasCome(condition.blessedUntil, now)) continue;
        condition.isBlessed = false;
        TellEnds(zone, being, kBlessed);
    }
}

// What he has is told anew on each map.
void Arrive(Zone& zone, Being& player) {
    if (player.condition.isPoisoned) TellStatus(zone, player);
}

}  // namespace

// Poisoning someone again starts the 15 seconds anew and puts the next pain off to 2.5 seconds
// from now.
void Poison(Zone& zone, Being& being) {
    const std::uint32_t now = timeGetTime();
    being.condition.isPoisoned = true;
    being.condition.poisonedUntil = now + kPoisonLasts;
    being.condition.nextPain = now + kPainEvery;
    TellStatus(zone, being);
    TellBegins(zone, being, kPoisoned, kPoisonLasts);
}

// Level 3 lasts 60 seconds. A new blessing replaces the old end instead of adding to it, so a
// lower level can shorten it. `level` mustn't be negative, as the product is unsigned.
void Bless(Zone& zone, Being& being, int level) {
    const std::uint32_t lasts = kBlessingLasts * level;
    being.condition.isBlessed = true;
    being.condition.blessedUntil = timeGetTime() + lasts;
    TellBegins(zone, being, kBlessed, lasts);
}

constinit const ZoneSubject kBlessingsSubject{.step = Step, .arrive = Arrive};
