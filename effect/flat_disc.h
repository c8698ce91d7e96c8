// A ring or a disc that lies flat: circles that spread over the ground.
#pragma once

#include <algorithm>

#include "effect/element.h"

struct Disc {
    Changing radius;
    float width = 0;         // of the ring, from its outer edge inwards
    bool isFull = false;     // down to its middle
    float segmentStep = 36;  // degrees

    float InnerRadius(float outer) const { return outer - (isFull ? outer : std::min(width, outer)); }
};

CEffectPrim& LaunchFlatDisc(CVexEffect& fx, const char* texture, int ticks, const Disc& disc);
