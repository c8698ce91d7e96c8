/*
 * Draws a flat image over a square of ground cells, one cell at a time. The corners of a cell are
 * rotated about the middle of the square to get texture coordinates, so the cells stay in place
 * while the image turns.
 */
#include "world/objects/ground_decal.h"

#include <cmath>

#include "world/map/ground.h"
#include "world/map/world.h"

void RenderGroundDecal(const Matrix& view, const GroundDecal& decal, CTexture* texture) {
    const C3dGround15* ground = GetWorld()->GetGround();
    if (ground == nullptr || texture == nullptr) return;
    const float sine = std::sin(decal.angle) * decal.shrink;
    const float cosine = std::cos(decal.angle) * decal.shrink;
    const int size = decal.size;
    const auto whole = static_cast<float>(size), half = whole / 2;
    for (int row = 0; row < size; ++row) {
        for (int column = 0; column < size; ++column) {
            CornerUvs texels;
            for (int i = 0; i < 4; ++i) {  // The corners, in the same order as those of a ground cell.
                const float x = static_cast<float>(column + i % 2) - half;
                const float y = static_cast<float>(row + i / 2) - half;
                // `shrink` scales sine and cosine, so 2 at angle 0 stretches u from 0..1 to
                // -0.5..1.5 and halves the image.
                const float u = (half + x * cosine + y * sine) / whole;
                texels.u[i] = decal.isMirrored ? 1 - u : u;
                texels.v[i] = (half - x * sine + y * cosine) / whole;
            }
            // Size 3 starts one cell before the centre.
            ground->RenderCellOverlay(view, decal.centre.x - size / 2 + column,
                                      decal.centre.y - size / 2 + row, decal.color, texture, texels);
        }
    }
}
