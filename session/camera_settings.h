// The camera's angles (in degrees) and distances, which are saved in the option file.
#pragma once

// The values until the player moves the camera.
inline constexpr float kDefaultViewLatitude = -45, kDefaultViewDistance = 300;
inline constexpr float kMinViewDistance = 230;
inline constexpr float kMaxIndoorViewDistance = 300;
inline constexpr float kMaxOutdoorViewDistance = 400;

extern float g_outdoorViewLatitude;
extern float g_outdoorViewDistance;
extern float g_indoorViewLatitude;
extern float g_indoorViewDistance;
extern bool g_isFixedCamera;
