// The HUD: what is drawn over the world besides the windows. Call the functions in this order.
#pragma once

class CGameMode;

void PlacePlayerGauge(CGameMode& mode);  // Call this after the world was drawn.
// Call this before the windows are drawn.
void UpdateNpcPictureWindow(CGameMode& mode);
// Call these after the windows were drawn.
void DrawRank(CGameMode& mode);
void DrawCountdown(CGameMode& mode);
void DrawDraggedIcon(CGameMode& mode);
void DrawTargetLevel(CGameMode& mode);  // Call this after the cursor was drawn.
