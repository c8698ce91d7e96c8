// Makes the lit surfaces of a ground from its file.
#pragma once

#include <cstdint>
#include <vector>

#include "core/vector.h"
#include "world/map/ground_lightmaps.h"

class CGndRes;
struct MapLight;

struct GroundSurface {
    int column, row;  // The cube to which the surface belongs.
    int texture;      // The index in the texture names of the file.
    // The corners. Those of a top are in the order south-west, south-east, north-west, north-east. Those of a
    // wall begin with the two on the cube's own edge, and the other two are on the edge of the next cube.
    Vec3 position[4];
    std::uint32_t color[4];  // ARGB
    CornerUvs texels;        // The coordinates of the corners in `texture`.
    CornerUvs lightTexels;
};

// Returns the surfaces of all cubes, row by row.
std::vector<GroundSurface> MakeGroundSurfaces(const CGndRes& source, const MapLight& light,
                                              const GroundLightmaps& lightmaps);
