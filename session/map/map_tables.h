// What the data files tell about maps, and the names of a map. The session knows a map as "meadow", packets
// as "meadow.gat", and the data files and the game mode by its world file, "meadow.rsw".
#pragma once

#include <map>
#include <set>
#include <string>
#include <string_view>
#include <vector>

// In a picture of 1280 x 1024, until `ScaleWorldMapMarks` has fitted it to the screen.
struct MapRect {
    int x0 = 0, y0 = 0, x1 = 0, y1 = 0;
};

struct MapPosTable {
    bool isScaled = false;
    std::vector<std::map<std::string, MapRect>> groups;  // the maps of each region of the world map
    std::map<std::string, MapRect> all;                  // never scaled
    std::map<int, MapRect> groupRects;
};

using MapTexts = std::map<std::string, std::string, std::less<>>;
using MapValues = std::map<std::string, std::vector<std::string>, std::less<>>;

void LoadMapNames();   // in the player's language
void LoadMapTables();  // music, light, camera and fog
bool LoadWorldMap();   // where the maps lie on it

std::string WorldFileOf(const std::string& map);   // "meadow": "meadow.rsw"
std::string GetRswName(std::string_view mapName);  // "meadow.gat": "meadow.rsw"

std::string GetMapDisplayName(std::string_view worldFile);
std::string GetMapBgmName(std::string_view worldFile);
bool IsMapLit(std::string_view worldFile);
bool IsIndoorMap(std::string_view worldFile);
const std::vector<std::string>* GetViewPoint(std::string_view worldFile);  // nine numbers, or null
// Start, end, colour and density, or null.
const std::vector<std::string>* GetFogParameters(std::string_view worldFile);

void ScaleWorldMapMarks();
MapRect ScaleWorldMapRect(const MapRect& rect);  // to the screen
