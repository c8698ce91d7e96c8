// What happens around a map's loading: its picture, camera, sky and music, and the fresh start that every
// arrival is.
#pragma once

class CGameMode;

void SetupCameraForMap(CGameMode& mode);
void SaveCameraView(const CGameMode& mode);   // for the next map of its kind
void SetupBackground(const CGameMode& mode);  // with the fog, where the player wants it
void StartSkyAndWeather(const CGameMode& mode);
void PlayMapMusic(const CGameMode& mode);

// After each arrival, on a new map or at another place of the same one: forgets what belonged to the last
// place, opens the windows that every map starts with, and tells the server that the map is there.
void ResetMap(CGameMode& mode);
// The player stands elsewhere on the same map: all objects are made anew.
void RebuildWorldObjects(CGameMode& mode);
