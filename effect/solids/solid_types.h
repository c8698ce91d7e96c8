// The solids that several files of this folder launch.
#pragma once

#include "effect/fx.h"

inline constexpr char kBlueRing[] = "effect\\ring_blue.tga";

// A band around an axis, from the radius at its base to that at its top: a cylinder, a cone, a ring. With
// `m_pitch` -90 it stands upright.
struct Cone {
    Changing base, top;  // radii
    Changing height;
    float yawAccel = 0;
    float highest = 100;
    float segmentStep = 36;  // degrees
    bool closes = false;     // its top narrows to nothing while it fades
};
CEffectPrim& LaunchCone(CVexEffect& fx, const char* texture, int ticks, const Cone& cone);
inline Cone Cylinder(float radius, const Changing& height) {
    return {.base = {radius}, .top = {radius}, .height = height};
}

// A ball around its effect.
CEffectPrim& LaunchDome(CVexEffect& fx, const char* texture, int ticks, const Changing& radius);

inline void FadeOverLast(CEffectPrim& prim, int part) { prim.FadeOut(prim.m_duration / part); }
