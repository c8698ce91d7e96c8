#include "effect/panels/panels.h"
#include "render/math3d.h"
#include "render/renderer.h"

// What a block means here:
//   tilt              where the stripe rushes to
//   point[0]          how far it is to the side of the owner
//   point[1], [3]     where it begins on its track, from 0 behind him to 200 before him; its speed
//   point[2], height  its length, and half its width
//   pointDone[0]      0 to 2: how dim it is

namespace {

constexpr float kTrack = 200;

template <bool kSpeedsUp>
void UpdateStripes(CEffectPrim& prim) {
    constexpr int kComes = kSpeedsUp ? 20 : 12, kGoes = kSpeedsUp ? 2 : 4;
    for (PrimShapeBlock& block : prim.m_shape) {
        const int age = ++block.counter;
        if (age <= 10) block.alpha += kComes;
        if (age > 20) block.alpha = std::max(block.alpha - kGoes, 0);
        if (kSpeedsUp) block.point[3] += 0.05f;
        block.point[1] += block.point[3];
        if (block.point[1] >= kTrack) block.point[1] -= kTrack;
    }
}

void DrawStripes(CEffectPrim& prim, const Matrix& view) {
    constexpr float kAboveGround = 6;
    const bool isLight = (prim.m_renderFlags & kRenderOwnBlend) != 0;
    for (const PrimShapeBlock& block : prim.m_shape) {
        if (block.alpha <= 0) continue;
        const Vec3 ahead{CosDeg(block.tilt), 0, SinDeg(block.tilt)}, aside{ahead.z, 0, -ahead.x};
        const Vec3 end =
            ahead * (block.point[1] - kTrack / 2) + aside * block.point[0] - Vec3{0, kAboveGround, 0};
        const Vec3 tip = end + ahead * block.point[2], side = aside * block.height;
        const int dim = block.pointDone[0];
        AddQuad(prim,
                {.corner = {tip - side, end - side, end + side, tip + side},
                 .alpha = block.alpha,
                 .color = {prim.m_red - dim * prim.m_redSpeed, prim.m_green - dim * prim.m_greenSpeed,
                           prim.m_blue - dim * prim.m_blueSpeed},
                 .blend = isLight ? kAddLight : kCover,
                 .isOnTop = isLight},
                view);
    }
}

constexpr PrimType kStripes{UpdateStripes<false>, DrawStripes};
constexpr PrimType kHastyStripes{UpdateStripes<true>, DrawStripes};

}  // namespace

void SpeedLines(CVexEffect& fx, const SpeedLine& line) {
    constexpr int kElements = 8;
    FollowOwner(fx);
    if (!IsAt(fx, 0)) return;
    for (int i = 0; i < kElements; ++i) {
        CEffectPrim& prim = *LaunchGlow(fx, 0, line.speedsUp ? kHastyStripes : kStripes, {line.texture});
        if (!line.isLight) prim.m_renderFlags = kRenderBlended | kRenderOverlay;
        prim.SetColor(line.color);
        prim.m_redSpeed = line.dimmer.red;
        prim.m_greenSpeed = line.dimmer.green;
        prim.m_blueSpeed = line.dimmer.blue;
        for (PrimShapeBlock& block : prim.m_shape) {
            block.tilt = AngleToTarget(fx);
            block.point[0] = static_cast<float>(15 + Random(11)) * (i % 2 == 0 ? -1.0f : 1.0f);
            block.point[1] = static_cast<float>(Random(static_cast<int>(kTrack)));
            block.point[2] = static_cast<float>(line.length + Random(31));
            block.point[3] = RandomTenths(line.speed, line.speedSpread);
            block.height = RandomTenths(line.width, line.widthSpread);
            block.pointDone[0] = Random(3);
        }
    }
}
