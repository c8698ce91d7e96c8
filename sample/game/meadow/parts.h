// The parts of the map "meadow".
#pragma once

#include <vector>

#include "core/attr_res.h"
#include "sample/game/meadow/land.h"

class GameFiles;

namespace meadow {

class GroundPaint;
class Sunlight;

constexpr int kCells = 2 * kCubes;  // each way
std::vector<AttrCell> MakeCells();  // where one can walk, row after row

void AddAltitude(GameFiles& files);
void AddWorld(GameFiles& files);
void AddPropModels(GameFiles& files);  // their models...
void AddCladding(GameFiles& files);    // ...and the pictures on them
void AddWater(GameFiles& files);
void AddMinimap(GameFiles& files, const GroundPaint& paint, const Sunlight& sunlight);

}  // namespace meadow
