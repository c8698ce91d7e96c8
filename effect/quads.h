// What elements are drawn of: textured quads in the world, alone or as the segments of a ring.
#pragma once

#include <algorithm>

#include "effect/element.h"

enum QuadBlend {
    kAddLight,  // it shines
    kCover,     // by its alpha
    kSolid,
};

// The corners in their order around the quad; the first two are the lower edge of the picture.
struct PrimQuad {
    Vec3 corner[4]{};
    int alpha = 255;
    RgbColor color;
    QuadBlend blend = kAddLight;
    int texture = 0;
    bool isAbsolute = false;                             // the corners are places, not ways from the element
    bool isOnTop = false;                                // nothing hides it
    float uLeft = 0, uRight = 1, vTop = 1, vBottom = 0;  // of the first edge and the second one
};

void AddQuad(const CEffectPrim& prim, const PrimQuad& quad, const Matrix& view);

// The ready-made colours of rings.
enum RingPreset : int {  // those that shine are called light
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
    int alpha = -1;  // in place of the ring's; -1: the ring's
    float vTop = 1;
};
RingColor GetRingColor(const CEffectPrim& prim);

// One segment of a ring in those colours. The picture goes once around in 21 segments; 100 and more take a
// piece from its middle.
void AddRingSegment(const CEffectPrim& prim, int segment, int alpha, const Vec3 (&corners)[4],
                    const Matrix& view, int texture = 0);
// In a colour of its own, which is even across the band. The corners begin with the edge that it shares with
// the segment before; the picture runs around the ring.
void AddColouredRingSegment(const CEffectPrim& prim, int segment, int alpha, const Vec3 (&corners)[4],
                            const Matrix& view, QuadBlend blend, const RgbColor& color);

// Walks round a full turn for bands whose picture shows four segments, then begins again: `add` gets where a
// segment begins and ends, as angles and on the picture.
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

// Turns four corners about x by `pitch`, then counterclockwise about y by `yaw`; whole degrees.
void RotateVectors(Vec3 (&corners)[4], int yaw, int pitch);
// The direction of a way on the ground in whole degrees: 0 is east, 90 north. 180 for no way at all.
int VectorToAngle(float x, float y);

// The turns that let a flat square face the camera, for `RotateVectors`.
struct CameraAngles {
    int yaw = 0, pitch = 0;
};
CameraAngles GetCameraAngles();

// The four corners of a square in the plane of x and z, from `angle` on; `halfDiagonal` from the middle.
void MakeSquare(Vec3 (&corners)[4], float halfDiagonal, int angle, float y = 0);

// A quad of the element's own colour and alpha (`m_argb`), or that of one of its copies.
struct QuadCorner {
    Vec3 place;
    float u = 0, v = 0;
};
void AddPlainQuad(const CEffectPrim& prim, const QuadCorner (&corners)[4], std::uint32_t argb,
                  CTexture* texture, const Matrix& view);
