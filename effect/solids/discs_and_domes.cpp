// Rings that spread over the ground, and domes above them.
#include "effect/flat_disc.h"
#include "effect/light_panel.h"
#include "effect/moving_sprite.h"
#include "effect/solids/solid_types.h"
#include "effect/solids/solids.h"
#include "render/math3d.h"
#include "session/options.h"
#include "session/session.h"

namespace {

constexpr char kYellowRing[] = "effect\\ring_yellow.tga", kBlueRing[] = "effect\\ring_blue.tga";
constexpr char kBlast[] = "effect\\대폭발.tga";

// Flat on the ground; it spreads ever slower. `InitParticles` when it is ready.
CEffectPrim& LaunchSpreadingRing(CVexEffect& fx, const char* texture, int ticks, float speed, float width) {
    CEffectPrim& ring = Launch(fx, kFlatDisc);
    ring.m_duration = ticks;
    ring.m_pitch = 90;
    ring.m_distSpeed = speed;
    ring.m_distAccel = SlowToHalf(speed, ticks);
    ring.m_baseRadius = width;
    ring.SetTexture(texture);
    return ring;
}

struct Swell {
    int ticks;
    float speed;
    float alphaMax = 254;
    int appears = 15;
    int fades = 15;
};

void GroundRing(CVexEffect& fx, const char* texture, float width, const Swell& swell) {
    CEffectPrim& ring = LaunchSpreadingRing(fx, texture, swell.ticks, swell.speed, width);
    ring.m_renderFlags |= kRenderOverlay;
    ring.m_alphaMax = swell.alphaMax;
    ring.FadeIn(swell.appears);
    ring.FadeOut(swell.fades);
    ring.InitParticles();
}

void SwellingDome(CVexEffect& fx, const char* texture, const Swell& swell) {
    CEffectPrim& dome = Launch(fx, kDome);
    dome.m_duration = swell.ticks;
    dome.m_distSpeed = swell.speed;
    dome.m_distAccel = SlowToHalf(swell.speed, swell.ticks);
    dome.m_yawSpeed = 3;
    dome.m_alphaMax = swell.alphaMax;
    dome.FadeIn(swell.appears);
    dome.FadeOut(swell.fades);
    dome.SetTexture(texture);
}

}  // namespace

// ---- Rings

void PulsingRing(CVexEffect& fx) {
    if (!IsEvery(fx, 20)) return;
    CEffectPrim& ring = LaunchSpreadingRing(fx, kYellowRing, fx.GetDuration(), 1.25f, 10);
    ring.m_renderFlags |= kRenderOverlay;
    ring.m_dist = 2;
    ring.m_segStep = 22.5f;
    ring.m_alpha = 200;
    FadeOverLast(ring, 2);
    ring.InitParticles();

    const bool isWide = Random(200) >= 100;
    CEffectPrim& spark = Launch(fx, kCirclingSprite);
    spark.m_dist = isWide ? 1.7f : 1;
    spark.m_duration = 40;
    spark.m_yaw = static_cast<float>(Random(360));
    spark.m_yawSpeed = isWide ? 6 : 3;
    spark.m_lift = static_cast<float>(60 - Random(240)) / 100;
    spark.m_liftAccel = SlowToHalf(spark.m_lift, spark.m_duration);
    spark.TurnXY();
    spark.StartAlong({0, 0, spark.m_dist});
    spark.m_size = 0.2f;
    FadeOverLast(spark, 3);
    spark.SetSprite("이팩트\\particle1");
}

void RingWithPillars(CVexEffect& fx) {
    if (IsAt(fx, 0)) {
        CEffectPrim& disc = LaunchSpreadingRing(fx, kYellowRing, fx.GetDuration(), 0, 0);
        disc.m_flags |= kDiscIsFull;
        disc.m_dist = 7;
        disc.m_segStep = 22.5f;
        disc.m_alpha = 128;
        FadeOverLast(disc, 3);
        disc.InitParticles();

        CEffectPrim& cylinder = Launch(fx, kConeBand);
        cylinder.m_duration = fx.GetDuration();
        SetRadius(cylinder, 6);
        cylinder.m_heightSpeed = 2;
        cylinder.m_heightAccel = cylinder.m_heightSpeed / static_cast<float>(cylinder.m_duration) / -1.5f;
        cylinder.m_heightMax = 50;
        cylinder.m_alpha = 128;
        FadeOverLast(cylinder, 3);
        cylinder.SetTexture("effect\\alpha_down.tga");
    }
    if (!IsEvery(fx, g_session.m_options.isMinEffect ? 15 : 5)) return;
    CEffectPrim& pillar = LaunchPillar(fx, 50, 2, 5);
    pillar.m_speed = 2;
    pillar.m_width = 7;
    pillar.m_height = 0.25f;
    pillar.SetTexture("effect\\alpha_down.tga");
}

void PortalDisc(CVexEffect& fx) {
    if (!IsEvery(fx, 14)) return;
    CEffectPrim& disc = LaunchSpreadingRing(fx, kBlueRing, 30, 1, 8);
    disc.m_offset.y = -1;
    FadeOverLast(disc, 2);
    disc.InitParticles();
}

// ---- Blessing

namespace {

constexpr float kOverhead = -25;

void BlessingSign(CVexEffect& fx) {
    CEffectPrim& sign = Launch(fx, kMovingSprite);
    sign.m_duration = fx.GetDuration();
    sign.m_texFrameTicks = 2;
    sign.m_alpha = static_cast<float>(200 - 6 * fx.GetFrame());
    sign.m_offset.y = kOverhead;
    sign.SetSprite("이팩트\\축복");
}

void BlessingSparkle(CVexEffect& fx) {
    CEffectPrim& sparkle = Launch(fx, kMovingSprite);
    sparkle.m_duration = 80;
    sparkle.m_flags |= kSpriteFades;
    sparkle.m_dirMatrix.MakeRotateY(DegToRad(Random(360)));
    sparkle.StartAlong({0, kOverhead, static_cast<float>(2 + Random(7))});
    sparkle.m_dirMatrix.MakeRotateX(DegToRad(-90));
    sparkle.m_speed = RandomPercent(20, 20);
    sparkle.m_accel = SlowToHalf(sparkle.m_speed, sparkle.m_duration);
    sparkle.FadeIn(10);
    sparkle.m_size = 0.5f;
    FadeOverLast(sparkle, 5);
    sparkle.SetSprite("이팩트\\particle6");
}

}  // namespace

void Blessing(CVexEffect& fx) {
    FollowOwner(fx);
    if (IsAt(fx, 0)) {
        EffectSound(fx, 0, "effect\\EF_Blessing.wav");
        CEffectPrim& disc = LaunchSpreadingRing(fx, "effect\\alpha_down.tga", fx.GetDuration(), 0, 0);
        disc.m_flags |= kDiscIsFull;
        disc.m_renderFlags |= kRenderOverlay;
        disc.m_dist = 10;
        disc.SetColor({32, 176, 232});
        disc.m_alphaMax = 100;
        disc.FadeIn(30);
        disc.FadeOut(30);
        disc.InitParticles();
    }
    if (fx.GetFrame() < 10 && IsEvery(fx, 3)) BlessingSign(fx);
    if (IsAt(fx, 10)) BlessingSparkle(fx);
}

// ---- Domes

void BlastDome(CVexEffect& fx) {
    if (!IsAt(fx, 0)) return;
    CEffectPrim& dome = Launch(fx, kDome);
    dome.m_duration = fx.GetDuration();
    dome.m_dist = 13.5f;
    dome.m_offset.y = -10;
    dome.m_yaw = 2;
    dome.m_alpha = 100;
    dome.SetTexture(kBlast);
}

void MagnumBreakRing(CVexEffect& fx) {
    if (!IsAt(fx, 0)) return;
    EffectSound(fx, 0, "effect\\EF_MagnumBreak.wav");
    GroundRing(fx, kYellowRing, 12, {fx.GetDuration(), 1.75f});
    SwellingDome(fx, kBlast, {fx.GetDuration(), 1.15f});
    GroundRing(fx, kYellowRing, 12, {30, 1.75f});
}

void MagnumBreakStroke(CVexEffect& fx) {
    EffectSound(fx, fx.GetFrame(), "effect\\EF_MagnumBreak.wav");
    GroundRing(fx, kYellowRing, 5, {20, 1.75f, 180});
    SwellingDome(fx, kBlast, {20, 1.35f, 240, 7});
}

void WaterBurst(CVexEffect& fx) {
    if (!IsAt(fx, 0)) return;
    PlainSound(fx, 0, "effect\\wizard_waterball_chulung.wav");
    GroundRing(fx, kBlueRing, 12, {30, 1.75f, 254, 15, 20});
    SwellingDome(fx, kIce, {30, 1.15f, 254, 15, 20});
    GroundRing(fx, kBlueRing, 12, {20, 1.75f, 254, 15, 10});
}
