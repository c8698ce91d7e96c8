// Bands of light around an element, up to four: magic rings, portals, columns. The colours are those of
// `m_size`: see `GetRingColor`.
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
    int arc = 360;    // how much of the circle, from 20 on
    int mode = 0;     // of its type
    int counter = 0;  // ticks; below 0: it begins later
};
// A part that is a band. Types that know more of theirs derive from it: `struct Ripple : LiveBand { ... }`.
struct LiveBand : RingBand {
    bool isOn = false;
    std::array<float, 21> heights{};  // along it, as they are now
};
void SetBand(LiveBand& part, const RingBand& band);
void SetBand(PrimShapeBlock& block, const RingBand& band);

// Shines at the effect's place for as long as that lasts. Its first blocks are those bands. Without a texture
// it gets a series of them afterwards.
CEffectPrim& LaunchRing(CVexEffect& fx, const PrimType& type, const char* texture, RingPreset color,
                        std::initializer_list<RingBand> bands = {});

// The same for a type with parts of its own.
template <typename Part>
CEffectPrim& LaunchBands(CVexEffect& fx, const PrimType& type, const char* texture, RingPreset color,
                         std::initializer_list<RingBand> bands = {}) {
    CEffectPrim& ring = LaunchRing(fx, type, texture, color);
    auto part = ring.Parts<Part>().begin();
    for (const RingBand& band : bands) SetBand(*part++, band);
    return ring;
}

void DrawRings(CEffectPrim& prim, const Matrix& view);
void AddBand(const CEffectPrim& prim, const LiveBand& band, const Matrix& view);
template <typename Part>
void DrawBands(CEffectPrim& prim, const Matrix& view) {
    for (const LiveBand& band : prim.Parts<Part>()) AddBand(prim, band, view);
}

// What both kinds of parts call differently.
inline std::array<float, 21>& HeightsOf(PrimShapeBlock& block) { return block.point; }
inline const std::array<float, 21>& HeightsOf(const PrimShapeBlock& block) { return block.point; }
inline std::array<float, 21>& HeightsOf(LiveBand& band) { return band.heights; }
inline const std::array<float, 21>& HeightsOf(const LiveBand& band) { return band.heights; }

// The height of a band that rises from nothing at its ends to its middle, from 0 to 1; `i` of 0 to 20.
inline float BandShape(int i) { return SinDeg(9 * i); }
// The phase of the waves that run through the bands: another one for each block.
inline int BandPhase(const auto& block, int number) {
    return (number < 2 ? block.counter + 90 * number : 2 * (block.counter + 45 * number)) % 360;
}

// --- The heights along a band, from its full one

// An arch that rises in its first 90 ticks.
inline void ArchBand(auto& block) {
    const float rise = SinDeg(std::clamp(block.counter, 0, 90));
    for (int i = 0; i <= 20; ++i) HeightsOf(block)[i] = block.height * BandShape(i) * rise;
}
// Waves through a level band, or through an arch.
inline void RippleBand(auto& block, int phase, float wave, bool isArch = false) {
    for (int i = 0; i <= 20; ++i) {
        const float shape = BandShape(i);
        HeightsOf(block)[i] = block.height * ((isArch ? shape : 1) + shape * wave * SinDeg(phase));
    }
}

// The walk round a band of so many steps. `add` gets the number of each segment and its corners, as ways from
// the middle: along the inner edge, then back along the outer one.
template <typename Add>
void WalkBand(const auto& block, int steps, float lift, const Add& add) {
    const int step = block.arc / steps;
    if (step <= 0) return;
    const float cosine = CosDeg(block.tilt), sine = SinDeg(block.tilt);
    Vec3 lastInner, lastOuter;
    for (int i = 0; i * step <= block.arc; ++i) {
        const int point = std::min(i, steps);  // what is left of an odd arc keeps the last height
        const bool isClosed = block.arc == 360 && i == steps;
        const int angle = isClosed ? block.startAngle : (block.startAngle + i * step) % 360;
        const float height = HeightsOf(block)[point], far = block.radius + cosine * height;
        const Vec3 inner{CosDeg(angle) * block.radius, -lift, SinDeg(angle) * block.radius};
        const Vec3 outer{CosDeg(angle) * far, -(sine * height + lift), SinDeg(angle) * far};
        if (i > 0) add(std::min(i, steps) - 1, {lastInner, inner, outer, lastOuter});
        lastInner = inner;
        lastOuter = outer;
    }
}
