// The room of the map "room": the inside of the house on the meadow. Places are x and z of the world, from
// the room's middle: x runs east, z north.
#pragma once

#include <span>
#include <vector>

#include "core/attr_res.h"
#include "sample/game/painter.h"

class GameFiles;

namespace room {

constexpr int kColumns = 12, kRows = 10;  // cubes of the map: the room and nothing around it
constexpr float kCubeSize = 10;
constexpr float kHalfWidth = 40, kHalfDepth = 30, kWallHeight = 28;
constexpr Spot kHearth = {-34, 4};

struct Thing {
    const char* model;
    Spot at;
    float width, depth;  // of what nobody walks through; 0: it lies flat
    float turn = 0;      // degrees, clockwise for who looks down on it
};
std::span<const Thing> Things();

std::vector<AttrCell> MakeCells();  // where one can walk, row after row

void AddFloor(GameFiles& files);      // ground and altitudes
void AddFurniture(GameFiles& files);  // the models...
void AddPictures(GameFiles& files);   // ...and what is on them

}  // namespace room
