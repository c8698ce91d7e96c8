/*
 * Draws fires and sparks that circle around their owner, and the burst that ends them. The
 * circling effects launch a new short-lived sprite every few frames, each a bit further round; the
 * row of shrinking, fading sprites looks like one moving flame with a tail. The burst first stops
 * the circling fire on its owner and then sends out four waves of fires with shadows, timed so
 * that all waves slow down and end together.
 */
#include "effect/flat_disc.h"
#include "effect/moving_sprite.h"
#include "effect/sprites/sprites.h"
#include "render/math3d.h"
#include "session/skills/effect_ids.h"
#include "world/objects/able_to_make_effect.h"

namespace {

// Returns a point around the effect. The angle is in degrees: 0 is south, 90 is east.
Vec3 GetPointAround(int angle, float distance, float y) {
    return {SinDeg(angle) * distance, y, -CosDeg(angle) * distance};
}

// Callers still have to set the size and alpha and then call `InitParticles`, directly or through
// `StartFlyingOut`.
CEffectPrim& LaunchShadow(CVexEffect& fx, int ticks, const Vec3& place,
                          const PrimType& type = kMovingSprite) {
    CEffectPrim& shadow = LaunchPrim(fx, type);
    shadow.m_duration = ticks;
    shadow.m_offset = place;
    shadow.LoadSprite("Shadow");
    return shadow;
}

CEffectPrim& LaunchCirclingShadow(CVexEffect& fx, int ticks, int angle, float alpha, float alphaSpeed) {
    CEffectPrim& shadow = LaunchShadow(fx, ticks, GetPointAround(angle, 15, 0));
    shadow.m_texFrameTicks = 2;
    shadow.m_size = 1.5f;
    // From 1.5 the size reaches 0 after 25 ticks, the longest duration that a caller passes.
    shadow.m_sizeSpeed = -0.06f;
    shadow.m_alpha = alpha;
    shadow.m_alphaSpeed = alphaSpeed;
    shadow.InitParticles();
    return shadow;
}

void LaunchCirclingFlame(CVexEffect& fx, int angle, float alpha) {
    CEffectPrim& fire = LaunchPrim(fx, kMovingSprite);
    fire.m_duration = 20;
    fire.m_offset = GetPointAround(angle, 15, -20);
    fire.m_texFrameTicks = 3;
    fire.m_size = 2.5f;
    fire.m_sizeSpeed = -0.1f;
    fire.m_alpha = alpha;
    fire.m_alphaSpeed = -3;
    fire.SetSprite("이팩트\\Sight");
}

}  // namespace

void ShowCirclingFire(CVexEffect& fx) {
    FollowOwner(fx);
    if (!IsFrameMultipleOf(fx, 2)) return;
    // With a launch every second frame, flames are 10 degrees apart and a circle takes 72 frames.
    // As a flame lasts 20 ticks, about ten are visible at once.
    const int angle = -5 * fx.GetFrame();
    LaunchCirclingFlame(fx, angle, 150);
    LaunchCirclingShadow(fx, 20, angle, 120, -1);
}

void ShowFaintCirclingFire(CVexEffect& fx) {
    FollowOwner(fx);
    if (IsFrameMultipleOf(fx, 2)) LaunchCirclingFlame(fx, -5 * fx.GetFrame(), 50);
}

void ShowCirclingSparks(CVexEffect& fx) {
    constexpr int kTicks = 25, kFade = 6;
    FollowOwner(fx);
    if (!IsFrameMultipleOf(fx, 3)) return;
    // About -3.85 degrees per frame, so sparks launched every third frame are 11 or 12 degrees
    // apart and a circle takes about 94 frames.
    const int angle = static_cast<int>(static_cast<float>(fx.GetFrame()) / 1.3f * -5);
    CEffectPrim& spark = LaunchPrim(fx, kMovingSprite);
    spark.m_duration = kTicks;
    spark.m_offset = GetPointAround(angle, 15, -10);
    spark.m_size = 3;
    spark.m_sizeSpeed = -0.1f;
    spark.m_alpha = 250;
    spark.m_alphaSpeed = -3;
    spark.FadeOut(kFade);
    spark.SetSprite("이팩트\\particle2");
    LaunchCirclingShadow(fx, kTicks, angle, 150, -2.5f).FadeOut(kFade);
}

// ---- A burst: fires fly from the circle in all directions, in four waves

namespace {

struct ScatterPath {
    int angle = 0;
    // Counted in frames of the sprite, not of the effect.
    int slowsAt = 0;
    Vec3 velocity;
};

// In the second half of its flight, a fire is half as fast, and the wind blows it to the north-west.
void UpdateFlyingOut(CEffectPrim& prim) {
    constexpr Vec3 kWind{-0.004f, 0, 0.004f};
    auto& way = prim.GetState<ScatterPath>();
    // Replaces the velocity of 1 by one of 0.5 in the same direction. This happens once; from then
    // on the wind adds up.
    if (prim.m_frame == way.slowsAt) way.velocity = GetPointAround(way.angle, 0.5f, 0);
    if (prim.m_frame >= way.slowsAt) way.velocity += kWind;
    prim.m_disp += way.velocity;
    MoveSprite(prim);
    AnimateSprite(prim);
}
constexpr PrimType kFlyingOut{UpdateFlyingOut, DrawSpriteParticles};

void StartFlyingOut(CEffectPrim& prim, int angle, int frame) {
    // The waves start at frames 0, 5, 10 and 15, so `slowsAt` is 35, 30, 25 and 20: each wave
    // slows at frame 35 of the effect.
    prim.GetState<ScatterPath>() = {angle, 35 - frame, GetPointAround(angle, 1, 0)};
    // Later waves are paler: 150, 140, 130 and 120.
    prim.m_alpha = static_cast<float>(2 * (75 - frame));
    prim.FadeOut(20);
    prim.InitParticles();
}

void LaunchFireWave(CVexEffect& fx) {
    constexpr int kFires = 8;
    // Whatever its start, a wave ends at frame 85 of the effect.
    const int frame = fx.GetFrame(), ticks = 85 - frame;
    // Later waves start further out, lower and smaller. From frame 0 to frame 15 the distance goes
    // from 5 to 8, y from -20 to -15 and the size of a fire from 2.5 to 1.
    const auto distance = static_cast<float>(frame / 5 + 5), later = static_cast<float>(frame);
    for (int i = 0; i < kFires; ++i) {
        const int angle = -45 * i;
        CEffectPrim& fire = LaunchPrim(fx, kFlyingOut);
        fire.m_duration = ticks;
        fire.m_offset = GetPointAround(angle, distance, static_cast<float>(frame / 3 - 20));
        fire.m_texFrameTicks = 3 + Random(2);
        fire.m_size = 2.5f - later / 10;
        fire.LoadSprite("이팩트\\Sight");
        StartFlyingOut(fire, angle, frame);

        CEffectPrim& shadow = LaunchShadow(fx, ticks, GetPointAround(angle, distance, 0), kFlyingOut);
        shadow.m_texFrameTicks = 3;
        shadow.m_size = 1 - later / 30;
        StartFlyingOut(shadow, angle, frame);
    }
}

void LaunchYellowRing(CVexEffect& fx) {
    constexpr int kTicks = 30;
    constexpr float kSpreads = 2.5f;
    // The last radius value is about -0.056; over 30 ticks it takes away two thirds of `kSpreads`,
    // so the ring spreads ever more slowly.
    CEffectPrim& ring = LaunchFlatDisc(fx, "effect\\ring_yellow.tga", kTicks,
                                       {.radius = {0, kSpreads, kSpreads / kTicks / -1.5f}, .width = -10});
    ring.m_alpha = 150;
    ring.FadeOut(10);
}

}  // namespace

void ShowFireBurst(CVexEffect& fx) {
    constexpr int kLastWave = 15;
    if (IsAtFrame(fx, 0)) fx.m_owner->StopEffect(kCirclingFireEffect);
    PlaySoundAtEffect(fx, 0, "effect\\wizard_sightrasher.wav");
    // The limit matters because the effect runs on long after the last wave: at frame 25 a fire
    // would have size 0, and later a negative one.
    if (IsFrameMultipleOf(fx, 5) && fx.GetFrame() <= kLastWave) LaunchFireWave(fx);
    if (IsAtFrame(fx, 10)) LaunchYellowRing(fx);
}
