// Rings that spread over the ground, and domes above them.
#include "effect/flat_disc.h"
#include "effect/light_panel.h"
#include "effect/solids/solid_types.h"
#include "effect/solids/solids.h"
#include "effect/sprite_paths.h"
#include "render/math3d.h"
#include "session/options.h"
#include "session/session.h"

namespace {

constexpr char kYellowRing[] = "effect\\ring_yellow.tga";
constexpr char kBlast[] = "effect\\대폭발.tga";

// Returns a value that changes more and more slowly.
AnimatedValue MakeSlowingValue(float speed, int ticks, float from = 0) {
    return {from, speed, GetAccelToHalfSpeed(speed, ticks)};
}

// Callers fill this by position, so the order of the members matters: `{20, 1.35f, 240, 7}` means
// 20 ticks, a speed of 1.35, an alpha of at most 240 and 7 for the fade-in, while the fade-out
// keeps its 15.
struct Swell {
    int ticks;
    float speed;
    float alphaMax = 254;
    int appears = 15;
    int fades = 15;
};

// The radius starts at 0 and the width stays the same, so the ring opens from a point at the
// centre. Unlike the dome below, it is drawn with `kRenderOverlay`.
void LaunchGroundRing(CVexEffect& fx, const char* texture, float width, const Swell& swell) {
    CEffectPrim& ring = LaunchFlatDisc(
        fx, texture, swell.ticks, {.radius = MakeSlowingValue(swell.speed, swell.ticks), .width = width});
    ring.m_renderFlags |= kRenderOverlay;
    ring.m_alphaMax = swell.alphaMax;
    ring.FadeIn(swell.appears);
    ring.FadeOut(swell.fades);
}

void LaunchSwellingDome(CVexEffect& fx, const char* texture, const Swell& swell) {
    CEffectPrim& dome = LaunchDome(fx, texture, swell.ticks, MakeSlowingValue(swell.speed, swell.ticks));
    dome.m_yawSpeed = 3;
    dome.m_alphaMax = swell.alphaMax;
    dome.FadeIn(swell.appears);
    dome.FadeOut(swell.fades);
}

}  // namespace

// ---- Rings

void ShowPulsingRing(CVexEffect& fx) {
    // Each ring gets the full duration of the effect, counted from its own launch, so the rings
    // pile up and the last ones are still young when the first one ends.
    if (!IsFrameMultipleOf(fx, 20)) return;
    CEffectPrim& ring = LaunchFlatDisc(
        fx, kYellowRing, fx.GetDuration(),
        {.radius = MakeSlowingValue(1.25f, fx.GetDuration(), 2), .width = 10, .segmentStep = 22.5f});
    ring.m_renderFlags |= kRenderOverlay;
    ring.m_alpha = 200;
    FadeOutOverLastFraction(ring, 2);

    // Drawn once and used twice, so that a spark on the wide circle is also the one that turns
    // twice as fast.
    const bool isWide = Random(200) >= 100;
    constexpr int kTicks = 40;
    const auto yaw = static_cast<float>(Random(360));
    // The result lies between 0.6 and about -1.8. As negative y is up, about three sparks in four
    // rise and the others sink.
    const float fall = static_cast<float>(60 - Random(240)) / 100;
    CEffectPrim& spark = LaunchCirclingSprite(fx, "이팩트\\particle1", kTicks,
                                              {.radius = {isWide ? 1.7f : 1},
                                               .yaw = {yaw, isWide ? 6.0f : 3.0f},
                                               .y = {0, fall, GetAccelToHalfSpeed(fall, kTicks)}});
    spark.m_size = 0.2f;
    FadeOutOverLastFraction(spark, 3);
}

void ShowRingWithPillars(CVexEffect& fx) {
    if (IsAtFrame(fx, 0)) {
        const int ticks = fx.GetDuration();
        CEffectPrim& disc =
            LaunchFlatDisc(fx, kYellowRing, ticks, {.radius = {7}, .isFull = true, .segmentStep = 22.5f});
        constexpr float kGrows = 2;
        // The acceleration is derived from the lifetime, so for any duration the height speed
        // falls from 2 to two thirds, and never turns the growth into shrinking.
        CEffectPrim& cylinder = LaunchCone(fx, "effect\\alpha_down.tga", ticks,
                                           {.base = {6},
                                            .top = {6},
                                            .height = {0, kGrows, kGrows / static_cast<float>(ticks) / -1.5f},
                                            .highest = 50});
        for (CEffectPrim* prim : {&disc, &cylinder}) {
            prim->m_alpha = 128;
            FadeOutOverLastFraction(*prim, 3);
        }
    }
    // With the option for fewer effects, a third as many pillars appear. The disc and the cylinder
    // stay.
    if (!IsFrameMultipleOf(fx, g_session.m_options.isMinEffect ? 15 : 5)) return;
    CEffectPrim& pillar = LaunchPillar(fx, 50, 2, 5);
    pillar.m_speed = 2;
    pillar.GetState<LightPanel>() = {.width = {7}, .height = {0.25f}};
    pillar.SetTexture("effect\\alpha_down.tga");
}

void ShowPortalDisc(CVexEffect& fx) {
    // A disc lives for 30 ticks, so up to three are visible at once, at ages 14 ticks apart.
    if (!IsFrameMultipleOf(fx, 14)) return;
    constexpr int kTicks = 30;
    CEffectPrim& disc =
        LaunchFlatDisc(fx, kBlueRing, kTicks, {.radius = MakeSlowingValue(1, kTicks), .width = 8});
    FadeOutOverLastFraction(disc, 2);
}

// ---- Blessing

namespace {

constexpr float kOverhead = -25;

void LaunchBlessingSign(CVexEffect& fx) {
    CEffectPrim& sign = LaunchPrim(fx, kMovingSprite);
    sign.m_duration = fx.GetDuration();
    sign.m_texFrameTicks = 2;
    // Signs are launched at frames 0, 3, 6 and 9 with an alpha of 200, 182, 164 and 146. Each is
    // fainter than the one before, which looks like a trail.
    sign.m_alpha = static_cast<float>(200 - 6 * fx.GetFrame());
    sign.m_offset.y = kOverhead;
    sign.SetSprite("이팩트\\축복");
}

void LaunchBlessingSparkle(CVexEffect& fx) {
    CEffectPrim& sparkle = LaunchPrim(fx, kMovingSprite);
    sparkle.m_duration = 80;
    sparkle.m_alphaTurns = true;
    // The matrix is used twice, and the order matters. First it points in a random direction
    // around the owner, to place the sparkle 2 or more units away from the point overhead. Then it
    // is replaced by a vertical direction, along which the sparkle moves.
    sparkle.m_dirMatrix.MakeRotateY(DegToRad(Random(360)));
    sparkle.SetOffsetInDirection({0, kOverhead, static_cast<float>(2 + Random(7))});
    sparkle.m_dirMatrix.MakeRotateX(DegToRad(-90));
    sparkle.m_speed = RandomHundredths(20, 20);
    sparkle.m_accel = GetAccelToHalfSpeed(sparkle.m_speed, sparkle.m_duration);
    sparkle.FadeIn(10);
    sparkle.m_size = 0.5f;
    FadeOutOverLastFraction(sparkle, 5);
    sparkle.SetSprite("이팩트\\particle6");
}

}  // namespace

void ShowBlessing(CVexEffect& fx) {
    FollowOwner(fx);
    if (IsAtFrame(fx, 0)) {
        PlaySoundAtEffect(fx, 0, "effect\\EF_Blessing.wav");
        CEffectPrim& disc =
            LaunchFlatDisc(fx, "effect\\alpha_down.tga", fx.GetDuration(), {.radius = {10}, .isFull = true});
        disc.m_renderFlags |= kRenderOverlay;
        disc.SetColor({32, 176, 232});
        disc.m_alphaMax = 100;
        disc.FadeIn(30);
        disc.FadeOut(30);
    }
    if (fx.GetFrame() < 10 && IsFrameMultipleOf(fx, 3)) LaunchBlessingSign(fx);
    if (IsAtFrame(fx, 10)) LaunchBlessingSparkle(fx);
}

// ---- Domes

void ShowBlastDome(CVexEffect& fx) {
    if (!IsAtFrame(fx, 0)) return;
    // The radius has no speed, so this dome keeps its size, unlike those of `LaunchSwellingDome`.
    CEffectPrim& dome = LaunchDome(fx, kBlast, fx.GetDuration(), {13.5f});
    dome.m_offset.y = -10;
    dome.m_yaw = 2;
    dome.m_alpha = 100;
}

void ShowMagnumBreakRing(CVexEffect& fx) {
    if (!IsAtFrame(fx, 0)) return;
    PlaySoundAtEffect(fx, 0, "effect\\EF_MagnumBreak.wav");
    // Both rings start with the same speed, but each one's slowing is computed from its own
    // lifetime. If the effect doesn't last exactly 30 ticks, they drift apart and show as two
    // rings.
    LaunchGroundRing(fx, kYellowRing, 12, {fx.GetDuration(), 1.75f});
    LaunchSwellingDome(fx, kBlast, {fx.GetDuration(), 1.15f});
    LaunchGroundRing(fx, kYellowRing, 12, {30, 1.75f});
}

// There is no test of the frame here: each call launches a ring and a dome, so the caller must
// choose the frames. The current frame is passed on for the sound, so that it plays at once.
void LaunchMagnumBreakWave(CVexEffect& fx) {
    PlaySoundAtEffect(fx, fx.GetFrame(), "effect\\EF_MagnumBreak.wav");
    LaunchGroundRing(fx, kYellowRing, 5, {20, 1.75f, 180});
    LaunchSwellingDome(fx, kBlast, {20, 1.35f, 240, 7});
}

void ShowWaterBurst(CVexEffect& fx) {
    if (!IsAtFrame(fx, 0)) return;
    PlaySoundAtListener(fx, 0, "effect\\wizard_waterball_chulung.wav");
    // The two rings differ only in lifetime and fade-out: the second is gone after 20 ticks, while
    // the first lasts as long as the dome.
    LaunchGroundRing(fx, kBlueRing, 12, {30, 1.75f, 254, 15, 20});
    LaunchSwellingDome(fx, kIce, {30, 1.15f, 254, 15, 20});
    LaunchGroundRing(fx, kBlueRing, 12, {20, 1.75f, 254, 15, 10});
}
