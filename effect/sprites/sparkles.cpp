/*
 * Launches small glowing sprites that rise, drift, circle or fly in arches. Simple motes get their
 * whole motion at launch, and the drifting spark has its own update function that keeps changing
 * its heading. Circling and arching sparks are described by a set of starting values and rates
 * handed to a shared launcher. Repeating effects use the frame number to space out launches, and
 * some also set the effect's duration as they go.
 */
#include "effect/flat_disc.h"
#include "effect/sprite_paths.h"
#include "effect/sprites/sprites.h"
#include "render/math3d.h"

namespace {

constexpr const char* kSpark = "이팩트\\particle1";

}  // namespace

// ---- Sparkles that rise from the ground

void LaunchRisingMote(CVexEffect& fx, const MoteLook& look) {
    CEffectPrim& mote = LaunchPrim(fx, kMovingSprite);
    mote.m_duration = 40;
    // Used only to place the mote 2 to 7 units from the centre. The matrix set after the offset
    // makes it move straight up.
    mote.m_dirMatrix.MakeRotateY(DegToRad(Random(360)));
    mote.SetOffsetInDirection({0, 0, static_cast<float>(2 + Random(6))});
    mote.m_dirMatrix.MakeRotateX(DegToRad(90));
    mote.m_speed = RandomHundredths(30, look.speeds);
    // Depends on both the speed and the duration, so they have to be set first.
    mote.m_accel = GetAccelToHalfSpeed(mote.m_speed, mote.m_duration);
    mote.m_size = RandomHundredths(look.least, look.sizes) * look.scale;
    mote.m_spinSpeed = 3;
    mote.FadeIn(10);
    mote.FadeOut(mote.m_duration / 5);
    mote.SetSprite(look.sprite);
}

void ShowSmallMotes(CVexEffect& fx) {
    // A mote lasts 10 ticks and a new one comes every 5, so about two are visible at a time.
    if (!IsFrameMultipleOf(fx, 5)) return;
    CEffectPrim& mote = LaunchPrim(fx, kMovingSprite);
    mote.m_duration = 10;
    mote.m_dirMatrix.MakeRotateX(DegToRad(90));
    mote.m_speed = static_cast<float>(20 + Random(20)) / 80;
    mote.m_accel = GetAccelToHalfSpeed(mote.m_speed, mote.m_duration);
    mote.m_size = 0.8f;
    mote.m_spinSpeed = 3;
    mote.m_alpha = 70;
    // Rises by a tenth of the maximum per tick, starting from 70 so that such a short-lived mote
    // is visible at once.
    mote.m_alphaSpeed = mote.m_alphaMax / 10;
    mote.FadeOut(2);
    mote.SetSprite("이팩트\\particle3");
}

// ---- Drifting

namespace {

struct Drift {
    // Used as a divisor, so it must never be 0. The values stored later are at least 5.
    int turnsEvery = 1;  // In ticks.
};

void UpdateDriftingSpark(CEffectPrim& prim) {
    // Moves before the turn, so a new heading takes effect on the next tick.
    MoveSprite(prim);
    int& turnsEvery = prim.GetState<Drift>().turnsEvery;
    // Tests for a multiple of the current interval, not for time since the last turn. After a turn
    // at frame 30 with a new interval of 7, the next one comes at frame 35, only 5 ticks later.
    if (prim.m_frame % turnsEvery == 0) {
        prim.m_speed = RandomHundredths(15, 35);
        // Yaw and pitch each change by -40 to 39 degrees from their present values, so the spark
        // wanders instead of jumping to an unrelated heading.
        prim.m_yaw += static_cast<float>(Random(80) - 40);
        prim.m_pitch += static_cast<float>(Random(80) - 40);
        prim.UpdateDirectionYawFirst();
        // The reference writes the new interval, 5 to 14 ticks, back into the primitive's state.
        turnsEvery = 5 + Random(10);
    }
    AnimateSprite(prim);
}
constexpr PrimType kDriftingSpark{UpdateDriftingSpark, DrawSpriteParticles};

}  // namespace

void ShowDriftingSpark(CVexEffect& fx) {
    if (!IsAtFrame(fx, 0)) return;
    constexpr int kTicks = 140;
    // Keeps the effect just as long as its only spark.
    fx.SetDuration(kTicks);
    CEffectPrim& spark = LaunchPrim(fx, kDriftingSpark);
    spark.m_duration = kTicks;
    spark.m_speed = RandomHundredths(15, 35);
    spark.m_yaw = static_cast<float>(Random(360));
    spark.m_pitch = static_cast<float>(Random(360));
    spark.UpdateDirectionYawFirst();
    spark.SetOffsetInDirection({0, 0, static_cast<float>(2 + Random(13))});
    spark.m_offset.y -= 10;
    spark.GetState<Drift>().turnsEvery = 5 + Random(25);
    spark.m_size = RandomHundredths(30, 70);
    spark.m_alpha = 0;
    spark.m_alphaMax = 80;
    // About 53 per tick, so the spark goes from 0 to its maximum of 80 in two ticks.
    spark.m_alphaSpeed = spark.m_alphaMax / 1.5f;
    spark.m_alphaTurns = true;
    spark.m_alphaKeys = {{40, 120, 200}, {100, 0, 80}};
    spark.SetSprite(kSpark);
}

// ---- Circling

namespace {

float GetRandomYaw() { return static_cast<float>(Random(360)); }

constexpr float kOverHead = -30;

}  // namespace

void ShowSparkFountain(CVexEffect& fx) {
    // Launches at frames 0 and 130 within the 200 ticks set below.
    if (!IsFrameMultipleOf(fx, 130)) return;
    fx.SetDuration(200);
    LaunchCirclingSprite(fx, kSpark, 300,
                         {.radius = {0.1f, 0.2f}, .yaw = {2, 15, -0.01f}, .y = {kOverHead, 0.1f, 0.005f}});
}

void ShowSpiralSparks(CVexEffect& fx) {
    constexpr float kOpens = 0.15f;
    constexpr int kCloses = 96;
    // Placed before the frame check so that the effect follows its owner between launches too.
    FollowOwner(fx);
    if (!IsFrameMultipleOf(fx, 10)) return;
    // The duration shrinks while the frame rises, so the effect ends after 250 ticks.
    fx.SetDuration(500 - fx.GetFrame());
    // Each spark starts at the same yaw and runs the same course, so sparks launched 10 ticks
    // apart line up along one spiral.
    LaunchCirclingSprite(
        fx, kSpark, 300,
        {.radius = {0.1f, kOpens, 0, {kCloses, -kOpens}}, .yaw = {2, 8, -0.01f}, .y = {kOverHead, 0.15f}});
}

void ShowTrapRemoval(CVexEffect& fx) {
    constexpr int kSparks = 12;
    PlaySoundAtEffect(fx, 0, "effect\\hunter_removetrap.wav");
    // Two bursts of 12 sparks, 7 ticks apart.
    if (!IsAtFrame(fx, 0) && !IsAtFrame(fx, 7)) return;
    for (int i = 0; i < kSparks; ++i) {
        // Slows the rise of 2 per tick and then reverses it. At 0.08 the spark turns after 25
        // ticks, half of its 50, and is back near its starting height at the end.
        const float fall = 0.08f + static_cast<float>(Random(10)) / 1000;
        CEffectPrim& spark = LaunchCirclingSprite(
            fx, kSpark, 50, {.radius = {0, 0.2f}, .yaw = {GetRandomYaw()}, .y = {0, -2, fall}});
        spark.m_size = 0.8f;
        spark.FadeOut(15);
    }
}

void ShowAspersio(CVexEffect& fx) {
    PlaySoundAtEffect(fx, 70, "effect\\priest_aspersio.wav");
    if (IsFrameMultipleOf(fx, 5) && IsWithinFrames(fx, 65, 135)) {
        // Repeated with the same value at each launch, so the effect's end doesn't move.
        fx.SetDuration(400);
        LaunchCirclingSprite(fx, kSpark, 40,
                             {.radius = {1.5f}, .yaw = {GetRandomYaw()}, .y = {kOverHead, 0.19f, 0.01f}})
            .FadeOut(10);
    }
    fx.StepStrDefault();
}

// ---- A circle on the ground from which sparks rise

namespace {

void LaunchCircleFloor(CVexEffect& fx) {
    // At 158 ticks, the disc outlasts a round of ShowSparkCircle by 13. Its fade-out therefore
    // overlaps the fade-in of the next disc, and the circle doesn't blink.
    CEffectPrim& floor = LaunchFlatDisc(fx, "effect\\alpha_down.tga", 158, {.radius = {15}, .isFull = true});
    floor.m_offset.y = -1;
    floor.m_alphaMax = 128;
    floor.FadeIn(10);
    floor.FadeOut(10);
}

void LaunchClosingRing(CVexEffect& fx) {
    // The radius shrinks by 0.15 per tick, from 14 to 2 over 80 ticks.
    CEffectPrim& ring = LaunchFlatDisc(fx, "effect\\ring_blue.tga", 80, {.radius = {14, -0.15f}, .width = 4});
    ring.m_offset.y = -1;
    ring.m_alpha = 5;
    ring.m_alphaMax = 200;
    ring.m_alphaSpeed = 10;
    ring.FadeOut(ring.m_duration / 5);
}

}  // namespace

void ShowSparkCircle(CVexEffect& fx) {
    constexpr int kRound = 145, kLastRing = 112;
    // Has to come before the checks below, so that the new round launches its floor and first ring
    // in the same tick.
    if (IsAtFrame(fx, kRound)) fx.Rewind();
    if (IsAtFrame(fx, 0)) LaunchCircleFloor(fx);
    // Rings start at frames 0, 28, 56, 84 and 112. The limit leaves out frame 140, which would put
    // a ring just before the next round's first.
    if (IsFrameMultipleOf(fx, 28) && fx.GetFrame() <= kLastRing) LaunchClosingRing(fx);
    if (!IsFrameMultipleOf(fx, 10)) return;
    constexpr float kRises = -0.2f;
    constexpr int kTicks = 130;
    // The radius starts between about 5 and 6.5, well inside the floor's 15. The last y value
    // takes away two thirds of the rising speed over the spark's life, from 0.2 to about 0.07 per
    // tick.
    CEffectPrim& spark = LaunchCirclingSprite(fx, kSpark, kTicks,
                                              {.radius = {5 + 0.75f * RandomHundredths(0, 200), 0.0005f},
                                               .yaw = {GetRandomYaw(), 2},
                                               .y = {0, kRises, kRises / kTicks / -1.5f}});
    spark.m_size = 0.7f + static_cast<float>(Random(10)) / 10;
    spark.FadeOut(kTicks / 3);
}

// ---- Three sparks that fly in arches from the effect's target

namespace {

struct Arch {
    Vec3 start;    // Relative to the effect.
    float length;  // Half of the distance that the spark flies.
    Vec3 target;   // Position in the world.
    float size;
    RgbColor color;
};
void LaunchArch(CVexEffect& fx, const Arch& arch, int angle) {
    constexpr int kTicks = 60;
    // The length is doubled back to the full distance: a length of 60 gives a speed of 2, or 120
    // units in 60 ticks.
    LaunchSpiralingSprite(fx, {.sprite = kSpark,
                               .ticks = kTicks,
                               .start = arch.start,
                               .target = arch.target,
                               .angle = angle,
                               .speed = arch.length / kTicks * 2,
                               .waver = 2,
                               .size = arch.size,
                               .trail = 7,
                               .color = arch.color});
}

constexpr int kArches[] = {-90, 0, 90};
constexpr float kBreast = -10;
// From 160 to 240, which keeps colours light. Callers set one channel to 255 to give the tint.
int RandomPaleShade() { return 160 + Random(81); }

}  // namespace

void ShowSparkArchesFromTarget(CVexEffect& fx) {
    if (!IsAtFrame(fx, 0)) return;
    // The height difference to the target is dropped, and the spark starts 10 above the effect's
    // own level.
    const Vec3 way = fx.GetTarget() - fx.m_pos, start{way.x, kBreast, way.z};
    for (int angle : kArches) {
        const float length = Vec3{way.x, 0, way.z}.Length() / 2;
        // The point aimed at mirrors the target across the effect, so the line of flight leads
        // through the effect. With the target 100 away, the length is 50 and the speed covers 100
        // units, enough to get from the target to the effect.
        LaunchArch(fx,
                   {start,
                    length,
                    fx.m_pos - way,
                    1.5f + 0.1f * static_cast<float>(Random(6)),
                    {RandomPaleShade(), RandomPaleShade(), 255}},
                   angle);
    }
}

void ShowSparkArchesAround(CVexEffect& fx) {
    // Launches three sparks on each of frames 0 to 4, 15 in total.
    if (fx.GetFrame() > 4) return;
    const auto aside = [] { return static_cast<float>(Random(7) - 3); };
    // A length of 0 makes the speed 0. The point aimed at lies at most 3 units away on each axis,
    // so these sparks stay close to the effect.
    for (int angle : kArches)
        LaunchArch(fx,
                   {{0, kBreast, 0},
                    0,
                    fx.m_pos + Vec3{aside(), 0, aside()},
                    1 + 0.1f * static_cast<float>(Random(6)),
                    {RandomPaleShade(), 255, RandomPaleShade()}},
                   angle);
}
