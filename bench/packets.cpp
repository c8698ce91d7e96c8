// Measures how long the game takes for the packets that arrive in one second while the map is crowded: from
// reading their bytes to updating the actors and the chat window. This must take less time than a single
// frame.
#include <benchmark/benchmark.h>

#include <span>
#include <vector>

#include "bench/device.h"
#include "bench/game_folder.h"
#include "effect/catalogue.h"
#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "render/texts/language.h"
#include "session/map/server_clock.h"
#include "session/session.h"
#include "shell/mode_mgr.h"
#include "shell/packet_writer.h"
#include "ui/layouts.h"
#include "ui/ui_start.h"
#include "ui/window_mgr.h"
#include "windows/all_windows.h"
#include "world/map/world.h"
#include "world/space/packed_cells.h"
#include "world/world_callbacks.h"

namespace {

constexpr int kActors = 200, kFirstActor = 1000;
constexpr Cell kMiddle{60, 60};

using Packet = std::vector<std::uint8_t>;

Packet Bytes(PacketWriter& packet) {
    const auto bytes = packet.Get();
    return {bytes.begin(), bytes.end()};
}

std::uint32_t ActorId(int i) { return static_cast<std::uint32_t>(kFirstActor + i % kActors); }

// Runs the game mode on the meadow, with a crowd of monsters beside the player.
class Crowd {
public:
    Crowd() {
        OpenSampleGame();
        RegisterWorldCallbacks();
        RegisterAllEffects();
        ChooseLanguage();
        g_session.Init();
        g_session.Start();
        g_session.ResetForLogin();
        g_session.m_accountId = 1;
        g_session.SetPlayerPos(kMiddle.x, kMiddle.y, 4);
        StartUI();
        RegisterAllWindows();
        g_windowMgr.SetScreenSize(1024, 768);
        g_windowMgr.Layouts().Reset();
        g_modeMgr.SetFactory(CModeMgr::kGame, [] { return std::make_unique<CGameMode>(); });
        g_modeMgr.Enter(CModeMgr::kGame, "meadow.rsw");
        GetGameMode()->SetConnected(false);
        constexpr int kHare = 1063, kSpeed = 150;
        for (int i = 0; i < kActors; ++i) {
            Receive(Bytes(PacketWriter(kTellArrivingV2)
                              .U32(ActorId(i))
                              .U16(kSpeed)
                              .Skip(6)
                              .U16(kHare)
                              .Skip(30)
                              .Bytes(PackCellDir(CellOf(i).x, CellOf(i).y, i % 8))));
        }
    }
    ~Crowd() {
        g_modeMgr.Leave();
        g_windowMgr.Shutdown();
    }

    static Cell CellOf(int i) { return {kMiddle.x + i % 14, kMiddle.y + i % kActors / 14}; }
    static void Receive(std::span<const std::uint8_t> packet) { DispatchPacket(*GetGameMode(), packet); }

private:
    const Device m_device{1024, 768};
};

std::vector<Packet> MakePacketsOfOneSecond() {
    constexpr int kMoves = 2000, kAttacks = 500, kLines = 500, kMotion = 600;
    std::vector<Packet> packets;
    for (int i = 0; i < kMoves; ++i) {
        const Cell from = Crowd::CellOf(i), to = Crowd::CellOf(i + 17);
        packets.push_back(Bytes(PacketWriter(kTellActorWalk)
                                    .U32(ActorId(i))
                                    .Bytes(PackCellPair({from.x, from.y}, to))
                                    .U32(g_session.m_serverClock.Now())));
    }
    for (int i = 0; i < kAttacks; ++i) {
        packets.push_back(Bytes(PacketWriter(kTellActV1)
                                    .U32(ActorId(i))
                                    .U32(ActorId(i + 1))
                                    .U32(g_session.m_serverClock.Now())
                                    .U32(kMotion)
                                    .U32(kMotion)
                                    .U16(12)
                                    .U16(1)));
    }
    for (int i = 0; i < kLines; ++i)
        packets.push_back(
            Bytes(PacketWriter(kTellSaid).U32(ActorId(i)).Text("Hazel : who wants to see the pond?")));
    return packets;
}

void HandlePacketsOfOneSecond(benchmark::State& state) {
    Crowd crowd;
    if (g_renderer == nullptr || !GetGameMode()->IsOnMap()) return state.SkipWithError("no device or map");
    if (g_windowMgr.GetWindow(kNewChatWnd) == nullptr) return state.SkipWithError("no chat window");
    for (auto _ : state) {
        state.PauseTiming();
        GetGameMode()->OnUpdate();
        const std::vector<Packet> packets = MakePacketsOfOneSecond();
        state.ResumeTiming();
        for (const Packet& packet : packets) crowd.Receive(packet);
    }
}

}  // namespace

BENCHMARK(HandlePacketsOfOneSecond)->Unit(benchmark::kMillisecond)->Iterations(30);
