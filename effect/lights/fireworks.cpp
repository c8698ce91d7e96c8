// Fireworks above the player's character, even if the effect has another owner.
#include <algorithm>

#include "effect/lights/glints.h"
#include "effect/lights/lights.h"

namespace {

constexpr int kRiseTicks = 155, kCycleTicks = 2000;

struct Spark : Glint {
    int age = 0;  // In ticks. Negative: the spark hasn't started yet.
    Vec3 tail;    // The position of a paler copy that follows the spark.
    int heading = 0, elevation = 0;
    float speed = 0;
    int twinklesAt = 0;
};

// Sets up a flight that starts 15 units beside the element. Elevation, colour and twinkle time
// aren't renewed, so a spark keeps them in later rounds.
void PlaceSpark(const CEffectPrim& prim, Spark& spark) {
    constexpr float kAside = 15;
    spark.place = prim.m_pos - Vec3{kAside, 0, 0};
    spark.heading = Random(360);
    spark.speed = RandomBetween(0.4f, 0.8f);
}

// Returns an index into the textures that `ShowFireworks` sets. With `twinklesAt` 180, ages 195
// and 199 give 1, age 197 gives 2, and other ages give 0. The phase comes from the age itself, so
// this pattern relies on `twinklesAt` being a multiple of 20.
int GetTwinkleTexture(const Spark& spark) {
    constexpr int kTwinkles = 20;
    const int tick = spark.age - spark.twinklesAt, phase = spark.age % kTwinkles;
    if (tick < 0 || tick > kTwinkles) return 0;
    return phase == 15 || phase == 19 ? 1 : phase == 17 ? 2 : 0;
}

void UpdateFireworks(CEffectPrim& prim) {
    constexpr float kSlower = 0.98f, kFalls = 0.02f, kClimbs = 0.25f;
    for (Spark& spark : prim.Parts<Spark>()) {
        if (!AdvanceAge(spark.age)) continue;
        if (spark.age % 3 == 0) spark.tail = spark.place;
        Turn(spark.angle, 5);
        if (spark.age <= kRiseTicks) {
            spark.place.y -= kClimbs;
            // Until this tick alpha is 0 and `AddGlint` skips the spark, so the climb of about 39
            // units is invisible.
            if (spark.age == kRiseTicks) spark.alpha = 250;
        } else {
            // Alpha drops by 1 or 2 per tick, so a spark is gone 125 to 250 ticks after the burst,
            // long before its round ends.
            spark.alpha = std::max(spark.alpha - 1 - Random(2), 0);
            spark.place += GetPointOnSphere(spark.heading, spark.elevation, spark.speed) + Vec3{0, kFalls, 0};
            // The shrinking steps add up to at most 50 times the first speed, which is 20 to 40
            // units.
            spark.speed *= kSlower;
        }
        if (spark.age > kCycleTicks) {
            spark.age = 0;
            PlaceSpark(prim, spark);
        }
    }
}

void DrawFireworks(CEffectPrim& prim, const Matrix& view) {
    constexpr float kTailSize = 1.5f;
    for (const Spark& spark : prim.Parts<Spark>()) {
        // The copy keeps the changes below out of the state. The tail inherits them: an alpha of
        // 200 becomes 50 for a twinkling spark and 25 for its tail.
        Glint glint = spark;
        glint.texture = GetTwinkleTexture(spark);
        if (glint.texture != 0) {
            glint.alpha /= 4;
            glint.color = {};
        }
        AddGlint(prim, glint, view);
        glint.place = spark.tail;
        glint.size = kTailSize;
        glint.alpha /= 2;
        AddGlint(prim, glint, view);
    }
}

constexpr PrimType kFireworks{UpdateFireworks, DrawFireworks, true};

}  // namespace

void ShowFireworks(CVexEffect& fx) {
    constexpr RgbColor kColors[] = {
        {70, 70, 255}, {255, 70, 70}, {70, 255, 70}, {255, 255, 90}, {255, 70, 255}};
    // Each spark starts after `kFirst` ticks, or up to `kSpread` later.
    constexpr int kFirst = 300, kSpread = 50;
    FollowPlayer(fx);
    if (!IsAtFrame(fx, 0)) return;
    CEffectPrim& sparks = LaunchGlowingPrim(fx, kFireworks);
    sparks.SetTextures({"effect\\pok1.tga", "effect\\pok3.tga", "effect\\pok2.tga"});
    for (Spark& spark : sparks.Parts<Spark>()) {
        PlaceSpark(sparks, spark);
        spark.tail = spark.place;
        // Flying sparks stay where they are in the world even if the element moves.
        spark.isAbsolute = true;
        spark.size = 2;
        spark.age = -kFirst - Random(kSpread);
        spark.angle = Random(360);
        spark.elevation = Random(360);
        spark.color = kColors[Random(5)];
        spark.twinklesAt = 160 + 20 * Random(4);
    }
}

void PlayFireworkSound(CVexEffect& fx) {
    // The sound plays in frames 300, 2302, 4304 and so on.
    constexpr int kFirst = 300, kRoundTicks = kCycleTicks + 2;
    const int frame = fx.GetFrame();
    if (frame >= kFirst && (frame - kFirst) % kRoundTicks == 0)
        PlaySoundAtListener(fx, frame, "effect\\폭죽.wav");
}
