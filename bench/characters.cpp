// A crowd of characters in full gear: what drawing them takes beside sending the same quads to the device.
#include <benchmark/benchmark.h>

#include "bench/device.h"
#include "bench/game_folder.h"
#include "bench/gl_frame.h"
#include "core/act_res.h"
#include "core/imf_res.h"
#include "core/palette_res.h"
#include "core/spr_res.h"
#include "session/session.h"
#include "ui/ui_start.h"
#include "world/map/world.h"
#include "world/objects/pc.h"
#include "world/view/view.h"

namespace {

constexpr int kCharacters = 300, kRow = 20;

// All of them in view, with fists up, so that weapon and shield are seen.
class Crowd {
public:
    Crowd() {
        OpenSampleGame();
        if (g_renderer == nullptr) return;
        static const bool isStarted = [] {
            g_session.Init();
            g_session.Start();
            StartUI();
            return true;
        }();
        benchmark::DoNotOptimize(isStarted);
        for (int i = 0; i < kCharacters; ++i) Add(i);
        m_view.m_targetDistance = 400;
        m_view.JumpToTargets();
        for (int i = 0; i < 3; ++i) {
            Draw();
            g_renderer->ShowFrame(false);
        }
    }
    void Queue() { m_world.RenderObjects(m_view.m_viewMatrix); }
    void Draw() {
        g_3dDevice.Clear(0xff406040);
        Queue();
        g_renderer->DrawScene();
    }

private:
    void Add(int i) {
        ActorRecord record;
        record.id = i + 1;
        record.job = 1;
        record.sex = i % 2;
        record.head = i % 20;
        record.headPalette = i % 8 + 1;
        record.weapon = 1101 | 2101 << 16;
        record.accessories = {1, 2, 3};
        CPc* pc = m_world.AddActor(std::make_unique<CPc>());
        pc->SendMsg(nullptr, kActorAppearStandingEx, PtrArg(&record));
        pc->SetAction(32);
        pc->m_rotation = static_cast<float>(i % 8 * 45);
        pc->m_pos = {static_cast<float>(i % kRow - kRow / 2) * 5, 0,
                     static_cast<float>(i / kRow - kCharacters / kRow / 2) * 5};
        pc->UpdateDirAction();
    }

    const Device m_device{1024, 768};
    CWorld m_world;
    CView m_view{m_world};
};

void Characters(benchmark::State& state) {
    Crowd crowd;
    if (g_renderer == nullptr) return state.SkipWithError("no device");
    for (auto _ : state) {
        crowd.Draw();
        g_renderer->ShowFrame(false);
        g_3dDevice.GetGraphics()->Wait();
    }
}

void TheirBareQuads(benchmark::State& state) {
    Crowd crowd;
    if (g_renderer == nullptr) return state.SkipWithError("no device");
    const GlFrame frame = NoteGlFrame([&] { crowd.Draw(); });
    for (auto _ : state) {
        frame.Play();
        g_renderer->ShowFrame(false);
        g_3dDevice.GetGraphics()->Wait();
    }
}

void QueueingThem(benchmark::State& state) {
    Crowd crowd;
    if (g_renderer == nullptr) return state.SkipWithError("no device");
    for (auto _ : state) {
        crowd.Queue();
        state.PauseTiming();
        g_renderer->ResetLists();
        state.ResumeTiming();
    }
}

}  // namespace

BENCHMARK(TheirBareQuads)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK(Characters)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK(QueueingThem)->Unit(benchmark::kMicrosecond);
