// A picture that lies on the ground, over several cells, turned as one likes.
#pragma once

#include <cstdint>

#include "world/space/cells.h"

class CTexture;
struct Matrix;

struct GroundDecal {
    Cell centre;
    int size = 1;             // cells a side
    float angle = 0;          // radians
    float shrink = 1;         // it is that many times smaller than its cells
    bool isMirrored = false;  // left to right
    std::uint32_t color = 0xffffffff;
};
void RenderGroundDecal(const Matrix& view, const GroundDecal& picture, CTexture* texture);
