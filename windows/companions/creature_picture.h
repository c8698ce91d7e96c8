// A creature as it stands on the map, as a picture in a window.
#pragma once

class UIWindow;

// In the middle of a box, smaller where it wouldn't fit. For `OnDraw`; nothing without its sprite.
void DrawCreature(UIWindow& window, int job, int x, int y, int width, int height);
