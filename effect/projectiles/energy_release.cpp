// An invisible projectile that flies to the effect's target and launches other effects on its way.
#include "effect/billboards.h"
#include "effect/projectiles/projectiles.h"
#include "effect/ring_bands.h"
#include "session/skills/effect_ids.h"
#include "world/actors/game_actor.h"

namespace {

struct TrailEffect {
    int effect;
    int every;  // The projectile launches the effect each time this many ticks have passed.
};

// Data for the rings that the projectile launches.
struct RingTrailState {
    int age = 0;  // The age of the projectile when it launches the rings, in ticks.
    bool isSmall = false;
};
constexpr TrailEffect kRingTrail{kEnergyRingsEffect, 8}, kSparkTrail{kEnergySparklesEffect, 1};

struct Energy {
    int age = -3;
    Vec3 place;
    int heading = 0;
};

template <const TrailEffect& kTrace>
void UpdateEnergy(CEffectPrim& prim) {
    constexpr float kSpeed = 0.8f;
    auto& energy = prim.GetState<Energy>();
    if (AdvanceAge(energy.age)) MoveAlong(energy.place, energy.heading, kSpeed);
    if (energy.age % kTrace.every != 0) return;
    CAbleToMakeEffect* owner = prim.m_master->m_owner;
    CVexEffect* trace = owner != nullptr ? owner->LaunchEffect(kTrace.effect) : nullptr;
    if (trace == nullptr) return;
    const bool isSecond = energy.age % (2 * kTrace.every) != 0;
    trace->SetTarget(energy.place);
    trace->GetState<RingTrailState>() = {energy.age, isSecond};
}

constexpr PrimType kRingEnergy{UpdateEnergy<kRingTrail>}, kSparkEnergy{UpdateEnergy<kSparkTrail>};

void LaunchEnergy(CVexEffect& fx, const PrimType& type) {
    constexpr float kBreast = -10;
    CEffectPrim* prim = LaunchOnOwnerAtFrame(fx, 0, type, {});
    if (prim == nullptr) return;
    auto& energy = prim->GetState<Energy>();
    energy.place = fx.m_pos + Vec3{0, kBreast, 0};
    energy.heading = GetHeading(fx.m_pos, fx.GetTarget());
}

// The longer the projectile has flown, the paler the rings are. `m_alphaMax` limits their alpha.
void UpdateTargetRings(CEffectPrim& prim) {
    constexpr int kFadeInEnd = 40, kFadeOutTicks = 40;
    for (int turn = 3; AnimatedBand & ring : prim.Parts<AnimatedBand>()) {
        if (!ring.isOn) continue;
        ++ring.age;
        Turn(ring.startAngle, turn++);
        if (ring.age >= prim.m_duration - kFadeOutTicks)
            ring.alpha -= 5;
        else if (ring.age < kFadeInEnd)
            ring.alpha += 5;
        ring.alpha = std::clamp(ring.alpha, 0, static_cast<int>(prim.m_alphaMax));
        SetArchHeights(ring);
    }
}

constexpr PrimType kTargetRings{UpdateTargetRings, DrawBands<AnimatedBand>};

}  // namespace

void ShowEnergyRings(CVexEffect& fx) { LaunchEnergy(fx, kRingEnergy); }
void ShowEnergySparks(CVexEffect& fx) { LaunchEnergy(fx, kSparkEnergy); }

void ShowRingsAtTarget(CVexEffect& fx) {
    constexpr int kPalesAfter = 50, kPales = 5, kMostAlpha = 180;
    constexpr int kArc = 315;
    if (!IsAtFrame(fx, 0)) return;
    const auto [age, isSmall] = fx.GetState<RingTrailState>();
    const float radius = isSmall ? 2.4f : 3.4f;
    CEffectPrim& rings = LaunchBands<AnimatedBand>(fx, kTargetRings, "effect\\ring_blue.tga", kRingBlueLight,
                                                   {{13, 0, radius, 55, 0, kArc},
                                                    {11, 90, radius + 0.2f, 50, 0, kArc},
                                                    {9, 180, radius + 0.4f, 45, 0, kArc}});
    rings.m_pos = fx.GetTarget();
    rings.m_alphaMax = static_cast<float>(std::clamp(200 - kPales * (age - kPalesAfter), 0, kMostAlpha));
}
