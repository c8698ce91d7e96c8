// The ground of the map: its mesh and its pictures.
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
    struct TexturePart {  // a part of a picture: its left, right, lower and upper side
        int texture;
        float left, right, low, high;
    };
    TexturePart GetTexturePart(int column, int row);
    TexturePart PaintSoilMix(int column, int row);  // for a cube where soils meet
    int AddTop(int column, int row);
    int AddWall(int column, int row, bool isToNorth);
    int GetLightmapIndex(const CGndRes::Lightmap& lightmap);

    const GroundPaint& m_paint;
    const Sunlight& m_sunlight;
    GroundFile m_file;
    std::vector<Picture> m_pages;  // each with the pictures of many cubes
    int m_ownLooks = 0;
    std::map<CGndRes::Lightmap, int> m_lightmaps;
};

}  // namespace meadow
