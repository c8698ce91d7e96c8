// Small squares of light that face the camera, four to a block: flames, motes, fireflies.
#pragma once

#include "effect/facing_squares.h"
#include "effect/fx.h"
#include "render/math3d.h"

inline constexpr int kMotes = 4;

// Where a mote of a block is, from the element.
inline Vec3& MotePlace(PrimShapeBlock& block, int mote) {
    Vec3* const places[kMotes] = {&block.vecA, &block.vecB, &block.vecC, &block.vecD};
    return *places[mote];
}

// Where each drifts: along the sines of two angles that `Wander`, each mote another way.
inline constexpr Vec3 kMoteWays[kMotes] = {{1, 0, 1}, {-1, 0, -1}, {1, 0, -1}, {-1, 0, 1}};
inline Vec3 GetDrift(const PrimShapeBlock& block, int mote, int firstAngle) {
    const auto sine = [&](int i) { return SinDeg(static_cast<int>(block.point[i])); };
    return {kMoteWays[mote].x * sine(firstAngle), 0, kMoteWays[mote].z * sine(firstAngle + 2)};
}
// The same for motes that have angles of their own: `point[4 * mote]` to `[4 * mote + 3]`.
inline Vec3 GetOwnDrift(const PrimShapeBlock& block, int mote) { return GetDrift(block, mote, 4 * mote); }
inline void SetRandomAngles(PrimShapeBlock& block) {
    for (int i = 0; i < 4 * kMotes; ++i) block.point[i] = static_cast<float>(Random(360));
}
inline void WanderAll(PrimShapeBlock& block, float rise, float fall) {
    for (int i = 0; i < 4 * kMotes; i += 2) Wander(block, i, rise, fall);
}

// Draws squares of one size.
class MoteSquare {
public:
    MoteSquare(const CEffectPrim& prim, const Matrix& view, float halfDiagonal) : m_prim(prim), m_view(view) {
        constexpr int kUpright = 45;
        MakeSquare(m_corner, halfDiagonal, kUpright);
        const CameraAngles camera = GetCameraAngles();
        RotateVectors(m_corner, camera.yaw, camera.pitch);
    }
    void Add(const Vec3& place, int alpha, const RgbColor& color, int texture = 0,
             bool isMirrored = false) const {
        if (alpha <= 0) return;
        PrimQuad quad{.alpha = alpha, .color = color, .texture = texture};
        for (int i = 0; i < 4; ++i) quad.corner[i] = m_corner[isMirrored ? i ^ 1 : i] + place;
        AddQuad(m_prim, quad, m_view);
    }

    float LowerEdge() const { return m_corner[0].y; }  // from its middle

private:
    const CEffectPrim& m_prim;
    const Matrix& m_view;
    Vec3 m_corner[4];
};
