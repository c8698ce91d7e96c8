// The shape of the land of the map "meadow": hills around a pond, a brook and a path. `Vec2` positions are x
// and z of the world: x points east and z north. Heights grow upwards here, but downwards in the files of the
// map.
#pragma once

#include <array>

#include "sample/game/painter.h"

namespace meadow {

constexpr int kCubes = 64;  // The ground is a grid of 64 x 64 squares, which are called cubes.
constexpr float kCubeSize = 10;
// The distance from the centre of the map to each edge. The centre lies at the origin of the world.
constexpr float kEdge = kCubes * kCubeSize / 2;
constexpr float kWaterHeight = -2;

struct Area {
    Vec2 from, to;

    bool Has(Vec2 place, float around = 0) const {
        return place.x >= from.x - around && place.x <= to.x + around && place.y >= from.y - around &&
               place.y <= to.y + around;
    }
    Vec2 Middle() const { return {(from.x + to.x) / 2, (from.y + to.y) / 2}; }
};
constexpr Area kTerrace{{-140, -60}, {-80, -10}};  // The terrace on which the house stands.
constexpr float kTerraceHeight = 6;
constexpr Area kBridge{{-40, -90}, {-5, -75}};
// The height of the lower end of the bridge's posts, which stand in the brook.
constexpr float kBridgeFoot = -7;

// Returns the south-western corner of a cube.
inline Vec2 CornerOf(int column, int row) {
    return {static_cast<float>(column) * kCubeSize - kEdge, static_cast<float>(row) * kCubeSize - kEdge};
}

// Returns the height of the land as if there were no terrace. On the terrace, use `kTerraceHeight`.
float HeightAt(Vec2 place);
// Returns 0 on the meadow and 1 on the hills around it. Players can't walk on the hills, so they never see
// the end of the world.
float GetHillinessAt(Vec2 place);
float BridgeHeight(float x);
// Returns the distance to the edge of the path, which is negative on the path.
float PathDistance(Vec2 place);

// Returns the heights of the cube's corners in the order south-west, south-east, north-west, north-east.
// Includes the terrace.
std::array<float, 4> CubeHeights(int column, int row);

}  // namespace meadow
