// Measures the logic tick of walking actors. Their paths are found before the measurement starts, so each
// tick only moves the actors along them.
#include <benchmark/benchmark.h>

#include "core/attr_res.h"
#include "platform/clock.h"
#include "session/map/server_clock.h"
#include "session/session.h"
#include "world/actors/game_actor.h"
#include "world/paths/path_finder.h"
#include "world/space/cells.h"

namespace {

std::uint32_t g_now = 100000;  // The time that the game's clock shows during the benchmark, in milliseconds.

class Walker : public CGameActor {
public:
    bool OnProcess() override { return ProcessState(); }
};

void TickWalkingActors(benchmark::State& state) {
    constexpr int kWalkers = 300;
    platform::SetClockForTests([] { return g_now; });
    C3dAttr grid;
    grid.SetSize(400, 400);
    g_pathFinder.SetAttr(&grid);
    std::vector<std::unique_ptr<Walker>> walkers;
    for (int i = 0; i < kWalkers; ++i) {
        walkers.push_back(std::make_unique<Walker>());
        walkers.back()->m_gid = i + 1;
        // In milliseconds per cell. This is so slow that the actors never arrive.
        walkers.back()->m_moveSpeed = 1000000;
        const WalkRecord walk{g_session.m_serverClock.Now(), {i, 100}, {i + 12, 110}};
        walkers.back()->Walk(walk);
    }
    for (auto _ : state) {
        g_now += 16;
        for (const auto& walker : walkers) walker->OnProcess();
    }
    state.SetItemsProcessed(state.iterations() * kWalkers);
    g_pathFinder.SetAttr(nullptr);
    platform::SetClockForTests(nullptr);
}
BENCHMARK(TickWalkingActors);

}  // namespace
