// An image that is drawn directly on the screen. Its position is in pixels, relative to the owner of its
// effect. If the effect plays a clip (an animation from a `.str` file) above the owner, the position is
// relative to the clip instead. `m_spin` turns the image clockwise. The image moves in the direction `m_yaw`:
// 0 is up, 90 is right.
#pragma once

#include "effect/effect_prim.h"

struct RenderPrim;

struct ScreenImage {
    AnimatedValue width, height;  // Pixels from the centre to the edge.
    float spinAccel = 0;
    bool stands = false;  // The position is that of the lower edge, not of the centre.
    // After this many ticks, the image changes its direction a little, and chooses a random number of ticks
    // until the next change. 0: the direction never changes.
    int swervesEvery = 0;
};
extern const PrimType kScreenImage;

// For other types that are drawn on the screen
void UpdateScreenImage(CEffectPrim& prim);
struct ScreenCorner {
    float x = 0, y = 0;  // In pixels.
    float u = 0, v = 0;
};
// Queues a quad, whose corners go around it. In the returned `RenderPrim`, the vertices are in the order of a
// triangle strip: corners 0, 1, 3, 2.
RenderPrim* AddScreenQuad(const ScreenCorner (&corners)[4], std::uint32_t argb, CTexture* texture);
ScreenCorner GetCentreOnScreen(CEffectPrim& prim, const Matrix& view);
// Rotates corners that are relative to the image's centre, and moves them to the image's position.
void TransformToScreen(CEffectPrim& prim, const Matrix& view, ScreenCorner (&corners)[4]);
