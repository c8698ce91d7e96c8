// Two hundred effects of all families in full swing: what a frame with them takes beside sending the same
// quads to the device.
#include <benchmark/benchmark.h>

#include "bench/device.h"
#include "bench/game_folder.h"
#include "bench/gl_frame.h"
#include "effect/catalogue.h"
#include "session/session.h"
#include "ui/ui_start.h"
#include "world/effects/vex_effect.h"
#include "world/map/world.h"
#include "world/objects/dummy_effect_launcher.h"
#include "world/view/view.h"

namespace {

class Effects {
public:
    Effects() {
        OpenSampleGame();
        if (g_renderer == nullptr) return;
        static const bool isStarted = [] {
            g_session.Init();
            g_session.Start();
            StartUI();
            StartEffects();
            return true;
        }();
        benchmark::DoNotOptimize(isStarted);
        m_view.m_targetDistance = 400;
        m_view.JumpToTargets();
        constexpr int kEffects = 200, kRow = 20, kTicks = 30, kStep = 7;  // through the ids
        for (int i = 0, id = 0; i < kEffects; id = (id + kStep) % 1000) {
            const EffectRow* row = FindEffectRow(id);
            if (row == nullptr || row->clip.name != nullptr || row->duration < kTicks) continue;
            const Vec3 place{static_cast<float>(i % kRow - kRow / 2) * 6, 0,
                             static_cast<float>(i / kRow - kEffects / kRow / 2) * 6};
            m_world.AddObject(std::make_unique<CDummyEffectLauncher>(place, 1 << 30))->LaunchEffect(id);
            ++i;
        }
        for (int i = 0; i < kTicks; ++i) m_world.Process();
        for (int i = 0; i < 3; ++i) {
            Draw();
            g_renderer->ShowFrame(false);
        }
    }
    void Draw() {
        g_3dDevice.Clear(0xff406040);
        m_world.RenderObjects(m_view.m_viewMatrix);
        g_renderer->DrawScene();
    }
    void Step() { m_world.Process(); }

private:
    const Device m_device{1024, 768};
    CWorld m_world;
    CView m_view{m_world};
};

void EffectFrame(benchmark::State& state) {
    Effects effects;
    if (g_renderer == nullptr) return state.SkipWithError("no device");
    for (auto _ : state) {
        effects.Draw();
        g_renderer->ShowFrame(false);
        g_3dDevice.GetGraphics()->Wait();
    }
}

void BareEffectFrame(benchmark::State& state) {
    Effects effects;
    if (g_renderer == nullptr) return state.SkipWithError("no device");
    const GlFrame frame = NoteGlFrame([&] { effects.Draw(); });
    for (auto _ : state) {
        frame.Play();
        g_renderer->ShowFrame(false);
        g_3dDevice.GetGraphics()->Wait();
    }
}

void EffectTick(benchmark::State& state) {
    Effects effects;
    if (g_renderer == nullptr) return state.SkipWithError("no device");
    for (auto _ : state) effects.Step();
}

}  // namespace

BENCHMARK(BareEffectFrame)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK(EffectFrame)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK(EffectTick)->Unit(benchmark::kMicrosecond)->Iterations(100);
