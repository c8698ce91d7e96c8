// Images on the screen around the effect's owner: signs for raised or lowered abilities and for endurance,
// explosions, sand, and a ring of fire.
#include "effect/icons/icons.h"
#include "effect/light_panel.h"
#include "effect/screen_image.h"
#include "render/math3d.h"

namespace {

// A sinking sign starts 80 above the effect and moves down; a rising one starts at the effect and
// moves up.
void LaunchSign(CVexEffect& fx, const AbilitySign& sign) {
    CEffectPrim& icon = LaunchPrim(fx, kScreenImage);
    icon.m_duration = fx.GetDuration();
    const auto life = static_cast<float>(icon.m_duration);
    if (sign.sinks) icon.m_offset.y = -80;
    icon.m_yaw = sign.sinks ? 180 : 0;
    icon.m_speed = sign.sinks ? 1 : 1.5f;
    // Over a life of 100 ticks the sinking sign loses 0.01 a tick and uses up its speed of 1 just
    // at the end. The rising sign loses 0.018 a tick and has used up its 1.5 after about 83 ticks.
    icon.m_accel = icon.m_speed / life * (sign.sinks ? -1 : -1.2f);
    icon.GetState<ScreenImage>() = {.width = {40}, .height = {sign.sinks ? 10.0f : 20.0f}};
    icon.m_alphaMax = 200;
    icon.FadeIn(15);
    icon.FadeOut(15);
    icon.SetTexture(sign.texture);
}

void LaunchSliver(CVexEffect& fx, bool sinks) {
    CEffectPrim& sliver = LaunchPillar(fx, 50, 2, 7, sinks ? kPillarSinks : kPillarRises);
    if (sinks) sliver.m_offset.y -= 20;
    // A sinking sliver starts at rest and gathers speed, while a rising one keeps its random first
    // speed.
    sliver.m_speed = sinks ? 0 : RandomHundredths(20, 50);
    sliver.m_accel = sinks ? 0.015f : 0;
    sliver.GetState<LightPanel>() = {.width = {RandomTenths(30, 60)}, .height = {0.18f}};
    sliver.m_alphaMax = 200;
    sliver.FadeIn(20);
    sliver.FadeOut(20);
    sliver.SetTexture("effect\\ac_center2.tga");
}

// Places an image away from the owner's centre, in the given direction on the screen.
void PlaceAroundOwner(CEffectPrim& prim, int angle, int far) {
    const auto way = static_cast<float>(far);
    // Angle 0 points up and 90 to the right. The extra 20 raises the centre to that of the endure
    // sign: angle 0 at a distance of 100 gives the offset (0, -120).
    prim.m_offset = {SinDeg(angle) * way, -CosDeg(angle) * way - 20, 0};
}

void LaunchEndureSign(CVexEffect& fx) {
    CEffectPrim& icon = LaunchPrim(fx, kScreenImage);
    icon.m_duration = fx.GetDuration();
    icon.m_offset.y = -20;
    // The sign shrinks by 5 a tick at first, and the acceleration brings that to 0 after this many
    // ticks. A life of 80 gives 45 ticks, in which the size goes from 150 to somewhere between 35
    // and 40. The effect has to last longer than 35 ticks, since the next line divides by this.
    const int stops = icon.m_duration - 35;
    const AnimatedValue size{150, -5, 5 / static_cast<float>(stops), {stops}};
    icon.GetState<ScreenImage>() = {.width = size, .height = size};
    icon.FadeIn(20);
    icon.FadeOut(icon.m_duration / 3);
    icon.SetTexture("effect\\endure.tga");
}

void LaunchClosingStreak(CVexEffect& fx) {
    CEffectPrim& streak = LaunchPrim(fx, kScreenImage);
    streak.m_duration = 40;
    const int angle = Random(360);
    // One angle sets the picture's turn, its line of flight and, below, its starting place. All
    // three have to agree for the streak to point at the owner.
    streak.m_spin = streak.m_yaw = static_cast<float>(angle);
    // The negative speed moves the streak backwards along its angle, so inwards. It slows by 0.1 a
    // tick and covers about 80 of the 100 to 139 it starts out at.
    streak.m_speed = -4;
    streak.m_accel = -streak.m_speed / static_cast<float>(streak.m_duration);
    streak.GetState<ScreenImage>() = {.width = {RandomHundredths(60, 100)},
                                      .height = {static_cast<float>(Random(20) + 30)}};
    streak.FadeIn(20);
    streak.FadeOut(streak.m_duration / 3);
    PlaceAroundOwner(streak, angle, Random(40) + 100);
    streak.SetTexture("effect\\alpha_down.tga");
}

}  // namespace

void ShowAbilitySign(CVexEffect& fx, const AbilitySign& sign) {
    // Runs on every call, before the frame is tested, so that the effect keeps up with its owner
    // after the sign is launched.
    FollowOwner(fx);
    if (!IsAtFrame(fx, 0)) return;
    PlaySoundAtEffect(fx, 0, sign.wave);
    LaunchSign(fx, sign);
    LaunchSliver(fx, sign.sinks);
}

void ShowEndure(CVexEffect& fx) {
    constexpr int kStreaks = 50;
    PlaySoundAtEffect(fx, 0, "effect\\EF_Endure.wav");
    if (IsAtFrame(fx, 0)) LaunchEndureSign(fx);
    // One streak starts on each of the frames 0 to 49.
    if (fx.GetFrame() < kStreaks) LaunchClosingStreak(fx);
}

void ShowNapalmBeat(CVexEffect& fx) {
    constexpr int kExplosions = 15;
    PlaySoundAtEffect(fx, 0, "effect\\EF_NapalmBeat.wav");
    if (fx.GetFrame() >= kExplosions) return;
    CEffectPrim& explosion = LaunchPrim(fx, kScreenImage);
    explosion.m_duration = 30;
    PlaceAroundOwner(explosion, Random(360), Random(50) + 10);
    const AnimatedValue size{static_cast<float>(Random(40) + 20)};
    explosion.GetState<ScreenImage>() = {.width = size, .height = size};
    explosion.FadeIn(10);
    explosion.FadeOut(explosion.m_duration / 3);
    // The eight pictures take 16 of the 30 ticks and are not repeated.
    explosion.m_loop = false;
    explosion.m_texFrameTicks = 2;
    explosion.SetTextureSeries("effect\\폭발%d.TGA", 1, 8);
}

void ShowSandDust(CVexEffect& fx) {
    constexpr int kLast = 58;
    // Even frames from 0 to 58 launch 30 puffs in all.
    if (fx.GetFrame() > kLast || !IsFrameMultipleOf(fx, 2)) return;
    CEffectPrim& sand = LaunchPrim(fx, kScreenImage);
    // With the row's 180 ticks a puff lives 81 to 180. The effect has to last at least 100 ticks
    // for this to stay above 0.
    sand.m_duration = fx.GetDuration() - Random(100);
    sand.m_speed = RandomHundredths(260, 300);
    sand.m_yaw = static_cast<float>(Random(15) + 130);
    sand.m_offset = {static_cast<float>(Random(640) - 500), static_cast<float>(Random(50) - 240), 0};
    sand.GetState<ScreenImage>() = {.width = {30}, .height = {30}, .swervesEvery = Random(10) + 10};
    sand.m_alpha = 128;
    sand.FadeOut(sand.m_duration / 3);
    sand.SetTexture("effect\\sand1.bmp");
}

void ShowFireRing(CVexEffect& fx) {
    if (!IsAtFrame(fx, 0)) return;
    CEffectPrim& ring = LaunchPrim(fx, kScreenImage);
    ring.m_duration = 30;
    ring.m_offset.y = -20;
    ring.m_spin = static_cast<float>(Random(360));
    ring.m_spinSpeed = -18;
    // The size starts at 10 and gains 5.7 a tick, which makes about 181 after 30 ticks. The spin
    // changes by -18 / 30 / -2.5 = 0.24 a tick, so the ring slows from -18 to about -10.8 and does
    // not stop.
    ring.GetState<ScreenImage>() = {
        .width = {10, 5.7f},
        .height = {10, 5.7f},
        .spinAccel = ring.m_spinSpeed / static_cast<float>(ring.m_duration) / -2.5f};
    ring.FadeOut(ring.m_duration / 2);
    ring.SetTexture("effect\\FireRing.tga");
}
