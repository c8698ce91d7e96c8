#include "effect/ring_bands.h"

#include <algorithm>

namespace {

// Returns how far a band is lifted above the ground. Only bands with exactly one of the heights below are
// lifted. `LaunchRipples` uses such a height, because its ripples are almost flat and the ground would hide
// them.
float GetLift(float height) {
    constexpr float kHigher = 6.001f, kHigh = 24.001f;
    return height == kHigher ? 2 : height == kHigh ? 1 : 0;
}

}  // namespace

void SetBand(AnimatedBand& part, const RingBand& band) {
    static_cast<RingBand&>(part) = band;
    part.isOn = true;
}

CEffectPrim& LaunchRing(CVexEffect& fx, const PrimType& type, const char* texture, RingPreset color) {
    CEffectPrim& ring = LaunchGlowingPrim(fx, type);
    if (texture != nullptr) ring.SetTexture(texture);
    ring.m_ringColor = color;
    return ring;
}

void AddBand(const CEffectPrim& prim, const AnimatedBand& band, const Matrix& view) {
    constexpr int kSteps = 20;
    if (!band.isOn) return;
    ForEachBandSegment(band, kSteps, GetLift(band.height), [&](int segment, const Vec3(&corners)[4]) {
        AddRingSegment(prim, segment, band.alpha, corners, view);
    });
}

// ---- Heights

void SetArchHeights(AnimatedBand& band) {
    const float rise = SinDeg(std::clamp(band.age, 0, 90));
    for (int i = 0; i <= 20; ++i) band.heights[i] = band.height * GetArchHeight(i) * rise;
}

void SetWaveHeights(AnimatedBand& band, int phase, float wave, bool isArch) {
    for (int i = 0; i <= 20; ++i) {
        const float shape = GetArchHeight(i);
        band.heights[i] = band.height * ((isArch ? shape : 1) + shape * wave * SinDeg(phase));
    }
}
