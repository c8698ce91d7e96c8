// The camera's angles (degrees) and distances, which the option file keeps.
#pragma once

inline constexpr float kFirstViewLatitude = -45, kFirstViewDistance = 300;  // until the player turns it
inline constexpr float kMinViewDistance = 230;
inline constexpr float kMaxIndoorViewDistance = 300;
inline constexpr float kMaxOutdoorViewDistance = 400;

extern float g_outdoorViewLatitude;
extern float g_outdoorViewDistance;
extern float g_indoorViewLatitude;
extern float g_indoorViewDistance;
extern bool g_isFixedCamera;
