// The sun of a map. Ground and models are lit by it once, when they are built.
#pragma once

#include <cstdint>

#include "core/vector.h"

struct MapLight {
    Vec3 direction;  // of its beams; normals point down into what is lit
    Vec3 diffuse{1, 1, 1};
    Vec3 ambient{0.3f, 0.3f, 0.3f};

    // What a surface that looks along `normal` gets of red, green and blue, 0 to 1.
    Vec3 On(const Vec3& normal) const;
    // While the player has light maps switched off, brighter ambient light makes up for them.
    MapLight AsSwitched() const;
    Vec3 GainOfLand() const;  // by how much that lights up level ground
};
Vec3 AmbientAsSwitched(const Vec3& ambient);

// Each channel 0 to 255.
struct LightColor {
    std::uint8_t red = 255, green = 255, blue = 255;
};

// The player's own character is blind: he sees the models of the map by its ambient light alone.
extern bool g_playerBlind;
