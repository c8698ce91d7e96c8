// The sunlight of a map. Ground and models are lit by it when they are built, not in each frame.
#pragma once

#include <cstdint>

#include "core/vector.h"

struct MapLight {
    // The direction in which the light shines. Normals point into the lit surface, so those of level ground
    // point down.
    Vec3 direction;
    Vec3 diffuse{1, 1, 1};
    Vec3 ambient{0.3f, 0.3f, 0.3f};

    // Returns the light on a surface with this normal, as red, green and blue from 0 to 1.
    Vec3 GetLightForNormal(const Vec3& normal) const;
    // Returns this light. If the player has switched light maps off, the returned ambient light is brighter,
    // to make up for the missing light maps.
    MapLight AdjustForLightmapOption() const;
    // Returns how much brighter `AdjustForLightmapOption` makes level ground, as factors for red, green and
    // blue.
    Vec3 GetGroundBrightnessFactor() const;
};
Vec3 AdjustAmbientForLightmapOption(const Vec3& ambient);

struct LightColor {
    std::uint8_t red = 255, green = 255, blue = 255;
};

// True while the player's character is blinded. The models of the map are then lit only by the map's ambient
// light.
extern bool g_playerBlind;
