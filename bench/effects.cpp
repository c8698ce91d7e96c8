// Measures two hundred different effects: drawing them, their logic ticks, and only sending the same quads to
// the device.
#include <benchmark/benchmark.h>

#include "bench/scene.h"
#include "world/effects/vex_effect.h"
#include "world/objects/dummy_effect_launcher.h"

namespace {

class Effects : public Scene {
public:
    Effects() {
        if (g_renderer == nullptr) return;
        // `kStep` is the distance between the effect ids that are tried.
        constexpr int kEffects = 200, kRow = 20, kTicks = 30, kStep = 7;
        for (int i = 0, id = 0; i < kEffects; id = (id + kStep) % 1000) {
            const EffectRow* row = FindEffectRow(id);
            if (row == nullptr || row->clip.name != nullptr || row->duration < kTicks) continue;
            const Vec3 place{static_cast<float>(i % kRow - kRow / 2) * 6, 0,
                             static_cast<float>(i / kRow - kEffects / kRow / 2) * 6};
            m_world.AddObject(std::make_unique<CDummyEffectLauncher>(place, 1 << 30))->LaunchEffect(id);
            ++i;
        }
        for (int i = 0; i < kTicks; ++i) m_world.Process();
        WarmUp();
    }
    void Step() { m_world.Process(); }
};

void DrawEffects(benchmark::State& state) { MeasureFrames<Effects>(state); }
void ReplayEffectDrawCalls(benchmark::State& state) { MeasureReplayedFrames<Effects>(state); }

void TickEffects(benchmark::State& state) {
    Effects effects;
    if (g_renderer == nullptr) return state.SkipWithError("no device");
    for (auto _ : state) effects.Step();
}

}  // namespace

BENCHMARK(ReplayEffectDrawCalls)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK(DrawEffects)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK(TickEffects)->Unit(benchmark::kMicrosecond)->Iterations(100);
