// Thin tubes of light along a path: lightning, and the trails of what was thrown.
#pragma once

#include <cstdlib>

#include "effect/quads.h"

struct TubeLook {
    float radius = 0.1f;
    int alpha = 0;
    RgbColor color{};
    RgbColor flicker{0, 0, 0};  // up to so much more, another one for each side; by `m_lots`
    int sides = 3;
    QuadBlend blend = kAddLight;
    bool isOnTop = false;
    bool isLengthwise = false;  // the lower edge of its picture runs along it, not around it
};
// Both places are in the world. It is at least a pixel thick.
void AddTube(CEffectPrim& prim, const Vec3& from, const Vec3& to, const TubeLook& look, const Matrix& view);

// From point to point. `placeOf` is called once for each, so that it may tremble; `lookOf` tells how the
// piece looks that begins there.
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
