/*
 * Draws sprites and rectangles with the 2D functions and reads single pixels of the off-screen
 * window back. The fixture writes a sprite in which each texel has its own colour, so a pixel
 * tells which texel it came from, and a shifted, blurred or mirrored sprite is noticed. The draw
 * calls only collect the work: the pixels may be read after `DrawScene`.
 */
#include "render/draw2d.h"

#include <gtest/gtest.h>

#include "core/act_res.h"
#include "core/res_mgr.h"
#include "core/resource_types.h"
#include "core/spr_res.h"
#include "render/texture.h"
#include "sample/writers/sprite_writer.h"
#include "tests/support/client_folder.h"
#include "tests/support/offscreen_window.h"

namespace {

constexpr int kSide = 4;

// Returns another colour for each index. Textures keep these colours exactly.
std::uint32_t ColorOf(int index) {
    // The index is read as a number with three digits of base 3, one for each channel. Index 5 has
    // the digits 2, 1 and 0, so it gives 0xff8400. It must be less than 27, or the last access
    // would leave the array.
    constexpr std::uint32_t kLevels[] = {0, 0x84, 0xff};
    return kLevels[index % 3] << 16 | kLevels[index / 3 % 3] << 8 | kLevels[index / 9];
}

// Provides one action with three frames of the same image: plain, mirrored, and three times as
// wide. The tests choose them by the last argument of `DrawActFrame`.
class Draw2dTest : public testing::Test {
protected:
    Draw2dTest() {
        RegisterResourceTypes();
        SpriteSheet sheet;
        SpriteSheet::Image image{kSide, kSide, {}};
        // Starts at 1 because the colour of index 0 is black, like the empty screen.
        for (int i = 1; i <= kSide * kSide; ++i) {
            sheet.colors[i] = ColorOf(i);
            image.indexes.push_back(static_cast<std::uint8_t>(i));
        }
        sheet.images.push_back(image);
        const ActionClip plain{.width = kSide, .height = kSide};
        ActionClip mirrored = plain, wide = plain;
        mirrored.isMirrored = true;
        wide.scaleX = 3;
        m_folder.Write("sprite\\a.spr", WriteSpriteSheet(sheet));
        m_folder.Write("sprite\\a.act", WriteActions({.actions = {{{{plain}}, {{mirrored}}, {{wide}}}}}));
        m_act = GetResMgr()->Get<CActRes>("a.act");
        m_spr = GetResMgr()->Get<CSprRes>("a.spr");
    }
    // Drops the loaded files, so that the next test reads its own. `m_act` and `m_spr` belong to
    // the resource manager and mustn't be used after this.
    ~Draw2dTest() override { GetResMgr()->Clear(); }

    // Returns the colours of a part of a row.
    std::vector<std::uint32_t> Row(int y, int from, int to) {
        const auto picture = m_screen.ReadPixels();
        // The window is 64 pixels wide. The column `to` is not included.
        return {picture.begin() + y * 64 + from, picture.begin() + y * 64 + to};
    }

    TempClientFolder m_folder;
    OffscreenWindow m_screen;
    const CActRes* m_act = nullptr;
    const CSprRes* m_spr = nullptr;
};

TEST_F(Draw2dTest, SpritesStaySharpAndCentred) {
    DrawActFrame(10, 10, m_act, m_spr, 0, 0);
    DrawActFrame(20, 10, m_act, m_spr, 0, 1);
    DrawActFrame(40, 10, m_act, m_spr, 0, 2);
    g_renderer->DrawScene();
    for (int y = 0; y < kSide; ++y) {
        const int first = y * kSide + 1;
        const std::vector<std::uint32_t> colors = {ColorOf(first), ColorOf(first + 1), ColorOf(first + 2),
                                                   ColorOf(first + 3)};
        // A sprite of 4 pixels with its centre at 10 covers the columns and rows from 8 to 11. The
        // mirrored one covers the columns from 18 to 21 in reverse order.
        EXPECT_EQ(Row(8 + y, 8, 12), colors) << y;
        EXPECT_EQ(Row(8 + y, 18, 22), std::vector(colors.rbegin(), colors.rend())) << y;
    }
    // The third sprite is drawn three times as wide as the others. It covers the columns from 34 to 45.
    const auto wide = Row(8, 33, 47);
    EXPECT_EQ(wide.front(), 0u);
    // `wide` starts at column 33, so this is column 35, the middle of the first texel's three
    // columns. Index 11 is column 44, the middle of the last texel's.
    EXPECT_EQ(wide[2], ColorOf(1));
    EXPECT_EQ(wide[11], ColorOf(4));
    EXPECT_EQ(wide.back(), 0u);
}

TEST_F(Draw2dTest, QuadsTurnAboutTheirCentre) {
    // The rectangle is 20 x 4 pixels large, with its centre at (20, 22). After the turn it covers
    // the rows from 12 to 31 and the columns from 18 to 21. So (12, 22), which it would cover
    // without the turn, must stay black.
    DrawQuad2D({10, 20, 30, 24}, 90, kScreenDepth, 0xffffffff, nullptr);
    // The alpha is 0, so this rectangle must leave no trace.
    DrawScreenRect(0, 60, 4, 4, 0x00ffffff);
    DrawScreenRect(4, 60, 4, 4, 0xff804020);
    g_renderer->DrawScene();
    EXPECT_EQ(m_screen.Pixel(20, 13), 0xffffffu);
    EXPECT_EQ(m_screen.Pixel(20, 31), 0xffffffu);
    EXPECT_EQ(m_screen.Pixel(12, 22), 0u);
    EXPECT_EQ(m_screen.Pixel(1, 61), 0u);
    EXPECT_EQ(m_screen.Pixel(5, 61), 0x804020u);
}

}  // namespace
