#include "effect/ring_bands.h"

#include <utility>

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

void SetBand(PrimShapeBlock& block, const RingBand& band) {
    block.kind = 1;
    block.height = band.height;
    block.startAngle = band.startAngle;
    block.radius = band.radius;
    block.tilt = band.tilt;
    block.alpha = band.alpha;
    block.arc = band.arc;
    block.mode = band.mode;
    block.counter = band.counter;
}

CEffectPrim& LaunchRing(CVexEffect& fx, const PrimType& type, const char* texture, RingPreset color,
                        std::initializer_list<RingBand> bands) {
    CEffectPrim& ring = LaunchLight(fx, type);
    if (texture != nullptr) ring.SetTexture(texture);
    ring.m_size = static_cast<float>(color);
    for (int i = 0; const RingBand& band : bands) SetBand(ring.m_shape[i++], band);
    return ring;
}

namespace {

void AddWholeBand(const CEffectPrim& prim, const auto& band, const Matrix& view) {
    constexpr int kSteps = 20;
    WalkBand(band, kSteps, LiftOf(band.height), [&](int segment, const Vec3(&corners)[4]) {
        AddRingSegment(prim, segment, band.alpha, corners, view);
    });
}

}  // namespace

void AddBand(const CEffectPrim& prim, const LiveBand& band, const Matrix& view) {
    if (band.isOn) AddWholeBand(prim, band, view);
}

void DrawRings(CEffectPrim& prim, const Matrix& view) {
    for (const PrimShapeBlock& block : std::as_const(prim.m_shape))
        if (block.kind == 1) AddWholeBand(prim, block, view);
}
