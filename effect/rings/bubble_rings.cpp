// Rings with an animated texture: bubbles that rise from the ground or drift away, and flames.
#include "effect/rings/ring_types.h"
#include "effect/rings/rings.h"

namespace {

// `AnimatedBand::heights` has 21 points, one more than there are steps. With more steps,
// `ForEachBandSegment` would read past its end.
constexpr int kSteps = 20;
constexpr const char* kBubbles = "effect\\W_bubble%02d.tga";
constexpr int kLastBubble = 27;

// Repeats the series of textures: with 27 of them, tick 30 gives 3. `std::max` avoids a division
// by zero if the ring has no textures. The tick must not be negative, or the index would be too.
int GetAnimationFrame(const CEffectPrim& prim, int tick) {
    return tick % std::max(prim.GetTextureCount(), 1);
}

// ---- Columns

template <bool kIsLow>
void UpdateColumn(CEffectPrim& prim) {
    constexpr int kLastRounds = 30;  // In the last `kLastRounds` ticks of the ring, no band starts again.
    constexpr SwellLook kWay{.grows = 0.07f,
                             .fullRadius = kIsLow ? 3.5f : 4,
                             .startRadius = kIsLow ? 2.87f : 3.37f,
                             .appears = 10,
                             .fades = 3};
    for (int number = 0; auto& band : prim.Parts<AnimatedBand>()) {
        ++band.age;
        SwellBand(band, kWay, 74, band.age >= prim.m_duration - kLastRounds);
        // The phase depends on the age, which has already advanced. At age 10, bands 0 to 3 get
        // the phases 10, 100, 200 and 290, and the last two move twice as fast.
        SetWaveHeights(band, GetWavePhase(band, number++), kIsLow ? 0.15f : 0.3f);
    }
}

// Upwards is negative y, so a `kLift` of -5 puts the lower edge of the ring 5 units below the
// position of the element.
template <int kLift>
void DrawColumn(CEffectPrim& prim, const Matrix& view) {
    for (const AnimatedBand& band : prim.Parts<AnimatedBand>()) {
        if (band.age <= 0) continue;
        const int picture = GetAnimationFrame(prim, band.age);
        ForEachBandSegment(band, kSteps, kLift, [&](int segment, const Vec3(&corners)[4]) {
            AddRingSegment(prim, segment, band.alpha, corners, view, picture);
        });
    }
}

constexpr PrimType kBubbleColumn{UpdateColumn<false>, DrawColumn<0>, true};
constexpr PrimType kLowBubbleColumn{UpdateColumn<true>, DrawColumn<-5>, true};

void LaunchBubbles(CVexEffect& fx, const PrimType& type, RingPreset color, int alpha, float radius) {
    constexpr int kTilt = 80;
    CEffectPrim& ring = LaunchBands<AnimatedBand>(fx, type, nullptr, color,
                                                  {{30, 180, radius, kTilt, alpha + 135},
                                                   {29, 270, radius, kTilt, alpha + 90},
                                                   {28, 0, radius, kTilt, alpha + 45},
                                                   {27, 90, radius, kTilt, alpha}});
    ring.SetTextureSeries(kBubbles, 1, kLastBubble);
}

constexpr int kBrightBubbles = 45, kPaleBubbles = 25;

}  // namespace

void ShowBubbleColumn(CVexEffect& fx) {
    FollowOwner(fx);
    // Without this check, each call would launch two more rings. `FollowOwner` stands before it
    // and runs on every call.
    if (!IsAtFrame(fx, 0)) return;
    LaunchBubbles(fx, kBubbleColumn, kRingBlueLight, kBrightBubbles, 4.1f);
    LaunchBubbles(fx, kBubbleColumn, kRingWhite, kPaleBubbles, 4.1f);
}

void ShowBubblesAtFeet(CVexEffect& fx) {
    FollowOwner(fx);
    if (!IsAtFrame(fx, 0)) return;
    for (const int alpha : {kBrightBubbles, kPaleBubbles})
        LaunchBubbles(fx, kLowBubbleColumn, kRingBlueLight, alpha, 3.5f);
}

// ---- Bubbles that drift towards the target of the effect

namespace {

struct DriftingBand : AnimatedBand {
    Vec3 drift;  // How far the upper edge has drifted.
};

// Returns the height of the band at a point, as a fraction of its full height. The band gets lower towards
// its ends.
float GetBandHeight(int point) {
    // Points 0, 3 and 5 give 0.4, 0.7 and 0.9. Points 6 to 14 have the full height.
    const int fromEnd = std::min(point, 20 - point);
    return fromEnd <= 5 ? 0.4f + 0.1f * static_cast<float>(fromEnd) : 1;
}

// The next round is flatter and narrower, and goes on from the drift reached so far. A band that
// starts with a tilt of 70 runs again at 50 and is switched off at 30. One that starts at 60 gets
// 40 and is switched off after its first round.
void BeginNextRound(AnimatedBand& band) {
    constexpr int kLeastTilt = 41;
    band.tilt -= 20;
    band.radius -= 0.4f;
    band.alpha = band.age = 0;
    if (band.tilt < kLeastTilt) band.isOn = false;
}

void UpdateDrifting(CEffectPrim& prim) {
    constexpr int kFadeInEnd = 10, kBrightest = 250, kGrows = 16;
    bool isOver = true;
    for (DriftingBand& band : prim.Parts<DriftingBand>()) {
        if (!band.isOn) continue;
        // Stands before the check of the age, so that a band that is still waiting keeps the ring
        // from ending.
        isOver = false;
        if (!AdvanceAge(band.age)) continue;
        // `ShowDriftingBubbles` sets the start angle to the heading of the target plus 195. Less
        // 15, this is the opposite direction. `DrawDrifting` subtracts the drift, so the bubbles
        // move towards the target.
        const int heading = band.startAngle - 15;
        band.drift += {CosDeg(heading), 0, SinDeg(heading)};
        if (band.age < kFadeInEnd)
            band.alpha = std::min(band.alpha + 25, kBrightest);
        else if ((band.alpha -= 10) < 0)
            BeginNextRound(band);
        // The sine reaches 1 at age 15, so the height doesn't jump when the growth ends at 16.
        // After `BeginNextRound` the age is 0, and the band has no height.
        const float growth = band.age < kGrows ? SinDeg(6 * band.age) : 1;
        for (int i = 0; i <= kSteps; ++i) band.heights[i] = GetBandHeight(i) * band.height * growth;
    }
    if (isOver) prim.End();
}

void DrawDrifting(CEffectPrim& prim, const Matrix& view) {
    constexpr float kLags = 0.75f;  // The lower edge drifts more slowly.
    for (const DriftingBand& band : prim.Parts<DriftingBand>()) {
        if (!band.isOn || band.age <= 0) continue;
        const int picture = GetAnimationFrame(prim, band.age);
        // The `&` belongs to `upper` alone, so `lower` is a value of its own. A drift of (-8, 0,
        // 0) moves the upper edge by 8 along x, and the lower edge by 6.
        const Vec3 &upper = band.drift, lower = upper * kLags;
        ForEachBandSegment(band, kSteps, 0, [&](int segment, const Vec3(&way)[4]) {
            AddRingSegment(prim, segment, band.alpha,
                           {way[0] - lower, way[1] - lower, way[2] - upper, way[3] - upper}, view, picture);
        });
    }
}

constexpr PrimType kDriftingBubbles{UpdateDrifting, DrawDrifting, true};

}  // namespace

void ShowDriftingBubbles(CVexEffect& fx) {
    if (!IsAtFrame(fx, 0)) return;
    FollowOwner(fx);
    // The band covers 315 degrees. Its gap lies between the heading plus 150 and the heading plus
    // 195, on the side away from the target.
    const int angle = (GetHeadingToTarget(fx) + 195) % 360;
    CEffectPrim& ring = LaunchRing(fx, kDriftingBubbles, nullptr, kRingRoseLight);
    // Members are initialised in the order written, so the `i++` in the last one doesn't affect
    // the others. Band 2 gets a radius of 2.8, a tilt of 60 and an age of -16.
    for (int i = 0; auto& band : ring.Parts<DriftingBand>())
        SetBand(band, {.height = 30,
                       .startAngle = angle,
                       .radius = 3 - 0.1f * static_cast<float>(i),
                       .tilt = 70 - 5 * i,
                       .arc = 315,
                       .age = -8 * i++});
    ring.SetTextureSeries(kBubbles, 2, 26, 2);
}

// ---- Coloured rings: bubbles are drawn in white and again in their colour, flames only in their colour

namespace {

void UpdateColoredBubbles(CEffectPrim& prim) {
    constexpr int kFadeInEnd = 30, kFadeOutTicks = 46, kBrightest = 100;
    for (int number = 0; auto& band : prim.Parts<AnimatedBand>()) {
        ++band.age;
        Turn(band.startAngle, 3);
        // The alpha grows by 3 up to age 29 and so reaches 87. If the ring lasts 120 ticks, it
        // begins to fall at age 75 and is 0 at age 118.
        if (band.age < kFadeInEnd) band.alpha = std::min(band.alpha + 3, kBrightest);
        if (band.age > prim.m_duration - kFadeOutTicks) band.alpha = std::max(band.alpha - 2, 0);
        SetWaveHeights(band, GetWavePhase(band, number++), 0.3f);
    }
}

void DrawColoredBubbles(CEffectPrim& prim, const Matrix& view) {
    constexpr int kFireTicks = 3;
    const RingPreset color = prim.m_ringColor;
    const bool isFire = color == kRingRedLight;
    const int brighter = isFire || color == kRingPureBlueLight || color == kRingPureRedLight ? 3 : 2;
    // Works on a copy, because the radius swings by up to 1 as the band turns. In the original,
    // these changes would add up with every drawing.
    for (AnimatedBand band : prim.Parts<AnimatedBand>()) {
        band.radius += SinDeg(band.startAngle);
        const int picture = GetAnimationFrame(prim, isFire ? band.age / kFireTicks : band.age);
        ForEachBandSegment(band, kSteps, 0, [&](int segment, const Vec3(&corners)[4]) {
            // `AddRingSegment` takes its colour from the ring, so the ring is switched to white
            // for the first pass and back for the second. If it stayed white, the next drawing
            // would read white as the ring's own colour.
            prim.m_ringColor = kRingWhite;
            if (!isFire) AddRingSegment(prim, segment, band.alpha, corners, view, picture);
            prim.m_ringColor = color;
            AddRingSegment(prim, segment, brighter * band.alpha, corners, view, picture);
        });
    }
}

constexpr PrimType kColoredBubbles{UpdateColoredBubbles, DrawColoredBubbles, true};

}  // namespace

void ShowColoredBubbles(CVexEffect& fx, RingPreset color) {
    constexpr int kLeastDuration = 120;
    FollowOwner(fx);
    PlaySoundAtEffect(fx, 0, "effect\\EF_BeginSpell.wav", -100);
    if (!IsAtFrame(fx, 0)) return;
    fx.SetDuration(std::max(fx.GetDuration(), kLeastDuration));
    CEffectPrim& ring = LaunchBands<AnimatedBand>(
        fx, kColoredBubbles, nullptr, color,
        {{23, 180, 4.3f, 75}, {23, 270, 4.3f, 63}, {23, 0, 4.3f, 52}, {23, 90, 4.3f, 40}});
    // Must test for the same colour as `isFire` in `DrawColoredBubbles`, which shows each picture
    // for three ticks and leaves out the white pass.
    if (color == kRingRedLight)
        ring.SetTextureSeries("effect\\YBfire_%02d.bmp", 1, 4);
    else
        ring.SetTextureSeries(kBubbles, 1, kLastBubble);
}
