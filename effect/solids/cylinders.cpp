// Cylinders and bands of light around a body.
#include "effect/light_panel.h"
#include "effect/solids/solid_types.h"
#include "effect/solids/solids.h"
#include "effect/sprite_paths.h"
#include "session/options.h"
#include "session/session.h"

namespace {

constexpr char kVeil[] = "effect\\alpha_down.tga";
constexpr RgbColor kHealBlue{32, 176, 232};

void FadeInAndOut(CEffectPrim& prim, float alphaMax, int in, int out) {
    prim.m_alphaMax = alphaMax;
    prim.FadeIn(in);
    prim.FadeOut(out);
}

void LaunchHealSpark(CVexEffect& fx, int ticks, const char* sprite) {
    constexpr float kRises = -1.2f;
    CEffectPrim& spark = LaunchCirclingSprite(fx, sprite, ticks,
                                              {.radius = {3},
                                               .yaw = {static_cast<float>(Random(360))},
                                               .y = {0, kRises, kRises / static_cast<float>(ticks) / -1.5f}});
    spark.m_size = 0.55f;
    FadeOutOverLastFraction(spark, 3);
}

}  // namespace

// Launches two cones that turn in opposite directions, once, at frame 0. The first gets flatter
// and wider at the top: over 55 ticks its height falls from 6.5 to about 1 and its top radius
// grows from 6 to about 10.
void ShowBlueCylinders(CVexEffect& fx) {
    constexpr int kTicks = 55;
    if (!IsAtFrame(fx, 0)) return;
    CEffectPrim& sinking =
        LaunchCone(fx, kBlueRing, kTicks, {.base = {5}, .top = {6, 0.08f}, .height = {6.5f, -0.1f}});
    sinking.m_accel = -0.00007f;
    sinking.m_yawSpeed = -10;
    // Starting at 5 and gaining 10 a tick, the alpha reaches its limit of 245 after 24 ticks.
    sinking.m_alpha = 5;
    sinking.m_alphaMax = 245;
    sinking.m_alphaSpeed = 10;
    FadeOutOverLastFraction(sinking, 5);

    constexpr float kGrows = 2.5f;
    // The acceleration is -2 * speed / lifetime, so the height speed is zero halfway, at a height
    // of about 34, and the cylinder has shrunk back to about nothing at the end.
    CEffectPrim& growing = LaunchCone(
        fx, kBlueRing, kTicks,
        {.base = {4.5f}, .top = {4.5f}, .height = {0, kGrows, kGrows / kTicks * -2}, .segmentStep = 45});
    growing.m_yawSpeed = 10;
    growing.m_alpha = 160;
    FadeOutOverLastFraction(growing, 3);
}

void ShowHealCylinder(CVexEffect& fx) {
    constexpr int kTicks = 100;
    FollowOwner(fx);
    if (IsAtFrame(fx, 0)) {
        fx.SetDuration(kTicks);
        FadeInAndOut(LaunchCone(fx, kVeil, kTicks, MakeCylinder(4.5f, {35})), 90, 30, 20);
        PlaySoundAtEffect(fx, 0, "_heal_effect.wav");
    }
    // A spark lives for 50 ticks and a new one comes every 9 frames, so up to six circle at once.
    // The option for fewer effects drops the sparks but keeps the cylinder.
    if (!g_session.m_options.isMinEffect && IsFrameMultipleOf(fx, 9))
        LaunchHealSpark(fx, 50, "이팩트\\particle1");
}

void ShowTintedHealCylinders(CVexEffect& fx) {
    struct Row {
        float radius, height, alphaMax;
    };
    constexpr Row kRows[] = {{2.5f, 15, 16}, {3.5f, 25, 32}, {4.5f, 35, 64}};
    constexpr int kTicks = 100;
    FollowOwner(fx);
    // `FollowOwner` stands before this return because it has to run on every frame, not just on
    // the first.
    if (!IsAtFrame(fx, 0)) return;
    fx.SetDuration(kTicks);
    for (const Row& row : kRows) {
        CEffectPrim& cylinder = LaunchCone(fx, kVeil, kTicks, MakeCylinder(row.radius, {row.height}));
        cylinder.m_yawSpeed = 5;
        cylinder.SetColor(kHealBlue);
        FadeInAndOut(cylinder, row.alphaMax, 30, 20);
    }
    PlaySoundAtEffect(fx, 0, "_heal_effect.wav");
    LaunchHealSpark(fx, 30, "이팩트\\particle2");
}

void ShowClosingCylinder(CVexEffect& fx) {
    if (!IsAtFrame(fx, 0)) return;
    // Here the acceleration has the same sign as the speed, so the cylinder shoots up: its height
    // speed goes from 5 to 20 within the 60 ticks.
    CEffectPrim& cylinder =
        LaunchCone(fx, kBlueRing, 60, {.base = {4}, .top = {4}, .height = {0, 5, 0.25f}, .closes = true});
    cylinder.m_yawSpeed = 2;
    cylinder.m_fadeStart = 0;
}

void ShowPortalCylinders(CVexEffect& fx) {
    struct Row {
        float radius, yawSpeed, height;
    };
    if (!IsAtFrame(fx, 0)) return;
    // Both cylinders last as long as the effect. Their different yaw speeds make the textures
    // slide past each other.
    for (const Row& row : {Row{3.5f, 4, 40}, Row{4, 5, 50}}) {
        CEffectPrim& cylinder =
            LaunchCone(fx, kBlueRing, fx.GetDuration(), MakeCylinder(row.radius, {row.height}));
        cylinder.m_yawSpeed = row.yawSpeed;
        FadeInAndOut(cylinder, 128, 6, 6);
    }
}

// The band of frame 0 keeps its radii and stays for the whole effect. Every 25 frames a band of 60
// ticks joins it, so up to three of these overlap.
void ShowYellowBands(CVexEffect& fx) {
    constexpr float kCloses = -0.12f, kSlows = 0.003f;
    if (!IsFrameMultipleOf(fx, 25)) return;
    const bool isFirst = IsAtFrame(fx, 0);
    const int ticks = isFirst ? fx.GetDuration() : 60;
    Cone cone{.base = {7.5f}, .top = {11}, .height = {7.5f}, .yawAccel = 0.03f};
    if (!isFirst) {
        // The closing speed reaches zero after 0.12 / 0.003 = 40 ticks, when the base has shrunk
        // from 7.5 to about 5.1. In the last 20 ticks the band widens again slightly.
        cone.base = {7.5f, kCloses, kSlows};
        cone.top = {10.5f, kCloses, kSlows};
    }
    CEffectPrim& band = LaunchCone(fx, "effect\\ring_yellow.tga", ticks, cone);
    band.m_yawSpeed = 1.5f;
    band.m_alpha = 240;
    FadeOutOverLastFraction(band, isFirst ? 10 : 2);
}

void ShowBandStack(CVexEffect& fx, const char* texture) {
    struct Row {
        float radius, height;
    };
    if (!IsAtFrame(fx, 0)) return;
    // The narrower a band, the taller it is, so the inner ones show above the outer ones.
    for (const Row& row : {Row{2.5f, 27.5f}, Row{3.5f, 15.5f}, Row{4.5f, 7.5f}}) {
        CEffectPrim& band =
            LaunchCone(fx, texture, fx.GetDuration(),
                       {.base = {row.radius}, .top = {row.radius + 1.5f}, .height = {row.height}});
        band.m_yawSpeed = -3;
        band.m_alpha = 240;
    }
}

void LaunchFadingRing(CVexEffect& fx, float heightSpeed, int ticks) {
    FadeInAndOut(LaunchCone(fx, kVeil, ticks, MakeCylinder(4.5f, {10, heightSpeed, 0.01f})), 90, 20, 10);
}

void ShowRisingLights(CVexEffect& fx, const RgbColor& color) {
    // The lights start at frames 16, 20 and so on up to 108: 24 in all.
    if (!IsWithinFrames(fx, 13, 109) || !IsFrameMultipleOf(fx, 4)) return;
    CEffectPrim& light = LaunchPillar(fx, 40, 2, 7);
    light.m_speed = static_cast<float>(20 + Random(50)) / 60;
    // This replaces the whole panel, so members that are not named here get their defaults,
    // whatever `LaunchPillar` has set.
    light.GetState<LightPanel>() = {.width = {RandomTenths(30, 60)}, .height = {0.2f}};
    light.SetColor(color);
    FadeInAndOut(light, 180, 20, 20);
    light.SetTexture("effect\\ac_center2.tga");
}
