// Finds where the device takes its texels from, so that pictures drawn at their own size stay sharp.
#pragma once

namespace platform {
class Graphics;
}

// Draws a checker of black and white at many offsets within a texel and sets `g_texelOffsetU` and
// `g_texelOffsetV` to the one that shows it with the most contrast, or half a texel when none shows it well.
// Leaves the picture black.
void CalibrateTexels(platform::Graphics& graphics);
