// Functions that show words, an image with an ice-blue glow, and a vortex. Only the effects in `rows.cpp`
// beside this file call them.
#pragma once

#include "effect/effect_helpers.h"

// --- layered_images.cpp
// An image is drawn ten times over itself. The larger copies form a halo, which fades before the core.
struct LayeredLook {
    RgbColor core, halo;
    QuadBlend blend;
    float height;  // Above the owner.
    float step;    // How much larger each copy is than the one before.
    // The highest alpha of the outermost copy, and how much higher it is for each copy further inside.
    float most, mostStep;
    int coreLayers, coreEnds;  // The core has this many copies. They begin to fade after `coreEnds` ticks.
    float haloFades;           // The alpha that the halo loses per tick.
    // Growth factors per tick: `coreGrows` only while the core fades, `grows` always.
    float coreGrows, grows;
    float shrinks;  // How much the size shrinks per tick, in the first 50 ticks.
    bool isBold = false;
};
inline constexpr LayeredLook  //
    kSoulWord{{}, {}, kCover, 40, 1, 33, 23, 2, 100, 2, 1.005f, 1, 0},
    kDarkWord{{0, 0, 0}, {0, 0, 0}, kCover, 30, 3, 70, 20, 1, 140, 5, 1.01f, 1, 0.1f},
    kInkWord{{10, 10, 10}, {10, 10, 10}, kCover, 30, 3, 70, 20, 1, 140, 5, 1.01f, 1, 0.1f, true};
struct WordPart {
    LayeredLook look;
    float radius;
    float firstLetterX;  // How far to the right of the owner the first letter is. Negative: to the left.
    float spacing;       // From one letter to the next.
    // Ticks until the first letter appears. The others follow one by one.
    int delay = 0;
};
// Shows up to four letters in a row above the owner.
void ShowWord(CVexEffect& fx, std::initializer_list<const char*> letters, const WordPart& part);
void ShowFrozenImage(CVexEffect& fx, const char* texture);

// --- vortex.cpp
struct VortexLook {
    // If true, the vortex brightens what is behind it. If false, the vortex hides what is behind it.
    bool isLight = true;
    RgbColor color{};
    RgbColor paler{0, 0, 0};  // A coloured vortex is drawn a second time, in this colour.
};
inline constexpr VortexLook kPlainVortex{false}, kWhiteVortex{},
    kBlueVortex{true, {5, 5, 255}, {155, 155, 255}}, kGreenVortex{true, {5, 255, 5}, {155, 255, 155}},
    kRedVortex{true, {255, 5, 5}, {255, 155, 155}};
void ShowVortex(CVexEffect& fx, const VortexLook& look);  // At the effect's target.
