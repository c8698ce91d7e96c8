// Sprites that fly to the effect's target and get there at the end of their lives.
#include <algorithm>

#include "effect/missiles/missiles.h"
#include "effect/sprite_ways.h"
#include "render/math3d.h"
#include "world/space/directions.h"
#include "world/view/view.h"

// ---- Straight on

namespace {

// Two kinds of flight are launched here: `Throw` sends a sprite straight ahead, and
// `LaunchWinding` sends one on a wavering path with a trail. The public functions are meant to run
// on every frame of an effect, and work out from the frame number alone whether something is due
// and which shot of the volley it is. They keep no count of their own, so a skipped frame would
// lose its shot. In both kinds the speed is derived from the distance to the target at launch.
struct Thrown {
    const char* sprite;
    int duration = 20;
    float size = 1;
    float alpha = 254;
    RgbColor color{};
    float aside = 0;  // degrees
    bool isLight = false;
};

void UpdateThrown(CEffectPrim& prim) {
    MoveSprite(prim);
    // The camera can turn during the flight, so the spin is worked out again on each tick. Without
    // a view the last spin stays.
    if (const CView* view = GetView()) prim.m_spin = prim.m_rotation - view->m_longitude;
    if (prim.HasReachedTarget()) prim.End();
    StepSprite(prim);
}
constexpr PrimType kThrown{UpdateThrown, DrawSpriteParticles};

void Throw(CVexEffect& fx, const Thrown& thrown) {
    constexpr float kChest = -15;
    const Vec3 target = fx.GetTarget();
    CEffectPrim& prim = Launch(fx, kThrown);
    if (thrown.isLight) prim.m_renderFlags |= kRenderOwnBlend;
    prim.m_duration = thrown.duration;
    prim.m_offset.y = kChest;
    prim.SetRotationToward(target.x, target.z);
    // Turning by `aside` has to follow `SetRotationToward`, which sets the direction it starts
    // from, and precede the matrix, which is built from the result.
    prim.m_yaw = prim.m_rotation = FacingToYaw(prim.m_rotation + thrown.aside);
    prim.m_dirMatrix.MakeRotateY(DegToRad(static_cast<int>(prim.m_yaw)));
    // The duration must be set by now and must not be 0. A target 40 away with the usual 20 ticks
    // gives a speed of 2.
    prim.m_speed = prim.GetDistance(target.x, target.z) / static_cast<float>(prim.m_duration);
    prim.m_size = thrown.size;
    prim.m_alpha = thrown.alpha;
    prim.SetColor(thrown.color);
    prim.m_texFrameTicks = 1;
    prim.SetSprite(thrown.sprite);
}

constexpr int kInVolley = 4;
// Later shots are fainter and look like a trail behind the first. The callers check `number`
// against `kInVolley` before they use it as an index.
constexpr float kPaler[kInVolley] = {254, 180, 130, 80};

}  // namespace

void FireBalls(CVexEffect& fx) {
    constexpr int kFirst = 20, kEvery = 4;
    constexpr RgbColor kOrange{246, 199, 76};
    const int since = fx.GetFrame() - kFirst, number = since / kEvery;
    // Shots fall on frames 20, 24, 28 and 32. The test for a negative `since` is needed: frame 16
    // gives -4, which divides evenly by 4 and would make the index -1.
    if (since < 0 || since % kEvery != 0 || number >= kInVolley) return;
    EffectSound(fx, fx.GetFrame(), "effect\\EF_FireBall.wav");
    Throw(fx, {.sprite = "이팩트\\fireball",
               .size = 1.3f,
               .alpha = kPaler[number],
               .color = number == 0 ? RgbColor{} : kOrange});
}

void Spears(CVexEffect& fx) {
    constexpr int kEvery = 4;
    const int number = fx.GetFrame() / kEvery;
    if (!IsEvery(fx, kEvery) || number >= kInVolley) return;
    EffectSound(fx, fx.GetFrame(), "effect\\EF_FireBall.wav");
    Throw(fx, {.sprite = "이팩트\\창", .duration = 15, .alpha = kPaler[number]});
}

void FireBallSalvoes(CVexEffect& fx, const RgbColor (&colors)[3], bool areLight) {
    constexpr int kEvery = 6;
    constexpr float kAside[] = {0, -5, 5};
    PlainSound(fx, 5, "effect\\EF_FireBall.wav");
    // Three salvoes start at frames 0, 6 and 12. Each throws on four frames in a row and then
    // pauses for two, with alphas of 200, 160, 120 and 80.
    const int salvo = fx.GetFrame() / kEvery, number = fx.GetFrame() % kEvery;
    if (salvo >= static_cast<int>(std::size(colors)) || number >= kInVolley) return;
    Throw(fx, {.sprite = "이팩트\\fireball",
               .alpha = static_cast<float>(200 - 40 * number),
               .color = colors[salvo],
               .aside = kAside[salvo],
               .isLight = areLight});
}

// ---- Winding

namespace {

constexpr Vec3 kBreast{0, -10, 0};

// At which it reaches the target in so many ticks.
float SpeedToTarget(const CVexEffect& fx, int ticks) {
    const Vec3 target = fx.GetTarget();
    return fx.GetDistance(target.x, target.z) / static_cast<float>(ticks);
}

void LaunchBolt(CVexEffect& fx, const char* sprite, int angle, float size) {
    constexpr int kTicks = 40;
    LaunchWinding(fx, {.sprite = sprite,
                       .ticks = kTicks,
                       .start = kBreast,
                       .target = fx.GetTarget(),
                       .angle = angle,
                       .speed = SpeedToTarget(fx, kTicks),
                       .waver = 3.5f,
                       .size = size,
                       .trail = 12,
                       .color = {}});
}

}  // namespace

void SoulStrike(CVexEffect& fx, const char* sprite, int leastBolts) {
    constexpr int kFirst = 6, kEvery = 11, kMostBolts = 5;
    // The row is picked by level and spreads that many bolts evenly: level 4 gives -30, 30, 90 and
    // 150 degrees.
    constexpr struct {
        int first, step;  // degrees
    } kAngles[kMostBolts + 1] = {{2, 0}, {1, 0}, {90, 180}, {0, 90}, {-30, 60}, {-45, 45}};
    const int since = fx.GetFrame() - kFirst, number = since / kEvery;
    const int level = std::clamp(fx.m_level, 0, kMostBolts);
    // `leastBolts` can raise the number of bolts above the level, but the angles still come from
    // the row of the level. At level 1 the step is 0, so extra bolts follow the same path.
    if (since < 0 || since % kEvery != 0 || number >= std::max(level, leastBolts)) return;
    EffectSound(fx, fx.GetFrame(), "effect\\EF_SoulStrike.wav");
    LaunchBolt(fx, sprite, kAngles[level].first + number * kAngles[level].step, 2.75f);
}

void WaterBall(CVexEffect& fx) {
    if (!IsAt(fx, 0)) return;
    EffectSound(fx, 0, "effect\\wizard_waterball_chulung.wav");
    LaunchBolt(fx, "이팩트\\Waterball", 0, 0.75f);
}

void Streams(CVexEffect& fx, const RgbColor& color) {
    if (!IsAt(fx, 0)) return;
    // The speed is reckoned for 30 ticks but the streams last 60, so they cover the distance in
    // half of their life.
    constexpr int kTicks = 60, kArrives = 30;
    for (const int angle : {-90, 0, 90})
        LaunchWinding(fx, {.sprite = "이팩트\\particle1",
                           .ticks = kTicks,
                           .start = kBreast,
                           .target = fx.GetTarget(),
                           .angle = angle,
                           .speed = SpeedToTarget(fx, kArrives),
                           .waver = 2,
                           .size = 1.7f,
                           .trail = 7,
                           .color = color});
}
