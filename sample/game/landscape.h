// A valley with a lake and a castle, painted in the light of any hour.
#pragma once

#include "core/vector.h"
#include "sample/game/painter.h"

// Colours are red, green and blue from 0 to 1.
struct Mood {
    Vec3 skyTop, skyMiddle, skyLow;
    Vec3 sun;        // its light
    Vec2 sunAt;      // in the picture
    float sunSize;   // of its disc, in pixels
    Vec3 cloud;      // where no sun falls on it
    float clouds;    // 0: none, 1: overcast
    Vec3 mountains;  // the nearest; the others fade into the haze
    Vec3 haze;
    Vec3 grassLit, grassShade;
    Vec3 leavesLit, leavesShade;
    float stars;  // how bright
    unsigned seed;
};

Painter PaintLandscape(const Mood& mood, int width, int height);
