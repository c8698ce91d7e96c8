#include "effect/flat_disc.h"
#include "effect/moving_sprite.h"
#include "effect/sprites/sprites.h"
#include "render/math3d.h"

namespace {

constexpr const char* kSpark = "이팩트\\particle1";

}  // namespace

// ---- Rising from the ground

void RisingMote(CVexEffect& fx, const MoteLook& look) {
    CEffectPrim& mote = Launch(fx, kMovingSprite);
    mote.m_duration = 40;
    mote.m_dirMatrix.MakeRotateY(DegToRad(Random(360)));
    mote.StartAlong({0, 0, static_cast<float>(2 + Random(6))});
    mote.m_dirMatrix.MakeRotateX(DegToRad(90));
    mote.m_speed = RandomPercent(30, look.speeds);
    mote.m_accel = SlowToHalf(mote.m_speed, mote.m_duration);
    mote.m_size = RandomPercent(look.least, look.sizes) * look.scale;
    mote.m_spinSpeed = 3;
    mote.FadeIn(10);
    mote.FadeOut(mote.m_duration / 5);
    mote.SetSprite(look.sprite);
}

void SmallMotes(CVexEffect& fx) {
    if (!IsEvery(fx, 5)) return;
    CEffectPrim& mote = Launch(fx, kMovingSprite);
    mote.m_duration = 10;
    mote.m_dirMatrix.MakeRotateX(DegToRad(90));
    mote.m_speed = static_cast<float>(20 + Random(20)) / 80;
    mote.m_accel = SlowToHalf(mote.m_speed, mote.m_duration);
    mote.m_size = 0.8f;
    mote.m_spinSpeed = 3;
    mote.m_alpha = 70;
    mote.m_alphaSpeed = mote.m_alphaMax / 10;
    mote.FadeOut(2);
    mote.SetSprite("이팩트\\particle3");
}

void DriftingSpark(CVexEffect& fx) {
    if (!IsAt(fx, 0)) return;
    constexpr int kTicks = 140;
    fx.SetDuration(kTicks);
    CEffectPrim& spark = Launch(fx, kMovingSprite);
    spark.m_duration = kTicks;
    spark.m_flags = kSpriteTurnsWidely;
    spark.m_flags |= kSpriteFades;
    spark.m_speed = RandomPercent(15, 35);
    spark.m_yaw = static_cast<float>(Random(360));
    spark.m_pitch = static_cast<float>(Random(360));
    spark.TurnYX();
    spark.StartAlong({0, 0, static_cast<float>(2 + Random(13))});
    spark.m_offset.y -= 10;
    spark.m_interval = 5 + Random(25);
    spark.m_size = RandomPercent(30, 70);
    spark.m_alpha = 0;
    spark.m_alphaMax = 80;
    spark.m_alphaSpeed = spark.m_alphaMax / 1.5f;
    spark.m_useAlphaKeys = true;
    spark.m_keyFrames = {40, 100};
    spark.m_keyValues = {120, 0};
    spark.m_keyValues2 = {200, 80};
    spark.SetSprite(kSpark);
}

// ---- Circling

namespace {

struct Circling {
    int duration;
    float dist, distSpeed, lift, liftAccel;
    float yaw = 2, yawSpeed = 0, yawAccel = 0;
    float y = 0, size = 1.2f;
};
CEffectPrim& LaunchCircling(CVexEffect& fx, const Circling& way) {
    CEffectPrim& spark = Launch(fx, kCirclingSprite);
    spark.m_duration = way.duration;
    spark.m_dist = way.dist;
    spark.m_distSpeed = way.distSpeed;
    spark.m_lift = way.lift;
    spark.m_liftAccel = way.liftAccel;
    spark.m_yaw = way.yaw;
    spark.m_yawSpeed = way.yawSpeed;
    spark.m_yawAccel = way.yawAccel;
    spark.m_size = way.size;
    spark.m_dirMatrix.MakeRotateY(DegToRad(static_cast<int>(way.yaw)));
    spark.StartAlong({0, way.y, way.dist});
    spark.SetSprite(kSpark);
    return spark;
}

float AnyYaw() { return static_cast<float>(Random(360)); }

constexpr float kOverHead = -30;

}  // namespace

void SparkFountain(CVexEffect& fx) {
    if (!IsEvery(fx, 130)) return;
    fx.SetDuration(200);
    LaunchCircling(fx, {300, 0.1f, 0.2f, 0.1f, 0.005f, 2, 15, -0.01f, kOverHead});
}

void SpiralSparks(CVexEffect& fx) {
    FollowOwner(fx);
    if (!IsEvery(fx, 10)) return;
    fx.SetDuration(500 - fx.GetFrame());  // both meet half way
    CEffectPrim& spark = LaunchCircling(fx, {300, 0.1f, 0.15f, 0.15f, 0, 2, 8, -0.01f, kOverHead});
    spark.m_useRadiusKeys = true;  // the spiral closes again
    spark.m_keyFrames = {95};
    spark.m_keyValues = {-0.15f};
    spark.m_keyValues2 = {0};
}

void RemoveTrap(CVexEffect& fx) {
    constexpr int kSparks = 12;
    EffectSound(fx, 0, "effect\\hunter_removetrap.wav");
    if (!IsAt(fx, 0) && !IsAt(fx, 7)) return;
    for (int i = 0; i < kSparks; ++i) {
        const float fall = 0.08f + static_cast<float>(Random(10)) / 1000;
        LaunchCircling(fx, {.duration = 50,
                            .dist = 0,
                            .distSpeed = 0.2f,
                            .lift = -2,
                            .liftAccel = fall,
                            .yaw = AnyYaw(),
                            .size = 0.8f})
            .FadeOut(15);
    }
}

void Aspersio(CVexEffect& fx) {
    EffectSound(fx, 70, "effect\\priest_aspersio.wav");
    if (IsEvery(fx, 5) && IsWithin(fx, 65, 135)) {
        fx.SetDuration(400);
        LaunchCircling(fx, {.duration = 40,
                            .dist = 1.5f,
                            .distSpeed = 0,
                            .lift = 0.19f,
                            .liftAccel = 0.01f,
                            .yaw = AnyYaw(),
                            .y = kOverHead})
            .FadeOut(10);
    }
    fx.StepStrDefault();
}

// ---- A circle on the ground that sparks rise from

namespace {

CEffectPrim& LaunchFloorDisc(CVexEffect& fx, int ticks, float radius, const char* texture) {
    CEffectPrim& disc = Launch(fx, kFlatDisc);
    disc.m_duration = ticks;
    disc.m_pitch = 90;
    disc.m_offset.y = -1;
    disc.m_dist = radius;
    disc.SetTexture(texture);
    return disc;
}

void CircleFloor(CVexEffect& fx) {
    CEffectPrim& floor = LaunchFloorDisc(fx, 158, 15, "effect\\alpha_down.tga");
    floor.m_flags = kDiscIsFull;
    floor.m_alphaMax = 128;
    floor.FadeIn(10);
    floor.FadeOut(10);
    floor.InitParticles();
}

void ClosingRing(CVexEffect& fx) {
    CEffectPrim& ring = LaunchFloorDisc(fx, 80, 14, "effect\\ring_blue.tga");
    ring.m_baseRadius = 4;
    ring.m_dirMatrix.MakeRotateX(DegToRad(90));
    ring.m_distSpeed = -0.15f;
    ring.m_alpha = 5;
    ring.m_alphaMax = 200;
    ring.m_alphaSpeed = 10;
    ring.FadeOut(ring.m_duration / 5);
    ring.InitParticles();
}

}  // namespace

void SparkCircle(CVexEffect& fx) {
    constexpr int kRound = 145, kLastRing = 112;
    if (IsAt(fx, kRound)) fx.Rewind();
    if (IsAt(fx, 0)) CircleFloor(fx);
    if (IsEvery(fx, 28) && fx.GetFrame() <= kLastRing) ClosingRing(fx);
    if (!IsEvery(fx, 10)) return;
    constexpr float kLift = -0.2f;
    constexpr int kTicks = 130;
    LaunchCircling(fx, {.duration = kTicks,
                        .dist = 5 + 0.75f * RandomPercent(0, 200),
                        .distSpeed = 0.0005f,
                        .lift = kLift,
                        .liftAccel = kLift / kTicks / -1.5f,
                        .yaw = AnyYaw(),
                        .yawSpeed = 2,
                        .size = 0.7f + static_cast<float>(Random(10)) / 10})
        .FadeOut(kTicks / 3);
}

// ---- Three that come in an arch from where the effect aims

namespace {

struct Arch {
    Vec3 start;    // from the effect
    float length;  // half the way
    Vec3 toward;   // a place
    float size;
    RgbColor color;
};
void LaunchArch(CVexEffect& fx, const Arch& arch, int angle) {
    constexpr int kTicks = 60;
    CEffectPrim& spark = Launch(fx, kSpirallingSprite);
    spark.m_duration = kTicks;
    spark.m_offset = arch.start;
    spark.m_dist = arch.length;
    SpiralTowards(spark, arch.toward, 2, angle);
    spark.m_speed = arch.length / kTicks * 2;
    spark.SetColor(arch.color);
    spark.m_size = arch.size;
    spark.m_particleCount = 7;
    spark.m_pos += arch.start;  // where the trail begins
    spark.SetSprite(kSpark);
}

constexpr int kArches[] = {-90, 0, 90};
constexpr float kBreast = -10;
int Pale() { return 160 + Random(81); }

}  // namespace

void SparkArchesFromTarget(CVexEffect& fx) {
    if (!IsAt(fx, 0)) return;
    const Vec3 way = fx.GetTarget() - fx.m_pos, start{way.x, kBreast, way.z};
    for (int angle : kArches) {
        const float length = Vec3{way.x, 0, way.z}.Length() / 2;
        LaunchArch(fx,
                   {start,
                    length,
                    fx.m_pos - way,
                    1.5f + 0.1f * static_cast<float>(Random(6)),
                    {Pale(), Pale(), 255}},
                   angle);
    }
}

void SparkArchesAround(CVexEffect& fx) {
    if (fx.GetFrame() > 4) return;
    const auto aside = [] { return static_cast<float>(Random(7) - 3); };
    for (int angle : kArches)
        LaunchArch(fx,
                   {{0, kBreast, 0},
                    0,
                    fx.m_pos + Vec3{aside(), 0, aside()},
                    1 + 0.1f * static_cast<float>(Random(6)),
                    {Pale(), 255, Pale()}},
                   angle);
}
