#include "gamemode/game_mode.h"

#include <algorithm>

#include "core/callback_scheduler.h"
#include "core/error_msg.h"
#include "core/res_mgr.h"
#include "core/service.h"
#include "gamemode/chat/chat_log.h"
#include "gamemode/handler_tables.h"
#include "gamemode/hud/hud.h"
#include "gamemode/input/follow_target.h"
#include "gamemode/input/world_input.h"
#include "gamemode/lower_layers.h"
#include "gamemode/map/map_entry.h"
#include "gamemode/map/map_properties.h"
#include "gamemode/map/minimap.h"
#include "gamemode/names/name_balloon.h"
#include "gamemode/replay/replay.h"
#include "gamemode/trade/trade_offer.h"
#include "platform/clock.h"
#include "platform/files.h"
#include "platform/settings.h"
#include "render/device.h"
#include "render/frame_timer.h"
#include "render/overlays.h"
#include "render/renderer.h"
#include "render/sound_mgr.h"
#include "render/texture.h"
#include "replay/replay_mgr.h"
#include "session/account_rights.h"
#include "session/character/player_state.h"
#include "session/map/map_state.h"
#include "session/map/map_tables.h"
#include "session/options.h"
#include "session/session.h"
#include "session/session_config.h"
#include "shell/connection.h"
#include "shell/mode_mgr.h"
#include "shell/tips.h"
#include "ui/chat.h"
#include "ui/mode_messages.h"
#include "ui/shortcut_settings.h"
#include "ui/window_mgr.h"
#include "world/effects/effect_mgr.h"
#include "world/map/ground.h"
#include "world/map/world.h"
#include "world/paths/path_finder.h"
#include "world/view/pick.h"
#include "world/view/view.h"
#include "world/weather/weather.h"

namespace {

constexpr std::uint32_t kPurgeInterval = 15000;
constexpr std::size_t kMaxPictureBytes = 64 << 20;
// Only for this regional edition, the client saves the path of its folder in the settings, where other
// programs read it.
constexpr int kServiceWithClientPath = kVietnameseService;
// After a long pause, the world doesn't catch up on all the ticks that it has missed.
constexpr int kMaxTicksPerFrame = 60;

// Returns whether the request can be handled while a map loads, without a world and a player. All other
// requests are ignored during that time, for example those from keys that the player presses.
bool WorksWhileLoading(const RequestCall& call) {
    return call.Is(kModeQuit) || call.Is(kModeGetWorldFile) || call.Is(kModeScreenShot) ||
           call.Is(kModeBackToLogin);
}

void SaveClientPath() {
    platform::UserSettings().SetText(g_sessionConfig.registryKey, "VEXPATH", platform::ClientFolder());
}

void ShowLoadingScreen() {
    g_renderer->Clear(true);
    g_windowMgr.SetWallPaper(nullptr);
    g_windowMgr.RemoveAllWindowsExceptChat();
    g_windowMgr.SetWindowShow(kNewChatWnd, false);
    g_windowMgr.MakeWindow(kLoadingWnd);
    ShowLoadProgress(0);
}

// Continues the chat log of an administrator. The first map after a login begins a new file.
void ContinueChatLog() {
    if (!g_session.m_options.savesChat || !g_session.HasAccountRight(kAdminRight)) return;
    if (g_session.m_map.isFirstAfterLogin) g_chatLog.Start();
    GetChat().AddLine("Now Auto chat Save System is ENABLED.", kGoldColor);
}

// Shows the tip of the day, once per run of the program.
void ShowTip() {
    static bool isShown = false;
    if (isShown || GetReplayMgr().IsInPlayback()) return;
    isShown = true;
    if (!AreTipsShown() || GetTips().empty()) return;
    g_windowMgr.MakeWindow(kTipOfTheDayWnd);
    // The Enter key still belongs to the chat until the player clicks the tip.
    if (UIWindow* const chat = g_windowMgr.GetWindow(kNewChatWnd)) g_windowMgr.MoveToTop(chat);
}

void UpdateOverlayFlags() {
    g_overlays.isTeamMap = GetWorld()->m_isTeamFight;
    g_overlays.screenEffects = g_session.m_options.isEffectOn;
}

}  // namespace

CGameMode* GetGameMode() { return g_modeMgr.GetGameMode(); }

CGameMode::CGameMode() { ConnectLowerLayers(); }
CGameMode::~CGameMode() = default;

// At the end of each stay on a map, the screen becomes black and the music fades out. The next mode brings
// both back.
int CGameMode::Run() {
    const int result = CMode::Run();
    FadeOut();
    return result;
}

void CGameMode::OnInit(const char* worldName) {
    m_mapName = worldName;
    m_connected = !GetReplayMgr().IsInPlayback();
    m_names.SetPlainName(g_session.m_accountId, g_session.GetCharName());
    m_names.SetCharName(g_session.m_charId, g_session.GetCharName());
    SelectEmblemSource();
    g_session.m_status.weight = g_session.m_status.maxWeight = 0;
    ShowLoadingScreen();
    if (EnterMap()) return;
    GetConnection()->Disconnect();
    m_connected = false;
    Ask(kModeBackToLogin);
}

bool CGameMode::EnterMap() {
    m_world = std::make_unique<CWorld>();
    m_view = std::make_unique<CView>(*m_world);
    m_view->ResetCamera();
    if (!m_world->LoadWorld(m_mapName)) return false;
    m_isOnMap = true;
    g_teamScoreA = g_teamScoreB = -1;
    ScaleWorldMapMarks();
    m_namePosition = ReadNameBalloonPos();
    SetupCameraForMap(*this);
    PlayMapMusic(*this);
    SetFogAndBackgroundColor(*this);
    ContinueChatLog();
    ResetMap(*this);
    RestoreRecordedWorld(*this);
    ShowTip();
    ResetFrameTimer();  // The time that loading took must not cause any logic ticks.
    return true;
}

void CGameMode::OnExit() {
    g_soundMgr.StopAllSamples();
    if (m_isOnMap) {
        TakeBackOffers();  // Puts the offered items back, because a trade doesn't continue on the next map.
        SaveCameraView(*this);
        SaveNameBalloonPos(m_namePosition);
        // A replay shows the shortcuts of another player.
        if (!GetReplayMgr().IsInPlayback()) SaveShortcutSettings();
    }
    ResetMapState();
    ForgetStatePackets(true);
    if (g_serviceType == kServiceWithClientPath) SaveClientPath();
    m_isOnMap = false;
    g_weather.ClearWeather();
    g_effectMgr.DeleteAll();
    m_mousePointer = nullptr;
    g_pathFinder.SetAttr(nullptr);
    if (m_world) m_world->Clear();
    m_view.reset();
    m_world.reset();
    g_actorPickTree.Clear();
    for (const char* type : {"rsm", "rsw", "gat"}) GetResMgr()->UnloadType(type);
    g_texMgr.Purge();
    g_renderer->ResetLists();
    g_renderer->ReleaseSpriteTextures();
}

void CGameMode::Answer(RequestCall& call) {
    if (!m_isOnMap && !WorksWhileLoading(call)) return;
    const GameMessage* row = FindGameMessage(call.Number());
    row != nullptr ? row->answer(*this, call) : CMode::Answer(call);
}

// Runs one frame. If a packet or a click ends the stay on this map, the logic stops, but the frame is still
// drawn.
void CGameMode::OnUpdate() {
    PumpWindowMessages();
    ShowDeferredErrors();
    PollPackets();
    UpdateReplay();
    LeaveAfterServerTimeout(*this);
    ShowExitMessage(*this);
    if (!m_isOnMap) return;
    if (m_loop) RunLogic();
    GetConnection()->SendQueued();  // Send the packets of this frame's clicks before drawing.
    if (g_deviceLost) {
        g_deviceLost = false;
        g_windowMgr.InvalidateAllWindows();
    }
    DrawFrame();
    TakeScreenShot();
    SendStatRaises(*this);
    CancelMakingAfterTimeout(*this);
    CloseRoomAfterTimeout(*this);
}

void CGameMode::RunLogic() {
    g_callbackScheduler.RunDue();
    ProcessInput(*this);
    if (!m_loop) return;
    UpdateFollowing(*this);
    m_notice.Process();
    m_sounds.PlayDue();
    if (m_mapSettings.playsBgmAgain && g_soundMgr.IsBgmDone()) {
        m_mapSettings.playsBgmAgain = false;
        PlayMapMusic(*this);
    }
    SendKeepAlive(*this);
    if (timeGetTime() - m_lastPurge >= kPurgeInterval) {
        m_lastPurge = timeGetTime();
        g_renderer->PurgeSpriteTextures();
        GetResMgr()->PurgeDownTo(kMaxPictureBytes);
    }
    const int ticks = std::min(GetFrameTicks(), kMaxTicksPerFrame);
    const TickClockScope clock;
    for (int tick = 0; tick < ticks && m_loop; ++tick) RunTick();
}

void CGameMode::RunTick() {
    g_effectMgr.Process();
    m_world->Process();
    m_world->GetGround()->UpdateWater();
    m_view->OnProcess();
    g_weather.Process();
}

void CGameMode::DrawFrame() {
    if (!g_isWindowVisible) {
        // Normally, the renderer deletes ended effects after it has drawn a frame. Here, no frame is drawn.
        g_effectMgr.DeletePending();
        return g_3dDevice.SkipFrame();
    }
    g_renderer->ClearToBackground();
    g_actorPickTree.Clear();
    MoveTargetMarker(*this);
    m_view->Render();
    PositionNames(*this);
    PlacePlayerGauge(*this);
    DrawMinimap(*this);
    UpdateNpcPictureWindow(*this);
    g_windowMgr.DrawWallPaper();
    g_windowMgr.Render();
    DrawRank(*this);
    DrawCountdown(*this);
    DrawDraggedIcon(*this);
    DrawCursor();
    DrawTargetLevel(*this);
    UpdateFade();
    if (g_renderer->DrawScene()) {
        UpdateOverlayFlags();
        g_renderer->DrawOverlays();
        g_renderer->ShowFrame(true);
    }
}
