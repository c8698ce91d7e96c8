// Implements the functions of the game mode that the session and the world call through their interfaces.
#pragma once

void ConnectLowerLayers();
void ShowLoadProgress(int percent);  // Updates the loading window, and draws a frame.
