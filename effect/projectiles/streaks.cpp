// Thrown sparks and streaks with trails, and streaks over the ground.
#include <algorithm>
#include <array>
#include <cmath>

#include "effect/billboards.h"
#include "effect/projectiles/projectiles.h"
#include "effect/projectiles/tubes.h"
#include "render/math3d.h"

// ---- Sparks that bounce in arches

namespace {

constexpr int kFadeStart = 35;      // The age at which sparks and streaks begin to fade out, in ticks.
// This is also a limit for Streak::length: DrawStreaks reads the entry at index `length`, and the
// array ends at index 20. It has one entry more than this number because 20 tubes need 21 points.
constexpr int kMaxTrailTicks = 20;  // The length of the longest trail, in ticks.

// The states of the last ticks. The first one is the current state.
template <typename Moment>
using Trail = std::array<Moment, kMaxTrailTicks + 1>;

// Copies from the back, so that a state is read before it is overwritten; the oldest one drops
// out. {3, 2, 1} becomes {3, 3, 2}. The first two entries are equal afterwards, and the next tick
// changes the first one in place.
void ShiftTrail(auto& trail) { std::copy_backward(trail.begin(), trail.end() - 1, trail.end()); }

// A spark is launched with an age of zero or less, which serves as its delay, and it is drawn only
// once its age is positive. The trail begins with all of its moments at the start of the first
// arch, so it grows out of the starting point. Only the arch and the angle are stored;
// GetSparkPosition works out the place from them.
struct BouncingSpark {
    struct Moment {
        int arch = 0;     // The number of arches that the spark has finished.
        float angle = 0;  // The position in the current arch, from 0 to 180.
    };
    int age = 0, alpha = 0;
    Vec3 from;
    int heading = 0;
    float radius = 0;  // Of the first arch.
    SparkColors colors = kSparksGold;
    Trail<Moment> trail{};
};

void UpdateBouncing(CEffectPrim& prim) {
    constexpr float kStep = 8, kArch = 180;
    for (BouncingSpark& spark : prim.Parts<BouncingSpark>()) {
        if (!AdvanceAge(spark.age)) continue;
        // An alpha of 125 needs 25 of these steps to reach 0, and one of 175 needs 35.
        if (spark.age > kFadeStart) spark.alpha = std::max(spark.alpha - 5, 0);
        // These are references into the trail, so the steps below change the current state itself.
        // ShiftTrail must come after them to record the new state.
        auto& [arch, angle] = spark.trail.front();
        angle += kStep;
        if (angle > kArch) {
            // Carries the rest over, so that the speed stays even from arch to arch. After 22
            // steps the angle is 176; the next step gives 184, which becomes 4 degrees in the
            // following arch.
            angle -= kArch;
            ++arch;
        }
        ShiftTrail(spark.trail);
    }
}

// Adds up the widths of the finished arches, then the way within the current one. With a radius of
// 10, two finished arches cover 20 + 14 = 34, and the third has a radius of 4.9. At 90 degrees the
// spark is therefore 38.9 from its start and 1.5 * 4.9 = 7.35 above it.
Vec3 GetSparkPosition(const BouncingSpark& spark, const BouncingSpark::Moment& moment) {
    constexpr float kLoss = 0.7f, kHigh = 1.5f;
    float radius = spark.radius, far = 0;
    for (int arch = 0; arch < moment.arch; ++arch) {
        far += 2 * radius;
        radius *= kLoss;
    }
    // The way over the ground grows evenly with the angle: one radius at 90 degrees and two at
    // 180. This is exactly where the next arch begins, so the path has no jump.
    far += moment.angle / 90 * radius;
    return spark.from + Vec3{CosDeg(spark.heading) * far,
                             -kHigh * radius * SinDeg(static_cast<int>(moment.angle)),
                             SinDeg(spark.heading) * far};
}

// `i` counts the ticks back from the head of the trail, and the colour gets paler towards the
// tail. DrawBouncing passes at most 19, which gives 7 * 19 + 60 = 193, so the parts stay below
// 255.
RgbColor GetSparkColor(SparkColors colors, int i) {
    switch (colors) {
        case kSparksRed: return {255, 7 * i + 60, 7 * i + 60};
        case kSparksBlue: return {7 * i + 10, 7 * i + 10, 255};
        default: return {255, 200, 7 * i + 10};
    }
}

void DrawBouncing(CEffectPrim& prim, const Matrix& view) {
    for (const BouncingSpark& spark : prim.Parts<BouncingSpark>()) {
        if (spark.alpha <= 0 || spark.age <= 0) continue;
        AddTubes(
            prim, 0, kMaxTrailTicks, [&](int i) { return GetSparkPosition(spark, spark.trail[i]); },
            [&](int i) {
                // The alpha falls by 5 from tube to tube, and AddTube skips tubes whose alpha is
                // not positive. At an alpha of 60 only the tubes 0 to 11 remain, so the trail gets
                // shorter from its tail while the spark fades.
                return TubeLook{.alpha = spark.alpha - 5 * i, .color = GetSparkColor(spark.colors, i)};
            },
            view);
    }
}

constexpr PrimType kBouncing{UpdateBouncing, DrawBouncing};

}  // namespace

void ShowBouncingSparks(CVexEffect& fx, SparkColors colors) {
    constexpr int kLast = 3;
    // Must come before the test of the frame, so that the effect keeps following the owner after
    // the last sparks have been launched.
    FollowOwner(fx);
    if (!IsWithinFrames(fx, 0, kLast)) return;
    CEffectPrim& sparks = LaunchGlowingPrim(fx, kBouncing, {"effect\\white02.bmp"});
    for (BouncingSpark& spark : sparks.Parts<BouncingSpark>()) {
        spark.colors = colors;
        spark.age = -Random(26);
        spark.alpha = 125 + Random(51);
        spark.heading = Random(360);
        spark.radius = static_cast<float>(6 + Random(8));
        // Stores the position at launch in the spark. The arches stay where they began, even if
        // the effect moves on with the owner.
        spark.from = fx.m_pos;
    }
}

// ---- Streaks that fly away from the owner in a single arch

namespace {

enum StreakColor { kGoldenStreak, kBlueStreak, kWhiteStreak };

struct Streak {
    StreakColor color = kGoldenStreak;
    int age = 0, alpha = 0;
    int heading = 0;
    float radius = 0;  // Half of the distance that the streak flies.
    float height = 0;  // The height of the arch, as a multiple of the radius.
    float thickness = 0;
    int length = 0;         // The length of the trail, in ticks.
    Trail<float> angles{};  // The positions in the arch, from 0 to 180.
};

// After 30 steps the angle stays at 180, where the streak lands. The later steps still shift the
// trail, so its tail catches up with the head and shrinks into that point. ShowThrownStreaks also
// calls this ahead of time to draw out a trail.
void MoveAlongArch(Streak& streak) {
    constexpr float kStep = 6, kArch = 180;
    streak.angles[0] = std::min(streak.angles[0] + kStep, kArch);
    ShiftTrail(streak.angles);
}

void UpdateStreaks(CEffectPrim& prim) {
    for (Streak& streak : prim.Parts<Streak>()) {
        if (!AdvanceAge(streak.age)) continue;
        if (streak.age > kFadeStart) streak.alpha = std::max(streak.alpha - 5, 0);
        MoveAlongArch(streak);
    }
}

// The path is a single arch that starts at the position of the prim, which its streaks share, and
// lies 5 units higher. The angles are whole multiples of 6, so turning them into integers for
// SinDeg loses nothing.
void DrawStreaks(CEffectPrim& prim, const Matrix& view) {
    constexpr float kLift = 5, kHalo = 4;
    for (const Streak& streak : prim.Parts<Streak>()) {
        if (streak.alpha <= 0 || streak.age <= 0) continue;
        const auto place = [&](int i) {
            const float far = streak.angles[i] / 90 * streak.radius;
            const float high = streak.radius * streak.height * SinDeg(static_cast<int>(streak.angles[i]));
            return prim.m_pos +
                   Vec3{CosDeg(streak.heading) * far, -high - kLift, SinDeg(streak.heading) * far};
        };
        // The colours get brighter towards the tail, while the alpha falls by 10 per tube. White
        // reaches 30 * 5 + 105 = 255 at the sixth tube, so a trail of more than six ticks would
        // leave the range of the colour.
        const auto look = [&](int i) {
            TubeLook tube{.radius = streak.thickness,
                          .alpha = streak.alpha - 10 * i,
                          .color = {255, 200, 30 * i},
                          .isLengthwise = true};
            if (streak.color == kBlueStreak) tube.color = {22 * i + 10, 22 * i + 10, 255};
            if (streak.color == kWhiteStreak) tube.color = {30 * i + 105, 30 * i + 105, 30 * i + 105};
            return tube;
        };
        AddTubes(prim, 0, streak.length, place, look, view);
        // Only white streaks get a second set of tubes along the same path, four times as thick
        // and blue. It adds its light to the first set, which leaves a bright core in a blue glow.
        if (streak.color != kWhiteStreak) continue;
        const auto halo = [&](int i) {
            return TubeLook{.radius = kHalo * streak.thickness,
                            .alpha = streak.alpha - 10 * i,
                            .color = {0, 0, 255},
                            .isLengthwise = true};
        };
        AddTubes(prim, 0, streak.length, place, halo, view);
    }
}

constexpr PrimType kStreaks{UpdateStreaks, DrawStreaks, true};

}  // namespace

void ShowThrownStreaks(CVexEffect& fx, const ThrownStreaks& look) {
    constexpr int kStepsBefore = 10;
    FollowOwner(fx);
    if (!IsWithinFrames(fx, look.first, look.last)) return;
    CEffectPrim& streaks = LaunchGlowingPrim(fx, kStreaks, {"effect\\white02.bmp"});
    const Vec3 target = fx.GetTarget();
    for (Streak& streak : streaks.Parts<Streak>()) {
        // `isWhite` takes precedence: `areDrawnOut` decides about the colour only if it is false.
        streak.color = look.isWhite ? kWhiteStreak : look.areDrawnOut ? kBlueStreak : kGoldenStreak;
        streak.age = -look.delay - Random(look.delaySpread);
        streak.thickness = look.width;
        streak.alpha = 125 + Random(look.alphaSpread);
        streak.heading = Random(360);
        if (look.fleeTarget) {
            // The heading leads from the target to the effect, and so on beyond it, away from the
            // target. It is then turned by up to 60 degrees to either side.
            streak.heading = GetHeading(target, fx.m_pos);
            Turn(streak.heading, Random(121) - 60);
        }
        streak.radius = static_cast<float>(look.radius + Random(look.radiusSpread));
        // Adds 0 to 0.6 in steps of 0.1, so the default of 0.8 gives heights from 0.8 to 1.4 times
        // the radius.
        streak.height = look.height + 0.1f * static_cast<float>(Random(7));
        streak.length = look.trail;
        // Ten steps of 6 degrees put the head at 60 degrees before the first drawing. With a trail
        // of 3 the angles are then 60, 60, 54 and 48, so the tail is already spread out when the
        // streak appears.
        for (int i = 0; look.areDrawnOut && i < kStepsBefore; ++i) MoveAlongArch(streak);
    }
}

// ---- Streaks over the ground to the target

namespace {

// Both ends are fixed at launch, and only the age and the alpha change later. The look is a copy,
// so the streak does not depend on the caller's object.
struct GroundStreak {
    int age = 0, alpha = 0;
    GroundStreakLook look{};
    Vec3 from, to;
    float thickness = 0;
};

void UpdateGroundStreaks(CEffectPrim& prim) {
    constexpr int kFadeInEnd = 5;
    for (GroundStreak& streak : prim.Parts<GroundStreak>()) {
        if (!AdvanceAge(streak.age)) continue;
        // The streak starts with an alpha of 0. With steps of 8 and 4, five gains make 40, and ten
        // losses use them up again.
        const int changes = streak.age <= kFadeInEnd ? streak.look.fadeInStep : -streak.look.fadeOutStep;
        streak.alpha = std::max(streak.alpha + changes, 0);
    }
}

void DrawGroundStreaks(CEffectPrim& prim, const Matrix& view) {
    constexpr int kSides = 5;
    for (const GroundStreak& streak : prim.Parts<GroundStreak>()) {
        const GroundStreakLook& look = streak.look;
        TubeLook tube{.radius = streak.thickness,
                      .alpha = streak.alpha,
                      .color = look.inner,
                      .sides = kSides,
                      .blend = kCover,
                      .isOnTop = look.isOnTop};
        AddTube(prim, streak.from, streak.to, tube, view);
        // A thickness of 0.25 without a halo gives an outer tube of 0.5. With the halo of 2 in
        // kArrowRain, a thickness of 0.05 gives 0.1. The inner tube covers what is behind it, and
        // the outer one, drawn second, adds its light on top.
        tube.radius = look.halo > 0 ? streak.thickness * look.halo : streak.thickness + 0.25f;
        tube.color = look.outer;
        tube.blend = kAddLight;
        AddTube(prim, streak.from, streak.to, tube, view);
    }
}

constexpr PrimType kGroundStreaks{UpdateGroundStreaks, DrawGroundStreaks};

}  // namespace

void ShowGroundStreaks(CVexEffect& fx, const GroundStreakLook& look) {
    constexpr float kBehind = 15;
    FollowOwner(fx);
    if (fx.GetFrame() >= look.frames) return;
    CEffectPrim& streaks = LaunchGlowingPrim(fx, kGroundStreaks, {look.texture});
    const Vec3 way = fx.GetTarget() - fx.m_pos;
    const int heading = GetHeading(fx.m_pos, fx.GetTarget());
    for (GroundStreak& streak : streaks.Parts<GroundStreak>()) {
        streak.look = look;
        streak.age = -look.delay - Random(look.delaySpread);
        // Moves the start back against the direction of flight by up to 15 units, so the streaks
        // do not begin in one line.
        const float behind = RandomBetween(0, kBehind);
        streak.from = fx.m_pos + Vec3{RandomBetween(-look.spread, look.spread) - CosDeg(heading) * behind,
                                      -RandomBetween(look.lift, look.lift + look.liftSpread),
                                      RandomBetween(-look.spread, look.spread) - SinDeg(heading) * behind};
        streak.thickness = RandomBetween(look.width, look.width + look.widthSpread);
        // The length counts from the streak's own start. kCloudStreaks gives 20 to 40 units
        // wherever the target is; kArrowStreaks gives the distance over the ground plus 0 to 60.
        // Heights are ignored, and the streak stays level.
        const float length = RandomBetween(look.length, look.length + look.lengthSpread) +
                             (look.getsThere ? std::hypot(way.x, way.z) : 0);
        streak.to = streak.from + Vec3{CosDeg(heading) * length, 0, SinDeg(heading) * length};
    }
}
