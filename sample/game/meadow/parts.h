// The functions that build the parts of the map "meadow".
#pragma once

#include <vector>

#include "core/attr_res.h"
#include "sample/game/meadow/land.h"

class GameFiles;

namespace meadow {

class GroundPaint;
class Sunlight;

// The number of cells along each side of the map. A cell is the unit in which players walk, and is half as
// wide as a cube of the ground.
constexpr int kCells = 2 * kCubes;
// Returns the cells row by row, with their heights and whether players can walk on them.
std::vector<AttrCell> MakeCells();

void AddAltitude(GameFiles& files);
void AddWorld(GameFiles& files);
void AddPropModels(GameFiles& files);
void AddPropTextures(GameFiles& files);
void AddWater(GameFiles& files);
void AddMinimap(GameFiles& files, const GroundPaint& paint, const Sunlight& sunlight);

}  // namespace meadow
