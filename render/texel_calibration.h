// Finds out how texels have to be shifted to lie exactly on pixels, which depends on the device. Images that
// are drawn at their own size are sharp only then.
#pragma once

namespace platform {
class Graphics;
}

// Draws a black and white checker pattern with many offsets within a texel. Sets `g_texelOffsetU` and
// `g_texelOffsetV` to the offset with the highest contrast, or to half a texel if the pattern is always
// blurred. The frame is black afterwards.
void CalibrateTexels(platform::Graphics& graphics);
