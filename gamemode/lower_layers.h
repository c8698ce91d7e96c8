// The session and the world need some functions of the game mode, such as the names of actors. They are in
// lower layers, so they call these functions through the interfaces `SessionGame` and `WorldGame`, which are
// implemented here. Call `ConnectLowerLayers` when the program starts.
#pragma once

void ConnectLowerLayers();
void ShowLoadProgress(int percent);  // Updates the loading window, and draws a frame.
