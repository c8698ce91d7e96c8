// Finds where the device takes its texels from, so that pictures drawn at their own size stay sharp.
#pragma once

namespace platform {
class Graphics;
}

// Draws a checker of black and white at each of 65,536 offsets within a texel and sets `g_texelOffsetU` and
// `g_texelOffsetV` to the one that shows it with the most contrast. Leaves the picture dirty.
void CalibrateTexels(platform::Graphics& graphics);
