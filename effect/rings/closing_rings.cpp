// Rings that close in on their owner, or surge away from the owner, while they tip over.
#include "effect/flat_disc.h"
#include "effect/ring_bands.h"
#include "effect/rings/rings.h"
#include "effect/sprite_paths.h"

namespace {

// Moves every band inward by 0.05 per tick, so a round from radius 10 down to 0 takes about 200
// ticks. The tilt and the heights are derived from the radius, so they must be set after the jump
// back to kFarthest.
void UpdateClosing(CEffectPrim& prim) {
    constexpr float kFarthest = 10;
    constexpr int kFadeOutTicks = 40, kBright = 70;
    for (AnimatedBand& band : prim.Parts<AnimatedBand>()) {
        ++band.age;
        band.radius -= 0.05f;
        if (band.radius <= 0) {
            band.radius = kFarthest;
            // Hides the jump from the centre to the edge: the band comes back invisible and
            // brightens by 1 per tick.
            band.alpha = 0;
        }
        // Radius 10 gives a tilt of 0, radius 5 gives 45 and radius 0 gives 90.
        band.tilt = static_cast<int>(90 - 9 * band.radius);
        // In the last 40 ticks the alpha drops by 3 per tick, so even a band at 70 is gone after
        // 24.
        if (band.age < prim.m_duration - kFadeOutTicks)
            band.alpha = std::min(band.alpha + 1, kBright);
        else
            band.alpha = std::max(band.alpha - 3, 0);
        band.heights.fill(band.radius);
    }
}

// Moves bands outward by 0.1 per tick, about 100 ticks for a round from 3 to 13. The way covered
// since kNearest sets tilt, heights and fading.
void UpdateSurging(CEffectPrim& prim) {
    constexpr float kNearest = 3, kFarthest = 13, kHighest = 5;
    constexpr int kLastRound = 50;
    for (AnimatedBand& band : prim.Parts<AnimatedBand>()) {
        if (!band.isOn) continue;
        ++band.age;
        band.radius += 0.1f;
        if (band.radius >= kFarthest) {
            band.radius = kNearest;
            band.alpha = 0;
            // A band ends at the edge only if it is older than 50 ticks. One that starts at radius
            // 10 arrives after about 30 ticks and so gets a second round, while one from 7.5 needs
            // about 55 and stops there.
            if (band.age > kLastRound) band.isOn = false;
        }
        // Clamped because the innermost band starts at 2.5, which is nearer than kNearest.
        const float way = std::max(band.radius - kNearest, 0.0f);
        band.alpha = way <= kHighest ? band.alpha + 2 : std::max(band.alpha - 2, 0);
        band.tilt = static_cast<int>(90 - 5 * way);
        // The heights rise to 10 halfway, at a way of 5, and sink back to 0 at a way of 10.
        band.heights.fill(2 * (way <= kHighest ? way : 2 * kHighest - way));
    }
}

constexpr PrimType kClosing{UpdateClosing, DrawBands<AnimatedBand>, true};
constexpr PrimType kSurging{UpdateSurging, DrawBands<AnimatedBand>, true};

// Launches a ring in frame 1 and another in frame 2, which is turned and tilted a little.
void LaunchRingPair(CVexEffect& fx, const PrimType& type, const char* texture, RingPreset first,
                    RingPreset second) {
    if (!IsWithinFrames(fx, 1, 2)) return;
    FollowOwner(fx);
    constexpr int kTilts[] = {53, 60, 55, 50};
    // 0 for the ring of frame 1 and 1 for that of frame 2, used as the shift in angle, radius and
    // tilt.
    const int askew = fx.GetFrame() - 1;
    CEffectPrim& ring = LaunchRing(fx, type, texture, askew == 0 ? first : second);
    // The initializers run in the order written, so i must be incremented in the last one that
    // uses it. Both update functions replace the tilt, so the values of kTilts last only until a
    // band is first updated.
    for (int i = 0; auto& band : ring.Parts<AnimatedBand>())
        SetBand(band, {.startAngle = (270 + 90 * i) % 360 + askew,
                       .radius = 2.5f * static_cast<float>(i + 1) + 0.2f * static_cast<float>(askew),
                       .tilt = kTilts[i++] - askew});
}

void LaunchGlowingDisc(CVexEffect& fx) {
    CEffectPrim& disc =
        LaunchFlatDisc(fx, "effect\\alpha_down.tga", CVexEffect::kForever, {.radius = {15}, .isFull = true});
    disc.m_offset.y = -1.5f;
    disc.m_alphaMax = 128;
    disc.FadeIn(10);
    disc.FadeOut(10);
}

void LaunchSpark(CVexEffect& fx) {
    constexpr int kTicks = 70;
    constexpr float kRises = -0.3f;
    const float radius = 4.5f + 0.75f * static_cast<float>(Random(2));
    const auto yaw = static_cast<float>(Random(360));
    const float speed = 2.5f - 0.1f * static_cast<float>(Random(11));
    // The third value of y is about 0.003, against the direction of the rise. Over 70 ticks it
    // adds up to 0.2, so a spark that rises by 0.3 per tick at first still rises by 0.1 at the
    // end.
    CEffectPrim& spark = LaunchCirclingSprite(fx, "이팩트\\particle1", kTicks,
                                              {.radius = {radius, 0.0005f},
                                               .yaw = {yaw, Random(2) == 0 ? speed : -speed},
                                               .y = {0, kRises, kRises / kTicks / -1.5f}});
    spark.m_size = 0.7f;
    spark.FadeOut(kTicks / 3);
}

}  // namespace

// Spreads the launches out: the disc in frame 0, the rings in frames 1 and 2, and a spark every
// tenth frame. Must be called every frame.
void ShowSpiritRings(CVexEffect& fx, const char* texture) {
    RestartAtEnd(fx);
    LaunchRingPair(fx, kClosing, texture, kRingSkyLight, kRingBlueLight);
    if (IsAtFrame(fx, 0)) LaunchGlowingDisc(fx);
    if (IsFrameMultipleOf(fx, 10)) LaunchSpark(fx);
}

void ShowSurgingRings(CVexEffect& fx, const char* texture) {
    FollowOwner(fx);
    LaunchRingPair(fx, kSurging, texture, kRingDark, kRingDark);
}
