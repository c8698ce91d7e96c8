// Functions that draw the parts of effects (`CEffectPrim`) as textured quads in the world, alone or as the
// segments of a ring.
#pragma once

#include <algorithm>

#include "effect/effect_prim.h"

enum QuadBlend {
    kAddLight,  // Brightens what is behind the quad.
    kCover,     // Covers what is behind the quad, depending on its alpha.
    kSolid,
};

// The corners go around the quad. The first two are at the lower edge of the texture.
struct PrimQuad {
    Vec3 corner[4]{};
    int alpha = 255;
    RgbColor color;
    QuadBlend blend = kAddLight;
    int texture = 0;
    // If true, the corners are positions in the world. If false, they are relative to `CEffectPrim::m_pos`.
    bool isAbsolute = false;
    bool isOnTop = false;  // Nothing in the world hides the quad.
    // Texture coordinates. `vTop` belongs to the first two corners, `vBottom` to the other two.
    float uLeft = 0, uRight = 1, vTop = 1, vBottom = 0;
};

void AddQuad(const CEffectPrim& prim, const PrimQuad& quad, const Matrix& view);

// The ready-made colours of rings. Those with "Light" in their name brighten what is behind the ring.
enum RingPreset : int {
    kRingWhite = 0,
    kRingRoseLight = 1,
    kRingPaleBlue = 2,
    kRingFaint = 3,
    kRingBlueLight = 4,
    kRingWhiteLight = 5,
    kRingRedLight = 6,
    kRingGreenLight = 7,
    kRingYellowLight = 8,
    kRingMossLight = 9,
    kRingPinkLight = 10,
    kRingSkyLight = 11,
    kRingDark = 12,
    kRingViolet = 13,
    kRingBlue = 14,
    kRingGrassLight = 16,
    kRingPureBlueLight = 17,
    kRingPureRedLight = 18,
    kRingPureGreenLight = 19,
    kRingPureYellowLight = 20,
    kRingMagentaLight = 21,
    kRingCyanLight = 22,
    kRingStrongBlueLight = 40,
    kRingDeepBlueLight = 41,
    kRingPaleWhite = 100,
};
struct RingColor {
    RgbColor color;
    QuadBlend blend = kAddLight;
    int alpha = -1;  // Replaces the alpha of the ring. -1: the ring keeps its own.
    float vTop = 1;
};
RingColor GetRingColor(const CEffectPrim& prim);

// Adds one segment of a ring in the colours of its `m_ringColor`. `segment` also selects the part of the
// texture. 0 to 20 are 21 equal parts from left to right. 100, 101 and 102 are special: they select a part
// just left of the middle, the middle itself, and a part just right of it.
void AddRingSegment(const CEffectPrim& prim, int segment, int alpha, const Vec3 (&corners)[4],
                    const Matrix& view, int texture = 0);
// Adds one segment of a ring in the given colour. The texture runs along the ring, and doesn't change from
// the inner to the outer edge. The first two corners are those next to the previous segment.
void AddColouredRingSegment(const CEffectPrim& prim, int segment, int alpha, const Vec3 (&corners)[4],
                            const Matrix& view, QuadBlend blend, const RgbColor& color);

// Calls `add` for each segment of a full circle, with the angles and the texture coordinates at which the
// segment begins and ends. The texture covers four segments and then repeats.
template <typename Add>
void ForEachSegment(float step, const Add& add) {
    constexpr float kFullTurn = 360, kStepU = 0.25f;
    step = std::max(step, 1.0f);
    float u = 0;
    for (float angle = 0; angle <= kFullTurn - step; angle += step) {
        add(angle, angle + step, u, u + kStepU);
        u = u + kStepU < 1 ? u + kStepU : 0;
    }
}

// Rotates four corners about the x axis by `pitch`, then counterclockwise about the y axis by `yaw`. Both are
// in whole degrees.
void RotateVectors(Vec3 (&corners)[4], int yaw, int pitch);
// Returns the direction of a vector on the ground in whole degrees: 0 is east, 90 is north. Returns 180 for a
// vector of length 0.
int VectorToAngle(float x, float y);

// The angles with which `RotateVectors` makes a flat square face the camera.
struct CameraAngles {
    int yaw = 0, pitch = 0;
};
CameraAngles GetCameraAngles();

// Computes the corners of a horizontal square around the origin. The first corner is at `angle`, and each is
// `halfDiagonal` away from the centre.
void MakeSquare(Vec3 (&corners)[4], float halfDiagonal, int angle, float y = 0);

// A corner of a quad for `AddPlainQuad`, which draws the whole quad in one colour. Pass `CEffectPrim::m_argb`
// as the colour, or `PrimParticle::argb` for a copy in the trail.
struct QuadCorner {
    Vec3 place;
    float u = 0, v = 0;
};
void AddPlainQuad(const CEffectPrim& prim, const QuadCorner (&corners)[4], std::uint32_t argb,
                  CTexture* texture, const Matrix& view);
