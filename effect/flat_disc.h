// A flat ring or disc, for circles that spread over the ground.
#pragma once

#include <algorithm>

#include "effect/effect_prim.h"

struct Disc {
    AnimatedValue radius;
    float width = 0;         // Of the ring, measured inwards from its outer edge.
    bool isFull = false;     // If true, a disc without a hole. If false, a ring.
    float segmentStep = 36;  // The angle that each segment covers, in degrees.

    float InnerRadius(float outer) const { return outer - (isFull ? outer : std::min(width, outer)); }
};

CEffectPrim& LaunchFlatDisc(CVexEffect& fx, const char* texture, int ticks, const Disc& disc);
