// Columns of light around an actor who is healed or teleported, with sparkles that rise.
#include "effect/rings/ring_types.h"
#include "effect/rings/rings.h"

namespace {

// The shared base of the sparkles here: two textures at the effect's current position, while the
// look sets speed and size. Callers update the position with FollowOwner first.
void LaunchRisingSparkles(CVexEffect& fx, const SparkleLook& look) {
    LaunchSparkles(fx, {"effect\\pok1.tga", "effect\\pok3.tga"}, fx.m_pos, look);
}

// Launches sparkles every `ticks` ticks up to the frame `last`, but not in frame 0.
void LaunchSparklesEvery(CVexEffect& fx, int ticks, int last, const SparkleLook& look) {
    // With 6 ticks and a last frame of 50, sparkles come in frames 6, 12 and so on up to 48, which
    // makes 8 launches. A last frame of 25 makes 4.
    if (IsFrameMultipleOf(fx, ticks) && IsWithinFrames(fx, 1, last)) LaunchRisingSparkles(fx, look);
}

// Two high bands half a turn apart form the column. Around it lean two low ones, whose height is
// `skirt` and whose tilts are 50 and 48.
void LaunchHealingColumn(CVexEffect& fx, const char* texture, RingPreset color, float skirt) {
    LaunchColumn(fx, texture, color,
                 {{60, 0, 4.6f}, {60, 180, 5}, {skirt, Random(360), 5, 50}, {skirt, Random(360), 5.2f, 48}});
}

constexpr const char *kHealSound = "_heal_effect.wav", *kTeleportSound = "effect\\EF_Teleportation.wav";

}  // namespace

// ---- Healing

void ShowHeal(CVexEffect& fx) {
    // Follow the owner before launching, since the sparkles take the effect's position.
    FollowOwner(fx);
    PlaySoundAtEffect(fx, 0, kHealSound);
    if (IsAtFrame(fx, 0)) LaunchHealingColumn(fx, "effect\\ring_white.tga", kRingMossLight, 12);
    LaunchSparklesEvery(fx, 6, 50, {});
}

void ShowStrongHeal(CVexEffect& fx) {
    FollowOwner(fx);
    PlaySoundAtEffect(fx, 0, kHealSound);
    if (IsAtFrame(fx, 0)) LaunchHealingColumn(fx, "effect\\ring_white.tga", kRingMossLight, 18);
    // A second, higher and narrower column joins one frame later, with its own low outer bands.
    if (IsAtFrame(fx, 1))
        LaunchColumn(
            fx, "effect\\alpha_down.tga", kRingMossLight,
            {{90, 0, 4.2f}, {90, 90, 4.3f}, {10, Random(360), 5.3f, 46}, {10, Random(360), 5.4f, 44}});
    LaunchSparklesEvery(fx, 6, 50, {.rise = 0.6f, .mostRise = 1});
    // Adds bigger sparkles in frames 2, 11, 20, 29, 38 and 47. None of these is a multiple of 3,
    // so they never share a frame with the sparkles that come every 6 ticks.
    if (fx.GetFrame() <= 50 && fx.GetFrame() % 9 == 2)
        LaunchRisingSparkles(fx, {.size = 2.4f, .mostSize = 3.3f});
}

void ShowRefresh(CVexEffect& fx) {
    FollowOwner(fx);
    PlaySoundAtEffect(fx, 0, "effect\\흡기.wav", -80);
    if (IsAtFrame(fx, 0)) LaunchHealingColumn(fx, "effect\\ring_blue.tga", kRingBlueLight, 18);
}

void ShowSoftHeal(CVexEffect& fx) {
    FollowOwner(fx);
    PlaySoundAtEffect(fx, 0, kHealSound);
    // Only two bands, without the leaning outer pair of the other heals.
    if (IsAtFrame(fx, 0))
        LaunchColumn(fx, "effect\\alpha_down.tga", kRingMossLight,
                     {{40, Random(360), 4.6f}, {40, Random(360), 4.8f}});
    // These sparkles rise more slowly than those of the strong heal and don't flash.
    LaunchSparklesEvery(fx, 6, 50, {.rise = 0.3f, .mostRise = 0.7f, .isFlashing = false});
}

void ShowShortHeal(CVexEffect& fx) {
    FollowOwner(fx);
    PlaySoundAtEffect(fx, 0, kHealSound);
    if (IsAtFrame(fx, 0)) {
        // Height and radius are drawn once and shared, so that the two bands fit closely, 0.2
        // apart. Only their start angles differ.
        const float height = static_cast<float>(Random(20) + 40);
        const float radius = 4.5f + 0.005f * static_cast<float>(Random(100));
        LaunchColumn(fx, "effect\\alpha_down.tga", kRingWhiteLight,
                     {{height, Random(360), radius}, {height, Random(360), radius + 0.2f}});
    }
    LaunchSparklesEvery(fx, 6, 25, {});
}

// ---- Teleportation

void ShowTeleportRings(CVexEffect& fx) {
    FollowOwner(fx);
    PlaySoundAtEffect(fx, 0, kTeleportSound);
    if (!IsAtFrame(fx, 0)) return;
    // From the inside outwards the bands get lower, from 180 down to 20, and lean a little more.
    LaunchColumn(fx, "effect\\ring_purple.tga", kRingBlueLight,
                 {{180, 270, 1.8f}, {70, 180, 2, 88}, {45, 90, 2.2f, 86}, {20, 0, 2.4f, 84}});
}

namespace {

// The update overwrites the band's height in every tick, so the height to swell to needs a field
// of its own.
struct SwellingBand : AnimatedBand {
    float fullHeight = 0;
};

// The column grows to its full height and sinks again within 90 ticks.
void UpdateSwellingColumn(CEffectPrim& prim) {
    constexpr int kLife = 90, kFades = 67;
    for (int number = 0; auto& band : prim.Parts<SwellingBand>()) {
        // Inner bands turn faster: 5 degrees per tick for the first, 2 for the fourth.
        Turn(band.startAngle, 5 - number);
        const int age = ++band.age;
        // Loses 1 per tick from age 68 to 90, then 10. A band that starts at 100 has 77 left at
        // age 90 and is gone at 98.
        if (age > kFades) band.alpha = std::max(band.alpha - (age > kLife ? 10 : 1), 0);
        // The sine makes the column full at age 45 and flat at 90. Without the limit at kLife the
        // sine would turn negative and the height with it.
        band.height = band.fullHeight * SinDeg(2 * std::min(age, kLife));
        // The waves are shifted by 90 degrees from band to band; those of the two outer bands run
        // three times as fast, since 3 * (age + 30 * number) equals 3 * age + 90 * number.
        SetWaveHeights(band, (number < 2 ? age + 90 * number : 3 * (age + 30 * number)) % 360, 0.3f);
        ++number;
    }
}

constexpr PrimType kSwellingColumn{UpdateSwellingColumn, DrawBands<SwellingBand>, true};

}  // namespace

void ShowTeleportColumn(CVexEffect& fx) {
    FollowOwner(fx);
    PlaySoundAtEffect(fx, 0, kTeleportSound);
    if (!IsAtFrame(fx, 0)) return;
    CEffectPrim& ring = LaunchBands<SwellingBand>(
        fx, kSwellingColumn, "effect\\Magic_Violet.tga", kRingBlueLight,
        {{100, 180, 1.5f, 90, 100}, {70, 270, 3, 89, 80}, {40, 0, 4, 88, 60}, {15, 90, 5, 87, 40}});
    // Must run before the first update, which replaces the launched height.
    for (SwellingBand& band : ring.Parts<SwellingBand>()) band.fullHeight = band.height;
}

// ---- Glass

void ShowGlassWall(CVexEffect& fx) {
    FollowOwner(fx);
    PlaySoundAtEffect(fx, 0, "effect\\EF_GlassWall.wav");
    if (IsAtFrame(fx, 0))
        LaunchColumn(fx, "effect\\alpha_down.tga", kRingPinkLight,
                     {{34, Random(360), 3.6f}, {37, Random(360), 3.3f}, {40, Random(360), 3}});
    // Steps the effect's own animation in every frame, so it must stay outside the frame check.
    fx.StepStrDefault();
}

// Builds the wall in three steps, each a column of three bands that get higher towards the inside.
// The low wall leaves out the last step and has a lower second one.
void ShowGrowingGlassWall(CVexEffect& fx, bool isLow) {
    struct Step {
        int frame;
        float height;
        float radius;
        // Upright unless a step says otherwise; only the first step leans.
        int tilt = 90;
    };
    constexpr Step kSteps[] = {{0, 13, 3, 25}, {30, 34, 3}, {60, 74, 0.7f}};
    FollowOwner(fx);
    PlaySoundAtEffect(fx, 30, "effect\\EF_GlassWall.wav");
    for (const Step& step : kSteps) {
        if (!IsAtFrame(fx, step.frame) || (isLow && step.frame == 60)) continue;
        // In frame 30 the heights are 34, 37 and 40, or 24, 27 and 30 for the low wall. In frame 0
        // they differ by just 1.
        const float rises = step.frame == 0 ? 1 : 3, height = isLow && step.frame == 30 ? 24 : step.height;
        LaunchColumn(fx, "effect\\alpha_down.tga", kRingGrassLight,
                     {{height, Random(360), step.radius + 0.6f, step.tilt},
                      {height + rises, Random(360), step.radius + 0.3f, step.tilt},
                      {height + 2 * rises, Random(360), step.radius, step.tilt}});
    }
}

// Has the same heights and radii as the step of ShowGrowingGlassWall in frame 60, so keep the two
// alike if they should match.
void ShowTripleHalo(CVexEffect& fx, const char* texture) {
    FollowOwner(fx);
    if (!IsAtFrame(fx, 0)) return;
    LaunchColumn(fx, texture, kRingGrassLight,
                 {{74, Random(360), 1.3f}, {77, Random(360), 1}, {80, Random(360), 0.7f}});
}
