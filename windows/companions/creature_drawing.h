// Draws a creature in a window, as it looks on the map.
#pragma once

class UIWindow;

// Draws the creature in the centre of the given box, scaled down if it is larger. Does nothing if its sprite
// is missing. Call this in `OnDraw`.
void DrawCreature(UIWindow& window, int job, int x, int y, int width, int height);
