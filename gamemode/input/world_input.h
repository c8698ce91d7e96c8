// Handles the mouse and a few keys in the world, after the windows have handled theirs.
#pragma once

class CGameMode;

void ProcessInput(CGameMode& mode);  // Call this once per frame.
