// Thin tubes of light along a path: lightning, and the trails of projectiles.
#pragma once

#include <cstdlib>

#include "effect/quads.h"

struct TubeLook {
    float radius = 0.1f;
    int alpha = 0;
    RgbColor color{};
    // The largest amount that is added to the colour. The amount is random for each side of the tube.
    RgbColor flicker{0, 0, 0};
    int sides = 3;
    QuadBlend blend = kAddLight;
    bool isOnTop = false;
    // If true, the lower edge of the texture runs along the tube. If false, it runs around the tube.
    bool isLengthwise = false;
};
// Adds a tube between two positions in the world. It is at least one pixel thick.
void AddTube(CEffectPrim& prim, const Vec3& from, const Vec3& to, const TubeLook& look, const Matrix& view);

// Adds tubes from point to point. `placeOf` returns the position of a point. It is called only once for each
// point, so the position may be random. `lookOf` returns the look of the tube that begins at a point.
template <typename PlaceOf, typename LookOf>
void AddTubes(CEffectPrim& prim, int first, int last, const PlaceOf& placeOf, const LookOf& lookOf,
              const Matrix& view) {
    Vec3 from = placeOf(first);
    for (int i = first; i < last; ++i) {
        const Vec3 to = placeOf(i + 1);
        AddTube(prim, from, to, lookOf(i), view);
        from = to;
    }
}
