/*
 * Checks what happens to a finished frame: it is saved as a screenshot, covered by a notice that
 * fades, or distorted row by row. The screenshot tests paint a known gradient, save it and read
 * the file back, so both the file format and the place of each pixel are covered. The notice and
 * the distortion need no window. Both keep their state between calls, so each check continues from
 * where the one before it stopped.
 */
#include <gtest/gtest.h>

#include <cstring>

#include "core/bitmap_res.h"
#include "platform/files.h"
#include "platform/jpeg.h"
#include "render/distortion.h"
#include "render/overlays.h"
#include "tests/support/offscreen_window.h"
#include "tests/support/temp_folder.h"

namespace {

// Fills the background with a gradient, so that the colour of each pixel shows its position.
void PaintGradient() {
    // If this fails, only this function ends, and the calling test goes on.
    ASSERT_TRUE(g_renderer->LockBackBuffer());
    std::uint32_t* pixel = g_renderer->GetBackBufferPixels();
    for (int y = 0; y < g_3dDevice.GetHeight(); ++y) {
        // Red is x and green is y, so the pixel at (20, 10) is 0xff140a07. Each has only eight
        // bits, so the window must stay within 256 pixels in both directions.
        for (int x = 0; x < g_3dDevice.GetWidth(); ++x) *pixel++ = 0xff000000 | x << 16 | y << 8 | 7;
    }
    g_renderer->UnlockBackBuffer(true);
}

}  // namespace

TEST(Screenshot, ContainsTheFrameAndTheLogo) {
    const TempFolder folder;
    OffscreenWindow screen(101, 40);  // Each row has 303 bytes and one byte of padding.
    PaintGradient();
    CBitmapRes logo;
    logo.Create(3, 2);
    // The second pixel is magenta and lets the frame show through. The logo is placed in the lower
    // right corner, at x from 98 to 100 and y from 38 to 39, so this pixel ends up at (99, 38).
    logo.m_pixels = {0xff102030, 0x00ff00ff, 0xff102030, 0xff102030, 0xff102030, 0xff445566};

    ASSERT_TRUE(g_renderer->SaveScreenshotBmp("ScreenShot\\a.bmp", &logo));
    const auto file = platform::ReadWholeFile("ScreenShot\\a.bmp");
    ASSERT_TRUE(file);
    // The two headers take 54 bytes.
    ASSERT_EQ(file->size(), 54u + 304 * 40);
    std::uint32_t size = 0;
    // The header of a BMP file holds the size of the whole file at offset 2.
    std::memcpy(&size, file->data() + 2, 4);
    EXPECT_EQ(size, file->size());
    CBitmapRes read;
    ASSERT_TRUE(read.LoadFromMemory("a.bmp", *file));
    EXPECT_EQ(read.GetWidth(), 101);
    EXPECT_EQ(read.GetColor(20, 10), 0xff140a07);
    EXPECT_EQ(read.GetColor(100, 39), 0xff445566);
    EXPECT_EQ(read.GetColor(99, 38), 0xff632607)
        << "the frame is visible through the magenta parts of the logo";

    ASSERT_TRUE(g_renderer->SaveScreenshotJpeg("ScreenShot\\a.jpg", nullptr));
    platform::JpegPicture picture;
    ASSERT_TRUE(platform::DecodeJpeg(*platform::ReadWholeFile("ScreenShot\\a.jpg"), picture));
    EXPECT_EQ(picture.width, 101);
    // The decoded picture has three bytes per pixel, blue first. This is the pixel at (80, 10), so
    // red is 0x50 and green 0x0a.
    const std::uint8_t* pixel = picture.pixels.data() + (10 * 101 + 80) * 3;
    // JPEG loses some precision, so the colours can't be compared exactly.
    EXPECT_TRUE(AreColorsSimilar(pixel[2] << 16 | pixel[1] << 8 | pixel[0], 0x500a07, 12));
}

TEST(Screenshot, ReportsAFailedWrite) {
    const TempFolder folder;
    OffscreenWindow screen;
    // A file with this name prevents the folder from being created, so neither format can be
    // written.
    ASSERT_TRUE(platform::WriteWholeFile("ScreenShot", "a file where the folder should be"));
    EXPECT_FALSE(g_renderer->SaveScreenshotBmp("ScreenShot\\a.bmp", nullptr));
    EXPECT_FALSE(g_renderer->SaveScreenshotJpeg("ScreenShot\\a.jpg", nullptr));
}

TEST(Overlays, TheHourlyNoticeFades) {
    AgeRatingNotice notice;
    // Repeats the same moment for a number of frames and returns the last alpha.
    const auto run = [&notice](int minute, int second, int frames) {
        int alpha = 0;
        while (frames-- > 0) alpha = notice.Step(minute, second);
        return alpha;
    };
    EXPECT_EQ(run(0, 5, 10), 0) << "the notice waits for the next full hour";
    EXPECT_EQ(run(0, 0, 60), 60);
    // The alpha grows by one per frame and stops at 220.
    EXPECT_EQ(run(0, 9, 300), 220);
    // From second 10 on, it falls by one per frame: 220 - 20 = 200.
    EXPECT_EQ(run(0, 10, 20), 200);
    EXPECT_EQ(run(0, 14, 200), 0);
    // Second 0 alone isn't enough. The notice appears only in minute 0.
    EXPECT_EQ(run(1, 0, 10), 0);

    EXPECT_EQ(run(0, 0, 60), 60);
    EXPECT_EQ(run(7, 30, 10), 50) << "the notice fades out, although its last seconds were missed";
}

TEST(Distortion, MovesRowsAsideAndBack) {
    constexpr int kSize = 250;
    std::vector<std::uint32_t> before(kSize * kSize);
    // Each pixel holds its own index, so a moved pixel tells where it came from.
    for (int i = 0; i < kSize * kSize; ++i) before[i] = i;
    ScreenDistortion distortion;

    distortion.Start(ScreenDistortion::kWave, 10000);
    int mostLeft = 0, mostRight = 0;
    auto pixels = before;
    distortion.Apply(pixels.data(), kSize, kSize, 1);
    for (int y = 0; y < kSize; ++y) {
        // The difference of the indexes is the movement, positive to the right. The cast turns an
        // unsigned difference that wrapped around back into a negative number. Column 100 is far
        // enough from the edges.
        const int moved = static_cast<int>(before[y * kSize + 100] - pixels[y * kSize + 100]);
        mostLeft = std::min(mostLeft, moved);
        mostRight = std::max(mostRight, moved);
    }
    // A hundredth of 250 is 2.5, which leaves 2 whole pixels.
    EXPECT_EQ(mostRight, 2) << "the frame moves by at most a hundredth of its width";
    EXPECT_EQ(mostLeft, -2);
    EXPECT_TRUE(distortion.IsActive());

    distortion.Start(ScreenDistortion::kTear, 1);
    int steps = 0;
    // The limit of 20 ends the loop even if the effect never stops.
    for (; distortion.IsActive() && steps < 20; ++steps) {
        // `Apply` changes the pixels in place, so each step needs an untouched frame. After the
        // loop, `pixels` holds the last step.
        pixels = before;
        distortion.Apply(pixels.data(), kSize, kSize, 1);
    }
    EXPECT_EQ(pixels[1 * kSize], before[4 * kSize]) << "in the last step, every fourth row is repeated";
    EXPECT_LE(steps, 8);
}
