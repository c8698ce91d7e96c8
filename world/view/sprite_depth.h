// Calculates the depths of sprites. Sprites stand upright on the screen, while the camera looks down at the
// ground. So the higher a part of a sprite is drawn, the farther back it has to be. Otherwise feet would
// vanish in the ground, and heads in walls. The camera updates the variables whenever it moves.
#pragma once

#include "render/renderer.h"

// The difference in 1 / w between two layers of a sprite. w is the distance from the camera.
extern float g_layerDepthStep;
// How much nearer sprites are drawn than things that they touch, as a difference in 1 / w.
extern float g_spriteDepthBias;

// Returns 1 / w for the row `y` of the screen. The feet of the object are on the row `y0`, and `z` is their
// depth in camera coordinates.
inline float CalcSpriteRhw(float y, float y0, float z) { return 1 / ((y - y0) * g_spriteDepthSlope + z); }
// Like `CalcSpriteRhw`, but for an object that lies on the ground.
inline float CalcLyingSpriteRhw(float y, float y0, float z) {
    return 1 / (z - (y - y0) * g_shadowDepthSlope);
}
inline float CalcSteepSpriteRhw(float y, float y0, float z) { return 1 / ((y - y0) * 0.06f + z); }
