// Saves the frame as an image file, with a logo in its lower right corner.
#include <algorithm>
#include <span>

#include "core/bitmap_res.h"
#include "core/byte_writer.h"
#include "platform/files.h"
#include "platform/jpeg.h"
#include "render/renderer.h"

namespace {

using Bytes = std::vector<std::uint8_t>;

// Magenta pixels of the logo are left out.
void StampLogo(const CBitmapRes& logo, std::uint32_t* pixels, int width, int height) {
    const int left = width - logo.GetWidth();
    const int top = height - logo.GetHeight();
    for (int y = std::max(top, 0); y < height; ++y) {
        for (int x = std::max(left, 0); x < width; ++x) {
            const std::uint32_t color = logo.GetColor(x - left, y - top) & 0xffffff;
            if (color != 0xff00ff) pixels[std::size_t{1} * y * width + x] = color;
        }
    }
}

// Writes blue, green and red of each pixel, and returns the position after them.
std::uint8_t* WriteBmpRow(std::uint8_t* to, std::span<const std::uint32_t> row) {
    for (const std::uint32_t color : row) {
        *to++ = static_cast<std::uint8_t>(color);
        *to++ = static_cast<std::uint8_t>(color >> 8);
        *to++ = static_cast<std::uint8_t>(color >> 16);
    }
    return to;
}

// A 24-bit bitmap: rows from the bottom up, each padded to a multiple of 4 bytes.
Bytes EncodeBmp(std::span<const std::uint32_t> pixels, int width, int height) {
    constexpr std::uint32_t kHeaderSize = 54;
    const std::uint32_t rowSize = (static_cast<std::uint32_t>(width) * 3 + 3) & ~3u;
    const std::uint32_t fileSize = kHeaderSize + rowSize * static_cast<std::uint32_t>(height);
    constexpr std::uint32_t kInfoSize = 40, kPlanes = 1, kBitsAPixel = 24;
    ByteWriter header;
    header.Bytes("BM").U32(fileSize).U32(0).U32(kHeaderSize);
    header.U32(kInfoSize).U32(width).U32(height).U16(kPlanes).U16(kBitsAPixel);
    Bytes file = std::move(header.GetBytes());
    file.resize(fileSize);
    for (int y = 0; y < height; ++y) {
        WriteBmpRow(file.data() + kHeaderSize + std::size_t{rowSize} * (height - 1 - y),
                    pixels.subspan(std::size_t{1} * y * width, width));
    }
    return file;
}

}  // namespace

bool CRenderer::SaveScreenshotBmp(const std::string& path, const CBitmapRes* logo) {
    if (!LockBackBuffer()) return false;
    std::uint32_t* pixels = GetBackBufferPixels();
    if (logo != nullptr) StampLogo(*logo, pixels, m_width, m_height);
    return platform::WriteWholeFile(path, EncodeBmp(m_backBuffer, m_width, m_height));
}

bool CRenderer::SaveScreenshotJpeg(const std::string& path, const CBitmapRes* logo) {
    if (!LockBackBuffer()) return false;
    std::uint32_t* pixels = GetBackBufferPixels();
    if (logo != nullptr) StampLogo(*logo, pixels, m_width, m_height);
    Bytes rows(m_backBuffer.size() * 3);
    WriteBmpRow(rows.data(), m_backBuffer);
    Bytes file;
    return platform::EncodeJpeg(m_width, m_height, rows, file) && platform::WriteWholeFile(path, file);
}
