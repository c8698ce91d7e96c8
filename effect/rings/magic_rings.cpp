// Three leaning crescents that turn about a tall curtain.
#include "effect/facing_squares.h"
#include "effect/ring_bands.h"
#include "effect/rings/rings.h"

namespace {

constexpr int kCurtain = 3, kPoints = 21;

void FadeMagicRing(const CEffectPrim& prim, PrimShapeBlock& block, int number, bool isPulsing) {
    constexpr int kGoes = 40, kComes = 20, kBright = 1;
    const bool isCurtain = number == kCurtain;
    if (block.counter >= prim.m_duration - kGoes) {
        block.alpha = std::max(block.alpha - (!isCurtain ? 5 : isPulsing ? 3 : 2), 0);
    } else if (block.counter < kComes && (isPulsing || block.mode != kBright)) {
        const int most = !isCurtain ? 180 : isPulsing ? 100 : 60;
        block.alpha = std::min(block.alpha + (isCurtain ? 8 : 10), most);
    }
}

// Its height at one of its points, from nothing to its full one in 90 ticks.
void GrowBand(PrimShapeBlock& block, int i) {
    constexpr int kGrows = 90;
    if (block.pointDone[i] != 0) return;
    const float full = block.height * BandShape(i);
    if (block.counter <= kGrows) block.point[i] = full * SinDeg(block.counter);
    if (block.point[i] > full) {
        block.point[i] = full;
        block.pointDone[i] = 1;
    }
    block.point[i] = std::max(block.point[i], 0.0f);
}

void PulseBand(PrimShapeBlock& block, int i) {
    constexpr int kGrows = 90;
    const float full = block.height * BandShape(i);
    block.point[i] = block.counter <= kGrows ? full * SinDeg(block.counter)
                                             : full * (0.55f + 0.45f * SinDeg(block.counter));
}

template <bool kIsPulsing>
void UpdateMagicRing(CEffectPrim& prim) {
    for (int number = static_cast<int>(prim.m_size) == kTallRing ? kCurtain : 0; number < ShapeBlocks::kCount;
         ++number) {
        PrimShapeBlock& block = prim.m_shape[number];
        if (block.kind != 1) continue;
        ++block.counter;
        if (number != kCurtain) Turn(block.startAngle, number + 3);
        FadeMagicRing(prim, block, number, kIsPulsing);
        for (int i = 0; i < kPoints; ++i)
            kIsPulsing&& number == kCurtain ? PulseBand(block, i) : GrowBand(block, i);
    }
}

constexpr PrimType kMagicRing{UpdateMagicRing<false>, DrawRings, true};
constexpr PrimType kPulsingMagicRing{UpdateMagicRing<true>, DrawRings, true};

struct Band {
    int alpha, arc;
    float height;
    int startAngle, tilt;
    float radius;
};
constexpr Band kBands[] = {
    {180, 315, 25, 0, 70, 4.5f},
    {180, 315, 22, 90, 57, 5},
    {180, 315, 19, 180, 45, 5.5f},
    {70, 360, 250, 0, 89, 4},
};

}  // namespace

void CreateMagicRing(CVexEffect& fx, const char* texture, int kind) {
    constexpr int kLeastDuration = 70;
    fx.SetDuration(std::max(fx.GetDuration(), kLeastDuration));
    const bool isPulsing = kind == kPulsingRing;
    CEffectPrim* ring = LaunchGlow(fx, fx.GetFrame(), isPulsing ? kPulsingMagicRing : kMagicRing, {texture});
    ring->m_size = static_cast<float>(isPulsing ? 0 : kind);
    for (int i = 0; i < ShapeBlocks::kCount; ++i) {
        const Band& band = kBands[i];
        PrimShapeBlock& block = ring->m_shape[i];
        block.kind = 1;
        block.alpha = band.alpha;
        block.arc = band.arc;
        block.height = band.height;
        block.startAngle = band.startAngle;
        block.tilt = band.tilt;
        block.radius = band.radius;
    }
}
