// The ground of the meadow: its mesh and its textures.
#pragma once

#include <map>

#include "sample/game/meadow/ground_paint.h"
#include "sample/game/meadow/sunlight.h"
#include "sample/writers/map_writer.h"

class GameFiles;

namespace meadow {

class Ground {
public:
    Ground(const GroundPaint& paint, const Sunlight& sunlight);

    void AddTo(GameFiles& files) const;

private:
    // The part of a texture that a cube (a square of the ground) shows, with the texture coordinates of its
    // edges.
    struct TexturePart {
        int texture;
        float left, right, low, high;
    };
    TexturePart GetTexturePart(int column, int row);
    // Paints an image for a cube on which several soils meet, such as grass and earth.
    TexturePart PaintSoilMix(int column, int row);
    int AddTop(int column, int row);
    int AddWall(int column, int row, bool isToNorth);
    int GetLightmapIndex(const CGndRes::Lightmap& lightmap);

    const GroundPaint& m_paint;
    const Sunlight& m_sunlight;
    GroundFile m_file;
    std::vector<Picture> m_pages;  // Each page is a texture that holds the images of many cubes.
    int m_mixedCubes = 0;
    std::map<CGndRes::Lightmap, int> m_lightmaps;
};

}  // namespace meadow
