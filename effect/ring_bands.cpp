#include "effect/ring_bands.h"

#include <utility>

namespace {

// Two heights mean that the whole band hangs a little higher.
float LiftOf(float height) {
    constexpr float kHigher = 6.001f, kHigh = 24.001f;
    return height == kHigher ? 2 : height == kHigh ? 1 : 0;
}

}  // namespace

void DrawRings(CEffectPrim& prim, const Matrix& view) {
    constexpr int kSteps = 20;
    for (const PrimShapeBlock& block : std::as_const(prim.m_shape)) {
        if (block.kind != 1) continue;
        WalkBand(block, kSteps, LiftOf(block.height), [&](int segment, const Vec3(&corners)[4]) {
            AddRingSegment(prim, segment, block.alpha, corners, view);
        });
    }
}
