// Pictures that only effects of several families show.
#pragma once

#include "effect/fx.h"

// layered_pictures.cpp
enum WordStyle : int { kSoulWord, kDarkWord, kInkWord };
struct WordPart {
    WordStyle style;
    float radius;
    float left;     // of its first letter, from the owner
    float spacing;  // from letter to letter
    int delay = 0;  // ticks, of its first letter; the others follow one by one
};
void SpellWord(CVexEffect& fx, std::initializer_list<const char*> letters, const WordPart& part);  // up to 4
void FrozenPicture(CVexEffect& fx, const char* texture);

// vortex.cpp
enum VortexColor : int { kPlainVortex, kWhiteVortex, kBlueVortex, kGreenVortex, kRedVortex };
void Vortex(CVexEffect& fx, VortexColor color);  // at the effect's target
