// Where one can walk on the sample's maps.
#pragma once

#include <string>

#include "world/paths/path_finder.h"

// The client's own search, so that both see everybody on the same cells. Null: there is no such map.
CPathFinder* GetPathFinder(const std::string& map);
bool IsWalkable(const std::string& map, const Cell& cell);
