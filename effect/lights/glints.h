// Small squares that face the camera: what most lights of this folder are drawn with.
#pragma once

#include <algorithm>

#include "effect/billboards.h"
#include "effect/effect_helpers.h"

inline constexpr int kUpright = 45;  // degrees; 0 stands on a corner

// Types that know more of theirs derive from it.
struct Glint {
    Vec3 place{};    // from the element
    float size = 0;  // half the diagonal
    int alpha = 0;
    RgbColor color{};
    QuadBlend blend = kAddLight;
    int angle = kUpright;
    int texture = 0;
    bool isAbsolute = false;      // `place` is one in the world
    bool isOnTop = false;         // nothing hides it
    bool staysAboveFeet = false;  // nothing of it is seen below the element
};
void AddGlint(const CEffectPrim& prim, const Glint& glint, const Matrix& view);

template <typename Part, std::size_t kCount = 4>
void DrawGlints(CEffectPrim& prim, const Matrix& view) {
    for (const Glint& glint : prim.Parts<Part, kCount>()) AddGlint(prim, glint, view);
}

// Ends an element whose last part has gone out.
void EndIfAllPartsEnded(CEffectPrim& prim, const auto& parts) {
    if (std::ranges::none_of(parts, [](const auto& part) { return part.isOn; })) prim.End();
}

Swing MakeRandomSwing();

// A point on the sphere around the origin.
Vec3 GetPointOnSphere(int heading, int elevation, float radius);
