// Up to four squares that lie around the element, each turned and breathing: marks and circles on the ground.
// The colours are those of `m_size`: see ground_squares.cpp.
#pragma once

#include "effect/element.h"

// Types that know more of theirs derive from it.
struct GroundSquare {
    bool isOn = false;
    int alpha = 0;
    float radius = 0;    // half its diagonal
    int turn = 0;        // degrees
    int breath = 0;      // the phase in which it swells and shrinks
    float y = 0;         // from the element
    bool turns = false;  // of some colours only those lie as `turn` says
};
void AddGroundSquare(const CEffectPrim& prim, const GroundSquare& square, int number, const Matrix& view);

template <typename Part>
void DrawGroundSquares(CEffectPrim& prim, const Matrix& view) {
    for (int number = 0; const GroundSquare& square : prim.Parts<Part>())
        AddGroundSquare(prim, square, number++, view);
}
