// The background colour and the sky of certain maps. The functions take the name of a world file, such as
// "meadow.rsw". Some maps are copied for each group of players. For these, the name of a copy works, too.
#pragma once

#include <cstdint>
#include <string_view>

std::uint32_t GetBackgroundColor(std::string_view map);  // Returns 0xAARRGGBB.

constexpr int kNoSky = -1;
// Returns the number that `CWeather::StartSky` takes, or `kNoSky` if the map has no special sky.
int GetSkyKind(std::string_view map);

bool IsSnowyMap(std::string_view map);
