// The background colour and the sky of certain maps. The functions take the name of a world file, such as
// "meadow.rsw". Some maps are copied for each group of players. For these, the name of a copy works, too.
#pragma once

#include <cstdint>
#include <optional>
#include <string_view>

#include "world/weather/weather.h"

std::uint32_t GetBackgroundColor(std::string_view map);  // Returns 0xAARRGGBB.

// Returns nothing if the map has no special sky.
std::optional<SkyKind> GetSkyKind(std::string_view map);

bool IsSnowyMap(std::string_view map);
