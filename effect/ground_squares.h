// Squares that lie flat on the ground, for marks and circles. One element of an effect (`CEffectPrim`) has up
// to four of them. Each square can turn and pulse.
#pragma once

#include "effect/effect_prim.h"
#include "effect/quads.h"

struct GroundColor {
    RgbColor color{};
    QuadBlend blend = kAddLight;
    int times = 1;  // The square is drawn this many times in each frame. Drawn twice, it is twice as bright.
    bool isOnTop = false;
};

// If a type of square needs more fields, derive a struct from this one.
struct GroundSquare {
    GroundColor color{};
    int alpha = 0;
    float radius = 0;  // Half of the diagonal.
    int turn = 0;      // In degrees.
    int breath = 0;    // The phase of the swelling and shrinking, in degrees.
    float y = 0;       // Relative to `CEffectPrim::m_pos`.
};
void AddGroundSquare(const CEffectPrim& prim, const GroundSquare& square, const Matrix& view);

template <typename Part>
void DrawGroundSquares(CEffectPrim& prim, const Matrix& view) {
    for (const GroundSquare& square : prim.Parts<Part>()) AddGroundSquare(prim, square, view);
}
