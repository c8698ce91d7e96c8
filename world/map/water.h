// The water of a map. Apart from its waves, it has the same level everywhere.
#pragma once

#include <array>
#include <vector>

#include "core/vector.h"
#include "world/map/map_texture.h"

struct RswWater;

// A cube of the ground (see `C3dGround15`) that may be under water.
struct WaterCube {
    int column, row;
    float x, z;    // The position of the cube's south-western corner.
    float ground;  // The y of the lowest point of the cube's top.
};

class Water {
public:
    void Set(const RswWater& water);
    float GetCrest() const;  // Returns the y of the highest possible wave.
    // Returns whether a wave can cover a point of the ground with this y.
    bool Reaches(float ground) const { return ground > GetCrest(); }
    void LoadTextures();  // Call this if any part of the ground can be under water.
    void Update();        // Call this once per tick.

    void Render(const Matrix& view, const std::vector<WaterCube>& cubes, float cubeSize) const;

private:
    static constexpr int kFrames = 32;

    float GetWaveHeight(int diagonal) const;
    std::uint32_t GetColor() const;
    void RenderCube(const Matrix& view, const WaterCube& cube, float cubeSize, std::uint32_t color) const;

    float m_level = 0;
    int m_type = 0;
    int m_animSpeed = 3;   // In ticks per image.
    int m_wavePitch = 50;  // In degrees, from one diagonal of cubes to the next.
    int m_waveSpeed = 2;   // In degrees per tick.
    float m_waveHeight = 1;
    int m_tick = 0;
    int m_phase = 0;  // In degrees.
    std::array<MapTexture, kFrames> m_textures;
};
