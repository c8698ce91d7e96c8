// Colours of pixels, vertices and tints as plain numbers: alpha in the highest byte, blue in the lowest.
#pragma once

#include <concepts>
#include <cstdint>

// Each part should be from 0 to 255. A value out of this range changes the neighbouring parts, too.
constexpr std::uint32_t Argb(std::integral auto alpha, std::integral auto red, std::integral auto green,
                             std::integral auto blue) {
    return static_cast<std::uint32_t>(alpha) << 24 | static_cast<std::uint32_t>(red) << 16 |
           static_cast<std::uint32_t>(green) << 8 | static_cast<std::uint32_t>(blue);
}
