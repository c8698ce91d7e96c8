#include "render/renderer.h"

#include <gtest/gtest.h>

#include "render/static_mesh.h"
#include "render/texture.h"
#include "tests/support/offscreen_window.h"

namespace {

constexpr int kBlended = kRenderBlended, kAdditive = kRenderBlended | kRenderAdditive;
constexpr int kOwnBlend = kRenderBlended | kRenderOwnBlend;

struct QuadPosition {
    int x;
    float z = 0.5f;
    float rhw = 0.01f;
};

RenderPrim* SetQuad(RenderPrim* record, QuadPosition spot, std::uint32_t color) {
    for (int i = 0; i < 4; ++i) {
        auto& vertex = record->vertices[i];
        vertex.x = static_cast<float>(spot.x + i % 2 * 4);
        vertex.y = static_cast<float>(i / 2 * 4);
        vertex.z = spot.z;
        vertex.rhw = spot.rhw;
        vertex.diffuse = color;
        vertex.specular = 0xff000000;
        vertex.u = vertex.v = 0.5f;
    }
    return record;
}

void AddQuad(QuadPosition spot, std::uint32_t color, int flags, CTexture* texture = nullptr) {
    RenderPrim* quad = SetQuad(g_renderer->AllocRP(), spot, color);
    quad->texture = texture;
    quad->sourceBlend = platform::Blend::One;
    quad->targetBlend = platform::Blend::Zero;
    g_renderer->AddRP(quad, flags);
}

// Adds ground in the lower half of the screen.
void AddGround(StaticMesh& ground, CTexture* lightmap) {
    constexpr MeshVertex kCorners[] = {{{-100, 1, 100}}, {{-100, 100, 100}}, {{100, 1, 100}}};
    ground.AddTriangle(&g_dummyTexture, kCorners[0], kCorners[1], kCorners[2]);
    ground.RenderGround({}, {1, 1, 1}, lightmap);
}

std::unique_ptr<CTexture> MakeFilledTexture(std::uint32_t argb) {
    return g_texMgr.CreateTextureFromBits(1, 1, &argb, CTexture::k8888);
}

class RendererTest : public testing::Test {
protected:
    ~RendererTest() override {
        g_lightmapOption = true;
        g_deletePendingEffects = nullptr;
    }
    OffscreenWindow m_screen;
};

// The background is 0x404040.
TEST_F(RendererTest, EachListBlendsInItsWay) {
    g_lightmapOption = false;
    constexpr struct {
        int flags;
        std::uint32_t color, result;
    } kCases[] = {
        {kRenderOpaque, 0xcf102030, 0x102030},
        {kRenderOpaque, 0xce102030, 0x404040},  // Too translucent for the opaque list, so it isn't drawn.
        {kBlended, 0x80ff0000, 0xa02020},
        {kBlended, 0x00ff0000, 0x404040},
        {kBlended | kRenderWriteDepth, 0x80ff0000, 0xa02020},
        {kBlended | kRenderOverlay, 0x80ff0000, 0xa02020},
        {kBlended | kRenderGround, 0x80ff0000, 0xa02020},
        {kAdditive, 0x80200010, 0x504048},
        {kAdditive, 0x00200010, 0x404040},
        {kAdditive | kRenderWriteDepth, 0x80200010, 0x504048},
        {kAdditive | kRenderOverlay, 0x80200010, 0x504048},
        // With `kRenderOwnBlend`, the blend factors of the quad are used. `AddQuad` sets them to one and
        // zero.
        {kOwnBlend | kRenderAdditive | kRenderWriteDepth, 0x80200010, 0x200010},
    };
    g_3dDevice.Clear(0xff404040);
    int x = 0;
    for (const auto& test : kCases) AddQuad({x++ * 4}, test.color, test.flags);
    ASSERT_TRUE(g_renderer->DrawScene());
    const auto picture = m_screen.ReadPixels();
    x = 0;
    for (const auto& test : kCases) {
        const std::uint32_t seen = picture[x++ * 4 + 1];
        EXPECT_TRUE(AreColorsSimilar(seen, test.result, 1)) << "case " << x << ": " << std::hex << seen;
    }
}

// At each position of the frame, two successive passes are queued in the wrong order. The renderer must draw
// them in the right order.
TEST_F(RendererTest, PassesFollowTheirOrder) {
    g_lightmapOption = false;
    constexpr struct {
        int flags;
        bool adds;
    } kPasses[] = {{kRenderOpaque, false},
                   {kBlended | kRenderGround, false},
                   {kBlended | kRenderWriteDepth, false},
                   {kAdditive | kRenderWriteDepth, true},
                   {kBlended, false},
                   {kAdditive, true},
                   {kOwnBlend, false},
                   {kAdditive | kRenderOverlay, true},
                   {kBlended | kRenderOverlay, false}};
    const int pairs = static_cast<int>(std::size(kPasses)) - 1;
    for (int i = 0; i < pairs; ++i) {
        AddQuad({i * 4}, 0xff008000, kPasses[i + 1].flags);
        AddQuad({i * 4}, 0xff800000, kPasses[i].flags);
    }
    g_renderer->DrawScene();
    const auto picture = m_screen.ReadPixels();
    for (int i = 0; i < pairs; ++i)
        EXPECT_EQ(picture[i * 4 + 1], kPasses[i + 1].adds ? 0x808000u : 0x008000u) << "after pass " << i;
}

TEST_F(RendererTest, WaterIsDrawnBetweenNearAndFarBodies) {
    constexpr int kBody = kBlended | kRenderWriteDepth;
    constexpr struct {
        float depth;
        std::uint32_t body, result;
    } kCases[] = {{0.9f, 0xffff0000, 0x7f0080}, {0.1f, 0xffff0000, 0xff0000}, {0.1f, 0x80ff0000, 0x800040}};
    g_3dDevice.Clear(0xff000000);
    int x = 0;
    for (const auto& test : kCases) {
        AddQuad({x}, 0x800000ff, kRenderWater);
        AddQuad({x, test.depth}, test.body, kBody);
        x += 4;
    }
    g_renderer->DrawScene();
    const auto picture = m_screen.ReadPixels();
    x = 1;
    for (const auto& test : kCases) {
        EXPECT_TRUE(AreColorsSimilar(picture[x], test.result))
            << std::hex << picture[x] << " for " << test.result;
        x += 4;
    }
}

// If the frame also contains water, lights or translucent surfaces, the bodies may need a second pass. That
// must not change the result.
TEST_F(RendererTest, GroundShadowsDontCoverSolidBodies) {
    constexpr int kBody = kBlended | kRenderWriteDepth;
    const auto rim = MakeFilledTexture(0x40ffffff);
    for (const int other : {0, int{kRenderWater}, kBlended, kAdditive, kOwnBlend}) {
        g_3dDevice.Clear(0xff00ff00);
        if (other != 0) AddQuad({40}, 0xffffffff, other);
        AddQuad({0, 0.4f}, 0xff0000ff, kBody, rim.get());
        AddQuad({4, 0.4f}, 0x800000ff, kBody);
        AddQuad({8, 0.4f}, 0xff0000ff, kBody);
        for (const int x : {0, 4, 8}) AddQuad({x}, 0xffff0000, kBlended | kRenderGround);
        g_renderer->DrawScene();
        const auto picture = m_screen.ReadPixels();
        EXPECT_TRUE(AreColorsSimilar(picture[1], 0xbf0040)) << other << std::hex << ' ' << picture[1];
        EXPECT_TRUE(AreColorsSimilar(picture[5], 0x7f0080)) << other << std::hex << ' ' << picture[5];
        EXPECT_EQ(picture[9], 0x0000ffu) << other;
    }
}

TEST_F(RendererTest, SortsByDistanceAndTestsDepth) {
    // The near quad is queued first, but the far one must be drawn first.
    AddQuad({0, 0.5f, 0.02f}, 0xff0000ff, kBlended);
    AddQuad({0, 0.5f, 0.01f}, 0xffff0000, kBlended);
    // At the same distance, the order of the queue counts.
    AddQuad({4}, 0xffff0000, kBlended);
    AddQuad({4}, 0xff0000ff, kBlended);
    // Overlays are not sorted, and nothing hides them.
    AddQuad({8, 0.1f}, 0xffffffff, kRenderOpaque);
    AddQuad({8, 0.9f, 0.02f}, 0xffff0000, kBlended | kRenderOverlay);
    AddQuad({8, 0.9f, 0.01f}, 0xff0000ff, kBlended | kRenderOverlay);
    // A quad hides what is drawn later behind it only if it has the flag `kRenderWriteDepth`.
    AddQuad({12, 0.4f}, 0xff0000ff, kBlended | kRenderWriteDepth);
    AddQuad({12, 0.6f}, 0xffff0000, kAdditive);
    AddQuad({16, 0.4f}, 0xff0000ff, kBlended);
    AddQuad({16, 0.6f}, 0xffff0000, kAdditive);
    // The translucent edges of an image hide nothing, but a body that is translucent as a whole does.
    const auto rim = MakeFilledTexture(0x40ffffff);
    AddQuad({20, 0.4f}, 0xff0000ff, kBlended | kRenderWriteDepth, rim.get());
    AddQuad({20, 0.6f}, 0xffff0000, kAdditive);
    AddQuad({24, 0.4f}, 0x800000ff, kBlended | kRenderWriteDepth);
    AddQuad({24, 0.6f}, 0xffff0000, kAdditive);
    g_renderer->DrawScene();
    const auto picture = m_screen.ReadPixels();
    EXPECT_EQ(picture[1], 0x0000ffu);
    EXPECT_EQ(picture[5], 0x0000ffu);
    EXPECT_EQ(picture[9], 0x0000ffu);
    EXPECT_EQ(picture[13], 0x0000ffu);
    EXPECT_EQ(picture[17], 0xff00ffu);
    EXPECT_TRUE(AreColorsSimilar(picture[21], 0xff0040)) << std::hex << picture[21];
    EXPECT_TRUE(AreColorsSimilar(picture[25], 0x000080)) << std::hex << picture[25];
}

// A beam of light from high up may end behind the camera. The part in front of the camera must be visible.
TEST_F(RendererTest, ClipsSurfacesThatReachBehindTheCamera) {
    constexpr float kWide = 100, kBelow = 5;
    RenderPrim* quad = SetQuad(g_renderer->AllocRP(), {0}, 0xffffffff);
    for (int i = 0; i < 4; ++i)
        g_renderer->ProjectVertex({i % 2 == 0 ? -kWide : kWide, kBelow, i < 2 ? 60.0f : -60.0f}, {},
                                  quad->vertices[i]);
    g_renderer->AddRP(quad, kRenderOpaque);
    g_renderer->DrawScene();
    const auto picture = m_screen.ReadPixels();
    const int width = g_renderer->GetWidth(), middle = g_renderer->GetHeight() / 2;
    const auto at = [&](int y) { return picture[std::size_t{1} * y * width + width / 2]; };
    EXPECT_EQ(at(middle - 1), at(0)) << "nothing is drawn above the horizon";
    EXPECT_EQ(at(g_renderer->GetHeight() - 1), 0xffffffu)
        << "the surface reaches the lower edge of the screen";
}

// The layers of a body, such as its head, can have depths in any order. But a later layer always covers an
// earlier one.
TEST_F(RendererTest, RecordsOfOneSortKeyKeepTheirOrder) {
    for (const int flags : {kBlended, kBlended | kRenderWriteDepth}) {
        g_3dDevice.Clear(0xff000000);
        const auto add = [&](float rhw, std::uint32_t color) {
            RenderPrim* quad = SetQuad(g_renderer->AllocRP(), {0, 0.5f, rhw}, color);
            g_renderer->AddRP(quad, flags, 0.01f);
        };
        add(0.012f, 0xffff0000);
        add(0.009f, 0xff00ff00);
        // This quad is sorted behind the other two, because their sort key is 0.01.
        AddQuad({0, 0.5f, 0.0095f}, 0xff0000ff, flags);
        g_renderer->DrawScene();
        EXPECT_EQ(m_screen.Pixel(1, 1), 0x00ff00u) << flags;
    }
}

// The blend mode of an effect must not change anything else, even if it is unknown.
TEST_F(RendererTest, BlendModeDoesntAffectOtherRecords) {
    const auto grey = MakeFilledTexture(0xff808080), lightmap = MakeFilledTexture(0xff400000);
    for (const int mode : {1, 3, 6, 11, 99}) {
        for (int frame = 0; frame < 2; ++frame) {
            g_3dDevice.Clear(0xff000000);
            StaticMesh ground;
            AddGround(ground, lightmap.get());
            AddQuad({4}, 0xffffffff, kRenderOpaque, grey.get());
            AddQuad({8}, 0x80ffffff, kBlended | kRenderOverlay, grey.get());
            RenderPrim* own = SetQuad(g_renderer->AllocRP(), {12}, 0xffffffff);
            own->texture = grey.get();
            own->blendMode = mode;
            own->sourceBlend = platform::Blend::One;
            own->targetBlend = platform::Blend::Zero;
            g_renderer->AddRP(own, kOwnBlend);
            g_renderer->DrawScene();
        }
        EXPECT_EQ(m_screen.Pixel(5, 1), 0x808080u) << mode;
        EXPECT_TRUE(AreColorsSimilar(m_screen.Pixel(9, 1), 0x404040)) << mode;
        const bool isPlain = mode == 11 || mode == 99;  // These modes ignore the lightmap of the ground.
        EXPECT_TRUE(!isPlain || m_screen.Pixel(13, 1) == 0x808080) << mode;
    }
}

TEST_F(RendererTest, FogCoversTheWorldButNotLights) {
    g_fogColor = 0xff0000ff;
    g_fogStart = 0;
    g_fogEnd = 1;
    // The fog depends on 1 / rhw, the distance from the camera. 755 is halfway between 10, where the fog
    // begins, and 1500, where it is complete.
    const float halfWay = 1.0f / 755;
    constexpr int kFogged[] = {kRenderOpaque, kBlended, kBlended | kRenderWriteDepth,
                               kAdditive | kRenderWriteDepth};
    constexpr int kClear[] = {kAdditive, kOwnBlend, kBlended | kRenderOverlay, kAdditive | kRenderOverlay};
    for (const bool on : {true, false}) {
        g_renderer->SetFog(on);
        g_3dDevice.Clear(0xff000000);
        for (int i = 0; i < 4; ++i) {
            AddQuad({i * 4, 0.5f, halfWay}, 0xffff0000, kFogged[i]);
            AddQuad({16 + i * 4, 0.5f, halfWay}, 0xffff0000, kClear[i]);
        }
        g_renderer->DrawScene();
        const auto picture = m_screen.ReadPixels();
        for (int i = 0; i < 4; ++i) {
            EXPECT_TRUE(AreColorsSimilar(picture[i * 4 + 1], on ? 0x7f0080 : 0xff0000, 1))
                << i << std::hex << picture[i * 4 + 1];
            EXPECT_EQ(picture[16 + i * 4 + 1], 0xff0000u) << i;
        }
    }
}

TEST_F(RendererTest, RecordsStayValidUntilTheFrameIsDrawn) {
    static int deletions;
    deletions = 0;
    g_deletePendingEffects = [] { ++deletions; };
    std::vector<std::pair<TLVertex*, float>> vertices;
    for (int i = 0; i < 3000; ++i) {
        TLVertex* three = g_renderer->AllocVertices(7);
        EXPECT_EQ(three[6].specular, 0xff000000u);
        three[6].x = static_cast<float>(i);
        vertices.emplace_back(three, static_cast<float>(i));
    }
    for (const auto& [place, value] : vertices) ASSERT_EQ(place[6].x, value);

    TrianglePrim triangle;
    triangle.vertices[0] = {0, 0, 0, 1, 0xff00ff00, 0, 0, 0};
    triangle.vertices[1] = {8, 0, 0, 1, 0xff00ff00, 0, 0, 0};
    triangle.vertices[2] = {0, 8, 0, 1, 0xff00ff00, 0, 0, 0};
    triangle.sourceBlend = platform::Blend::One;
    triangle.targetBlend = platform::Blend::One;
    g_renderer->AddRP3(&triangle, kOwnBlend);
    g_renderer->DrawScene();
    EXPECT_EQ(m_screen.Pixel(1, 1), 0x00ff00u);
    EXPECT_EQ(deletions, 1);

    // The lists are empty after each frame. Without a device, a frame is dropped and not drawn later.
    g_3dDevice.Clear(0xff000000);
    g_renderer->DrawScene();
    EXPECT_EQ(m_screen.Pixel(1, 1), 0u);
    g_3dDevice.Release();
    AddQuad({0}, 0xffffffff, kRenderOpaque);
    EXPECT_FALSE(g_renderer->DrawScene());
    ASSERT_TRUE(g_3dDevice.Create(m_screen.Window()));
    EXPECT_TRUE(g_renderer->DrawScene());
    EXPECT_EQ(m_screen.Pixel(1, 1), 0u);
}

}  // namespace
