// Rings above and inside each other: stacks that open, endless pulses, tall curtains and twirls.
#include "effect/rings/ring_types.h"
#include "effect/rings/rings.h"

// ---- Stacks

namespace {

struct StackBand : AnimatedBand {
    // Kept in every band because UpdateStack sees the bands and not the arguments of the launch.
    StackKind kind = kUsualStack;
};

// Opens a stack: the bands widen and lean over until they reach kLeastTilt. From a tilt of 80 this
// takes 40 ticks, or 50 if the stack is held, which also widens at a third of the speed.
template <bool kIsHeld>
void UpdateStack(CEffectPrim& prim) {
    constexpr int kFadeInEnd = 10, kLeastTilt = kIsHeld ? 30 : 40;
    for (int number = 0; auto& band : prim.Parts<StackBand>()) {
        ++band.age;
        Turn(band.startAngle, kIsHeld ? 3 : 5);
        band.radius += kIsHeld ? 0.1f : 0.3f;
        band.tilt = std::max(band.tilt - 1, kLeastTilt);
        // Ten ticks add 200, or 100 for a soft stack. From 200 the usual stack then needs 100
        // ticks to vanish, a low one 25 and a blue one 40.
        if (band.age <= kFadeInEnd)
            band.alpha += band.kind == kSoftStack ? 10 : 20;
        else
            band.alpha -= band.kind == kLowStack ? 8 : band.kind >= kBlueStack ? 5 : 2;
        band.alpha = std::max(band.alpha, 0);
        // Shifts the wave by 90 degrees from band to band.
        SetWaveHeights(band, (band.age + 90 * number++) % 360, 0.15f, true);
    }
}

constexpr PrimType kStack{UpdateStack<false>, DrawBands<StackBand>, true};
constexpr PrimType kHeldStack{UpdateStack<true>, DrawBands<StackBand>, true};

// The frame check comes after FollowOwner, so the stack keeps following the owner once it is
// launched.
void LaunchStack(CVexEffect& fx, const PrimType& type, const char* texture, StackKind kind) {
    FollowOwner(fx);
    if (!IsAtFrame(fx, 0)) return;
    CEffectPrim& ring = LaunchRing(fx, type, texture, kind == kBlueStack ? kRingPureBlueLight : kRingWhite);
    const bool isLow = kind == kLowStack;
    // The initializers run in the order written: the angle uses the old i and the radius the
    // incremented one. The bands get angles of 0, 90, 180 and 270 and radii of 1 to 4.
    for (int i = 0; auto& band : ring.Parts<StackBand>()) {
        SetBand(band, {.height = isLow ? 15.0f : 25.0f,
                       .startAngle = 90 * i,
                       .radius = static_cast<float>(++i),
                       .tilt = isLow ? 70 : 80});
        band.kind = kind;
    }
}

}  // namespace

void ShowRingStack(CVexEffect& fx, const char* texture, StackKind kind) {
    LaunchStack(fx, kStack, texture, kind);
}
void ShowHeldRingStack(CVexEffect& fx, const char* texture) {
    LaunchStack(fx, kHeldStack, texture, kUsualStack);
}

// ---- Pulses

namespace {

// From 2.14 to 2.5 at 0.04 per tick is a growth of 9 ticks.
constexpr SwellLook kPulse{
    .grows = 0.04f, .fullRadius = 2.5f, .startRadius = 2.14f, .appears = 20, .fades = 2};

struct SpreadingBand : AnimatedBand {
    // Differs from band to band, which is why UpdateSpreading builds a look for each band instead
    // of sharing one like kPulse.
    float startRadius = 0;  // The radius with which the band starts again.
};

// Lets every band grow by 1 from its own start radius, which takes 25 ticks at 0.04 per tick.
void UpdateSpreading(CEffectPrim& prim) {
    for (int number = 0; auto& band : prim.Parts<SpreadingBand>()) {
        ++band.age;
        SwellBand(band, {.grows = 0.04f,
                         .fullRadius = band.startRadius + 1,
                         .startRadius = band.startRadius,
                         .appears = 10,
                         .fades = 2,
                         .mostAlpha = 200});
        SetWaveHeights(band, GetWavePhase(band, number++), 0.3f);
    }
}

// Steps only the first band, the one that ShowRingPulse sets.
void UpdatePulse(CEffectPrim& prim) {
    AnimatedBand& band = prim.Parts<AnimatedBand>()[0];
    ++band.age;
    SwellBand(band, kPulse);
    SetWaveHeights(band, GetWavePhase(band, 0), 0.3f);
}

constexpr PrimType kPulseRing{UpdatePulse, DrawCoarseBands<AnimatedBand>, true};
constexpr PrimType kSpreadingRings{UpdateSpreading, DrawCoarseBands<SpreadingBand>, true};

}  // namespace

void ShowRingPulse(CVexEffect& fx, const char* texture, RingPreset color) {
    FollowOwner(fx);
    // A random alpha and a random angle keep several pulses from looking alike.
    if (IsAtFrame(fx, 0))
        LaunchBands<AnimatedBand>(fx, kPulseRing, texture, color, {{15, Random(360), 2.6f, 80, Random(100)}});
}

// Launches one ring in each of the frames 0 to 3, every one 2 further out than the last.
void ShowSpreadingRings(CVexEffect& fx, const char* texture) {
    constexpr int kRings = 4;
    FollowOwner(fx);
    if (fx.GetFrame() >= kRings) return;
    CEffectPrim& ring = LaunchRing(fx, kSpreadingRings, texture, kRingWhite);
    for (int i = 0; auto& band : ring.Parts<SpreadingBand>()) {
        // Frame 0 gives 0.5, 1, 1.5 and 2, frame 1 gives 2.5 to 4, and frame 3 ends at 8, so the
        // bands are spaced evenly by 0.5.
        const float start = static_cast<float>(2 * fx.GetFrame()) + 0.5f * static_cast<float>(i + 1);
        const float shift = 0.1f * static_cast<float>(Random(21));
        // Moves even bands inward and odd ones outward, so that the first round looks irregular.
        // startRadius keeps the value without the shift.
        SetBand(band, {15 + static_cast<float>(i), Random(360), i % 2 == 0 ? start - shift : start + shift,
                       80, Random(100)});
        band.startRadius = start;
        ++i;
    }
}

// ---- Curtains

namespace {

// Fades in over 80 ticks at 1 per tick and out at 5 per tick, so an alpha of 80 is gone 16 ticks
// into the last 20.
void UpdateWideBands(CEffectPrim& prim) {
    constexpr int kFadeOutTicks = 20, kFadeInEnd = 100, kBright = 80;
    for (int number = 0; auto& band : prim.Parts<AnimatedBand>()) {
        ++band.age;
        // Neighbouring bands turn at different speeds, 1 and 2 degrees per tick in turn.
        Turn(band.startAngle, number % 2 + 1);
        if (band.age >= prim.m_duration - kFadeOutTicks)
            band.alpha = std::max(band.alpha - 5, 0);
        else if (band.age < kFadeInEnd)
            band.alpha = std::min(band.alpha + 1, kBright);
        SetWaveHeights(band, GetWavePhase(band, number++), 0.3f, true);
    }
}

// Curtains rise at an age of 200 to 290 ticks.
template <bool kFades>
void UpdateCurtains(CEffectPrim& prim) {
    constexpr int kRises = 200, kFull = 90, kFadeOutStart = 250, kSinks = 799;
    for (AnimatedBand& band : prim.Parts<AnimatedBand>()) {
        ++band.age;
        Turn(band.startAngle, 1);
        if (kFades && band.age > kFadeOutStart) band.alpha = std::max(band.alpha - 1, 0);
        // From age 800 on, a curtain of 120 loses 1 per tick and is gone at 919.
        if (band.age > kSinks) band.height = std::max(band.height - 1, 0.0f);
        // The clamp keeps a curtain flat before age 200 and at its full height after 290. At age
        // 230 the sine is a half, so a curtain of 120 stands at 60.
        band.heights.fill(band.height * SinDeg(std::clamp(band.age - kRises, 0, kFull)));
    }
}

constexpr PrimType kWideBands{UpdateWideBands, DrawBands<AnimatedBand>, true};
constexpr PrimType kCurtains{UpdateCurtains<false>, DrawBands<AnimatedBand>, true};
constexpr PrimType kFadingCurtains{UpdateCurtains<true>, DrawBands<AnimatedBand>, true};

}  // namespace

// The bands differ by only 0.1 in radius and 1 in height, so they look like one thick wall.
void ShowWideRingBands(CVexEffect& fx, const char* texture) {
    FollowOwner(fx);
    if (!IsAtFrame(fx, 0)) return;
    LaunchBands<AnimatedBand>(fx, kWideBands, texture, kRingWhite,
                              {{40, 180, 8.0f}, {39, 270, 7.9f}, {38, 0, 7.8f}, {37, 90, 7.7f}});
}

void ShowRingCurtains(CVexEffect& fx, const char* texture, RingPreset color, bool isWide) {
    if (!IsAtFrame(fx, 0)) return;
    FollowOwner(fx);
    CEffectPrim& ring = LaunchRing(fx, kCurtains, texture, color);
    // The ages of 0, 30, 60 and 90 make the curtains rise one after another, the outermost first:
    // it starts after 110 ticks and the innermost after 200. i is incremented in the last
    // initializer because the earlier ones need it.
    for (int i = 0; auto& curtain : ring.Parts<AnimatedBand>())
        SetBand(curtain, {.height = 120,
                          .startAngle = 90 * i,
                          .radius = (isWide ? 11 : 2) + 0.5f * static_cast<float>(i),
                          .tilt = 89,
                          .alpha = isWide ? 70 : 50,
                          .age = 30 * i++});
}

void ShowTiltedCurtains(CVexEffect& fx, const char* texture) {
    // The age at which UpdateCurtains begins to raise a curtain, so these start without the wait.
    constexpr int kRisesNow = 200;
    FollowOwner(fx);
    if (!IsAtFrame(fx, 0)) return;
    CEffectPrim& ring = LaunchRing(fx, kFadingCurtains, texture, kRingWhiteLight);
    // From age 251 the alpha of 40 drops by 1 per tick and reaches 0 at 290, just when the curtain
    // stands at its full height.
    for (int i = 0; auto& curtain : ring.Parts<AnimatedBand>())
        SetBand(curtain, {.height = 120,
                          .startAngle = 90 * i,
                          .radius = 6 + 0.5f * static_cast<float>(i),
                          .tilt = 83 - i++,
                          .alpha = 40,
                          .age = kRisesNow});
}

// ---- Twirls: tall bands that turn around the owner, and get wider and narrower

namespace {

struct TwirlBand : AnimatedBand {
    int breath = 0;  // The phase of the widening and narrowing, in degrees.
};

// Steps the single band of a twirl. Its alpha isn't touched, so the launch decides it for good.
void UpdateTwirl(CEffectPrim& prim) {
    TwirlBand& band = prim.Parts<TwirlBand>()[0];
    ++band.age;
    Turn(band.breath, 1);
    // Swings between 2 and 4; with the phase moving 1 degree per tick, one breath takes 360 ticks.
    band.radius = SinDeg(band.breath) + 3;
    Turn(band.startAngle, 3);
    SetWaveHeights(band, GetWavePhase(band, 0), 0.3f, true);
}

constexpr PrimType kTwirl{UpdateTwirl, DrawBands<TwirlBand>, true};

}  // namespace

// Random height, angle, alpha and breath keep several twirls from moving alike. The arc of 315
// degrees leaves a gap of 45 that makes the turning visible.
void ShowTwirl(CVexEffect& fx, const char* texture, RingPreset color) {
    FollowOwner(fx);
    if (!IsAtFrame(fx, 0)) return;
    CEffectPrim& ring = LaunchBands<TwirlBand>(fx, kTwirl, texture, color,
                                               {{.height = static_cast<float>(Random(10) + 25),
                                                 .startAngle = Random(360),
                                                 .alpha = 50 - Random(10),
                                                 .arc = 315}});
    // Set after the launch, because the values passed to LaunchBands have no breath among them.
    ring.Parts<TwirlBand>()[0].breath = Random(360);
}
