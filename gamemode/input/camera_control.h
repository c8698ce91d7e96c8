// The mouse turns, tilts and zooms the camera, within what the map allows.
#pragma once

class CGameMode;
struct MouseFrame;

// With the right button. True while it turns.
bool TurnCamera(CGameMode& mode, const MouseFrame& mouse, bool isOverWindow);
void WheelCamera(CGameMode& mode, const MouseFrame& mouse);
