// What happens when the player arrives on a map: its camera, background, sky and music, and the reset of
// everything that belonged to the last place.
#pragma once

class CGameMode;

void SetupCameraForMap(CGameMode& mode);
// Keeps the tilt and the distance of the camera for the next map of the same kind (indoors or outdoors).
void SaveCameraView(const CGameMode& mode);
void SetFogAndBackgroundColor(const CGameMode& mode);  // Includes the fog, if the player has switched it on.
void StartSkyAndWeather(const CGameMode& mode);
void PlayMapMusic(const CGameMode& mode);

// Call this after each arrival, on a new map or at another place of the same map. It clears what belonged to
// the last place, opens the windows that every map starts with, and tells the server that the map is loaded.
void ResetMap(CGameMode& mode);
// Creates all objects again. Call this when the player has moved to another place of the same map.
void RebuildWorldObjects(CGameMode& mode);
