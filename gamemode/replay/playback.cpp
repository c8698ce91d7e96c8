// Plays a recording. Its packets replace those of the server, and nothing is sent.
#include <optional>
#include <utility>

#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "gamemode/replay/replay.h"
#include "platform/clock.h"
#include "render/frame_timer.h"
#include "render/sound_mgr.h"
#include "replay/replay_mgr.h"
#include "replay/session_state.h"
#include "session/map/memorial_dungeon.h"
#include "session/session.h"
#include "shell/connection.h"
#include "shell/login_messages.h"
#include "shell/mode_mgr.h"
#include "ui/focus.h"
#include "ui/mode_messages.h"
#include "ui/recorded_windows.h"
#include "ui/window_mgr.h"
#include "world/actors/player.h"
#include "world/map/world.h"

namespace {

struct Place {
    int x, y;
};
// The position of the recorder's window while the map changes. Empty if the window wasn't open.
std::optional<Place> g_recorderPosition;

// Returns whether the packet ends the game. In a replay, it would end the program or wait for a server.
bool IsExitPacket(std::span<const std::uint8_t> packet) {
    const int id = packet[0] | packet[1] << 8;
    return id == kTellDisconnect || id == kTellRestart || id == kTellLeave;
}

void RestoreWorldState(CGameMode& mode) {
    const CReplayMgr& replay = GetReplayMgr();
    for (const int chunk : kSessionChunks) ReadSessionChunk(chunk, replay.ReadChunk(chunk));
    for (const int chunk : kWorldChunks) ReadWorldChunk(mode, chunk, replay.ReadChunk(chunk));
    // The player's condition may already have been outdated when the recording began. Then it must not freeze
    // the player's next attack.
    GetWorld()->GetPlayer()->m_isBodyStateCurrent = false;
    // The windows that open below belong to the recording, not to the viewer.
    const UIFocus::ServerActionScope byServer;
    ReadReplaySettingsChunks(replay.ReadChunk(kWindowSettingsChunk));
    ReadReplayWindowChunks(replay.ReadChunk(kWindowsChunk));
    if (g_session.m_memorialDungeon.isShown) g_windowMgr.MakeWindow(kMemorialDunWnd);
}

// Applies the speed of the replay to the animations of all actors.
void ApplyReplaySpeed() {
    GetWorld()->GetPlayer()->ScaleMotionDelay(1);
    for (CGameActor* actor : GetWorld()->GetActors()) actor->ScaleMotionDelay(1);
}

void Play(CGameMode&) {
    if (GetReplayMgr().IsStopped()) GetReplayMgr().SetMode(ReplayMode::kPlaying);
}
void Pause(CGameMode&) {
    if (GetReplayMgr().GetMode() == ReplayMode::kPlaying) GetReplayMgr().SetMode(ReplayMode::kStopped);
}
void SpeedUpReplay(CGameMode&) {
    GetReplayMgr().SpeedUp();
    ApplyReplaySpeed();
}
void SlowDownReplay(CGameMode&) {
    GetReplayMgr().SlowDown();
    ApplyReplaySpeed();
}

template <int startState>
void LeaveReplay(CGameMode&) {
    if (!GetReplayMgr().IsInPlayback()) return;
    GetReplayMgr().SetMode(ReplayMode::kStopped);
    GetReplayMgr().ResetSpeed();
    g_startState = startState;
    g_modeMgr.Switch(CModeMgr::kLogin, "login.rsw");
}

void DispatchDuePackets(CGameMode& mode) {
    // A separate buffer for each call, because a modal box handles packets, too.
    std::array<std::uint8_t, CVexConnection::kMaxPacket> buffer;
    while (mode.IsLooping()) {
        const auto packet = GetReplayMgr().ReadPacket(buffer);
        if (packet.empty()) break;
        if (!IsExitPacket(packet)) DispatchPacket(mode, packet);
    }
}

// Runs the world while the player jumps to a later time of the recording. To save time, only one tick per
// second runs until the last 16 seconds of the jump, in which all ticks run. In the other ticks, only walking
// actors move, so that they stop at the right position. If the player leaves this map before the end of the
// jump, one tick every 16 seconds is enough to remove the effects and actors that have ended.
void StepWorldWhileSeeking(CGameMode& mode) {
    const CReplayMgr& replay = GetReplayMgr();
    const std::uint32_t interval = replay.IsSkippingMapChanges() ? 16000 : 1000;  // In milliseconds.
    if (replay.GetTicksToSkip() == 0 || replay.GetPlayTime() % interval < kTickTime) return mode.RunTick();
    if (replay.IsSkippingMapChanges()) return;
    const auto walk = [](CGameActor& actor) {
        if (actor.m_state == kStateWalk) actor.ProcessState();
    };
    walk(*GetWorld()->GetPlayer());
    for (CGameActor* actor : GetWorld()->GetActors()) walk(*actor);
}

constexpr GameMessage kPlaybackMessages[] = {
    On<kModePlayReplay, Play>,
    On<kModePauseReplay, Pause>,
    On<kModeRewindReplay, LeaveReplay<kStateReplayAgain>>,
    On<kModeReplayFaster, SpeedUpReplay>,
    On<kModeReplaySlower, SlowDownReplay>,
    On<kModeLeaveReplay, LeaveReplay<kStateAfterReplay>>,
};

}  // namespace

constinit const GameHandlers kPlaybackHandlers{{}, kPlaybackMessages, {}};

// A jump plays the recording very fast: the clock advances, but no frames are drawn and no sounds are played.
// A frame is drawn only now and then, so that the player can leave.
void PlayRecordedPackets(CGameMode& mode) {
    // In microseconds. After this time, the jump is interrupted to draw a frame.
    constexpr std::int64_t kPicture = 100'000;
    CReplayMgr& replay = GetReplayMgr();
    DispatchDuePackets(mode);
    const std::int64_t begin = platform::Microseconds();
    const bool hasSound = std::exchange(g_soundOn, false);
    while (replay.IsSeeking() && replay.GetMode() == ReplayMode::kPlaying && mode.IsLooping() &&
           platform::Microseconds() - begin < kPicture) {
        platform::AdvanceClock(kTickTime);
        replay.UpdateClock();
        StepWorldWhileSeeking(mode);
        DispatchDuePackets(mode);
    }
    g_soundOn = hasSound;
}

void BeginReplayMapChange() {
    CReplayMgr& replay = GetReplayMgr();
    if (replay.GetMode() == ReplayMode::kPlaying) replay.SetMode(ReplayMode::kPlayingMapChange);
    if (!replay.IsRecording()) return;
    replay.SetMode(ReplayMode::kRecordingMapChange);
    g_recorderPosition.reset();
    if (const UIWindow* window = g_windowMgr.GetWindow(kReplayRECControlWnd))
        g_recorderPosition = {window->X(), window->Y()};
}

void RestoreRecordedWorld(CGameMode& mode) {
    CReplayMgr& replay = GetReplayMgr();
    if (!replay.IsStopped()) return;
    replay.ResetPlayback();
    replay.ResetSpeed();
    replay.ResetClock();
    RestoreWorldState(mode);
    replay.RewindPackets();
    g_windowMgr.SetWindowShow(kNewChatWnd, replay.HasOption(kReplayChat));
}

void ReopenReplayWindows() {
    CReplayMgr& replay = GetReplayMgr();
    if (replay.GetMode() == ReplayMode::kRecordingMapChange) {
        replay.SetMode(ReplayMode::kRecording);
        UIWindow* window = g_recorderPosition ? g_windowMgr.MakeWindow(kReplayRECControlWnd) : nullptr;
        if (window != nullptr) window->Move(g_recorderPosition->x, g_recorderPosition->y);
    }
    if (!replay.IsInPlayback()) return;
    if (replay.GetMode() == ReplayMode::kPlayingMapChange) replay.SetMode(ReplayMode::kPlaying);
    g_windowMgr.MakeWindow(kReplayControlWnd);
}
