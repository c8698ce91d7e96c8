/*
 * Launches one sprite for an effect and keeps it with the effect's owner, if wanted turning as the
 * owner does or in one colour, and works out on which side of its target an effect appears.
 */
#include "effect/moving_sprite.h"
#include "effect/sprites/sprites.h"
#include "world/view/view.h"

void AnimateSpriteAndHold(CEffectPrim& prim) {
    prim.UpdateAlpha();
    prim.StepTrail();
    prim.StepActMotion();
}

namespace {

void UpdateSpriteFacingLikeOwner(CEffectPrim& prim) {
    constexpr int kSides = 8;
    // The remainder by eight leaves only the owner's side, so the sprite needs one animation for
    // each of eight sides.
    if (const CAbleToMakeEffect* owner = prim.m_master->m_owner)
        prim.m_curAction = owner->m_curAction % kSides;
    kMovingSprite.update(prim);
}
constexpr PrimType kSpriteFacingLikeOwner{UpdateSpriteFacingLikeOwner, DrawSpriteParticles};

}  // namespace

CEffectPrim* ShowSpriteOnOwner(CVexEffect& fx, const OwnerSprite& picture) {
    FollowOwner(fx);
    RestartAtEnd(fx);
    if (!IsAtFrame(fx, picture.frame)) return nullptr;
    CEffectPrim& prim = LaunchPrim(fx, picture.facesLikeOwner ? kSpriteFacingLikeOwner : kMovingSprite);
    prim.m_duration = fx.GetDuration();
    prim.m_offset.y = picture.y;
    prim.m_renderFlags = picture.renderFlags;
    prim.m_hasClipColors = true;
    prim.m_texFrameTicks = picture.ticks;
    prim.m_loop = picture.loops;
    prim.m_curAction = picture.action;
    prim.m_size = picture.size;
    prim.SetSprite(picture.sprite);
    return &prim;
}

void ShowTintedSpriteOnOwner(CVexEffect& fx, const OwnerSprite& picture, const RgbColor& color, float alpha) {
    CEffectPrim* prim = ShowSpriteOnOwner(fx, picture);
    if (prim == nullptr) return;
    // `ShowSpriteOnOwner` has just turned the clips' own colours on. They must be off for the
    // single colour to count.
    prim->m_hasClipColors = false;
    prim->SetColor(color);
    prim->m_alpha = alpha;
    prim->InitParticles();
}

int GetScreenDirectionToTarget(const CVexEffect& fx) {
    const Vec3 way = fx.m_pos - fx.GetTarget();
    const CView* view = GetView();
    const int longitude = view != nullptr ? static_cast<int>(view->m_longitude) : 0;
    // The sum can be negative, and % keeps the sign, hence the added full turn: 30 - 100 = -70
    // becomes 290, which is side 3.
    return ((VectorToAngle(way.x, way.z) + longitude) % 360 + 360) % 360 / 90;
}
