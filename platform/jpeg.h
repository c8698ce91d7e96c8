// JPEG pictures to and from plain pixels: three bytes each (blue, green, red), top row first, rows not
// padded.
#pragma once

#include <cstdint>
#include <span>
#include <vector>

namespace platform {

// No picture is read that has more, whatever kind of file it comes from: a few bytes can claim any size.
inline constexpr std::uint64_t kMostPixels = 16 << 20;

struct JpegPicture {
    int width = 0;
    int height = 0;
    std::vector<std::uint8_t> pixels;
};

// False for anything that is no whole JPEG picture, or too large; the picture is then empty.
bool DecodeJpeg(std::span<const std::uint8_t> bytes, JpegPicture& picture);

// `pixels` holds at least width x height x 3 bytes.
bool EncodeJpeg(int width, int height, std::span<const std::uint8_t> pixels,
                std::vector<std::uint8_t>& bytes);

}  // namespace platform
