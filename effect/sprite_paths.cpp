/*
 * Moves sprites along curved ways. A launcher fills the state kept in the prim, and the update
 * function of its `PrimType` then runs once per tick: it follows the master, changes the
 * displacement `m_disp` and derives `m_pos` from `m_origin`. Bouncing has no launcher here, so
 * whoever uses `kBouncingSprite` fills in the `BouncePath`.
 */
#include "effect/sprite_paths.h"

#include <algorithm>

#include "core/attr_res.h"
#include "core/text_utils.h"
#include "effect/effect_helpers.h"
#include "render/math3d.h"
#include "world/map/world.h"

namespace {

// ---- Bouncing

void Bounce(const CEffectPrim& prim, BouncePath& way) {
    constexpr float kLoss = -1.5f;
    const CWorld* world = GetWorld();
    // Down is positive y, so a greater y than the terrain's means below ground. The test for
    // `fall` keeps a sprite that already rises but is still below ground from being turned round
    // again.
    if (way.fall <= 0 || world == nullptr || world->GetAttr() == nullptr ||
        world->GetAttr()->GetHeight(prim.m_pos.x, prim.m_pos.z) >= prim.m_pos.y)
        return;
    // Dividing by -1.5 reverses the movement and leaves two thirds of it: a fall of 3 becomes a
    // rise of 2.
    way.fall /= kLoss;
    if (way.isCoin) prim.PlaySoundHere(FormatString("effect\\EF_Coin%d.wav", Random(3) + 1).c_str());
}

void UpdateBouncingSprite(CEffectPrim& prim) {
    auto& way = prim.GetState<BouncePath>();
    prim.FollowMaster();
    // A negative acceleration brakes the sprite to a halt but can't drive it backwards.
    prim.m_speed = std::max(prim.m_speed + prim.m_accel, 0.0f);
    way.fall += way.fallAccel;
    const Vec3 ahead = prim.GetVectorAhead(prim.m_speed);
    // Only the horizontal part of the direction counts; the height follows `fall` alone.
    prim.m_disp += Vec3{ahead.x, way.fall, ahead.z};
    prim.m_pos = prim.m_origin + prim.m_disp;
    prim.m_size += prim.m_sizeSpeed;
    Bounce(prim, way);
    AnimateSprite(prim);
}

// ---- Circling

void UpdateCirclingSprite(CEffectPrim& prim) {
    // These are references into the state, so `Step` changes the stored values.
    auto& [radius, yaw, y] = prim.GetState<CirclePath>();
    for (AnimatedValue* part : {&radius, &yaw, &y}) part->Step(prim.m_frame);
    prim.m_offset.y = y.now;
    prim.FollowMaster();
    prim.m_dirMatrix.MakeRotateY(DegToRad(static_cast<int>(yaw.now)));
    prim.m_disp = prim.GetVectorAhead(radius.now);
    prim.m_pos = prim.m_origin + prim.m_disp;
    AnimateSprite(prim);
}

constexpr PrimType kCirclingSprite{UpdateCirclingSprite, DrawSpriteParticles};

// ---- Spiralling

struct Spiral {
    Vec3 aside;  // Direction from the centre of the spiral to the sprite.
    float radius = 0, radiusSpeed = 0, radiusAccel = 0;
    float lag = 0, lagAccel = 0;  // How much slower the sprite is than `m_speed`.
};

void UpdateSpiralingSprite(CEffectPrim& prim) {
    auto& spiral = prim.GetState<Spiral>();
    prim.FollowMaster();
    // The radius moves by the old speed, before the acceleration is added.
    spiral.radius += spiral.radiusSpeed;
    spiral.radiusSpeed += spiral.radiusAccel;
    spiral.lag += spiral.lagAccel;
    prim.m_disp = prim.m_disp - prim.GetVectorAhead(prim.m_speed - spiral.lag);
    prim.m_pos = prim.m_origin + prim.m_disp + spiral.aside * spiral.radius;
    prim.UpdateAlpha();
    prim.StepTrail();
    prim.StepActMotion();
}

constexpr PrimType kSpiralingSprite{UpdateSpiralingSprite, DrawSpriteParticles};

}  // namespace

constinit const PrimType kBouncingSprite{UpdateBouncingSprite, DrawSpriteParticles};

CEffectPrim& LaunchCirclingSprite(CVexEffect& fx, const char* sprite, int ticks, const CirclePath& way) {
    constexpr float kUsualSize = 1.2f;
    CEffectPrim& prim = LaunchPrim(fx, kCirclingSprite);
    prim.m_duration = ticks;
    prim.GetState<CirclePath>() = way;
    // Same direction and radius as in the update, so the sprite starts on its circle.
    prim.m_dirMatrix.MakeRotateY(DegToRad(static_cast<int>(way.yaw.now)));
    prim.SetOffsetInDirection({0, 0, way.radius.now});
    prim.m_size = kUsualSize;
    prim.SetSprite(sprite);
    return prim;
}

// `ticks` must be above 0, since both accelerations are divided by it.
void LaunchSpiralingSprite(CVexEffect& fx, const SpiralPath& way) {
    constexpr float kOpens = -2;
    CEffectPrim& prim = LaunchPrim(fx, kSpiralingSprite);
    prim.m_duration = way.ticks;
    prim.SetRotationToward(way.target.x, way.target.z);
    prim.m_dirMatrix.MakeRotateY(DegToRad(static_cast<int>(-prim.m_rotation)));
    prim.m_spin = static_cast<float>(way.angle);
    Matrix circle;
    // Turns the vertical unit vector about the line of flight, which gives the side on which the
    // spiral opens.
    circle.MakeAxisRotation(prim.GetVectorAhead(1), DegToRad(way.angle));
    auto& spiral = prim.GetState<Spiral>();
    spiral.aside.Transform({0, 1, 0}, circle);
    const auto life = static_cast<float>(way.ticks);
    spiral.radiusSpeed = kOpens;
    // The radius speed runs from -2 to 2. With 40 ticks the acceleration is 0.1: the radius goes
    // to about -20 halfway and is back near 0 at the end. A negative radius lies opposite `aside`.
    spiral.radiusAccel = kOpens / life * -2;
    spiral.lag = way.waver;
    // The lag runs from `waver` to `-waver`, so the sprite still covers about `speed` times
    // `ticks`.
    spiral.lagAccel = way.waver / life * -2;
    prim.m_speed = way.speed;
    prim.m_size = way.size;
    prim.m_particleCount = way.trail;
    prim.SetColor(way.color);
    prim.m_offset = way.start;
    prim.m_pos += way.start;  // `SetSprite` starts the trail at this position.
    prim.SetSprite(way.sprite);
}
