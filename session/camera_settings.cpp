#include "session/camera_settings.h"

float g_outdoorViewLatitude = kFirstViewLatitude;
float g_outdoorViewDistance = kFirstViewDistance;
float g_indoorViewLatitude = kFirstViewLatitude;
float g_indoorViewDistance = kFirstViewDistance;
bool g_isFixedCamera = false;
