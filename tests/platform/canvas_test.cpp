/*
 * Checks how text, rectangles and polygons are drawn, pixel by pixel, on a small image in memory.
 * Each test fills its own image with a background colour, draws with one ink and then counts or
 * compares pixels, so the tests share no state. Text goes through a code page first, as the
 * client's own texts do, and must come out without smoothing, because the comparisons know only
 * ink and not ink. The expected sizes and rows belong to the DejaVu fonts, which have to be there.
 */
#include "platform/canvas.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <vector>

#include "platform/encoding.h"

namespace {

// Whole 32-bit values are compared, so a pixel in which only the top byte has changed counts as
// neither of the two.
constexpr std::uint32_t kBack = 0x01020304, kInk = 0xff112233;

struct TestCanvas {
    static constexpr int kWidth = 60, kHeight = 24;
    // The vector is written out with round brackets, because braces would make a list of two
    // pixels, the size and the colour.
    std::vector<std::uint32_t> pixels = std::vector<std::uint32_t>(kWidth * kHeight, kBack);
    // The canvas draws into the vector above, so that must be declared first and never change its
    // size. A copy of the whole struct would still draw into the old image.
    platform::Canvas canvas{pixels.data(), kWidth, kHeight, kWidth};

    // Shows the pixels from the first column up to, but without, the last. Anything that isn't ink
    // becomes a dot, even a colour that is neither.
    std::string Row(int y, int from, int to) const {
        std::string row;
        for (int x = from; x < to; ++x) row += pixels[y * kWidth + x] == kInk ? '#' : '.';
        return row;
    }
    auto Count(std::uint32_t color) const { return std::count(pixels.begin(), pixels.end(), color); }
};

std::vector<std::uint32_t> Draw(const std::string& utf8, int codePage) {
    TestCanvas picture;
    platform::Font font({"DejaVu Sans", 12, 16, false, codePage});
    picture.canvas.DrawText(font, 2, 2, platform::FromUtf8(utf8, codePage), kInk);
    // Ink and background together must make up all 60 * 24 = 1440 pixels. A smoothed edge would
    // have a colour in between and be missing from the sum.
    EXPECT_EQ(picture.Count(kBack) + picture.Count(kInk), picture.kWidth * picture.kHeight)
        << "smoothed: " << utf8;
    return picture.pixels;
}

}  // namespace

// A font shows the same box for all characters that it lacks. So two letters of each script must look
// different.
TEST(Canvas, DrawsTheLettersOfEveryScript) {
    const std::vector<std::uint32_t> blank(TestCanvas::kWidth * TestCanvas::kHeight, kBack);
    struct Script {
        int codePage;
        const char *one, *other;
    };
    for (const Script& script : {Script{949, "가", "힣"},
                                 {932, "あ", "語"},
                                 {936, "国", "们"},
                                 {950, "國", "們"},
                                 {874, "ก", "ฮ"},
                                 {1256, "ب", "ش"},
                                 {1251, "Ж", "я"},
                                 {1258, "ơ", "đ"}}) {
        const auto one = Draw(script.one, script.codePage);
        // Without this a font that draws nothing for one letter, but something for the other,
        // would pass.
        EXPECT_NE(one, blank) << script.codePage;
        EXPECT_NE(one, Draw(script.other, script.codePage)) << script.codePage;
    }
}

TEST(Canvas, MeasuresWhatItDraws) {
    platform::Font font({"DejaVu Sans", 11, 15, false, 1252});
    // Even an empty text has the height of a line.
    EXPECT_EQ(font.Measure(""), (platform::Size{0, 15}));
    const int width = font.Measure("HHH").width;
    EXPECT_EQ(width, 3 * font.Measure("H").width);
    // Both texts have three letters, so they are equally wide if the line break adds nothing.
    EXPECT_EQ(font.Measure("H\r\nHH").width, width) << "control characters have no width";

    TestCanvas picture;
    picture.canvas.DrawText(font, 0, 0, "HHH", kInk);
    for (int y = 0; y < TestCanvas::kHeight; ++y) {
        // In the 15 rows of the line only the part to the right of the measured width must be
        // empty. Below them it is the whole row, from column 0.
        const int outside = y < 15 ? width : 0;
        EXPECT_EQ(picture.Row(y, outside, TestCanvas::kWidth).find('#'), std::string::npos);
    }
}

TEST(Canvas, PutsLettersOnTheBaseline) {
    for (const char* face : {"DejaVu Sans", "DejaVu Serif"}) {
        TestCanvas picture;
        platform::Font font({face, 11, 15, false, 1252});
        picture.canvas.DrawText(font, 0, 0, "HHH", kInk);
        // An H stands on the baseline and has nothing below it. So row 11 must be the last with
        // ink, for both faces.
        EXPECT_NE(picture.Row(11, 0, TestCanvas::kWidth).find('#'), std::string::npos) << face;
        EXPECT_EQ(picture.Row(12, 0, TestCanvas::kWidth).find('#'), std::string::npos) << face;
    }
}

// An Arabic letter at the beginning must not reverse the order of the words.
TEST(Canvas, KeepsWordsInTheirOrder) {
    // The letter alone shows where its ink belongs at the left. If the words changed places, the
    // Latin letter would be there and some of these pixels would stay empty.
    const auto whole = Draw("أ i", 1256), alone = Draw("أ", 1256);
    for (std::size_t i = 0; i < alone.size(); ++i) {
        if (alone[i] == kInk) {
            ASSERT_EQ(whole[i], kInk) << "the first letter is drawn first";
        }
    }
}

TEST(Canvas, ClipsAtItsEdges) {
    TestCanvas picture;
    // A canvas for the middle of the image. Nothing around it may change.
    constexpr int kLeft = 20, kTop = 6, kWidth = 12, kHeight = 8;
    // The view begins at pixel 6 * 60 + 20 = 380 of the image. Its rows are 12 wide but 60 apart,
    // so a stroke past its right edge would land in the image around it and be counted.
    const platform::Canvas view(&picture.pixels[kTop * TestCanvas::kWidth + kLeft], kWidth, kHeight,
                                TestCanvas::kWidth);
    platform::Font font({"DejaVu Sans", 12, 16, false, 1252});
    for (int x = -40; x <= 20; x += 5) view.DrawText(font, x, -4, "HHHHHH", kInk);
    view.FillRect({-5, -5, 100, 100}, kInk);
    view.FillPolygon(std::vector<platform::Point>{{-50, -50}, {100, -50}, {20, 100}}, kInk);
    // Exactly 12 * 8 = 96 pixels have ink: the view is full, and nothing was drawn outside.
    EXPECT_EQ(picture.Count(kInk), kWidth * kHeight);
}

// A pixel is filled if its centre lies within the polygon. If the centre is on an edge, the pixel belongs to
// the polygon on the right, so that neighbours don't share pixels.
TEST(Canvas, FillsPolygonsByPixelCentres) {
    TestCanvas picture;
    // In row 1 the centres lie at height 1.5, where the triangle reaches from 3.5 to 4.5. The
    // centre of column 3 is on the left edge and counts, that of column 4 is on the right edge and
    // doesn't. Row 4 reaches from 0.5 to 7.5 and so fills columns 0 to 6.
    picture.canvas.FillPolygon(std::vector<platform::Point>{{4, 1}, {0, 5}, {8, 5}}, kInk);
    EXPECT_EQ(picture.Row(0, 0, 9), ".........");
    EXPECT_EQ(picture.Row(1, 0, 9), "...#.....");
    EXPECT_EQ(picture.Row(2, 0, 9), "..###....");
    EXPECT_EQ(picture.Row(4, 0, 9), "#######..");
    EXPECT_EQ(picture.Row(5, 0, 9), ".........");
}
