// What the data files contain about maps, and conversions between a map's names. The session calls a map
// "meadow", packets call it "meadow.gat", and the data files and the game mode use its world file,
// "meadow.rsw".
#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

// A rectangle on the image of the world map, which has 1280 x 1024 pixels. `ScaleWorldMapMarks` converts
// these rectangles to positions on the screen.
struct MapRect {
    int x0 = 0, y0 = 0, x1 = 0, y1 = 0;
};

struct MapPosTable {
    bool isScaled = false;
    std::vector<std::map<std::string, MapRect>> groups;  // The maps in each region of the world map.
    std::map<std::string, MapRect> all;                  // All maps. These rectangles are never scaled.
    std::map<int, MapRect> groupRects;
};

using MapTexts = std::map<std::string, std::string, std::less<>>;
using MapValues = std::map<std::string, std::vector<std::string>, std::less<>>;

void LoadMapNames();   // Loads the names in the player's language.
void LoadMapTables();  // Loads music, light, camera and fog of the maps.
bool LoadWorldMap();   // Loads the positions on the world map. Returns false if the file is missing.

std::string ToWorldFileName(const std::string& map);  // Returns "meadow.rsw" for "meadow".
std::string GetRswName(std::string_view mapName);     // Returns "meadow.rsw" for "meadow.gat".

std::string GetMapDisplayName(std::string_view worldFile);
std::string GetMapBgmName(std::string_view worldFile);
bool AreModelsLit(std::string_view worldFile);
bool IsIndoorMap(std::string_view worldFile);
// Returns the map's settings for the camera, or null. These are nine numbers, three each for distance,
// longitude and latitude: two for the range, then the start value.
const std::vector<std::string>* GetViewPoint(std::string_view worldFile);
// Returns the start, end, colour and density of the map's fog, or null if the map has none.
const std::vector<std::string>* GetFogParameters(std::string_view worldFile);

void ScaleWorldMapMarks();
MapRect ScaleWorldMapRect(const MapRect& rect);  // Scales a rectangle to the screen.
