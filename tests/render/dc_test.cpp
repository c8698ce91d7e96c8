/*
 * Checks the surface that windows can draw on in memory: its size, the clipping of copies,
 * sprites, and its way to the screen. Most tests fill a surface and read its pixels directly. The
 * colour key marks transparent pixels, and a new surface consists of it, so a pixel that still has
 * this colour was either not drawn or skipped. Only the last test needs a window, because there
 * the pixels go through textures.
 */
#include "render/dc.h"

#include <gtest/gtest.h>

#include <algorithm>

#include "core/act_res.h"
#include "core/spr_res.h"
#include "render/texture.h"
#include "sample/writers/sprite_writer.h"
#include "tests/support/client_folder.h"
#include "tests/support/offscreen_window.h"

namespace {

constexpr std::uint32_t kRed = 0xffff0000, kGreen = 0xff00ff00;

// The rows follow each other without gaps. The position isn't checked, so it must be inside the
// surface.
std::uint32_t At(const CDCBitmap& surface, int x, int y) {
    return surface.GetPixels()[y * surface.GetWidth() + x];
}

}  // namespace

TEST(CDCBitmap, ResizesOnlyIfTooSmall) {
    CDCBitmap surface(100, 200);
    EXPECT_EQ(At(surface, 99, 199), kColorKey);
    surface.ClearSurface(nullptr, 0xffff0000);
    EXPECT_EQ(At(surface, 0, 0), kRed);
    // Both sides are large enough already, so the surface keeps its size and its pixels.
    surface.Resize(50, 60);
    EXPECT_EQ(surface.GetWidth(), 100);
    EXPECT_EQ(At(surface, 0, 0), kRed);
    // The width is too small now, so the surface takes exactly the new size. Even the height
    // shrinks, from 200 to 50, and the old pixels are gone.
    surface.Resize(150, 50);
    EXPECT_EQ(surface.GetWidth(), 150);
    EXPECT_EQ(surface.GetHeight(), 50);
    EXPECT_EQ(At(surface, 149, 49), kColorKey);
}

TEST(CDCBitmap, ClipsCopiesAtItsEdges) {
    const std::uint32_t pixels[] = {kRed, kColorKey, kGreen, kRed};  // 2 x 2 pixels.
    CDCBitmap surface(4, 4);
    surface.ClearSurface(nullptr, 0xff000000);
    // Only the lower right pixel of the picture is inside the surface here, and it lands at (0,
    // 0). The next copy leaves only the upper left one, at (3, 3). The third covers 1 to 2 in both
    // directions and touches neither.
    surface.PutPixels(-1, -1, 2, 2, pixels, true);
    surface.PutPixels(3, 3, 2, 2, pixels, true);
    surface.PutPixels(1, 1, 2, 2, pixels, true);
    EXPECT_EQ(At(surface, 0, 0), kRed);
    EXPECT_EQ(At(surface, 3, 3), kRed);
    EXPECT_EQ(At(surface, 2, 1), 0xff000000) << "pixels of the transparent colour aren't drawn";
    surface.PutPixels(1, 1, 2, 2, pixels, false);
    EXPECT_EQ(At(surface, 2, 1), kColorKey);

    CDCBitmap target(3, 3);
    // The size reaches far beyond both surfaces. Only the 2 x 2 pixels from (1, 1) on are inside
    // the target, and its first row and column stay as they were.
    target.CopyRect(1, 1, 100, 100, surface);
    EXPECT_EQ(At(target, 1, 1), kRed);
    EXPECT_EQ(At(target, 2, 2), kRed);
    EXPECT_EQ(At(target, 0, 0), kColorKey);
}

TEST(CDCBitmap, DrawsTexelsAsBlocks) {
    CTexture texture(2, 1, CTexture::k1555);
    const std::uint32_t pixels[] = {kRed, kColorKey};
    texture.Update(0, 0, 2, 1, pixels);
    CDCBitmap surface(6, 4);
    // The image is mirrored, and each texel becomes a block of 2 x 2 pixels. So the transparent
    // texel comes first, in columns 1 and 2, and the red one fills columns 3 and 4 of rows 1 and
    // 2.
    surface.DrawSprImage(1, 1, texture, 0, 0, 2, 1, true, 2, 2);
    EXPECT_EQ(At(surface, 2, 1), kColorKey);
    EXPECT_EQ(At(surface, 3, 1), kRed);
    EXPECT_EQ(At(surface, 4, 2), kRed);
    EXPECT_EQ(At(surface, 5, 1), kColorKey);
}

TEST(CDCBitmap, DrawsSpritesInFullSizeAtEveryDetail) {
    TempClientFolder folder;
    folder.Write("a.spr", WriteSpriteSheet({.images = {{4, 4, std::vector<std::uint8_t>(16, 1)}}}));
    CMotion frame;
    frame.clips = {CSprClip{}};
    for (const bool isHalved : {false, true}) {
        // The flags must be set before the sheet is loaded. With either setting, the sprite of 4 x
        // 4 pixels must cover 16 of the 64 pixels.
        g_halfSprWidth = g_halfSprHeight = isHalved;
        CSprRes sheet;
        ASSERT_TRUE(sheet.Load("a.spr"));
        CDCBitmap surface(8, 8);
        surface.DrawActFrame(4, 4, sheet, frame, sheet.GetPalette());
        EXPECT_EQ(std::count(surface.GetPixels(), surface.GetPixels() + 64, kColorKey), 64 - 16) << isHalved;
    }
    // The flags are global, so they would change the sprites of later tests.
    g_halfSprWidth = g_halfSprHeight = false;
}

TEST(CDCBitmap, DrawsItselfOnTheScreen) {
    OffscreenWindow screen(400, 320);
    CDCBitmap surface(300, 270);  // Needs two by two textures.
    const platform::Rect corner = {290, 260, 300, 270};
    // The alpha byte is 0, but the pixels must be visible nevertheless.
    surface.ClearSurface(&corner, 0x0000ff00);
    const platform::Canvas stale = surface.GetDC();
    surface.DrawSurface(20, 30);
    // Without a new `GetDC` the surface counts as unchanged, and its textures are not written again.
    stale.FillRect({0, 0, 300, 270}, kRed);
    // Draws at the same place again. If the textures were written anew, the red would cover the
    // green corner and the checks below would fail.
    surface.DrawSurface(20, 30);
    g_renderer->DrawScene();
    auto picture = screen.ReadPixels();
    const auto at = [&](int x, int y) { return picture[y * 400 + x]; };
    EXPECT_EQ(at(20 + 290, 30 + 260), 0x00ff00u);
    EXPECT_EQ(at(20 + 299, 30 + 269), 0x00ff00u);
    // The rest of the surface has the transparent colour, so the black screen shows through.
    EXPECT_EQ(at(20 + 289, 30 + 260), 0u);
    EXPECT_EQ(at(20 + 300, 30 + 269), 0u);
}
