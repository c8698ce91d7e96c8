// Rings of light: what the family's rows are put together from.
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
void CreateMagicRing(CVexEffect& fx, const char* texture, int kind);
