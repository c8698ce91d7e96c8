// What lies over the world's picture beside the windows, in the order of drawing.
#pragma once

class CGameMode;

void PlacePlayerGauge(CGameMode& mode);        // once the world is drawn
void UpdateNpcPictureWindow(CGameMode& mode);  // under the windows
// Over them
void DrawRank(CGameMode& mode);
void DrawCountdown(CGameMode& mode);
void DrawDraggedIcon(CGameMode& mode);
void DrawTargetLevel(CGameMode& mode);  // beside the cursor, which is drawn before it
