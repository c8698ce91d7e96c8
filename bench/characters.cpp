// Measures drawing a crowd of fully equipped characters, and compares it with only sending the same quads to
// the device.
#include <benchmark/benchmark.h>

#include "bench/scene.h"
#include "session/character/jobs.h"
#include "world/actors/actions.h"
#include "world/actors/msg_effect.h"
#include "world/actors/pc.h"

namespace {

constexpr int kCharacters = 300, kRow = 20;

// All characters are in view. They stand ready to fight, so that their weapons and shields are visible.
class Crowd : public Scene {
public:
    Crowd() {
        if (g_renderer == nullptr) return;
        for (int i = 0; i < kCharacters; ++i) Add(i);
        WarmUp();
    }

protected:
    std::vector<CPc*> m_people;

private:
    void Add(int i) {
        ActorRecord record;
        record.id = i + 1;
        record.job = kSwordman;
        record.sex = i % 2;
        record.head = i % 20;
        record.headPalette = i % 8 + 1;
        record.weapon = 1101 | 2101 << 16;
        record.accessories = {1, 2, 3};
        CPc* pc = m_world.AddActor(std::make_unique<CPc>());
        pc->AppearStanding(record);
        pc->SetAction(kPersonIsReady);
        pc->m_rotation = static_cast<float>(i % 8 * 45);
        pc->m_pos = {static_cast<float>(i % kRow - kRow / 2) * 5, 0,
                     static_cast<float>(i / kRow - kCharacters / kRow / 2) * 5};
        pc->UpdateDirAction();
        m_people.push_back(pc);
    }
};

// Every third character has just been hit, and a damage number of three digits rises above it.
class Fight : public Crowd {
public:
    Fight() {
        if (g_renderer == nullptr) return;
        constexpr std::uint32_t kWhite = 0xffffffff;
        for (int i = 0; i < kCharacters; i += 3) m_people[i]->Marks().ShowNumber(123 + i, kWhite, kMarkDigit);
        for (int i = 0; i < 20; ++i) m_world.Process();
        WarmUp();
    }
};

void DrawCharacters(benchmark::State& state) { MeasureFrames<Crowd>(state); }
void DrawFightingCharacters(benchmark::State& state) { MeasureFrames<Fight>(state); }
void ReplayCharacterDrawCalls(benchmark::State& state) { MeasureReplayedFrames<Crowd>(state); }

void QueueCharacters(benchmark::State& state) {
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

BENCHMARK(ReplayCharacterDrawCalls)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK(DrawCharacters)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK(DrawFightingCharacters)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK(QueueCharacters)->Unit(benchmark::kMicrosecond);
