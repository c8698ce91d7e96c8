// The functions that build the parts of the map "meadow".
#pragma once

#include <vector>

#include "core/attr_res.h"
#include "sample/game/meadow/land.h"

class GameFiles;

namespace meadow {

class GroundPaint;
class Sunlight;

constexpr int kCells = 2 * kCubes;  // In each direction.
// Returns the cells row by row, with their heights and whether players can walk on them.
std::vector<AttrCell> MakeCells();

void AddAltitude(GameFiles& files);
void AddWorld(GameFiles& files);
void AddPropModels(GameFiles& files);    // The 3D models of the props.
void AddPropTextures(GameFiles& files);  // The textures of these models.
void AddWater(GameFiles& files);
void AddMinimap(GameFiles& files, const GroundPaint& paint, const Sunlight& sunlight);

}  // namespace meadow
