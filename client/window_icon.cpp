/*
 * Renders the icon in memory by filling polygons straight into the pixel vector that it returns.
 */
#include "client/window_icon.h"

#include "platform/canvas.h"

// Draws a golden V on a blue shield.
std::vector<std::uint32_t> DrawWindowIcon() {
    std::vector<std::uint32_t> pixels(kWindowIconSize * kWindowIconSize);
    const platform::Canvas canvas(pixels.data(), kWindowIconSize, kWindowIconSize, kWindowIconSize);
    constexpr platform::Point kRim[] = {{4, 4}, {60, 4}, {60, 34}, {32, 62}, {4, 34}};
    constexpr platform::Point kShield[] = {{7, 7}, {57, 7}, {57, 33}, {32, 58}, {7, 33}};
    constexpr platform::Point kLetter[] = {{12, 13}, {23, 13}, {32, 35}, {41, 13},
                                           {52, 13}, {36, 49}, {28, 49}};
    // Later shapes cover earlier ones. The shield lies 3 pixels inside the rim at the top and
    // sides, so the rim remains as a border.
    canvas.FillPolygon(kRim, 0xffc8a040);
    canvas.FillPolygon(kShield, 0xff1c2c60);
    canvas.FillPolygon(kLetter, 0xffffe08a);
    return pixels;
}
