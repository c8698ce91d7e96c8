// Bands of light around an element, up to four: magic rings, portals, columns. Their colours: `m_ringColor`.
#pragma once

#include <algorithm>
#include <array>
#include <initializer_list>

#include "effect/fx.h"
#include "render/math3d.h"

struct RingBand {
    float height = 0;    // from its inner edge to its outer one
    int startAngle = 0;  // where it begins
    float radius = 0;    // of its inner edge
    int tilt = 90;       // how far it stands up: 0 lies flat, 90 is upright
    int alpha = 0;
    int arc = 360;  // how much of the circle, from 20 on
    int age = 0;    // ticks; below 0: it begins later
};
// A part that is a band. Types that know more of theirs derive from it: `struct Ripple : LiveBand { ... }`.
struct LiveBand : RingBand {
    bool isOn = false;
    std::array<float, 21> heights{};  // along it, as they are now
};
void SetBand(LiveBand& part, const RingBand& band);

// Shines at the effect's place for as long as that lasts. Without a texture it gets a series of them
// afterwards.
CEffectPrim& LaunchRing(CVexEffect& fx, const PrimType& type, const char* texture, RingPreset color);
// The same, and its first parts are those bands.
template <typename Part>
CEffectPrim& LaunchBands(CVexEffect& fx, const PrimType& type, const char* texture, RingPreset color,
                         std::initializer_list<RingBand> bands) {
    CEffectPrim& ring = LaunchRing(fx, type, texture, color);
    auto part = ring.Parts<Part>().begin();
    for (const RingBand& band : bands) SetBand(*part++, band);
    return ring;
}

void AddBand(const CEffectPrim& prim, const LiveBand& band, const Matrix& view);
template <typename Part>
void DrawBands(CEffectPrim& prim, const Matrix& view) {
    for (const LiveBand& band : prim.Parts<Part>()) AddBand(prim, band, view);
}

// The height of a band that rises from nothing at its ends to its middle, from 0 to 1; `i` of 0 to 20.
inline float BandShape(int i) { return SinDeg(9 * i); }
// The phase of the waves that run through the bands: another one for each of them.
inline int BandPhase(const RingBand& band, int number) {
    return (number < 2 ? band.age + 90 * number : 2 * (band.age + 45 * number)) % 360;
}

// --- The heights along a band, from its full one

void ArchBand(LiveBand& band);  // an arch that rises in its first 90 ticks
// Waves through a level band, or through an arch.
void RippleBand(LiveBand& band, int phase, float wave, bool isArch = false);

// The walk round a band of so many steps. `add` gets the number of each segment and its corners, as ways from
// the middle: along the inner edge, then back along the outer one.
template <typename Add>
void WalkBand(const LiveBand& band, int steps, float lift, const Add& add) {
    const int step = band.arc / steps;
    if (step <= 0) return;
    const float cosine = CosDeg(band.tilt), sine = SinDeg(band.tilt);
    Vec3 lastInner, lastOuter;
    for (int i = 0; i * step <= band.arc; ++i) {
        const int point = std::min(i, steps);  // what is left of an odd arc keeps the last height
        const bool isClosed = band.arc == 360 && i == steps;
        const int angle = isClosed ? band.startAngle : (band.startAngle + i * step) % 360;
        const float height = band.heights[point], far = band.radius + cosine * height;
        const Vec3 inner{CosDeg(angle) * band.radius, -lift, SinDeg(angle) * band.radius};
        const Vec3 outer{CosDeg(angle) * far, -(sine * height + lift), SinDeg(angle) * far};
        if (i > 0) add(std::min(i, steps) - 1, {lastInner, inner, outer, lastOuter});
        lastInner = inner;
        lastOuter = outer;
    }
}
