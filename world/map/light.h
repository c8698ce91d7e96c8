// The sun of a map. Ground and models are lit by it once, when they are built.
#pragma once

#include <cstdint>

#include "core/vector.h"

struct MapLight {
    Vec3 direction;  // towards the sun: of the length that the map gives it
    Vec3 diffuse{1, 1, 1};
    Vec3 ambient{0.3f, 0.3f, 0.3f};

    // What a surface that looks along `normal` gets of red, green and blue, 1 at most.
    Vec3 On(const Vec3& normal) const;
};

// Each channel 0 to 255.
struct LightColor {
    std::uint8_t red = 255, green = 255, blue = 255;
};
