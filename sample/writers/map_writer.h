// Writes the files of a map: altitude (".gat"), ground (".gnd") and world (".rsw").
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/attr_res.h"
#include "core/gnd_res.h"
#include "core/world_res.h"

// `cells` are width * height cells, row by row.
std::string WriteAltitude(int width, int height, const std::vector<AttrCell>& cells, int minor = 2);

struct GroundFile {
    int width = 0;  // In cubes. A cube is as large as 2 x 2 altitude cells.
    int height = 0;
    float zoom = 10;
    std::vector<std::string> textures{};  // Relative to "texture\".
    std::vector<CGndRes::Lightmap> lightmaps{};
    std::vector<GndSurface> surfaces{};
    std::vector<GndCube> cubes{};  // Row by row.
};
std::string WriteGround(const GroundFile& file);  // Writes version 1.7.
// Writes version 1.8, in which a light map consists of four blocks: one for the brightness and one for each
// colour channel. Each block holds 8 x 8 values of 5 bits. `lightmaps` holds the indexes of each light map's
// blocks, and `blocks` the bytes of all blocks.
std::string WriteGround(const GroundFile& file, const std::vector<GndLightmapRef>& lightmaps,
                        const std::string& blocks);

struct WorldFile {
    int major = 2;
    int minor = 0;
    std::string groundFile{};
    std::string attrFile{};
    RswWater water{};
    int lightLongitude = 45;  // In degrees.
    int lightLatitude = 45;
    Vec3 diffuse{1, 1, 1};
    Vec3 ambient{0.3f, 0.3f, 0.3f};
    std::array<std::int32_t, 4> bounds{-500, 500, -500, 500};
    std::vector<RswModel> models{};
    std::vector<RswSound> sounds{};
    std::vector<RswEffect> effects{};
    std::vector<QuadTreeBox> quadTree{};  // Only for version 2.1.
};
std::string WriteWorld(const WorldFile& file);
