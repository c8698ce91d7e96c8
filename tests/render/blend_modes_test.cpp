/*
 * Draws every blend mode into one off-screen picture and compares it with a table of expected
 * values. Each mode has a column of two squares of 4 x 4 pixels: the upper one shows its colour,
 * the lower one its alpha as a grey. The texture stages come from `g_blendStages`, while the test
 * sets the blending with the background itself. The picture is read only once, after all squares
 * are drawn.
 */
#include "render/blend_modes.h"

#include <gtest/gtest.h>

#include "tests/support/offscreen_window.h"

namespace {

// The texel is written directly into the memory of the texture, so the change has to be reported
// with `MarkChanged`. The right and bottom edges of the rectangle are exclusive: it covers just
// the one texel.
std::unique_ptr<platform::Texture> MakeFilledTexture(std::uint32_t argb) {
    auto texture = std::make_unique<platform::Texture>(platform::TexelFormat::A8R8G8B8, 1, 1, false);
    *texture->Row<std::uint32_t>(0) = argb;
    texture->MarkChanged({0, 0, 1, 1});
    return texture;
}

}  // namespace

// Draws two textures and a colour in each blend mode. The expected results are calculated from the definition
// of each mode.
TEST(BlendModes, MixTexturesAndColour) {
    // The index is the mode. Mode 0, for example, multiplies the first texture by the vertex
    // colour: red is 0x80 * 0xc0 / 0xff = 0x60, and alpha is 0x80 * 0x40 / 0xff = 0x20. Mode 3
    // adds them, and red stops at 0xff.
    constexpr struct {
        std::uint32_t color, alpha;
    } kResults[kBlendModeCount] = {
        {0x601824, 0x20}, {0x601824, 0x80}, {0x601824, 0x80}, {0xffa0f0, 0x40},
        {0xa05078, 0x40}, {0x180f0e, 0xc0}, {0x481b07, 0xc0}, {0x603091, 0xc0},
        {0xa0b884, 0xc0}, {0x487e51, 0xc0}, {0x583a33, 0xc0}, {0xa0b884, 0xc0},
        {0xff77c3, 0xc0}, {0x40645a, 0xc0}, {0x301e1b, 0xc0}, {0x213905, 0xc0},
    };
    OffscreenWindow screen(kBlendModeCount * 4, 8);
    const auto first = MakeFilledTexture(0x808040c0);
    const auto second = MakeFilledTexture(0xc040a060);
    platform::Graphics& graphics = *g_3dDevice.GetGraphics();
    // The background must be white, because the lower squares show the alpha as a fraction of it.
    graphics.Clear(0xffffffff);

    const auto draw = [&](int mode, float top, platform::Blend source, platform::Blend target) {
        platform::DrawState state;
        state.texture[0] = first.get();
        state.texture[1] = second.get();
        state.stage[0] = g_blendStages[mode].stage[0];
        state.stage[1] = g_blendStages[mode].stage[1];
        state.blend = true;
        state.source = source;
        state.target = target;
        platform::ScreenVertex quad[4];
        for (int i = 0; i < 4; ++i) {
            // Bit 0 of `i` chooses the right side and bit 1 the bottom. This gives the zigzag
            // order that a triangle strip needs.
            quad[i].x = static_cast<float>(mode * 4 + (i & 1) * 4);
            quad[i].y = top + static_cast<float>((i >> 1) * 4);
            quad[i].z = 0.5f;
            quad[i].rhw = 1;
            quad[i].diffuse = 0x40c06030;
            quad[i].u = quad[i].v = 0.5f;
        }
        graphics.Draw(state, platform::Primitive::TriangleStrip, quad, 4);
    };
    for (int mode = 0; mode < kBlendModeCount; ++mode) {
        // One and Zero replace the background, so the square shows the result of the stages alone.
        draw(mode, 0, platform::Blend::One, platform::Blend::Zero);
        // Shows the alpha: the white background is multiplied by it.
        draw(mode, 4, platform::Blend::Zero, platform::Blend::SourceAlpha);
    }
    const auto picture = screen.ReadPixels();
    for (int mode = 0; mode < kBlendModeCount; ++mode) {
        // Reads a pixel inside the square, away from its edges: row 2 for the colour and row 6 for
        // the alpha. Mode 3 is read in column 3 * 4 + 2 = 14.
        const std::uint32_t color = picture[kBlendModeCount * 4 * 2 + mode * 4 + 2];
        const std::uint32_t alpha = picture[kBlendModeCount * 4 * 6 + mode * 4 + 2];
        EXPECT_TRUE(AreColorsSimilar(color, kResults[mode].color)) << mode << ": " << std::hex << color;
        // The multiplication copies the alpha into all three channels: 0x40 becomes 0x404040.
        EXPECT_TRUE(AreColorsSimilar(alpha, kResults[mode].alpha * 0x10101))
            << mode << ": " << std::hex << alpha;
    }
}
