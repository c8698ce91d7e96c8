// Makes the lit surfaces of a ground out of its file.
#pragma once

#include <cstdint>
#include <vector>

#include "core/vector.h"
#include "world/map/ground_lightmaps.h"

class CGndRes;
struct MapLight;

struct GroundSurface {
    int column, row;  // the cube that it belongs to
    int texture;      // in the file's names
    // The corners: south-west, south-east, north-west, north-east of a top; a wall begins with two on the
    // cube's own edge, below or above them are the neighbour's.
    Vec3 position[4];
    std::uint32_t color[4];  // ARGB
    CornerTexels texels;     // of the picture
    CornerTexels lightTexels;
};

// Row after row.
std::vector<GroundSurface> MakeGroundSurfaces(const CGndRes& source, const MapLight& light,
                                              const GroundLightmaps& lightmaps);
