// Something unseen that flies to the effect's target, and leaves other effects on its way.
#include "effect/facing_squares.h"
#include "effect/missiles/missiles.h"
#include "effect/ring_bands.h"
#include "world/objects/game_actor.h"

namespace {

// An unseen element flies from breast height towards the target and launches another effect on the
// owner at fixed intervals. Each launched effect is sent the current place, the tick count and
// whether it is one of the smaller ones. `TargetRings` shows rings at its own target, and takes
// their size and paleness from a vector with the same layout.
struct Trace {
    int effect;
    int every;  // ticks
};
constexpr Trace kRings{552, 8}, kSparks{556, 1};

// The trace is a template argument, so each one yields a plain function that fits into a
// `PrimType`, with nothing to store per element.
template <const Trace& kTrace>
void UpdateEnergy(CEffectPrim& prim) {
    PrimShapeBlock& energy = prim.m_shape[0];
    if (CountBlock(energy)) MoveAlongHeading(energy);
    // With `every` at 8 this passes at 0, 8, 16 and so on. With 1 it passes on each tick, even
    // while the counter is still below 0.
    if (energy.counter % kTrace.every != 0) return;
    CAbleToMakeEffect* owner = prim.m_master->m_owner;
    CVexEffect* trace = owner != nullptr ? owner->LaunchEffect(kTrace.effect) : nullptr;
    if (trace == nullptr) return;
    const bool isSecond = energy.counter % (2 * kTrace.every) != 0;  // every other ring is smaller
    const Vec3 look{static_cast<float>(energy.counter), isSecond ? 1.0f : 0.0f, 0};
    trace->SendEffectMsg(owner, kEffectVectors, PtrArg(&energy.vecA), PtrArg(&look));
}

constexpr PrimType kRingEnergy{UpdateEnergy<kRings>}, kSparkEnergy{UpdateEnergy<kSparks>};

void LaunchEnergy(CVexEffect& fx, const PrimType& type) {
    constexpr float kBreast = -10;
    CEffectPrim* prim = LaunchGlow(fx, 0, type, {});
    if (prim == nullptr) return;
    PrimShapeBlock& energy = prim->m_shape[0];
    energy.counter = -3;
    energy.vecA = fx.m_pos + Vec3{0, kBreast, 0};
    energy.point[1] = 0.8f;
    HeadFor(energy, fx.m_pos, fx.GetTarget());
}

// They are paler the longer the energy has been on its way: see `m_alphaMax`.
void UpdateTargetRings(CEffectPrim& prim) {
    constexpr int kComes = 40, kGoes = 40;
    // The blocks in use turn by 3, 4 and 5 degrees a tick, so their gaps drift apart.
    for (int turn = 3; PrimShapeBlock & block : prim.m_shape) {
        if (block.kind != 1) continue;
        ++block.counter;
        Turn(block.startAngle, turn++);
        if (block.counter >= prim.m_duration - kGoes)
            block.alpha -= 5;
        else if (block.counter < kComes)
            block.alpha += 5;
        block.alpha = std::clamp(block.alpha, 0, static_cast<int>(prim.m_alphaMax));
        ArchBand(block);
    }
}

constexpr PrimType kTargetRings{UpdateTargetRings, DrawRings};

}  // namespace

void EnergyRings(CVexEffect& fx) { LaunchEnergy(fx, kRingEnergy); }
void EnergySparks(CVexEffect& fx) { LaunchEnergy(fx, kSparkEnergy); }

void TargetRings(CVexEffect& fx) {
    constexpr float kPalesAfter = 50, kPales = 5, kMostAlpha = 180;
    constexpr int kArc = 315;
    if (!IsAt(fx, 0)) return;
    const float radius = fx.m_auxVec1.y != 0 ? 2.4f : 3.4f;
    CEffectPrim& rings = LaunchRing(fx, kTargetRings, "effect\\ring_blue.tga", kRingBlueLight,
                                    {{13, 0, radius, 55, 0, kArc},
                                     {11, 90, radius + 0.2f, 50, 0, kArc},
                                     {9, 180, radius + 0.4f, 45, 0, kArc}});
    rings.m_pos = fx.GetTarget();
    // An x of 54 or less gives the full 180, 70 gives 100, and from 90 on the rings are invisible.
    rings.m_alphaMax = std::clamp(200 - kPales * (fx.m_auxVec1.x - kPalesAfter), 0.0f, kMostAlpha);
}
