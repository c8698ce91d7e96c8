// Leaning crescents that turn, most of them about a tall curtain.
#include "effect/facing_squares.h"
#include "effect/ring_bands.h"
#include "effect/rings/rings.h"

namespace {

constexpr int kCurtain = 3, kAtOnce = 1;  // the latter as a band's mode: it needn't fade in
constexpr int kCrescent = 315;            // degrees

void FadeMagicRing(const CEffectPrim& prim, PrimShapeBlock& block, int number, bool isPulsing) {
    constexpr int kGoes = 40, kComes = 20;
    const bool isCurtain = number == kCurtain;
    if (block.counter >= prim.m_duration - kGoes) {
        block.alpha = std::max(block.alpha - (!isCurtain ? 5 : isPulsing ? 3 : 2), 0);
    } else if (block.counter < kComes && (isPulsing || block.mode != kAtOnce)) {
        const int most = !isCurtain ? 180 : isPulsing ? 100 : 60;
        block.alpha = std::min(block.alpha + (isCurtain ? 8 : 10), most);
    }
}

void PulseBand(PrimShapeBlock& block) {
    constexpr int kGrows = 90;
    if (block.counter <= kGrows) return ArchBand(block);
    const float pulse = 0.55f + 0.45f * SinDeg(block.counter);
    for (int i = 0; i <= 20; ++i) block.point[i] = block.height * BandShape(i) * pulse;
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
        kIsPulsing&& number == kCurtain ? PulseBand(block) : ArchBand(block);
    }
}

constexpr PrimType kMagicRing{UpdateMagicRing<false>, DrawRings, true};
constexpr PrimType kPulsingMagicRing{UpdateMagicRing<true>, DrawRings, true};

}  // namespace

void CreateMagicRing(CVexEffect& fx, const char* texture, int kind) {
    constexpr int kLeastDuration = 70;
    fx.SetDuration(std::max(fx.GetDuration(), kLeastDuration));
    const bool isPulsing = kind == kPulsingRing;
    FollowOwner(fx);
    LaunchRing(fx, isPulsing ? kPulsingMagicRing : kMagicRing, texture,
               static_cast<RingPreset>(isPulsing ? 0 : kind),
               {{25, 0, 4.5f, 70, 180, kCrescent},
                {22, 90, 5, 57, 180, kCrescent},
                {19, 180, 5.5f, 45, 180, kCrescent},
                {250, 0, 4, 89, 70}});
}

void StandingRings(CVexEffect& fx, const char* texture, RingPreset color) {
    BeginAgainAtEnd(fx);
    FollowOwner(fx);
    if (!IsAt(fx, 0)) return;
    LaunchRing(fx, kMagicRing, texture, color,
               {{15, 0, 3.9f, 55, 120, kCrescent},
                {13, 90, 4.1f, 50, 120, kCrescent},
                {11, 180, 4.3f, 45, 120, kCrescent}});
}

void WideStandingRings(CVexEffect& fx, const char* texture) {
    FollowOwner(fx);
    if (!IsAt(fx, 0)) return;
    LaunchRing(fx, kMagicRing, texture, kRingWhite,
               {{15, 0, 12.9f, 55, 50, kCrescent, kAtOnce},
                {13, 90, 13.1f, 50, 50, kCrescent, kAtOnce},
                {11, 180, 13.3f, 45, 50, kCrescent, kAtOnce}});
}

// ---- Others

namespace {

// Its height swings about `vecB.y`.
void UpdateLayeredRing(CEffectPrim& prim) {
    constexpr int kGoes = 110, kComes = 20, kBright = 180;
    for (PrimShapeBlock& block : prim.m_shape) {
        if (block.kind != 1) continue;
        const int age = ++block.counter;
        block.height = 2.5f * SinDeg(4 * (age % 90)) + block.vecB.y;
        if (age > kGoes)
            block.alpha = std::max(block.alpha - 1, 0);
        else if (age < kComes)
            block.alpha = std::min(block.alpha + 5, kBright);
        ArchBand(block);
    }
}

void UpdateSpreadingRing(CEffectPrim& prim) {
    constexpr int kGoes = 40, kComes = 20, kBright = 80;
    for (int number = 0; number < ShapeBlocks::kCount; ++number) {
        PrimShapeBlock& block = prim.m_shape[number];
        const int age = ++block.counter;
        const bool isCurtain = number == kCurtain;
        Turn(block.startAngle, isCurtain ? 2 + Random(2) : 4 + Random(3));
        if (age >= kGoes)
            block.alpha = std::max(block.alpha - 15, 0);
        else if (age < kComes)
            block.alpha = std::min(block.alpha + 5, kBright);
        block.height *= isCurtain ? 1.025f : 1.005f;
        if (age <= 90) ArchBand(block);
    }
}

void UpdateShrinkingRing(CEffectPrim& prim) {
    constexpr int kComes = 30, kBright = 160;
    for (PrimShapeBlock& block : prim.m_shape) {
        if (++block.counter <= kComes) block.alpha = std::min(block.alpha + 8, kBright);
        Turn(block.startAngle, 4);
        block.radius -= 0.2f;
        ArchBand(block);
    }
}

constexpr PrimType kLayeredRing{UpdateLayeredRing, DrawRings, true};
constexpr PrimType kSpreadingRing{UpdateSpreadingRing, DrawRings, true};
constexpr PrimType kShrinkingRing{UpdateShrinkingRing, DrawRings, true};

}  // namespace

void LayeredRings(CVexEffect& fx, const char* texture) {
    FollowOwner(fx);
    if (!IsAt(fx, 0)) return;
    CEffectPrim& steep = LaunchRing(fx, kLayeredRing, texture, kRingBlueLight,
                                    {{27, 0, 4.5f, 85, 0, kCrescent},
                                     {28, 90, 5, 80, 0, kCrescent},
                                     {29, 180, 5.5f, 70, 0, kCrescent},
                                     {30, 270, 5, 75, 0, kCrescent}});
    CEffectPrim& leaning = LaunchRing(fx, kLayeredRing, texture, kRingBlueLight,
                                      {{30, 90, 5.5f, 50, 0, kCrescent},
                                       {29, 180, 6, 55, 0, kCrescent},
                                       {28, 270, 6.5f, 65, 0, kCrescent},
                                       {27, 0, 6, 60, 0, kCrescent}});
    for (CEffectPrim* ring : {&steep, &leaning})
        for (PrimShapeBlock& block : ring->m_shape) block.vecB.y = block.height;
}

void SmallMagicRing(CVexEffect& fx, const char* texture) {
    if (!IsAt(fx, 0)) return;
    FollowOwner(fx);
    EffectSound(fx, 0, "effect\\EF_FireWall.wav");
    LaunchRing(fx, kSpreadingRing, texture, kRingViolet,
               {{25, 0, 2.4f, 70, 0, kCrescent},
                {22, 90, 2.7f, 57, 0, kCrescent},
                {19, 180, 3, 45, 0, kCrescent},
                {30, 0, 2.2f, 90}});
}

void ShrinkingRings(CVexEffect& fx, const char* texture) {
    FollowOwner(fx);
    if (!IsAt(fx, 0)) return;
    CEffectPrim& ring = LaunchRing(fx, kShrinkingRing, texture, kRingBlueLight);
    for (int i = 0; i < ShapeBlocks::kCount; ++i)
        SetBand(ring.m_shape[i], {15, Random(360), 20 - 0.5f * static_cast<float>(i), 50, 0, kCrescent});
}
