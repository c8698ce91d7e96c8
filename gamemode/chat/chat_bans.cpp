// Chat bans, which operators (members of the game's staff) impose and lift.
#include "session/chat/chat_bans.h"

#include <algorithm>

#include "core/service.h"
#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "session/session.h"
#include "shell/packet_values.h"
#include "shell/packet_writer.h"
#include "ui/mode_messages.h"

namespace {

void ChangeManner(int account, MannerChange change, int minutes) {
    constexpr int kMaxMinutes = 30000;
    // Here nothing is sent, but `LiftBan` and `ImposeBan` still update the session's list.
    if (g_serverType == kInternationalServer) return;
    // Clamping keeps the minutes within the 16-bit field: -5 is sent as 0, and 40000 as 30000.
    PacketWriter(kAskChangeManner).U32(account).U8(change).U16(std::clamp(minutes, 0, kMaxMinutes)).Send();
}

// The message carries only the minutes, so `m_banTargetId` must already hold the target's account.
void LiftBan(CGameMode& mode, int minutes) {
    ChangeManner(mode.m_banTargetId, kChatBanLifted, minutes);
    g_session.m_chatBans.RemoveLatestBan(mode.m_banTargetId, minutes);
}
void ImposeBan(CGameMode& mode, int minutes) {
    ChangeManner(mode.m_banTargetId, kChatBanImposed, minutes);
    g_session.m_chatBans.Add(mode.m_banTargetId, minutes);
}

constexpr GameMessage kChatBansMessages[] = {
    On<kModeLiftChatBan, LiftBan>,
    On<kModeImposeChatBan, ImposeBan>,
};

}  // namespace

constinit const GameHandlers kChatBansHandlers{{}, kChatBansMessages, {}};
