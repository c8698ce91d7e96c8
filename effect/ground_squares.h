// Up to four squares that lie around the element, each turned and breathing: marks and circles on the ground.
// Of a block: `alpha`, `radius` (half the diagonal), `startAngle`, `tilt` (the phase of its breath),
// `point[0]` (its y from the element) and `point[4]`, which tells some types how it turns. The colours are
// those of `m_size`: see ground_squares.cpp.
#pragma once

#include "effect/element.h"

void DrawFlatSquares(CEffectPrim& prim, const Matrix& view);
