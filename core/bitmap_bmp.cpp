// Reads BMP images, plain or scrambled (core/scrambled_bitmap.h). Layout of a plain one (little-endian):
//   at 0: "BM"; at 10: byte offset of the rows u32
//   at 18: width i32, height i32; at 28: bits per pixel u16; at 46: number of colours u32
//   at 54: the colours, each with blue, green, red and an unused byte
//   the rows, the bottom one first, each padded to a multiple of 4 bytes
#include <algorithm>
#include <array>

#include "core/argb.h"
#include "core/bitmap_res.h"
#include "core/byte_reader.h"
#include "core/emblem_res.h"
#include "core/error_msg.h"
#include "core/scrambled_bitmap.h"
#include "platform/jpeg.h"

namespace {

constexpr std::size_t kHeaderSize = 54;
constexpr std::uint32_t kMaxColors = 256;

using ColorTable = std::array<std::uint32_t, kMaxColors>;

std::uint32_t ToOpaqueArgb(std::uint32_t blue, std::uint32_t green, std::uint32_t red) {
    return Argb(255, red, green, blue);
}

// Emblems come from other players, so a bad one must not open an error box on everybody's screen.
bool ReportUnsupportedDepth(bool isEmblem) {
    if (!isEmblem) ErrorMsg("Only 16M or 8bit color format supported");
    return false;
}

bool IsSizeAllowed(int width, int height) {
    return width > 0 && height > 0 && std::uint64_t(width) * height <= platform::kMaxPixels;
}

// Returns whether the rest of the file can hold the rows of an image. The padding of the last row may be
// missing.
bool HasBytesForRows(const ByteReader& in, int width, int height, int bytesPerPixel) {
    const std::uint64_t row = std::uint64_t(width) * bytesPerPixel;
    const std::uint64_t padded = (row + 3) / 4 * 4;
    return IsSizeAllowed(width, height) && in.HasBytesFor(padded * (height - 1) + row, 1);
}

std::span<const std::uint8_t> Row(ByteReader& in, std::size_t size) {
    const auto row = in.Bytes(size);
    in.Skip(std::min(in.BytesLeft(), (4 - size % 4) % 4));
    return row;
}

// Reads rows of colour indexes, the bottom row first.
bool ReadIndexedRows(ByteReader& in, const ColorTable& colors, int width, int height,
                     std::vector<std::uint32_t>& pixels) {
    if (!HasBytesForRows(in, width, height, 1)) return false;
    pixels.resize(std::size_t(width) * height);
    for (int y = height - 1; y >= 0; --y) {
        const auto row = Row(in, width);
        std::transform(row.begin(), row.end(), pixels.begin() + std::ptrdiff_t(y) * width,
                       [&colors](std::uint8_t index) { return colors[index]; });
    }
    return true;
}

bool ReadTrueColorRows(ByteReader& in, int width, int height, std::vector<std::uint32_t>& pixels) {
    if (!HasBytesForRows(in, width, height, 3)) return false;
    pixels.resize(std::size_t(width) * height);
    for (int y = height - 1; y >= 0; --y) {
        const std::uint8_t* from = Row(in, std::size_t(width) * 3).data();
        std::uint32_t* to = &pixels[std::size_t(y) * width];
        for (int x = 0; x < width; ++x, from += 3) to[x] = ToOpaqueArgb(from[0], from[1], from[2]);
    }
    return true;
}

// Reads two tables with two bytes per colour: the first has green and blue, the second an unused byte and
// red.
bool ReadScrambledColors(ByteReader& in, ColorTable& colors) {
    std::uint32_t count = in.U32();
    if (count == 0) count = kMaxColors;
    if (!in.HasBytesFor(count, 4)) return false;
    const auto greenBlue = in.Bytes(count * 2);
    const auto red = in.Bytes(count * 2);
    for (std::size_t i = 0; i < std::min(count, kMaxColors); ++i) {
        colors[i] = ToOpaqueArgb(greenBlue[2 * i + 1], greenBlue[2 * i], red[2 * i + 1]);
    }
    return true;
}

// Reads green and red of all pixels, then blue of all pixels, the top row first.
bool ReadPlanes(ByteReader& in, int width, int height, std::vector<std::uint32_t>& pixels) {
    const std::size_t count = std::size_t(width) * height;
    if (!in.HasBytesFor(count, 3)) return false;
    const auto greenRed = in.Bytes(count * 2);
    const auto blue = in.Bytes(count);
    pixels.resize(count);
    for (std::size_t i = 0; i < count; ++i) {
        pixels[i] = ToOpaqueArgb(blue[i], greenRed[2 * i], greenRed[2 * i + 1]);
    }
    return true;
}

bool IsEmblemSize(int width, int height) { return width == CEmblemRes::kSize && height == CEmblemRes::kSize; }

}  // namespace

bool CBitmapRes::ReadBmp(std::span<const std::uint8_t> bytes, bool isEmblem) {
    const std::string_view text(reinterpret_cast<const char*>(bytes.data()), bytes.size());
    if (text.starts_with(scrambled_bitmap::kMarker)) return ReadScrambledBmp(bytes, isEmblem);
    if (!text.starts_with("BM")) return false;

    ByteReader in(bytes);
    in.Seek(10);
    const std::uint32_t rowsAt = in.U32();
    in.Seek(18);
    m_width = in.I32();
    m_height = in.I32();
    in.Seek(28);
    const std::uint16_t depth = in.U16();
    in.Seek(46);
    std::uint32_t colorCount = in.U32();
    in.Seek(kHeaderSize);
    if (!in.Ok()) return false;
    if (depth != 8 && depth != 24) return ReportUnsupportedDepth(isEmblem);
    if (isEmblem && !IsEmblemSize(m_width, m_height)) return false;

    // Bytes between the header and the rows mean a newer type of header, which isn't supported.
    if (depth == 24) return rowsAt <= kHeaderSize && ReadTrueColorRows(in, m_width, m_height, m_pixels);

    if (colorCount == 0) colorCount = kMaxColors;
    if (!in.HasBytesFor(colorCount, 4)) return false;
    const auto entries = in.Bytes(std::size_t{colorCount} * 4);
    if (rowsAt > in.Position()) return false;
    ColorTable colors;
    colors.fill(ToOpaqueArgb(0, 0, 0));
    for (std::size_t i = 0; i < std::min(colorCount, kMaxColors); ++i) {
        colors[i] = ToOpaqueArgb(entries[4 * i], entries[4 * i + 1], entries[4 * i + 2]);
    }
    return ReadIndexedRows(in, colors, m_width, m_height, m_pixels);
}

bool CBitmapRes::ReadScrambledBmp(std::span<const std::uint8_t> bytes, bool isEmblem) {
    ByteReader in(bytes.subspan(scrambled_bitmap::kMarker.size()));
    const auto size = scrambled_bitmap::UnpackSize(in.U32());
    const std::uint8_t depthCode = in.U8();
    if (!in.Ok()) return false;
    if (depthCode > 1) return ReportUnsupportedDepth(isEmblem);
    if (!IsSizeAllowed(size.width, size.height)) return false;
    if (isEmblem && !IsEmblemSize(size.width, size.height)) return false;
    m_width = size.width;
    m_height = size.height;
    if (depthCode == 0) return ReadPlanes(in, m_width, m_height, m_pixels);

    ColorTable colors;
    colors.fill(ToOpaqueArgb(0, 0, 0));
    return ReadScrambledColors(in, colors) && ReadIndexedRows(in, colors, m_width, m_height, m_pixels);
}
