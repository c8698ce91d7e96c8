/*
 * Launches smoke, torches, seasonal images, sparks and coins for an effect. One-time launches are
 * guarded by a frame check, while values such as direction, speed and size are mostly rolled per
 * primitive. The bursts split the motion in two: a matrix turned by yaw alone carries the sprite
 * sideways, and BouncePath holds its vertical speed. Negative y is up throughout.
 */
#include <algorithm>

#include "effect/sprite_paths.h"
#include "effect/sprites/sprites.h"
#include "render/math3d.h"
#include "session/options.h"
#include "session/session.h"

// ---- Smoke

void LaunchSmokePuff(CVexEffect& fx, const Vec3& place) {
    CEffectPrim& puff = LaunchPrim(fx, kMovingSprite, place);
    puff.m_duration = fx.GetDuration();
    // Gives 75 to 104 degrees, so puffs leave within about 15 degrees of vertical.
    puff.m_pitch = static_cast<float>(75 + Random(30));
    puff.m_yaw = static_cast<float>(Random(360));
    puff.UpdateDirectionPitchFirst();
    puff.m_offset.y = -9;
    puff.m_spinSpeed = 0.75f;
    puff.m_speed = RandomTenths(3, 3);
    puff.m_size = 1.5f;
    // Derived from the duration, which therefore has to be set before this line.
    puff.FadeOut(puff.m_duration / 3);
    puff.SetSprite("이팩트\\굴뚝연기");
}

void ShowSmokePuffs(CVexEffect& fx) {
    FollowOwner(fx);
    if (!IsAtFrame(fx, 0)) return;
    // Random runs once, as the start value. Counting down to 0 inclusive gives 1 to 4 puffs.
    for (int i = Random(4); i >= 0; --i) LaunchSmokePuff(fx, {});
}

void ShowDarkBreath(CVexEffect& fx) {
    if (!IsAtFrame(fx, 0)) return;
    CEffectPrim& breath = LaunchPrim(fx, kMovingSprite);
    breath.m_duration = 65;
    // Adds to the flags that the launch has set, instead of replacing them.
    breath.m_renderFlags |= kRenderOverlay;
    breath.m_offset.y = -20;
    breath.m_size = 0.8f;
    breath.m_texFrameTicks = 1;
    breath.SetColor({255, 0, 0});
    breath.FadeOut(5);
    breath.SetSprite("이팩트\\DarkBreath");
}

// ---- Torches and Christmas images: the effect's second parameter sets how many ticks each image is shown.
// The first one sets the size of a torch.

void ShowTorch(CVexEffect& fx) {
    // A size parameter of zero or less falls back to 1. The tick count below is cut to a whole
    // number and then raised to at least 1, so 0.5 also becomes 1.
    const float size = fx.m_params[0] > 0 ? fx.m_params[0] : 1;
    ShowSpriteOnOwner(fx, {.sprite = "이팩트\\torch_01",
                           .ticks = std::max(static_cast<int>(fx.m_params[1]), 1),
                           .y = -10,
                           .loops = true,
                           .size = size,
                           .renderFlags = kRenderBlended});
}

// In 3 of 10 cases, nothing is shown.
void ShowChristmasSprite(CVexEffect& fx) {
    // Choices 1, 4 and 7 show nothing. The others, halved, give actions 0, 1, 1, 2, 3, 4 and 4, so
    // actions 1 and 4 come up twice as often as the rest.
    const int choice = Random(10);
    if (choice % 3 == 1) return FollowOwner(fx);
    CEffectPrim* prim = ShowSpriteOnOwner(fx, {.sprite = "이팩트\\크리스마스",
                                               .ticks = std::max(static_cast<int>(fx.m_params[1]), 1),
                                               .y = -10,
                                               .loops = true,
                                               .action = choice / 2,
                                               .renderFlags = kRenderBlended});
    // The launch can return null, so the duration is changed only when there is a primitive.
    if (prim != nullptr) prim->m_duration = 125;
}

// ---- Sparks and coins that fly out of the owner

namespace {

void LaunchStolenSpark(CVexEffect& fx) {
    CEffectPrim& spark = LaunchPrim(fx, kBouncingSprite);
    spark.m_duration = fx.GetDuration();
    const auto life = static_cast<float>(spark.m_duration);
    spark.m_yaw = static_cast<float>(Random(360));
    spark.m_pitch = static_cast<float>(Random(100) - 50);
    // This direction includes the pitch and serves only to place the spark around the owner. The
    // matrix is replaced below by one without pitch, so the order of these steps matters.
    spark.UpdateDirectionYawFirst();
    spark.SetOffsetInDirection({0, 0, static_cast<float>(4 + Random(4))});
    spark.m_offset.y -= 10;
    spark.m_dirMatrix.MakeRotateY(DegToRad(static_cast<int>(spark.m_yaw)));
    spark.m_speed = RandomHundredths(50, 50);
    spark.m_accel = GetAccelToHalfSpeed(spark.m_speed, spark.m_duration);
    const float rise = -RandomHundredths(60, 90);
    // The second value has the opposite sign and is twice the rise divided by the life. A rise of
    // -1 over 50 ticks gives 0.04, which cancels the upward speed after 25 ticks, half of the
    // life.
    spark.GetState<BouncePath>() = {rise, rise / life * -2};
    spark.m_size = RandomHundredths(100, 100);
    // Shrinks the spark to nothing exactly at the end of its life: size 1.5 over 60 ticks loses
    // 0.025 per tick. The duration must not be 0.
    spark.m_sizeSpeed = -spark.m_size / life;
    spark.FadeOut(spark.m_duration / 3);
    spark.SetSprite("이팩트\\particle7");
}

void LaunchCoin(CVexEffect& fx) {
    CEffectPrim& coin = LaunchPrim(fx, kBouncingSprite);
    coin.m_duration = 40 + Random(30);
    const auto life = static_cast<float>(coin.m_duration);
    coin.m_yaw = static_cast<float>(30 * Random(12));
    coin.m_dirMatrix.MakeRotateY(DegToRad(static_cast<int>(coin.m_yaw)));
    coin.SetOffsetInDirection({0, 0, static_cast<float>(2 + Random(2))});
    coin.m_offset.y -= 10;
    coin.m_speed = RandomHundredths(50, 50);
    // Takes away 1/3.5 of the speed over the coin's life. A speed of 0.7 over 50 ticks changes by
    // -0.004 per tick and ends at 0.5.
    coin.m_accel = coin.m_speed / life / -3.5f;
    const float rise = -4 * RandomHundredths(50, 100);
    // With a factor of 4, the upward speed is used up after a quarter of the life, so a coin turns
    // downward sooner than a stolen spark does.
    coin.GetState<BouncePath>() = {.fall = rise, .fallAccel = -rise / life * 4, .isCoin = true};
    coin.m_size = 2;
    coin.FadeOut(coin.m_duration / 3);
    coin.m_texFrameTicks = 1;
    coin.m_particleCount = 2;
    coin.SetSprite("이팩트\\동전");
}

}  // namespace

void ShowSteal(CVexEffect& fx) {
    constexpr int kSparks = 10;
    PlaySoundAtEffect(fx, 0, "effect\\EF_Steal.wav");
    for (int i = 0; i < kSparks && IsAtFrame(fx, 0); ++i) LaunchStolenSpark(fx);
}

void ShowCoinBurst(CVexEffect& fx) {
    constexpr int kCoins = 5, kEnd = 100;
    // Coins last at most 69 ticks, so those launched at frame 20 are done by frame 89, before the
    // effect ends at kEnd. With minimal effects switched on no coins appear, but the steps below
    // still run.
    for (int i = 0; i < kCoins && IsAtFrame(fx, 20) && !g_session.m_options.isMinEffect; ++i) LaunchCoin(fx);
    fx.StepStrDefault();
    if (fx.GetFrame() >= kEnd) fx.EndAfterThisTick();
}
