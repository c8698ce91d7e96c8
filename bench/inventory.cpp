// Measures opening the inventory window with a thousand items and with none, until the window is ready to be
// drawn.
#include <benchmark/benchmark.h>

#include "bench/scene.h"
#include "session/items/item_list.h"
#include "ui/layouts.h"
#include "ui/window_mgr.h"
#include "windows/items/item_windows.h"

namespace {

constexpr int kItems[] = {540,  541,  940,  941,  994,  1000, 1130, 1230,
                          1630, 1740, 2130, 2240, 2241, 2330, 4040, 4060};

void OpenInventory(benchmark::State& state) {
    const Scene scene;
    if (g_renderer == nullptr) return state.SkipWithError("no device");
    [[maybe_unused]] static const bool isRegistered = (RegisterItemWindows(), true);
    g_windowMgr.SetScreenSize(1024, 768);
    g_windowMgr.Layouts().Reset();
    g_session.m_inventory.Clear();
    for (int i = 1; i <= state.range(0); ++i) {
        ItemInfo item;
        item.itemIndex = i;
        item.SetItemId(kItems[i % std::size(kItems)]);
        item.count = i;
        item.identified = true;
        g_session.m_inventory.Add(item);
    }
    for (auto _ : state) {
        g_windowMgr.MakeWindow(kItemWnd);
        g_windowMgr.ProcessInput();
        g_windowMgr.Render();
        state.PauseTiming();
        g_renderer->ResetLists();
        g_windowMgr.CloseWindow(kItemWnd);
        g_windowMgr.ProcessInput();
        state.ResumeTiming();
    }
    g_session.m_inventory.Clear();
    g_windowMgr.Shutdown();
}

}  // namespace

BENCHMARK(OpenInventory)->Unit(benchmark::kMillisecond)->Arg(0)->Arg(1000);
