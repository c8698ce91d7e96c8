// A picture straight on the screen, at the point of its effect (`ProjectOwner`). `m_width` and `m_height` are
// pixels from its middle, `m_spin` turns it clockwise; it moves towards `m_yaw`: 0 is up, 90 right.
#pragma once

#include "effect/element.h"

struct RenderPrim;

extern const PrimType kScreenPicture;
extern const PrimType kStatusPicture;  // of the player's status `m_mode`, with the time that is left

enum ScreenFlags : std::uint32_t {
    kScreenStands = 0x1,        // on its lower edge
    kScreenStopsGrowing = 0x2,  // at frame `m_interval`
    kScreenIsFixed = 0x4,       // at `m_offset`, wherever its effect is
    kScreenWobbles = 0x8,
};

// For other types on the screen
void UpdateScreenPicture(CEffectPrim& prim);
struct ScreenCorner {
    float x = 0, y = 0;  // pixels
    float u = 0, v = 0;
};
// The corners stand in their order around the quad. Returns the record, whose vertices are those of a strip:
// 0, 1, 3, 2.
RenderPrim* AddScreenQuad(const ScreenCorner (&corners)[4], std::uint32_t argb, CTexture* texture);
// Pixels of a way from the middle after a turn.
void TurnOnScreen(int degrees, float& x, float& y);
