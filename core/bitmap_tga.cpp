// Reads TGA images. Layout of the file (little-endian):
//   length of the text after the header u8, colour map u8 (0: none), type u8 (2: plain, 10: run-length coded)
//   at 12: width u16, height u16, bits per pixel u8; at 18: the text
//   the pixels (blue, green, red and, with 32 bits, alpha), the bottom row first
#include <algorithm>

#include "core/argb.h"
#include "core/bitmap_res.h"
#include "core/byte_reader.h"
#include "platform/jpeg.h"

namespace {

constexpr std::size_t kMaxPacket = 128;  // The longest packet of the run-length code, in pixels.

std::uint32_t ReadPixel(ByteReader& in, bool hasAlpha) {
    const std::uint32_t blue = in.U8();
    const std::uint32_t green = in.U8();
    const std::uint32_t red = in.U8();
    const std::uint32_t alpha = hasAlpha ? in.U8() : 255;
    return Argb(alpha, red, green, blue);
}

// Reads run-length coded pixels. They are stored in packets, and a packet may continue in the next row.
void ReadPackets(ByteReader& in, bool hasAlpha, std::vector<std::uint32_t>& pixels) {
    for (std::size_t at = 0; at < pixels.size() && in.Ok();) {
        const std::uint8_t header = in.U8();
        const std::size_t end = std::min(pixels.size(), at + (header & 0x7f) + 1);
        if ((header & 0x80) != 0) {
            std::fill(pixels.begin() + at, pixels.begin() + end, ReadPixel(in, hasAlpha));
            at = end;
        }
        for (; at < end; ++at) pixels[at] = ReadPixel(in, hasAlpha);
    }
}

}  // namespace

bool CBitmapRes::ReadTga(std::span<const std::uint8_t> bytes) {
    ByteReader in(bytes);
    const std::uint8_t textLength = in.U8();
    const std::uint8_t colorMap = in.U8();
    const std::uint8_t kind = in.U8();
    in.Seek(12);
    const std::size_t width = in.U16();
    const std::size_t height = in.U16();
    const bool hasAlpha = in.U8() == 32;
    in.Skip(1 + textLength);
    if (!in.Ok() || colorMap != 0 || (kind != 2 && kind != 10)) return false;
    if (width * height > platform::kMaxPixels) return false;

    const std::size_t pixelSize = hasAlpha ? 4 : 3;
    const std::size_t count = width * height;
    const bool isCoded = kind == 10;
    const std::size_t packets = (count + kMaxPacket - 1) / kMaxPacket;
    if (!(isCoded ? in.HasBytesFor(packets, 1 + pixelSize) : in.HasBytesFor(count, pixelSize))) return false;

    std::vector<std::uint32_t> pixels(count);
    if (isCoded) {
        ReadPackets(in, hasAlpha, pixels);
    } else {
        for (std::uint32_t& pixel : pixels) pixel = ReadPixel(in, hasAlpha);
    }
    if (!in.Ok()) return false;
    for (std::size_t y = 0; y < height / 2; ++y) {
        const auto row = pixels.begin() + y * width;
        std::swap_ranges(row, row + width, pixels.begin() + (height - 1 - y) * width);
    }
    m_pixels = std::move(pixels);
    m_width = static_cast<int>(width);
    m_height = static_cast<int>(height);
    m_hasAlpha = true;
    return true;
}
