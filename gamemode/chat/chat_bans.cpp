// Chat bans, given and lifted by operators.
#include <algorithm>

#include "core/service.h"
#include "gamemode/game_mode.h"
#include "gamemode/subjects.h"
#include "session/session.h"
#include "shell/packet_writer.h"
#include "ui/mode_messages.h"

namespace {

constexpr int kTestServer = 3;
enum BanKind { kLift = 0, kImpose = 1 };

std::intptr_t ChangeManner(CGameMode&, const MessageArgs& args) {
    constexpr std::intptr_t kMost = 30000;
    if (g_serverType == kTestServer) return 0;
    PacketWriter(0x149)
        .U32(static_cast<std::uint32_t>(args.p1))
        .U8(static_cast<std::uint32_t>(args.p2))
        .U16(static_cast<std::uint32_t>(std::clamp<std::intptr_t>(args.p3, 0, kMost)))
        .Send();
    return 0;
}

std::intptr_t LiftBan(CGameMode& mode, const MessageArgs& args) {
    mode.SendMsg(kModeManner, mode.m_banTargetId, kLift, args.p1);
    g_session.RemoveChatBan(mode.m_banTargetId, static_cast<int>(args.p1));
    return 0;
}
std::intptr_t ImposeBan(CGameMode& mode, const MessageArgs& args) {
    mode.SendMsg(kModeManner, mode.m_banTargetId, kImpose, args.p1);
    g_session.AddChatBan(mode.m_banTargetId, static_cast<int>(args.p1));
    return 0;
}

constexpr GameMessage kMessages[] = {
    {kModeManner, ChangeManner},
    {kModeLiftChatBan, LiftBan},
    {kModeImposeChatBan, ImposeBan},
};

}  // namespace

constinit const GameSubject kChatBansSubject{{}, kMessages, {}};
