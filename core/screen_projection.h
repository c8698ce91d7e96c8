// How the renderer projects a position from view space to the screen.
#pragma once

struct ScreenProjection {
    float factorX = 0, factorY = 0;  // pixels per unit of x / w and y / w
    float centerX = 0, centerY = 0;
    int width = 0, height = 0;
};
