// Elements that are a sprite on its way: particles, coins, souls. Each leaves a trail of `m_particleCount`
// copies. They show the motions of one action, and end with the last one unless they loop.
#pragma once

#include "effect/element.h"
#include "world/objects/sprite_quad.h"

class CSprRes;
struct CSprClip;

extern const PrimType kMovingSprite;      // flies from its effect along its direction
extern const PrimType kLocalSprite;       // the same from the place where it started
extern const PrimType kBouncingSprite;    // thrown, and bounces on the ground
extern const PrimType kCirclingSprite;    // circles its effect at `m_dist` and rises
extern const PrimType kSpirallingSprite;  // flies while it circles about `m_spinAxis` at `m_pitch`

// `m_flags` of the first two.
enum SpriteFlags : std::uint32_t {
    kSpriteMovesAtOnce = 0x1,  // else only after `m_moveDelay`
    kSpriteDrifts = 0x2,       // sideways; these three turn every `m_interval` ticks, which must not be 0
    kSpriteTurnsWidely = 0x4,
    kSpriteTurnsALittle = 0x8,
    kSpriteFacesCamera = 0x20,
    kSpriteEndsAtTarget = 0x100,  // not the local one
    kSpriteFreeFlight = 0x400,    // by `m_velocity` and `m_accelVec`, not along its direction
};
// Of all of them.
enum AnySpriteFlags : std::uint32_t {
    kSpriteFades = 0x80,       // its alpha goes up and down
    kSpriteOwnColors = 0x200,  // of the clips, without fading
    kSpriteHoldsLast = 0x800,  // stays with its last motion
};

// Sends a spiralling sprite off towards that place, from `angle` of its circle. `lift` is how much faster
// and slower it becomes in its life.
void SpiralTowards(CEffectPrim& prim, const Vec3& place, float lift, int angle);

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
