#include "effect/rings/ring_types.h"

#include <utility>

// ---- Bands that stand or lean

namespace {

int TurnOf(const PrimShapeBlock& block, int number) {
    switch (block.mode) {
        case kBandRises: return number + 8;
        case kBandFlashes: return number < 2 ? number + 4 : number + 2;
        case kBandRisesSoftly: return number + 6;
        default: return 0;
    }
}

float HeightAt(const PrimShapeBlock& block, int number, int point) {
    constexpr int kGrows = 90, kFlashes = 45, kWaveSpeeds[] = {4, 3, 2, 2};
    const int age = block.counter;
    const float growth = age <= kGrows ? SinDeg(age) : 1;
    if (block.mode == kBandFlashes) return age > kFlashes ? 0 : block.height * SinDeg(4 * age);
    if (block.mode != kBandWaves) return block.height * growth;
    const int phase = 34 * point + kWaveSpeeds[number] * age;
    return block.height * (0.75f + 0.25f * SinDeg(phase)) * growth;
}

}  // namespace

void StepStandingBands(CEffectPrim& prim) {
    constexpr int kBright = 180;
    for (int number = 0; number < ShapeBlocks::kCount; ++number) {
        PrimShapeBlock& block = prim.m_shape[number];
        if (block.kind != 1) continue;
        ++block.counter;
        Turn(block.startAngle, TurnOf(block, number));
        const int appears = block.mode == kBandFlashes ? 3 : block.mode == kBandRisesSoftly ? 2 : 5;
        block.alpha = std::min(block.alpha + appears, kBright);
        for (int i = 0; i <= 20; ++i) block.point[i] = HeightAt(block, number, i);
    }
}

void LaunchColumn(CVexEffect& fx, const char* texture, RingPreset color,
                  std::initializer_list<RingBand> bands) {
    static constexpr PrimType kColumn{StepStandingBands, DrawRings, true};
    LaunchRing(fx, kColumn, texture, color, bands);
}

// ---- Ripples

namespace {

constexpr int kLastRound = 1401;  // ticks

void EndRipple(const CEffectPrim& prim, PrimShapeBlock& block, float startRadius) {
    constexpr int kSoon = 121;
    const bool endsSoon = prim.m_subCounter == kRipplesEndSoon || prim.m_subCounter == kRipplesFaint;
    block.alpha = block.counter = 0;
    block.radius = startRadius;
    if (prim.m_frame + 1 >= (endsSoon ? kSoon : kLastRound)) block.kind = 0;
}

void MoveRipple(const CEffectPrim& prim, PrimShapeBlock& block) {
    constexpr float kEdge = 7;
    if (prim.m_subCounter == kRipplesClose) {
        block.radius = std::max(block.radius - 0.25f, 0.0f);
        if (block.radius < kEdge) block.alpha -= 7;
        if (block.alpha < 0) EndRipple(prim, block, 2 * kEdge);
    } else {
        block.radius += 0.5f;
        if (block.radius > kEdge) block.alpha -= prim.m_subCounter == kRipplesFaint ? 5 : 15;
        if (block.alpha < 0) EndRipple(prim, block, 0);
    }
}

void UpdateRipples(CEffectPrim& prim) {
    struct Entry {
        int ticks, appears, most;
    };
    const Entry entry = prim.m_subCounter == kRipplesClose   ? Entry{20, 12, 240}
                        : prim.m_subCounter == kRipplesFaint ? Entry{10, 4, 40}
                                                             : Entry{10, 24, 240};
    bool isOver = true;
    for (PrimShapeBlock& block : prim.m_shape) {
        if (block.kind != 1) continue;
        isOver = false;
        if (!CountBlock(block)) continue;
        MoveRipple(prim, block);
        if (block.counter < entry.ticks) block.alpha = std::min(block.alpha + entry.appears, entry.most);
        block.point.fill(block.height * SinDeg(9 * std::min(block.counter, 10)));
    }
    if (isOver) prim.End();
}

constexpr PrimType kRipples{UpdateRipples, DrawRings, true};

}  // namespace

void LaunchRipples(CVexEffect& fx, const char* texture, RingPreset color, RippleKind kind) {
    constexpr float kLifted = 6.001f;
    const int pause = kind == kRipplesClose ? 20 : 10;
    CEffectPrim& ring = LaunchRing(fx, kRipples, texture, color,
                                   {{.height = kLifted, .startAngle = 0, .tilt = 2},
                                    {.height = kLifted, .startAngle = 25, .tilt = 3, .counter = -pause},
                                    {.height = kLifted, .startAngle = 50, .tilt = 4, .counter = -2 * pause}});
    ring.m_subCounter = kind;
}

// ---- Swelling

void SwellBand(PrimShapeBlock& block, const Swelling& way, int startTilt, bool isLastRound) {
    constexpr int kLeastTilt = 10;
    block.radius += way.grows;
    if (--block.tilt < kLeastTilt) {
        block.tilt = kLeastTilt;
        block.alpha = 0;
    }
    if (block.radius < way.fullRadius) {
        block.alpha = std::min(block.alpha + way.appears, way.mostAlpha);
        return;
    }
    block.alpha = std::max(block.alpha - way.fades, 0);
    if (block.alpha > 0 || isLastRound) return;
    block.radius = way.startRadius;
    block.tilt = startTilt;
}

// ---- Drawing

void DrawCoarseRings(CEffectPrim& prim, const Matrix& view) {
    constexpr int kSteps = 10;
    const int yaw = GetCameraAngles().yaw;
    for (const PrimShapeBlock& block : std::as_const(prim.m_shape)) {
        if (block.kind != 1) continue;
        const Vec3 shift{block.vecA.x * CosDeg(yaw) - block.vecA.z * SinDeg(yaw), 0,
                         block.vecA.z * CosDeg(yaw) + block.vecA.x * SinDeg(yaw)};
        WalkBand(block, kSteps, 0, [&](int segment, const Vec3(&way)[4]) {
            AddRingSegment(prim, segment, block.alpha,
                           {way[0] + shift, way[1] + shift, way[2] + shift, way[3] + shift}, view);
        });
    }
}
