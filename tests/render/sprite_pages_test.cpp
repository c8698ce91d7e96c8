/*
 * Checks how images are packed into shared texture pages of 256 x 256 pixels. Add draws an image
 * with its palette into a cell and returns the page, and Find returns the page of an image that is
 * already there; both report the place in m_rect as fractions of the page. An entry belongs to the
 * pair of image and palette, and its age, measured with the test clock, decides when its cell may
 * be given away.
 */
#include "render/sprite_pages.h"

#include <gtest/gtest.h>

#include <numeric>

#include "core/service.h"
#include "core/spr_res.h"
#include "render/texture.h"
#include "tests/support/test_clock.h"

namespace {

class SpritePagesTest : public testing::Test {
protected:
    SpritePagesTest() {
        // Each colour contains its own index, so a pixel with index 1 must appear as 0x8001. Both
        // palettes have the same colours, so only their addresses tell them apart.
        for (int i = 0; i < 256; ++i) m_palette[i] = m_otherPalette[i] = 0x8000 | i;
    }
    ~SpritePagesTest() override { g_serviceType = 0; }

    // Pixels 1, transparent, transparent, 1, 1...
    SprImage Image(int width, int height) {
        SprImage image;
        image.width = static_cast<std::uint16_t>(width);
        image.height = static_cast<std::uint16_t>(height);
        std::vector<std::uint8_t> indexes(width * height, 1);
        // Index 0 is transparent. An image needs at least three pixels for this.
        indexes[1] = indexes[2] = 0;
        image.data = CSprRes::EncodeRle(indexes);
        return image;
    }

    TestClock m_clock{100};  // less than any age: nothing may count as old
    Palette m_palette{}, m_otherPalette{};
    SpritePages m_pages;
    TextureRect m_rect;
};

TEST_F(SpritePagesTest, HoldAnImageWithItsPaletteOnce) {
    const SprImage image = Image(33, 20);
    EXPECT_EQ(m_pages.Find(&image, m_palette.data(), m_rect), nullptr);
    CTexture* page = m_pages.Add(&image, m_palette.data(), m_rect);
    // Fractions of 256 are exact in a float, so they can be compared without a tolerance.
    EXPECT_EQ(m_rect.right * 256, 33);
    EXPECT_EQ(m_rect.bottom * 256, 20);
    const auto* surface = page->GetSurface();
    EXPECT_EQ(*surface->Row<std::uint16_t>(0, 0), 0x8001);
    EXPECT_EQ(*surface->Row<std::uint16_t>(0, 1), 0);
    EXPECT_EQ(*surface->Row<std::uint16_t>(0, 2), 0);
    EXPECT_EQ(*surface->Row<std::uint16_t>(19, 32), 0x8001);
    // The pixels just outside the image stay transparent.
    EXPECT_EQ(*surface->Row<std::uint16_t>(19, 33), 0);
    EXPECT_EQ(*surface->Row<std::uint16_t>(20, 0), 0);

    // Cells of 64 x 32: the second palette takes the next one.
    EXPECT_EQ(m_pages.Find(&image, m_otherPalette.data(), m_rect), nullptr);
    EXPECT_EQ(m_pages.Add(&image, m_otherPalette.data(), m_rect), page);
    EXPECT_EQ(m_rect.left * 256, 64);
    EXPECT_EQ(m_pages.Find(&image, m_palette.data(), m_rect), page);
    EXPECT_EQ(m_rect.left, 0);
}

TEST_F(SpritePagesTest, CellsAreReusedOnlyAfterAWhile) {
    std::vector<SprImage> images;
    for (int i = 0; i < 3; ++i) images.push_back(Image(200, 100));  // two cells a page
    CTexture* first = m_pages.Add(&images[0], m_palette.data(), m_rect);
    EXPECT_EQ(m_pages.Add(&images[1], m_palette.data(), m_rect), first);
    // Both cells of the first page were just used, so a new page is needed.
    EXPECT_NE(m_pages.Add(&images[2], m_palette.data(), m_rect), first);

    m_clock.now += 3751;
    // Finding an image counts as using it. That leaves images[1] as the only old one, and its cell
    // in the lower half, at 128 / 256 = 0.5, goes to the next image.
    ASSERT_NE(m_pages.Find(&images[0], m_palette.data(), m_rect), nullptr);
    const SprImage late = Image(200, 100);
    EXPECT_EQ(m_pages.Add(&late, m_palette.data(), m_rect), first);
    EXPECT_EQ(m_rect.top, 0.5f);
    EXPECT_EQ(m_pages.Find(&images[1], m_palette.data(), m_rect), nullptr);

    // After the age at which sheets are unloaded, another image may live at the same address.
    m_clock.now += 15001;
    // An entry that is too old isn't found even before Purge removes it.
    EXPECT_EQ(m_pages.Find(&images[0], m_palette.data(), m_rect), nullptr);
    m_pages.Purge();
    EXPECT_NE(m_pages.Add(&images[0], m_palette.data(), m_rect), nullptr);
}

TEST_F(SpritePagesTest, ServiceTypeTenTrimsLargeImages) {
    g_serviceType = 10;
    const SprImage image = Image(100, 40);
    m_pages.Add(&image, m_palette.data(), m_rect);
    // The width loses 0.005 of a page, which is 1.28 pixels, while the height stays whole.
    EXPECT_FLOAT_EQ(m_rect.right, 100.0f / 256 - 0.005f);
    EXPECT_FLOAT_EQ(m_rect.bottom, 40.0f / 256);
}

}  // namespace
