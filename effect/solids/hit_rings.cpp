// Rings and sparks that appear at an actor at each hit. Most of the rings stand upright, at a right angle to
// the direction in which the actor looks.
#include "effect/flat_disc.h"
#include "effect/light_panel.h"
#include "effect/solids/solid_types.h"
#include "effect/solids/solids.h"
#include "effect/sprite_paths.h"
#include "render/math3d.h"
#include "session/options.h"
#include "session/session.h"
#include "world/space/directions.h"

namespace {

// Negative y is up: 10 units above the position of the effect.
constexpr float kChest = -10;

// The effect must have an owner, because `m_owner` is dereferenced without a test. The angle is
// cut to whole degrees.
int GetOwnerYaw(const CVexEffect& fx) { return static_cast<int>(FacingToYaw(fx.m_owner->m_rotation)); }

// ---- Rings

// Launches an upright ring that rises more and more slowly.
CEffectPrim& LaunchUprightRing(CVexEffect& fx, const char* texture, int ticks, int yaw, const Cone& shape,
                               float speed = 0.7f) {
    CEffectPrim& ring = LaunchCone(fx, texture, ticks, shape);
    ring.m_yaw = static_cast<float>(yaw);
    // The pitch of -90 tips the axis of the cone from vertical to level, which makes the ring
    // stand upright. Both angles must be set before the direction is computed from them, and the
    // ring then moves along that direction.
    ring.m_pitch = -90;
    ring.UpdateDirectionPitchFirst();
    ring.m_offset.y = kChest;
    ring.m_speed = speed;
    ring.m_accel = GetAccelToHalfSpeed(speed, ticks);
    FadeOutOverLastFraction(ring, 2);
    return ring;
}

void LaunchBlueHitRing(CVexEffect& fx) {
    LaunchUprightRing(fx, "effect\\ring_blue.tga", 10, GetOwnerYaw(fx),
                      {.base = {5}, .top = {10}, .height = {3.5f}});
}

void LaunchLensRing(CVexEffect& fx, int yaw, const Cone& shape) {
    FadeOutOverLastFraction(LaunchUprightRing(fx, "effect\\lens2.tga", 15, yaw, shape), 3);
}

// ---- Sparks

struct Spray {
    int count = 2;
    // If true, the sparks fly backwards from the owner and bounce off the ground. If false, they fly
    // forwards.
    bool isBehind = false;
    // In hundredths: the default speeds lie between 0.6 and about 1.5.
    int slowest = 60, range = 90;
    bool isShrinking = false;
    RgbColor color{};
};

void LaunchSpark(CVexEffect& fx, const Spray& spray) {
    CEffectPrim& spark = LaunchPrim(fx, spray.isBehind ? kBouncingSprite : kMovingSprite);
    // Forwards, the yaw is up to 40 degrees to either side of where the owner looks. Backwards, it
    // is 140 to 220 degrees from there, which is the same fan around 180.
    spark.m_yaw = static_cast<float>(GetOwnerYaw(fx) + Random(80) + (spray.isBehind ? 140 : -40));
    spark.m_pitch = static_cast<float>(Random(100) - 50);
    spark.UpdateDirectionYawFirst();
    // The spark starts 4 or more units out along its own direction, so the direction must be known
    // by now. The chest height is added afterwards, to keep the vertical part of that offset.
    spark.SetOffsetInDirection({0, 0, static_cast<float>(4 + Random(4))});
    spark.m_offset.y += kChest;
    // At least 6 ticks, so the divisions by the duration below are always possible.
    spark.m_duration = 6 + Random(24);
    spark.m_speed = RandomHundredths(spray.slowest, spray.range);
    spark.m_accel = GetAccelToHalfSpeed(spark.m_speed, spark.m_duration);
    if (spray.isBehind) {
        // The pitch has done its work in the starting position. From here on the direction is
        // level, and `BouncePath` alone moves the spark up and down.
        spark.m_dirMatrix.MakeRotateY(DegToRad(static_cast<int>(spark.m_yaw)));
        const float rise = static_cast<float>(30 + Random(90)) / -100;
        // The second value cancels the first after half of the lifetime: a rise of -0.6 over 20
        // ticks gives 0.06, so the spark is at its highest after 10 ticks and back at its starting
        // height after 20.
        spark.GetState<BouncePath>() = {rise, -2 * rise / static_cast<float>(spark.m_duration)};
    }
    spark.m_size = RandomHundredths(60, 100);
    // The size reaches zero just as the spark ends: a size of 1.2 over 24 ticks shrinks by 0.05 a
    // tick.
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

// ---- Hits

void ShowHitRing(CVexEffect& fx) {
    if (!IsAtFrame(fx, 0)) return;
    LaunchBlueHitRing(fx);
    if (g_session.m_options.isMinEffect) return;
    LaunchSpray(fx, {});
    LaunchSpray(fx, {.isBehind = true});
}

void ShowTwoLensRings(CVexEffect& fx) {
    if (!IsAtFrame(fx, 0)) return;
    PlaySoundAtEffect(fx, 0, "effect\\EF_hit3.wav");
    LaunchLensRing(fx, GetOwnerYaw(fx), MakeCylinder(1.5f, {0, 0.5f, 0.2f}));
    // This ring has a fixed yaw of 0, so the angle between the two rings depends on where the
    // owner looks. At an owner yaw of 0 they share one axis.
    LaunchLensRing(fx, 0, {.base = {1.5f}, .top = {4}, .height = {0, 0.25f, 0.2f}});
    LaunchSpray(fx, {.count = 8, .slowest = 80, .range = 120, .isShrinking = true});
}

void ShowLensRing(CVexEffect& fx) {
    if (!IsAtFrame(fx, 0)) return;
    PlaySoundAtEffect(fx, 0, "effect\\EF_hit4.wav");
    LaunchLensRing(fx, GetOwnerYaw(fx), {.base = {0.5f}, .top = {4}, .height = {0, 0.25f, 0.15f}});
    LaunchSpray(fx, {.count = 5, .isShrinking = true});
}

void ShowDarkHitRing(CVexEffect& fx) {
    constexpr RgbColor kDark{20, 20, 20};
    if (!IsAtFrame(fx, 0)) return;
    LaunchBlueHitRing(fx);
    LaunchSpray(fx, {.color = kDark});
    LaunchSpray(fx, {.isBehind = true, .color = kDark});
}

void ShowYellowHitRing(CVexEffect& fx) {
    if (!IsAtFrame(fx, 0)) return;
    LaunchUprightRing(fx, "effect\\ring_yellow.tga", 15, GetOwnerYaw(fx),
                      {.base = {6}, .top = {11}, .height = {2.5f}});
}

void ShowHitPulse(CVexEffect& fx) {
    const int frame = fx.GetFrame();
    if (frame != 0 && frame != 5) return;
    constexpr float kGrows = 0.5f, kSlows = -0.03f;
    // The second band, at frame 5, gets 15 ticks instead of 20, so both end together. It is turned
    // by 100 degrees against the first and starts at an alpha of 205 instead of 240.
    CEffectPrim& band =
        LaunchCone(fx, "effect\\ring_blue.tga", 20 - frame,
                   {.base = {3, kGrows, kSlows}, .top = {8, kGrows, kSlows}, .height = {3.5f}});
    band.m_yaw = static_cast<float>(GetOwnerYaw(fx) + 20 * frame);
    band.m_alpha = static_cast<float>(240 - 7 * frame);
    FadeOutOverLastFraction(band, 2);
    if (frame != 0) return;

    CEffectPrim& ring = LaunchFlatDisc(fx, "effect\\ring_yellow.tga", 50,
                                       {.radius = {8, 0.7f, -0.7f / 30, {20, 0.08f}}, .width = 5});
    ring.m_renderFlags |= kRenderOverlay;
    ring.m_alpha = 45;
    ring.FadeOut(15);
}

// ---- Slashes

namespace {

// A small ring in front of the body, at a slightly random position.
struct Slash {
    const char* texture;
    int yaw;
    Vec3 start;
    int sideStep;
    float base, top;  // The radii at both ends.
};
CEffectPrim& LaunchSlash(CVexEffect& fx, const Slash& look) {
    CEffectPrim& slash = LaunchUprightRing(fx, look.texture, 12, look.yaw,
                                           {.base = {look.base}, .top = {look.top}, .height = {3.5f}}, 0.4f);
    // `start` is given in the ring's own axes, so this needs the matrix that `LaunchUprightRing`
    // has computed.
    slash.m_disp.Transform(look.start, slash.m_dirMatrix);
    // This replaces the chest height that `LaunchUprightRing` has set, which is why the callers
    // subtract 11 or 12 from y afterwards. The divisions are between integers: a draw of 7 with a
    // `sideStep` of 4 gives 2. `sideStep` must not be 0.
    slash.m_offset = {static_cast<float>((Random(10) + 1) / look.sideStep),
                      static_cast<float>((Random(20) + 1) / 2), 0};
    return slash;
}

void LaunchDivingLight(CVexEffect& fx) {
    constexpr float kFar = 15, kAround = 3.5f;
    CEffectPrim& light = LaunchPrim(fx, kCrossedPanels);
    light.m_duration = 20;
    light.m_renderFlags |= kRenderOverlay;
    const int yaw = GetOwnerYaw(fx);
    light.m_yaw = static_cast<float>(yaw);
    light.m_dirMatrix.MakeRotateY(DegToRad(yaw));
    // The light starts 15 units in front of the owner, and its negative speed brings it back along
    // the same direction. Getting faster by 0.1 a tick, it covers that way in about nine ticks.
    light.m_disp.Transform({0, 0, kFar}, light.m_dirMatrix);
    const int angle = Random(360);
    light.m_offset = {kAround * SinDeg(angle), -7, -kAround * CosDeg(angle)};
    light.m_speed = -1.2f;
    light.m_accel = -0.1f;
    light.m_later = {10, -0.3f, 0.001f};
    light.GetState<LightPanel>() = {.width = {RandomTenths(20, 40), 0.1f, -0.01f}, .height = {0.2f}};
    light.m_alphaMax = 250;
    light.FadeIn(2);
    light.FadeOut(2);
    light.SetTexture("effect\\ac_center2.tga");
}

}  // namespace

void ShowRedSlash(CVexEffect& fx) {
    if (!IsAtFrame(fx, 0)) return;
    PlaySoundAtEffect(fx, 0, "effect\\assasin_sonicblow.wav");
    LaunchSlash(fx, {"effect\\magic_red.tga", GetOwnerYaw(fx), {0, -2, 0}, 4, 4, 7}).m_offset.y -= 11;
}

void ShowFalconStrike(CVexEffect& fx) {
    constexpr int kFirstStrike = 36, kEvery = 3;
    PlaySoundAtEffect(fx, 5, "effect\\hunter_blitzbeat_1st.wav");
    PlaySoundAtEffect(fx, 30, "effect\\hunter_blitzbeat.wav");
    FollowOwner(fx);
    if (IsAtFrame(fx, 0))
        for (int i = 0; i < 10; ++i) LaunchDivingLight(fx);
    const int since = fx.GetFrame() - kFirstStrike;
    // At level 3 the slashes come at frames 36, 39 and 42; at 45 the quotient is 3 and the series
    // ends. Negative values must be excluded first, because -3 % 3 is 0 too and would start a
    // slash early.
    if (since < 0 || since % kEvery != 0 || since / kEvery >= fx.m_level) return;
    LaunchSlash(fx, {"effect\\magic_green.tga", GetOwnerYaw(fx), {0, -2, 1}, 5, 0.5f, 1.5f}).m_offset.y -= 12;
}
