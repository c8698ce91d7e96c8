// An image that lies on the ground. It can cover several cells, at any angle.
#pragma once

#include <cstdint>

#include "world/space/cells.h"

class CTexture;
struct Matrix;

struct GroundDecal {
    Cell centre;
    int size = 1;             // The edge length, in cells.
    float angle = 0;          // In radians.
    float shrink = 1;         // How many times smaller the image is than its cells.
    bool isMirrored = false;  // Left and right are swapped.
    std::uint32_t color = 0xffffffff;
};
void RenderGroundDecal(const Matrix& view, const GroundDecal& decal, CTexture* texture);
