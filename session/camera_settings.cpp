#include "session/camera_settings.h"

float g_outdoorViewLatitude = -45;
float g_outdoorViewDistance = 300;
float g_indoorViewLatitude = -45;
float g_indoorViewDistance = 300;
bool g_isFixedCamera = false;
