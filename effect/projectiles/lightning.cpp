// Sparks and arcs of electricity.
#include <algorithm>
#include <array>

#include "effect/billboards.h"
#include "effect/projectiles/projectiles.h"
#include "effect/projectiles/tubes.h"
#include "render/math3d.h"

// ---- Sparks that scatter from the target

namespace {

void UpdateSparks(CEffectPrim& prim) {
    constexpr int kFadeInEnd = 10;
    for (Sparkle& spark : prim.Parts<Sparkle>()) {
        // A spark that is off does not age either, because the second test is then skipped.
        if (!spark.isOn || !AdvanceAge(spark.age)) continue;
        Turn(spark.turn, -5);
        // Sparks light up five times as fast as they fade. From 150 it takes 50 ticks to reach 0,
        // and the tick after that turns the spark off.
        spark.alpha += spark.age <= kFadeInEnd ? 15 : -3;
        if (spark.alpha < 0) spark.alpha = 0, spark.isOn = false;
        // As y grows downwards, a positive rise lifts the spark and a negative one lets it sink.
        spark.place.y -= spark.rise;
        MoveAlong(spark.place, spark.heading, spark.speed);
    }
}

constexpr PrimType kSparks{UpdateSparks, DrawFacingSquares<Sparkle>, true};

}  // namespace

void ShowThunderSparks(CVexEffect& fx, int count) {
    constexpr int kAside = 30;
    for (int i = 0; i < count; ++i) {
        CEffectPrim* sparks = LaunchOnOwnerAtFrame(fx, 0, kSparks, {"effect\\thunder_center.bmp"});
        if (sparks == nullptr) return;
        const Vec3 target = fx.GetTarget();
        for (Sparkle& spark : sparks->Parts<Sparkle>()) {
            spark.isOn = true;
            spark.colors = kSquareBlueLight;
            // Negative ages work as a delay, and the random part keeps the sparks from all
            // starting in the same tick.
            spark.age = Random(10) - 40;
            spark.radius = 0.1f + 0.05f * static_cast<float>(Random(16));
            spark.place = target + Vec3{0, -8, 0};
            // The sparks start at the target but keep the direction from the effect to it, so they
            // fly on past it, each turned a little to the side.
            spark.heading = GetHeading(fx.m_pos, target);
            Turn(spark.heading, Random(2 * kAside) - kAside);
            spark.speed = RandomBetween(0.75f, 1.25f);
            spark.rise = RandomBetween(1, -1);
        }
    }
}

// ---- Arcs

namespace {

// The number of segments as well: a line with both its ends has kPoints + 1 points.
constexpr int kPoints = 20;

// Returns where a point is on the half circle of its arc, in degrees. The first points are at the far end,
// the last ones at the foot.
int GetArcAngle(int point) { return std::min(9 * (kPoints + 1 - point), 180); }

Vec3 GetRandomShake(RandomPerTick& random, float most) {
    const auto aside = [&] { return random.Between(-most, most); };
    return {aside(), aside(), aside()};
}

struct Arc {
    int age = 0, alpha = 0;
    Vec3 foot;
    int heading = 0;
    float radius = 0;  // Half of the arc's length.
    float height = 0;  // As a multiple of the radius.
};

// The angle sets both the distance from the foot, which reaches two radii at 180 degrees, and the
// height, which is greatest at 90. With radius 10 and height 0.1, point 11 is 10 away and 2 + 1 =
// 3 above the foot. Each call draws new random numbers, so two calls for the same point give
// different places.
Vec3 GetArcPoint(const Arc& arc, int point, RandomPerTick& random) {
    constexpr float kTrembles = 0.3f, kLift = 2;
    const int angle = GetArcAngle(point);
    const float far = static_cast<float>(angle) / 90 * arc.radius;
    return arc.foot + GetRandomShake(random, kTrembles) +
           Vec3{CosDeg(arc.heading) * far, -kLift - arc.radius * arc.height * SinDeg(angle),
                SinDeg(arc.heading) * far};
}

void UpdateArcs(CEffectPrim& prim) {
    constexpr int kFadeInEnd = 25;
    constexpr float kLong = 15;
    for (Arc& arc : prim.Parts<Arc>()) {
        arc.radius += 0.4f;
        // An arc that starts with radius 0 passes this length in its 38th tick, and only then
        // begins to fade.
        if (arc.radius > kLong) arc.alpha -= 2;
        if (++arc.age <= kFadeInEnd) arc.alpha += 5 + Random(4);
        // DrawArcs skips arcs with alpha 0, but the arc keeps aging and growing.
        arc.alpha = std::max(arc.alpha, 0);
    }
}

template <bool kIsFlickering>
void DrawArcs(CEffectPrim& prim, const Matrix& view) {
    constexpr int kFirst = 1, kLast = 19;
    RandomPerTick& random = prim.m_random.RestartForFrame();
    for (const Arc& arc : prim.Parts<Arc>()) {
        if (arc.alpha <= 0) continue;
        const auto look = [&](int i) {
            // The low points are at the far end, so the arc is strongest and bluest there, and
            // gets paler and whiter towards its foot.
            TubeLook tube{.alpha = arc.alpha - 5 * i, .color = {6 * i, 6 * i, 255}, .isLengthwise = true};
            if (kIsFlickering) tube.color = {200, 0, 255}, tube.flicker = {50, 100, 0};
            return tube;
        };
        AddTubes(prim, kFirst, kLast, [&](int i) { return GetArcPoint(arc, i, random); }, look, view);
    }
}

constexpr PrimType kArcs{UpdateArcs, DrawArcs<false>}, kFlickeringArcs{UpdateArcs, DrawArcs<true>};

}  // namespace

void ShowElectricArcs(CVexEffect& fx, int frame, bool isFlickering) {
    constexpr int kTicks = 4;
    // Stands before the test of the frame, so it happens in each call and not just while arcs are
    // launched.
    FollowOwner(fx);
    // With frame = 10, arcs are launched at frames 10 to 13, two primitives each time. The
    // overlapping generations make the discharge look dense.
    if (!IsWithinFrames(fx, frame, frame + kTicks - 1)) return;
    for (const int turn : {0, 180}) {
        CEffectPrim& arcs =
            LaunchGlowingPrim(fx, isFlickering ? kFlickeringArcs : kArcs, {"effect\\elec1.tga"});
        for (int i = 0; Arc & arc : arcs.Parts<Arc>()) {
            // Headings are 45 degrees apart. The second primitive is turned by 180 degrees, so
            // four arcs in each fill the circle.
            arc.heading = 45 * i++ + turn;
            arc.height = 0.01f * static_cast<float>(Random(11));
            arc.foot = fx.m_pos + Vec3{0, isFlickering ? -5.0f : 0.0f, 0};
        }
    }
}

// ---- Bolts that wind towards the target

namespace {

struct Bolt {
    int age = 0, alpha = 0;
    Vec3 from;
    int heading = 0;
    float stretch = 0;  // The length of five segments of the bolt. It grows all the time.
    int phase = 0;      // The phase of the waves that run through the bolt, in degrees.
    float waves = 0;    // The height of the waves, as a fraction of `kWave` in `DrawBolts`.
};

void UpdateBolts(CEffectPrim& prim) {
    constexpr int kFadeInEnd = 10, kFadeOutStart = 20;
    for (Bolt& bolt : prim.Parts<Bolt>()) {
        ++bolt.age;
        // The bolt gets longer at a fixed rate, whatever the distance to the target. After 10
        // ticks the stretch is 6, and point 19 is 19 / 5 * 6 = 22.8 from the start.
        bolt.stretch += 0.6f;
        if (bolt.age <= kFadeInEnd) bolt.alpha += 15 + Random(6);
        if (bolt.age > kFadeOutStart) bolt.alpha = std::max(bolt.alpha - 5, 0);
        Turn(bolt.phase, 8);
    }
}

void DrawBolts(CEffectPrim& prim, const Matrix& view) {
    constexpr int kFirst = 1, kLast = 19, kMiddle = 10;
    constexpr float kTrembles = 0.5f, kLift = 8, kWave = 15;
    RandomPerTick& random = prim.m_random.RestartForFrame();
    for (const Bolt& bolt : prim.Parts<Bolt>()) {
        if (bolt.alpha <= 0) continue;
        const auto place = [&](int i) {
            const float far = static_cast<float>(i) / 5 * bolt.stretch;
            // 18 degrees per point over 20 segments make one full wave. UpdateBolts shifts the
            // phase, which lets the wave run along the bolt. Unlike in the arcs, low points are
            // near the start here.
            const float wave = kWave * bolt.waves * SinDeg(bolt.phase + 18 * (kPoints + 1 - i));
            return bolt.from + GetRandomShake(random, kTrembles) +
                   Vec3{CosDeg(bolt.heading) * far, -kLift - wave, SinDeg(bolt.heading) * far};
        };
        const auto look = [&](int i) {
            // Points 9 and 10 have the full alpha. It falls by 15 per point to both sides, by 120
            // at point 1 and by 135 at point 19.
            const int paler = 15 * (i < kMiddle ? kMiddle - 1 - i : i - kMiddle);
            return TubeLook{.alpha = bolt.alpha - paler,
                            .color = {0, 0, 255},
                            .flicker = {121, 121, 0},
                            .isLengthwise = true};
        };
        AddTubes(prim, kFirst, kLast, place, look, view);
    }
}

constexpr PrimType kBolts{UpdateBolts, DrawBolts};

}  // namespace

void ShowAimedLightning(CVexEffect& fx) {
    for (int i = 0; i < 2; ++i) {
        CEffectPrim* lightning = LaunchOnOwnerAtFrame(fx, 0, kBolts, {"effect\\elec1.tga"});
        if (lightning == nullptr) return;
        for (int phase = 0; Bolt & bolt : lightning->Parts<Bolt>()) {
            bolt.heading = GetHeading(fx.m_pos, fx.GetTarget());
            bolt.phase = phase;
            bolt.waves = 0.2f + 0.01f * static_cast<float>(Random(6));
            // Copied once, so a bolt stays where it was launched even if the owner moves on.
            bolt.from = fx.m_pos;
            // Phases alternate between 0 and 180, so that neighboring bolts swing in opposite
            // directions.
            phase = 180 - phase;
        }
    }
}

// ---- Arcs that start in the direction in which the owner looks, and turn aside one after the other. Red
// sheets of light connect them.

namespace {

// `kSweep` is the turn per tick in degrees, and its sign is the side to which the arcs turn.
template <int kSweep>
void UpdateSweeping(CEffectPrim& prim) {
    constexpr int kLater = 10, kFadeOutStart = 60;
    for (int sweepsAfter = 0; Arc & arc : prim.Parts<Arc>()) {
        // Set again in each tick, so the arcs follow the primitive. The launch leaves the foot
        // unset and relies on this.
        arc.foot = prim.m_pos + Vec3{0, -10, 0};
        // Arc n waits 10 * n ticks before it turns. At 2 degrees per tick, neighboring arcs end up
        // 20 degrees apart and keep that distance.
        if (++arc.age > sweepsAfter) Turn(arc.heading, kSweep);
        if (arc.age > kFadeOutStart) arc.alpha = std::max(arc.alpha - 6, 0);
        sweepsAfter += kLater;
    }
}

void DrawSweeping(CEffectPrim& prim, const Matrix& view) {
    const auto& arcs = prim.Parts<Arc>();
    RandomPerTick& random = prim.m_random.RestartForFrame();
    std::array<Vec3, kPoints + 1> first;
    // The points of the first arc are computed once and kept, because GetArcPoint trembles anew in
    // each call. The tube and the edges of all three sheets need the same points, otherwise gaps
    // would open between them.
    for (int i = 0; i <= kPoints; ++i) first[i] = GetArcPoint(arcs[0], i, random);
    const auto look = [&](int i) {
        return TubeLook{.alpha = arcs[0].alpha - 5 * i, .color = {255, 3 * i, 3 * i}, .isLengthwise = true};
    };
    AddTubes(prim, 0, kPoints, [&](int i) { return first[i]; }, look, view);
    for (int number = 1; number < 4; ++number) {
        // The arcs after the first are not drawn themselves, they only form the far edges of the
        // sheets. With the starting alphas 110, 80 and 50 the sheets get 36, 40 and 50.
        const int alpha = arcs[number].alpha / (4 - number);
        if (alpha <= 0) continue;
        Vec3 from = GetArcPoint(arcs[number], 0, random);
        for (int i = 0; i < kPoints; ++i) {
            const Vec3 to = GetArcPoint(arcs[number], i + 1, random);
            // The corners go around the quad. They are absolute because the foot already contains
            // the primitive's position.
            AddQuad(prim,
                    {.corner = {from, to, first[i + 1], first[i]},
                     .alpha = alpha,
                     .color = {255, 0, 0},
                     .isAbsolute = true},
                    view);
            // Passing the point on lets neighboring quads share an edge. A new call would move it.
            from = to;
        }
    }
}

constexpr PrimType kSweepingRight{UpdateSweeping<-2>, DrawSweeping, true};
constexpr PrimType kSweepingLeft{UpdateSweeping<2>, DrawSweeping, true};

}  // namespace

void ShowSweepingArcs(CVexEffect& fx) {
    // One entry for each arc of a primitive, the leading arc first.
    constexpr int kAlphas[] = {250, 110, 80, 50};
    for (const PrimType* type : {&kSweepingRight, &kSweepingLeft}) {
        CEffectPrim* arcs = LaunchOnOwnerAtFrame(fx, 0, *type, {"effect\\elec1.tga"});
        if (arcs == nullptr) return;
        for (int i = 0; Arc & arc : arcs->Parts<Arc>()) {
            arc.alpha = kAlphas[i++];
            // Turns the owner's rotation back by 90 degrees. Adding 270 instead of subtracting 90
            // keeps small rotations from going negative: 30 becomes 300, and 200 becomes 110.
            arc.heading = (static_cast<int>(fx.m_owner->m_rotation) + 270) % 360;
            // UpdateSweeping does not change the radius, so these arcs have their full reach of 40
            // at once, unlike those of UpdateArcs.
            arc.radius = 20;
            arc.height = 0.01f * static_cast<float>(Random(11));
        }
    }
}
