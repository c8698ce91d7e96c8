// The sprites of a mercenary in addition to its body.
#pragma once

#include <array>

#include "world/actors/pc_appearance.h"

struct MercenaryLayers {
    PcLayer head;
    PcLayer weapon, trail;
    std::array<PcLayer, 4> gear;  // The headgear.
};
