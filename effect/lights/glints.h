// Glints: small squares that always face the camera. Most lights in this folder are drawn with them.
#pragma once

#include <algorithm>

#include "effect/billboards.h"
#include "effect/effect_helpers.h"

inline constexpr int kUpright = 45;  // In degrees. At 0, the square stands on a corner.

// If a type of glint needs more fields, derive a struct from this one.
struct Glint {
    Vec3 place{};    // Relative to `CEffectPrim::m_pos`, unless `isAbsolute` is set.
    float size = 0;  // Half of the diagonal.
    int alpha = 0;
    RgbColor color{};
    QuadBlend blend = kAddLight;
    int angle = kUpright;
    int texture = 0;
    bool isAbsolute = false;      // `place` is a position in the world.
    bool isOnTop = false;         // Nothing in the world hides the glint.
    bool staysAboveFeet = false;  // The glint isn't drawn while a part of it is below `CEffectPrim::m_pos`.
};
void AddGlint(const CEffectPrim& prim, const Glint& glint, const Matrix& view);

template <typename Part, std::size_t kCount = 4>
void DrawGlints(CEffectPrim& prim, const Matrix& view) {
    for (const Glint& glint : prim.Parts<Part, kCount>()) AddGlint(prim, glint, view);
}

void EndIfAllPartsEnded(CEffectPrim& prim, const auto& parts) {
    if (std::ranges::none_of(parts, [](const auto& part) { return part.isOn; })) prim.End();
}

Swing MakeRandomSwing();

// Returns a point on a sphere around the origin.
Vec3 GetPointOnSphere(int heading, int elevation, float radius);
