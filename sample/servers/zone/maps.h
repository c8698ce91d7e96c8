// Where actors can walk on the sample's maps.
#pragma once

#include <string>

#include "world/paths/path_finder.h"

// Returns null for an unknown map. This is the client's own path finder, so that the server and the clients
// have every actor on the same cell.
CPathFinder* GetPathFinder(const std::string& map);
bool IsWalkable(const std::string& map, const Cell& cell);
