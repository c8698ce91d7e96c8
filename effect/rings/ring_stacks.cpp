// Rings above and within each other: stacks that open, pulses without end, tall curtains and twirls.
#include "effect/rings/ring_types.h"
#include "effect/rings/rings.h"

// ---- Stacks

namespace {

template <bool kIsHeld>
void UpdateStack(CEffectPrim& prim) {
    constexpr int kComes = 10, kLeastTilt = kIsHeld ? 30 : 40;
    for (int number = 0; number < ShapeBlocks::kCount; ++number) {
        PrimShapeBlock& block = prim.m_shape[number];
        ++block.counter;
        Turn(block.startAngle, kIsHeld ? 3 : 5);
        block.radius += kIsHeld ? 0.1f : 0.3f;
        block.tilt = std::max(block.tilt - 1, kLeastTilt);
        if (block.counter <= kComes)
            block.alpha += block.mode == kSoftStack ? 10 : 20;
        else
            block.alpha -= block.mode == kLowStack ? 8 : block.mode >= kBlueStack ? 5 : 2;
        block.alpha = std::max(block.alpha, 0);
        RippleBand(block, (block.counter + 90 * number) % 360, 0.15f, true);
    }
}

constexpr PrimType kStack{UpdateStack<false>, DrawRings, true};
constexpr PrimType kHeldStack{UpdateStack<true>, DrawRings, true};

void LaunchStack(CVexEffect& fx, const PrimType& type, const char* texture, StackKind kind) {
    FollowOwner(fx);
    if (!IsAt(fx, 0)) return;
    CEffectPrim& ring = LaunchRing(fx, type, texture, kind == kBlueStack ? kRingPureBlueLight : kRingWhite);
    const bool isLow = kind == kLowStack;
    for (int i = 0; i < ShapeBlocks::kCount; ++i)
        SetBand(ring.m_shape[i], {.height = isLow ? 15.0f : 25.0f,
                                  .startAngle = 90 * i,
                                  .radius = static_cast<float>(i + 1),
                                  .tilt = isLow ? 70 : 80,
                                  .mode = kind});
}

}  // namespace

void RingStack(CVexEffect& fx, const char* texture, StackKind kind) {
    LaunchStack(fx, kStack, texture, kind);
}
void HeldRingStack(CVexEffect& fx, const char* texture) { LaunchStack(fx, kHeldStack, texture, kUsualStack); }

// ---- Pulses

namespace {

constexpr Swelling kPulse{
    .grows = 0.04f, .fullRadius = 2.5f, .startRadius = 2.14f, .appears = 20, .fades = 2};

// Each band starts its rounds from `vecB.x`.
void UpdateSpreading(CEffectPrim& prim) {
    for (int i = 0; i < ShapeBlocks::kCount; ++i) {
        PrimShapeBlock& block = prim.m_shape[i];
        ++block.counter;
        const float start = block.vecB.x;
        SwellBand(block, {.grows = 0.04f,
                          .fullRadius = start + 1,
                          .startRadius = start,
                          .appears = 10,
                          .fades = 2,
                          .mostAlpha = 200});
        RippleBand(block, BandPhase(block, i), 0.3f);
    }
}

void UpdatePulse(CEffectPrim& prim) {
    PrimShapeBlock& block = prim.m_shape[0];
    ++block.counter;
    SwellBand(block, kPulse);
    RippleBand(block, BandPhase(block, 0), 0.3f);
}

constexpr PrimType kPulseRing{UpdatePulse, DrawCoarseRings, true};
constexpr PrimType kSpreadingRings{UpdateSpreading, DrawCoarseRings, true};

}  // namespace

void RingPulse(CVexEffect& fx, const char* texture, RingPreset color) {
    FollowOwner(fx);
    if (IsAt(fx, 0)) LaunchRing(fx, kPulseRing, texture, color, {{15, Random(360), 2.6f, 80, Random(100)}});
}

void SpreadingRings(CVexEffect& fx, const char* texture) {
    constexpr int kRings = 4;
    FollowOwner(fx);
    if (fx.GetFrame() >= kRings) return;
    CEffectPrim& ring = LaunchRing(fx, kSpreadingRings, texture, kRingWhite);
    for (int i = 0; i < ShapeBlocks::kCount; ++i) {
        const float start = static_cast<float>(2 * fx.GetFrame()) + 0.5f * static_cast<float>(i + 1);
        const float shift = 0.1f * static_cast<float>(Random(21));
        SetBand(ring.m_shape[i], {15 + static_cast<float>(i), Random(360),
                                  i % 2 == 0 ? start - shift : start + shift, 80, Random(100)});
        ring.m_shape[i].vecB.x = start;
    }
}

// ---- Curtains

namespace {

void UpdateWideBands(CEffectPrim& prim) {
    constexpr int kGoes = 20, kComes = 100, kBright = 80;
    for (int number = 0; number < ShapeBlocks::kCount; ++number) {
        PrimShapeBlock& block = prim.m_shape[number];
        ++block.counter;
        Turn(block.startAngle, number % 2 + 1);
        if (block.counter >= prim.m_duration - kGoes)
            block.alpha = std::max(block.alpha - 5, 0);
        else if (block.counter < kComes)
            block.alpha = std::min(block.alpha + 1, kBright);
        RippleBand(block, BandPhase(block, number), 0.3f, true);
    }
}

// They rise late, between their ticks 200 and 290.
constexpr int kFades = 1;  // as a band's mode
void UpdateCurtains(CEffectPrim& prim) {
    constexpr int kRises = 200, kFull = 90, kGoes = 250, kSinks = 799;
    for (PrimShapeBlock& block : prim.m_shape) {
        ++block.counter;
        Turn(block.startAngle, 1);
        if (block.mode == kFades && block.counter > kGoes) block.alpha = std::max(block.alpha - 1, 0);
        if (block.counter > kSinks) block.height = std::max(block.height - 1, 0.0f);
        block.point.fill(block.height * SinDeg(std::clamp(block.counter - kRises, 0, kFull)));
    }
}

constexpr PrimType kWideBands{UpdateWideBands, DrawRings, true};
constexpr PrimType kCurtains{UpdateCurtains, DrawRings, true};

}  // namespace

void WideRingBands(CVexEffect& fx, const char* texture) {
    FollowOwner(fx);
    if (!IsAt(fx, 0)) return;
    LaunchRing(fx, kWideBands, texture, kRingWhite,
               {{40, 180, 8.0f}, {39, 270, 7.9f}, {38, 0, 7.8f}, {37, 90, 7.7f}});
}

void Curtains(CVexEffect& fx, const char* texture, RingPreset color, bool isWide) {
    if (!IsAt(fx, 0)) return;
    FollowOwner(fx);
    CEffectPrim& ring = LaunchRing(fx, kCurtains, texture, color);
    for (int i = 0; i < ShapeBlocks::kCount; ++i)
        SetBand(ring.m_shape[i], {.height = 120,
                                  .startAngle = 90 * i,
                                  .radius = (isWide ? 11 : 2) + 0.5f * static_cast<float>(i),
                                  .tilt = 89,
                                  .alpha = isWide ? 70 : 50,
                                  .counter = 30 * i});
}

void TiltedCurtains(CVexEffect& fx, const char* texture) {
    constexpr int kRisesNow = 200;
    FollowOwner(fx);
    if (!IsAt(fx, 0)) return;
    CEffectPrim& ring = LaunchRing(fx, kCurtains, texture, kRingWhiteLight);
    for (int i = 0; i < ShapeBlocks::kCount; ++i)
        SetBand(ring.m_shape[i], {.height = 120,
                                  .startAngle = 90 * i,
                                  .radius = 6 + 0.5f * static_cast<float>(i),
                                  .tilt = 83 - i,
                                  .alpha = 40,
                                  .mode = kFades,
                                  .counter = kRisesNow});
}

// ---- Twirls

namespace {

// The band breathes: `mode` is its phase.
void UpdateTwirl(CEffectPrim& prim) {
    PrimShapeBlock& block = prim.m_shape[0];
    ++block.counter;
    Turn(block.mode, 1);
    block.radius = SinDeg(block.mode) + 3;
    Turn(block.startAngle, 3);
    RippleBand(block, BandPhase(block, 0), 0.3f, true);
}

constexpr PrimType kTwirl{UpdateTwirl, DrawRings, true};

}  // namespace

void Twirl(CVexEffect& fx, const char* texture, RingPreset color) {
    FollowOwner(fx);
    if (!IsAt(fx, 0)) return;
    LaunchRing(fx, kTwirl, texture, color,
               {{.height = static_cast<float>(Random(10) + 25),
                 .startAngle = Random(360),
                 .alpha = 50 - Random(10),
                 .arc = 315,
                 .mode = Random(360)}});
}
