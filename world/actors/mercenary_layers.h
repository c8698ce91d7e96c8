// The sprites that a mercenary is put together from, beside its body.
#pragma once

#include <array>

#include "world/actors/pc_appearance.h"

struct MercenaryLayers {
    PcLayer head;
    PcLayer weapon, trail;
    std::array<PcLayer, 4> gear;  // on its head
};
