// What single maps look like beyond their own files: the colour behind everything, and the sky. Names are
// those of world files ("meadow.rsw"); a map made for one group of players has three characters before it.
#pragma once

#include <cstdint>
#include <string_view>

std::uint32_t GetBackgroundColor(std::string_view map);  // 0xAARRGGBB

constexpr int kNoSky = -1;
int GetSkyKind(std::string_view map);  // for `CWeather::StartSky`

bool IsSnowyMap(std::string_view map);
