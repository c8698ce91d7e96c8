// The formats in which textures store colours.
#pragma once

#include <cstdint>

namespace platform {

enum class TexelFormat { A1R5G5B5, A4R4G4B4, R5G6B5, A8R8G8B8 };

constexpr std::uint32_t ToTexel(TexelFormat format, std::uint32_t argb) {
    const std::uint32_t a = argb >> 24, r = argb >> 16 & 0xff, g = argb >> 8 & 0xff, b = argb & 0xff;
    switch (format) {
        case TexelFormat::A1R5G5B5: return a >> 7 << 15 | r >> 3 << 10 | g >> 3 << 5 | b >> 3;
        case TexelFormat::A4R4G4B4: return a >> 4 << 12 | r >> 4 << 8 | g >> 4 << 4 | b >> 4;
        case TexelFormat::R5G6B5: return r >> 3 << 11 | g >> 2 << 5 | b >> 3;
        case TexelFormat::A8R8G8B8: break;
    }
    return argb;
}

// Returns a texel as ARGB. Channels with fewer bits are stretched to the whole range, so that white stays
// white.
constexpr std::uint32_t FromTexel(TexelFormat format, std::uint32_t texel) {
    const auto field = [texel](int shift, int bits) {
        const std::uint32_t top = (texel >> shift & ((1u << bits) - 1)) << (8 - bits);
        return top | top >> bits;
    };
    switch (format) {
        case TexelFormat::A1R5G5B5:
            return (texel >> 15 & 1) * 0xff000000 | field(10, 5) << 16 | field(5, 5) << 8 | field(0, 5);
        case TexelFormat::A4R4G4B4:
            return field(12, 4) << 24 | field(8, 4) << 16 | field(4, 4) << 8 | field(0, 4);
        case TexelFormat::R5G6B5: return 0xff000000 | field(11, 5) << 16 | field(5, 6) << 8 | field(0, 5);
        case TexelFormat::A8R8G8B8: break;
    }
    return texel;
}

}  // namespace platform
