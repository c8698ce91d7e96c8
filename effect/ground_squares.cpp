/*
 * Adds one flat square as quads, as often as its colour asks; the breath varies the radius between
 * 0.8 and 1 times its value.
 */
#include "effect/ground_squares.h"

#include "render/math3d.h"

void AddGroundSquare(const CEffectPrim& prim, const GroundSquare& square, const Matrix& view) {
    if (square.radius == 0) return;
    const GroundColor& look = square.color;
    PrimQuad quad{.alpha = square.alpha, .color = look.color, .blend = look.blend, .isOnTop = look.isOnTop};
    MakeSquare(quad.corner, square.radius * (0.9f + 0.1f * SinDeg(square.breath)), square.turn, square.y);
    for (int time = 0; time < look.times; ++time) AddQuad(prim, quad, view);
}
