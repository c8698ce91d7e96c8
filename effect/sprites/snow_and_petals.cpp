/*
 * Fills the air around a character with snow or petals and lets petals rise in a ring. Snowflakes
 * get a fixed direction and speed at launch. Petals instead keep a SwayState inside the primitive,
 * set by LaunchPetal and read by the update functions, which move the position themselves.
 * Negative y is up, so a positive fall value brings a petal down.
 */
#include "core/text_utils.h"
#include "effect/billboards.h"
#include "effect/moving_sprite.h"
#include "effect/sprites/sprites.h"
#include "render/math3d.h"
#include "world/actors/player.h"
#include "world/map/world.h"

// Snow around the player's character, even if the effect has another owner. To end the snowfall, the weather
// shortens the effect's duration. In the last 160 ticks, no new flakes appear.
void ShowSnowfall(CVexEffect& fx) {
    constexpr int kFlakes = 2, kLastFlakes = 160, kFar = 300;
    constexpr float kHigh = 100;
    // Without a player, the effect keeps its last position.
    if (const CPlayer* player = GetWorld()->GetPlayer()) fx.m_pos = player->m_pos;
    // With a duration of 1000, the last flakes appear at frame 839.
    if (fx.GetDuration() - fx.GetFrame() <= kLastFlakes) return;
    for (int i = 0; i < kFlakes; ++i) {
        CEffectPrim& flake = LaunchPrim(fx, kDetachedSprite);
        flake.m_duration = 320;
        // This matrix only spreads the flakes around the centre. Once the offset is set, a second
        // matrix replaces it and turns the motion vertical. Swapping the two steps would break the
        // placement.
        flake.m_dirMatrix.MakeRotateY(DegToRad(Random(360)));
        flake.SetOffsetInDirection({0, -kHigh, static_cast<float>(Random(kFar) - kFar)});
        flake.m_dirMatrix.MakeRotateX(DegToRad(90));
        // Over 320 ticks a flake sinks 160 units. It starts 100 above the player's level, so it
        // passes that level after 200 ticks.
        flake.m_speed = -0.5f;
        flake.m_size = static_cast<float>(Random(15) + 25) / 50;
        flake.FadeIn(10);
        flake.FadeOut(flake.m_duration / 5);
        flake.SetSprite("이팩트\\ef_snow");
    }
}

// ---- Petals that sway

namespace {

struct SwayState {
    Swing east, north;
    // Width of the sway for falling petals. Rising petals leave it at 0 and pass a constant to
    // Sway instead.
    float far = 0;
    float fall = 0;  // Per tick. Negative: the petal rises.
};

// The sines are added to the position on each call, so they act as sideways speeds, not as
// distances from a fixed line. The fall is added unscaled.
void Sway(CEffectPrim& prim, float far, float farNorth) {
    auto& petal = prim.GetState<SwayState>();
    UpdateSwing(petal.east, 3, 2);
    UpdateSwing(petal.north, 3, 2);
    prim.m_pos += Vec3{petal.east.GetSine() * far, petal.fall, petal.north.GetSine() * farNorth};
}

Vec3 GetRandomPointAbove(const Vec3& place) {
    // Each horizontal axis gets its own roll from -150 to 149, which fills a square, not a circle.
    constexpr int kFar = 150;
    const auto aside = [] { return static_cast<float>(Random(2 * kFar) - kFar); };
    return place + Vec3{aside(), -200, aside()};
}

// A petal that reaches the ground starts again from above.
void UpdateFallingPetal(CEffectPrim& prim) {
    const float far = prim.GetState<SwayState>().far;
    Sway(prim, far, far * 1.25f);
    // The new point is taken around the master's present position, so recycled petals keep up with
    // a moving owner. Their sway and fall speed stay as they were.
    if (prim.m_pos.y > prim.m_master->m_pos.y) prim.m_pos = GetRandomPointAbove(prim.m_master->m_pos);
    AnimateSpriteAndHold(prim);
}
constexpr PrimType kFallingPetal{UpdateFallingPetal, DrawSpriteParticles};

void UpdateRisingPetal(CEffectPrim& prim) {
    constexpr float kFar = 0.15f, kPaler = 3;
    Sway(prim, kFar, kFar);
    // Alpha drops by 3 per call and snaps to 0 when less than 3 would remain, so it can't go
    // negative. Starting from 250, it reaches 0 after 83 calls.
    prim.m_alpha = prim.m_alpha - kPaler < kPaler ? 0 : prim.m_alpha - kPaler;
    AnimateSpriteAndHold(prim);
}
constexpr PrimType kRisingPetal{UpdateRisingPetal, DrawSpriteParticles};

struct Petal {
    const char* sprite;
    // How many actions the sprite has to pick from, starting at 0. It must be at least 1.
    int actions;
    float size, speed, alpha;
};
CEffectPrim& LaunchPetal(CVexEffect& fx, const PrimType& type, const Vec3& place, const Petal& petal) {
    CEffectPrim& prim = LaunchPrim(fx, type);
    prim.m_duration = fx.GetDuration();
    prim.m_pos = place;
    prim.m_size = petal.size;
    prim.m_alpha = petal.alpha;
    const auto angle = [] { return static_cast<float>(Random(360)); };
    // Random start angles keep petals launched together from swaying in step. The far field stays
    // 0 here, and ShowFallingPetals fills it in afterwards.
    prim.GetState<SwayState>() = {
        .east = {angle(), angle()}, .north = {angle(), angle()}, .fall = petal.speed};
    prim.m_curAction = Random(petal.actions);
    prim.SetSprite(petal.sprite);
    return prim;
}

void ShowFallingPetals(CVexEffect& fx, int lastFrame, const Petal& petal, float sway) {
    FollowOwner(fx);
    RestartAtEnd(fx);
    // Launches on even frames only, so a last frame of 300 allows 150 petals in one run.
    if (fx.GetFrame() < lastFrame && IsFrameMultipleOf(fx, 2))
        LaunchPetal(fx, kFallingPetal, GetRandomPointAbove(fx.m_pos), petal).GetState<SwayState>().far = sway;
}

constexpr const char* kCherry = "이팩트\\sakura01";
constexpr int kCherryActions = 3;

}  // namespace

void ShowCherryPetals(CVexEffect& fx) {
    // Rolled on each call, also on ticks without a launch, so sizes differ from petal to petal.
    const float size = RandomHundredths(22, 6);
    ShowFallingPetals(fx, 300, {kCherry, kCherryActions, size, 0.1f * static_cast<float>(2 + Random(2)), 200},
                      0.24f);
}

void ShowMapleLeaves(CVexEffect& fx) {
    const float size = RandomHundredths(35, 6);
    ShowFallingPetals(fx, 200, {"이팩트\\단풍", 1, size, 0.03f * static_cast<float>(2 + Random(4)), 200},
                      0.12f);
}

void ShowPetalBurst(CVexEffect& fx) {
    constexpr int kCount = 20;  // The number of petals. One appears per tick.
    FollowOwner(fx);
    // The sound number, 1 to 3, is rolled anew on each of these ticks. The formatted string lives
    // until the call returns, so passing its c_str is valid.
    if (IsWithinFrames(fx, 12, 15))
        fx.PlaySoundAtOwner(fx.GetFrame(), FormatString("effect\\EF_FireArrow%d.wav", 1 + Random(3)).c_str());
    if (fx.GetFrame() >= kCount) return;
    const int angle = Random(360);
    const float size = static_cast<float>(22 + Random(6)) / 70,
                rise = 0.15f * static_cast<float>(2 + Random(3));
    // Places the petal on a circle of radius 8. The rise is negated because the petal's speed
    // counts downward.
    LaunchPetal(fx, kRisingPetal, fx.m_pos + Vec3{8 * CosDeg(angle), 0, 8 * SinDeg(angle)},
                {kCherry, kCherryActions, size, -rise, 250});
}
