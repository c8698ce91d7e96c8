// Sprites stand upright on a screen that shows the ground from above: what is drawn higher up must lie
// farther back, or feet would vanish in the ground and heads in walls. The camera sets how much with each
// tick.
#pragma once

#include "render/renderer.h"

extern float g_layerDepthStep;   // 1 / w from one layer of a sprite to the next
extern float g_spriteDepthBias;  // 1 / w by which sprites stand before what they touch

// 1 / w of a row `y` of the screen, for an object whose feet are on row `y0` at the camera's depth `z`.
inline float CalcSpriteRhw(float y, float y0, float z) { return 1 / ((y - y0) * g_spriteDepthSlope + z); }
// The same for one that lies on the ground.
inline float CalcLyingSpriteRhw(float y, float y0, float z) {
    return 1 / (z - (y - y0) * g_shadowDepthSlope);
}
inline float CalcSteepSpriteRhw(float y, float y0, float z) { return 1 / ((y - y0) * 0.06f + z); }
