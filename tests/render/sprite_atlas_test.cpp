#include "render/sprite_atlas.h"

#include <gtest/gtest.h>

#include "core/service.h"
#include "core/spr_res.h"
#include "render/texture.h"
#include "tests/support/test_clock.h"

namespace {

constexpr int kSheet = 4096;

class SpriteAtlasTest : public testing::Test {
protected:
    SpriteAtlasTest() {
        for (int i = 0; i < 256; ++i) m_palette[i] = m_otherPalette[i] = 0x8000 | i;
    }
    ~SpriteAtlasTest() override { g_serviceType = kKoreanService; }

    // Makes an image with the pixels 1, transparent, transparent, 1, 1 and so on.
    SprImage Image(int width, int height) {
        SprImage image;
        image.width = static_cast<std::uint16_t>(width);
        image.height = static_cast<std::uint16_t>(height);
        std::vector<std::uint8_t> indexes(width * height, 1);
        indexes[1] = indexes[2] = 0;
        image.data = CSprRes::EncodeRle(indexes);
        return image;
    }

    // Cells that were never used have the time 0. The clock starts close to 0, so that they seem to have been
    // used recently. The atlas must fill them nevertheless.
    TestClock m_clock{100};
    Palette m_palette{}, m_otherPalette{};
    SpriteAtlas m_pages;
    TextureRect m_rect;
};

TEST_F(SpriteAtlasTest, StoresAnImageOncePerPalette) {
    const SprImage image = Image(33, 20);
    EXPECT_EQ(m_pages.Find(&image, m_palette.data(), m_rect), nullptr);
    CTexture* sheet = m_pages.Add(&image, m_palette.data(), m_rect);
    EXPECT_EQ(sheet->GetWidth(), kSheet);
    EXPECT_EQ(m_rect.right * kSheet, 33);
    EXPECT_EQ(m_rect.bottom * kSheet, 20);
    const auto* surface = sheet->GetSurface();
    EXPECT_EQ(*surface->Row<std::uint16_t>(0, 0), 0x8001);
    EXPECT_EQ(*surface->Row<std::uint16_t>(0, 1), 0);
    EXPECT_EQ(*surface->Row<std::uint16_t>(0, 2), 0);
    EXPECT_EQ(*surface->Row<std::uint16_t>(19, 32), 0x8001);
    EXPECT_EQ(*surface->Row<std::uint16_t>(19, 33), 0);
    EXPECT_EQ(*surface->Row<std::uint16_t>(20, 0), 0);

    // The cells have 64 x 32 pixels. With the second palette, the same image gets the next cell.
    EXPECT_EQ(m_pages.Find(&image, m_otherPalette.data(), m_rect), nullptr);
    EXPECT_EQ(m_pages.Add(&image, m_otherPalette.data(), m_rect), sheet);
    EXPECT_EQ(m_rect.left * kSheet, 64);
    EXPECT_EQ(m_pages.Find(&image, m_palette.data(), m_rect), sheet);
    EXPECT_EQ(m_rect.left, 0);
}

TEST_F(SpriteAtlasTest, ImagesAreCompleteAndSeparate) {
    const SprImage first = Image(32, 8), second = Image(32, 8), large = Image(300, 20);
    m_pages.Add(&first, m_palette.data(), m_rect);
    const float end = m_rect.right;
    m_pages.Add(&second, m_palette.data(), m_rect);
    EXPECT_GT(m_rect.left, end);
    const CTexture* sheet = m_pages.Add(&large, m_palette.data(), m_rect);
    EXPECT_EQ(m_rect.right * static_cast<float>(sheet->GetWidth()), 300);
    EXPECT_EQ(*sheet->GetSurface()->Row<std::uint16_t>(19, 299), 0x8001);
    m_clock.now += 15001;
    m_pages.Purge();
    EXPECT_EQ(m_pages.Find(&large, m_palette.data(), m_rect), nullptr);
}

TEST_F(SpriteAtlasTest, CellsAreReusedOnlyAfterAWhile) {
    std::vector<SprImage> images;
    for (int i = 0; i < 3; ++i) images.push_back(Image(200, 100));  // A page has two cells of this size.
    const auto add = [&](const SprImage& image) {
        m_pages.Add(&image, m_palette.data(), m_rect);
        return std::pair(m_rect.left * kSheet, m_rect.top * kSheet);
    };
    EXPECT_EQ(add(images[0]), std::pair(0.f, 0.f));
    EXPECT_EQ(add(images[1]), std::pair(0.f, 128.f));
    EXPECT_EQ(add(images[2]), std::pair(256.f, 0.f));

    m_clock.now += 3751;
    ASSERT_NE(m_pages.Find(&images[0], m_palette.data(), m_rect), nullptr);
    const SprImage fourth = Image(200, 100), late = Image(200, 100);
    EXPECT_EQ(add(fourth), std::pair(256.f, 128.f));  // This cell was never used.
    EXPECT_EQ(add(late), std::pair(0.f, 128.f));
    EXPECT_EQ(m_pages.Find(&images[1], m_palette.data(), m_rect), nullptr);

    // A page is removed when all of its images are old.
    m_clock.now += 15000;
    ASSERT_NE(m_pages.Find(&fourth, m_palette.data(), m_rect), nullptr);
    m_clock.now += 1;
    m_pages.Purge();
    EXPECT_EQ(m_pages.Find(&late, m_palette.data(), m_rect), nullptr);
    EXPECT_NE(m_pages.Find(&images[2], m_palette.data(), m_rect), nullptr);
    m_pages.Clear();
    EXPECT_EQ(m_pages.Find(&images[2], m_palette.data(), m_rect), nullptr);
}

// When a sprite or palette is unloaded, the atlas must forget it. Another one may be loaded at the same
// address later.
TEST_F(SpriteAtlasTest, RemovesUnloadedImagesAndPalettes) {
    const SprImage images[] = {Image(8, 8), Image(8, 8), Image(8, 8)};
    for (const SprImage& image : images) m_pages.Add(&image, m_palette.data(), m_rect);
    m_pages.Add(&images[2], m_otherPalette.data(), m_rect);
    m_pages.RemoveImagesInMemoryRange(&images[0], &images[1]);
    EXPECT_EQ(m_pages.Find(&images[0], m_palette.data(), m_rect), nullptr);
    EXPECT_NE(m_pages.Find(&images[1], m_palette.data(), m_rect), nullptr);
    m_pages.RemoveImagesInMemoryRange(&m_palette, &m_palette + 1);
    EXPECT_EQ(m_pages.Find(&images[2], m_palette.data(), m_rect), nullptr);
    EXPECT_NE(m_pages.Find(&images[2], m_otherPalette.data(), m_rect), nullptr);
}

TEST_F(SpriteAtlasTest, ServiceTypeTenTrimsLargeImages) {
    g_serviceType = kEuropeanService;
    const SprImage image = Image(100, 40);
    m_pages.Add(&image, m_palette.data(), m_rect);
    EXPECT_FLOAT_EQ(m_rect.right * kSheet, 100 - 1.28f);
    EXPECT_FLOAT_EQ(m_rect.bottom * kSheet, 40);
}

}  // namespace
