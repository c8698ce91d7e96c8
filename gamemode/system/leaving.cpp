#include "gamemode/system/leaving.h"

#include <utility>

#include "core/service.h"
#include "gamemode/chat/chat_log.h"
#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "platform/clock.h"
#include "render/texts/msg_strings.h"
#include "replay/replay_mgr.h"
#include "session/session.h"
#include "shell/client_info.h"
#include "shell/connection.h"
#include "shell/disconnect_reason.h"
#include "shell/login_messages.h"
#include "shell/mode_mgr.h"
#include "shell/packet_values.h"
#include "shell/packet_writer.h"
#include "ui/chat.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"

namespace {

constexpr char kLoginWorld[] = "login.rsw";

void Disconnect(CGameMode& mode) {
    GetConnection()->Disconnect();
    mode.SetConnected(false);
}

// After a replay, the login begins with the list of recordings.
void GoToLogin(LoginStart state) {
    g_chatLog.Close();
    g_greetingPending = false;
    g_startState = GetReplayMgr().IsInPlayback() ? kStateAfterReplay : state;
    g_modeMgr.Switch(CModeMgr::kLogin, kLoginWorld);
}

void BackToLogin(CGameMode&) { GoToLogin(kStateLogin); }

void ShowConnectionLost(CGameMode& mode) {
    mode.m_input.walkBlock.Begin();
    // Packets are held back until the new server lets the player in. If that hasn't happened yet, the text
    // says that the client couldn't connect.
    const bool wasWelcome = !GetConnection()->IsSendHeld();
    LeaveAfterMessage(mode, MsgStr(wasWelcome ? kTextConnectionLost : kTextCannotConnect), kModeBackToLogin);
}

// Call this when the player doesn't want to wait for the new server any longer.
void CancelConnecting(CGameMode& mode) {
    Disconnect(mode);
    BackToLogin(mode);
}

// Repeated requests don't extend the timeout.
void BeginExit(CGameMode& mode, PendingExit::Goal goal) {
    mode.m_pendingExit.goal = goal;
    if (!mode.m_pendingExit.answer.IsUnanswered()) mode.m_pendingExit.answer.Begin();
}

void RequestExit(CGameMode& mode) {
    if (GetReplayMgr().IsInPlayback()) return BackToLogin(mode);
    BeginExit(mode, PendingExit::kOutOfTheGame);
    PacketWriter(kAskLeave).Send();
}

void LeaveGame(CGameMode& mode, PendingExit::Goal goal) {
    mode.m_pendingExit = {};
    Disconnect(mode);
    // Otherwise the window would still be open for the next character.
    g_windowMgr.DeleteWindow(kSeekPartyWnd);
    if (goal == PendingExit::kToCharacters)
        GoToLogin(kStateReturnToCharacters);
    else
        Ask(kModeQuit);
}

void OnLeaveAnswer(CGameMode& mode, ByteReader& in) {
    const int answer = in.I16();
    if (answer == 0) return LeaveGame(mode, PendingExit::kOutOfTheGame);
    mode.m_pendingExit = {};
    if (answer == 1) Report(MsgStr(kTextCannotQuitNow), kRefusalColor);
}

void OnRestartAnswer(CGameMode& mode, ByteReader& in) {
    if (in.U8() == 1) return LeaveGame(mode, PendingExit::kToCharacters);
    mode.m_pendingExit = {};
}

void OnDisconnectReason(CGameMode& mode, ByteReader& in) {
    constexpr int kServiceWithMessage = kTaiwaneseService;
    const DisconnectReason& reason = FindDisconnectReason(in.U8());
    if (reason.reason == kThrownOutByOperator && g_serviceType != kServiceWithMessage) {
        Disconnect(mode);
        Ask(kModeQuit);
        return;
    }
    const bool isDebug = g_serviceType == kKoreanService && g_clientInfo.debugAccount != 0 &&
                         g_clientInfo.debugAccount == static_cast<std::uint32_t>(g_session.m_accountId);
    LeaveAfterMessage(mode, isDebug ? reason.codeName : MsgStr(reason.text), kModeQuit);
}

// clang-format off
constexpr GamePacket kLeavingPackets[] = {
    {kTellDisconnect, OnDisconnectReason},
    {kTellRestart,    OnRestartAnswer},
    {kTellLeave,      OnLeaveAnswer},
};
constexpr GameMessage kLeavingMessages[] = {
    On<kModeConnectionLost, ShowConnectionLost>,
    On<kModeLeaveGame, RequestExit>,
    On<kModeBackToLogin, BackToLogin>,
    On<kLoginCancelWaiting, CancelConnecting>,
};
// clang-format on

}  // namespace

constinit const GameHandlers kLeavingHandlers{kLeavingPackets, kLeavingMessages, {}};

void RequestCharacterSelection(CGameMode& mode) {
    BeginExit(mode, PendingExit::kToCharacters);
    PacketWriter(kAskRestart).U8(kRestartAtCharacters).Send();
}

void LeaveAfterServerTimeout(CGameMode& mode) {
    // In milliseconds since the last packet. After `kSilence`, the connection counts as lost. Before
    // `kPause`, it counts as working.
    constexpr std::uint32_t kSilence = 5000, kPause = kSilence / 2;
    if (!mode.m_pendingExit.answer.HasTimedOut()) return;
    const std::uint32_t silence = timeGetTime() - GetConnection()->GetLastReceiveTime();
    if (silence >= kSilence) return LeaveGame(mode, mode.m_pendingExit.goal);
    // The connection works, but the server doesn't let the player leave. So the request is dropped. Otherwise
    // a later interruption of the connection would end the game.
    if (silence < kPause) mode.m_pendingExit = {};
}

void LeaveAfterMessage(CGameMode& mode, const std::string& text, Request<void> next) {
    Disconnect(mode);
    if (mode.m_exitMessage) return;
    mode.m_exitMessage = ExitMessage{text, next};
    if (g_windowMgr.IsModalOpen()) g_windowMgr.SetModalAnswer(kIdCancel);
}

void ShowExitMessage(CGameMode& mode) {
    if (!mode.m_exitMessage || g_windowMgr.IsModalOpen()) return;
    const ExitMessage farewell = *std::exchange(mode.m_exitMessage, {});
    g_windowMgr.ErrorMsg(farewell.text);
    if (mode.IsLooping()) Ask(farewell.next);
}
