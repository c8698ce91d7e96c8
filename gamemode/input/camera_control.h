// Turns, tilts and zooms the camera with the mouse, within the limits of the map.
#pragma once

class CGameMode;
struct MouseFrame;

// Turns the camera while the right button is held. Returns whether it is turning.
bool TurnCamera(CGameMode& mode, const MouseFrame& mouse, bool isOverWindow);
// Zooms the camera with the wheel, or tilts it with Shift. If the player has set the wheel to use skills, it
// uses a slot of the shortcut bar instead of zooming.
void WheelCamera(CGameMode& mode, const MouseFrame& mouse);
