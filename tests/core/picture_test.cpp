/*
 * Decodes pictures of several formats from memory and checks their pixels, their transparency and
 * the refusal of unsupported or oversized ones. Load passes the bytes together with a file name,
 * because the extension selects the decoder. Further tests cover the tinted copy that a bitmap can
 * hold, and emblems, which are read from a folder and turn white when their content can't be used.
 */
#include <gtest/gtest.h>

#include <numeric>

#include "core/emblem_res.h"
#include "sample/writers/picture_writer.h"
#include "tests/support/client_folder.h"

namespace {

using Pixels = std::vector<std::uint32_t>;

bool Load(CBitmapRes& res, const char* name, const std::string& bytes, bool isEmblem = false) {
    return res.LoadFromMemory(name, {reinterpret_cast<const std::uint8_t*>(bytes.data()), bytes.size()},
                              isEmblem);
}

// Three pixels per row, so that the rows of a BMP file need padding.
const Picture kPicture{3, 2, {0xff112233, 0xff445566, 0xffff00ff, 0xff000000, 0xffffffff, 0xff0000ff}};

TEST(PictureTest, BitmapsOfEveryKind) {
    IndexedPicture indexed{3, 2, {0, 1, 2, 3, 4, 5}, {}};
    // The palette starts with the pixels of kPicture, and the indices count from 0 to 5. So the
    // indexed files must decode to the same picture as the others.
    std::copy(kPicture.pixels.begin(), kPicture.pixels.end(), indexed.colors.begin());
    for (const std::string& bytes : {WriteBmp(kPicture), WriteScrambledBmp(kPicture),
                                     WriteIndexedBmp(indexed), WriteScrambledIndexedBmp(indexed)}) {
        CBitmapRes res;
        // The extension is what follows the last dot, in upper or lower case.
        ASSERT_TRUE(Load(res, "a.b.BMP", bytes));
        EXPECT_EQ(res.GetWidth(), 3);
        EXPECT_EQ(res.m_pixels, kPicture.pixels);
        EXPECT_FALSE(res.m_hasAlpha);
        EXPECT_EQ(res.GetColor(2, 0), 0xffff00ff);
        // Reading outside the picture gives this fixed colour with alpha 0 and never touches the
        // pixels.
        EXPECT_EQ(res.GetColor(-1, 0), 0x00ff0000u);
        EXPECT_EQ(res.GetColor(0, 2), 0x00ff0000u);
    }
}

TEST(PictureTest, TgaKeepsAlphaAndPacketsCrossRows) {
    CBitmapRes res;
    const Picture picture{2, 2, {0x80112233, 0, 0xff000000, 0x01020304}};
    ASSERT_TRUE(Load(res, "a.tga", WriteTga(picture)));
    EXPECT_EQ(res.m_pixels, picture.pixels);
    EXPECT_TRUE(res.m_hasAlpha);

    // 24 bits per pixel and 2 x 2 pixels: a run of three pixels, then a single one.
    std::string coded(18, '\0');
    // These are header fields of the TGA format: type 10 is true colour with run lengths, 12 and
    // 14 begin the width and height, and 16 is the number of bits per pixel.
    coded[2] = 10;
    coded[12] = coded[14] = 2;
    coded[16] = 24;
    // 0x82 starts a run of 2 + 1 = 3 pixels, and 0x00 a packet with one plain pixel. The run fills
    // the first stored row and continues in the second. Colours are stored as blue, green, red,
    // and the bottom row comes first, so the single pixel ends up in the top row.
    coded += std::string("\x82\x01\x02\x03\x00\x04\x05\x06", 8);
    ASSERT_TRUE(Load(res, "a.tga", coded));
    EXPECT_EQ(res.m_pixels, (Pixels{0xff030201, 0xff060504, 0xff030201, 0xff030201}));
    coded[1] = 1;  // Images with a colour map aren't supported.
    EXPECT_FALSE(Load(res, "a.tga", coded));
}

TEST(PictureTest, NearMagentaInJpegIsTransparent) {
    CBitmapRes res;
    // JPEG is lossy, so magenta seldom comes back exactly and can't be compared with one value.
    // Here 64 equal pixels make up one block.
    ASSERT_TRUE(Load(res, "a.jpg", WriteJpg({8, 8, Pixels(64, 0xffff00ff)})));
    EXPECT_EQ(res.GetColor(4, 4), 0x000a0a0au);
    ASSERT_TRUE(Load(res, "a.jpg", WriteJpg({8, 8, Pixels(64, 0xff808080)})));
    EXPECT_EQ(res.GetColor(4, 4), 0xff808080);
    EXPECT_FALSE(Load(res, "a.jpg", "no picture"));
}

TEST(PictureTest, RefusedPictures) {
    const TempClientFolder folder;
    CBitmapRes res;
    std::string bytes = WriteBmp(kPicture);
    bytes[10] = static_cast<char>(138);  // The pixels begin after a longer header, which isn't supported.
    EXPECT_FALSE(Load(res, "a.bmp", bytes));
    // Without a dot, the name has no extension, so even valid bytes are refused. Neither this nor
    // the wrong pixel offset leaves a message.
    EXPECT_FALSE(Load(res, "bmp", WriteBmp(kPicture)));
    EXPECT_TRUE(TempClientFolder::Errors().empty());
    bytes = WriteBmp(kPicture);
    // Byte 28 of a BMP file is the number of bits per pixel.
    bytes[28] = 32;
    EXPECT_FALSE(Load(res, "a.bmp", bytes));
    EXPECT_FALSE(Load(res, "a.png", bytes));
    EXPECT_EQ(TempClientFolder::Errors(),
              (std::vector<std::string>{"Only 16M or 8bit color format supported", "Unsupport fileformat!"}));
    EXPECT_TRUE(res.m_pixels.empty());
}

// A very small file can contain an image with millions of pixels, because pixels of equal colour are stored
// as one run. Such an image would need too much memory.
TEST(PictureTest, RefusesMoreThanSixteenMillionPixels) {
    // 4097 * 4096 is 16781312, which is 4096 pixels more than 2^24.
    constexpr int kWidth = 4097, kHeight = 4096;
    IndexedPicture indexed{kWidth, kHeight, std::vector<std::uint8_t>(kWidth * kHeight), {}};
    std::string runs(18, '\0');
    runs[2] = 10;
    runs[12] = kWidth & 0xff;
    // The width 4097 is 0x1001 and the height 4096 is 0x1000, so both have 16 as their high byte.
    // The low byte of the height stays 0.
    runs[13] = runs[15] = kWidth >> 8;
    runs[16] = 24;
    // Each packet of 4 bytes stands for 128 pixels. The picture needs 131104 of them, and one more
    // is added, so it can't be refused for lack of data.
    for (int i = 0; i <= kWidth * kHeight / 128; ++i) runs += std::string("\xff\0\0\0", 4);
    for (const auto& [name, bytes] :
         {std::pair{"a.bmp", WriteIndexedBmp(indexed)}, std::pair{"a.bmp", WriteScrambledIndexedBmp(indexed)},
          std::pair{"a.tga", runs}}) {
        CBitmapRes res;
        EXPECT_FALSE(Load(res, name, bytes)) << name;
    }
}

TEST(PictureTest, TintedCopies) {
    struct Case {
        int type;
        std::uint32_t from, to;
    };
    // In these cases, types 1, 2 and 3 set red, green or blue to 200 and raise the other two to at
    // least 100. So (30, 60, 90) becomes (200, 100, 100), and 250 stays 250. Alpha is kept. Type 0
    // and pure magenta change nothing.
    for (const Case& c : {Case{1, 0xff1e3c5a, 0xffc86464}, Case{1, 0x80fafafa, 0x80c8fafa},
                          Case{2, 0xff000000, 0xff64c864}, Case{3, 0xff000000, 0xff6464c8},
                          Case{0, 0xff969696, 0xff969696}, Case{1, 0xffff00ff, 0xffff00ff}}) {
        CBitmapRes res;
        // There is nothing to tint before Create. Later, a second call is refused until FreeTinted
        // has dropped the existing copy.
        EXPECT_FALSE(res.MakeTinted(c.type));
        res.Create(1, 1);
        res.m_pixels[0] = c.from;
        ASSERT_TRUE(res.MakeTinted(c.type));
        EXPECT_EQ(res.m_tinted[0], c.to);
        EXPECT_FALSE(res.MakeTinted(2));
        res.FreeTinted();
        EXPECT_TRUE(res.MakeTinted(2));
    }
}

TEST(PictureTest, DamagedEmblemIsWhite) {
    TempClientFolder folder;
    Pixels pixels(24 * 24);
    // Gives all 576 pixels different colours, so that a swapped or lost pixel can be noticed.
    std::iota(pixels.begin(), pixels.end(), 0xff000000);
    const std::string emblem = WriteEmblem(WriteBmp({24, 24, pixels}));
    std::string damaged = emblem;
    damaged[damaged.size() / 2] ^= 0x55;
    std::string otherDepth = WriteBmp({24, 24, pixels});
    otherDepth[28] = 16;

    struct Case {
        const char* what;
        std::string bytes;
        Pixels pixels;
    };
    const Pixels white(24 * 24, 0xffffffff);
    for (const Case& c :
         {Case{"an intact emblem", emblem, pixels}, Case{"a damaged file", damaged, white},
          Case{"an image of 16 x 16 pixels", WriteEmblem(WriteBmp({16, 16, Pixels(256)})), white},
          Case{"an image with 16 bits per pixel", WriteEmblem(otherDepth), white},
          Case{"a file that is too long", emblem + std::string(9000, 'x'), white},
          Case{"an unpacked image that is too large",
               WriteEmblem(WriteBmp({24, 24, pixels}) + std::string(7000, 0)), white}}) {
        SCOPED_TRACE(c.what);
        folder.Write("a.ebm", c.bytes);
        CEmblemRes res;
        // Load succeeds even for unusable content, and the caller gets a white picture of the
        // usual size. Just the missing file below fails, and no case leaves a message.
        ASSERT_TRUE(res.Load("a.ebm"));
        EXPECT_EQ(res.m_bitmap.GetHeight(), 24);
        EXPECT_EQ(res.m_bitmap.m_pixels, c.pixels);
    }
    EXPECT_FALSE(CEmblemRes().Load("no.ebm"));
    EXPECT_TRUE(TempClientFolder::Errors().empty());
}

}  // namespace
