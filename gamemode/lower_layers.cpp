/*
 * Passes calls from the session and the world on to the running game mode, and draws the frames of
 * the loading screen. The mode is looked up anew at each call and never stored, because the calls
 * can come while no game mode is running. Then the functions that need the mode itself return an
 * empty value or do nothing. Some requests reach it as messages through `Ask`, others read or
 * change its members directly.
 */
#include "gamemode/lower_layers.h"

#include "gamemode/companions/companion_ai.h"
#include "gamemode/game_mode.h"
#include "gamemode/input/follow_target.h"
#include "platform/clock.h"
#include "render/renderer.h"
#include "replay/replay_mgr.h"
#include "session/character/player_state.h"
#include "session/higher_layers.h"
#include "session/map/server_clock.h"
#include "session/session.h"
#include "shell/mode_mgr.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"
#include "world/actors/game_actor.h"
#include "world/higher_layers.h"

namespace {

class SessionGameImpl : public SessionGame {
public:
    bool IsInGame() override { return GetGameMode() != nullptr; }
    std::uint32_t GetGameTime() override {
        // During playback, the time of the recording counts, so that whatever is timed with it
        // follows the recording and not the real clock.
        return GetReplayMgr().IsInPlayback() ? GetReplayMgr().GetGameTime() : timeGetTime();
    }
    void ScheduleServerTimeRequest(std::uint32_t milliseconds) override {
        g_session.m_serverClock.ScheduleRequest(milliseconds);
    }
    bool HasServerAnsweredSince(std::uint32_t time) override {
        // In playback there is no server that could answer, so waiting for it would never end.
        if (GetReplayMgr().IsInPlayback() || g_session.m_serverClock.HasAnsweredSince(time)) return true;
        // In milliseconds. After this time, the client asks for the server's time again, because the server
        // doesn't answer every request, for example between two maps.
        constexpr std::uint32_t kAskAgain = 5000;
        ScheduleServerTimeRequest(kAskAgain);
        return false;
    }
    void ShakeCamera() override { Ask(kModeShakeCamera, kLongShake); }
    void ShowEmotion(int emotion) override { Ask(kModeEmotion, emotion); }
    void SaveShortcut(int slot) override { Ask(kModeSaveShortcut, slot); }
    std::string GetActorName(int actorId) override {
        const CGameMode* mode = GetGameMode();
        return mode == nullptr ? std::string() : mode->m_names.GetActorName(actorId);
    }
    std::string GetNameOrRequest(int charId) override {
        CGameMode* mode = GetGameMode();
        return mode == nullptr ? std::string() : mode->m_names.GetCachedName(charId);
    }
    void SetPendingStat(PlayerStat stat, std::uint8_t amount) override {
        // The value of the stat is used directly as the index, so the array needs a place for each
        // `PlayerStat`.
        if (CGameMode* mode = GetGameMode())
            mode->m_actions.pendingStatRaise[static_cast<int>(stat)] = amount;
    }
    bool IsActorInView(int actorId) override { return FindActor(actorId) != nullptr; }
};

class WorldGameImpl : public WorldGame {
public:
    void OnPlayerRevived() override {
        CGameMode* mode = GetGameMode();
        if (mode == nullptr) return;
        mode->m_actions.itemUse.End();
        mode->m_actions.drop.End();
    }
    void OnPlayerArrived() override { OnFollowingArrived(); }
    void ClearPendingItemUse() override {
        if (CGameMode* mode = GetGameMode()) mode->m_actions.itemUse.End();
    }
    NpcMark GetNpcMark(int actorId) override {
        const CGameMode* mode = GetGameMode();
        if (mode == nullptr) return {};
        // Uses `find`, because `[]` would add an empty mark for each NPC that has none.
        const auto mark = mode->m_marks.quests.find(actorId);
        return mark != mode->m_marks.quests.end() ? NpcMark{mark->second.picture, mark->second.color}
                                                  : NpcMark{};
    }
    std::unique_ptr<CompanionAi> CreateCompanionAi(AiKind kind) override {
        return std::make_unique<CMercenaryAI>(kind);
    }
    void OnLoadProgress(int percent) override { ShowLoadProgress(percent); }
};

}  // namespace

void ConnectLowerLayers() {
    // Both objects live until the program ends, so the pointers registered below stay valid. A
    // second call registers the same objects again.
    static SessionGameImpl sessionGame;
    static WorldGameImpl worldGame;
    SetSessionGame(&sessionGame);
    SetWorldGame(&worldGame);
}

void ShowLoadProgress(int percent) {
    // In milliseconds, between two frames. More frames would only slow the loading down.
    constexpr std::uint32_t kPictureTime = 16;
    static std::uint32_t lastPicture = 0;
    // Runs at every call, even if no frame is drawn below, so that the window keeps reacting to
    // the system during a long load.
    PumpWindowMessages();
    g_windowMgr.Ask(kLoadingWnd, kShowProgress, percent);
    // A call with 0 percent is always drawn, so the start of loading is seen at once. After that,
    // a call 10 milliseconds after the last frame only updates the window's progress, and one
    // after 16 draws again.
    if (percent > 0 && timeGetTime() - lastPicture < kPictureTime) return;
    // Taken before drawing, so the time that drawing needs counts towards the 16 milliseconds.
    lastPicture = timeGetTime();
    g_windowMgr.DrawWallPaper();
    g_windowMgr.Render();
    // The frame is shown only if the scene could be drawn.
    if (g_renderer->DrawScene()) g_renderer->ShowFrame(false);
}
