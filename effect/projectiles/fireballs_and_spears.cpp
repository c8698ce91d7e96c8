// Sprites that fly to the effect's target and reach it at the end of their lives.
#include <algorithm>

#include "effect/projectiles/projectiles.h"
#include "effect/sprite_paths.h"
#include "render/math3d.h"
#include "world/space/directions.h"
#include "world/view/view.h"

// ---- Straight flight

namespace {

// The defaults describe a plain sprite that flies straight at the target. Callers name only what
// differs.
struct ThrownSprite {
    const char* sprite;
    int duration = 20;
    float size = 1;
    float alpha = 254;
    RgbColor color{};
    float aside = 0;  // How far the sprite's direction is off the target, in degrees.
    bool isLight = false;
};

void UpdateThrown(CEffectPrim& prim) {
    MoveSprite(prim);
    // Subtracting the camera's longitude keeps the picture turned along its flight when the camera
    // rotates. Without a view the last spin stays.
    if (const CView* view = GetView()) prim.m_spin = prim.m_rotation - view->m_longitude;
    // Can end the sprite before its duration has run out.
    if (prim.HasReachedTarget()) prim.End();
    AnimateSprite(prim);
}
constexpr PrimType kThrown{UpdateThrown, DrawSpriteParticles};

// Aims once, at launch: the target's position is read here and UpdateThrown does not steer. The
// duration has to be set before the speed, which is the distance divided by it. A target 40 away
// and a duration of 20 give a speed of 2 per tick.
void LaunchThrownSprite(CVexEffect& fx, const ThrownSprite& thrown) {
    constexpr float kChest = -15;
    const Vec3 target = fx.GetTarget();
    CEffectPrim& prim = LaunchPrim(fx, kThrown);
    if (thrown.isLight) prim.m_renderFlags |= kRenderOwnBlend;
    prim.m_duration = thrown.duration;
    prim.m_offset.y = kChest;
    prim.SetRotationToward(target.x, target.z);
    // The deviation goes into both the yaw and the rotation, so flight and picture turn together.
    // The speed below still comes from the straight distance, so a sprite with a deviation passes
    // beside the target.
    prim.m_yaw = prim.m_rotation = FacingToYaw(prim.m_rotation + thrown.aside);
    // The yaw is cut to whole degrees before it becomes the direction of flight.
    prim.m_dirMatrix.MakeRotateY(DegToRad(static_cast<int>(prim.m_yaw)));
    prim.m_speed = prim.GetDistance(target.x, target.z) / static_cast<float>(prim.m_duration);
    prim.m_size = thrown.size;
    prim.m_alpha = thrown.alpha;
    prim.SetColor(thrown.color);
    prim.m_texFrameTicks = 1;
    prim.SetSprite(thrown.sprite);
}

constexpr int kVolleySize = 4;
// The sprites of a volley follow each other on the same path and get paler, so that they look like
// a trail.
constexpr float kVolleyAlphas[kVolleySize] = {254, 180, 130, 80};

}  // namespace

void ShowFireBalls(CVexEffect& fx) {
    constexpr int kFirst = 20, kEvery = 4;
    constexpr RgbColor kOrange{246, 199, 76};
    // Balls 0 to 3 are launched at frames 20, 24, 28 and 32. The test for a negative `since` is
    // needed too: at frame 16 it is -4, a multiple of 4, and `number` would be -1, outside
    // kVolleyAlphas.
    const int since = fx.GetFrame() - kFirst, number = since / kEvery;
    if (since < 0 || since % kEvery != 0 || number >= kVolleySize) return;
    PlaySoundAtEffect(fx, fx.GetFrame(), "effect\\EF_FireBall.wav");
    LaunchThrownSprite(fx, {.sprite = "이팩트\\fireball",
                            .size = 1.3f,
                            .alpha = kVolleyAlphas[number],
                            .color = number == 0 ? RgbColor{} : kOrange});
}

void ShowSpears(CVexEffect& fx) {
    constexpr int kEvery = 4;
    // Spears are launched at frames 0, 4, 8 and 12.
    const int number = fx.GetFrame() / kEvery;
    if (!IsFrameMultipleOf(fx, kEvery) || number >= kVolleySize) return;
    PlaySoundAtEffect(fx, fx.GetFrame(), "effect\\EF_FireBall.wav");
    LaunchThrownSprite(fx, {.sprite = "이팩트\\창", .duration = 15, .alpha = kVolleyAlphas[number]});
}

void ShowFireBallSalvoes(CVexEffect& fx, const RgbColor (&colors)[3], bool areLight) {
    constexpr int kEvery = 6;
    constexpr float kAside[] = {0, -5, 5};
    PlaySoundAtListener(fx, 5, "effect\\EF_FireBall.wav");
    // A salvo takes six frames, four with a ball and two without. Frame 8 is ball 2 of salvo 1:
    // alpha 200 - 80 = 120, five degrees to one side, in the second color.
    const int salvo = fx.GetFrame() / kEvery, number = fx.GetFrame() % kEvery;
    if (salvo >= static_cast<int>(std::size(colors)) || number >= kVolleySize) return;
    LaunchThrownSprite(fx, {.sprite = "이팩트\\fireball",
                            .alpha = static_cast<float>(200 - 40 * number),
                            .color = colors[salvo],
                            .aside = kAside[salvo],
                            .isLight = areLight});
}

// ---- Flight in a spiral

namespace {

constexpr Vec3 kBreast{0, -10, 0};

// Returns the speed at which something reaches the target in this many ticks.
float GetSpeedToTarget(const CVexEffect& fx, int ticks) {
    const Vec3 target = fx.GetTarget();
    // Uses the distance on the ground. `ticks` must not be 0.
    return fx.GetDistance(target.x, target.z) / static_cast<float>(ticks);
}

// The same number of ticks sets the life and the speed, so that the bolt's arrival falls at the
// end of its life.
void LaunchBolt(CVexEffect& fx, const char* sprite, int angle, float size) {
    constexpr int kTicks = 40;
    LaunchSpiralingSprite(fx, {.sprite = sprite,
                               .ticks = kTicks,
                               .start = kBreast,
                               .target = fx.GetTarget(),
                               .angle = angle,
                               .speed = GetSpeedToTarget(fx, kTicks),
                               .waver = 3.5f,
                               .size = size,
                               .trail = 12,
                               .color = {}});
}

}  // namespace

void ShowSoulStrike(CVexEffect& fx, const char* sprite, int leastBolts) {
    constexpr int kFirst = 6, kEvery = 11, kMostBolts = 5;
    constexpr struct {
        // In degrees. `first` says where on its spiral the first bolt starts. `step` is the angle from one
        // bolt to the next. The index in `kAngles` is the effect's level.
        int first, step;
    } kAngles[kMostBolts + 1] = {{2, 0}, {1, 0}, {90, 180}, {0, 90}, {-30, 60}, {-45, 45}};
    const int since = fx.GetFrame() - kFirst, number = since / kEvery;
    // Keeps the index inside kAngles: levels above 5 use the last entry.
    const int level = std::clamp(fx.m_level, 0, kMostBolts);
    // At level 3 the bolts start at frames 6, 17 and 28. `leastBolts` can raise the number above
    // the level, but the angles still come from the level.
    if (since < 0 || since % kEvery != 0 || number >= std::max(level, leastBolts)) return;
    PlaySoundAtEffect(fx, fx.GetFrame(), "effect\\EF_SoulStrike.wav");
    // At level 5 the angles are -45, 0, 45, 90 and 135 degrees.
    LaunchBolt(fx, sprite, kAngles[level].first + number * kAngles[level].step, 2.75f);
}

void ShowWaterBall(CVexEffect& fx) {
    if (!IsAtFrame(fx, 0)) return;
    PlaySoundAtEffect(fx, 0, "effect\\wizard_waterball_chulung.wav");
    LaunchBolt(fx, "이팩트\\Waterball", 0, 0.75f);
}

void ShowStreams(CVexEffect& fx, const RgbColor& color) {
    if (!IsAtFrame(fx, 0)) return;
    // The speed is chosen to cover the distance in 30 ticks, while the sprites get 60. In
    // LaunchBolt both numbers are the same.
    constexpr int kTicks = 60, kArrives = 30;
    for (const int angle : {-90, 0, 90})
        LaunchSpiralingSprite(fx, {.sprite = "이팩트\\particle1",
                                   .ticks = kTicks,
                                   .start = kBreast,
                                   .target = fx.GetTarget(),
                                   .angle = angle,
                                   .speed = GetSpeedToTarget(fx, kArrives),
                                   .waver = 2,
                                   .size = 1.7f,
                                   .trail = 7,
                                   .color = color});
}
