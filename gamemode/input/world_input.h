// Handles the mouse, and the keys Shift, Ctrl and Alt that change what a click does. The windows come first.
// The world only gets the mouse if the cursor isn't over a window.
#pragma once

class CGameMode;

void ProcessInput(CGameMode& mode);  // Call this once per frame.
