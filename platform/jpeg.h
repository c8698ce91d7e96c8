// Converts JPEG images to plain pixels and back. A pixel has three bytes (blue, green, red). The top row
// comes first, and rows have no padding.
#pragma once

#include <cstdint>
#include <span>
#include <vector>

namespace platform {

// Larger images are never read, whatever format they have, because a few bytes can claim any size.
inline constexpr std::uint64_t kMaxPixels = 16 << 20;

struct JpegPicture {
    int width = 0;
    int height = 0;
    std::vector<std::uint8_t> pixels;
};

// Returns false, and an empty `picture`, if the bytes are no complete JPEG image or if the image is too
// large.
bool DecodeJpeg(std::span<const std::uint8_t> bytes, JpegPicture& picture);

// `pixels` has to hold at least width x height x 3 bytes.
bool EncodeJpeg(int width, int height, std::span<const std::uint8_t> pixels,
                std::vector<std::uint8_t>& bytes);

}  // namespace platform
