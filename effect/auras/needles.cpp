// Needles of light that fly to the owner from all sides and swirl about him. What a block means here:
//   vecA               where it is
//   startAngle, tilt   its direction: of the plane that it flies in, and within that
//   mode               a `Flight`
#include <algorithm>
#include <utility>

#include "effect/auras/auras.h"
#include "effect/facing_squares.h"
#include "render/math3d.h"

namespace {

enum Flight { kComes, kSwirls, kCircles };
constexpr float kMiddle = 5;  // above the ground

Vec3 Along(const PrimShapeBlock& block, int angle, float distance) {
    const float along = CosDeg(angle) * distance;
    return {along * CosDeg(block.startAngle), along * SinDeg(block.startAngle), SinDeg(angle) * distance};
}

void Shrink(PrimShapeBlock& block, int paler) {
    block.radius *= 0.99f;
    block.alpha = std::max(block.alpha - paler, 0);
}

// `arc` counts the ticks of its swirl.
void StepFlight(PrimShapeBlock& block) {
    constexpr float kNear = 12;
    constexpr int kSwirl = 10, kOld = 300;
    if (block.mode == kComes && block.vecA.Length() < kNear) block.mode = kSwirls;
    if (block.mode == kSwirls) {
        Turn(block.tilt, 9);
        Shrink(block, 2);
        if (++block.arc >= kSwirl) block.mode = kCircles;
    }
    if (block.mode == kCircles) {
        Turn(block.tilt, -3);
        Turn(block.startAngle, 1);
        if (block.counter > kOld) Shrink(block, 1);
    }
}

void UpdateNeedles(CEffectPrim& prim) {
    constexpr float kSpeed = 0.5f;
    constexpr int kFadesIn = 19, kBright = 255;
    for (PrimShapeBlock& block : prim.m_shape) {
        if (++block.counter <= kFadesIn) block.alpha = std::min(block.alpha + 5, kBright);
        StepFlight(block);
        block.vecA = block.vecA - Along(block, block.tilt, kSpeed);
    }
}

void DrawNeedles(CEffectPrim& prim, const Matrix& view) {
    struct Layer {
        int halfAngle;
        RgbColor color;
    };
    constexpr Layer kLayers[][2] = {
        // by `NeedleColor`
        {{2, {0, 250, 250}}, {8, {250, 0, 0}}},
        {{2, {250, 250, 250}}, {8, {250, 250, 0}}},
        {{2, {250, 100, 100}}, {8, {255, 166, 210}}},
        {{2, {200, 200, 255}}, {8, {5, 5, 255}}},
    };
    for (const PrimShapeBlock& block : std::as_const(prim.m_shape)) {
        if (block.alpha <= 0) continue;
        const Vec3 middle = block.vecA - Vec3{0, kMiddle, 0};
        for (const auto& [halfAngle, color] : kLayers[prim.m_subCounter]) {
            const auto corner = [&](int angle) {
                return middle + Along(block, block.tilt + angle, block.radius);
            };
            AddQuad(prim,
                    {.corner = {corner(-halfAngle), corner(halfAngle), corner(-180 - halfAngle),
                                corner(180 + halfAngle)},
                     .alpha = block.alpha,
                     .color = color},
                    view);
        }
    }
}
constexpr PrimType kNeedles{UpdateNeedles, DrawNeedles, true};

void LaunchNeedles(CVexEffect& fx, const char* texture, NeedleColor color) {
    constexpr float kFar = 70;
    constexpr int kLatest = 101;
    CEffectPrim* prim = LaunchGlow(fx, 0, kNeedles, {texture});
    if (prim == nullptr) return;
    prim->m_subCounter = color;
    for (PrimShapeBlock& block : prim->m_shape) {
        block.counter = -Random(kLatest);
        block.radius = 4;
        block.tilt = Random(360);
        block.startAngle = Random(360);
        block.vecA = Along(block, block.tilt, kFar) - Vec3{0, kMiddle, 0};
    }
}

}  // namespace

void HomingNeedles(CVexEffect& fx, const char* texture, NeedleColor color) {
    constexpr int kFours = 40;
    for (int i = 0; i < kFours; ++i) LaunchNeedles(fx, texture, color);
}
