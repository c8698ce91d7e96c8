/*
 * Keeps the upper five bits of each channel and sets the alpha bit: (255, 128, 0) becomes 0xfe00.
 * Near magenta counts as magenta.
 */
#include "core/palette.h"

void ConvertPalette(std::uint32_t* out, const std::uint8_t* entries, int count) {
    for (int i = 0; i < count; ++i, entries += 4) {
        const std::uint32_t red = entries[0], green = entries[1], blue = entries[2];
        const bool isMagenta = red >= 254 && green <= 3 && blue >= 254;
        out[i] =
            isMagenta ? kTransparentColor : 1u << 15 | (red >> 3) << 10 | (green >> 3) << 5 | (blue >> 3);
    }
}
