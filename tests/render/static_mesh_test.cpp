/*
 * Renders small meshes into an offscreen window and compares the pixels that come out. AddSquare
 * works backwards from the wanted pixels to positions in space, so the expected columns and rows
 * follow directly from its arguments. Render and RenderGround only take effect on the picture with
 * DrawScene, which also settles the order of opaque and blended parts. Pictures have 64 pixels per
 * row, and their centre is at 32.
 */
#include "render/static_mesh.h"

#include <gtest/gtest.h>

#include "render/texture.h"
#include "tests/support/offscreen_window.h"

namespace {

std::unique_ptr<CTexture> MakeFilledTexture(std::uint32_t argb, int format = CTexture::k8888) {
    // With a single pixel, the texture coordinates don't influence the colour.
    return g_texMgr.CreateTextureFromBits(1, 1, &argb, format);
}

constexpr float kDepth = 755;  // In the middle of the fog.

class StaticMeshTest : public testing::Test {
protected:
    // The option is global, and a test switches it off.
    ~StaticMeshTest() override { g_lightmapOption = true; }

    // Adds a square that covers the pixels from `left` to `left` + 3 in the first four rows.
    void AddSquare(StaticMesh& mesh, CTexture* texture, int left, float depth = kDepth,
                   std::uint32_t color = 0xffffffff) const {
        // The size of one pixel at this depth. Projection divides by the depth again, so a square
        // covers the same pixels at any depth.
        const float unit = depth / g_renderer->ScaleToScreen(7);
        MeshVertex corners[4];
        for (int i = 0; i < 4; ++i) {
            // Positions are relative to the centre of the screen: with `left` = 8, the corners are
            // at -24 and -20.
            const auto x = static_cast<float>(left + i % 2 * 4 - 32), y = static_cast<float>(i / 2 * 4 - 32);
            corners[i] = {{x * unit, y * unit, depth}, color, 0.5f, 0.5f, 0.5f, 0.5f};
        }
        // Both triangles must run in the same direction, because only one side of a triangle is
        // drawn.
        mesh.AddTriangle(texture, corners[0], corners[2], corners[1]);
        mesh.AddTriangle(texture, corners[1], corners[2], corners[3]);
    }

    OffscreenWindow m_screen;
};

TEST_F(StaticMeshTest, MatchesProjectedVertices) {
    StaticMesh mesh;
    AddSquare(mesh, &g_dummyTexture, 8, 100, 0xff8040ff);
    AddSquare(mesh, &g_dummyTexture, 20, 100, 0xffffffff);
    Matrix away;
    away.MakeTranslation(0, 0, 100);  // Twice as far away, so half as large.
    // The mesh is rendered twice before the scene is drawn, so each call must keep its own matrix
    // and colour. Here green is halved: 0x40 becomes 0x20, and 0xff becomes 0x80.
    mesh.Render({}, {1, 0.5f, 1});
    mesh.Render(away, {1, 1, 1});
    g_renderer->DrawScene();
    const auto picture = m_screen.ReadPixels();
    for (int x = 0; x < 32; ++x) {
        const std::uint32_t expected = x >= 8 && x < 12 ? 0x8020ff : x >= 20 && x < 24 ? 0xff80ff : 0;
        EXPECT_TRUE(AreColorsSimilar(picture[x], expected, 1)) << x << ": " << std::hex << picture[x];
        EXPECT_TRUE(AreColorsSimilar(picture[3 * 64 + x], expected, 1)) << x;
        EXPECT_EQ(picture[4 * 64 + x], 0u) << x;
    }
    for (int x = 20; x < 30; ++x) {
        // At half size, the columns 8 to 12 move to 32 - 24 / 2 = 20 up to 22, and 20 to 24 move
        // to 26 up to 28. The rows 0 to 4 become 16 to 18, so row 17 is inside.
        const std::uint32_t expected = x < 22 ? 0x8040ff : x >= 26 && x < 28 ? 0xffffff : 0;
        EXPECT_EQ(picture[17 * 64 + x], expected) << x;
    }
}

TEST_F(StaticMeshTest, IsDrawnInTheRightOrder) {
    const auto solid = MakeFilledTexture(0xff00ff00, CTexture::k1555),
               clear = MakeFilledTexture(0x88ff0000, CTexture::k4444);
    StaticMesh mesh;
    // The transparent square is added first on purpose: it must still be blended after the opaque
    // ones.
    AddSquare(mesh, clear.get(), 0, 100);
    AddSquare(mesh, solid.get(), 0, 200);
    AddSquare(mesh, solid.get(), 4, 200);
    mesh.Render({}, {1, 1, 1});
    const auto add = [](int x, float depth, std::uint32_t color) {
        RenderPrim* quad = g_renderer->AllocRP();
        for (int i = 0; i < 4; ++i) {
            const auto right = static_cast<float>(i % 2 * 4), bottom = static_cast<float>(i / 2 * 4);
            // These corners are already in screen coordinates, so the depth has to be converted to
            // match that of the mesh.
            quad->quad[i] = {static_cast<float>(x) + right, bottom, DepthFromRhw(1 / depth), 1 / depth,
                             color};
        }
        g_renderer->AddRP(quad, kRenderBlended);
    };
    add(0, 150, 0xff0000ff);  // Between the two squares.
    add(4, 250, 0xff0000ff);  // Behind the opaque square.
    g_renderer->DrawScene();
    const auto picture = m_screen.ReadPixels();
    // Blue covers the green square, then red with the alpha 0x88 is blended over it. Red gives
    // 0x88, and 0x77 of the blue remains.
    EXPECT_TRUE(AreColorsSimilar(picture[1], 0x880077)) << std::hex << picture[1];
    EXPECT_EQ(picture[5], 0x00ff00u);
}

TEST_F(StaticMeshTest, GroundHasLightMapsAndFog) {
    const auto ground = MakeFilledTexture(0xff808080), lightmap = MakeFilledTexture(0x60202020);
    g_fogColor = 0xff0000ff;
    g_fogStart = 0;
    g_fogEnd = 1;
    StaticMesh mesh;
    AddSquare(mesh, ground.get(), 0);
    const auto draw = [&](CTexture* light) {
        // Without clearing, the depth and colours of the previous drawing could affect the next
        // one.
        g_3dDevice.Clear(0xff000000);
        mesh.RenderGround({}, {1, 1, 1}, light);
        g_renderer->DrawScene();
        return m_screen.Pixel(1, 1);
    };
    // The alpha of the lightmap (0x60) darkens the ground (0x80), and its colour (0x20) is added.
    EXPECT_TRUE(AreColorsSimilar(draw(lightmap.get()), 0x505050, 1));
    EXPECT_EQ(draw(nullptr), 0x808080u);
    g_lightmapOption = false;
    EXPECT_EQ(draw(lightmap.get()), 0x808080u);
    g_renderer->SetFog(true);
    // Halfway into the fog, each channel is the mean of ground and fog: (0x80 + 0) / 2 = 0x40 and
    // (0x80 + 0xff) / 2 = 0xbf.
    EXPECT_TRUE(AreColorsSimilar(draw(nullptr), 0x4040bf, 1));
}

// A mesh that is mirrored shows its back, which isn't drawn.
TEST_F(StaticMeshTest, IsSeenFromOneSideOnly) {
    StaticMesh mesh;
    AddSquare(mesh, &g_dummyTexture, 28);
    Matrix mirrored;
    mirrored.MakeScale(-1, 1, 1);
    mesh.Render(mirrored, {1, 1, 1});
    g_renderer->DrawScene();
    // Mirroring moves the columns 28 to 32 to 32 up to 36, so a visible back would show here.
    EXPECT_EQ(m_screen.Pixel(33, 1), 0u);
    mesh.Render({}, {1, 1, 1});
    g_renderer->DrawScene();
    EXPECT_EQ(m_screen.Pixel(29, 1), 0xffffffu);
}

// The meshes need more room than the first buffer of the device has. Some of them are deleted between two
// frames.
TEST_F(StaticMeshTest, BufferGrowsForManyMeshes) {
    std::vector<StaticMesh> meshes(64);
    for (int i = 0; i < 64; ++i) {
        // 64 meshes with 500 squares each make 64000 triangles.
        for (int k = 0; k < 500; ++k)
            AddSquare(meshes[i], &g_dummyTexture, i % 16 * 4, kDepth, 0xff000000 | (i + 1));
    }
    for (int frame = 0; frame < 2; ++frame) {
        for (const StaticMesh& mesh : meshes) mesh.Render({}, {1, 1, 1});
        g_renderer->DrawScene();
        const auto picture = m_screen.ReadPixels();
        // Four meshes share each place, and their colours differ by multiples of 16. The remainder
        // is therefore the same whichever of them is in front.
        for (int x = 0; x < 16; ++x) EXPECT_EQ(picture[x * 4 + 1] % 16, (x + 1) % 16u) << x;
        // The later meshes move to other addresses in the vector and must still draw correctly.
        // Each remaining group of 16 covers all the columns.
        meshes.erase(meshes.begin() + 16, meshes.begin() + 32);
        g_3dDevice.Clear(0xff000000);
    }
}

}  // namespace
