// A ring or a disc in one plane: circles that spread over the ground. It grows by `m_dist`; `m_baseRadius`
// bounds the width of the ring. With `m_pitch` 90 it lies flat. `InitParticles` is called when it is ready.
#pragma once

#include "effect/element.h"

extern const PrimType kFlatDisc;

enum FlatDiscFlags : std::uint32_t {
    kDiscIsFull = 0x1,  // down to its middle
};
