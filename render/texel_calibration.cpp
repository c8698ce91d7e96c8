#include "render/texel_calibration.h"

#include <algorithm>
#include <vector>

#include "platform/graphics.h"
#include "render/device.h"
#include "render/render_prim.h"

using platform::DrawState;
using platform::StageArg;
using platform::StageOp;

namespace {

// The checker pattern has 4 x 4 texels, and is drawn in a cell of 4 x 4 pixels.
constexpr int kCell = 4;
// The pattern is drawn with 16 x 16 different texture offsets, to find the one that shows it most sharply.
constexpr int kGrid = 16;

struct Offset {  // In 256ths of a texel.
    int u = 128, v = 128;
};

bool IsWhite(int x, int y) { return (x < 2) != (y < 2); }

// Draws the pattern into the texture, and returns the settings that show it unchanged.
DrawState PaintChecker(platform::Texture& checker) {
    for (int i = 0; i < kCell * kCell; ++i)
        checker.SetColor(i % kCell, i / kCell, IsWhite(i % kCell, i / kCell) ? 0xffffffff : 0);
    checker.MarkChanged({0, 0, kCell, kCell});
    DrawState state;
    state.texture[0] = &checker;
    state.stage[0] = {StageOp::Modulate, StageArg::Texture, StageArg::Diffuse,
                      StageOp::Modulate, StageArg::Texture, StageArg::Diffuse};
    state.depthTest = state.depthWrite = false;
    return state;
}

void DrawCell(platform::Graphics& graphics, const DrawState& state, int x, int y, Offset offset) {
    TLVertex corners[4];
    for (int i = 0; i < 4; ++i) {
        const int right = (i & 1) != 0 ? kCell : 0, bottom = (i & 2) != 0 ? kCell : 0;
        corners[i] = {static_cast<float>(x + right),
                      static_cast<float>(y + bottom),
                      0.00001f,
                      0.99999f,
                      0xffffffff,
                      0xffffffff,
                      (static_cast<float>(offset.u) / 256 + static_cast<float>(right)) / kCell,
                      (static_cast<float>(offset.v) / 256 + static_cast<float>(bottom)) / kCell};
    }
    graphics.Draw(state, platform::Primitive::TriangleStrip, corners, 4);
}

// Returns the sum of the white pixels minus that of the black ones. A blurred pattern gets a very low value.
int GetContrast(const std::vector<std::uint32_t>& picture, int pitch, int left, int top) {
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
    const DrawState state = PaintChecker(checker);

    const int columns = graphics.Width() / kCell, cells = columns * (graphics.Height() / kCell);
    if (cells == 0) return;
    std::vector<std::uint32_t> picture;
    Offset best;
    int bestContrast = -1024;
    // First tries offsets that are spread over the whole texel, then all offsets around the best of them.
    for (const int step : {256 / kGrid, 1}) {
        const Offset first = step == 1 ? Offset{std::clamp(best.u - kGrid / 2, 0, 256 - kGrid),
                                                std::clamp(best.v - kGrid / 2, 0, 256 - kGrid)}
                                       : Offset{0, 0};
        const auto candidate = [&](int i) {
            return Offset{first.u + i % kGrid * step, first.v + i / kGrid * step};
        };
        for (int base = 0; base < kGrid * kGrid; base += cells) {
            const int count = std::min(cells, kGrid * kGrid - base);
            graphics.Clear(0);
            for (int i = 0; i < count; ++i)
                DrawCell(graphics, state, i % columns * kCell, i / columns * kCell, candidate(base + i));
            graphics.ReadPixels(picture);
            for (int i = 0; i < count; ++i) {
                const int contrast =
                    GetContrast(picture, graphics.Width(), i % columns * kCell, i / columns * kCell);
                if (contrast <= bestContrast) continue;
                bestContrast = contrast;
                best = candidate(base + i);
            }
        }
    }
    graphics.Clear(0xff000000);
    g_texelOffsetU = static_cast<float>(best.u) / 256;
    g_texelOffsetV = static_cast<float>(best.v) / 256;
}
