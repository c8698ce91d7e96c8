// The layout of the map "room", which is the inside of the house on the meadow. `Vec2` positions are x and z
// of the world, from the middle of the room: x points east and z north.
#pragma once

#include <span>
#include <vector>

#include "core/attr_res.h"
#include "sample/game/painter.h"

class GameFiles;

namespace room {

// The size of the map in cubes, which are the squares of the ground. There is only darkness around the room.
constexpr int kColumns = 12, kRows = 10;
constexpr float kCubeSize = 10;
constexpr float kHalfWidth = 40, kHalfDepth = 30, kWallHeight = 28;
constexpr Vec2 kHearth = {-34, 4};

struct Prop {
    const char* model;
    Vec2 at;
    // The area that players can't enter. 0: the prop lies flat, and players can walk on it.
    float width, depth;
    float turn = 0;  // In degrees, clockwise as seen from above.
};
std::span<const Prop> GetProps();

std::vector<AttrCell> MakeCells();  // Returns the cells row by row, with whether players can walk on them.

void AddFloor(GameFiles& files);      // The ground and altitude files.
void AddFurniture(GameFiles& files);  // The 3D models.
void AddPictures(GameFiles& files);   // The textures of these models, and the minimap.

}  // namespace room
