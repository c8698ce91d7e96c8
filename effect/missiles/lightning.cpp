// Sparks and arcs of electricity. Of an arc's block: `vecA` is its foot, `startAngle` where it leads,
// `radius` half its length, `height` its height as a part of that.
#include <algorithm>
#include <array>
#include <utility>

#include "effect/facing_squares.h"
#include "effect/missiles/missiles.h"
#include "effect/missiles/tubes.h"
#include "render/math3d.h"

// ---- Sparks that scatter from the target

namespace {

// Four kinds of lightning share one pattern: a public function launches elements and sets up their
// shape blocks, an update function ages, turns and fades the blocks, and a draw function builds
// the picture from them. The sparks are flat squares that move by themselves. The other kinds are
// chains of tubes through points computed anew for each draw, with a random tremble that makes
// them crackle. Because of that tremble, a point that two shapes share has to be computed once and
// kept.
void UpdateSparks(CEffectPrim& prim) {
    constexpr int kComes = 10;
    for (PrimShapeBlock& block : prim.m_shape) {
        if (block.kind != 1 || !CountBlock(block)) continue;
        Turn(block.arc, -5);
        block.alpha += block.counter <= kComes ? 15 : -3;
        // Clearing `kind` retires the spark, so that the test above skips it from the next tick
        // on.
        if (block.alpha < 0) block.alpha = block.kind = 0;
        block.vecA.y += block.point[2];
        MoveAlongHeading(block);
    }
}

constexpr PrimType kSparks{UpdateSparks, DrawBlockQuads, true};

}  // namespace

void ThunderSparks(CVexEffect& fx, int count) {
    constexpr int kAside = 30;
    for (int i = 0; i < count; ++i) {
        CEffectPrim* sparks = LaunchGlow(fx, 0, kSparks, {"effect\\thunder_center.bmp"});
        if (sparks == nullptr) return;
        const Vec3 target = fx.GetTarget();
        sparks->m_shape[0].pointDone[2] = kSquareBlueLight;
        for (PrimShapeBlock& block : sparks->m_shape) {
            block.kind = 1;
            // Counters from -40 to -31 hold the sparks back by differing times.
            block.counter = Random(10) - 40;
            block.radius = 0.1f + 0.05f * static_cast<float>(Random(16));
            block.vecA = target + Vec3{0, -8, 0};
            // The spark starts at the target but heads the way the effect came, so it flies on
            // beyond it. `HeadFor` sets the angle that the next line spreads by up to 30 degrees.
            HeadFor(block, fx.m_pos, target);
            Turn(block.startAngle, Random(2 * kAside) - kAside);
            block.point[1] = RandomBetween(0.75f, 1.25f);
            block.point[2] = RandomBetween(-1, 1);
        }
    }
}

// ---- Arcs

namespace {

constexpr int kPoints = 20;

// Where a point of an arch is in its half circle: the first ones have come down, the last ones are at its
// foot.
int ArchAngle(int point) { return std::min(9 * (kPoints + 1 - point), 180); }

Vec3 Tremble(float most) {
    return {RandomBetween(-most, most), RandomBetween(-most, most), RandomBetween(-most, most)};
}

Vec3 ArchPoint(const PrimShapeBlock& block, int point) {
    constexpr float kTrembles = 0.3f, kLift = 2;
    const int angle = ArchAngle(point);
    // The angle also gives the distance: 90 degrees is one radius out, at the top of the arch, and
    // 180 is two radii out, at its far end. Point 11 is the top, and points 0 and 1 both lie at
    // the far end.
    const float far = static_cast<float>(angle) / 90 * block.radius;
    // Each call trembles anew, so two calls for the same point give different places.
    return block.vecA + Tremble(kTrembles) +
           Vec3{CosDeg(block.startAngle) * far, -kLift - block.radius * block.height * SinDeg(angle),
                SinDeg(block.startAngle) * far};
}

void UpdateArcs(CEffectPrim& prim) {
    constexpr int kComes = 25;
    constexpr float kLong = 15;
    for (PrimShapeBlock& block : prim.m_shape) {
        block.radius += 0.4f;
        if (block.radius > kLong) block.alpha -= 2;
        // 25 ticks of 5 to 8 bring the alpha to between 125 and 200 if it starts at 0.
        if (++block.counter <= kComes) block.alpha += 5 + Random(4);
        block.alpha = std::max(block.alpha, 0);
    }
}

constexpr std::uint32_t kArcFlickers = 0x1;

void DrawArcs(CEffectPrim& prim, const Matrix& view) {
    constexpr int kFirst = 1, kLast = 19;
    for (const PrimShapeBlock& block : std::as_const(prim.m_shape)) {
        if (block.alpha <= 0) continue;
        const auto look = [&](int i) {
            // Higher numbers are nearer the foot, so the arc gets paler and less purely blue
            // towards it.
            TubeLook tube{.alpha = block.alpha - 5 * i, .color = {6 * i, 6 * i, 255}, .isLengthwise = true};
            if ((prim.m_flags & kArcFlickers) != 0) tube.color = {200, 0, 255}, tube.flicker = {50, 100, 0};
            return tube;
        };
        AddTubes(
            prim, kFirst, kLast, [&](int i) { return ArchPoint(block, i); }, look, view);
    }
}

constexpr PrimType kArcs{UpdateArcs, DrawArcs};

}  // namespace

void ElectricArcs(CVexEffect& fx, int frame, bool isFlickering) {
    constexpr int kTicks = 4;
    // Arcs are launched on four frames in a row, two elements on each. On other frames the effect
    // just keeps up with its owner.
    if (!IsWithin(fx, frame, frame + kTicks - 1)) return FollowOwner(fx);
    for (const int turn : {0, 180}) {
        CEffectPrim& arcs = *LaunchGlow(fx, fx.GetFrame(), kArcs, {"effect\\elec1.tga"});
        if (isFlickering) arcs.m_flags = kArcFlickers;
        for (int i = 0; PrimShapeBlock & block : arcs.m_shape) {
            // Steps of 45 degrees fill one half of the circle, and the second element, turned by
            // 180, fills the other.
            block.startAngle = 45 * i++ + turn;
            block.height = 0.01f * static_cast<float>(Random(11));
            block.vecA = fx.m_pos + Vec3{0, isFlickering ? -5.0f : 0.0f, 0};
        }
    }
}

// ---- Four that wind to the target. `arc` is the phase of the waves that run through them.

namespace {

void UpdateAimed(CEffectPrim& prim) {
    constexpr int kComes = 10, kGoes = 20;
    for (PrimShapeBlock& block : prim.m_shape) {
        ++block.counter;
        block.radius += 0.6f;
        if (block.counter <= kComes) block.alpha += 15 + Random(6);
        // Between ticks 11 and 20 the alpha is left alone. A bolt that reached 200 is gone 40
        // ticks after the fade begins.
        if (block.counter > kGoes) block.alpha = std::max(block.alpha - 5, 0);
        Turn(block.arc, 8);
    }
}

void DrawAimed(CEffectPrim& prim, const Matrix& view) {
    constexpr int kFirst = 1, kLast = 19, kMiddle = 10;
    constexpr float kTrembles = 0.5f, kLift = 8, kWave = 15;
    for (const PrimShapeBlock& block : std::as_const(prim.m_shape)) {
        if (block.alpha <= 0) continue;
        const auto place = [&](int i) {
            const float far = static_cast<float>(i) / 5 * block.radius;
            // The points are 18 degrees apart, so the wave repeats after 20 of them. With `height`
            // from 0.2 to 0.25 it swings by 3 to 3.75, and the growing `arc` makes it run along
            // the bolt.
            const float wave = kWave * block.height * SinDeg(block.arc + 18 * (kPoints + 1 - i));
            return block.vecA + Tremble(kTrembles) +
                   Vec3{CosDeg(block.startAngle) * far, -kLift - wave, SinDeg(block.startAngle) * far};
        };
        const auto look = [&](int i) {
            // Points 9 and 10 keep the full alpha. It drops by 15 a point towards both ends, to
            // 120 less at point 1 and 135 less at point 19.
            const int paler = 15 * (i < kMiddle ? kMiddle - 1 - i : i - kMiddle);
            return TubeLook{.alpha = block.alpha - paler,
                            .color = {0, 0, 255},
                            .flicker = {121, 121, 0},
                            .isLengthwise = true};
        };
        AddTubes(prim, kFirst, kLast, place, look, view);
    }
}

constexpr PrimType kAimed{UpdateAimed, DrawAimed};

}  // namespace

void AimedLightning(CVexEffect& fx) {
    for (int i = 0; i < 2; ++i) {
        CEffectPrim* lightning = LaunchGlow(fx, 0, kAimed, {"effect\\elec1.tga"});
        if (lightning == nullptr) return;
        for (int phase = 0; PrimShapeBlock & block : lightning->m_shape) {
            HeadFor(block, fx.m_pos, fx.GetTarget());
            block.arc = phase;
            block.height = 0.2f + 0.01f * static_cast<float>(Random(6));
            block.vecA = fx.m_pos;
            // The phase alternates between 0 and 180, so neighbouring blocks wave in opposite
            // directions and cross each other.
            phase = 180 - phase;
        }
    }
}

// ---- One that looks where its owner does, with red sheets of light to three others. They sweep aside.

namespace {

constexpr std::uint32_t kSweepsLeft = 0x1;

void UpdateSweeping(CEffectPrim& prim) {
    constexpr int kLater = 10, kGoes = 60;
    for (int sweepsAfter = 0; PrimShapeBlock & block : prim.m_shape) {
        // The foot is taken from the element again on each tick, so the arcs go along when it
        // moves.
        block.vecA = prim.m_pos + Vec3{0, -10, 0};
        // Each block starts to turn 10 ticks after the one before it, at 2 degrees a tick. The
        // arcs thus fan out, and the first two end up 20 degrees apart.
        if (++block.counter > sweepsAfter) Turn(block.startAngle, (prim.m_flags & kSweepsLeft) != 0 ? 2 : -2);
        if (block.counter > kGoes) block.alpha = std::max(block.alpha - 6, 0);
        sweepsAfter += kLater;
    }
}

void DrawSweeping(CEffectPrim& prim, const Matrix& view) {
    const ShapeBlocks& blocks = prim.m_shape;
    std::array<Vec3, kPoints + 1> arc;
    // These points are stored because both the tubes and the three sheets use them. Computing them
    // again would tear the sheets away from the arc.
    for (int i = 0; i <= kPoints; ++i) arc[i] = ArchPoint(blocks[0], i);
    const auto look = [&](int i) {
        return TubeLook{.alpha = blocks[0].alpha - 5 * i, .color = {255, 3 * i, 3 * i}, .isLengthwise = true};
    };
    AddTubes(
        prim, 0, kPoints, [&](int i) { return arc[i]; }, look, view);
    for (int number = 1; number < ShapeBlocks::kCount; ++number) {
        // The divisor makes up for the lower alphas of the later blocks: 110, 80 and 50 become 36,
        // 40 and 50 when there are four blocks.
        const int alpha = blocks[number].alpha / (ShapeBlocks::kCount - number);
        if (alpha <= 0) continue;
        Vec3 from = ArchPoint(blocks[number], 0);
        for (int i = 0; i < kPoints; ++i) {
            const Vec3 to = ArchPoint(blocks[number], i + 1);
            AddQuad(prim,
                    {.corner = {from, to, arc[i + 1], arc[i]},
                     .alpha = alpha,
                     .color = {255, 0, 0},
                     .isAbsolute = true},
                    view);
            // Reusing the point as the next start lets neighbouring quads share an edge, without
            // gaps from the tremble.
            from = to;
        }
    }
}

constexpr PrimType kSweeping{UpdateSweeping, DrawSweeping, true};

}  // namespace

void SweepingArcs(CVexEffect& fx) {
    constexpr int kAlphas[] = {250, 110, 80, 50};
    // Both elements start out alike and sweep to opposite sides.
    for (const std::uint32_t flags : {0u, kSweepsLeft}) {
        CEffectPrim* arcs = LaunchGlow(fx, 0, kSweeping, {"effect\\elec1.tga"});
        if (arcs == nullptr) return;
        arcs->m_flags = flags;
        for (int i = 0; PrimShapeBlock & block : arcs->m_shape) {
            block.alpha = kAlphas[i++];
            // The owner must exist, since its rotation gives the direction. Adding 270 turns a
            // rotation of 90 into an angle of 0.
            block.startAngle = (static_cast<int>(fx.m_owner->m_rotation) + 270) % 360;
            block.radius = 20;
            block.height = 0.01f * static_cast<float>(Random(11));
        }
    }
}
