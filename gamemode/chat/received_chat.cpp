// Public, party and guild chat from the server. The lines appear in the chat, and in balloons above the
// speakers. While the player is in a chat room, public lines are shown there instead.
#include "core/service.h"
#include "gamemode/chat/chat_log.h"
#include "gamemode/chat/chat_rooms.h"
#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "render/texts/text_encoding.h"
#include "session/chat/chat_line_kind.h"
#include "session/chat/chat_state.h"
#include "session/companions/companions.h"
#include "session/options.h"
#include "session/session.h"
#include "shell/client_info.h"
#include "ui/chat.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"
#include "world/actors/game_actor.h"
#include "world/map/world.h"

namespace {

// The speaker may have no actor on this map, as with a distant party member. Then there is no
// balloon, and the callers still add their line to the chat.
void ShowBalloon(int actorId, const std::string& text, TextColor color = kNoColor) {
    if (CGameActor* actor = FindActor(actorId)) actor->Windows().Say(text, color);
}

TextColor GetYellowColor() {
    return g_serviceType == kThaiService       ? Rgb(0, 255, 255)
           : g_serviceType == kEuropeanService ? Rgb(255, 0x8d, 0x1d)
                                               : Rgb(255, 255, 0);
}

// Lines from accounts with a special color are added as general lines and appear even if the
// player hides public chat. Other lines obey that option.
void AddPublicLine(int actorId, const std::string& text, TextColor color) {
    const auto account = static_cast<std::uint32_t>(actorId);
    if (const TextColor special = GetSpecialAidColor(account); special != kNoColor)
        GetChat().AddLine(text, special, kGeneralLine);
    else if (!g_session.m_options.IsPublicChatHidden())
        GetChat().AddLine(text, color, kPublicLine);
}

// Returns whether the packet is longer than anything that a client can send. Such packets are ignored.
bool IsTooLong(const ByteReader& in, std::size_t longest) { return in.Position() + in.BytesLeft() > longest; }

void OnActorChat(CGameMode&, ByteReader& in) {
    // The limit counts the bytes already read as well as those left. It is 4 more than in
    // `OnOwnChat`, because this packet also carries a 4-byte actor id.
    if (IsTooLong(in, 264)) return;
    const int actorId = in.I32();
    const std::string text = in.FixedText(in.BytesLeft());
    // Ignoring goes by actor id and comes before all output, so an ignored line doesn't reach the
    // room, the balloon or the log.
    if (g_session.m_chat.ignoredActors.contains(actorId)) return;
    if (IsInRoom()) {
        g_windowMgr.Ask(kChatRoomWnd, kAddRoomLine, text, Rgb(0x22, 0x22, 0x22));
    } else {
        // Checked before `AddPublicLine`, so the option that hides public chat doesn't affect
        // these lines.
        if (IsYellowAid(actorId))
            GetChat().AddLine(text, GetYellowColor(), kPublicLine);
        else
            AddPublicLine(actorId, text, kWhite);
        // Shown even if the option kept the line out of the chat. The log below gets the line too.
        ShowBalloon(actorId, text);
    }
    g_chatLog.Append(text);
}

// Sending a line doesn't display it; the player sees it when this packet arrives. It has no actor
// id, so the balloon uses the player's account id.
void OnOwnChat(CGameMode&, ByteReader& in) {
    if (IsTooLong(in, 260)) return;
    const std::string text = in.FixedText(in.BytesLeft());
    if (IsInRoom()) {
        g_windowMgr.Ask(kChatRoomWnd, kAddRoomLine, text, Rgb(0, 0x78, 0));
    } else {
        GetChat().AddLine(text, kGreen, kPublicLine);
        ShowBalloon(g_session.m_accountId, text);
    }
    g_chatLog.Append(text);
}

void OnActorChatNamed(CGameMode&, ByteReader& in) {
    if (IsTooLong(in, 288)) return;
    const int actorId = in.I32();
    // The name isn't used, but its field must be passed over, or it would become the start of the
    // text.
    in.Skip(kNameBytes);
    const std::string text = in.FixedText(in.BytesLeft());
    if (g_session.m_chat.ignoredActors.contains(actorId)) return;
    AddPublicLine(actorId, text, Rgb(255, 0, 0x9b));
    ShowBalloon(actorId, text);
    g_chatLog.Append(text);
}

void OnPartyChat(CGameMode&, ByteReader& in) {
    if (IsTooLong(in, 264)) return;
    const int accountId = in.I32();
    const std::string text = in.FixedText(in.BytesLeft());
    // The player's own party lines also come from the server. The account id tells them apart,
    // which decides the color and whether `ShowLines` is called.
    const bool isOwn = IsMe(accountId);
    if (!isOwn) GetChat().ShowLines();
    GetChat().AddLine(text, isOwn ? Rgb(255, 0xc8, 0) : Rgb(255, 0xc8, 0xc8), kPartyLine);
    ShowBalloon(accountId, text);
    g_chatLog.Append(text);
}

void OnGuildChat(CGameMode&, ByteReader& in) {
    if (IsTooLong(in, 260)) return;
    const std::string text = in.FixedText(in.BytesLeft());
    // Unlike the option for public chat, this one also keeps the line out of the log. The packet
    // names no speaker, so guild lines have no balloon.
    if (g_session.m_options.hidesAllChat) return;
    GetChat().AddLine(text, Rgb(0xb4, 255, 0xb4), kGuildLine);
    g_chatLog.Append(text);
}

void OnActorBalloonText(CGameMode&, ByteReader& in) {
    constexpr std::size_t kMaxLength = 255;
    const int actorId = in.I32();
    // Text that is too long is cut here, where the chat handlers above drop the whole packet. The
    // text goes only to the balloon, not to the chat or the log.
    const std::string text = TruncateText(in.FixedText(in.BytesLeft()), kMaxLength);
    if (!text.empty()) ShowBalloon(actorId, text);
}

void OnActorColoredChat(CGameMode&, ByteReader& in) {
    constexpr std::size_t kMaxLength = 255;
    const int actorId = in.I32();
    const TextColor color = ColorFromBgr(in.U32());
    const std::string text = TruncateText(in.FixedText(in.BytesLeft()), kMaxLength);
    if (g_session.m_chat.ignoredActors.contains(actorId)) return;
    // The color comes from the packet, so the special colors and the option that hides public chat
    // play no part here.
    GetChat().AddLine(text, color);
    ShowBalloon(actorId, text, color);
    g_chatLog.Append(text);
}

void OnMarkedName(CGameMode& mode, ByteReader& in) {
    const int actorId = in.I32();
    // Any value except zero marks the name, and zero removes the mark. The id is read in its own
    // statement because it comes first in the packet.
    mode.m_names.MarkName(actorId, in.U32() != 0);
}

// clang-format off
constexpr GamePacket kReceivedChatPackets[] = {
    {kTellSaid,         OnActorChat},
    {kTellOwnLine,      OnOwnChat},
    {kTellSaidInParty,  OnPartyChat},
    {kTellSaidInGuild,  OnGuildChat},
    {kTellMarkedName,   OnMarkedName},
    {kTellSaidInColor,  OnActorColoredChat},
    {kTellSaidWithName, OnActorChatNamed},
    {kTellBalloon,      OnActorBalloonText},
};
// clang-format on

}  // namespace

constinit const GameHandlers kReceivedChatHandlers{kReceivedChatPackets, {}, {}};
