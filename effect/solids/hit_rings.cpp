// Rings that burst from a body at each blow, away from where it looks, with sparks.
#include "effect/flat_disc.h"
#include "effect/light_panel.h"
#include "effect/moving_sprite.h"
#include "effect/solids/solid_types.h"
#include "effect/solids/solids.h"
#include "render/math3d.h"
#include "session/options.h"
#include "session/session.h"
#include "world/space/directions.h"

namespace {

constexpr float kChest = -10;

int YawOf(const CVexEffect& fx) { return static_cast<int>(FacingToYaw(fx.m_owner->m_rotation)); }

// ---- Rings

// It flies along its axis and slows down.
CEffectPrim& LaunchUprightRing(CVexEffect& fx, const char* texture, int ticks, int yaw, float speed = 0.7f) {
    CEffectPrim& ring = Launch(fx, kConeBand);
    ring.m_duration = ticks;
    ring.m_yaw = static_cast<float>(yaw);
    ring.m_pitch = -90;
    ring.TurnXY();
    ring.m_offset.y = kChest;
    ring.m_speed = speed;
    ring.m_accel = SlowToHalf(speed, ticks);
    ring.m_height = 3.5f;
    FadeOverLast(ring, 2);
    ring.SetTexture(texture);
    return ring;
}

void BlueHitRing(CVexEffect& fx) {
    CEffectPrim& ring = LaunchUprightRing(fx, "effect\\ring_blue.tga", 10, YawOf(fx));
    ring.m_topRadius = 10;
    ring.m_baseRadius = 5;
}

struct LensRingLook {
    float topRadius, baseRadius, heightSpeed, heightAccel;
};
void LaunchLensRing(CVexEffect& fx, int yaw, const LensRingLook& look) {
    CEffectPrim& ring = LaunchUprightRing(fx, "effect\\lens2.tga", 15, yaw);
    ring.m_topRadius = look.topRadius;
    ring.m_baseRadius = look.baseRadius;
    ring.m_height = 0;
    ring.m_heightSpeed = look.heightSpeed;
    ring.m_heightAccel = look.heightAccel;
    FadeOverLast(ring, 3);
}

// ---- Sparks

struct Spray {
    int count = 2;
    bool isBehind = false;  // thrown up, and it falls
    int slowest = 60, range = 90;
    bool isShrinking = false;
    RgbColor color{};
};

void LaunchSpark(CVexEffect& fx, const Spray& spray) {
    CEffectPrim& spark = Launch(fx, spray.isBehind ? kBouncingSprite : kMovingSprite);
    spark.m_yaw = static_cast<float>(YawOf(fx) + Random(80) + (spray.isBehind ? 140 : -40));
    spark.m_pitch = static_cast<float>(Random(100) - 50);
    spark.TurnYX();
    spark.StartAlong({0, 0, static_cast<float>(4 + Random(4))});
    spark.m_offset.y += kChest;
    spark.m_duration = 6 + Random(24);
    spark.m_speed = RandomPercent(spray.slowest, spray.range);
    spark.m_accel = SlowToHalf(spark.m_speed, spark.m_duration);
    if (spray.isBehind) {
        spark.m_dirMatrix.MakeRotateY(DegToRad(static_cast<int>(spark.m_yaw)));
        spark.m_lift = static_cast<float>(30 + Random(90)) / -100;
        spark.m_liftAccel = -2 * spark.m_lift / static_cast<float>(spark.m_duration);
    }
    spark.m_size = RandomPercent(60, 100);
    if (spray.isShrinking) spark.m_sizeSpeed = -spark.m_size / static_cast<float>(spark.m_duration);
    spark.SetColor(spray.color);
    spark.m_fadeStart = 0;
    spark.m_particleCount = 3;
    spark.SetSprite("이팩트\\particle1");
}

void LaunchSpray(CVexEffect& fx, const Spray& spray) {
    for (int i = 0; i < spray.count; ++i) LaunchSpark(fx, spray);
}

}  // namespace

// ---- Blows

void HitRing(CVexEffect& fx) {
    if (!IsAt(fx, 0)) return;
    BlueHitRing(fx);
    if (g_session.m_options.isMinEffect) return;
    LaunchSpray(fx, {});
    LaunchSpray(fx, {.isBehind = true});
}

void TwoLensRings(CVexEffect& fx) {
    if (!IsAt(fx, 0)) return;
    EffectSound(fx, 0, "effect\\EF_hit3.wav");
    LaunchLensRing(fx, YawOf(fx), {1.5f, 1.5f, 0.5f, 0.2f});
    LaunchLensRing(fx, 0, {4, 1.5f, 0.25f, 0.2f});
    LaunchSpray(fx, {.count = 8, .slowest = 80, .range = 120, .isShrinking = true});
}

void LensRing(CVexEffect& fx) {
    if (!IsAt(fx, 0)) return;
    EffectSound(fx, 0, "effect\\EF_hit4.wav");
    LaunchLensRing(fx, YawOf(fx), {4, 0.5f, 0.25f, 0.15f});
    LaunchSpray(fx, {.count = 5, .isShrinking = true});
}

void DarkHitRing(CVexEffect& fx) {
    constexpr RgbColor kDark{20, 20, 20};
    if (!IsAt(fx, 0)) return;
    BlueHitRing(fx);
    LaunchSpray(fx, {.color = kDark});
    LaunchSpray(fx, {.isBehind = true, .color = kDark});
}

void YellowHitRing(CVexEffect& fx) {
    if (!IsAt(fx, 0)) return;
    CEffectPrim& ring = LaunchUprightRing(fx, "effect\\ring_yellow.tga", 15, YawOf(fx));
    ring.m_topRadius = 11;
    ring.m_baseRadius = 6;
    ring.m_height = 2.5f;
}

void HitPulse(CVexEffect& fx) {
    const int frame = fx.GetFrame();
    if (frame != 0 && frame != 5) return;
    CEffectPrim& band = Launch(fx, kConeBand);
    band.m_duration = 20 - frame;
    band.m_yaw = static_cast<float>(YawOf(fx) + 20 * frame);
    band.m_topRadius = 8;
    band.m_baseRadius = 3;
    band.m_topRadiusSpeed = band.m_baseRadiusSpeed = 0.5f;
    band.m_topRadiusAccel = band.m_baseRadiusAccel = -0.03f;
    band.m_height = 3.5f;
    band.m_alpha = static_cast<float>(240 - 7 * frame);
    FadeOverLast(band, 2);
    band.SetTexture("effect\\ring_blue.tga");
    if (frame != 0) return;

    CEffectPrim& ring = Launch(fx, kFlatDisc);
    ring.m_duration = 50;
    ring.m_renderFlags |= kRenderOverlay;
    ring.m_pitch = 90;
    ring.m_dist = 8;
    ring.m_distSpeed = 0.7f;
    ring.m_distAccel = -0.7f / 30;
    ring.m_baseRadius = 5;
    ring.m_altFrame = 20;
    ring.m_altSpeed = 0.08f;
    ring.m_altAccel = 0;
    ring.m_alpha = 45;
    ring.FadeOut(15);
    ring.SetTexture("effect\\ring_yellow.tga");
    ring.InitParticles();
}

// ---- Slashes

namespace {

// A small ring before the body, now here, now there.
CEffectPrim& LaunchSlash(CVexEffect& fx, const char* texture, int yaw, const Vec3& start, int sideStep) {
    CEffectPrim& slash = LaunchUprightRing(fx, texture, 12, yaw, 0.4f);
    slash.m_disp.Transform(start, slash.m_dirMatrix);
    slash.m_offset = {static_cast<float>((Random(10) + 1) / sideStep),
                      static_cast<float>((Random(20) + 1) / 2), 0};
    return slash;
}

void LaunchDivingLight(CVexEffect& fx) {
    constexpr float kFar = 15, kAround = 3.5f;
    CEffectPrim& light = Launch(fx, kCrossedPanels);
    light.m_duration = 20;
    light.m_renderFlags |= kRenderOverlay;
    light.m_yaw = fx.m_owner->m_rotation;
    light.m_dirMatrix.MakeRotateY(DegToRad(static_cast<int>(light.m_yaw)));
    light.m_disp.Transform({0, 0, kFar}, light.m_dirMatrix);
    const int angle = Random(360);
    light.m_offset = {kAround * SinDeg(angle), -7, -kAround * CosDeg(angle)};
    light.m_speed = -1.2f;
    light.m_accel = -0.1f;
    light.m_altFrame = 10;
    light.m_altSpeed = -0.3f;
    light.m_altAccel = 0.001f;
    light.m_width = RandomTenths(20, 40);
    light.m_widthSpeed = 0.1f;
    light.m_widthAccel = -0.01f;
    light.m_height = 0.2f;
    light.m_alphaMax = 250;
    light.FadeIn(2);
    light.FadeOut(2);
    light.SetTexture("effect\\ac_center2.tga");
}

}  // namespace

void RedSlash(CVexEffect& fx) {
    if (!IsAt(fx, 0)) return;
    EffectSound(fx, 0, "effect\\assasin_sonicblow.wav");
    CEffectPrim& slash = LaunchSlash(fx, "effect\\magic_red.tga", YawOf(fx), {0, -2, 0}, 4);
    slash.m_offset.y -= 11;
    slash.m_topRadius = 7;
    slash.m_baseRadius = 4;
}

void FalconStrike(CVexEffect& fx) {
    EffectSound(fx, 5, "effect\\hunter_blitzbeat_1st.wav");
    EffectSound(fx, 30, "effect\\hunter_blitzbeat.wav");
    FollowOwner(fx);
    if (IsAt(fx, 0))
        for (int i = 0; i < 10; ++i) LaunchDivingLight(fx);
    int& strikes = fx.m_state;
    if (fx.GetFrame() <= 35 || !IsEvery(fx, 3) || strikes >= fx.m_level) return;
    ++strikes;
    const int yaw = static_cast<int>(fx.m_owner->m_rotation);
    CEffectPrim& beam = LaunchSlash(fx, "effect\\magic_green.tga", yaw, {0, -2, 1}, 5);
    beam.m_offset.y -= 12;
    beam.m_topRadius = 1.5f;
    beam.m_baseRadius = 0.5f;
}
