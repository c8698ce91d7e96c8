// Measures redrawing a window of 600 x 400 pixels that changes in each frame, and compares it with a plain
// copy of as many pixels. Also measures drawing a line of text.
#include <benchmark/benchmark.h>

#include <vector>

#include "bench/device.h"
#include "render/dc.h"
#include "render/fonts.h"

namespace {

constexpr int kWidth = 600, kHeight = 400;

void CopyPixels(benchmark::State& state) {
    std::vector<std::uint32_t> from(kWidth * kHeight, 0xff123456), to(from.size());
    for (auto _ : state) {
        std::copy(from.begin(), from.end(), to.begin());
        benchmark::DoNotOptimize(to.data());
        benchmark::ClobberMemory();
    }
}

void RedrawWindow(benchmark::State& state) {
    const Device device(64, 64);
    if (g_renderer == nullptr) return state.SkipWithError("no device");
    CDCBitmap surface(kWidth, kHeight);
    for (auto _ : state) {
        surface.GetDC();
        surface.DrawSurface(0, 0);
        g_renderer->ResetLists();
    }
}

void DrawLineOfText(benchmark::State& state) {
    CDCBitmap surface(kWidth, kHeight);
    CDCHelper text(surface.GetDC());
    text.SetFont(0, 12);
    for (auto _ : state) text.TextOutMixed(0, 0, "A line of the chat as players write it: 안녕하세요");
}

}  // namespace

BENCHMARK(CopyPixels)->Unit(benchmark::kMicrosecond);
BENCHMARK(RedrawWindow)->Unit(benchmark::kMicrosecond);
BENCHMARK(DrawLineOfText)->Unit(benchmark::kMicrosecond);
