#include "sample/game/meadow/land.h"

#include <algorithm>
#include <cmath>
#include <span>
#include <vector>

#include "sample/game/shading.h"

namespace meadow {

namespace {

constexpr float kBedHeight = -9;  // The height of the ground below the ponds and the brook.
constexpr float kBridgeEnds = 2.5f, kBridgeRise = 3;

constexpr float kPathWidth = 11;
constexpr Vec2 kRoundPath[] = {{-67, -67}, {-48, -80}, {-22, -82}, {5, -82},  {50, -64},
                               {82, -15},  {95, 35},   {60, 95},   {0, 110},  {-55, 75},
                               {-74, 16},  {-67, -10}, {-64, -40}, {-67, -67}};
constexpr Vec2 kPathToHouse[] = {{-110, -53}, {-82, -55}, {-67, -67}};
constexpr Vec2 kPathToMill[] = {{95, 35}, {118, 50}, {132, 62}};

constexpr float kBrookWidth = 10;
constexpr Vec2 kBrook[] = {{-20, -45}, {-22, -70}, {-22, -95}, {-32, -122}, {-26, -148}, {-18, -168}};

struct Pond {
    Vec2 middle;
    float width, depth;
};
constexpr Pond kPonds[] = {{{-20, -36}, 27, 20}, {{-18, -166}, 19, 12}};

float DistanceToWay(Vec2 place, std::span<const Vec2> way) {
    float nearest = 1e9f;
    for (std::size_t i = 1; i < way.size(); ++i)
        nearest = std::min(nearest, DistanceToLine(place, way[i - 1], way[i]));
    return nearest;
}

float Distance(Vec2 a, Vec2 b) { return std::hypot(a.x - b.x, a.y - b.y); }

float WaterDistance(Vec2 place) {
    float nearest = DistanceToWay(place, kBrook) - kBrookWidth / 2;
    for (const Pond& pond : kPonds) {
        const float length =
            std::hypot((place.x - pond.middle.x) / pond.width, (place.y - pond.middle.y) / pond.depth);
        nearest = std::min(nearest, (length - 1) * std::min(pond.width, pond.depth));
    }
    return nearest;
}

// Levels the land around `middle` to the height `to`. The land is completely level up to the distance `flat`.
// From there on it changes gradually, and from the distance `reach` on it keeps its old height.
float LevelGround(float height, float to, Vec2 place, Vec2 middle, float flat, float reach) {
    return std::lerp(height, to, SmoothStep(reach, flat, Distance(place, middle)));
}

// Raises the land around the terrace to the terrace's height, except in front of it, where a wall holds the
// terrace.
float RiseToTerrace(float height, Vec2 place) {
    constexpr float kFront = 20, kReach = 22;
    const Vec2 nearest{std::clamp(place.x, kTerrace.from.x, kTerrace.to.x),
                       std::clamp(place.y, kTerrace.from.y + kFront, kTerrace.to.y)};
    return LevelGround(height, kTerraceHeight, place, nearest, 0, kReach);
}

float ComputeHeight(Vec2 place) {
    const Noise noise(3);
    const float rough = noise.FractalAt(place.x / 95 + 40, place.y / 95 + 40, 3);
    float height = std::max(1.0f, 1.5f + 11 * (rough - 0.42f));
    height += 12 * SmoothStep(75, 10, Distance(place, {135, 72}));  // The hill on which the mill stands.
    height += GetHillinessAt(place) * (12 + 12 * noise.FractalAt(place.x / 45, place.y / 45, 2));

    height = LevelGround(height, kTerraceHeight, place, {kTerrace.to.x, kTerrace.from.y + 5}, 6, 24);
    height = RiseToTerrace(height, place);
    height = LevelGround(height, kBridgeEnds, place, kBridge.Middle(), 22, 40);
    return std::lerp(height, kBedHeight, SmoothStep(13, -7, WaterDistance(place)));
}

// Returns the height of a corner of a cube, which is a square of the ground. If the land almost reaches the
// terrace there, it is raised to the terrace's height, so that no narrow strip of a wall is left between
// them.
float CornerHeight(Vec2 corner) {
    constexpr float kSliver = 1;
    const float height = ComputeHeight(corner);
    const bool isSliver = kTerrace.Has(corner) && std::abs(height - kTerraceHeight) < kSliver;
    return isSliver ? kTerraceHeight : height;
}

constexpr int kCorners = kCubes + 1;

const std::vector<float>& CornerHeights() {
    static const std::vector<float> heights = [] {
        std::vector<float> all;
        for (int i = 0; i < kCorners * kCorners; ++i)
            all.push_back(CornerHeight(CornerOf(i % kCorners, i / kCorners)));
        return all;
    }();
    return heights;
}

}  // namespace

float HeightAt(Vec2 place) {
    // Returns the position within the cube, from 0 to 1.
    const auto within = [](float way, int& cube) {
        const float cubes = std::clamp((way + kEdge) / kCubeSize, 0.0f, static_cast<float>(kCubes) - 0.001f);
        cube = static_cast<int>(cubes);
        return cubes - static_cast<float>(cube);
    };
    int column, row;
    const float east = within(place.x, column), north = within(place.y, row);
    const float* corner = CornerHeights().data() + static_cast<std::ptrdiff_t>(row) * kCorners + column;
    return std::lerp(std::lerp(corner[0], corner[1], east),
                     std::lerp(corner[kCorners], corner[kCorners + 1], east), north);
}

float GetHillinessAt(Vec2 place) {
    const Noise noise(3);
    const float away = std::pow(std::pow(std::abs(place.x), 4.0f) + std::pow(std::abs(place.y), 4.0f), 0.25f);
    return SmoothStep(178, 216, away + 20 * (noise.FractalAt(place.x / 70, place.y / 70, 2) - 0.5f));
}

float BridgeHeight(float x) {
    const float along = (x - kBridge.Middle().x) / (kBridge.to.x - kBridge.from.x) * 2;
    return kBridgeEnds + kBridgeRise * (1 - along * along);
}

float PathDistance(Vec2 place) {
    return std::min({DistanceToWay(place, kRoundPath), DistanceToWay(place, kPathToHouse),
                     DistanceToWay(place, kPathToMill)}) -
           kPathWidth / 2;
}

std::array<float, 4> CubeHeights(int column, int row) {
    const Vec2 corner = CornerOf(column, row);
    std::array<float, 4> heights;
    if (kTerrace.Has({corner.x + kCubeSize / 2, corner.y + kCubeSize / 2})) {
        heights.fill(kTerraceHeight);
    } else {
        for (int i = 0; i < 4; ++i)
            heights[i] = CornerHeights()[static_cast<std::size_t>(row + i / 2) * kCorners + column + i % 2];
    }
    return heights;
}

}  // namespace meadow
