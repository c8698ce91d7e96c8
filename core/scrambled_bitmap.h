// The scrambled format of bitmaps, for its reader and its writer. Layout: marker, width and height in one u32
// (see `PackSize`), depth u8 (0: 24 bits, 1: 8 bits), colours.
#pragma once

#include <cstdint>
#include <string_view>

namespace scrambled_bitmap {

inline constexpr std::string_view kMarker = "솔바람구름떼";
inline constexpr std::uint32_t kSizeOffset = 0x01d3a6b5;

struct Size {
    int width = 0;
    int height = 0;
};

constexpr std::uint32_t PackSize(Size size) {
    const std::uint32_t packed = static_cast<std::uint32_t>(size.width) << 16 | (size.height + 1);
    return (packed + kSizeOffset) << 1;
}

constexpr Size UnpackSize(std::uint32_t word) {
    const std::uint32_t packed = (word >> 1) - kSizeOffset;
    return {static_cast<int>(packed >> 16), static_cast<int>(packed & 0xffff) - 1};
}

}  // namespace scrambled_bitmap
