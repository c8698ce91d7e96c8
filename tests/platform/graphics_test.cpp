/*
 * Draws small shapes into a hidden frame of 32 x 24 pixels and compares the colours read back with
 * the expected ones. The fixture opens the window and then the graphics device on it; the tests
 * change the shared draw state, draw quads with it and read pixels. Some tests also count draw
 * calls, because draws are collected and merged before they are submitted. Others cover presenting
 * the frame, changes to the OpenGL state by other code, and textures used across threads and
 * devices.
 */
#include "platform/graphics.h"

#include <SDL.h>
#include <epoxy/gl.h>
#include <gtest/gtest.h>

#include <thread>

#include "platform/clock.h"
#include "platform/window.h"

using namespace platform;

namespace {

// Multiplies the texture with the vertex colour. With white vertices the texture appears
// unchanged, and tests without a texture see the vertex colour.
constexpr StageState kTextured = {StageOp::Modulate, StageArg::Texture, StageArg::Diffuse,
                                  StageOp::Modulate, StageArg::Texture, StageArg::Diffuse};

// The members are destroyed in reverse order, so the device goes before the window it draws to.
// The draw state holds plain pointers to textures that belong to the tests.
class GraphicsTest : public testing::Test {
protected:
    void SetUp() override {
        m_window = Window::Create("test", 32, 24, false, &m_error);
        ASSERT_NE(m_window, nullptr) << m_error;
        m_graphics = Graphics::Create(*m_window, &m_error);
        ASSERT_NE(m_graphics, nullptr) << m_error;
        // Without the depth test, later quads cover earlier ones although DrawQuad gives them all
        // the same depth.
        m_state.stage[0] = kTextured;
        m_state.depthTest = m_state.depthWrite = false;
    }

    // Draws a rectangle whose right and bottom edges are excluded. The corners go left to right,
    // first the top and then the bottom, as a triangle strip needs them. A texture is laid on with
    // one texel per pixel, starting at its top left corner, whatever the size of the quad.
    void DrawQuad(float left, float top, float right, float bottom, std::uint32_t color = 0xffffffff) {
        ScreenVertex v[4];
        for (int i = 0; i < 4; ++i) {
            v[i].x = i % 2 == 0 ? left : right;
            v[i].y = i < 2 ? top : bottom;
            v[i].z = 0.5f;
            v[i].rhw = 0.01f;
            v[i].diffuse = color;
            const Texture* texture = m_state.texture[0];
            if (texture == nullptr) continue;
            constexpr float kCentre = 127.0f / 256;  // Where the centre of the pixel lies within the texel.
            // For a quad from 3 to 11 and a texture 8 texels wide, u runs from 0.496 / 8 to 8.496
            // / 8. Pixel 10 gets 7.496 / 8, which lies in the last texel.
            v[i].u = (kCentre + (i % 2 == 0 ? 0 : right - left)) / static_cast<float>(texture->Width());
            v[i].v = (kCentre + (i < 2 ? 0 : bottom - top)) / static_cast<float>(texture->Height());
        }
        m_graphics->Draw(m_state, Primitive::TriangleStrip, v, 4);
    }

    // Reads the whole frame for a single pixel. Rows are 32 pixels long and the top one comes
    // first.
    std::uint32_t Pixel(int x, int y) {
        std::vector<std::uint32_t> pixels;
        m_graphics->ReadPixels(pixels);
        return pixels[y * 32 + x];
    }

    std::string m_error;
    std::unique_ptr<Window> m_window;
    std::unique_ptr<Graphics> m_graphics;
    DrawState m_state;
};

TEST_F(GraphicsTest, PixelCentresLieAtWholeNumbers) {
    DrawQuad(10, 5, 14, 8, 0xff102030);
    std::vector<std::uint32_t> pixels;
    m_graphics->ReadPixels(pixels);
    for (int y = 0; y < 24; ++y) {
        for (int x = 0; x < 32; ++x) {
            // The quad from 10 to 14 fills the pixels 10 to 13. If the centres lay at halves, as
            // is usual in OpenGL, a missing shift could move textures by a part of a texel.
            const bool inside = x >= 10 && x < 14 && y >= 5 && y < 8;
            ASSERT_EQ(pixels[y * 32 + x], inside ? 0xff102030 : 0xff000000) << x << ", " << y;
        }
    }
}

TEST_F(GraphicsTest, TexelsOfEveryFormatMatchThePixels) {
    for (const auto format :
         {TexelFormat::A1R5G5B5, TexelFormat::A4R4G4B4, TexelFormat::R5G6B5, TexelFormat::A8R8G8B8}) {
        Texture texture(format, 8, 8, false);
        // Gives each texel its own colour, so that shifted texels or swapped channels show up. For
        // large i the product reaches beyond 24 bits, but only into the alpha bits, which are
        // already set.
        for (int i = 0; i < 64; ++i) texture.SetColor(i % 8, i / 8, 0xff000000 | i * 0x030507 * 4);
        texture.MarkChanged({0, 0, 8, 8});
        m_state.texture[0] = &texture;
        DrawQuad(3, 2, 11, 10);
        std::vector<std::uint32_t> pixels;
        m_graphics->ReadPixels(pixels);
        for (int i = 0; i < 64; ++i) {
            // Compares with GetColor and not with the colour that was set, since the 16-bit
            // formats keep fewer bits per channel.
            ASSERT_EQ(pixels[(2 + i / 8) * 32 + 3 + i % 8], texture.GetColor(i % 8, i / 8))
                << "format " << static_cast<int>(format) << ", texel " << i;
        }
        // If only a part of the texture has changed, the new pixels must reach the graphics card, too.
        texture.SetColor(7, 7, 0xffffffff);
        // The right and bottom edges of the rectangle are excluded, so this is the single texel
        // (7, 7). The quad starts at (3, 2), which puts it at pixel (10, 9).
        texture.MarkChanged({7, 7, 8, 8});
        DrawQuad(3, 2, 11, 10);
        EXPECT_EQ(Pixel(10, 9), 0xffffffff);
        EXPECT_EQ(Pixel(9, 9), texture.GetColor(6, 7));
    }
}

// The rows of a texture aren't padded to a multiple of four bytes. This row has only two.
TEST_F(GraphicsTest, ShortTextureRowsHaveNoPadding) {
    Texture texture(TexelFormat::A1R5G5B5, 1, 4, false);
    // With OpenGL's default alignment of four bytes, row 1 would be read from byte 4, where row 2
    // is. It would be red instead of blue.
    for (int y = 0; y < 4; ++y) texture.SetColor(0, y, y % 2 == 0 ? 0xffff0000 : 0xff0000ff);
    m_state.texture[0] = &texture;
    DrawQuad(0, 0, 1, 4);
    for (int y = 0; y < 4; ++y) EXPECT_EQ(Pixel(0, y), texture.GetColor(0, y)) << y;
}

TEST_F(GraphicsTest, MipmapsIgnoreTransparentTexels) {
    Texture texture(TexelFormat::A1R5G5B5, 8, 8, true);
    // Every second column is fully transparent black. A plain average would make the smaller
    // levels a half-transparent dark red, but the test expects pure, opaque red.
    for (int i = 0; i < 64; ++i) texture.SetColor(i % 8, i / 8, i % 2 == 0 ? 0xffff0000 : 0);
    texture.MarkChanged({0, 0, 8, 8});
    m_state.texture[0] = &texture;
    m_state.mipFilter = true;
    // The texture is drawn at a quarter of its size. So its mipmap of 2 x 2 texels is used.
    ScreenVertex v[4];
    // Two pixels span the 8 texels, so each step covers 4 texels, which selects the second level
    // below the full size. Pixel (0, 0) samples at 0.25, the centre of the first of its two
    // texels.
    for (int i = 0; i < 4; ++i)
        v[i] = {i % 2 * 2.0f, i / 2 * 2.0f, 0, 1, 0xffffffff, 0, 0.25f + i % 2, 0.25f + i / 2};
    m_graphics->Draw(m_state, Primitive::TriangleStrip, v, 4);
    EXPECT_EQ(Pixel(0, 0), 0xffff0000);
}

TEST_F(GraphicsTest, EqualStatesShareADrawCall) {
    Texture red(TexelFormat::A8R8G8B8, 16, 1, false);
    red.Fill({0, 0, 16, 1}, 0xffff0000);
    const int before = m_graphics->GetDrawCallCount();
    for (int i = 0; i < 10; ++i) DrawQuad(i, 0, i + 1, 1, 0xff00ff00);
    m_state.texture[0] = &red;
    for (int i = 0; i < 10; ++i) DrawQuad(i, 2, i + 1, 3);
    // Submits the collected quads, so the counter must be read after this.
    m_graphics->WaitForGpu();
    EXPECT_EQ(m_graphics->GetDrawCallCount() - before, 2);
    EXPECT_EQ(Pixel(9, 0), 0xff00ff00);
    EXPECT_EQ(Pixel(9, 2), 0xffff0000);
}

TEST_F(GraphicsTest, DrawsAreReorderedUnlessTheyOverlap) {
    // The sizes differ on purpose: textures of one size can share a draw call, which would spoil
    // the counts below.
    Texture red(TexelFormat::A8R8G8B8, 1, 1, false), blue(TexelFormat::A8R8G8B8, 2, 2, false);
    red.SetColor(0, 0, 0xffff0000);
    blue.Fill({0, 0, 2, 2}, 0xff0000ff);
    const auto draw = [&](Texture& texture, float x, float y) {
        m_state.texture[0] = &texture;
        DrawQuad(x, y, x + 4, y + 4);
    };
    // Returns how many draw calls the given draws need. Flush submits them before the counter is
    // read again.
    const auto drawsOf = [&](const auto& drawAll) {
        const int before = m_graphics->GetDrawCallCount();
        drawAll();
        m_graphics->Flush();
        return m_graphics->GetDrawCallCount() - before;
    };
    // The quads are 4 pixels wide and 8 apart, so none overlap. The four red ones can be merged,
    // and so can the four blue ones.
    EXPECT_EQ(drawsOf([&] {
                  for (int i = 0; i < 8; ++i) draw(i % 2 == 0 ? red : blue, i % 4 * 8.0f, i / 4 * 8.0f);
              }),
              2);
    for (int i = 0; i < 8; ++i)
        EXPECT_EQ(Pixel(i % 4 * 8 + 1, i / 4 * 8 + 1), i % 2 == 0 ? 0xffff0000 : 0xff0000ff) << i;

    // The first blue quad lies over the first red one and under the second, so the two reds can't
    // be merged. The other blue quad joins the first blue one, and the last red quad joins the
    // second red one: red, blue, red.
    EXPECT_EQ(drawsOf([&] {
                  draw(red, 0, 0);
                  draw(blue, 2, 2);
                  draw(red, 4, 4);    // Covers a part of the blue quad.
                  draw(blue, 20, 0);  // Touches none of the other quads.
                  draw(red, 20, 3);   // Covers a part of the second blue quad.
              }),
              3);
    EXPECT_EQ(Pixel(1, 1), 0xffff0000);
    EXPECT_EQ(Pixel(3, 3), 0xff0000ff);
    EXPECT_EQ(Pixel(5, 5), 0xffff0000);
    EXPECT_EQ(Pixel(21, 2), 0xff0000ff);
    EXPECT_EQ(Pixel(21, 3), 0xffff0000);
}

TEST_F(GraphicsTest, TexturesOfOneSizeShareADrawCall) {
    std::vector<std::unique_ptr<Texture>> textures;
    const auto make = [](int i) {
        const auto format = i % 2 == 0 ? TexelFormat::A8R8G8B8 : TexelFormat::A4R4G4B4;
        auto texture = std::make_unique<Texture>(format, 2, 2, false);
        // Both halves of each colour byte are equal, for example 0x11 or 0x88. So four bits per
        // channel hold the colours exactly, and both formats give the same result.
        texture->Fill({0, 0, 2, 2}, 0xff000000 | (i + 1) * 0x110011);
        return texture;
    };
    for (int i = 0; i < 8; ++i) textures.push_back(make(i));
    for (int frame = 0; frame < 2; ++frame) {
        const int before = m_graphics->GetDrawCallCount();
        for (int i = 0; i < 8; ++i) {  // Each quad covers a part of the one before.
            // Quad i starts at x = 2 * i and is 4 wide, so the next one hides its right half. Its
            // own colour remains in columns 2 * i and 2 * i + 1, which also proves that the order
            // was kept within the one draw call.
            m_state.texture[0] = textures[i].get();
            // Beyond its edges, a texture continues with the colour of the edge.
            DrawQuad(i * 2.0f, 0, i * 2.0f + 4, 8);
        }
        m_graphics->Flush();
        EXPECT_EQ(m_graphics->GetDrawCallCount() - before, 1);
        for (int i = 0; i < 8; ++i) {
            const std::uint32_t color = textures[i]->GetColor(0, 0);
            EXPECT_EQ(Pixel(i * 2, 0), color) << i;
            EXPECT_EQ(Pixel(i * 2 + 1, 7), color) << i;
        }
        // The second frame must show the new colour at place 3 and still need only one draw call.
        textures[3] = make(11);  // The new texture takes the place of the deleted one.
    }
}

TEST_F(GraphicsTest, RestoresStateThatOtherCodeHasChanged) {
    m_state.blend = true;
    m_state.source = Blend::SourceAlpha;
    m_state.target = Blend::InverseSourceAlpha;
    // The texture lives only until the function returns, so the pixel is read before that. If the
    // device recognised textures by their id alone, the second call would still show the first
    // colour.
    const auto draw = [&](std::uint32_t color) {
        // The driver gives all these textures the same id.
        Texture texture(TexelFormat::A8R8G8B8, 1, 1, false);
        texture.SetColor(0, 0, color);
        m_state.texture[0] = &texture;
        DrawQuad(0, 0, 4, 4);
        return Pixel(1, 1);
    };
    for (const std::uint32_t color : {0xffff0000, 0xff00ff00, 0xff0000ff}) EXPECT_EQ(draw(color), color);

    // Other code may change the state of the OpenGL context. The next quad must be drawn correctly
    // nevertheless.
    glUseProgram(0);
    glBindVertexArray(0);
    glBindBuffer(GL_ARRAY_BUFFER, 0);
    glBindSampler(0, 0);
    glActiveTexture(GL_TEXTURE1);
    glBindTexture(GL_TEXTURE_2D_ARRAY, 0);
    glDisable(GL_BLEND);
    glEnable(GL_CULL_FACE);
    glCullFace(GL_BACK);
    glBlendFunc(GL_ZERO, GL_ZERO);
    EXPECT_EQ(draw(0xff00ff00), 0xff00ff00);
    // The alpha of this red is 0, so correct blending leaves the green pixel as it was. With
    // blending still off the pixel would turn red, and with the factors set above it would turn
    // black.
    EXPECT_EQ(draw(0x00ff0000), 0xff00ff00);
}

TEST_F(GraphicsTest, DepthTestAndCulling) {
    m_state.depthTest = m_state.depthWrite = true;
    DrawQuad(0, 0, 4, 4, 0xff0000ff);
    ScreenVertex far[3] = {{0, 0, 0.6f, 1, 0xffff0000, 0, 0, 0},
                           {8, 0, 0.6f, 1, 0xffff0000, 0, 0, 0},
                           {0, 8, 0.6f, 1, 0xffff0000, 0, 0, 0}};
    // The triangle lies at depth 0.6, behind the quad at 0.5. It is hidden at (1, 1) but visible
    // at (5, 1), beyond the quad.
    m_graphics->Draw(m_state, Primitive::TriangleList, far, 3);
    EXPECT_EQ(Pixel(1, 1), 0xff0000ff);
    EXPECT_EQ(Pixel(5, 1), 0xffff0000);

    // This must reset the depths as well. Otherwise the quad's 0.5 would still hide the turned
    // triangle at (1, 1) below.
    m_graphics->Clear(0xff000000);
    m_state.cullClockwise = true;
    m_graphics->Draw(m_state, Primitive::TriangleList, far, 3);
    EXPECT_EQ(Pixel(1, 1), 0xff000000);
    // Swapping two corners reverses the direction of the triangle, which is clockwise on the
    // screen, so it is no longer culled.
    const std::uint16_t turned[] = {0, 2, 1};
    m_graphics->Draw(m_state, Primitive::TriangleList, far, 3, turned, 3);
    EXPECT_EQ(Pixel(1, 1), 0xffff0000);
}

TEST_F(GraphicsTest, BlitsWithColourKeyAndRestoresFrames) {
    Texture picture(TexelFormat::A8R8G8B8, 4, 4, false);
    for (int i = 0; i < 16; ++i) picture.SetColor(i % 4, i / 4, i % 2 == 0 ? 0xffff00ff : 0xff00ff00);
    picture.MarkChanged({0, 0, 4, 4});
    m_graphics->Clear(0xff000080);
    m_graphics->SaveFrame();
    // The target starts one pixel left of the frame, so pixel 0 shows the green column 1. Pixel 1
    // would show column 2, but its magenta is the colour key, and the background stays.
    m_graphics->Blit(picture, {0, 0, 4, 4}, {-1, 0, 3, 4}, true);
    EXPECT_EQ(Pixel(0, 0), 0xff00ff00);
    EXPECT_EQ(Pixel(1, 0), 0xff000080);
    // At twice the size, pixels 0 and 1 show column 0, and 2 and 3 show column 1. Without the
    // colour key, magenta is drawn too.
    m_graphics->Blit(picture, {0, 0, 4, 4}, {0, 0, 8, 8}, false);
    EXPECT_EQ(Pixel(1, 7), 0xffff00ff);
    EXPECT_EQ(Pixel(2, 7), 0xff00ff00);
    m_graphics->RestoreFrame();
    EXPECT_EQ(Pixel(1, 7), 0xff000080);

    std::vector<std::uint32_t> pixels(32 * 24, 0xff123456);
    pixels[32] = 0xff654321;
    m_graphics->WritePixels(pixels);
    m_graphics->PresentFrame(false);
    // Index 32 is the first pixel of the second row. The frame must still be readable after it was
    // presented.
    EXPECT_EQ(Pixel(0, 1), 0xff654321);
    EXPECT_EQ(Pixel(31, 23), 0xff123456);
}

// Players can set their driver to smooth the edges in all windows. These windows have several samples per
// pixel, and OpenGL can't scale a frame while copying it to them.
TEST_F(GraphicsTest, ScalesTheFrameForAMultisampledWindow) {
    // SDL reads these attributes when it creates a window. They are reset right afterwards, so
    // that the windows of later tests are ordinary ones.
    SDL_GL_SetAttribute(SDL_GL_MULTISAMPLEBUFFERS, 1);
    SDL_GL_SetAttribute(SDL_GL_MULTISAMPLESAMPLES, 4);
    const auto window = Window::Create("test", 32, 24, false);
    SDL_GL_SetAttribute(SDL_GL_MULTISAMPLEBUFFERS, 0);
    SDL_GL_SetAttribute(SDL_GL_MULTISAMPLESAMPLES, 0);
    constexpr const char* kUnknown = "this driver knows no such windows";
    if (window == nullptr) GTEST_SKIP() << kUnknown;
    const auto graphics = Graphics::Create(*window);
    // The window is now half as large as the frame, so presenting has to scale.
    SDL_SetWindowSize(static_cast<SDL_Window*>(window->Handle()), 16, 12);
    graphics->Clear(0xff102030);
    graphics->PresentFrame(false);
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    GLint samples = 0;
    glGetIntegerv(GL_SAMPLES, &samples);
    // A driver may also create the window but ignore the wish for several samples.
    if (samples <= 1) GTEST_SKIP() << kUnknown;
    std::uint32_t pixel = 0;
    glReadPixels(8, 6, 1, 1, GL_BGRA, GL_UNSIGNED_INT_8_8_8_8_REV, &pixel);
    // The alpha is left out, because a window needn't store any.
    EXPECT_EQ(pixel & 0xffffff, 0x102030u);
}

TEST_F(GraphicsTest, LimitsTheFrameRateToSixty) {
    const std::int64_t start = Microseconds();
    for (int i = 0; i <= 6; ++i) m_graphics->PresentFrame(true);
    // Seven frames have six intervals between them. At 60 frames per second these take 100,000
    // microseconds, and the test demands more than 96,000.
    EXPECT_GT(Microseconds() - start, 6 * 16'000);
}

TEST_F(GraphicsTest, TexturesMayBeCreatedAndDeletedOnAnotherThread) {
    std::unique_ptr<Texture> texture;
    // No OpenGL context is current on this thread, so creating and filling a texture mustn't need
    // one. The texels can only be loaded later, when the main thread draws.
    std::thread([&] {
        texture = std::make_unique<Texture>(TexelFormat::A8R8G8B8, 1, 1, false);
        texture->SetColor(0, 0, 0xff00ffff);
    }).join();
    m_state.texture[0] = texture.get();
    DrawQuad(0, 0, 4, 4);
    EXPECT_EQ(Pixel(0, 0), 0xff00ffff);
    // Textures can outlive the graphics device. A new device must load them again.
    m_graphics.reset();
    m_graphics = Graphics::Create(*m_window);
    DrawQuad(0, 0, 4, 4);
    EXPECT_EQ(Pixel(0, 0), 0xff00ffff);
    // The deletion mustn't call OpenGL on this thread either. Reading the pixel has already
    // submitted the quad, so no collected draw still needs the texture, and Flush then runs on the
    // thread that has the context.
    std::thread([&] { texture.reset(); }).join();
    m_graphics->Flush();
}

}  // namespace
