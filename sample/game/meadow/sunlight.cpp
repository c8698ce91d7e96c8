#include "sample/game/meadow/sunlight.h"

#include <algorithm>
#include <cmath>

#include "core/vector.h"
#include "sample/game/meadow/land.h"
#include "sample/game/meadow/props.h"
#include "sample/game/shading.h"

namespace meadow {

namespace {

// Each cube (a square of the ground) has a light map of 8 x 8 points. The points at its edges repeat those of
// the neighbouring cubes, so that the light changes smoothly from cube to cube.
constexpr int kPoints = 8, kOwnPoints = kPoints - 2;
constexpr int kSide = kCubes * kOwnPoints + 2;
constexpr float kPointSize = kCubeSize / kOwnPoints;

constexpr float kShade = 0.42f;  // The share of the light that is missing in a full shadow.

int GetPointIndex(float place) {
    return std::clamp(static_cast<int>(std::floor((place + kEdge) / kPointSize)) + 1, 0, kSide - 1);
}
float GetPointPosition(int point) { return (static_cast<float>(point) - 0.5f) * kPointSize - kEdge; }

// Returns how far a shadow moves on the ground for each unit of height.
Vec2 GetShadowShift() {
    Matrix turn;
    turn.MakeRotateX(kSunLatitude * kPi / 180);
    turn.RotateY(kSunLongitude * kPi / 180);
    Vec3 light;
    light.Transform({0, 1, 0}, turn);
    return {light.x / light.y, light.z / light.y};
}

// Returns how dark the shadow of the volume is at `place`, from 0 to 1. The shadow of each part of the volume
// is shifted by `way` for each unit of the part's height. Higher parts cast softer shadows.
float ShadowAt(const PropVolume& volume, Vec2 way, Vec2 place) {
    constexpr int kSteps = 7;
    float darkest = 0;
    for (int i = 0; i <= kSteps; ++i) {
        const float high = std::lerp(volume.low, volume.high, static_cast<float>(i) / kSteps);
        const float soft = 1.2f + high * 0.07f;
        const float distance = volume.shape.distance({place.x - way.x * high, place.y - way.y * high});
        darkest = std::max(darkest, SmoothStep(soft, -soft, distance));
    }
    return darkest;
}

}  // namespace

Sunlight::Sunlight() : m_light(static_cast<std::size_t>(kSide) * kSide, 1.0f) {
    const Vec2 way = GetShadowShift();
    for (const PropVolume& volume : GetPropVolumes()) {
        const auto reach = [&](float from, float to, float step, int& first, int& last) {
            constexpr float kSoft = 5;
            first = GetPointIndex(from + std::min(0.0f, step * volume.high) - kSoft);
            last = GetPointIndex(to + std::max(0.0f, step * volume.high) + kSoft);
        };
        int left, right, south, north;
        reach(volume.shape.from.x, volume.shape.to.x, way.x, left, right);
        reach(volume.shape.from.y, volume.shape.to.y, way.y, south, north);
        for (int y = south; y <= north; ++y) {
            for (int x = left; x <= right; ++x) {
                float& light = m_light[static_cast<std::size_t>(y) * kSide + x];
                light = std::min(
                    light, 1 - kShade * ShadowAt(volume, way, {GetPointPosition(x), GetPointPosition(y)}));
            }
        }
    }
}

float Sunlight::At(Vec2 place) const {
    return m_light[static_cast<std::size_t>(GetPointIndex(place.y)) * kSide + GetPointIndex(place.x)];
}

CGndRes::Lightmap Sunlight::GetLightmap(int column, int row) const {
    CGndRes::Lightmap map = MakeFullLightmap();
    for (int i = 0; i < kPoints * kPoints; ++i) {
        const int x = column * kOwnPoints + i % kPoints, y = row * kOwnPoints + i / kPoints;
        const float light = m_light[static_cast<std::size_t>(y) * kSide + x];
        map[i] = static_cast<std::uint8_t>(light * 255);
    }
    return map;
}

CGndRes::Lightmap Sunlight::MakeFullLightmap() {
    CGndRes::Lightmap map{};
    std::fill_n(map.begin(), kPoints * kPoints, std::uint8_t{255});
    return map;
}

}  // namespace meadow
