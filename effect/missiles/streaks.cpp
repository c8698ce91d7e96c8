// Trails of what was thrown, and streaks over the ground. Of a block: `vecA` is where it begins, `startAngle`
// where it leads.
#include <algorithm>
#include <cmath>
#include <utility>

#include "effect/facing_squares.h"
#include "effect/missiles/missiles.h"
#include "effect/missiles/tubes.h"
#include "render/math3d.h"

// ---- Thrown. They fly in arches, each `radius` * 2 long. `point` holds how far in the arch it was in the
// last ticks, from 0 to 180, `pointDone` in which one.

namespace {

// Both the bouncing sparks and the single arches lose 5 of their alpha a tick from then on. One
// that had 125 is gone 25 ticks later, at 60.
constexpr int kGoesAfter = 35;  // ticks

// Works from the far end down, so that a value is moved on before it is overwritten. Slot 0 stays
// the present, and slot 1 equals it until the next step. Slot `count` is written too, so the
// arrays need at least count + 1 places.
void Remember(PrimShapeBlock& block, int count) {
    for (int i = count; i > 0; --i) {
        block.point[i] = block.point[i - 1];
        block.pointDone[i] = block.pointDone[i - 1];
    }
}

void UpdateBouncing(CEffectPrim& prim) {
    constexpr float kStep = 8, kArch = 180;
    for (PrimShapeBlock& block : prim.m_shape) {
        if (!CountBlock(block)) continue;
        if (block.counter > kGoesAfter) block.alpha = std::max(block.alpha - 5, 0);
        // Steps of 8 reach 176 after 22 ticks and 184 after 23, which becomes 4 in the next arch.
        // Carrying the rest over keeps the speed even across the bounce.
        block.point[0] += kStep;
        if (block.point[0] > kArch) {
            block.point[0] -= kArch;
            ++block.pointDone[0];
        }
        Remember(block, 20);
    }
}

Vec3 BouncingPlace(const PrimShapeBlock& block, int i) {
    constexpr float kLoss = 0.7f, kHigh = 1.5f;
    float radius = block.radius, far = 0;
    for (int arch = 0; arch < block.pointDone[i]; ++arch) {
        far += 2 * radius;
        radius *= kLoss;
    }
    // At 180 this adds twice the radius, just what the loop adds for a finished arch, so there is
    // no jump between arches.
    far += block.point[i] / 90 * radius;
    // `vecA` is a place in the world, so sparks stay on their course when the owner walks off. The
    // streaks further down are placed from `m_pos` instead.
    return block.vecA + Vec3{CosDeg(block.startAngle) * far,
                             -kHigh * radius * SinDeg(static_cast<int>(block.point[i])),
                             SinDeg(block.startAngle) * far};
}

void DrawBouncing(CEffectPrim& prim, const Matrix& view) {
    // Has to agree with the count that UpdateBouncing gives Remember: slots beyond that one aren't
    // kept up to date.
    constexpr int kTrail = 20;
    const auto color = [&](int i) -> RgbColor {
        // `m_subCounter` counts nothing here: it carries the SparkColors from BouncingSparks. The
        // trail grows paler to its end, red for example from 60 in green and blue at i = 0 to 200
        // at i = 20.
        switch (prim.m_subCounter) {
            case kSparksRed: return {255, 7 * i + 60, 7 * i + 60};
            case kSparksBlue: return {7 * i + 10, 7 * i + 10, 255};
            default: return {255, 200, 7 * i + 10};
        }
    };
    for (const PrimShapeBlock& block : std::as_const(prim.m_shape)) {
        if (block.alpha <= 0 || block.counter <= 0) continue;
        AddTubes(
            prim, 0, kTrail, [&](int i) { return BouncingPlace(block, i); },
            [&](int i) {
                return TubeLook{.radius = block.height, .alpha = block.alpha - 5 * i, .color = color(i)};
            },
            view);
    }
}

constexpr PrimType kBouncing{UpdateBouncing, DrawBouncing};

}  // namespace

void BouncingSparks(CVexEffect& fx, SparkColors colors) {
    constexpr int kLast = 3;
    if (!IsWithin(fx, 0, kLast)) return FollowOwner(fx);
    // The current frame is given as the frame to launch in, so each call within the window
    // launches a group of its own. Later calls just follow the owner.
    CEffectPrim& sparks = *LaunchGlow(fx, fx.GetFrame(), kBouncing, {"effect\\white02.bmp"});
    sparks.m_subCounter = colors;
    for (PrimShapeBlock& block : sparks.m_shape) {
        // Below zero a block waits: DrawBouncing skips it until its counter is above 0. The random
        // start keeps the sparks from setting out together.
        block.counter = -Random(26);
        block.height = 0.1f;
        block.alpha = 125 + Random(51);
        block.startAngle = Random(360);
        block.radius = static_cast<float>(6 + Random(8));
        block.vecA = fx.m_pos;
    }
}

// ---- In a single arch, off their owner. `vecB` is how high it is as a part of `radius`, and how long the
// trail.

namespace {

// Held at 180, the head stays where it landed while Remember goes on, so the trail draws in behind
// it. The head lands after 30 steps; with a trail of 5 the last slot gets there at step 34, just
// before the fading begins.
void StepArch(PrimShapeBlock& block) {
    constexpr float kStep = 6, kArch = 180;
    block.point[0] = std::min(block.point[0] + kStep, kArch);
    Remember(block, static_cast<int>(block.vecB.y));
}

void UpdateStreaks(CEffectPrim& prim) {
    for (PrimShapeBlock& block : prim.m_shape) {
        if (!CountBlock(block)) continue;
        if (block.counter > kGoesAfter) block.alpha = std::max(block.alpha - 5, 0);
        StepArch(block);
    }
}

// Kept in `m_flags`. DrawStreaks tests white last, so it would win if both were set.
constexpr std::uint32_t kStreakIsWhite = 0x1, kStreakIsBlue = 0x2;  // else golden

void DrawStreaks(CEffectPrim& prim, const Matrix& view) {
    constexpr float kLift = 5, kHalo = 4;
    for (const PrimShapeBlock& block : std::as_const(prim.m_shape)) {
        if (block.alpha <= 0 || block.counter <= 0) continue;
        const auto place = [&](int i) {
            const float far = block.point[i] / 90 * block.radius;
            // Half way, with a radius of 10 and `vecB.x` at 0.6, a streak is 10 away and 6 high.
            // kLift raises it by another 5, so y is 11 less than that of `m_pos`.
            const float high = block.radius * block.vecB.x * SinDeg(static_cast<int>(block.point[i]));
            return prim.m_pos +
                   Vec3{CosDeg(block.startAngle) * far, -high - kLift, SinDeg(block.startAngle) * far};
        };
        const auto look = [&](int i) {
            TubeLook tube{.radius = block.height,
                          .alpha = block.alpha - 10 * i,
                          .color = {255, 200, 30 * i},
                          .isLengthwise = true};
            if ((prim.m_flags & kStreakIsBlue) != 0) tube.color = {22 * i + 10, 22 * i + 10, 255};
            // Grows from 105 at the head to the full 255 at i = 5.
            if ((prim.m_flags & kStreakIsWhite) != 0) tube.color = {30 * i + 105, 30 * i + 105, 30 * i + 105};
            return tube;
        };
        const int trail = static_cast<int>(block.vecB.y);
        AddTubes(prim, 0, trail, place, look, view);
        // White ones are drawn twice along the same path: the second tube is blue and four times
        // as thick, and makes the glow around them.
        if ((prim.m_flags & kStreakIsWhite) == 0) continue;
        const auto halo = [&](int i) {
            return TubeLook{.radius = kHalo * block.height,
                            .alpha = block.alpha - 10 * i,
                            .color = {0, 0, 255},
                            .isLengthwise = true};
        };
        AddTubes(prim, 0, trail, place, halo, view);
    }
}

constexpr PrimType kStreaks{UpdateStreaks, DrawStreaks, true};

}  // namespace

void Streaks(CVexEffect& fx, const ThrownStreaks& look) {
    constexpr int kStepsBefore = 10;
    if (!IsWithin(fx, look.first, look.last)) return FollowOwner(fx);
    CEffectPrim& streaks = *LaunchGlow(fx, fx.GetFrame(), kStreaks, {"effect\\white02.bmp"});
    streaks.m_flags = look.isWhite ? kStreakIsWhite : look.areDrawnOut ? kStreakIsBlue : 0;
    const Vec3 target = fx.GetTarget();
    for (PrimShapeBlock& block : streaks.m_shape) {
        block.counter = -look.delay - Random(look.delaySpread);
        block.height = look.width;
        block.alpha = 125 + Random(look.alphaSpread);
        block.startAngle = Random(360);
        if (look.fleeTarget) {
            // HeadFor takes from where and to where. Here the target comes first, so the streak
            // leads away from it, and Turn then scatters it by up to 60 degrees to both sides.
            // This replaces the random angle set above.
            HeadFor(block, target, fx.m_pos);
            Turn(block.startAngle, Random(121) - 60);
        }
        block.radius = static_cast<float>(look.radius + Random(look.radiusSpread));
        block.vecB.x = look.height + 0.1f * static_cast<float>(Random(7));
        block.vecB.y = static_cast<float>(look.trail);
        // Has to come after `vecB.y` is set, since StepArch reads the length of the trail from it.
        // Ten steps of 6 put the head 60 degrees into its arch with the trail already behind it,
        // so it doesn't have to grow out of one point.
        for (int i = 0; look.areDrawnOut && i < kStepsBefore; ++i) StepArch(block);
    }
}

// ---- Over the ground to the target. `radius` is how long they are, `height` how thick.

namespace {

// A prim carries just the kind, in `m_subCounter`, and both GroundStreaks and DrawGroundStreaks
// look it up here. The rows are filled by position, so a field added in the middle shifts all the
// values after it.
struct GroundLook {
    const char* texture;
    int frames;              // in each four of them
    int delay, delaySpread;  // ticks
    float spread;            // of where they begin, to all sides
    // Here as in the pairs below, the spread is added to the value before it: 0.02 with a spread
    // of 0.08 gives 0.02 to 0.1.
    float width, widthSpread;
    float lift, liftSpread;
    float length, lengthSpread;
    bool getsThere;  // as long as the way is, and more
    RgbColor inner{}, outer{};
    float halo = 0;  // how many times as thick the outer tube is; 0: a little
    bool isOnTop = false;
};
// By `GroundStreakKind`
constexpr GroundLook kGroundLooks[] = {
    {"effect\\cloud11.tga", 2, 0, 20, 3, 0.25f, 0, 8, 4, 20, 20, false, {255, 255, 55}, {255, 255, 200}},
    {"effect\\alpha_center.tga", 4, 45, 20, 4, 0.05f, 0, 8, 4, 0, 60, true},
    {"effect\\alpha_center.tga",
     9,
     30,
     110,
     4,
     0.02f,
     0.08f,
     4,
     6,
     0,
     30,
     true,
     {255, 89, 182},
     {255, 89, 182},
     2},
    {"effect\\cloud11.tga",
     2,
     0,
     20,
     3,
     0.25f,
     0,
     8,
     4,
     20,
     20,
     false,
     {55, 55, 255},
     {55, 55, 255},
     0,
     true},
};

void UpdateGroundStreaks(CEffectPrim& prim) {
    constexpr int kComes = 5;
    const bool isSlow = prim.m_subCounter == kArrowStreaks;
    for (PrimShapeBlock& block : prim.m_shape) {
        if (!CountBlock(block)) continue;
        const bool comes = block.counter <= kComes;
        // Five ticks of 8 add 40, which are gone after ten of -4. Arrow streaks gain 10 and also
        // take ten ticks to lose them, so they are much fainter. At 0 a block stays there.
        block.alpha = std::max(block.alpha + (isSlow ? (comes ? 2 : -1) : (comes ? 8 : -4)), 0);
    }
}

void DrawGroundStreaks(CEffectPrim& prim, const Matrix& view) {
    constexpr int kSides = 5;
    const GroundLook& look = kGroundLooks[prim.m_subCounter];
    for (const PrimShapeBlock& block : std::as_const(prim.m_shape)) {
        const Vec3 end = block.vecA + Vec3{CosDeg(block.startAngle) * block.radius, 0,
                                           SinDeg(block.startAngle) * block.radius};
        TubeLook tube{.radius = block.height,
                      .alpha = block.alpha,
                      .color = look.inner,
                      .sides = kSides,
                      .blend = kCover,
                      .isOnTop = look.isOnTop};
        AddTube(prim, block.vecA, end, tube, view);
        // The outer tube goes over the same line and adds light, while the inner one covers. With
        // a `halo` of 2 a height of 0.05 becomes 0.1; without one, 0.25 becomes 0.5.
        tube.radius = look.halo > 0 ? block.height * look.halo : block.height + 0.25f;
        tube.color = look.outer;
        tube.blend = kAddLight;
        AddTube(prim, block.vecA, end, tube, view);
    }
}

constexpr PrimType kGroundStreaks{UpdateGroundStreaks, DrawGroundStreaks};

}  // namespace

void GroundStreaks(CVexEffect& fx, GroundStreakKind kind) {
    constexpr float kBehind = 15;
    const GroundLook& look = kGroundLooks[kind];
    // One group is launched in each frame below `frames`; from then on the effect follows its
    // owner.
    if (fx.GetFrame() >= look.frames) return FollowOwner(fx);
    CEffectPrim& streaks = *LaunchGlow(fx, fx.GetFrame(), kGroundStreaks, {look.texture});
    streaks.m_subCounter = kind;
    const Vec3 way = fx.GetTarget() - fx.m_pos;
    for (PrimShapeBlock& block : streaks.m_shape) {
        block.counter = -look.delay - Random(look.delaySpread);
        // Sets `startAngle`, which the place below is worked out from. The target is read at
        // launch, so streaks under way don't turn when it moves.
        HeadFor(block, fx.m_pos, fx.GetTarget());
        // Moves the start back against the heading: at an angle of 0, a `behind` of 10 takes 10
        // off x.
        const float behind = RandomBetween(0, kBehind);
        block.vecA =
            fx.m_pos + Vec3{RandomBetween(-look.spread, look.spread) - CosDeg(block.startAngle) * behind,
                            -RandomBetween(look.lift, look.lift + look.liftSpread),
                            RandomBetween(-look.spread, look.spread) - SinDeg(block.startAngle) * behind};
        block.height = RandomBetween(look.width, look.width + look.widthSpread);
        // A streak lies flat, so the height of the way is left out. With `length` 0 and a spread
        // of 60, a way of 100 gives 100 to 160.
        block.radius = RandomBetween(look.length, look.length + look.lengthSpread) +
                       (look.getsThere ? std::hypot(way.x, way.z) : 0);
    }
}
