// The functions that build the parts of the map "meadow".
#pragma once

#include <vector>

#include "core/attr_res.h"
#include "sample/game/meadow/land.h"

class GameFiles;

namespace meadow {

class GroundPaint;
class Sunlight;

constexpr int kCells = 2 * kCubes;  // The number of altitude cells along each side of the map.
// Returns the cells row by row, with their heights and whether players can walk on them.
std::vector<AttrCell> MakeCells();

void AddAltitude(GameFiles& files);
void AddWorld(GameFiles& files);
void AddPropModels(GameFiles& files);
void AddPropTextures(GameFiles& files);
void AddWater(GameFiles& files);
void AddMinimap(GameFiles& files, const GroundPaint& paint, const Sunlight& sunlight);

}  // namespace meadow
