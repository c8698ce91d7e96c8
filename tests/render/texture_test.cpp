/*
 * Checks textures from their pixels to the screen: how colours convert to each format, how sizes
 * fit the device, how the cache in g_texMgr keeps files, and which texel a screen pixel shows. The
 * fixture gives each test its own client folder, window and clock, but g_texMgr and
 * g_textureDetailDivisor are globals, so it puts these two back afterwards. The cache tests write
 * pictures into the folder, load them by name and compare single texels with colours computed from
 * their position. Quads drawn with DrawTexture are read from the window after DrawScene.
 */
#include "render/texture.h"

#include <gtest/gtest.h>

#include <cmath>
#include <thread>

#include "core/resource_types.h"
#include "core/texture_source.h"
#include "sample/writers/picture_writer.h"
#include "tests/support/client_folder.h"
#include "tests/support/offscreen_window.h"
#include "tests/support/test_clock.h"

namespace {

class TextureTest : public testing::Test {
protected:
    TextureTest() { RegisterResourceTypes(); }
    // This body runs before the members are destroyed, so the textures are dropped while the
    // window and the folder still exist. The divisor must return to 1, or the next test would load
    // reduced textures.
    ~TextureTest() override {
        g_texMgr.Clear();
        g_textureDetailDivisor = 1;
    }
    // Writes an image in which each pixel has another colour than its neighbours.
    void WritePicture(const std::string& name, int width, int height) {
        Picture picture{width, height, {}};
        // Only red varies, in steps of 8 from 8 to 248, and starts again after 31 pixels. Pixel 0
        // gets 0x08 and pixel 1 gets 0x10. Red is never 0 and alpha is full, so no pixel is black
        // or transparent, and a texel of 0 can't come from the picture.
        for (int i = 0; i < width * height; ++i)
            picture.pixels.push_back(0xff000000 | (i % 31 * 8 + 8) << 16);
        m_folder.Write("texture\\" + name, WriteBmp(picture));
    }

    TestClock m_clock{1000};
    TempClientFolder m_folder;
    OffscreenWindow m_screen;
};

TEST_F(TextureTest, ConvertsPixelsToEachFormat) {
    // Each row gives one source colour and the texel expected from it. For example, k4444 keeps
    // the upper four bits of each channel, so 0xf0102030 becomes 0xf123. In k1555 and kScreen,
    // alpha turns into on or off: 0x80 counts as opaque in kScreen, 0x7f doesn't. There, colours
    // close to magenta such as 0xfff907fe vanish too.
    constexpr struct {
        int format;
        bool colorKey;
        std::uint32_t argb, texel;
    } kCases[] = {
        {CTexture::k1555, false, 0xffff00ff, 0},         {CTexture::k1555, false, 0xff000000, 0x8000},
        {CTexture::k1555, true, 0xff000000, 0},          {CTexture::k1555, false, 0x7fffffff, 0x7fff},
        {CTexture::k4444, false, 0x40ff00ff, 0},         {CTexture::k4444, false, 0xf0102030, 0xf123},
        {CTexture::k4444, true, 0xf0000000, 0},          {CTexture::k565, false, 0xffff00ff, 0xf81f},
        {CTexture::k565, true, 0xffff00ff, 0},  // This format has no transparent colour.
        {CTexture::k8888, true, 0x12ff00ff, 0x12ff00ff}, {CTexture::kScreen, false, 0x80123456, 0xff123456},
        {CTexture::kScreen, false, 0xfff907fe, 0},       {CTexture::kScreen, false, 0xff070000, 0xff070000},
        {CTexture::kScreen, true, 0xff070000, 0},        {CTexture::kScreen, false, 0x7fffffff, 0},
    };
    for (const auto& test : kCases) {
        CTexture texture(1, 1, test.format);
        texture.Update(0, 0, 1, 1, &test.argb, test.colorKey);
        const auto* surface = texture.GetSurface();
        // The texel must be read at the width of the surface. Reading a 16-bit format as 32 bits
        // would mix in bytes that lie behind the only texel.
        const bool isWide = surface->Format() == platform::TexelFormat::A8R8G8B8;
        const std::uint32_t texel =
            isWide ? *surface->Row<std::uint32_t>(0) : *surface->Row<std::uint16_t>(0);
        EXPECT_EQ(texel, test.texel) << "format " << test.format << ", " << std::hex << test.argb;
    }
    CTexture unknown(4, 4, 3);
    EXPECT_EQ(unknown.GetSurface(), nullptr);
    EXPECT_EQ(TempClientFolder::Errors(),
              std::vector<std::string>{"Create Texture::Unsupported pixelformat"});
    // No expectation follows, because it is enough that Update returns although there is no
    // surface to write to.
    const std::uint32_t pixel = 0;
    unknown.Update(0, 0, 1, 1, &pixel);
}

TEST_F(TextureTest, SizesAreAdjustedToTheDevice) {
    g_3dDevice.SetTextureLimits(256, 8);
    // Sizes rise to the next power of two, up to the limit: 20 becomes 32, while 300 would need
    // 512 and is cut to 256.
    int width = 300, height = 20;
    g_3dDevice.AdjustTextureSize(width, height);
    EXPECT_EQ(width, 256);
    EXPECT_EQ(height, 32);

    CTexture texture(100, 60, CTexture::k1555);
    EXPECT_EQ(texture.GetWidth(), 128);
    EXPECT_EQ(texture.GetHeight(), 64);
    // The picture covers only 100 of 128 columns and 60 of 64 rows, so the filled part ends at u =
    // 0.78125 and v = 0.9375.
    EXPECT_EQ(texture.GetFilledPart().u, 100 / 128.0f);
    EXPECT_EQ(texture.GetFilledPart().v, 60 / 64.0f);

    // With half the detail, only every second pixel of every second row is used.
    std::vector<std::uint32_t> pixels(512 * 512);
    // Each pixel holds its own index as its colour, so a texel tells which source pixel it came
    // from. The largest index, 262143, stays clear of the alpha byte.
    for (int i = 0; i < 512 * 512; ++i) pixels[i] = 0xff000000 | i;
    g_textureDetailDivisor = 2;
    const auto large = g_texMgr.CreateTextureFromBits(512, 512, pixels.data(), CTexture::k8888);
    EXPECT_EQ(large->GetWidth(), 256);
    EXPECT_EQ(large->GetFilledPart().u, 1);
    // Texel (3, 2) comes from source pixel (6, 4), whose index is 4 * 512 + 6 = 2054.
    EXPECT_EQ(large->GetSurface()->GetColor(3, 2), 0xff000000 | (4 * 512 + 6));

    const auto wallpaper = g_3dDevice.CreateWallpaperSurface(300, 8);
    // The wallpaper is too large for a texture, so it gets the size of the screen.
    EXPECT_EQ(wallpaper->GetWidth(), 64);
    wallpaper->Update(0, 0, 512, 512, pixels.data());
    wallpaper->DrawSurface(0, 0, 64, 64);
    // The 512 pixels shrink to 64, a step of 8, so screen pixel (1, 2) shows source pixel (8, 16).
    EXPECT_EQ(m_screen.Pixel(1, 2), static_cast<std::uint32_t>(16 * 512 + 8));
}

TEST_F(TextureTest, FilesAreLoadedOnceAndKeptWhileUsed) {
    WritePicture("a.bmp", 4, 4);
    CTexture* texture = g_texMgr.GetTexture("a.bmp");
    EXPECT_EQ(texture->GetSurface()->GetColor(1, 0), 0xff100000 | 0x10 << 16);
    EXPECT_EQ(g_texMgr.GetTexture("a.bmp"), texture);
    // The cache tells upper from lower case, so this name gets an entry of its own.
    CTexture* capital = g_texMgr.GetTexture("A.bmp");
    EXPECT_NE(capital, texture);

    // Black is transparent only for callers that ask for it, even if another caller has already loaded the
    // texture.
    m_folder.Write("texture\\black.bmp", WriteBmp({1, 1, {0xff000000}}));
    CTexture* keyed = g_texMgr.GetTexture("black.bmp", true);
    EXPECT_EQ(keyed->GetSurface()->GetColor(0, 0), 0u);
    EXPECT_EQ(g_texMgr.GetTexture("black.bmp")->GetSurface()->GetColor(0, 0), 0xff000000u);
    EXPECT_EQ(g_texMgr.GetTexture("black.bmp", true), keyed);

    // A missing file gives a texture of one transparent texel, never null. It is cached as well,
    // so the second request returns the same pointer.
    CTexture* missing = g_texMgr.GetTexture("missing.bmp");
    EXPECT_EQ(g_texMgr.GetTexture("missing.bmp"), missing);
    EXPECT_EQ(missing->GetWidth(), 1);
    EXPECT_EQ(missing->GetSurface()->GetColor(0, 0), 0u);

    // The added reference is given back at once, and the texture must still be found under its
    // name.
    capital->AddRef();
    g_texMgr.ReleaseTexture(capital);
    g_texMgr.ReleaseTexture(&g_dummyTexture);
    EXPECT_EQ(g_texMgr.GetTexture("A.bmp"), capital);
    m_clock.now += 15001;
    EXPECT_EQ(g_texMgr.GetTexture("a.bmp"), texture);
    g_texMgr.Purge();
    EXPECT_EQ(g_texMgr.GetTexture("a.bmp"), texture);
    EXPECT_EQ(g_texMgr.GetTexture("A.bmp"), capital);
    // After the purge, the client searches for the missing file again, but doesn't report it again.
    const std::size_t errors = TempClientFolder::Errors().size();
    EXPECT_EQ(g_texMgr.GetTexture("missing.bmp")->GetWidth(), 1);
    EXPECT_EQ(TempClientFolder::Errors().size(), errors);
}

TEST_F(TextureTest, DetailChangeReloadsCachedTextures) {
    // With a divisor of 4, 129 columns need 33, which rounds up to 64, and 258 need 65, which
    // rounds up to 128. The widths 7 and 2 aren't reduced, although the height of 32 still is.
    constexpr struct {
        int picture, high, low;
    } kWidths[] = {{64, 64, 16}, {129, 256, 64}, {130, 256, 64}, {258, 512, 128}, {7, 8, 8}, {2, 2, 2}};
    for (const auto& width : kWidths) {
        SCOPED_TRACE(width.picture);
        g_textureDetailDivisor = 1;
        const std::string name = std::to_string(width.picture) + ".bmp";
        WritePicture(name, width.picture, 32);
        CTexture* texture = g_texMgr.GetTexture(name.c_str());
        EXPECT_EQ(texture->GetWidth(), width.high);
        const FilledPart filled = texture->GetFilledPart();
        // Row 4 is remembered because it becomes row 1 when only every fourth row is used.
        const std::uint32_t first = texture->GetSurface()->GetColor(0, 4);
        g_textureDetailDivisor = 4;
        // The reload changes the textures in place, so the pointer from before stays valid.
        g_texMgr.ReloadAll();
        EXPECT_EQ(texture->GetWidth(), width.low);
        EXPECT_EQ(texture->GetSurface()->GetColor(0, 1), first);
        // With less detail, the image must still fill the same part of the texture, up to the edge of this
        // part.
        EXPECT_EQ(texture->GetFilledPart().u, filled.u);
        // The last column that the picture touches, even partly. For 129 this is 129 / 256 * 64 =
        // 32.25, rounded up to 33 columns, so column 32.
        const int last = static_cast<int>(std::ceil(filled.u * static_cast<float>(width.low))) - 1;
        EXPECT_NE(texture->GetSurface()->GetColor(last, 0), 0u);
        // Texture filters also read pixels beyond the edge, so these have the same colour.
        EXPECT_EQ(texture->GetSurface()->GetColor(width.low - 1, 0),
                  texture->GetSurface()->GetColor(last, 0));
    }
    // The divisor is still 4 from the loop above, so a width of 64 shows that textures in these
    // folders aren't reduced.
    for (const char* name : {"유저인터페이스\\map.bmp", "effect\\sign.bmp"}) {
        WritePicture(name, 64, 32);
        EXPECT_EQ(g_texMgr.GetTexture(name)->GetWidth(), 64) << name << " keeps its full size";
    }
}

TEST_F(TextureTest, TheLoadingThreadSharesTheCache) {
    for (int i = 0; i < 20; ++i) WritePicture(std::to_string(i) + ".bmp", 8, 8);
    const auto load = [](std::vector<CTexture*>& held) {
        for (int i = 0; i < 20; ++i)
            held.push_back(GetTextureSource().Acquire((std::to_string(i) + ".bmp").c_str(), false));
    };
    // Each thread fills its own list, so the cache is all they share. Equal lists mean that both
    // got the same texture for each name, even when they asked at the same time.
    std::vector<CTexture*> here, there;
    std::thread loader(load, std::ref(there));
    load(here);
    loader.join();
    EXPECT_EQ(here, there);
    here[3]->DrawTexture(0, 0, 8, 8);
    g_renderer->DrawScene();
    EXPECT_EQ(m_screen.Pixel(2, 0), here[3]->GetSurface()->GetColor(2, 0) & 0xffffff);
    // When the loading thread releases a texture, the main thread may still be drawing it. So only a purge
    // deletes it.
    std::thread([&] {
        // Both lists hold this texture, so these two calls give back both references.
        GetTextureSource().Release(here[3]);
        GetTextureSource().ReleaseAndDelete(here[3]);
    }).join();
    EXPECT_EQ(g_texMgr.GetTexture("3.bmp"), here[3]);
}

TEST_F(TextureTest, QuadsShowOneTexelPerPixel) {
    EXPECT_NEAR(g_texelOffsetU, 0.5f, 0.01);
    EXPECT_NEAR(g_texelOffsetV, 0.5f, 0.01);
    std::vector<std::uint32_t> pixels(20 * 10);
    // Each of the 200 pixels gets another colour, and 199 * 0x010203 still fits below the alpha
    // byte.
    for (int i = 0; i < 200; ++i) pixels[i] = 0xff000000 | i * 0x010203;
    const auto texture = g_texMgr.CreateTextureFromBits(20, 10, pixels.data(), CTexture::k8888);
    texture->DrawTexture(5, 7, 20, 10);
    texture->DrawTextureUsed(30, 30, 20, 10);
    g_renderer->DrawScene();
    const auto picture = m_screen.ReadPixels();
    for (int i = 0; i < 200; ++i) {
        // The window is 64 pixels wide. Pixel 45 lies in row 2, column 5 of the picture, so it is
        // read at (7 + 2) * 64 + 5 + 5 = 586.
        ASSERT_EQ(picture[(7 + i / 20) * 64 + 5 + i % 20], pixels[i] & 0xffffff) << i;
        ASSERT_EQ(picture[(30 + i / 20) * 64 + 30 + i % 20], pixels[i] & 0xffffff) << i;
    }

    CTexture copy(4, 4, CTexture::k4444);
    EXPECT_TRUE(copy.CopyFrom(*texture, {0, 0, 2, 2}, {0, 0, 4, 4}));
    // Doubling the size takes texel (3, 3) from source pixel (1, 1), number 21, with the colour
    // 0x152a3f. k4444 keeps the digits 1, 2 and 3, which read back as 0x11, 0x22 and 0x33.
    EXPECT_EQ(copy.GetSurface()->GetColor(3, 3), 0xff112233u);
    // The target reaches beyond the 4 by 4 texture, so the copy must be refused.
    EXPECT_FALSE(copy.CopyFrom(*texture, {0, 0, 2, 2}, {2, 2, 6, 6}));
}

}  // namespace
