// A world in front of a camera, drawn without the rest of the client, and functions that measure its frames.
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

// Uses the sample game. If the machine has no suitable graphics device, `g_renderer` stays null and nothing
// can be drawn.
class Scene {
public:
    Scene() {
        OpenSampleGame();
        if (g_renderer == nullptr) return;
        [[maybe_unused]] static const bool isStarted = [] {
            g_session.Init();
            g_session.Start();
            StartUI();
            RegisterAllEffects();
            return true;
        }();
        m_view.m_targetDistance = 400;
        m_view.JumpToTargets();
    }
    void Queue() {
        // Drawing adds the rectangle of each object to `g_actorPickTree`, the list that is searched for the
        // object under the cursor. Clear the list before each frame, so that it doesn't grow.
        g_actorPickTree.Clear();
        m_world.RenderObjects(m_view.m_viewMatrix);
    }
    void Draw() {
        g_3dDevice.Clear(0xff406040);
        Queue();
        g_renderer->DrawScene();
    }

protected:
    // Draws a few frames, so that everything they need has been created and sent to the device.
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

// Counts the draw calls and all OpenGL calls of a frame. Unlike the time, these numbers are the same on every
// machine.
template <typename AScene>
void CountCalls(benchmark::State& state, AScene& scene) {
    const int before = g_3dDevice.GetGraphics()->GetDrawCallCount();
    const GlFrame frame = RecordGlFrame([&] { scene.Draw(); });
    state.counters["draws"] = g_3dDevice.GetGraphics()->GetDrawCallCount() - before;
    state.counters["calls"] = static_cast<double>(frame.calls.size());
}

// Measures whole frames, from queuing the first quad until the graphics card has finished.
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

// Repeats only the OpenGL calls of the frames that `MeasureFrames` draws. This takes less time than
// `MeasureFrames`. The difference is the time for the game's own code.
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
