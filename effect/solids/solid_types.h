// The solids that several files of this folder launch.
#pragma once

#include "effect/effect_helpers.h"

inline constexpr char kBlueRing[] = "effect\\ring_blue.tga";

// A band around an axis, from the radius at its base to that at its top: a cylinder, a cone, a ring. With
// `m_pitch` -90 it stands upright.
struct Cone {
    AnimatedValue base, top;  // radii
    AnimatedValue height;
    float yawAccel = 0;
    float highest = 100;
    float segmentStep = 36;  // degrees
    bool closes = false;     // its top narrows to nothing while it fades
};
CEffectPrim& LaunchCone(CVexEffect& fx, const char* texture, int ticks, const Cone& cone);
inline Cone MakeCylinder(float radius, const AnimatedValue& height) {
    return {.base = {radius}, .top = {radius}, .height = height};
}

// A ball around its effect.
CEffectPrim& LaunchDome(CVexEffect& fx, const char* texture, int ticks, const AnimatedValue& radius);

inline void FadeOutOverLastFraction(CEffectPrim& prim, int part) { prim.FadeOut(prim.m_duration / part); }
