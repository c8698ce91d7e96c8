// Cylinders and bands of light around a body.
#include "effect/light_panel.h"
#include "effect/moving_sprite.h"
#include "effect/solids/solid_types.h"
#include "effect/solids/solids.h"
#include "session/options.h"
#include "session/session.h"

namespace {

constexpr char kBlueRing[] = "effect\\ring_blue.tga", kVeil[] = "effect\\alpha_down.tga";
constexpr RgbColor kHealBlue{32, 176, 232};

CEffectPrim& LaunchCylinder(CVexEffect& fx, const char* texture, int ticks, float radius, float height) {
    CEffectPrim& cylinder = Launch(fx, kConeBand);
    cylinder.m_duration = ticks;
    SetRadius(cylinder, radius);
    cylinder.m_height = height;
    cylinder.SetTexture(texture);
    return cylinder;
}

void FadeInAndOut(CEffectPrim& prim, float alphaMax, int in, int out) {
    prim.m_alphaMax = alphaMax;
    prim.FadeIn(in);
    prim.FadeOut(out);
}

void HealSpark(CVexEffect& fx, int ticks, const char* sprite) {
    CEffectPrim& spark = Launch(fx, kCirclingSprite);
    spark.m_dist = 3;
    spark.m_duration = ticks;
    spark.m_yaw = static_cast<float>(Random(360));
    spark.m_lift = -1.2f;
    spark.m_liftAccel = spark.m_lift / static_cast<float>(ticks) / -1.5f;
    spark.TurnXY();
    spark.StartAlong({0, 0, spark.m_dist});
    spark.m_size = 0.55f;
    FadeOverLast(spark, 3);
    spark.SetSprite(sprite);
}

}  // namespace

void BlueCylinders(CVexEffect& fx) {
    constexpr int kTicks = 55;
    if (!IsAt(fx, 0)) return;
    CEffectPrim& sinking = LaunchCylinder(fx, kBlueRing, kTicks, 5, 6.5f);
    sinking.m_accel = -0.00007f;
    sinking.m_yawSpeed = -10;
    sinking.m_topRadius = 6;
    sinking.m_topRadiusSpeed = 0.08f;
    sinking.m_heightSpeed = -0.1f;
    sinking.m_alpha = 5;
    sinking.m_alphaMax = 245;
    sinking.m_alphaSpeed = 10;
    FadeOverLast(sinking, 5);

    CEffectPrim& growing = LaunchCylinder(fx, kBlueRing, kTicks, 4.5f, 0);
    growing.m_segStep = 45;
    growing.m_yawSpeed = 10;
    growing.m_heightSpeed = 2.5f;
    growing.m_heightAccel = growing.m_heightSpeed / kTicks * -2;
    growing.m_alpha = 160;
    FadeOverLast(growing, 3);
}

void HealCylinder(CVexEffect& fx) {
    constexpr int kTicks = 100;
    FollowOwner(fx);
    if (IsAt(fx, 0)) {
        fx.SetDuration(kTicks);
        FadeInAndOut(LaunchCylinder(fx, kVeil, kTicks, 4.5f, 35), 90, 30, 20);
        EffectSound(fx, 0, "_heal_effect.wav");
    }
    if (!g_session.m_options.isMinEffect && IsEvery(fx, 9)) HealSpark(fx, 50, "이팩트\\particle1");
}

void TintedHealCylinders(CVexEffect& fx) {
    struct Row {
        float radius, height, alphaMax;
    };
    constexpr Row kRows[] = {{2.5f, 15, 16}, {3.5f, 25, 32}, {4.5f, 35, 64}};
    constexpr int kTicks = 100;
    FollowOwner(fx);
    if (!IsAt(fx, 0)) return;
    fx.SetDuration(kTicks);
    for (const Row& row : kRows) {
        CEffectPrim& cylinder = LaunchCylinder(fx, kVeil, kTicks, row.radius, row.height);
        cylinder.m_yawSpeed = 5;
        cylinder.SetColor(kHealBlue);
        FadeInAndOut(cylinder, row.alphaMax, 30, 20);
    }
    EffectSound(fx, 0, "_heal_effect.wav");
    HealSpark(fx, 30, "이팩트\\particle2");
}

void ClosingCylinder(CVexEffect& fx) {
    if (!IsAt(fx, 0)) return;
    CEffectPrim& cylinder = LaunchCylinder(fx, kBlueRing, 60, 4, 0);
    cylinder.m_flags |= kConeCloses;
    cylinder.m_heightSpeed = 5;
    cylinder.m_heightAccel = 0.25f;
    cylinder.m_yawSpeed = 2;
    cylinder.m_fadeStart = 0;
}

void PortalCylinders(CVexEffect& fx) {
    struct Row {
        float radius, yawSpeed, height;
    };
    if (!IsAt(fx, 0)) return;
    for (const Row& row : {Row{3.5f, 4, 40}, Row{4, 5, 50}}) {
        CEffectPrim& cylinder = LaunchCylinder(fx, kBlueRing, fx.GetDuration(), row.radius, row.height);
        cylinder.m_yawSpeed = row.yawSpeed;
        FadeInAndOut(cylinder, 128, 6, 6);
    }
}

void YellowBands(CVexEffect& fx) {
    constexpr float kCloses = -0.12f, kSlows = 0.003f;
    if (!IsEvery(fx, 25)) return;
    const bool isFirst = IsAt(fx, 0);
    const int ticks = isFirst ? fx.GetDuration() : 60;
    CEffectPrim& band = LaunchCylinder(fx, "effect\\ring_yellow.tga", ticks, 7.5f, 7.5f);
    band.m_yawSpeed = 1.5f;
    band.m_yawAccel = 0.03f;
    band.m_alpha = 240;
    band.m_topRadius = isFirst ? 11 : 10.5f;
    FadeOverLast(band, isFirst ? 10 : 2);
    if (isFirst) return;
    band.m_baseRadiusSpeed = band.m_topRadiusSpeed = kCloses;
    band.m_baseRadiusAccel = band.m_topRadiusAccel = kSlows;
}

void BandStack(CVexEffect& fx, const char* texture) {
    struct Row {
        float radius, height;
    };
    if (!IsAt(fx, 0)) return;
    for (const Row& row : {Row{2.5f, 27.5f}, Row{3.5f, 15.5f}, Row{4.5f, 7.5f}}) {
        CEffectPrim& band = LaunchCylinder(fx, texture, fx.GetDuration(), row.radius, row.height);
        band.m_topRadius = row.radius + 1.5f;
        band.m_yawSpeed = -3;
        band.m_alpha = 240;
    }
}

void FadingRing(CVexEffect& fx, float heightSpeed, int ticks) {
    CEffectPrim& ring = LaunchCylinder(fx, kVeil, ticks, 4.5f, 10);
    ring.m_heightSpeed = heightSpeed;
    ring.m_heightAccel = 0.01f;
    FadeInAndOut(ring, 90, 20, 10);
}

void RisingLights(CVexEffect& fx, const RgbColor& color) {
    if (!IsWithin(fx, 13, 109) || !IsEvery(fx, 4)) return;
    CEffectPrim& light = LaunchPillar(fx, 40, 2, 7);
    light.m_speed = static_cast<float>(20 + Random(50)) / 60;
    light.m_width = RandomTenths(30, 60);
    light.m_height = 0.2f;
    light.SetColor(color);
    FadeInAndOut(light, 180, 20, 20);
    light.SetTexture("effect\\ac_center2.tga");
}
