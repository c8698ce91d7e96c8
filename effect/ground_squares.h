// Up to four squares that lie around the element, each turned and breathing: marks and circles on the ground.
#pragma once

#include "effect/element.h"
#include "effect/quads.h"

struct GroundColor {
    RgbColor color{};
    QuadBlend blend = kAddLight;
    int times = 1;  // twice is twice as bright
    bool isOnTop = false;
};

// Types that know more of theirs derive from it.
struct GroundSquare {
    GroundColor color{};
    int alpha = 0;
    float radius = 0;  // half its diagonal
    int turn = 0;      // degrees
    int breath = 0;    // the phase in which it swells and shrinks
    float y = 0;       // from the element
};
void AddGroundSquare(const CEffectPrim& prim, const GroundSquare& square, const Matrix& view);

template <typename Part>
void DrawGroundSquares(CEffectPrim& prim, const Matrix& view) {
    for (const GroundSquare& square : prim.Parts<Part>()) AddGroundSquare(prim, square, view);
}
