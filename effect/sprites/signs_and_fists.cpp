/*
 * Shows standing pictures at an effect's target or at its own position, and sends out short rows
 * of flying fists. The Show functions are called again as the effect's frame advances, and each
 * launches primitives only on chosen frames. From then on, the update and draw functions in the
 * primitive's PrimType take over.
 */
#include "effect/moving_sprite.h"
#include "effect/sprites/sprites.h"
#include "render/math3d.h"

namespace {

constexpr PrimType kPicture{AnimateSprite, DrawSpriteParticles},
    kSign{AnimateSpriteAndHold, DrawSpriteParticles};

CEffectPrim& LaunchStandingSprite(CVexEffect& fx, const PrimType& type, const OwnerSprite& picture,
                                  const Vec3& place, float alpha) {
    CEffectPrim& prim = LaunchPrim(fx, type);
    prim.m_duration = fx.GetDuration();
    prim.m_pos = place;
    prim.m_alpha = alpha;
    prim.m_size = picture.size;
    prim.m_texFrameTicks = picture.ticks;
    prim.m_loop = picture.loops;
    prim.m_renderFlags = picture.renderFlags;
    prim.SetSprite(picture.sprite);
    return prim;
}

}  // namespace

void ShowSpriteAtTarget(CVexEffect& fx, const OwnerSprite& picture, float alpha) {
    // Indexed by screen direction, so that must stay within 0 to 3. Direction 0 picks action 2.
    constexpr int kActions[] = {2, 1, 0, 3};
    FollowOwner(fx);
    if (!IsAtFrame(fx, 0)) return;
    CEffectPrim& prim = LaunchStandingSprite(fx, kPicture, picture, fx.GetTarget(), alpha);
    prim.m_curAction = kActions[GetScreenDirectionToTarget(fx)];
    if (!picture.loops) prim.m_hasClipColors = true;
}

void ShowSignSprite(CVexEffect& fx, const OwnerSprite& picture, float alpha) {
    if (!IsAtFrame(fx, 0)) return;
    // Must run before m_pos is read below. As it comes after the frame check, the owner's position
    // is taken only once.
    FollowOwner(fx);
    LaunchStandingSprite(fx, kSign, picture, fx.m_pos + Vec3{0, picture.y, 0}, alpha);
}

// ---- A fist that flies to the target, followed by paler copies

namespace {

constexpr int kBetween = 2;  // Ticks from one fist to the next.

void UpdateFist(CEffectPrim& prim) {
    MoveSprite(prim);
    if (prim.HasReachedTarget()) prim.End();
    AnimateSprite(prim);
}
constexpr PrimType kFist{UpdateFist, DrawSpriteParticles};

CEffectPrim& LaunchFist(CVexEffect& fx) {
    constexpr int kActions[] = {0, 6, 4, 2};
    constexpr float kBreast = -15;
    const Vec3 target = fx.GetTarget();
    CEffectPrim& fist = LaunchPrim(fx, kFist);
    fist.m_duration = 20;
    fist.m_offset.y = kBreast;
    fist.SetRotationToward(target.x, target.z);
    fist.m_yaw = -fist.m_rotation;
    fist.m_dirMatrix.MakeRotateY(DegToRad(static_cast<int>(fist.m_yaw)));
    // The distance is spread over the duration, which must be set first: 100 units in 20 ticks
    // give a speed of -5.
    fist.m_speed = -fist.GetDistance(target.x, target.z) / static_cast<float>(fist.m_duration);
    fist.m_texFrameTicks = 1;
    fist.m_curAction = kActions[GetScreenDirectionToTarget(fx)];
    fist.m_hasClipColors = IsAtFrame(fx, 0);
    fist.LoadSprite("이팩트\\남_로켓트펀치");
    // InitParticles is left to the callers, because they still change the alpha and colour.
    return fist;
}

}  // namespace

void ShowRocketFists(CVexEffect& fx) {
    constexpr int kLast = 6;
    if (!IsFrameMultipleOf(fx, kBetween) || fx.GetFrame() > kLast) return;
    CEffectPrim& fist = LaunchFist(fx);
    // The fists of frames 2, 4 and 6 get alpha 60, 40 and 20. The first keeps its default.
    if (!IsAtFrame(fx, 0)) fist.m_alpha = static_cast<float>(80 - 10 * fx.GetFrame());
    fist.InitParticles();
}

void ShowGreenRocketFists(CVexEffect& fx) {
    constexpr int kLast = 4;
    if (!IsFrameMultipleOf(fx, kBetween) || fx.GetFrame() > kLast) return;
    CEffectPrim& fist = LaunchFist(fx);
    fist.m_renderFlags = kRenderBlended | kRenderOwnBlend;
    fist.SetColor({105, 255, 105});
    // Frames 0, 2 and 4 give 200, 120 and 40.
    fist.m_alpha = static_cast<float>((5 - fx.GetFrame()) * 40);
    fist.InitParticles();
}
