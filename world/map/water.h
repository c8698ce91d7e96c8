// The water of a map: one level for all of it, with waves that run across the cubes.
#pragma once

#include <array>
#include <vector>

#include "core/vector.h"
#include "world/map/map_texture.h"

struct RswWater;

// A cube whose ground the water may cover.
struct WaterCube {
    int column, row;
    float x, z;    // of its south-western corner
    float ground;  // the lowest point of its top
};

class Water {
public:
    void Set(const RswWater& water);
    float GetCrest() const;  // no wave is higher
    // Whether a wave can be above a point of the ground.
    bool Reaches(float ground) const { return ground > GetCrest(); }
    void LoadTextures();  // when anything will be under water
    void Update();        // once a logic tick

    void Render(const Matrix& view, const std::vector<WaterCube>& cubes, float cubeSize) const;

private:
    static constexpr int kFrames = 32;

    float HeightAt(int diagonal) const;
    std::uint32_t GetColor() const;
    void RenderCube(const Matrix& view, const WaterCube& cube, float cubeSize, std::uint32_t color) const;

    float m_level = 0;
    int m_type = 0;
    int m_animSpeed = 3;   // ticks a frame
    int m_wavePitch = 50;  // degrees from one diagonal of cubes to the next
    int m_waveSpeed = 2;   // degrees a tick
    float m_waveHeight = 1;
    int m_tick = 0;
    int m_phase = 0;  // degrees
    std::array<MapTexture, kFrames> m_textures;
};
