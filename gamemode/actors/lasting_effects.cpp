/*
 * Turns an actor's status bits into visible effects. `ApplyActorStatus` finds the actor, settles
 * its aura from its level, and then picks one of two sets of rules by job, because a bit can mean
 * one thing for characters and another for other actors. Both paths start the effects of their
 * tables through `Start`, and share `UpdatePetrification`, which remembers on the actor whether
 * these bits petrified it. Only the path for other actors also stops the effects of its table when
 * a bit is cleared.
 */
#include "gamemode/actors/lasting_effects.h"

#include <utility>

#include "session/character/job_kind.h"
#include "session/character/level_caps.h"
#include "session/session.h"
#include "session/skills/effect_ids.h"
#include "world/actors/game_actor.h"

namespace {

enum StatusBit : std::uint32_t {
    // Each of these three bits gives a character after-images in a different colour. At most one is set.
    kSphere = 1u << 0,
    kSphere2 = 1u << 1,
    kSphere3 = 1u << 2,
    kPetrified = 1u << 5,
    kStar = 1u << 14,
};
constexpr std::uint32_t kSpheres = kSphere | kSphere2 | kSphere3;

struct LastingEffect {
    std::uint32_t bit;
    int effect;
    int endEffect = kNoEffect;  // Started when `effect` ends.
};

// The effects of characters. This file only starts them. They end by themselves or by other packets.
constexpr LastingEffect kCharacterEffects[] = {
    {1u << 3, kBlueFlamesEffect},   {1u << 4, kHardenedBodyEffect}, {1u << 12, kRedFlamesEffect},
    {1u << 12, kRedFlashEffect},    {1u << 13, kEchoRingsEffect},   {1u << 15, kOutlineEffect},
    {1u << 17, kShiningStarEffect}, {1u << 16, kGreenHaloEffect},   {1u << 6, kBlueHaloEffect},
    {1u << 8, kWeaponGlowEffect},   {1u << 7, kRedGlowEffect},      {1u << 9, kFireIvyEffect},
    {1u << 10, kPinkGlowEffect},
};
// Kept out of the table so that it starts after the petrification is updated.
constexpr LastingEffect kLastCharacterEffect{1u << 11, kBodyAuraEffect};
constexpr LastingEffect kOtherActorEffects[] = {
    {1u << 1, kShrinkingEffect, kGrowingBackEffect},
    {1u << 2, kStrongOutlineEffect},
    {1u << 4, kHardenedBodyEffect},
    {1u << 16, kGreenHaloEffect, kFadingGreenHaloEffect},
    {1u << 15, kQuickBlueHaloEffect},
};

// The same bits can arrive again, and the check keeps a running effect from being started a second
// time.
void Start(CGameActor& actor, int effect) {
    if (!actor.HasEffect(effect)) actor.LaunchEffect(effect);
}

// Images that already run keep their colour, even if another of the three bits is now set.
void ShowAfterImages(CGameActor& actor, std::uint32_t status) {
    if (actor.HasEffect(kAfterImagesEffect)) return;
    actor.LaunchTintedEffect(kAfterImagesEffect, (status & kSphere) != 0    ? &kYellowImages
                                                 : (status & kSphere2) != 0 ? &kRoseImages
                                                                            : &kBlueImages);
}

// Ends the petrification only if this status began it. Other packets can petrify an actor, too.
void UpdatePetrification(CGameActor& actor, std::uint32_t status, bool keepsPose) {
    const bool isOn = (status & kPetrified) != 0;
    // `std::exchange` stores the new state and returns the old one. It must stand first: after a
    // true `isOn`, `||` would skip it and the state wouldn't be stored. From off to off, nothing
    // is called, so a petrification from elsewhere stays.
    if (std::exchange(actor.m_isPetrifiedByStatusBits, isOn) || isOn) actor.Petrify(isOn, keepsPose);
}

void UpdateCharacterEffects(CGameActor& actor, std::uint32_t status) {
    if ((status & kSpheres) != 0)
        ShowAfterImages(actor, status);
    else if ((status & kStar) != 0)
        Start(actor, kBlueTrailEffect);
    for (const LastingEffect& row : kCharacterEffects) {
        if ((status & row.bit) != 0) Start(actor, row.effect);
    }
    UpdatePetrification(actor, status, IsMonkJob(actor.GetJob()));
    if ((status & kLastCharacterEffect.bit) != 0) Start(actor, kLastCharacterEffect.effect);
}

void UpdateOtherActorEffects(CGameActor& actor, std::uint32_t status) {
    UpdatePetrification(actor, status, false);
    for (const LastingEffect& row : kOtherActorEffects) {
        if ((status & row.bit) != 0) {
            Start(actor, row.effect);
            continue;
        }
        // `StopEffect` returns true for as long as it has ended something, so each ended effect
        // gets one end effect. An actor that didn't have the effect shows none.
        while (actor.StopEffect(row.effect)) {
            if (row.endEffect != kNoEffect) actor.LaunchEffect(row.endEffect);
        }
    }
}

bool HasAura(int level, int job) { return level == kMaxBaseLevel || level == GetBaseLevelCap(job); }

}  // namespace

void ApplyActorStatus(int actorId, std::uint32_t option, int level, int status) {
    CGameActor* actor = FindActor(actorId);
    if (actor == nullptr) return;
    const int job = actor->GetJob();
    if (!HasAura(level, job))
        actor->EndAura();
    else if ((option & kOptionInvisible) == 0)
        actor->ShowAura();
    // Effects of hidden actors are started, too, but stay invisible until the actor shows itself
    // (`HidesEffect`).
    if (IsPlayerJob(job))
        UpdateCharacterEffects(*actor, status);
    else
        UpdateOtherActorEffects(*actor, status);
}
