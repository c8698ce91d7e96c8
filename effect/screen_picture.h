// A picture straight on the screen, where the owner of its effect is seen, or around the effect's clip:
// places are pixels from there. `m_spin` turns it clockwise; it moves towards `m_yaw`: 0 is up, 90 right.
#pragma once

#include "effect/element.h"

struct RenderPrim;

struct ScreenPicture {
    Changing width, height;  // pixels from its middle
    float spinAccel = 0;
    bool stands = false;   // on its lower edge
    int swervesEvery = 0;  // ticks, each time other ones; 0: never
};
extern const PrimType kScreenPicture;

// For other types on the screen
void UpdateScreenPicture(CEffectPrim& prim);
struct ScreenCorner {
    float x = 0, y = 0;  // pixels
    float u = 0, v = 0;
};
// The corners stand in their order around the quad. Returns the record, whose vertices are those of a strip:
// 0, 1, 3, 2.
RenderPrim* AddScreenQuad(const ScreenCorner (&corners)[4], std::uint32_t argb, CTexture* texture);
ScreenCorner GetMiddleOnScreen(CEffectPrim& prim, const Matrix& view);
// Turns corners that are ways from its middle, and puts them there.
void PlaceOnScreen(CEffectPrim& prim, const Matrix& view, ScreenCorner (&corners)[4]);
