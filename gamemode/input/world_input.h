// What the mouse and a few keys do in the world, once the windows have had their turn.
#pragma once

class CGameMode;

void ProcessInput(CGameMode& mode);  // once a frame
