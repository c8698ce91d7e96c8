// Rings of light: what the family's rows are put together from. They stay with their owner, and begin with
// the effect unless they say otherwise.
#pragma once

#include "effect/fx.h"

// magic_rings.cpp
enum MagicRingKind : int {
    kPlainRing = 0,
    kRedRing = 1,
    kPaleBlueRing = 2,
    kTallRing = 3,  // only the curtain around the others
    kPulsingRing = 33,
};
void CreateMagicRing(CVexEffect& fx, const char* texture, int kind);  // in whatever tick
void StandingRings(CVexEffect& fx, const char* texture, RingPreset color);
void WideStandingRings(CVexEffect& fx, const char* texture);
void LayeredRings(CVexEffect& fx, const char* texture);
void SmallMagicRing(CVexEffect& fx, const char* texture);
void ShrinkingRings(CVexEffect& fx, const char* texture);

// casting_circles.cpp
enum CircleKind : int { kUsualCircle, kHighCircle, kLowCircle };
void CastingCircle(CVexEffect& fx, const char* texture, RingPreset color, CircleKind kind = kUsualCircle);
void TwoColoredCircle(CVexEffect& fx, const char* texture, const char* paleTexture);
void BlinkingCircle(CVexEffect& fx, const char* texture);
