// The circles in which casters stand: bands that grow outwards while they tip over, again and again.
#include "effect/rings/ring_types.h"
#include "effect/rings/rings.h"

namespace {

constexpr int kLastRounds = 30;  // In the last `kLastRounds` ticks of the circle, no band starts again.
// In ticks. If an effect lasts no longer than this, its bands appear one after the other. Otherwise, they
// appear all at once.
constexpr int kShort = 60;

template <int kAppears, int kStartTilt>
void UpdateCircle(CEffectPrim& prim) {
    constexpr SwellLook kWay{
        .grows = 0.07f, .fullRadius = 4, .startRadius = 3.37f, .appears = kAppears, .fades = 3};
    for (int number = -1; auto& band : prim.Parts<AnimatedBand>()) {
        // Counts the waiting bands too, so that each band keeps its number and with it the phase
        // of its wave.
        ++number;
        if (!AdvanceAge(band.age)) continue;
        SwellBand(band, kWay, kStartTilt, band.age >= prim.m_duration - kLastRounds);
        SetWaveHeights(band, GetWavePhase(band, number), 0.3f);
    }
}
constexpr PrimType kCircle{UpdateCircle<10, 74>, DrawBands<AnimatedBand>, true};
constexpr PrimType kFlatCircle{UpdateCircle<5, 64>, DrawBands<AnimatedBand>, true};

void UpdateBlinkingCircle(CEffectPrim& prim) {
    constexpr int kChanges = 25;
    constexpr RingPreset kColors[] = {kRingBlueLight, kRingRedLight, kRingGreenLight, kRingYellowLight};
    for (const AnimatedBand& band : prim.Parts<AnimatedBand>()) {
        // Looks one tick ahead, because the ages advance only afterwards, in `kCircle.update`. The
        // bands share one colour. They are launched at most 15 ticks apart, less than `kChanges`,
        // so a later band just sets the current colour again. The colour turns red at age 25,
        // green at 50, yellow at 75 and blue again at 100.
        const int next = band.age + 1;
        if (next >= 0 && next % kChanges == 0)
            prim.m_ringColor = kColors[next / kChanges % std::size(kColors)];
    }
    kCircle.update(prim);
}

constexpr PrimType kBlinkingCircle{UpdateBlinkingCircle, DrawBands<AnimatedBand>, true};

void LaunchCircle(CVexEffect& fx, const PrimType& type, int alpha, const char* texture, RingPreset color,
                  CircleKind kind) {
    constexpr int kLeastDuration = 56;
    constexpr float kRadius = 4.1f;
    constexpr int kTilt = 80;
    // Comes before the comparison with `kShort`: a duration of 40 becomes 56 and still counts as
    // short.
    fx.SetDuration(std::max(fx.GetDuration(), kLeastDuration));
    const float height = kind == kHighCircle ? 25 : kind == kLowCircle ? 15 : 20;
    // With an alpha of 45, the bands begin at 180, 135, 90 and 45, each a quarter turn after the
    // one before.
    CEffectPrim& ring = LaunchBands<AnimatedBand>(fx, type, texture, color,
                                                  {{height, 180, kRadius, kTilt, alpha + 135},
                                                   {height - 1, 270, kRadius, kTilt, alpha + 90},
                                                   {height - 2, 0, kRadius, kTilt, alpha + 45},
                                                   {height - 3, 90, kRadius, kTilt, alpha}});
    if (fx.GetDuration() > kShort) return;
    // The bands get the ages 0, -5, -10 and -15. `AddBand` doesn't look at the age, so a waiting
    // band needs an alpha of 0 in place of its value from above.
    for (int delay = 0; auto& band : ring.Parts<AnimatedBand>()) {
        band.alpha = 0;
        band.age = -delay;
        delay += 5;
    }
}

constexpr int kBrightCircle = 45, kPaleCircle = 25;

}  // namespace

void ShowCastingCircle(CVexEffect& fx, const char* texture, RingPreset color, CircleKind kind) {
    FollowOwner(fx);
    // Later calls end here after following the owner. Otherwise, each of them would launch two
    // more rings.
    if (!IsAtFrame(fx, 0)) return;
    for (const int alpha : {kBrightCircle, kPaleCircle})
        LaunchCircle(fx, kind == kLowCircle ? kFlatCircle : kCircle, alpha, texture, color, kind);
}

void ShowTwoColoredCircle(CVexEffect& fx, const char* texture, const char* paleTexture) {
    FollowOwner(fx);
    if (!IsAtFrame(fx, 0)) return;
    LaunchCircle(fx, kFlatCircle, kBrightCircle, texture, kRingWhiteLight, kLowCircle);
    LaunchCircle(fx, kFlatCircle, kPaleCircle, paleTexture, kRingWhiteLight, kLowCircle);
}

void ShowBlinkingCircle(CVexEffect& fx, const char* texture) {
    FollowOwner(fx);
    if (!IsAtFrame(fx, 0)) return;
    // Blue is also the first of `kColors`, so the first visible change comes at age 25 and not
    // when the bands appear.
    for (const int alpha : {kPaleCircle, kBrightCircle})
        LaunchCircle(fx, kBlinkingCircle, alpha, texture, kRingBlueLight, kUsualCircle);
}
