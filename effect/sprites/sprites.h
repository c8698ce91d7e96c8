// Sprites that come and go: what the family's rows are put together from.
#pragma once

#include "effect/fx.h"

// --- pictures_on_owner.cpp

struct OwnerPicture {
    const char* sprite;
    int ticks = 2;  // of a motion
    float y = 0;    // from the owner's feet
    bool loops = false;
    int action = 0;
    float size = 1;
    int renderFlags = kRenderBlended | kRenderOverlay;
    int frame = 0;  // when it begins
};
// It stays with its owner and shows its motions once, unless it loops. Null in all other frames.
CEffectPrim* ShowOnOwner(CVexEffect& fx, const OwnerPicture& picture);
// In one colour instead of its own.
void ShowTinted(CVexEffect& fx, const OwnerPicture& picture, const RgbColor& color, float alpha);
// On which side of its target the effect is, as the player sees it: 0 to 3.
int QuarterFromTarget(const CVexEffect& fx);

// --- falling_petals.cpp

void Snowfall(CVexEffect& fx);
