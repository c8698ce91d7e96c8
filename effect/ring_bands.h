// Ring-shaped bands of light: magic rings, portals, columns. One element of an effect (`CEffectPrim`) has up
// to four of them. The element's `m_ringColor` sets their colours.
#pragma once

#include <algorithm>
#include <array>
#include <initializer_list>

#include "effect/effect_helpers.h"
#include "render/math3d.h"

struct RingBand {
    float height = 0;    // From the inner edge to the outer edge.
    int startAngle = 0;  // The angle at which the band begins, in degrees.
    float radius = 0;    // Of the inner edge.
    int tilt = 90;       // 0 lies flat, 90 is upright.
    int alpha = 0;
    // How much of the circle the band covers, in degrees. `AddBand` draws nothing if this is below 20.
    int arc = 360;
    int age = 0;  // In ticks. Negative: the band appears later.
};
// The current state of a band. Types that need more fields for each band derive from this struct:
// `struct Ripple : AnimatedBand { ... }`.
struct AnimatedBand : RingBand {
    bool isOn = false;
    std::array<float, 21> heights{};  // The current heights at 21 points along the band.
};
void SetBand(AnimatedBand& part, const RingBand& band);

// Launches a glowing ring that lasts as long as the effect. Pass null as the texture if you set a series of
// textures afterwards.
CEffectPrim& LaunchRing(CVexEffect& fx, const PrimType& type, const char* texture, RingPreset color);
// Launches a ring as `LaunchRing` does, and gives it these bands. `Part` is the struct in which this type of
// ring stores a band: `AnimatedBand`, or a struct derived from it.
template <typename Part>
CEffectPrim& LaunchBands(CVexEffect& fx, const PrimType& type, const char* texture, RingPreset color,
                         std::initializer_list<RingBand> bands) {
    CEffectPrim& ring = LaunchRing(fx, type, texture, color);
    auto part = ring.Parts<Part>().begin();
    for (const RingBand& band : bands) SetBand(*part++, band);
    return ring;
}

void AddBand(const CEffectPrim& prim, const AnimatedBand& band, const Matrix& view);
template <typename Part>
void DrawBands(CEffectPrim& prim, const Matrix& view) {
    for (const AnimatedBand& band : prim.Parts<Part>()) AddBand(prim, band, view);
}

// Returns the height of an arch at the point `i` (0 to 20): 0 at both ends, and 1 in the middle.
inline float GetArchHeight(int i) { return SinDeg(9 * i); }
// Returns the phase of the waves that run through a band. `number` is the band's index in its `CEffectPrim`:
// each band has a different phase.
inline int GetWavePhase(const RingBand& band, int number) {
    return (number < 2 ? band.age + 90 * number : 2 * (band.age + 45 * number)) % 360;
}

// --- Functions that set `AnimatedBand::heights`

void SetArchHeights(AnimatedBand& band);  // Sets an arch that rises during the band's first 90 ticks.
// Sets the heights of a level band or, if `isArch` is set, of an arch. The middle of the band moves up and
// down. `phase` is the phase of this movement in degrees. `wave` says how far the middle moves, as a fraction
// of the band's height.
void SetWaveHeights(AnimatedBand& band, int phase, float wave, bool isArch = false);

// Walks around a band in the given number of steps. `add` gets the index of each segment and its corners
// relative to the centre: first along the inner edge, then back along the outer one.
template <typename Add>
void ForEachBandSegment(const AnimatedBand& band, int steps, float lift, const Add& add) {
    const int step = band.arc / steps;
    if (step <= 0) return;
    const float cosine = CosDeg(band.tilt), sine = SinDeg(band.tilt);
    Vec3 lastInner, lastOuter;
    for (int i = 0; i * step <= band.arc; ++i) {
        // If the arc isn't a multiple of the steps, the rest of the arc keeps the last height.
        const int point = std::min(i, steps);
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
