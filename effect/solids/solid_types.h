// The solids that several files of this folder launch.
#pragma once

#include "effect/effect_helpers.h"

inline constexpr char kBlueRing[] = "effect\\ring_blue.tga";

// A band around an axis: a cylinder, a cone or a ring. Its radius changes from `base` to `top`. With a pitch
// of -90 degrees, it stands upright like a wheel.
struct Cone {
    AnimatedValue base, top;  // Radii.
    AnimatedValue height;
    float yawAccel = 0;
    float highest = 100;
    float segmentStep = 36;  // In degrees.
    bool closes = false;     // The top narrows to nothing while the cone fades out.
};
CEffectPrim& LaunchCone(CVexEffect& fx, const char* texture, int ticks, const Cone& cone);
inline Cone MakeCylinder(float radius, const AnimatedValue& height) {
    return {.base = {radius}, .top = {radius}, .height = height};
}

// Launches a sphere around the effect. The ground hides its lower half, so the player sees a dome.
CEffectPrim& LaunchDome(CVexEffect& fx, const char* texture, int ticks, const AnimatedValue& radius);

inline void FadeOutOverLastFraction(CEffectPrim& prim, int part) { prim.FadeOut(prim.m_duration / part); }
