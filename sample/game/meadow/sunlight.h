// The sunlight on the map, with the shadows of all props.
#pragma once

#include <vector>

#include "core/gnd_res.h"
#include "sample/game/painter.h"

namespace meadow {

constexpr int kSunLongitude = 60, kSunLatitude = 45;  // In degrees, as in the world file.

class Sunlight {
public:
    Sunlight();

    // Returns how much of the sunlight reaches the ground, from 0 to 1.
    float At(Vec2 place) const;
    // Returns the light map of a cube, which is a square of the ground.
    CGndRes::Lightmap GetLightmap(int column, int row) const;
    static CGndRes::Lightmap MakeFullLightmap();

private:
    std::vector<float> m_light;  // One value for each point of the light maps.
};

}  // namespace meadow
