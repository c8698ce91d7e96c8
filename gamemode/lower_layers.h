// Answers the session and the world, which lie below the game.
#pragma once

void ConnectLowerLayers();
void ShowLoadProgress(int percent);  // in a frame of its own
