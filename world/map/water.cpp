#include "world/map/water.h"

#include <algorithm>
#include <cmath>
#include <cstdio>

#include "core/argb.h"
#include "core/world_res.h"
#include "render/math3d.h"
#include "render/renderer.h"
#include "world/map/light.h"
#include "world/map/screen_clip.h"
#include "world/weather/weather.h"

namespace {

constexpr int kMaxAnimSpeed = 100000;
// Water of this type is opaque, and is lit by the ambient light of the map.
constexpr int kOpaqueWaterType = 4;

// Removes whole turns and fractions, because a file may contain any number of degrees.
int ConvertToWholeDegrees(float degrees) {
    return std::isfinite(degrees) ? static_cast<int>(std::fmod(std::trunc(degrees), 360.0f)) : 0;
}

}  // namespace

void Water::Set(const RswWater& water) {
    m_level = water.level;
    m_type = water.type;
    m_animSpeed = std::clamp(water.animSpeed, 1, kMaxAnimSpeed);
    m_wavePitch = ConvertToWholeDegrees(water.wavePitch);
    m_waveSpeed = ConvertToWholeDegrees(water.waveSpeed);
    m_waveHeight = water.waveHeight;
    m_tick = m_phase = 0;
}

float Water::GetCrest() const { return m_level - std::fabs(m_waveHeight); }

void Water::LoadTextures() {
    for (int frame = 0; frame < kFrames; ++frame) {
        char name[64];
        std::snprintf(name, sizeof(name), "워터\\water%d%02d.jpg", m_type, frame);
        m_textures[frame] = LoadMapTexture(name);
    }
}

void Water::Update() {
    m_tick = (m_tick + 1) % (kFrames * m_animSpeed);
    m_phase += m_waveSpeed;
    if (m_phase > 180) m_phase -= 360;
}

float Water::GetWaveHeight(int diagonal) const {
    return m_level + m_waveHeight * SinDeg(m_wavePitch * diagonal + m_phase);
}

void Water::Render(const Matrix& view, const std::vector<WaterCube>& cubes, float cubeSize) const {
    const std::uint32_t color = GetColor();
    for (const WaterCube& cube : cubes) RenderCube(view, cube, cubeSize, color);
}

std::uint32_t Water::GetColor() const {
    if (m_type != kOpaqueWaterType || g_playerBlind) return 0x90ffffff;
    const Vec3 light = g_weather.GetAmbient();
    const auto channel = [](float share) { return static_cast<int>(std::clamp(share, 0.0f, 1.0f) * 255); };
    return Argb(255, channel(light.x), channel(light.y), channel(light.z));
}

void Water::RenderCube(const Matrix& view, const WaterCube& cube, float cubeSize, std::uint32_t color) const {
    // The waves run diagonally across the map, so the water has the same height in all cubes with the same
    // sum of column and row.
    const int diagonal = cube.column + cube.row;
    const float middle = GetWaveHeight(diagonal);
    if (!(cube.ground > middle)) return;
    const float first = GetWaveHeight(diagonal - 1), last = GetWaveHeight(diagonal + 1);
    const Vec3 corners[] = {{cube.x, first, cube.z},
                            {cube.x + cubeSize, middle, cube.z},
                            {cube.x, middle, cube.z + cubeSize},
                            {cube.x + cubeSize, last, cube.z + cubeSize}};
    TLVertex v[4];
    for (int i = 0; i < 4; ++i) g_renderer->ProjectVertex(corners[i], view, v[i]);
    if (!IsOnScreen(v)) return;
    // The water is visible only from above.
    if ((v[2].y - v[0].y) * (v[1].x - v[0].x) >= (v[1].y - v[0].y) * (v[2].x - v[0].x)) return;

    constexpr int kRepeat = 4;  // One image covers four by four cubes.
    const float u = static_cast<float>(cube.column % kRepeat) / kRepeat;
    const float t = static_cast<float>(cube.row % kRepeat) / kRepeat;
    RenderPrim* quad = g_renderer->AllocRP();
    quad->texture = m_textures[m_tick / m_animSpeed].get();
    for (int i = 0; i < 4; ++i) {
        v[i].diffuse = color;
        v[i].u = u + static_cast<float>(i % 2) / kRepeat;
        v[i].v = t + static_cast<float>(i / 2) / kRepeat;
        quad->vertices[i] = v[i];
    }
    g_renderer->AddRP(quad, kRenderWater);
}
