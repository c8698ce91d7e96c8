// Measures frames of a map:
// - the sample's meadow, compared with only repeating the OpenGL calls of the same frame
// - queuing that frame, compared with a loop that transforms the same vertices
// - a small map and one ten times as large. The camera sees an area of the same size on both maps
// On a busy machine, set LP_NUM_THREADS=0. The software driver then draws on the main thread, so you can
// compare the processor time instead of the real time.
#include "world/map/world.h"

#include <benchmark/benchmark.h>

#include <string>

#include "bench/device.h"
#include "bench/game_folder.h"
#include "bench/gl_frame.h"
#include "platform/clock.h"
#include "platform/files.h"
#include "sample/writers/map_writer.h"
#include "world/map/ground.h"
#include "world/view/view.h"

namespace {

// Writes a flat map with a tree every 45 units. Its ground has `cubes` x `cubes` cubes, which are squares of
// 2 x 2 cells.
void WriteFlatMap(const std::string& name, int cubes) {
    constexpr int kAway = 45;
    GroundFile ground{.width = cubes, .height = cubes, .textures = {"meadow\\grass.jpg"}};
    ground.surfaces = {{{0, 1, 0, 1}, {0, 0, 1, 1}, 0, 0, 0xffffffff}};
    ground.cubes.assign(std::size_t{1} * cubes * cubes, {{}, 0, -1, -1});
    WorldFile world;
    world.groundFile = name + ".gnd";
    world.attrFile = name + ".gat";
    const int trees = cubes * 5 / kAway;  // The number of trees from the centre to each edge.
    for (int i = 0; i < 4 * trees * trees; ++i) {
        RswModel& tree = world.models.emplace_back();
        tree.modelFile = "meadow\\tree.rsm";
        tree.position = {static_cast<float>((i % (2 * trees) - trees) * kAway), 0,
                         static_cast<float>((i / (2 * trees) - trees) * kAway)};
        tree.scale = {1, 1, 1};
    }
    platform::WriteWholeFile("data\\" + name + ".gnd", WriteGround(ground));
    platform::WriteWholeFile("data\\" + name + ".gat",
                             WriteAltitude(2 * cubes, 2 * cubes, std::vector<AttrCell>(4 * cubes * cubes)));
    platform::WriteWholeFile("data\\" + name + ".rsw", WriteWorld(world));
}

// A loaded map, with a camera that looks at its centre.
class Scene {
public:
    Scene(benchmark::State& state, const std::string& map) {
        OpenSampleGame();
        if (g_renderer == nullptr) {
            state.SkipWithError("no device");
            return;
        }
        if (map.starts_with("plain")) WriteFlatMap(map, std::stoi(map.substr(5)));
        if (!m_world.LoadWorld(map + ".rsw")) {
            state.SkipWithError("no map");
            return;
        }
        m_view.ResetCamera();
        constexpr int kSteps = 100;  // After this many steps, all models are loaded and on the graphics card.
        for (int i = 0; i < kSteps; ++i) {
            platform::SleepMilliseconds(20);
            Step();
            if (i < kSteps - 10) continue;
            DrawFrame();
            Show();
        }
    }
    void Step() {
        m_world.Process();
        m_world.GetGround()->UpdateWater();
        m_view.OnProcess();
    }
    void Queue() { m_view.Render(); }
    void DrawFrame() {
        g_3dDevice.Clear(0xff000000);
        Queue();
        g_renderer->DrawScene();
    }
    static void Show() { g_renderer->ShowFrame(false); }

private:
    const Device m_device{1024, 768};
    CWorld m_world;
    CView m_view{m_world};
};

void DrawMap(benchmark::State& state, const char* map) {
    Scene scene(state, map);
    for (auto _ : state) {
        scene.Step();
        scene.DrawFrame();
        scene.Show();
        g_3dDevice.GetGraphics()->WaitForGpu();
    }
}

void ReplayMapDrawCalls(benchmark::State& state, const char* map) {
    Scene scene(state, map);
    if (state.error_occurred()) return;
    const GlFrame frame = RecordGlFrame([&] { scene.DrawFrame(); });
    for (auto _ : state) {
        frame.Play();
        scene.Show();
        g_3dDevice.GetGraphics()->WaitForGpu();
    }
}

void QueueMap(benchmark::State& state, const char* map) {
    Scene scene(state, map);
    for (auto _ : state) {
        scene.Queue();
        state.PauseTiming();
        g_renderer->ResetLists();
        scene.Show();  // Begins a new frame. This takes longer than what is measured, so the timer is paused.
        state.ResumeTiming();
    }
}

void TransformVertices(benchmark::State& state, const char* map) {
    Scene scene(state, map);
    if (state.error_occurred()) return;
    const GlFrame frame = RecordGlFrame([&] { scene.DrawFrame(); });
    std::vector<TLVertex> vertices(frame.vertices.size());
    const Matrix view = GetView()->m_viewMatrix;
    for (auto _ : state) {
        for (std::size_t i = 0; i < vertices.size(); ++i)
            g_renderer->ProjectVertex(frame.vertices[i], view, vertices[i]);
        benchmark::DoNotOptimize(vertices.data());
    }
}

}  // namespace

BENCHMARK_CAPTURE(ReplayMapDrawCalls, meadow, "meadow")->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK_CAPTURE(DrawMap, meadow, "meadow")->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK_CAPTURE(TransformVertices, meadow, "meadow")->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(QueueMap, meadow, "meadow")->Unit(benchmark::kMicrosecond)->Iterations(300);
BENCHMARK_CAPTURE(DrawMap, small_map, "plain64")->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK_CAPTURE(DrawMap, large_map, "plain200")->Unit(benchmark::kMillisecond)->UseRealTime();
