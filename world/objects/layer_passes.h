// Helper functions for drawing visual effects on the layers of a body.
#pragma once

#include <algorithm>
#include <cstdint>

#include "render/renderer.h"
#include "world/objects/sprite_quad.h"
#include "world/view/view.h"

inline constexpr int kAdditive = kRenderBlended | kRenderOwnBlend;

// Converts a distance to pixels on the screen. The nearer the camera is, the larger the result is.
inline float ToPixels(float units) {
    const CView* view = GetView();
    return units * 400 / (view != nullptr ? view->m_distance : 400);
}

inline std::uint32_t WithAlpha(float alpha, std::uint32_t rgb) {
    return static_cast<std::uint32_t>(std::clamp(alpha, 0.0f, 255.0f)) << 24 | rgb;
}

inline void MoveQuad(SpriteQuad& quad, float x, float y) {
    quad.left += x;
    quad.right += x;
    quad.top += y;
    quad.bottom += y;
}

// Effects draw enlarged copies of a layer in front of it or behind it. The larger the copy is, the larger its
// distance from the layer has to be. Returns this distance, as a difference in 1 / w (w is the distance from
// the camera). `pixels` is how much larger the copy is than the layer.
inline float GetGrowthDepth(float pixels) { return pixels * 0.000005f + 0.00001f; }

inline void MoveNearer(SpriteQuad& quad, float rhw) {
    quad.rhwTop += rhw;
    quad.rhwBottom += rhw;
    quad.rhwMiddle += rhw;
}
