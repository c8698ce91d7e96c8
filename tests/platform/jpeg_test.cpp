#include "platform/jpeg.h"

#include <gtest/gtest.h>

#include <cstdio>
#include <cstdlib>
// clang-format off
#include <jpeglib.h>  // Needs <cstdio> before it.
// clang-format on

namespace {

// Returns an image whose left half is blue and whose right half is red. If colour channels or pixels are
// swapped, the first and the last pixel have the wrong colour.
std::vector<std::uint8_t> MakeTwoHalves(int width, int height) {
    std::vector<std::uint8_t> pixels(static_cast<std::size_t>(width) * height * 3);
    for (int i = 0; i < width * height; ++i) pixels[i * 3 + (i % width < width / 2 ? 0 : 2)] = 255;
    return pixels;
}

// Encodes a grey image as a progressive JPEG, whose data comes in several passes (scans). After the first
// scan, 63 scans add one frequency of the image each. Further scans make these frequencies more exact.
std::vector<std::uint8_t> EncodeInScans(int count) {
    std::vector<jpeg_scan_info> scans{{1, {0}, 0, 0, 0, 0}};
    for (int i = 0; i + 1 < count; ++i) {
        const int frequency = i % 63 + 1, pass = i / 63;
        scans.push_back({1, {0}, frequency, frequency, pass, 1 - pass});
    }
    jpeg_compress_struct state{};
    jpeg_error_mgr errors;
    state.err = jpeg_std_error(&errors);
    jpeg_create_compress(&state);
    unsigned char* buffer = nullptr;
    unsigned long size = 0;
    jpeg_mem_dest(&state, &buffer, &size);
    state.image_width = state.image_height = 8;
    state.input_components = 1;
    state.in_color_space = JCS_GRAYSCALE;
    jpeg_set_defaults(&state);
    state.scan_info = scans.data();
    state.num_scans = count;
    jpeg_start_compress(&state, TRUE);
    JSAMPLE grey[8] = {};
    JSAMPROW row = grey;
    for (int i = 0; i < 8; ++i) jpeg_write_scanlines(&state, &row, 1);
    jpeg_finish_compress(&state);
    jpeg_destroy_compress(&state);
    std::vector<std::uint8_t> bytes(buffer, buffer + size);
    std::free(buffer);
    return bytes;
}

}  // namespace

TEST(Jpeg, KeepsSizeAndColours) {
    std::vector<std::uint8_t> bytes;
    ASSERT_TRUE(platform::EncodeJpeg(65, 33, MakeTwoHalves(65, 33), bytes));
    platform::JpegPicture picture;
    ASSERT_TRUE(platform::DecodeJpeg(bytes, picture));
    EXPECT_EQ(picture.width, 65);
    EXPECT_EQ(picture.height, 33);
    ASSERT_EQ(picture.pixels.size(), 65u * 33 * 3);
    const auto* first = picture.pixels.data();
    const auto* last = first + picture.pixels.size() - 3;
    EXPECT_TRUE(first[0] > 240 && first[2] < 15) << "the first pixel is blue";
    EXPECT_TRUE(last[0] < 15 && last[2] > 240) << "the last pixel is red";
}

TEST(Jpeg, RefusesTruncatedAndHugeImages) {
    std::vector<std::uint8_t> bytes;
    ASSERT_TRUE(platform::EncodeJpeg(64, 64, MakeTwoHalves(64, 64), bytes));
    platform::JpegPicture picture;
    for (std::size_t size = 0; size < bytes.size() - 2; size += 7) {
        EXPECT_FALSE(platform::DecodeJpeg({bytes.data(), size}, picture)) << size;
        EXPECT_TRUE(picture.pixels.empty()) << size;
    }
    auto huge = bytes;  // The header claims a size of 65535 x 65535 pixels.
    for (std::size_t i = 0; i + 8 < huge.size(); ++i) {
        if (huge[i] != 0xff || huge[i + 1] != 0xc0) continue;
        for (std::size_t k = 5; k < 9; ++k) huge[i + k] = 0xff;
        break;
    }
    EXPECT_FALSE(platform::DecodeJpeg(huge, picture));
    // An image with too many pixels or scans is refused, even if its file is small. It would take too much
    // memory or time.
    ASSERT_TRUE(platform::EncodeJpeg(4097, 4096, std::vector<std::uint8_t>(4097 * 4096 * 3), bytes));
    EXPECT_FALSE(platform::DecodeJpeg(bytes, picture));
    EXPECT_TRUE(platform::DecodeJpeg(EncodeInScans(8), picture));
    EXPECT_FALSE(platform::DecodeJpeg(EncodeInScans(126), picture));
    EXPECT_FALSE(platform::EncodeJpeg(64, 65, MakeTwoHalves(64, 64), bytes));
}
