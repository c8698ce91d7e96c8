// Finds out whether a quad has to be drawn. Quads that are completely beside the screen or partly behind the
// camera are left out.
#pragma once

#include <algorithm>
#include <span>

#include "render/renderer.h"

inline bool IsOnScreen(std::span<const TLVertex> vertices) {
    const auto isVisible = [](const TLVertex& v) { return v.rhw > 0 && v.rhw <= 1 / kNearPlane; };
    const auto [left, right] = std::ranges::minmax(vertices, {}, &TLVertex::x);
    const auto [top, bottom] = std::ranges::minmax(vertices, {}, &TLVertex::y);
    return std::ranges::all_of(vertices, isVisible) && right.x >= 0 && bottom.y >= 0 &&
           left.x < static_cast<float>(g_renderer->GetWidth()) &&
           top.y < static_cast<float>(g_renderer->GetHeight());
}
