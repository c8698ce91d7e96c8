/*
 * Moves and draws effect elements that are made of a sprite, through the update and draw functions
 * that each PrimType pairs. An update places the element at an origin plus the displacement
 * collected so far, then steps its alpha, trail and animation. Drawing projects each particle,
 * turns the clips of the current motion into screen quads and passes them to the renderer. The two
 * types differ only in their origin: one follows the effect, the other adds its own offset to the
 * stored origin.
 */
#include "effect/moving_sprite.h"

#include <utility>

#include "core/argb.h"
#include "effect/effect_helpers.h"
#include "world/view/sprite_depth.h"

// ---- Movement

namespace {

void MoveRelativeToOrigin(CEffectPrim& prim, const Vec3& origin) {
    // The speed changes first, so this tick's displacement already uses the new speed.
    prim.StepSpeed();
    prim.m_disp += prim.GetVectorAhead(prim.m_speed);
    prim.m_spin += prim.m_spinSpeed;
    prim.m_size += prim.m_sizeSpeed;
    // The position is rebuilt from the origin in every tick, so a moving origin carries the sprite
    // along without losing the distance it has flown.
    prim.m_pos = origin + prim.m_disp;
}

void UpdateMovingSprite(CEffectPrim& prim) {
    MoveSprite(prim);
    AnimateSprite(prim);
}

void UpdateDetachedSprite(CEffectPrim& prim) {
    // FollowMaster isn't called on this path, which is what keeps the sprite from moving with its
    // effect.
    MoveRelativeToOrigin(prim, prim.m_origin + prim.m_offset);
    AnimateSprite(prim);
}

}  // namespace

void MoveSprite(CEffectPrim& prim) {
    prim.FollowMaster();
    MoveRelativeToOrigin(prim, prim.m_origin);
}

void AnimateSprite(CEffectPrim& prim) {
    prim.UpdateAlpha();
    prim.StepTrail();
    if (!prim.StepActMotion()) prim.End();
}

// ---- Drawing

ProjectedSprite ProjectSprite(const Vec3& place, const Matrix& view, float size) {
    Vec3 seen;
    seen.Transform(place, view);
    ProjectedSprite result{.depth = seen.z};
    float rhw;
    g_renderer->ProjectPoint(place, view, result.x, result.y, rhw);
    result.scale = g_renderer->ScaleToScreen(rhw) * size;
    return result;
}

bool MakeClipQuad(const CSprRes& spr, const CSprClip& clip, const ProjectedSprite& place, float angle,
                  SpriteQuad& quad) {
    constexpr float kBefore = 0.0001f;  // Draws the sprite in front of objects that it touches.
    quad.image = spr.GetImage(clip.imageKind, clip.imageIndex);
    if (quad.image == nullptr) return false;
    const float scaleX = place.scale * clip.scaleX, scaleY = place.scale * clip.scaleY;
    // The clip's offset is in sprite pixels. With place.x 100, clip.x -10, a width of 20 and a
    // scale of 2, the quad reaches from 80 to 120.
    quad.left = place.x + static_cast<float>(clip.x) * scaleX;
    quad.right = place.x + static_cast<float>(clip.x + quad.image->DrawnWidth()) * scaleX;
    quad.top = place.y + static_cast<float>(clip.y) * scaleY;
    quad.bottom = place.y + static_cast<float>(clip.y + quad.image->DrawnHeight()) * scaleY;
    // This has to come before the mirroring, because it takes left for the smaller edge.
    if (quad.top >= static_cast<float>(g_renderer->GetHeight()) || quad.bottom <= 0 ||
        quad.left >= static_cast<float>(g_renderer->GetWidth()) || quad.right <= 0)
        return false;
    if (clip.IsMirrored()) std::swap(quad.left, quad.right);
    quad.rhwTop = CalcSpriteRhw(quad.top, place.y, place.depth) + kBefore;
    quad.rhwBottom = CalcSpriteRhw(quad.bottom, place.y, place.depth) + kBefore;
    quad.angle = static_cast<float>(clip.angle) + angle;
    quad.color = Argb(clip.alpha, clip.red, clip.green, clip.blue);
    return true;
}

void DrawSpriteParticles(CEffectPrim& prim, const Matrix& view) {
    DrawClips(prim, view, [&](const SpriteQuad& quad, const CSprClip&, const std::uint32_t* palette) {
        CRenderObject::RenderSprClip(quad, palette, prim.m_renderFlags);
    });
}

constinit const PrimType kMovingSprite{UpdateMovingSprite, DrawSpriteParticles};
constinit const PrimType kDetachedSprite{UpdateDetachedSprite, DrawSpriteParticles};
