// The parts of the map "meadow".
#pragma once

class GameFiles;

namespace meadow {

class GroundPaint;
class Sunlight;

void AddAltitude(GameFiles& files);
void AddWorld(GameFiles& files);
void AddThings(GameFiles& files);    // their models...
void AddCladding(GameFiles& files);  // ...and the pictures on them
void AddWater(GameFiles& files);
void AddMinimap(GameFiles& files, const GroundPaint& paint, const Sunlight& sunlight);

}  // namespace meadow
