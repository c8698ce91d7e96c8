// Colour tables of sprites, in the 16-bit form that sprite textures take.
#pragma once

#include <array>
#include <cstdint>

// 256 colours, each an A1R5G5B5 value in a 32-bit word. Index 0 is transparent in every sprite image,
// whatever stands there.
using Palette = std::array<std::uint32_t, 256>;

inline constexpr std::uint32_t kTransparentColor = 0x0421;  // what magenta becomes: no alpha bit

// Converts entries of four bytes (red, green, blue, unused).
void ConvertPalette(std::uint32_t* out, const std::uint8_t* entries, int count);
