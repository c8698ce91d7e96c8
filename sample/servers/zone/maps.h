// Where actors can walk on the sample's maps.
#pragma once

#include <string>

#include "world/paths/path_finder.h"

// Returns the path finder of the map, or null for an unknown map. The client uses the same path finder, so
// the server and the clients have every actor on the same cell.
CPathFinder* GetPathFinder(const std::string& map);
bool IsWalkable(const std::string& map, const Cell& cell);
