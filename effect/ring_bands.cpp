#include "effect/ring_bands.h"

#include <algorithm>

namespace {

// Two heights mean that the whole band hangs a little higher.
float LiftOf(float height) {
    constexpr float kHigher = 6.001f, kHigh = 24.001f;
    return height == kHigher ? 2 : height == kHigh ? 1 : 0;
}

}  // namespace

void SetBand(LiveBand& part, const RingBand& band) {
    static_cast<RingBand&>(part) = band;
    part.isOn = true;
}

CEffectPrim& LaunchRing(CVexEffect& fx, const PrimType& type, const char* texture, RingPreset color) {
    CEffectPrim& ring = LaunchLight(fx, type);
    if (texture != nullptr) ring.SetTexture(texture);
    ring.m_ringColor = color;
    return ring;
}

void AddBand(const CEffectPrim& prim, const LiveBand& band, const Matrix& view) {
    constexpr int kSteps = 20;
    if (!band.isOn) return;
    WalkBand(band, kSteps, LiftOf(band.height), [&](int segment, const Vec3(&corners)[4]) {
        AddRingSegment(prim, segment, band.alpha, corners, view);
    });
}

// ---- Heights

void ArchBand(LiveBand& band) {
    const float rise = SinDeg(std::clamp(band.age, 0, 90));
    for (int i = 0; i <= 20; ++i) band.heights[i] = band.height * BandShape(i) * rise;
}

void RippleBand(LiveBand& band, int phase, float wave, bool isArch) {
    for (int i = 0; i <= 20; ++i) {
        const float shape = BandShape(i);
        band.heights[i] = band.height * ((isArch ? shape : 1) + shape * wave * SinDeg(phase));
    }
}
