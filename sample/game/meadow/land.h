// The lie of the land of the map "meadow": hills around a pond, a brook and a path. Places are x and z of the
// world: x runs east, z north. Heights count upward here; the map's files turn them around.
#pragma once

#include <array>

#include "sample/game/painter.h"

namespace meadow {

constexpr int kCubes = 64;  // each way
constexpr float kCubeSize = 10;
constexpr float kEdge = kCubes * kCubeSize / 2;  // the map's middle is the world's
constexpr float kWaterHeight = -2;

struct Area {
    Vec2 from, to;

    bool Has(Vec2 place, float around = 0) const {
        return place.x >= from.x - around && place.x <= to.x + around && place.y >= from.y - around &&
               place.y <= to.y + around;
    }
    Vec2 Middle() const { return {(from.x + to.x) / 2, (from.y + to.y) / 2}; }
};
constexpr Area kTerrace{{-140, -60}, {-80, -10}};  // the house stands on it
constexpr float kTerraceHeight = 6;
constexpr Area kBridge{{-40, -90}, {-5, -75}};
constexpr float kBridgeFoot = -7;  // its posts stand in the brook

inline Vec2 CornerOf(int column, int row) {  // of a cube: its south-western one
    return {static_cast<float>(column) * kCubeSize - kEdge, static_cast<float>(row) * kCubeSize - kEdge};
}

float HeightAt(Vec2 place);  // of the ground as its mesh has it, leaving out the terrace
// 0 on the meadow, 1 on the hills around it: they keep everybody in, and the end of the world out of sight.
float HillsAt(Vec2 place);
float BridgeHeight(float x);
float PathDistance(Vec2 place);  // to the path's edge; below 0 on it

// South-west, south-east, north-west, north-east.
std::array<float, 4> CubeHeights(int column, int row);

}  // namespace meadow
