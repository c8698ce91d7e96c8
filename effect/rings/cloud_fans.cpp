// Strips of cloud that open around somebody like fans. What a band means here:
//   height, tilt      how high it hangs, and how far it stands up
//   point             how broad it is
//   mode              how it opens
#include <utility>

#include "effect/facing_squares.h"
#include "effect/ring_bands.h"
#include "effect/rings/rings.h"

namespace {

enum FanMode : int {
    kFanStays = 0,
    kFanSpreads = 1,
    kFanSpreadsWide = 2,
    kFanNeverEnds = 3,
};

void MoveFan(PrimShapeBlock& block) {
    constexpr int kLate = 1400, kComes = 11, kBright = 250;
    const bool isWide = block.mode == kFanSpreadsWide;
    const int age = block.counter;
    Turn(block.startAngle, 5);
    block.arc = std::min(block.arc + 3, isWide ? 180 : 120);
    if (block.mode == kFanSpreads && age > 20) {
        block.alpha -= 2;
        block.radius += 0.1f;
    }
    if (isWide && age > 50) block.alpha -= 1;
    if (isWide && age > 12) block.radius += 0.1f;
    if (block.mode != kFanNeverEnds && age > kLate) block.alpha -= 3;
    block.alpha = std::max(block.alpha, 0);
    if (age <= kComes) block.alpha = std::min(block.alpha + (isWide ? 1 : 10), kBright);
}

void UpdateFans(CEffectPrim& prim) {
    for (PrimShapeBlock& block : prim.m_shape)
        if (CountBlock(block)) MoveFan(block);
}

void DrawFans(CEffectPrim& prim, const Matrix& view) {
    constexpr int kSteps = 20;
    for (const PrimShapeBlock& block : std::as_const(prim.m_shape))
        WalkBand(block, kSteps, block.height, [&](int segment, const Vec3(&corners)[4]) {
            AddRingSegment(prim, segment, block.alpha, corners, view);
        });
}

constexpr PrimType kFans{UpdateFans, DrawFans};

CEffectPrim& LaunchFans(CVexEffect& fx, RingPreset color, float breadth,
                        std::initializer_list<RingBand> bands = {}) {
    CEffectPrim& fans = LaunchRing(fx, kFans, "effect\\cloud11.tga", color, bands);
    for (PrimShapeBlock& block : fans.m_shape) block.point.fill(breadth);
    return fans;
}

}  // namespace

void HealingClouds(CVexEffect& fx) {
    FollowOwner(fx);
    EffectSound(fx, 0, "_heal_effect.wav");
    if (!IsAt(fx, 0)) return;
    CEffectPrim& fans = LaunchFans(fx, kRingBlueLight, 0);
    for (int i = 0; i < ShapeBlocks::kCount; ++i) {
        const auto step = static_cast<float>(i);
        SetBand(fans.m_shape[i],
                {.height = 8, .startAngle = 10 * i, .radius = 3 + 0.2f * step, .arc = 90 - 20 * i});
        fans.m_shape[i].point.fill(3 - 0.5f * step);
    }
}

void PortalClouds(CVexEffect& fx, RingPreset color) {
    LaunchFans(fx, color, 1.5f,
               {{.height = 1.5f, .startAngle = 0, .radius = 9, .arc = 30},
                {.height = 3.5f, .startAngle = 90, .radius = 7.5f, .arc = 30},
                {.height = 5.5f, .startAngle = 180, .radius = 6, .arc = 30},
                {.height = 7.5f, .startAngle = 270, .radius = 4.5f, .arc = 30}});
}

void AuraClouds(CVexEffect& fx) {
    LaunchFans(fx, kRingBlueLight, 1.5f,
               {{.height = 2.5f, .startAngle = 0, .radius = 13, .arc = 30, .mode = kFanNeverEnds},
                {.height = 5, .startAngle = 90, .radius = 11, .arc = 30, .mode = kFanNeverEnds},
                {.height = 7.5f, .startAngle = 180, .radius = 9, .arc = 30, .mode = kFanNeverEnds},
                {.height = 10, .startAngle = 270, .radius = 8, .arc = 30, .mode = kFanNeverEnds}});
}

// ---- Winds

void CloudFan(CVexEffect& fx, const CloudFanLook& look) {
    FollowOwner(fx);
    if (!IsAt(fx, 0)) return;
    CEffectPrim& fans = LaunchFans(fx, look.color, 1);
    for (int i = 0; i < ShapeBlocks::kCount; ++i) {
        const auto step = static_cast<float>(i);
        const float wider = look.randomRadius * 0.01f * static_cast<float>(Random(101));
        SetBand(fans.m_shape[i], {.height = look.height + step * look.heightStep,
                                  .startAngle = 90 * i,
                                  .radius = look.radius + step * look.radiusStep + wider,
                                  .tilt = 80 + Random(21),
                                  .arc = 30,
                                  .mode = look.spreadsWide ? kFanSpreadsWide : kFanSpreads});
    }
}
