// Bands of light around an element, up to four: magic rings, portals, columns. What a block means for them:
//   arc, startAngle   how much of the circle, 20 to 360, and where it begins
//   radius            of the inner edge
//   height            from there to the outer edge; `point[0]` to `[20]` hold it along the band
//   tilt              how far the band stands up: 0 lies flat, 90 is upright
//   alpha, counter    as always
// The colours are those of `m_size`: see `GetRingColor`.
#pragma once

#include <algorithm>

#include "effect/quads.h"
#include "render/math3d.h"

void DrawRings(CEffectPrim& prim, const Matrix& view);

// The height of a band that rises from nothing at its ends to its middle, from 0 to 1; `i` of 0 to 20.
inline float BandShape(int i) { return SinDeg(9 * i); }
// The phase of the waves that run through the bands: another one for each block.
inline int BandPhase(const PrimShapeBlock& block, int number) {
    return (number < 2 ? block.counter + 90 * number : 2 * (block.counter + 45 * number)) % 360;
}

// The walk round a band of so many steps. `add` gets the number of each segment and its corners, as ways from
// the middle: along the inner edge, then back along the outer one.
template <typename Add>
void WalkBand(const PrimShapeBlock& block, int steps, float lift, const Add& add) {
    const int step = block.arc / steps;
    if (step <= 0) return;
    const float cosine = CosDeg(block.tilt), sine = SinDeg(block.tilt);
    Vec3 lastInner, lastOuter;
    for (int i = 0; i * step <= block.arc; ++i) {
        const int point = std::min(i, steps);  // what is left of an odd arc keeps the last height
        const bool isClosed = block.arc == 360 && i == steps;
        const int angle = isClosed ? block.startAngle : (block.startAngle + i * step) % 360;
        const float height = block.point[point], far = block.radius + cosine * height;
        const Vec3 inner{CosDeg(angle) * block.radius, -lift, SinDeg(angle) * block.radius};
        const Vec3 outer{CosDeg(angle) * far, -(sine * height + lift), SinDeg(angle) * far};
        if (i > 0) add(std::min(i, steps) - 1, {lastInner, inner, outer, lastOuter});
        lastInner = inner;
        lastOuter = outer;
    }
}
