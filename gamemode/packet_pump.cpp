#include "gamemode/packet_pump.h"

#include <utility>

#include "core/service.h"
#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "gamemode/replay/replay.h"
#include "platform/clock.h"
#include "render/texts/format_text.h"
#include "render/texts/msg_strings.h"
#include "replay/replay_mgr.h"
#include "session/map/server_clock.h"
#include "session/session.h"
#include "shell/connection.h"
#include "shell/packet_writer.h"
#include "ui/mode_messages.h"

namespace {

constexpr std::uint32_t kKeepAliveInterval = 12000;
constexpr std::uint32_t kHour = 3600000;

int g_lastPlayHourNotice = 0;  // The hours in the last reminder. Kept when the map changes.

// Tells players of the Korean edition every hour how long they have played. Players of the Vietnamese edition
// are reminded after three and after five hours to take a break.
void ShowPlayTimeReminder(CGameMode& mode) {
    const int hours = static_cast<int>((timeGetTime() - g_loginTime) / kHour);
    if (g_serviceType == kKoreanService) {
        if (std::exchange(g_lastPlayHourNotice, hours) == hours || hours < 1) return;
        mode.m_notice.Show(FormatText(
            hours < 3 ? "%d 시간이 경과했습니다." : "%d 시간이 경과했습니다. 잠시 쉬었다 하시기 바랍니다.",
            hours));
    } else if (g_serviceType == kVietnameseService && (hours == 3 || hours == 5)) {
        // This runs again and again for a whole hour, so it must not replace other notices.
        mode.m_notice.ShowReminder(
            FormatText("%d %s", hours, MsgStr(hours == 3 ? kTextTakeABreak : kTextStopAndRest)));
    }
}

void OnServerTick(CGameMode& mode, ByteReader& in) {
    const std::uint32_t tick = in.U32();
    if (mode.m_pump.isClockSet)
        g_session.m_serverClock.Sync(tick);
    else
        g_session.m_serverClock.Set(tick);
    mode.m_pump.isClockSet = true;
    g_session.m_serverClock.OnResponse();
}

constexpr GamePacket kServerClockPackets[] = {{kTellServerTime, OnServerTick}};

}  // namespace

constinit const GameHandlers kServerClockHandlers{kServerClockPackets, {}, {}};

void CGameMode::PollPackets() {
    if (GetReplayMgr().IsInPlayback()) return PlayRecordedPackets(*this);
    ShowPlayTimeReminder(*this);
    CVexConnection* connection = GetConnection();
    const bool isAlive = !m_connected || connection->Poll();
    if (g_greetingPending) {
        std::uint8_t greeting[4];
        if (connection->ReadBytes(greeting, sizeof greeting, true) > 0) g_greetingPending = false;
    } else {
        // A separate buffer for each call, because a handler may open a modal box, which receives more
        // packets.
        PacketBuffer buffer;
        for (auto packet = TakeNextPacket(buffer); !packet.empty(); packet = TakeNextPacket(buffer)) {
            if (GetReplayMgr().IsRecording()) GetReplayMgr().RecordPacket(packet);
            KeepStatePacket(packet);
            if (!DispatchPacket(*this, packet)) connection->DiscardReceived();
        }
    }
    if (!isAlive && m_loop) Ask(kModeConnectionLost);
}

void SendKeepAlive(CGameMode& mode, bool force) {
    const std::uint32_t now = timeGetTime();
    const bool isDue = now - mode.m_pump.lastKeepAlive >= kKeepAliveInterval;
    if (!force && !isDue && !g_session.m_serverClock.IsRequestDue()) return;
    mode.m_pump.lastKeepAlive = now;
    g_session.m_serverClock.OnRequestSent();
    PacketWriter(kAskServerTime).U32(now).Send();
}
