// Elements that are a sprite on its way: particles, coins, souls. Each leaves a trail of `m_particleCount`
// copies. They show the motions of one action, and end with the last one unless they loop. Those that bounce,
// circle or wind their way: `sprite_ways.h`.
#pragma once

#include "core/act_res.h"
#include "core/spr_res.h"
#include "effect/element.h"
#include "world/objects/sprite_quad.h"

extern const PrimType kMovingSprite;  // flies from its effect along its direction
extern const PrimType kLocalSprite;   // the same from the place where it started

// For other types that are drawn from a sprite
void MoveSprite(CEffectPrim& prim);  // a step of `kMovingSprite`, without the next one
void StepSprite(CEffectPrim& prim);  // alpha, trail and motion
void DrawSpriteParticles(CEffectPrim& prim, const Matrix& view);

// Where an upright sprite stands on the screen.
struct SpritePlace {
    float x = 0, y = 0;
    float depth = 0;  // before the camera
    float scale = 0;  // pixels a pixel of the sprite
};
SpritePlace PlaceSprite(const Vec3& place, const Matrix& view, float size);
// False when it is off the screen or there is no picture. The colour is that of the clip.
bool LayOutClip(const CSprRes& spr, const CSprClip& clip, const SpritePlace& place, float angle,
                SpriteQuad& quad);

// Hands what is seen of the element's sprites to `draw`, clip by clip (quad, clip, palette), off their
// places by `way`.
template <typename Draw>
void DrawClips(CEffectPrim& prim, const Matrix& view, Draw draw, const Vec3& way = {}) {
    const CActRes* act = prim.GetActRes();
    const CSprRes* spr = prim.GetSprRes();
    if (act == nullptr || spr == nullptr) return;
    const CMotion& motion = act->GetMotion(prim.m_curAction, prim.m_curMotion);
    for (std::size_t i = 0; i < prim.m_particles.size(); ++i) {
        const PrimParticle particle = prim.GetDrawnParticle(i);
        const SpritePlace place = PlaceSprite(particle.pos + way, view, particle.size);
        for (const CSprClip& clip : motion.clips) {
            SpriteQuad quad;
            if (!LayOutClip(*spr, clip, place, prim.DrawnSpin(), quad)) continue;
            if (!prim.m_hasClipColors) quad.color = particle.argb;
            draw(quad, clip, spr->GetPalette().data());
        }
    }
}
