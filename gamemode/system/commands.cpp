#include "gamemode/system/commands.h"

#include <algorithm>

#include "core/service.h"
#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "platform/clock.h"
#include "platform/window.h"
#include "render/texts/msg_strings.h"
#include "session/chat/chat_commands.h"
#include "session/chat/chat_state.h"
#include "session/guild/guild.h"
#include "session/options.h"
#include "session/party/party.h"
#include "session/session.h"
#include "shell/packet_values.h"
#include "shell/packet_writer.h"
#include "ui/chat.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"
#include "world/actors/player.h"
#include "world/map/world.h"
#include "world/space/directions.h"

namespace {

// --- Lines that were typed into the chat

// Returns the request that sends a typed line to the right chat. `marked` is the chat that the player has
// selected for this line only, with "%" or "$" before it, or with Ctrl or Alt held. If the chat window is set
// to everybody, the line goes to the marked chat. If the window is set to the party or the guild, the line
// goes there. Marking that same chat then sends the line to everybody.
Request<void, std::string> ChooseChatRequest(ChatTarget marked) {
    const bool hasParty = !g_session.m_party.members.IsEmpty(), hasGuild = g_guild->guildId != 0;
    if (g_session.m_options.isBattleChat) return kModeChannelChat;
    if (g_session.m_chat.target == kToGuild && hasGuild)
        return marked == kToGuild ? kModePublicChat : kModeGuildChat;
    if (g_session.m_chat.target == kToParty)
        return marked == kToParty || !hasParty ? kModePublicChat : kModePartyChat;
    if (marked == kToParty && hasParty) return kModePartyChat;
    return marked == kToGuild ? kModeGuildChat : kModePublicChat;
}

template <bool isPublic>
void Say(CGameMode&, const GameCommand&, const ChatArguments& texts) {
    std::string line = texts[0];
    ChatTarget marked = platform::IsKeyDown(platform::kKeyControl) ? kToParty
                        : platform::IsKeyDown(platform::kKeyAlt)   ? kToGuild
                                                                   : kToAll;
    if (line.starts_with('%') || line.starts_with('$')) {
        if (line.size() == 1) return;
        marked = line[0] == '%' ? kToParty : kToGuild;
        line.erase(0, 1);
    }
    Ask(isPublic ? kModePublicChat : ChooseChatRequest(marked), line);
}

void GreetFriends(CGameMode&, const GameCommand&, const ChatArguments& texts) {
    const std::string& line = texts[0];
    const bool hasText = !line.empty();
    for (const PartyMemberInfo& member : g_session.m_friends) {
        constexpr bool kIsGreeting = true;
        Ask(kModeWhisper, member.name, "(Hi) " + (hasText ? line : "*^_^*"), kIsGreeting);
    }
    Report("[ To Friends ] : (Hi) " + (hasText ? line : "*^_^*"), Rgb(255, 255, 0x1e));
}

// --- Blocking whispers

void RequestIgnoredNames(CGameMode&, const GameCommand&, const ChatArguments&) {
    PacketWriter(kAskIgnoredNames).Send();
}

void IgnoreAll(CGameMode&, const GameCommand& row, const ChatArguments&) {
    PacketWriter(kAskIgnoreAll).U8(row.a).Send();
    if (row.a != kStopIgnoring) return;
    g_session.m_chat.ignoredNames.clear();
    g_session.m_chat.ignoredActors.clear();
}

void IgnoreName(CGameMode&, const GameCommand& row, const ChatArguments& texts) {
    if (texts[0].size() > kNameBytes) return;
    g_session.m_chat.ignoring[row.a].Add(texts[0]);
    PacketWriter(kAskIgnore).FixedText(texts[0], kNameBytes).U8(row.a).Send();
}

// --- The player's character

void StandUp(CGameMode&, const GameCommand&, const ChatArguments&) { GetWorld()->GetPlayer()->StandUp(); }
void SitDown(CGameMode&, const GameCommand&, const ChatArguments&) { GetWorld()->GetPlayer()->SitDown(); }

void TurnPlayer(CGameMode&, CPlayer& player, int headDir) {
    player.m_headDir = player.m_curMotion = headDir;
    Ask(kModeTurn, AngleToDir8(player.m_rotation), headDir);
}

bool CanTurn(const CPlayer& player) { return player.m_state == kStateStand || player.m_state == kStateSit; }

void TurnBody(CGameMode& mode, const GameCommand& row, const ChatArguments&) {
    CPlayer& player = *GetWorld()->GetPlayer();
    if (!CanTurn(player)) return;
    player.m_rotation += static_cast<float>(row.a);
    TurnPlayer(mode, player, 0);
}

// Informs the server when a sitting player has shaken their head five times in quick succession.
void CountHeadShake(CGameMode& mode) {
    constexpr std::uint32_t kMinShakeTime = 1500, kMaxShakeTime = 3000;  // In milliseconds, for five shakes.
    auto& shakes = mode.m_headShakes;
    const std::uint32_t now = timeGetTime();
    std::ranges::rotate(shakes, shakes.begin() + 1);
    shakes.back() = now;
    const std::uint32_t oldest = shakes.front();
    if (oldest == 0 || now - oldest < kMinShakeTime || now - oldest > kMaxShakeTime) return;
    shakes = {};
    Ask(kModeReportHeadShakes);
}

void ShakeHead(CGameMode& mode, const GameCommand&, const ChatArguments&) {
    enum { kRight = 1, kLeft = 2 };
    CPlayer& player = *GetWorld()->GetPlayer();
    if (!CanTurn(player)) return;
    TurnPlayer(mode, player, player.m_headDir == kRight ? kLeft : kRight);
    if (player.m_state == kStateSit) CountHeadShake(mode);
}

// --- Windows

// Opens the window for a new chat room. While the player's shop is open, this only shows an error message.
// While the player is setting up a shop, this only cancels the shop.
void OpenChatRoomSetup(CGameMode&, const GameCommand&, const ChatArguments&) {
    if (g_windowMgr.GetWindow(kMerchantItemMyShopWnd) != nullptr) {
        g_windowMgr.ErrorMsg(MsgStr(kTextNoShopBesideRoom));
    } else if (g_windowMgr.GetWindow(kMerchantShopMakeWnd) != nullptr) {
        g_windowMgr.Ask(kMerchantShopMakeWnd, kEndDeal);
    } else {
        g_windowMgr.MakeWindow(kChatRoomMakeWnd);
    }
}

void ToggleTips(CGameMode&, const GameCommand&, const ChatArguments&) {
    g_windowMgr.ToggleWindow(kTipOfTheDayWnd);
}

enum { kReport = 1 };

void SaveChatLogs(CGameMode&, const GameCommand&, const ChatArguments&) { GetChat().SaveLogs(); }
void SaveRoomLog(CGameMode&, const GameCommand& row, const ChatArguments&) {
    g_windowMgr.Ask(kChatRoomWnd, kSaveRoomLog, row.a == kReport);
}

// --- Requests to the server

void RequestDuelRecord(CGameMode&, const GameCommand&, const ChatArguments&) {
    if (!GetWorld()->m_isDuel) return;
    PacketWriter(kAskDuelRecord).U32(g_session.m_accountId).U32(g_session.m_charId).Send();
}

void SetPartyInvitations(CGameMode&, const GameCommand& row, const ChatArguments&) {
    PacketWriter(kAskTakePartyInvitations).U8(row.a).Send();
}

// clang-format off
constexpr GameCommand kCommands[] = {
    {kPlainText,        Say<false>},
    {kSlashSayToAll,    Say<true>},
    {kSlashHi,          GreetFriends},
    {kSlashEx,          RequestIgnoredNames},
    {kSlashExAll,       IgnoreAll,            kStartIgnoring},
    {kSlashInAll,       IgnoreAll,            kStopIgnoring},
    {kSlashExName,      IgnoreName,           kStartIgnoring},
    {kSlashInName,      IgnoreName,           kStopIgnoring},
    {kSlashStand,       StandUp},
    {kSlashSit,         SitDown},
    {kSlashDoriDori,    ShakeHead},
    {kSlashBingBing,    TurnBody,             45},
    {kSlashBangBang,    TurnBody,             -45},
    {kSlashChat,        OpenChatRoomSetup},
    {kSlashTip,         ToggleTips},
    {kSlashSaveChat,    SaveChatLogs},
    {kSlashSaveRoomLog, SaveRoomLog},
    {kSlashReportRoom,  SaveRoomLog,          kReport},
    {kSlashPvpInfo,     RequestDuelRecord},
    {kSlashAccept,      SetPartyInvitations, 0},
    {kSlashRefuse,      SetPartyInvitations, 1},
};
// clang-format on

constexpr GameMessage kCommandMessages[] = {On<kModeCommand, ExecuteCommand>};

}  // namespace

constinit const GameHandlers kCommandsHandlers{{}, kCommandMessages, kCommands};

void ExecuteCommand(CGameMode& mode, int command, const ChatArguments& texts) {
    if (command == kSlashWho && (g_serviceType == kTaiwaneseService || g_serviceType == kVietnameseService))
        command = kUnknownCommand;
    const GameCommand* row = FindGameCommand(command);
    if (row != nullptr) row->handler(mode, *row, texts);
}
