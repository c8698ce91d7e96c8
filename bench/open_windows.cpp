// Measures a frame with 20 open windows of 10 controls each, none of which changes. A plain loop that queues
// the same quads is measured, too. The difference between both times is the cost of the window manager.
#include <benchmark/benchmark.h>

#include <memory>
#include <vector>

#include "bench/device.h"
#include "render/dc.h"
#include "ui/frame_window.h"
#include "ui/window_mgr.h"

namespace {

constexpr int kWindows = 20, kControls = 10;

template <typename Base>
class Filled : public Base {
public:
    void OnDraw() override { this->FillBox(0, 0, this->Width(), this->Height(), Rgb(128, 128, 128)); }
};

void DrawUnchangedWindows(benchmark::State& state) {
    const Device device(1024, 768);
    if (g_renderer == nullptr) return state.SkipWithError("no device");
    g_windowMgr.SetScreenSize(1024, 768);
    for (int i = 0; i < kWindows; ++i) {
        auto* window = g_windowMgr.AddWindow(std::make_unique<Filled<UIFrameWnd>>());
        window->Create(280, 200);
        window->Move(i * 30, i * 20);
        for (int n = 0; n < kControls; ++n) window->NewChild<Filled<UIWindow>>(n * 25, 170, 20, 20);
    }
    for (auto _ : state) {
        g_windowMgr.ProcessInput();
        g_windowMgr.Render();
        g_renderer->ResetLists();
    }
    g_windowMgr.Shutdown();
}

void DrawSameQuadsWithoutWindows(benchmark::State& state) {
    const Device device(1024, 768);
    if (g_renderer == nullptr) return state.SkipWithError("no device");
    std::vector<std::unique_ptr<CDCBitmap>> surfaces;
    for (int i = 0; i < kWindows; ++i) {
        surfaces.push_back(std::make_unique<CDCBitmap>(280, 200));
        for (int n = 0; n < kControls; ++n) surfaces.push_back(std::make_unique<CDCBitmap>(20, 20));
    }
    for (auto _ : state) {
        for (std::size_t i = 0; i < surfaces.size(); ++i) surfaces[i]->DrawSurface(static_cast<int>(i), 0);
        g_renderer->ResetLists();
    }
}

}  // namespace

BENCHMARK(DrawSameQuadsWithoutWindows)->Unit(benchmark::kMicrosecond);
BENCHMARK(DrawUnchangedWindows)->Unit(benchmark::kMicrosecond);
