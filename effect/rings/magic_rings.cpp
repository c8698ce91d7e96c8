// Tilted crescents of light that turn, most of them around a tall curtain.
#include "effect/billboards.h"
#include "effect/ring_bands.h"
#include "effect/rings/rings.h"

namespace {

// The bands before this index are the crescents, so the order of the bands in the launches below
// matters.
constexpr int kCurtain = 3;     // The index of the band that is the curtain.
constexpr int kCrescent = 315;  // The angle that a crescent covers, in degrees.

// The fade-out is tested first, so it wins if a short duration makes it overlap with the fade-in.
// Between the two the alpha stays as it is.
void FadeMagicRing(const CEffectPrim& prim, AnimatedBand& band, int number, bool isPulsing, bool fadesIn) {
    constexpr int kFadeOutTicks = 40, kFadeInEnd = 20;
    const bool isCurtain = number == kCurtain;
    if (band.age >= prim.m_duration - kFadeOutTicks) {
        // The speeds fit into the 40 ticks: a crescent at 180 needs 36, a pulsing curtain at 100
        // needs 34, and another curtain at 60 needs 30.
        band.alpha = std::max(band.alpha - (!isCurtain ? 5 : isPulsing ? 3 : 2), 0);
    } else if (band.age < kFadeInEnd && fadesIn) {
        const int most = !isCurtain ? 180 : isPulsing ? 100 : 60;
        // The limit also dims a band that starts brighter: a curtain launched at 70 drops to 60 in
        // its first tick.
        band.alpha = std::min(band.alpha + (isCurtain ? 8 : 10), most);
    }
}

// Follows the usual arch for the first 90 ticks and then scales it with a sine of the age.
void SetPulsingHeights(AnimatedBand& band) {
    constexpr int kGrows = 90;
    if (band.age <= kGrows) return SetArchHeights(band);
    // Begins at 1 when the age is 90 and sinks to 0.1 at 270, so the curtain never shrinks to
    // nothing while it pulses. One pulse takes 360 ticks.
    const float pulse = 0.55f + 0.45f * SinDeg(band.age);
    // Covers the 21 heights from one end of the band to the other.
    for (int i = 0; i <= 20; ++i) band.heights[i] = band.height * GetArchHeight(i) * pulse;
}

// One update for the whole family of rings. kIsPulsing affects just the curtain, kFadesIn turns
// the fade-in off, and kFirst leaves out the bands before it: with kCurtain the loop runs once.
template <bool kIsPulsing, bool kFadesIn = true, int kFirst = 0>
void UpdateMagicRing(CEffectPrim& prim) {
    for (int number = kFirst; number <= kCurtain; ++number) {
        AnimatedBand& band = prim.Parts<AnimatedBand>()[number];
        ++band.age;
        // The crescents turn by 3, 4 and 5 degrees per tick, so they drift apart; the curtain
        // stands still.
        if (number != kCurtain) Turn(band.startAngle, number + 3);
        FadeMagicRing(prim, band, number, kIsPulsing, kFadesIn);
        (kIsPulsing && number == kCurtain) ? SetPulsingHeights(band) : SetArchHeights(band);
    }
}

constexpr PrimType kMagicRing{UpdateMagicRing<false>, DrawBands<AnimatedBand>, true};
// Without a fade-in the bands keep the alpha they were launched with until the fade-out.
constexpr PrimType kSuddenMagicRing{UpdateMagicRing<false, false>, DrawBands<AnimatedBand>, true};
constexpr PrimType kPulsingMagicRing{UpdateMagicRing<true>, DrawBands<AnimatedBand>, true};
constexpr PrimType kLoneCurtain{UpdateMagicRing<false, true, kCurtain>, DrawBands<AnimatedBand>, true};

}  // namespace

// Has no frame check, so each call launches another ring. The caller picks the moment.
void CreateMagicRing(CVexEffect& fx, const char* texture, const MagicRingLook& look) {
    constexpr int kLeastDuration = 70;
    // At least 70 ticks leave room for a fade-in of 20 and a fade-out of 40.
    fx.SetDuration(std::max(fx.GetDuration(), kLeastDuration));
    FollowOwner(fx);
    // A lone curtain takes precedence over pulsing. The launch still fills in the crescents, but
    // kLoneCurtain doesn't update them.
    const PrimType& type = look.isCurtain ? kLoneCurtain : look.isPulsing ? kPulsingMagicRing : kMagicRing;
    LaunchBands<AnimatedBand>(fx, type, texture, look.color,
                              {{25, 0, 4.5f, 70, 180, kCrescent},
                               {22, 90, 5, 57, 180, kCrescent},
                               {19, 180, 5.5f, 45, 180, kCrescent},
                               {250, 0, 4, 89, 70}});
}

void ShowStandingRings(CVexEffect& fx, const char* texture, RingPreset color) {
    RestartAtEnd(fx);
    FollowOwner(fx);
    if (!IsAtFrame(fx, 0)) return;
    // The crescents start at an alpha of 120 and gain 10 per tick, so they reach the limit of 180
    // after 6 ticks.
    LaunchBands<AnimatedBand>(fx, kMagicRing, texture, color,
                              {{15, 0, 3.9f, 55, 120, kCrescent},
                               {13, 90, 4.1f, 50, 120, kCrescent},
                               {11, 180, 4.3f, 45, 120, kCrescent}});
}

// Around radius 13 and at a low alpha of 50, which kSuddenMagicRing leaves alone until the
// fade-out.
void ShowWideStandingRings(CVexEffect& fx, const char* texture) {
    FollowOwner(fx);
    if (!IsAtFrame(fx, 0)) return;
    LaunchBands<AnimatedBand>(fx, kSuddenMagicRing, texture, kRingWhite,
                              {{15, 0, 12.9f, 55, 50, kCrescent},
                               {13, 90, 13.1f, 50, 50, kCrescent},
                               {11, 180, 13.3f, 45, 50, kCrescent}});
}

// ---- Other rings

namespace {

struct LayeredBand : AnimatedBand {
    // The height around which the band swings. It is kept apart because the update overwrites the
    // band's height.
    float meanHeight = 0;
};

void UpdateLayeredRing(CEffectPrim& prim) {
    constexpr int kFadeOutStart = 110, kFadeInEnd = 20, kBright = 180;
    for (LayeredBand& band : prim.Parts<LayeredBand>()) {
        const int age = ++band.age;
        // One swing takes 90 ticks, as 4 * 90 is a full circle. A band with a mean of 27 moves
        // between 24.5 and 29.5.
        band.height = 2.5f * SinDeg(4 * (age % 90)) + band.meanHeight;
        // A band that starts at alpha 0 gains 5 in each of 19 ticks and so stops at 95, below
        // kBright. It holds this until age 110 and is gone at 205.
        if (age > kFadeOutStart)
            band.alpha = std::max(band.alpha - 1, 0);
        else if (age < kFadeInEnd)
            band.alpha = std::min(band.alpha + 5, kBright);
        SetArchHeights(band);
    }
}

void UpdateSpreadingRing(CEffectPrim& prim) {
    constexpr int kFadeOutStart = 40, kFadeInEnd = 20, kBright = 80;
    for (int number = 0; auto& band : prim.Parts<AnimatedBand>()) {
        const int age = ++band.age;
        // Counts on here, so number already belongs to the next band below this line.
        const bool isCurtain = number++ == kCurtain;
        // The random part makes the turning uneven and keeps the bands from moving in step.
        Turn(band.startAngle, isCurtain ? 2 + Random(2) : 4 + Random(3));
        // At 15 per tick, an alpha of 80 is gone after 6 ticks.
        if (age >= kFadeOutStart)
            band.alpha = std::max(band.alpha - 15, 0);
        else if (age < kFadeInEnd)
            band.alpha = std::min(band.alpha + 5, kBright);
        // The growth compounds: within 40 ticks a curtain of 30 reaches about 80, while a crescent
        // of 25 only gets to about 30.
        band.height *= isCurtain ? 1.025f : 1.005f;
        if (age <= 90) SetArchHeights(band);
    }
}

// Pulls the bands inward by 0.2 per tick, so one at radius 20 would need 100 ticks to the centre.
// The alpha reaches 160 after 20 ticks and then stays, as there is no fade-out.
void UpdateShrinkingRing(CEffectPrim& prim) {
    constexpr int kFadeInEnd = 30, kBright = 160;
    for (AnimatedBand& band : prim.Parts<AnimatedBand>()) {
        if (++band.age <= kFadeInEnd) band.alpha = std::min(band.alpha + 8, kBright);
        Turn(band.startAngle, 4);
        band.radius -= 0.2f;
        SetArchHeights(band);
    }
}

constexpr PrimType kLayeredRing{UpdateLayeredRing, DrawBands<LayeredBand>, true};
constexpr PrimType kSpreadingRing{UpdateSpreadingRing, DrawBands<AnimatedBand>, true};
constexpr PrimType kShrinkingRing{UpdateShrinkingRing, DrawBands<AnimatedBand>, true};

}  // namespace

// Two rings of four crescents each turn the same texture into one figure: the first stands steeply
// at tilts from 70 to 85, the second leans at 50 to 65.
void ShowLayeredRings(CVexEffect& fx, const char* texture) {
    FollowOwner(fx);
    if (!IsAtFrame(fx, 0)) return;
    CEffectPrim& steep = LaunchBands<LayeredBand>(fx, kLayeredRing, texture, kRingBlueLight,
                                                  {{27, 0, 4.5f, 85, 0, kCrescent},
                                                   {28, 90, 5, 80, 0, kCrescent},
                                                   {29, 180, 5.5f, 70, 0, kCrescent},
                                                   {30, 270, 5, 75, 0, kCrescent}});
    CEffectPrim& leaning = LaunchBands<LayeredBand>(fx, kLayeredRing, texture, kRingBlueLight,
                                                    {{30, 90, 5.5f, 50, 0, kCrescent},
                                                     {29, 180, 6, 55, 0, kCrescent},
                                                     {28, 270, 6.5f, 65, 0, kCrescent},
                                                     {27, 0, 6, 60, 0, kCrescent}});
    // Stores the launched heights as means before any update changes them. `steep` is used after
    // the second launch, so a launch must not move the prims that exist already.
    for (CEffectPrim* ring : {&steep, &leaning})
        for (LayeredBand& band : ring->Parts<LayeredBand>()) band.meanHeight = band.height;
}

void ShowSmallMagicRing(CVexEffect& fx, const char* texture) {
    if (!IsAtFrame(fx, 0)) return;
    FollowOwner(fx);
    PlaySoundAtEffect(fx, 0, "effect\\EF_FireWall.wav");
    // The upright fourth band sits at the index kCurtain, which makes it grow faster and turn more
    // slowly than the crescents.
    LaunchBands<AnimatedBand>(fx, kSpreadingRing, texture, kRingViolet,
                              {{25, 0, 2.4f, 70, 0, kCrescent},
                               {22, 90, 2.7f, 57, 0, kCrescent},
                               {19, 180, 3, 45, 0, kCrescent},
                               {30, 0, 2.2f, 90}});
}

void ShowShrinkingRings(CVexEffect& fx, const char* texture) {
    FollowOwner(fx);
    if (!IsAtFrame(fx, 0)) return;
    CEffectPrim& ring = LaunchRing(fx, kShrinkingRing, texture, kRingBlueLight);
    // Each band starts 0.5 further in than the one before. They shrink at the same speed, so this
    // distance stays.
    for (float radius = 20; auto& band : ring.Parts<AnimatedBand>()) {
        SetBand(band, {15, Random(360), radius, 50, 0, kCrescent});
        radius -= 0.5f;
    }
}
