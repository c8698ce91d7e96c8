// Pictures that only effects of several families show.
#pragma once

#include "effect/effect_helpers.h"

// layered_images.cpp: ten times over itself; the larger copies make a halo that goes first
struct LayeredLook {
    RgbColor core, halo;
    QuadBlend blend;
    float height;              // above the owner
    float step;                // from copy to copy
    float most, mostStep;      // alpha: of the outermost, and how much more each
    int coreLayers, coreEnds;  // these stay until then
    float haloFades;           // a tick
    float coreGrows, grows;    // while it goes; always
    float shrinks;             // at first
    bool isBold = false;
};
inline constexpr LayeredLook  //
    kSoulWord{{}, {}, kCover, 40, 1, 33, 23, 2, 100, 2, 1.005f, 1, 0},
    kDarkWord{{0, 0, 0}, {0, 0, 0}, kCover, 30, 3, 70, 20, 1, 140, 5, 1.01f, 1, 0.1f},
    kInkWord{{10, 10, 10}, {10, 10, 10}, kCover, 30, 3, 70, 20, 1, 140, 5, 1.01f, 1, 0.1f, true};
struct WordPart {
    LayeredLook look;
    float radius;
    float left;     // of its first letter, from the owner
    float spacing;  // from letter to letter
    int delay = 0;  // ticks, of its first letter; the others follow one by one
};
void ShowWord(CVexEffect& fx, std::initializer_list<const char*> letters, const WordPart& part);  // up to 4
void ShowFrozenImage(CVexEffect& fx, const char* texture);

// vortex.cpp
struct VortexLook {
    bool isLight = true;  // else it covers
    RgbColor color{};
    RgbColor paler{0, 0, 0};  // those in colours are drawn once more in this one
};
inline constexpr VortexLook kPlainVortex{false}, kWhiteVortex{},
    kBlueVortex{true, {5, 5, 255}, {155, 155, 255}}, kGreenVortex{true, {5, 255, 5}, {155, 255, 155}},
    kRedVortex{true, {255, 5, 5}, {255, 155, 155}};
void ShowVortex(CVexEffect& fx, const VortexLook& look);  // at the effect's target
