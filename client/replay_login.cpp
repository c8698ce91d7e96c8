// The states of the login mode that lead to a recording: a notice, the list of files, and the start of the
// playback. Nothing is sent to a server until the player returns to the login.
#include "client/login_mode.h"
#include "core/service.h"
#include "replay/replay_file_list.h"
#include "replay/replay_mgr.h"
#include "replay/session_state.h"
#include "session/map/map_rules.h"
#include "session/map/map_state.h"
#include "session/map/map_tables.h"
#include "session/session.h"
#include "shell/connection.h"
#include "shell/login_messages.h"
#include "shell/mode_mgr.h"
#include "ui/window_mgr.h"
#include "windows/login/notice_confirm_wnd.h"
#include "windows/npc/answers.h"

namespace {

constexpr char kWarningPicture[] = "유저인터페이스\\login_interface\\warning2.bmp";
constexpr char kListPicture[] = "유저인터페이스\\login_interface\\title.bmp";

void ShowNotice(Request<void> accepted) {
    ShowWallPaper(kWarningPicture);
    ShowNoticeBox(accepted);
}

void OpenReplaySelection() {
    g_windowMgr.RemoveAllWindows();
    ShowWallPaper(kListPicture);
    g_windowMgr.MakeWindow(kSelectReplayDataWnd);
}

void EnterReplay() {
    const ReplayInfo& info = GetReplayMgr().GetInfo();
    GetReplayMgr().SetMode(ReplayMode::kStopped);
    g_session.ResetForReplay();
    g_session.SetCharName(info.charName);
    g_session.SetPlayerSex(info.playerSex != 0);
    g_session.m_mapName = info.mapName;
    g_session.m_mapRules.type = info.mapType;
    g_session.SetPlayerPos(info.x, info.y, info.direction & 7);
    // Otherwise the game would load the player's own settings for the recorded character.
    g_session.m_map.isFirstAfterLogin = false;
    // The clock of the playback starts at 0. The last answer counts as given a second before, so that the
    // first one in the recording is accepted.
    g_lastNpcAnswerTime = static_cast<std::uint32_t>(-1000);
    ReadSessionChunk(kCharacterChunk, GetReplayMgr().ReadChunk(kCharacterChunk));
    g_modeMgr.Switch(CModeMgr::kGame, ToWorldFileName(info.mapName).c_str());
}

}  // namespace

bool IsReplayStart(int state) {
    return state == kStateReplayAgain || state == kStateAfterReplay || state == kStateReplays ||
           state == kStateReplayFile;
}

void CLoginMode::OnReplayState(int state) {
    switch (state) {
        case kStateReplays: ShowNotice(kLoginListReplays); break;
        case kStateReplayFile: ShowNotice(kLoginPlayCommandLineReplay); break;
        case kStateReplayList:
        case kStateAfterReplay: OpenReplaySelection(); break;
        case kStateEnterReplay: EnterReplay(); break;
        case kStateReplayAgain:
            if (GetReplayFileList().OpenFile()) return EnterReplay();
            g_windowMgr.ErrorMsg(CanShowKorean() ? "리플레이 파일을 찾지 못하였습니다."
                                                 : "The replay could not be found.");
            SetNextState(kStateReplayList);
            break;
        default: break;
    }
}

void CLoginMode::ListReplays() {
    GetConnection()->SetBlocked(true);
    SetNextState(kStateReplayList);
}

void CLoginMode::PlayOpenedReplay() {
    GetConnection()->SetBlocked(true);
    SetNextState(kStateEnterReplay);
}

void CLoginMode::LeaveReplays() {
    GetConnection()->SetBlocked(false);
    SetNextState(GetFirstLoginState());
}

void CLoginMode::PlayCommandLineReplay() {
    GetConnection()->SetBlocked(true);
    if (!GetReplayFileList().OpenFile()) {
        g_windowMgr.ErrorMsg("No Replay File.");
        SetNextState(kStateReplayList);
    } else if (!GetReplayMgr().IsForThisServer()) {
        GetReplayMgr().Close();
        g_windowMgr.ErrorMsg("Server No Matching");
        Ask(kModeQuit);
    } else {
        SetNextState(kStateEnterReplay);
    }
}
