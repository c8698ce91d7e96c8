// The background colour and the sky of certain maps. The functions take names of world files ("meadow.rsw").
// If a group of players has its own copy of a map, its name has a prefix of three characters.
#pragma once

#include <cstdint>
#include <string_view>

std::uint32_t GetBackgroundColor(std::string_view map);  // Returns 0xAARRGGBB.

constexpr int kNoSky = -1;
int GetSkyKind(std::string_view map);  // For `CWeather::StartSky`.

bool IsSnowyMap(std::string_view map);
