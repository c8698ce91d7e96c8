// Moving sprites as parts of an effect: particles, coins, souls. `m_particleCount` copies of the sprite form
// a trail. The sprite plays one animation of its file, `m_curAction`, and then disappears, unless the
// animation loops. For sprites that bounce, circle or spiral, see `sprite_paths.h`.
#pragma once

#include "core/act_res.h"
#include "core/spr_res.h"
#include "effect/effect_prim.h"
#include "world/objects/sprite_quad.h"

extern const PrimType kMovingSprite;    // Flies along its direction, and moves with its effect.
extern const PrimType kDetachedSprite;  // Flies along its direction, but doesn't move with its effect.

// For other types that are drawn from a sprite
void MoveSprite(CEffectPrim& prim);  // Moves the element as `kMovingSprite` does.
// Updates the alpha and the trail, and plays the sprite's animation. Ends the element after the animation,
// unless the animation loops.
void AnimateSprite(CEffectPrim& prim);
void DrawSpriteParticles(CEffectPrim& prim, const Matrix& view);

// The position and size of an upright sprite on the screen.
struct ProjectedSprite {
    float x = 0, y = 0;
    float depth = 0;  // Distance from the camera.
    float scale = 0;  // Screen pixels per pixel of the sprite.
};
ProjectedSprite ProjectSprite(const Vec3& place, const Matrix& view, float size);
// Computes the quad of one image of the sprite, in the colour that `clip` has for the image. Returns false if
// the quad is off the screen or the image is missing.
bool MakeClipQuad(const CSprRes& spr, const CSprClip& clip, const ProjectedSprite& place, float angle,
                  SpriteQuad& quad);

// Calls `draw` for each visible image of the element's sprite and its trail, with the quad, the `CSprClip`
// and the palette of the image. The images are moved by `way`.
template <typename Draw>
void DrawClips(CEffectPrim& prim, const Matrix& view, Draw draw, const Vec3& way = {}) {
    const CActRes* act = prim.GetActRes();
    const CSprRes* spr = prim.GetSprRes();
    if (act == nullptr || spr == nullptr) return;
    const CMotion& motion = act->GetMotion(prim.m_curAction, prim.m_curMotion);
    for (std::size_t i = 0; i < prim.m_particles.size(); ++i) {
        const PrimParticle particle = prim.GetDrawnParticle(i);
        const ProjectedSprite place = ProjectSprite(particle.pos + way, view, particle.size);
        for (const CSprClip& clip : motion.clips) {
            SpriteQuad quad;
            if (!MakeClipQuad(*spr, clip, place, prim.GetDrawnSpin(), quad)) continue;
            if (!prim.m_hasClipColors) quad.color = particle.argb;
            draw(quad, clip, spr->GetPalette().data());
        }
    }
}
