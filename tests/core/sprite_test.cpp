/*
 * Tests the loaders for sprite sheets, palettes, actions and layer orders, mostly by writing a
 * sample file into a temporary folder and reading it back. Some tests load an object directly,
 * others go through the global manager, which the fixture sets up and clears. Actions need the
 * manager, because older versions take image sizes from the sheet with the same name. True-colour
 * images become textures, and for these a recorder takes the place of the global texture source as
 * long as it exists.
 */
#include <gtest/gtest.h>

#include "core/imf_res.h"
#include "core/palette_res.h"
#include "core/res_mgr.h"
#include "core/resource_types.h"
#include "core/spr_res.h"
#include "sample/writers/sprite_writer.h"
#include "tests/support/client_folder.h"

namespace {

using Indexes = std::vector<std::uint8_t>;

// Records the textures that are created for true-colour images.
class SpriteTextureRecorder : public NoTextures {
public:
    // The source is global, so a recorder must be declared before the sheets that use it. They are
    // then destroyed first and can still delete their textures through it.
    SpriteTextureRecorder() { SetTextureSource(this); }
    ~SpriteTextureRecorder() override { SetTextureSource(nullptr); }

    CTexture* CreateSpriteTexture(int width, int height, const PictureView& picture) override {
        size = {width, height};
        pixels.assign(picture.pixels, picture.pixels + picture.width * picture.height);
        // A pointer that isn't null is enough here. It is no real texture and must not be
        // dereferenced, only handed back to `Delete`.
        return reinterpret_cast<CTexture*>(this);
    }
    void Delete(CTexture*) override { ++deleted; }

    std::pair<int, int> size;
    std::vector<std::uint32_t> pixels;
    int deleted = 0;
};

class SpriteTest : public testing::Test {
protected:
    SpriteTest() { RegisterResourceTypes(); }
    // The manager outlives the test. Without this, the next test could get an old a.act from the
    // cache instead of the file it has just written.
    ~SpriteTest() override { GetResMgr()->Clear(); }

    TempClientFolder folder;
};

TEST_F(SpriteTest, SheetsOfEveryVersionGiveTheSameImages) {
    const Indexes pixels = {5, 0, 0, 0, 7, 1, 2, 3, 4, 0};
    for (const int version : {0x100, 0x101, 0x200, 0x201}) {
        SCOPED_TRACE(version);
        SpriteSheet sheet{.images = {{5, 2, pixels}}, .version = version};
        // Magenta becomes the transparent colour. The slightly different 0xfd00ff becomes an
        // ordinary 16-bit colour with five bits per channel: 0x8000 for alpha, 31 << 10 and 31 add
        // up to 0xfc1f. Version 0x100 brings no palette, so its entries are 0.
        sheet.colors[1] = 0xff00ff;
        sheet.colors[2] = 0xfd00ff;
        folder.Write("a.spr", WriteSpriteSheet(sheet));
        CSprRes res;
        ASSERT_TRUE(res.Load("a.spr"));
        const SprImage* image = res.GetImage(kPaletteImage, 0);
        ASSERT_NE(image, nullptr);
        EXPECT_EQ(CSprRes::DecodeRle(image->data, image->width, image->height), pixels);
        EXPECT_EQ(res.GetImage(kPaletteImage, 1), nullptr);
        EXPECT_EQ(res.GetImage(kTrueColorImage, 0), nullptr);
        EXPECT_EQ(res.GetPalette()[1], version == 0x100 ? 0 : kTransparentColor);
        EXPECT_EQ(res.GetPalette()[2], version == 0x100 ? 0 : 0xfc1f);
    }
}

TEST_F(SpriteTest, RunsOfTransparentPixels) {
    // A run is a 0 and a count in one byte, so it covers at most 255 pixels: 300 = 255 + 45. Other
    // indexes stand for themselves.
    EXPECT_EQ(CSprRes::EncodeRle(Indexes(300, 0)), (Indexes{0, 255, 0, 45}));
    EXPECT_EQ(CSprRes::EncodeRle({9, 0, 0}), (Indexes{9, 0, 2}));
    EXPECT_EQ(CSprRes::DecodeRle({5, 0, 3, 7}, 5, 1), (Indexes{5, 0, 0, 0, 7}));
    EXPECT_EQ(CSprRes::DecodeRle({5, 0, 0, 7}, 3, 1), (Indexes{5, 0, 7}));  // A count of 0 means one pixel.
}

TEST_F(SpriteTest, TruncatedImageIsCompleted) {
    // The image should have 20 x 30 pixels, but the file ends after two pixels. The second one begins a run
    // of transparent pixels, and the length of the run is missing.
    std::string bytes("SP\x01\x02\x01\0\0\0\x14\0\x1e\0\x02\0\x05\0", 16);
    // The palette at the end of the file: 256 colours of 4 bytes.
    bytes.resize(bytes.size() + 1024);
    folder.Write("a.spr", bytes);
    CSprRes res;
    ASSERT_TRUE(res.Load("a.spr"));
    // The 0 without a length gets the count 1. That makes 2 of 600 pixels, and the other 598
    // follow as runs of 255 + 255 + 88.
    EXPECT_EQ(res.GetImage(kPaletteImage, 0)->data, (Indexes{5, 0, 1, 0, 255, 0, 255, 0, 88}));
}

// Each image claims 6 million pixels and holds none. A small file with many of them could fill the memory.
TEST_F(SpriteTest, OnlySomePixelsOfASheetMayBeMissing) {
    const SpriteSheet::Image empty{30000, 200, {}};
    folder.Write("a.spr", WriteSpriteSheet({.images = {empty}}));
    EXPECT_TRUE(CSprRes().Load("a.spr"));
    // The missing pixels of all images are added up: 6 million are accepted, 12 million are not.
    folder.Write("a.spr", WriteSpriteSheet({.images = {empty, empty}}));
    EXPECT_FALSE(CSprRes().Load("a.spr"));
}

TEST_F(SpriteTest, HalfSizeImages) {
    g_halfSprWidth = true;
    SpriteSheet sheet{.images = {{5, 2, {1, 2, 3, 4, 5, 6, 0, 8, 9, 0}}}};
    sheet.trueColorImages = {{4, 1, {1, 2, 3, 4}}};
    folder.Write("a.spr", WriteSpriteSheet(sheet));
    SpriteTextureRecorder textures;
    CSprRes res;
    // The result is only stored here, because a failed ASSERT leaves the function at once. The
    // global switch has to be reset first, or it would affect the tests that follow.
    const bool isLoaded = res.Load("a.spr");
    g_halfSprWidth = false;
    ASSERT_TRUE(isLoaded);
    const SprImage* image = res.GetImage(kPaletteImage, 0);
    // Each row keeps its columns 0 and 2, so 1 2 3 4 5 becomes 1 3. The width is 5 / 2 = 2, and
    // the odd last column is dropped. The height stays, and the image is still drawn 4 pixels
    // wide.
    EXPECT_EQ(CSprRes::DecodeRle(image->data, image->width, image->height), (Indexes{1, 3, 6, 8}));
    EXPECT_EQ(image->DrawnWidth(), 4);
    EXPECT_EQ(image->DrawnHeight(), 2);
    // The texture has half the width of the image. Nevertheless, it gets all pixels of the image, and scales
    // them down itself.
    EXPECT_EQ(textures.size, std::pair(2, 1));
    EXPECT_EQ(textures.pixels.size(), 4u);
    res.Reset();
}

TEST_F(SpriteTest, TrueColorImagesKeepTheirAlpha) {
    // Even the white that is fully transparent must arrive unchanged, so alpha isn't multiplied
    // into the colours.
    const std::vector<std::uint32_t> pixels = {0x80302010, 0xff000000, 0x00ffffff, 0x12345678};
    folder.Write("a.spr", WriteSpriteSheet({.trueColorImages = {{2, 2, pixels}}}));
    SpriteTextureRecorder textures;
    {
        // The block ends the life of the sheet before that of the recorder, so the deletion can be
        // counted.
        CSprRes res;
        ASSERT_TRUE(res.Load("a.spr"));
        EXPECT_NE(res.GetImage(kTrueColorImage, 0)->texture, nullptr);
        EXPECT_EQ(textures.pixels, pixels);
    }
    EXPECT_EQ(textures.deleted, 1);
}

TEST_F(SpriteTest, BadSheetsAndPalettesAreReported) {
    using Texts = std::vector<std::string>;
    CSprRes sheet;
    EXPECT_FALSE(sheet.Load("no.spr"));
    folder.Write("a.spr", "SQ\x01\x01");
    EXPECT_FALSE(sheet.Load("a.spr"));
    folder.Write("b.spr", WriteSpriteSheet({.version = 0x202}));
    EXPECT_FALSE(sheet.Load("b.spr"));
    // One byte less than the 256 * 4 bytes of a palette.
    folder.Write("a.pal", std::string(1023, '\1'));
    EXPECT_FALSE(CPaletteRes().Load("a.pal"));
    EXPECT_FALSE(CPaletteRes().Load("no.pal"));
    // The first two texts belong to a.spr, the third to b.spr. Missing files and the short palette
    // fail without a report.
    EXPECT_EQ(TempClientFolder::Errors(),
              (Texts{"Illegal File Format", "a.spr", "Unsupported Version. Content may be corrupted"}));
}

TEST_F(SpriteTest, ClipPositionsBecomeTheirCorners) {
    const std::vector<ActionClip> clips = {
        {.x = 10, .y = 3, .image = 0, .width = 7, .height = 7, .scaleX = 2, .scaleY = 2},
        {.x = 10, .y = 3, .image = -1, .width = 7, .height = 7},
        {.x = 10, .y = 3, .image = 0, .width = 7, .height = 7, .scaleX = 0, .scaleY = 1},
    };
    folder.Write("sprite\\a.act", WriteActions({.actions = {{{.clips = clips}}}}));
    const auto* res = GetResMgr()->Get<CActRes>("a.act");
    ASSERT_NE(res, nullptr);
    const CMotion& motion = res->GetMotion(0, 0);
    const auto place = [&](int i) { return std::pair(motion.GetClip(i).x, motion.GetClip(i).y); };
    // A file stores the centre of a clip, and loading turns it into the corner, in units of the
    // scaled image: (10 - 7 * 2 / 2) / 2 = 1.5 becomes 1, and (3 - 7) / 2 = -2. A clip without an
    // image keeps its position. So does an axis with scale 0, which can't be divided by; on the
    // other axis, 3 - 3.5 = -0.5 becomes -1.
    EXPECT_EQ(place(0), std::pair(1, -2));
    EXPECT_EQ(place(1), std::pair(10, 3));
    EXPECT_EQ(place(2), std::pair(10, -1));
}

TEST_F(SpriteTest, OlderActionsTakeTheImageSizeFromTheSheet) {
    folder.Write("sprite\\a.spr", WriteSpriteSheet({.images = {{4, 2, Indexes(8, 1)}}}));
    const ActionClip clip{.x = 10, .y = 10, .color = 0x40102030, .scaleX = 2, .scaleY = 3, .angle = 90};
    for (const int version : {0x100, 0x200, 0x203, 0x204}) {
        SCOPED_TRACE(version);
        const ActionMotion motion{.clips = {clip, clip}, .event = 0, .attachPoints = {{1, 2, 3}}};
        folder.Write("sprite\\a.act", WriteActions({{{motion}}, {"atk"}, {7}, version}));
        const auto* res = GetResMgr()->Get<CActRes>("a.act");
        ASSERT_NE(res, nullptr);
        const CMotion& read = res->GetMotion(0, 0);
        EXPECT_EQ(read.clipCount, 2);
        // The second clip is right only if the first one took exactly as many bytes as its version
        // has.
        const CSprClip& second = read.GetClip(1);
        const bool isOld = version < 0x200;
        // Version 0x100 has no scale. 0x200 and 0x203 have one factor for both axes, so the height
        // takes the 2 of `scaleX`. 0x204 has a factor for each.
        const float scaleY = isOld ? 1.0f : version < 0x204 ? 2.0f : 3.0f;
        // The sheet says 4 x 2 pixels, so x is (10 - 4 * 2 / 2) / 2 = 3. With a scale of 2, y is
        // (10 - 2) / 2 = 4, and with 3 it is 7 / 3, cut to 2.
        EXPECT_EQ(second.x, isOld ? 10 : 3);
        EXPECT_EQ(second.y, isOld ? 10 : static_cast<int>((10 - scaleY) / scaleY));
        EXPECT_EQ(second.scaleY, scaleY);
        // The highest byte of the colour 0x40102030. A version without colours gives opaque clips.
        EXPECT_EQ(second.alpha, isOld ? 255 : 0x40);
        EXPECT_EQ(read.eventId, version > 0x200 ? 0 : -1);
        EXPECT_EQ(read.attachPoints.size(), version < 0x203 ? 0u : 1u);
        EXPECT_STREQ(res->GetEventName(read.eventId), version > 0x200 ? "atk" : "");
        // 4 is the delay used when the file has none.
        EXPECT_EQ(res->GetDelay(0), version < 0x202 ? 4 : 7);
        // The next round writes the same name again and would otherwise get the cached actions of
        // this version. `res` and `read` must not be used after this.
        GetResMgr()->Clear();
    }
}

TEST_F(SpriteTest, AMissingSheetIsReportedOnce) {
    const std::vector<ActionClip> clips(5);
    // In this version each of the five clips needs its size from the sheet, and the sheet doesn't
    // exist.
    folder.Write("sprite\\a.act", WriteActions({.actions = {{{.clips = clips}}}, .version = 0x204}));
    EXPECT_NE(GetResMgr()->Get("a.act"), nullptr);
    EXPECT_EQ(TempClientFolder::Errors().size(), 1u);
}

TEST_F(SpriteTest, InvalidIndexesReturnDefaults) {
    folder.Write("a.act", WriteActions({.actions = {{}, {{.clips = std::vector<ActionClip>(1500)}}}}));
    CActRes res;
    ASSERT_TRUE(res.Load("a.act"));
    // An action without motions still counts one, which is empty.
    EXPECT_EQ(res.GetMotionCount(0), 1);
    EXPECT_EQ(res.GetMotion(0, 0).clipCount, 0);
    // There are two actions, so -1 and 2 are both out of range and share one default object.
    EXPECT_EQ(&res.GetAction(-1), &res.GetAction(2));
    EXPECT_EQ(res.GetDelay(2), 4);
    EXPECT_STREQ(res.GetEventName(-1), "");
    EXPECT_EQ(res.GetMotion(1, 0).clipCount, 1500);
    // `clipCount` keeps the number from the file, but a high index below it can still give the
    // shared empty clip. So the count doesn't prove that a clip is there.
    EXPECT_EQ(&res.GetMotion(1, 0).GetClip(1200), &g_emptySprClip);
    EXPECT_NE(&res.GetMotion(1, 0).GetClip(999), &g_emptySprClip);
}

TEST_F(SpriteTest, LayerOrder) {
    // The nesting is layer, action, frame, and each frame has a priority and an offset. Layer 0
    // has priority 1 and layer 1 has priority 0, so a lookup by priority gives them in reverse.
    folder.Write("a.imf", WriteLayerOrder({{{{1, 10, 11}}}, {{{0, 20, 21}, {7, 0, 0}}}}));
    CImfRes res;
    ASSERT_TRUE(res.Load("a.imf"));
    EXPECT_EQ(res.GetLayerByPriority(0, 0, 0), 1);
    EXPECT_EQ(res.GetLayerByPriority(1, 0, 0), 0);
    EXPECT_EQ(res.GetLayerByPriority(0, 0, 1), -1);  // Layer 0 has no frame 1.
    EXPECT_EQ(res.GetLayerByPriority(15, 0, 0), -1);
    EXPECT_EQ(res.GetClipOffset(1, 0, 0).y, 21);
    EXPECT_EQ(res.GetPriority(1, 0, 2), 0);

    // With this number the file is refused. With the default of the writer, even a file without
    // layers is accepted.
    folder.Write("a.imf", WriteLayerOrder({}, 1.0f));
    EXPECT_FALSE(res.Load("a.imf"));
    folder.Write("a.imf", WriteLayerOrder({}));
    EXPECT_TRUE(res.Load("a.imf"));
}

}  // namespace
