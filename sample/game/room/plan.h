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
constexpr Vec2 kHearth = {-34, 4};

struct Prop {
    const char* model;
    Vec2 at;
    float width, depth;  // of what nobody walks through; 0: it lies flat
    float turn = 0;      // degrees, clockwise for who looks down on it
};
std::span<const Prop> GetProps();

std::vector<AttrCell> MakeCells();  // where one can walk, row after row

void AddFloor(GameFiles& files);      // ground and altitudes
void AddFurniture(GameFiles& files);  // the models...
void AddPictures(GameFiles& files);   // ...and what is on them

}  // namespace room
