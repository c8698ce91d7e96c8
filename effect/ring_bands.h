// Bands of light around an element, up to four: magic rings, portals, columns. What a block means for them:
//   arc, startAngle   how much of the circle, 20 to 360, and where it begins
//   radius            of the inner edge
//   height            from there to the outer edge; `point[0]` to `[20]` hold it along the band
//   tilt              how far the band stands up: 0 lies flat, 90 is upright
//   alpha, counter    as always
// The colours are those of `m_size`: see `GetRingColor`.
#pragma once

#include <algorithm>
#include <initializer_list>

#include "effect/fx.h"
#include "render/math3d.h"

struct RingBand {
    float height = 0;
    int startAngle = 0;
    float radius = 0;
    int tilt = 90;
    int alpha = 0;
    int arc = 360;
    int mode = 0;
    int counter = 0;  // below 0: it begins later
};
void SetBand(PrimShapeBlock& block, const RingBand& band);

// Shines at the effect's place for as long as that lasts. Its first blocks are those bands. Without a texture
// it gets a series of them afterwards.
CEffectPrim& LaunchRing(CVexEffect& fx, const PrimType& type, const char* texture, RingPreset color,
                        std::initializer_list<RingBand> bands = {});

void DrawRings(CEffectPrim& prim, const Matrix& view);

// The height of a band that rises from nothing at its ends to its middle, from 0 to 1; `i` of 0 to 20.
inline float BandShape(int i) { return SinDeg(9 * i); }
// The phase of the waves that run through the bands: another one for each block.
inline int BandPhase(const PrimShapeBlock& block, int number) {
    return (number < 2 ? block.counter + 90 * number : 2 * (block.counter + 45 * number)) % 360;
}

// --- The heights along a band, from its full one

// An arch that rises in its first 90 ticks.
inline void ArchBand(PrimShapeBlock& block) {
    const float rise = SinDeg(std::clamp(block.counter, 0, 90));
    for (int i = 0; i <= 20; ++i) block.point[i] = block.height * BandShape(i) * rise;
}
// Waves through a level band, or through an arch.
inline void RippleBand(PrimShapeBlock& block, int phase, float wave, bool isArch = false) {
    for (int i = 0; i <= 20; ++i) {
        const float shape = BandShape(i);
        block.point[i] = block.height * ((isArch ? shape : 1) + shape * wave * SinDeg(phase));
    }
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
