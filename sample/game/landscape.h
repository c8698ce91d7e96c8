// Paints a valley with a lake and a castle, in the light of any time of day.
#pragma once

#include "core/vector.h"
#include "sample/game/painter.h"

// The light and the colours of a landscape. Colours are red, green and blue from 0 to 1.
struct Mood {
    Vec3 skyTop, skyMiddle, skyLow;
    Vec3 sun;        // The colour of the sunlight.
    Vec2 sunAt;      // The position of the sun, as a share of the image's width and height.
    float sunSize;   // The radius of the sun's disc, in pixels.
    Vec3 cloud;      // The colour of clouds in the shade.
    float clouds;    // 0: none, 1: overcast
    Vec3 mountains;  // The colour of the nearest mountains. Farther ones fade into the haze.
    Vec3 haze;
    Vec3 grassLit, grassShade;
    Vec3 leavesLit, leavesShade;
    float stars;  // The brightness of the stars.
    unsigned seed;
};

Painter PaintLandscape(const Mood& mood, int width, int height);
