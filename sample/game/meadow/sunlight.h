// The sun above the map, and the shadows of all that stands in its light.
#pragma once

#include <vector>

#include "core/gnd_res.h"
#include "sample/game/painter.h"

namespace meadow {

constexpr int kSunLongitude = 60, kSunLatitude = 45;  // degrees, as the world's file has them

class Sunlight {
public:
    Sunlight();

    // How much of it reaches the ground: 0 to 1.
    float At(Vec2 place) const;
    CGndRes::Lightmap GetLightmap(int column, int row) const;  // of a cube
    static CGndRes::Lightmap MakeFullLightmap();

private:
    std::vector<float> m_light;  // as fine as the light maps are
};

}  // namespace meadow
