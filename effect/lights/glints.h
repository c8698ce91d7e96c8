// Small squares that face the camera: what most lights of this folder are drawn with.
#pragma once

#include "effect/fx.h"

inline constexpr int kUpright = 45;  // degrees; 0 stands on a corner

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

// Ends an element whose last part has gone out.
void EndWhenOver(CEffectPrim& prim);

// A point on the sphere around the origin.
Vec3 OnSphere(int heading, int elevation, float radius);
