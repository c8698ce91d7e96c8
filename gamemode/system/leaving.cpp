#include "gamemode/system/leaving.h"

#include <utility>

#include "core/service.h"
#include "gamemode/chat/chat_log.h"
#include "gamemode/game_mode.h"
#include "gamemode/subjects.h"
#include "platform/clock.h"
#include "render/texts/msg_strings.h"
#include "replay/replay_mgr.h"
#include "session/session.h"
#include "shell/client_info.h"
#include "shell/connection.h"
#include "shell/disconnect_reason.h"
#include "shell/login_messages.h"
#include "shell/mode_mgr.h"
#include "shell/packet_words.h"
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

// A replay ends where the player chose it.
void GoToLogin(LoginStart state) {
    g_chatLog.Close();
    g_greetingPending = false;
    g_startState = GetReplayMgr().IsPlaying() ? kStateAfterReplay : state;
    g_modeMgr.Switch(CModeMgr::kLogin, kLoginWorld);
}

void BackToLogin(CGameMode&) { GoToLogin(kStateLogin); }

void TellLostConnection(CGameMode& mode) {
    mode.m_input.contact.Begin();
    const bool wasWelcome = !GetConnection()->IsHolding();  // else a new server never let him in
    LeaveAfterWords(mode, MsgStr(wasWelcome ? kTextConnectionLost : kTextCannotConnect), kModeBackToLogin);
}

// The new server keeps the player waiting.
void GiveUpWaiting(CGameMode& mode) {
    Disconnect(mode);
    BackToLogin(mode);
}

// Who asks again and again doesn't wait longer for that.
void BeginDeparture(CGameMode& mode, Departure::Goal goal) {
    mode.m_departure.goal = goal;
    if (!mode.m_departure.answer.IsAsked()) mode.m_departure.answer.Begin();
}

void AskToLeave(CGameMode& mode) {
    if (GetReplayMgr().IsPlaying()) return BackToLogin(mode);
    BeginDeparture(mode, Departure::kOutOfTheGame);
    PacketWriter(kAskLeave).Send();
}

void Leave(CGameMode& mode, Departure::Goal goal) {
    mode.m_departure = {};
    Disconnect(mode);
    g_windowMgr.DeleteWindow(kSeekPartyWnd);  // or the next character would find it open
    if (goal == Departure::kToCharacters)
        GoToLogin(kStateReturnToCharacters);
    else
        Ask(kModeQuit);
}

void OnLeaveAnswer(CGameMode& mode, ByteReader& in) {
    const int answer = in.I16();
    if (answer == 0) return Leave(mode, Departure::kOutOfTheGame);
    mode.m_departure = {};
    if (answer == 1) Report(MsgStr(kTextCannotQuitNow), kRefusalColor);
}

void OnRestartAnswer(CGameMode& mode, ByteReader& in) {
    if (in.U8() == 1) return Leave(mode, Departure::kToCharacters);
    mode.m_departure = {};
}

void OnDisconnectReason(CGameMode& mode, ByteReader& in) {
    constexpr int kServiceThatTells = kTaiwaneseService;
    const DisconnectReason& reason = FindDisconnectReason(in.U8());
    if (reason.reason == kThrownOutByOperator && g_serviceType != kServiceThatTells) {
        Disconnect(mode);
        Ask(kModeQuit);
        return;
    }
    const bool isDebug = g_serviceType == kKoreanService && g_clientInfo.debugAccount != 0 &&
                         g_clientInfo.debugAccount == static_cast<std::uint32_t>(g_session.m_accountId);
    LeaveAfterWords(mode, isDebug ? reason.codeName : MsgStr(reason.text), kModeQuit);
}

// clang-format off
constexpr GamePacket kLeavingPackets[] = {
    {kTellDisconnect, OnDisconnectReason},
    {kTellRestart,    OnRestartAnswer},
    {kTellLeave,      OnLeaveAnswer},
};
constexpr GameMessage kLeavingMessages[] = {
    On<kModeConnectionLost, TellLostConnection>,
    On<kModeLeaveGame, AskToLeave>,
    On<kModeBackToLogin, BackToLogin>,
    On<kLoginCancelWaiting, GiveUpWaiting>,
};
// clang-format on

}  // namespace

constinit const GameSubject kLeavingSubject{kLeavingPackets, kLeavingMessages, {}};

void AskForCharacters(CGameMode& mode) {
    BeginDeparture(mode, Departure::kToCharacters);
    PacketWriter(kAskRestart).U8(kRestartAtCharacters).Send();
}

void LeaveSilentServer(CGameMode& mode) {
    constexpr std::uint32_t kSilence = 5000, kPause = kSilence / 2;  // milliseconds
    if (!mode.m_departure.answer.IsOverdue()) return;
    const std::uint32_t silence = timeGetTime() - GetConnection()->LastHeard();
    if (silence >= kSilence) return Leave(mode, mode.m_departure.goal);
    // It talks and won't let him go: he plays on, and no later stall may end his game.
    if (silence < kPause) mode.m_departure = {};
}

void LeaveAfterWords(CGameMode& mode, const std::string& text, Request<void> next) {
    Disconnect(mode);
    if (mode.m_farewell) return;
    mode.m_farewell = Farewell{text, next};
    if (g_windowMgr.IsModalOpen()) g_windowMgr.SetModalAnswer(kIdCancel);
}

void ShowFarewell(CGameMode& mode) {
    if (!mode.m_farewell || g_windowMgr.IsModalOpen()) return;
    const Farewell farewell = *std::exchange(mode.m_farewell, {});
    g_windowMgr.ErrorMsg(farewell.text);
    if (mode.IsLooping()) Ask(farewell.next);
}
