// Plays damaged recordings to their end, with all windows. `replays_fuzz 60` does this for 60 seconds.
#include <memory>

#include "gamemode/replay/replay.h"
#include "replay/replay_file_list.h"
#include "replay/replay_mgr.h"
#include "replay/session_state.h"
#include "shell/connection.h"
#include "tests/fuzz/fuzzer.h"
#include "tests/support/game_screen.h"
#include "ui/recorded_windows.h"
#include "windows/all_windows.h"

namespace {

std::unique_ptr<GameScreen> g_game;

// The game's clock moves only while a recording is played. The fuzzer itself needs the real time.
std::uint32_t g_time = 1000;
std::uint32_t GetRunningTime() { return g_time += 4; }

void OpenMap() {
    g_game.reset();
    g_game = std::make_unique<GameScreen>();
    RegisterAllWindows();
    platform::SetClockForTests(GetRunningTime);
}

void PlayRecording(const std::string& path) {
    constexpr int kFrames = 4;
    CReplayMgr& replay = GetReplayMgr();
    platform::SetClockForTests(GetRunningTime);
    if (replay.OpenFile("data\\" + path)) {
        GetConnection()->SetBlocked(true);
        replay.SetMode(ReplayMode::kStopped);
        g_modeMgr.Leave();
        ReadSessionChunk(kCharacterChunk, replay.ReadChunk(kCharacterChunk));
        g_modeMgr.Enter(CModeMgr::kGame, "small.rsw");
        replay.SetMode(ReplayMode::kPlaying);
        replay.SeekToTime(replay.GetInfo().length);
        for (int i = 0; i < kFrames && g_game->Mode().IsLooping(); ++i) g_game->RunFrame();
        if (!g_game->Mode().IsLooping()) OpenMap();
        g_windowMgr.RemoveAllWindows();
        replay.SetMode(ReplayMode::kNormal);
    }
    platform::SetClockForTests(nullptr);
}

// Returns a recording in which the player meets another player and sees an item. The date and time of the
// recording are 0, and then its data isn't scrambled. So the fuzzer can set a single field to a dangerous
// value.
std::string MakeRecording() {
    GameScreen& game = *g_game;
    game.Receive(PacketWriter(kTellArrivingV6).U8(0).U32(8).Skip(55).Text("Ann"));
    game.Receive(PacketWriter(kTellItemLies).U32(9).U16(540).U8(1).U16(9).U16(9).U16(1).Skip(2));
    for (const int id : {kSayDialogWnd, kItemStoreWnd, kExchangeWnd, kChatRoomWnd})
        g_windowMgr.MakeWindow(id);
    CReplayMgr& replay = GetReplayMgr();
    replay.CreateFile("seed.rrf", {.charName = "Mira", .mapName = "small"});
    replay.WriteChunkBytes(kCharacterChunk, WriteSessionChunk(kCharacterChunk));
    for (const int chunk : kSessionChunks) replay.WriteChunkBytes(chunk, WriteSessionChunk(chunk));
    for (const int chunk : kWorldChunks) replay.WriteChunkBytes(chunk, WriteWorldChunk(game.Mode(), chunk));
    replay.WriteChunkBytes(18, GetReplayWindowChunks());
    replay.MarkPacketStart();
    replay.ResetClock();
    replay.SetMode(ReplayMode::kRecording);
    game.Receive(PacketWriter(kTellDialogueLine).U32(7).Text("Welcome"));
    g_windowMgr.GetWindow(kSayDialogWnd)->SaveButtonEventToReplay(kIdOk);
    game.Receive(PacketWriter(kTellActorName).U32(8).FixedText("Ann", 24));
    replay.SetMode(ReplayMode::kNormal);
    replay.Close();
    const auto bytes = platform::ReadWholeFile("seed.rrf").value();
    return {bytes.begin(), bytes.end()};
}

std::vector<Format> Formats(TempClientFolder&) {
    OpenMap();
    const std::string recording = MakeRecording();
    platform::SetClockForTests(nullptr);
    return {{"rrf", {recording}, PlayRecording}};
}

}  // namespace

int main(int argc, char** argv) {
    const int result = Fuzz(Formats, argc, argv);
    g_game.reset();
    return result;
}
