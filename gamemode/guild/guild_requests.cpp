// Requests about guilds: to found one, invite, leave, expel, or become allies. The master also changes the
// ranks, the notice and the emblem.
#include <algorithm>

#include "core/service.h"
#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "gamemode/requests.h"
#include "render/texts/msg_strings.h"
#include "render/texts/text_encoding.h"
#include "session/chat/chat_line_kind.h"
#include "session/guild/guild.h"
#include "session/options.h"
#include "session/session.h"
#include "shell/packet_values.h"
#include "shell/packet_writer.h"
#include "ui/chat.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"

namespace {

constexpr std::size_t kMaxPacketBytes = 2048, kHeaderBytes = 4;  // The server doesn't accept larger packets.

// The charset code is put in front before the cut, so it uses up bytes of the same field, and a
// text that is too long loses its end rather than its code. One byte stays free for the closing
// zero: a field of 40 bytes takes 39 bytes of code and text together.
void AppendTypedText(PacketWriter& packet, const std::string& text, std::size_t fieldBytes) {
    packet.FixedText(TruncateText(AddCharsetCode(text), fieldBytes - 1), fieldBytes);
}

PacketWriter& AppendOwnIds(PacketWriter& packet) {
    return packet.U32(g_session.m_accountId).U32(g_session.m_charId);
}

// --- Simple requests

template <PacketId id>
void SendRequestToPlayer(CGameMode&, int account) {
    // The other player's account comes first, then the sender's own account and character.
    // Inviting to a guild and asking for an alliance differ only in the packet id.
    PacketWriter packet(id);
    AppendOwnIds(packet.U32(account)).Send();
}

// --- Founding and leaving

void CreateGuild(CGameMode&, const std::string& name) {
    constexpr int kServiceWithoutHash = kPortugueseService;
    const std::string wideSpace = "　";
    // Compares with the whole ideographic space, which takes several bytes, and only at both ends.
    // A wide space inside the name passes.
    if (name.starts_with(wideSpace) || name.ends_with(wideSpace)) {
        Report("Can NOT use space in Guild Name !!", Rgb(255, 0x96, 0x6e));
    } else if (g_serviceType == kServiceWithoutHash && name.find('#') != std::string::npos) {
        g_windowMgr.ErrorMsg(MsgStr(kTextPaidDaysLeft));
    } else if (!IsReadableByAll(name)) {
        // The name is sent as typed, without the charset code that `AppendTypedText` adds, so the
        // packet gives other clients no hint how to read it.
        g_windowMgr.ErrorMsg(MsgStr(kTextNameCannotBeUsed));
    } else if (name.size() >= kNameBytes) {
        // Counts bytes, not characters. A long name is refused instead of being cut like the
        // reasons and notices.
        g_windowMgr.ErrorMsg(MsgStr(kTextNameTooLong));
    } else {
        PacketWriter(kAskFoundGuild).U32(g_session.m_charId).FixedText(name, kNameBytes).Send();
    }
}

// The player has to type the name of the guild, so that no guild is dissolved by mistake.
void DissolveGuild(CGameMode&, const std::string& name) {
    if (!g_guild->isMaster) return;
    // The names must match byte for byte, so a difference in case is enough to refuse. The name
    // travels in a field of `kReasonBytes` here, not of `kNameBytes` as in `CreateGuild`.
    if (name != g_guild->name)
        Report(MsgStr(kTextGuildNameWrong), kRefusalColor, kGuildLine);
    else
        PacketWriter(kAskBreakUpGuild).FixedText(name, kReasonBytes).Send();
}

// Only asks the server. `g_guild` isn't changed here, so the player still counts as a member after
// the request is sent.
void LeaveGuild(CGameMode&, const std::string& reason) {
    PacketWriter packet(kAskLeaveGuild);
    AppendOwnIds(packet.U32(g_guild->guildId));
    AppendTypedText(packet, reason, kReasonBytes);
    packet.Send();
}

void ExpelMember(CGameMode&, const GuildMemberKey& member, const std::string& reason) {
    // The right to expel is enough without being master. With neither, the request ends without a
    // message.
    if (!g_guild->isMaster && !g_guild->mayExpel) return;
    PacketWriter packet(kAskExpelFromGuild);
    packet.U32(member.guildId).U32(member.accountId).U32(member.charId);
    AppendTypedText(packet, reason, kReasonBytes);
    packet.Send();
}

// --- Changes by the master. They aren't sent if they don't fit into one packet.

void SendMemberPositions(CGameMode&, const std::vector<GuildPositionChange>& changes) {
    constexpr std::size_t kEntryBytes = 12;
    const std::size_t size = kHeaderBytes + kEntryBytes * changes.size();
    // At most 170 changes fit: 4 + 12 * 170 = 2044 bytes, while 171 would need 2056. A longer list
    // is dropped as a whole and not split into several packets.
    if (!g_guild->isMaster || changes.empty() || size > kMaxPacketBytes) return;
    PacketWriter packet(kAskChangeMemberPositions);
    // The names are bound by position, so they have to follow the order of the fields in
    // `GuildPositionChange`.
    for (const auto& [account, charId, position] : changes) packet.U32(account).U32(charId).U32(position);
    packet.Send();
}

void SendPositions(CGameMode&, const std::vector<GuildPositionInfo>& edits) {
    constexpr std::size_t kEntryBytes = 40;
    const std::size_t size = kHeaderBytes + kEntryBytes * edits.size();
    if (!g_guild->isMaster || edits.empty() || size > kMaxPacketBytes) return;
    PacketWriter packet(kAskChangeGuildPositions);
    for (const GuildPositionInfo& edit : edits) {
        // Both rights share one number: a position with both sends both bits, and one with neither
        // sends 0.
        const std::uint32_t rights =
            (edit.mayInvite ? kGuildMayInvite : 0u) | (edit.mayExpel ? kGuildMayExpel : 0u);
        packet.U32(edit.positionId).U32(rights).U32(edit.ranking).U32(edit.expTax);
        packet.FixedText(TruncateText(edit.title, kNameBytes - 1), kNameBytes);
    }
    packet.Send();
}

// Each text is cut to its own fixed field, so a long subject can't push out the notice, and the
// packet has the same size for every text. That is why there is no test against `kMaxPacketBytes`.
void SendNotice(CGameMode&, int guild, const std::string& subject, const std::string& text) {
    PacketWriter packet(kAskChangeGuildNotice);
    packet.U32(guild);
    AppendTypedText(packet, subject, kNoticeTitleBytes);
    AppendTypedText(packet, text, kNoticeBytes);
    packet.Send();
}

// --- Emblems

void SendEmblem(CGameMode&, const std::vector<std::uint8_t>& picture) {
    // The picture is the whole body of the packet, which leaves 2048 - 4 = 2044 bytes for it.
    if (!g_guild->isMaster || picture.empty() || picture.size() > kMaxPacketBytes - kHeaderBytes) return;
    PacketWriter(kAskChangeEmblem).Bytes(picture).Send();
}

// Keeps each guild once, in the order in which they were first wanted. If 7 is already in the
// list, queueing 7 again changes nothing. Guild 0 isn't queued.
void QueueEmblemRequest(CGameMode& mode, int guild) {
    std::vector<int>& wanted = mode.m_emblemRequests;
    if (guild != 0 && std::ranges::find(wanted, guild) == wanted.end()) wanted.push_back(guild);
}

// The guild leaves the queue before the tests, so its entry also disappears while emblems are
// switched off. Otherwise it would stay queued although nothing is requested.
void RequestEmblem(CGameMode& mode, int guild) {
    std::erase(mode.m_emblemRequests, guild);
    if (guild != 0 && g_session.m_options.isEmblemOn) PacketWriter(kAskEmblem).U32(guild).Send();
}

// --- Responses

struct CodedAnswer {
    int code;
    TextId text;
    TextColor color;
};

// clang-format off
constexpr CodedAnswer kFoundingAnswers[]   = {{kIsFounded, kTextGuildFounded, kCyanColor}, {kIsNotFounded, kTextGuildNotFounded, kGoldColor}, {kCannotFoundNow, kTextCannotFoundGuild, kGoldColor}, {3, kTextNothingToFoundGuild, kGoldColor}};
constexpr CodedAnswer kInvitationAnswers[]   = {{kInvitedCannotJoin, kTextCannotJoinGuild, kRefusalColor}, {kInvitationRefused, kTextGuildInvitationRefused, kRefusalColor}, {kInvitationAccepted, kTextGuildInvitationAccepted, kCyanColor}, {kPartyOrGuildIsFull, kTextGuildFull, kRefusalColor}};
constexpr CodedAnswer kAllianceAnswers[]    = {{0, kTextGuildsRelated, kGoldColor}, {kAllianceRefused, kTextAllianceRefused, kGoldColor}, {kAllianceAccepted, kTextAllianceAccepted, kCyanColor}, {3, kTextAllianceNotMade, kGoldColor},
                                 {4, kTextNoMoreAlliances, kGoldColor}, {5, kTextCannotMakeAlliance, kGoldColor}};
constexpr CodedAnswer kHostilityAnswers[]   = {{kHostilityDeclared, kTextGuildIsHostile, kCyanColor}, {1, kTextNoMoreHostileGuilds, kRefusalColor}, {kIsHostileAlready, kTextAlreadyHostile, kRefusalColor}, {kHostilityRefused, kTextCannotDeclareHostility, kRefusalColor}};
constexpr CodedAnswer kRequestAnswers[] = {{0, kTextRequestDone, kCyanColor}, {3, kTextRequestFailed, kGoldColor}, {4, kTextCannotRequestNow, kGoldColor}};
constexpr CodedAnswer kMannerAnswers[]    = {{0, kTextMannerChanged, kCyanColor}};
// clang-format on

template <const auto& answers, ChatLineKind kind = kGuildLine, typename Code = std::uint8_t>
void OnAnswer(CGameMode&, ByteReader& in) {
    const int code = static_cast<int>(in.Get<Code>());
    // The loop goes on after a match, so a code may appear only once in a table, or the player
    // would get several lines. A code without a row shows nothing.
    for (const CodedAnswer& answer : answers) {
        if (answer.code != code) continue;
        Report(MsgStr(answer.text), answer.color, kind);
    }
}

template <int window>
void OnQuestion(CGameMode&, ByteReader& in) {
    const int id = in.I32();
    const std::string name = in.FixedText(kNameBytes);
    // If no window can be made, the question is dropped without a message.
    if (UIWindow* question = g_windowMgr.MakeWindow(window)) Ask(*question, kShowProposal, id, name);
}

// clang-format off
constexpr GamePacket kGuildRequestsPackets[] = {
    {kTellRequestResult,   OnAnswer<kRequestAnswers, kGeneralLine, std::uint32_t>},
    {kTellMannerChanged,   OnAnswer<kMannerAnswers, kGeneralLine>},
    {kTellGuildFounded,    OnAnswer<kFoundingAnswers>},
    {kTellGuildAnswer,     OnAnswer<kInvitationAnswers>},
    {kTellAllianceAnswer,  OnAnswer<kAllianceAnswers>},
    {kTellHostilityAnswer, OnAnswer<kHostilityAnswers>},
    {kTellGuildInvitation, OnQuestion<kJoinGuildAcceptWnd>},
    {kTellAllianceAsked,   OnQuestion<kAllyGuildAcceptWnd>},
};
constexpr GameMessage kGuildRequestsMessages[] = {
    On<kModeSendEmblem, SendEmblem>,
    On<kModeSendMemberPositions, SendMemberPositions>,
    On<kModeSendPositions, SendPositions>,
    On<kModeRequestGuild, SendEmptyPacket<kAskGuild>>,
    On<kModeBreakUpGuild, DissolveGuild>,
    On<kModeRequestGuildPage, SendU32<kAskGuildPage>>,
    On<kModeRequestEmblem, RequestEmblem>,
    On<kModeRequestGuildMember, SendU32<kAskGuildMember>>,
    On<kModeLeaveGuild, LeaveGuild>,
    On<kModeExpelFromGuild, ExpelMember>,
    On<kModeCreateGuild, CreateGuild>,
    On<kModeAnswerGuild, SendTwoU32<kAskAnswerGuild>>,
    On<kModeInviteToGuild, SendRequestToPlayer<kAskInviteToGuild>>,
    On<kModeSendGuildNotice, SendNotice>,
    On<kModeAskAlliance, SendRequestToPlayer<kAskAlliance>>,
    On<kModeAnswerAlliance, SendTwoU32<kAskAnswerAlliance>>,
    On<kModeDeclareHostility, SendU32<kAskHostility>>,
    On<kModeQueueEmblemRequest, QueueEmblemRequest>,
    On<kModeEndRelation, SendTwoU32<kAskEndRelation>>,
};
// clang-format on

}  // namespace

// The third list is empty because this topic has no commands. With `constinit` the spans are set
// before any code runs, so the lookup tables can be built from them regardless of the order in
// which source files are initialised.
constinit const GameHandlers kGuildRequestsHandlers{kGuildRequestsPackets, kGuildRequestsMessages, {}};
