// The parts of which people consist: bodies with clothes, and heads with hair.
#pragma once

#include "sample/game/figure.h"

enum OutfitPart : int {
    kSleeves = 1 << 0,  // The sleeves reach the hands.
    kShoulderPlates = 1 << 1,
    kBreastplate = 1 << 2,
    kCape = 1 << 3,
    kScarf = 1 << 4,
    kBag = 1 << 5,
    kStole = 1 << 6,
};

struct Outfit {
    bool Has(OutfitPart part) const { return (parts & part) != 0; }

    const char* job;
    std::uint32_t cloth, cloth2, trim, leather, boots;  // 0xRRGGBB
    float skirt;  // How far the coat reaches down. 0: to the hips, 1: to the ankles.
    int parts = 0;
};
Colors MakeOutfitColors(const Outfit& outfit);
void AddBody(Doll& doll, const Joints& joints, const Outfit& outfit, bool isMale);

// Adds a head with the hairstyle of this number. The numbers begin with 1.
void AddHead(Doll& doll, const Joints& joints, int style, bool isMale);
