/*
 * Defines the shared camera settings, which start out alike indoors and outdoors.
 */
#include "session/camera_settings.h"

float g_outdoorViewLatitude = kDefaultViewLatitude;
float g_outdoorViewDistance = kDefaultViewDistance;
float g_indoorViewLatitude = kDefaultViewLatitude;
float g_indoorViewDistance = kDefaultViewDistance;
bool g_isFixedCamera = false;
