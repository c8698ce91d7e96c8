// A world before a camera, drawn without a client around it, and what a frame of it is measured against.
#pragma once

#include <benchmark/benchmark.h>

#include "bench/device.h"
#include "bench/game_folder.h"
#include "bench/gl_frame.h"
#include "effect/catalogue.h"
#include "session/session.h"
#include "ui/ui_start.h"
#include "world/map/world.h"
#include "world/view/pick.h"
#include "world/view/view.h"

// On the sample game. Without a fitting device `g_renderer` stays null, and there is nothing to draw.
class Scene {
public:
    Scene() {
        OpenSampleGame();
        if (g_renderer == nullptr) return;
        static const bool isStarted = [] {
            g_session.Init();
            g_session.Start();
            StartUI();
            RegisterAllEffects();
            return true;
        }();
        benchmark::DoNotOptimize(isStarted);
        m_view.m_targetDistance = 400;
        m_view.JumpToTargets();
    }
    void Queue() {
        g_actorPickTree.Clear();  // Each drawn object adds a box, as in a frame of the game.
        m_world.RenderObjects(m_view.m_viewMatrix);
    }
    void Draw() {
        g_3dDevice.Clear(0xff406040);
        Queue();
        g_renderer->DrawScene();
    }

protected:
    // Until all that frames need is built and sent to the device.
    void WarmUp() {
        for (int i = 0; i < 3; ++i) {
            Draw();
            g_renderer->ShowFrame(false);
        }
    }

private:
    const Device m_device{1024, 768};

protected:
    CWorld m_world;
    CView m_view{m_world};
};

// What a frame asks of the driver: unlike its time, the same on every machine.
template <typename AScene>
void CountCalls(benchmark::State& state, AScene& scene) {
    const int before = g_3dDevice.GetGraphics()->GetDrawCallCount();
    const GlFrame frame = RecordGlFrame([&] { scene.Draw(); });
    state.counters["draws"] = g_3dDevice.GetGraphics()->GetDrawCallCount() - before;
    state.counters["calls"] = static_cast<double>(frame.calls.size());
}

// A frame from the first quad to the last pixel.
template <typename AScene>
void MeasureFrames(benchmark::State& state) {
    AScene scene;
    if (g_renderer == nullptr) return state.SkipWithError("no device");
    for (auto _ : state) {
        scene.Draw();
        g_renderer->ShowFrame(false);
        g_3dDevice.GetGraphics()->WaitForGpu();
    }
    CountCalls(state, scene);
}

// The same quads, sent to the device by nobody who had to think about them.
template <typename AScene>
void MeasureReplayedFrames(benchmark::State& state) {
    AScene scene;
    if (g_renderer == nullptr) return state.SkipWithError("no device");
    const GlFrame frame = RecordGlFrame([&] { scene.Draw(); });
    for (auto _ : state) {
        frame.Play();
        g_renderer->ShowFrame(false);
        g_3dDevice.GetGraphics()->WaitForGpu();
    }
}
