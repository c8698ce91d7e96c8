// Upright quads that stand on the ground.
#pragma once

#include "effect/quads.h"

inline constexpr Vec3 kFoot{0, -1, 0};  // Just above the ground.

struct WallLook {
    int alpha = 0;
    RgbColor color{};
    QuadBlend blend = kAddLight;
};

// Adds a wall from one position on the ground to another. Both are relative to `CEffectPrim::m_pos`.
inline void AddWall(const CEffectPrim& prim, const WallLook& look, const Vec3& from, const Vec3& to,
                    float height, const Matrix& view) {
    const Vec3 top = kFoot - Vec3{0, height, 0};
    AddQuad(prim,
            {.corner = {from + kFoot, to + kFoot, to + top, from + top},
             .alpha = look.alpha,
             .color = look.color,
             .blend = look.blend},
            view);
}
