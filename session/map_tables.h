// What the data files tell about maps, by their file names.
#pragma once

#include <map>
#include <set>
#include <string>
#include <vector>

// In a picture of 1280 x 1024, until `CSession::ScaleWorldMapMarks` has fitted it to the screen.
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
