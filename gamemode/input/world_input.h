// Handles the mouse, and Shift, Ctrl and Alt with it: first in the windows, and in the world if the cursor
// isn't over a window.
#pragma once

class CGameMode;

void ProcessInput(CGameMode& mode);  // Call this once per frame.
