// Colour tables of sprites, in the 16-bit format of sprite textures.
#pragma once

#include <array>
#include <cstdint>

// 256 colours, each as an A1R5G5B5 value in a 32-bit word. Index 0 is transparent in every sprite image,
// whatever its colour.
using Palette = std::array<std::uint32_t, 256>;

// In the files, magenta stands for transparent pixels. `ConvertPalette` replaces it by this colour, which has
// no alpha bit and is therefore transparent.
inline constexpr std::uint32_t kTransparentColor = 0x0421;

// Converts entries of four bytes (red, green, blue, unused).
void ConvertPalette(std::uint32_t* out, const std::uint8_t* entries, int count);
