// Colours of texts and fills: red in the lowest byte, green in the second and blue in the third. Tints of
// whole surfaces and rectangles on the screen are ARGB.
#pragma once

#include <cstdint>

constexpr std::uint32_t Rgb(int red, int green, int blue) {
    return static_cast<std::uint32_t>(red | green << 8 | blue << 16);
}

inline constexpr std::uint32_t kWhite = 0xffffff;
inline constexpr std::uint32_t kBlack = 0;
