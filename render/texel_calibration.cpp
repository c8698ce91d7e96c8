#include "render/texel_calibration.h"

#include <vector>

#include "platform/graphics.h"
#include "render/device.h"
#include "render/render_prim.h"

using platform::DrawState;
using platform::StageArg;
using platform::StageOp;

namespace {

constexpr int kCell = 4;  // pixels and texels a side: one cell shows the whole checker once
constexpr int kSteps = 256;
constexpr int kCandidates = kSteps * kSteps;

bool IsWhite(int x, int y) { return (x < 2) != (y < 2); }

float OffsetU(int candidate) { return static_cast<float>(candidate % kSteps) / kSteps; }
float OffsetV(int candidate) { return static_cast<float>(candidate / kSteps) / kSteps; }

void DrawCell(platform::Graphics& graphics, const DrawState& state, int x, int y, int candidate) {
    TLVertex corners[4];
    for (int i = 0; i < 4; ++i) {
        const int right = (i & 1) != 0 ? kCell : 0, bottom = (i & 2) != 0 ? kCell : 0;
        corners[i] = {static_cast<float>(x + right),
                      static_cast<float>(y + bottom),
                      0.00001f,
                      0.99999f,
                      0xffffffff,
                      0xffffffff,
                      (OffsetU(candidate) + static_cast<float>(right)) / kCell,
                      (OffsetV(candidate) + static_cast<float>(bottom)) / kCell};
    }
    graphics.Draw(state, platform::Primitive::TriangleStrip, corners, 4);
}

// White minus black; below any that counts when the checker is blurred.
int Contrast(const std::vector<std::uint32_t>& picture, int pitch, int left, int top) {
    int white = 0, black = 0;
    for (int y = 0; y < kCell; ++y) {
        for (int x = 0; x < kCell; ++x) {
            const std::uint32_t pixel = picture[std::size_t{1} * (top + y) * pitch + left + x];
            const auto sum = static_cast<int>((pixel >> 16 & 0xff) + (pixel >> 8 & 0xff) + (pixel & 0xff));
            (IsWhite(x, y) ? white : black) += sum;
        }
    }
    return white >= 5760 && black <= 384 ? white - black : -1024;
}

}  // namespace

void CalibrateTexels(platform::Graphics& graphics) {
    platform::Texture checker(platform::TexelFormat::A8R8G8B8, kCell, kCell, false);
    for (int i = 0; i < kCell * kCell; ++i)
        checker.SetColor(i % kCell, i / kCell, IsWhite(i % kCell, i / kCell) ? 0xffffffff : 0);
    checker.MarkChanged({0, 0, kCell, kCell});

    DrawState state;
    state.texture[0] = &checker;
    state.stage[0] = {StageOp::Modulate, StageArg::Texture, StageArg::Diffuse,
                      StageOp::Modulate, StageArg::Texture, StageArg::Diffuse};
    state.depthTest = state.depthWrite = false;

    const int columns = graphics.Width() / kCell, cells = columns * (graphics.Height() / kCell);
    if (cells == 0) return;
    std::vector<std::uint32_t> picture;
    int best = kCandidates / 2 + kSteps / 2;  // half a texel each way
    int bestContrast = -1024;
    for (int base = 0; base < kCandidates; base += cells) {
        const int count = std::min(cells, kCandidates - base);
        graphics.Clear(0);
        for (int i = 0; i < count; ++i)
            DrawCell(graphics, state, i % columns * kCell, i / columns * kCell, base + i);
        graphics.ReadPixels(picture);
        for (int i = 0; i < count; ++i) {
            const int contrast =
                Contrast(picture, graphics.Width(), i % columns * kCell, i / columns * kCell);
            if (contrast <= bestContrast) continue;
            bestContrast = contrast;
            best = base + i;
        }
    }
    g_texelOffsetU = OffsetU(best);
    g_texelOffsetV = OffsetV(best);
}
