// An image that is drawn directly on the screen, at the owner of its effect or around the effect's clip.
// Positions are in pixels from there. `m_spin` turns the image clockwise. It moves in the direction `m_yaw`:
// 0 is up, 90 is right.
#pragma once

#include "effect/effect_prim.h"

struct RenderPrim;

struct ScreenImage {
    AnimatedValue width, height;  // Pixels from the centre to the edge.
    float spinAccel = 0;
    bool stands = false;  // The position is that of the lower edge, not of the centre.
    // The image changes its direction a little each time this many ticks have passed; then the number
    // changes, too. 0: never.
    int swervesEvery = 0;
};
extern const PrimType kScreenImage;

// For other types that are drawn on the screen
void UpdateScreenImage(CEffectPrim& prim);
struct ScreenCorner {
    float x = 0, y = 0;  // In pixels.
    float u = 0, v = 0;
};
// The corners go around the quad. Returns the record, whose vertices are in the order of a triangle strip:
// corners 0, 1, 3, 2.
RenderPrim* AddScreenQuad(const ScreenCorner (&corners)[4], std::uint32_t argb, CTexture* texture);
ScreenCorner GetCentreOnScreen(CEffectPrim& prim, const Matrix& view);
// Rotates corners that are relative to the image's centre, and moves them to the image's position.
void TransformToScreen(CEffectPrim& prim, const Matrix& view, ScreenCorner (&corners)[4]);
