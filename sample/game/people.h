// The parts of which people are put together: clothed bodies, and heads with their hair.
#pragma once

#include "sample/game/figure.h"

struct Outfit {
    const char* job;
    std::uint32_t cloth, cloth2, trim, leather, boots;  // 0xRRGGBB
    float skirt;  // how far the coat reaches down: 0 to the hips, 1 to the ankles
    bool hasSleeves, hasShoulderPlates, hasBreastplate, hasCape, hasScarf, hasBag, hasStola;
};
Colors ColorsOf(const Outfit& outfit);
void AddBody(Doll& doll, const Joints& joints, const Outfit& outfit, bool isMale);

// A style of hair by its number, from 1.
void AddHead(Doll& doll, const Joints& joints, int style, bool isMale);
