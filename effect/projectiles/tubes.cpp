/*
 * Builds a tube as a ring of flat sides around the line between two points. AddTube widens the
 * radius to at least one pixel, finds a level direction across the line, and walks around it,
 * handing one quad per side to AddQuad. The depth is measured only at the starting point, so both
 * ends get the same radius.
 */
#include "effect/projectiles/tubes.h"

#include <algorithm>
#include <cmath>

#include "effect/effect_helpers.h"
#include "render/math3d.h"
#include "render/renderer.h"

namespace {

// Returns the smallest useful radius at this position. Thinner tubes would fall between the pixels.
float GetPixelRadius(const Vec3& place, const Matrix& view) {
    Vec3 seen;
    seen.Transform(place, view);
    return seen.z / g_renderer->GetProjection().factorY;
}

}  // namespace

void AddTube(CEffectPrim& prim, const Vec3& from, const Vec3& to, const TubeLook& look, const Matrix& view) {
    if (look.alpha <= 0) return;
    const float radius = std::max(look.radius, GetPixelRadius(from, view));
    const float dx = to.x - from.x, dz = to.z - from.z, length = std::hypot(dx, dz);
    // (x, z) is the level direction across the tube. For dx = 3, dz = 4 and a radius of 1 it is
    // (-0.8, 0.6). Points that coincide or lie above each other have no such direction, so a fixed
    // one avoids a division by zero. The newest two points of a shifted trail are such a case.
    const float x = length > 0 ? -dz / length * radius : radius;
    const float z = length > 0 ? dx / length * radius : 0;
    const auto around = [&](int side) {
        // The division drops fractions, so `sides` must divide 360 for the ring to close: 3 gives
        // 120 degrees and 5 gives 72, but 7 would end at 357.
        const int angle = 360 / look.sides * side;
        return Vec3{x * CosDeg(angle), radius * SinDeg(angle), z * CosDeg(angle)};
    };
    const auto flicker = [&](int color, int more) {
        return more > 0 ? color + prim.m_random.Below(more) : color;
    };
    Vec3 last = around(0);
    for (int side = 1; side <= look.sides; ++side) {
        const Vec3 edge = around(side);
        PrimQuad quad{.corner = {from + last, from + edge, to + edge, to + last},
                      .alpha = look.alpha,
                      .color = {flicker(look.color.red, look.flicker.red),
                                flicker(look.color.green, look.flicker.green),
                                flicker(look.color.blue, look.flicker.blue)},
                      .blend = look.blend,
                      .isAbsolute = true,
                      .isOnTop = look.isOnTop};
        if (look.isLengthwise) std::ranges::rotate(quad.corner, quad.corner + 1);
        AddQuad(prim, quad, view);
        last = edge;
    }
}
