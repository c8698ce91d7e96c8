// Elements that are a sprite on its way: particles, coins, souls. Each leaves a trail of `m_particleCount`
// copies. They show the motions of one action, and end with the last one unless they loop. Those that bounce,
// circle or wind their way: `sprite_ways.h`.
#pragma once

#include "effect/element.h"
#include "world/objects/sprite_quad.h"

class CSprRes;
struct CSprClip;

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
