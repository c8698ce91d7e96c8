// How the renderer projects a position from view space to the screen.
#pragma once

struct ScreenProjection {
    // In pixels. A position (x, y, z) in view space appears x / z * factorX to the right of the centre.
    float factorX = 0, factorY = 0;
    float centerX = 0, centerY = 0;
    int width = 0, height = 0;
};
