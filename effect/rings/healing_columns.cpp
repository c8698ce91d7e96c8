// Columns of light around somebody who is healed or carried away, with sparkles that rise.
#include "effect/rings/ring_types.h"
#include "effect/rings/rings.h"

namespace {

void Sparkles(CVexEffect& fx, const SparkleLook& look) {
    LaunchSparkles(fx, {"effect\\pok1.tga", "effect\\pok3.tga"}, fx.m_pos, look);
}

// Every so many ticks from then on, but not in the first one.
void SparklesEvery(CVexEffect& fx, int ticks, int last, const SparkleLook& look) {
    if (IsEvery(fx, ticks) && IsWithin(fx, 1, last)) Sparkles(fx, look);
}

void Surround(CVexEffect& fx, const char* texture, RingPreset color, float skirt) {
    LaunchColumn(fx, texture, color,
                 {{60, 0, 4.6f}, {60, 180, 5}, {skirt, Random(360), 5, 50}, {skirt, Random(360), 5.2f, 48}});
}

constexpr const char *kHeals = "_heal_effect.wav", *kTeleports = "effect\\EF_Teleportation.wav";

}  // namespace

// ---- Healing

void Heal(CVexEffect& fx) {
    FollowOwner(fx);
    EffectSound(fx, 0, kHeals);
    if (IsAt(fx, 0)) Surround(fx, "effect\\ring_white.tga", kRingMossLight, 12);
    SparklesEvery(fx, 6, 50, {});
}

void HealWell(CVexEffect& fx) {
    FollowOwner(fx);
    EffectSound(fx, 0, kHeals);
    if (IsAt(fx, 0)) Surround(fx, "effect\\ring_white.tga", kRingMossLight, 18);
    if (IsAt(fx, 1))
        LaunchColumn(
            fx, "effect\\alpha_down.tga", kRingMossLight,
            {{90, 0, 4.2f}, {90, 90, 4.3f}, {10, Random(360), 5.3f, 46}, {10, Random(360), 5.4f, 44}});
    SparklesEvery(fx, 6, 50, {.rise = 0.6f, .mostRise = 1});
    if (fx.GetFrame() <= 50 && fx.GetFrame() % 9 == 2) Sparkles(fx, {.size = 2.4f, .mostSize = 3.3f});
}

void Refresh(CVexEffect& fx) {
    FollowOwner(fx);
    EffectSound(fx, 0, "effect\\흡기.wav", -80);
    if (IsAt(fx, 0)) Surround(fx, "effect\\ring_blue.tga", kRingBlueLight, 18);
}

void HealSoftly(CVexEffect& fx) {
    FollowOwner(fx);
    EffectSound(fx, 0, kHeals);
    if (IsAt(fx, 0))
        LaunchColumn(fx, "effect\\alpha_down.tga", kRingMossLight,
                     {{40, Random(360), 4.6f}, {40, Random(360), 4.8f}});
    SparklesEvery(fx, 6, 50, {.rise = 0.3f, .mostRise = 0.7f, .isFlashing = false});
}

void HealShortly(CVexEffect& fx) {
    FollowOwner(fx);
    EffectSound(fx, 0, kHeals);
    if (IsAt(fx, 0)) {
        const float height = static_cast<float>(Random(20) + 40);
        const float radius = 4.5f + 0.005f * static_cast<float>(Random(100));
        LaunchColumn(fx, "effect\\alpha_down.tga", kRingWhiteLight,
                     {{height, Random(360), radius}, {height, Random(360), radius + 0.2f}});
    }
    SparklesEvery(fx, 6, 25, {});
}

// ---- Teleportation

void TeleportRings(CVexEffect& fx) {
    FollowOwner(fx);
    EffectSound(fx, 0, kTeleports);
    if (!IsAt(fx, 0)) return;
    LaunchColumn(fx, "effect\\ring_purple.tga", kRingBlueLight,
                 {{180, 270, 1.8f}, {70, 180, 2, 88}, {45, 90, 2.2f, 86}, {20, 0, 2.4f, 84}});
}

namespace {

struct SwellingBand : LiveBand {
    float fullHeight = 0;
};

// Swells to its full height and sinks again in 90 ticks.
void UpdateSwellingColumn(CEffectPrim& prim) {
    constexpr int kLife = 90, kFades = 67;
    for (int number = 0; auto& band : prim.Parts<SwellingBand>()) {
        Turn(band.startAngle, 5 - number);
        const int age = ++band.age;
        if (age > kFades) band.alpha = std::max(band.alpha - (age > kLife ? 10 : 1), 0);
        band.height = band.fullHeight * SinDeg(2 * std::min(age, kLife));
        RippleBand(band, (number < 2 ? age + 90 * number : 3 * (age + 30 * number)) % 360, 0.3f);
        ++number;
    }
}

constexpr PrimType kSwellingColumn{UpdateSwellingColumn, DrawBands<SwellingBand>, true};

}  // namespace

void TeleportColumn(CVexEffect& fx) {
    FollowOwner(fx);
    EffectSound(fx, 0, kTeleports);
    if (!IsAt(fx, 0)) return;
    CEffectPrim& ring = LaunchBands<SwellingBand>(
        fx, kSwellingColumn, "effect\\Magic_Violet.tga", kRingBlueLight,
        {{100, 180, 1.5f, 90, 100}, {70, 270, 3, 89, 80}, {40, 0, 4, 88, 60}, {15, 90, 5, 87, 40}});
    for (SwellingBand& band : ring.Parts<SwellingBand>()) band.fullHeight = band.height;
}

// ---- Glass

void GlassWall(CVexEffect& fx) {
    FollowOwner(fx);
    EffectSound(fx, 0, "effect\\EF_GlassWall.wav");
    if (IsAt(fx, 0))
        LaunchColumn(fx, "effect\\alpha_down.tga", kRingPinkLight,
                     {{34, Random(360), 3.6f}, {37, Random(360), 3.3f}, {40, Random(360), 3}});
    fx.StepStrDefault();
}

void GrowingGlassWall(CVexEffect& fx, bool isLow) {
    struct Step {
        int frame;
        float height;
        float radius;
        int tilt = 90;
    };
    constexpr Step kSteps[] = {{0, 13, 3, 25}, {30, 34, 3}, {60, 74, 0.7f}};
    FollowOwner(fx);
    EffectSound(fx, 30, "effect\\EF_GlassWall.wav");
    for (const Step& step : kSteps) {
        if (!IsAt(fx, step.frame) || (isLow && step.frame == 60)) continue;
        const float rises = step.frame == 0 ? 1 : 3, height = isLow && step.frame == 30 ? 24 : step.height;
        LaunchColumn(fx, "effect\\alpha_down.tga", kRingGrassLight,
                     {{height, Random(360), step.radius + 0.6f, step.tilt},
                      {height + rises, Random(360), step.radius + 0.3f, step.tilt},
                      {height + 2 * rises, Random(360), step.radius, step.tilt}});
    }
}

void TripleHalo(CVexEffect& fx, const char* texture) {
    FollowOwner(fx);
    if (!IsAt(fx, 0)) return;
    LaunchColumn(fx, texture, kRingGrassLight,
                 {{74, Random(360), 1.3f}, {77, Random(360), 1}, {80, Random(360), 0.7f}});
}
