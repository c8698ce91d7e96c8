/*
 * Turns pictures, held top row first, into the bytes of BMP, TGA and JPEG files and of two
 * scrambled bitmap formats. The public functions collect their bytes in a StringWriter, except for
 * the emblem, which is an existing BMP packed by zlib. The plain and scrambled formats differ in
 * row order, padding and the order of colour bytes, so a helper fits only the formats that call
 * it. The pixel list must hold width * height values, because the loops index it by the picture's
 * size.
 */
#include "sample/writers/picture_writer.h"

#include <zlib.h>

#include "core/byte_writer.h"
#include "core/scrambled_bitmap.h"
#include "platform/jpeg.h"

namespace {

constexpr int kHeaderSize = 54;

// The outer remainder turns 4 into 0 when a row already ends on a multiple of four. A row of 9
// bytes gets 3, a row of 8 gets 0.
std::size_t GetRowPadding(std::size_t rowSize) { return (4 - rowSize % 4) % 4; }

void AddBmpHeader(StringWriter& out, int width, int height, int depth, int colors) {
    // For 3 x 2 pixels of 24 bits, a row has 9 bytes and 3 of padding, so the file size is 54 + 12
    // * 2 = 78. With 256 colours, the rows start at 54 + 1024 = 1078.
    const std::size_t row = static_cast<std::size_t>(width) * depth / 8;
    const std::size_t rowsAt = kHeaderSize + colors * 4;
    out.Bytes("BM").U32(rowsAt + (row + GetRowPadding(row)) * height).U32(0).U32(rowsAt);
    // The 16 skipped bytes are the fields for compression, image size and both resolutions.
    out.U32(40).U32(width).U32(height).U16(1).U16(depth).Skip(16).U32(colors).U32(0);
}

void AddColor(StringWriter& out, std::uint32_t color) {  // In the order blue, green, red.
    out.U8(color & 255).U8(color >> 8 & 255).U8(color >> 16 & 255);
}

// A positive height in a BMP header means that the bottom row comes first.
void AddIndexedRows(StringWriter& out, const IndexedPicture& picture) {
    for (int y = picture.height - 1; y >= 0; --y) {
        for (int x = 0; x < picture.width; ++x) out.U8(picture.pixels[y * picture.width + x]);
        out.Skip(GetRowPadding(picture.width));
    }
}

StringWriter BeginScrambledBmp(int width, int height, int depthCode) {
    StringWriter out;
    out.Bytes(scrambled_bitmap::kMarker).Add(scrambled_bitmap::PackSize({width, height})).U8(depthCode);
    return out;
}

}  // namespace

std::string WriteBmp(const Picture& picture) {
    StringWriter out;
    AddBmpHeader(out, picture.width, picture.height, 24, 0);
    for (int y = picture.height - 1; y >= 0; --y) {
        for (int x = 0; x < picture.width; ++x) AddColor(out, picture.pixels[y * picture.width + x]);
        out.Skip(GetRowPadding(picture.width * 3));
    }
    return out.GetBytes();
}

std::string WriteScrambledBmp(const Picture& picture) {
    StringWriter out = BeginScrambledBmp(picture.width, picture.height, 0);
    // The green and red bytes of all pixels come first, then all blue bytes, without padding and
    // with the top row first. 0xff112233 gives 22 11 here and 33 in the second loop.
    for (const std::uint32_t pixel : picture.pixels) out.U8(pixel >> 8 & 255).U8(pixel >> 16 & 255);
    for (const std::uint32_t pixel : picture.pixels) out.U8(pixel & 255);
    return out.GetBytes();
}

std::string WriteTga(const Picture& picture) {
    StringWriter out;
    // Type 2 is uncompressed true colour. The last byte promises 8 alpha bits and leaves the
    // origin at the bottom, hence the reversed rows.
    out.U8(0).U8(0).U8(2).Skip(9).U16(picture.width).U16(picture.height).U8(32).U8(8);
    for (int y = picture.height - 1; y >= 0; --y) {
        for (int x = 0; x < picture.width; ++x) out.Add(picture.pixels[y * picture.width + x]);
    }
    return out.GetBytes();
}

std::string WriteJpg(const Picture& picture) {
    StringWriter colors;
    for (const std::uint32_t pixel : picture.pixels) AddColor(colors, pixel);
    const std::string& plain = colors.GetBytes();
    std::vector<std::uint8_t> bytes;
    platform::EncodeJpeg(picture.width, picture.height,
                         {reinterpret_cast<const std::uint8_t*>(plain.data()), plain.size()}, bytes);
    return {bytes.begin(), bytes.end()};
}

std::string WriteEmblem(const std::string& bmp) {
    uLongf size = compressBound(bmp.size());
    std::string packed(size, '\0');
    compress(reinterpret_cast<Bytef*>(packed.data()), &size, reinterpret_cast<const Bytef*>(bmp.data()),
             bmp.size());
    // The buffer had room for the worst case; `compress` has set `size` to the length really used.
    packed.resize(size);
    return packed;
}

std::string WriteIndexedBmp(const IndexedPicture& picture) {
    StringWriter out;
    AddBmpHeader(out, picture.width, picture.height, 8, 256);
    for (const std::uint32_t color : picture.colors) {
        AddColor(out, color);
        out.U8(0);
    }
    AddIndexedRows(out, picture);
    return out.GetBytes();
}

std::string WriteScrambledIndexedBmp(const IndexedPicture& picture) {
    StringWriter out = BeginScrambledBmp(picture.width, picture.height, 1);
    out.U32(0);  // 0 means 256 colours.
    // Here green is paired with blue, and red follows in a second block, unlike in the 24-bit
    // format. The rows are also padded and run from the bottom up.
    for (const std::uint32_t color : picture.colors) out.U8(color >> 8 & 255).U8(color & 255);
    for (const std::uint32_t color : picture.colors) out.U8(0).U8(color >> 16 & 255);
    AddIndexedRows(out, picture);
    return out.GetBytes();
}
