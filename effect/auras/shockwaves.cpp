// Blades, arrows and bands that lie around the owner like the spokes of a wheel. What a block means here:
//   tilt             the direction of its spoke
//   radius, height   see each kind
#include <algorithm>
#include <utility>

#include "effect/auras/auras.h"
#include "render/math3d.h"

namespace {

constexpr float kHeight = 5, kReach = 100;

Vec3 Along(int angle, float distance) { return {CosDeg(angle) * distance, 0, SinDeg(angle) * distance}; }

void AddFlat(const CEffectPrim& prim, const PrimShapeBlock& block, PrimQuad quad, const Matrix& view) {
    quad.alpha = block.alpha;
    for (Vec3& corner : quad.corner) corner.y -= kHeight;
    AddQuad(prim, quad, view);
}

struct SpokeStart {
    float radius;
    int alpha = 255;
    float height = 0;
};

// Some spokes of the wheel; all of them after a few frames.
CEffectPrim* LaunchSpokes(CVexEffect& fx, int frames, const PrimType& type, const char* texture,
                          const SpokeStart& start) {
    FollowOwner(fx);
    if (fx.GetFrame() >= frames) return nullptr;
    CEffectPrim* prim = LaunchGlow(fx, fx.GetFrame(), type, {texture});
    const int turn = 360 / frames, step = turn / ShapeBlocks::kCount;
    for (int i = 0; i < ShapeBlocks::kCount; ++i) {
        PrimShapeBlock& block = prim->m_shape[i];
        block.tilt = step * i + turn * fx.GetFrame();
        block.radius = start.radius;
        block.alpha = start.alpha;
        block.height = start.height;
    }
    return prim;
}

// ---- Blades, as long as `radius`

void DrawBlades(CEffectPrim& prim, const Matrix& view) {
    constexpr int kHalfAngle = 5;
    for (const PrimShapeBlock& block : std::as_const(prim.m_shape))
        AddFlat(prim, block,
                {.corner = {Along(block.tilt - kHalfAngle, block.radius),
                            Along(block.tilt + kHalfAngle, block.radius)},
                 .color = {0, 0, 255},
                 .isOnTop = true},
                view);
}
void DrawKites(CEffectPrim& prim, const Matrix& view) {
    constexpr int kHalfAngle = 7;
    constexpr float kHalfWidth = 7;
    for (const PrimShapeBlock& block : std::as_const(prim.m_shape))
        AddFlat(prim, block,
                {.corner = {Along(block.tilt - 90, kHalfWidth), Along(block.tilt - kHalfAngle, block.radius),
                            Along(block.tilt + kHalfAngle, block.radius), Along(block.tilt + 90, kHalfWidth)},
                 .color = {105, 105, 255}},
                view);
}
constexpr PrimType kBlades{nullptr, DrawBlades, true};
constexpr PrimType kKites{nullptr, DrawKites, true};

// ---- Trains of arrows towards the owner: `height` apart, the first at `radius`

void StepTrain(float& first, float speed, float apart) {
    first -= speed;
    if (first < 0) first += apart;
}

void AddArrow(const CEffectPrim& prim, const PrimShapeBlock& block, const Vec3& place, int heading,
              int halfAngle, const RgbColor& color, const Matrix& view) {
    PrimQuad quad{.color = color};
    const int angles[] = {halfAngle - 180, -halfAngle, halfAngle, 180 - halfAngle};
    for (int i = 0; i < 4; ++i) quad.corner[i] = place + Along(heading + angles[i], block.height);
    AddFlat(prim, block, quad, view);
}

void UpdateStraightTrain(CEffectPrim& prim) {
    for (PrimShapeBlock& block : prim.m_shape) StepTrain(block.radius, 1, block.height);
}
void DrawStraightTrain(CEffectPrim& prim, const Matrix& view) {
    constexpr int kArrows = 6, kHalfAngle = 20;
    for (const PrimShapeBlock& block : std::as_const(prim.m_shape)) {
        for (int i = 0; i < kArrows; ++i) {
            const float away = block.radius + block.height * static_cast<float>(i);
            if (away > 0 && away <= kReach)
                AddArrow(prim, block, Along(block.tilt, away), block.tilt, kHalfAngle, {105, 105, 255}, view);
        }
    }
}
constexpr PrimType kStraightTrain{UpdateStraightTrain, DrawStraightTrain, true};

// The second train begins at `point[0]`.
void UpdateBendingTrains(CEffectPrim& prim) {
    constexpr int kBright = 255;
    for (PrimShapeBlock& block : prim.m_shape) {
        block.alpha = std::min(block.alpha + 2, kBright);
        StepTrain(block.radius, 0.66f, block.height);
        StepTrain(block.point[0], 1, block.height);
    }
}

void AddBendingTrain(const CEffectPrim& prim, const PrimShapeBlock& block, float first, const RgbColor& color,
                     const Matrix& view) {
    constexpr float kPieces[] = {20, 13, 13, 13, 12, 13, kReach};
    constexpr int kBend = 5, kHalfAngle = 15;
    for (float away = first; away <= kReach; away += block.height) {
        if (away <= 0) continue;
        Vec3 place;
        int heading = block.tilt;
        float rest = away;
        for (const float piece : kPieces) {
            place += Along(heading, std::min(rest, piece));
            if ((rest -= piece) < 0) break;
            heading += kBend;
        }
        AddArrow(prim, block, place, heading, kHalfAngle, color, view);
    }
}
void DrawBendingTrains(CEffectPrim& prim, const Matrix& view) {
    for (const PrimShapeBlock& block : std::as_const(prim.m_shape)) {
        AddBendingTrain(prim, block, block.radius, {65, 65, 255}, view);
        AddBendingTrain(prim, block, block.point[0], {35, 35, 255}, view);
    }
}
constexpr PrimType kBendingTrains{UpdateBendingTrains, DrawBendingTrains, true};

// ---- Bands that bend away from their spoke, while their picture runs outwards: `point[0]`, 0 to 1, by
// `point[1]` a tick. `radius` is half their width.

void UpdateBands(CEffectPrim& prim) {
    for (PrimShapeBlock& block : prim.m_shape) {
        float& phase = block.point[0];
        phase += block.point[1];
        if (phase >= 1) phase -= 1;
    }
}

struct BandEdge {
    Vec3 inner, outer;
};
// One picture long, cut in two where it begins again. Returns where the next piece begins.
BandEdge AddBandPiece(const CEffectPrim& prim, const PrimShapeBlock& block, const BandEdge& from,
                      const BandEdge& way, const Matrix& view) {
    const float phase = block.point[0], cut = 1 - phase;
    const auto add = [&](float first, float last, float uLeft, float uRight) {
        AddFlat(prim, block,
                {.corner = {from.inner + way.inner * first, from.inner + way.inner * last,
                            from.outer + way.outer * last, from.outer + way.outer * first},
                 .color = {prim.m_red, prim.m_green, prim.m_blue},
                 .uLeft = uLeft,
                 .uRight = uRight},
                view);
    };
    add(0, cut, phase, 1);
    add(cut, 1, 0, phase);
    return {from.inner + way.inner, from.outer + way.outer};
}
void DrawBands(CEffectPrim& prim, const Matrix& view) {
    struct Piece {
        int heading;
        float inner, outer;
    };
    constexpr Piece kPieces[] = {{90, 24, 24}, {70, 32, 40}, {50, 32, 40}};
    for (const PrimShapeBlock& block : std::as_const(prim.m_shape)) {
        BandEdge edge{Along(block.tilt, block.radius), Along(block.tilt, -block.radius)};
        for (const Piece& piece : kPieces) {
            const int heading = block.tilt + piece.heading;
            edge = AddBandPiece(prim, block, edge, {Along(heading, piece.inner), Along(heading, piece.outer)},
                                view);
        }
    }
}
constexpr PrimType kBands{UpdateBands, DrawBands, true};

void LaunchBands(CVexEffect& fx, const char* texture, const SpokeStart& start, float speed,
                 const RgbColor& color) {
    CEffectPrim* prim = LaunchSpokes(fx, 2, kBands, texture, start);
    if (prim == nullptr) return;
    prim->SetColor(color);
    for (PrimShapeBlock& block : prim->m_shape) block.point[1] = speed;
}

constexpr int kFrames = 3;
constexpr float kArrow = 15;

}  // namespace

void BladeShockwave(CVexEffect& fx, const char* texture) {
    LaunchSpokes(fx, kFrames, kBlades, texture, {kReach});
}
void KiteShockwave(CVexEffect& fx, const char* texture) { LaunchSpokes(fx, kFrames, kKites, texture, {50}); }
void ChevronShockwave(CVexEffect& fx, const char* texture) {
    LaunchSpokes(fx, kFrames, kStraightTrain, texture, {kReach, 255, kArrow});
}
void BendingShockwave(CVexEffect& fx, const char* texture) {
    LaunchSpokes(fx, kFrames, kBendingTrains, texture, {0, 0, kArrow});
}
void StreamingShockwave(CVexEffect& fx, const char* texture) {
    LaunchBands(fx, texture, {6, 205}, 0.01f, {155, 155, 255});
    LaunchBands(fx, texture, {10.5f}, 0.015f, {30, 30, 255});
}
