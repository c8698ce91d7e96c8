// What the player asks of his guild and of others: to found one, to invite, to leave, to expel, to be allies.
// The master also names positions, writes the notice and chooses the emblem.
#include "core/service.h"
#include "gamemode/chat/speech.h"
#include "gamemode/game_mode.h"
#include "gamemode/requests.h"
#include "gamemode/subjects.h"
#include "gamemode/system/reports.h"
#include "render/language.h"
#include "render/msg_strings.h"
#include "session/chat_line_kind.h"
#include "session/guild_info.h"
#include "session/session.h"
#include "shell/packet_writer.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"

namespace {

// Widths of fields in packets, in bytes. One byte of each stays free, so a guild name has at most
// 23 bytes and a reason 39.
constexpr std::size_t kNameBytes = 24, kReasonBytes = 40;
constexpr std::size_t kMostBytes = 2048, kHeadBytes = 4;  // the server takes no longer packets

// With the character set of what was typed, so that every member reads it right.
void PutTyped(PacketWriter& packet, const std::string& text, std::size_t fieldBytes) {
    const std::string code = g_language->GetCharsetCode(CLanguage::kInput);
    // Code and text are cut together. Cutting the text alone first would let the code push the
    // result beyond the field.
    packet.FixedText(CutLine(code + text, fieldBytes - 1), fieldBytes);
}

PacketWriter& PutOwnIds(PacketWriter& packet) {
    return packet.U32(Word(g_session.m_accountId)).U32(Word(g_session.m_charId));
}

// --- Requests without rules of their own

template <std::uint16_t id>
std::intptr_t AskAnother(CGameMode&, const MessageArgs& args) {
    PacketWriter packet(id);
    PutOwnIds(packet.U32(Word(args.p1))).Send();
    // Every handler in this file returns 0, also when it refuses a request, so the sender can't
    // tell from the result whether a packet went out.
    return 0;
}

// --- Founding and parting

std::intptr_t Found(CGameMode&, const MessageArgs& args) {
    constexpr int kServiceWithoutHash = 12;
    const std::string name = args.Text(), wideSpace = "　";
    if (name.starts_with(wideSpace) || name.ends_with(wideSpace)) {
        // The lowest byte of the colour is red: 0x6e96ff means red 0xff, green 0x96 and blue 0x6e.
        g_windowMgr.AddChatLine("Can NOT use space in Guild Name !!", 0x6e96ff);
    } else if (g_serviceType == kServiceWithoutHash && name.find('#') != std::string::npos) {
        g_windowMgr.ErrorMsg(MsgStr(1124));
    } else if (name.size() >= kNameBytes) {
        // A name of 23 bytes passes and one of 24 is refused, so the packet below needs no cut.
        g_windowMgr.ErrorMsg(MsgStr(531));
    } else {
        PacketWriter(0x165).U32(Word(g_session.m_charId)).FixedText(name, kNameBytes).Send();
    }
    return 0;
}

// The name is typed once more, so that no guild ends by mistake.
std::intptr_t BreakUp(CGameMode&, const MessageArgs& args) {
    const std::string name = args.Text();
    if (g_guildInfo.m_isMaster == 0) return 0;
    if (name != g_guildInfo.m_name)
        g_windowMgr.AddChatLine(MsgStr(366), kRefusalColor, kGuildLine);
    else
        PacketWriter(0x15d).FixedText(name, kReasonBytes).Send();
    return 0;
}

std::intptr_t Leave(CGameMode&, const MessageArgs& args) {
    PacketWriter packet(0x159);
    PutOwnIds(packet.U32(Word(g_guildInfo.m_guildId)));
    PutTyped(packet, args.Text(), kReasonBytes);
    packet.Send();
    return 0;
}

std::intptr_t Expel(CGameMode&, const MessageArgs& args) {
    const auto* target = args.Record<GuildMemberKey>();
    // The null test has to come first, because the ids are read from `target` below. A member
    // without the right to expel is ignored silently.
    if (target == nullptr || (g_guildInfo.m_isMaster == 0 && g_guildInfo.m_mayExpel == 0)) return 0;
    PacketWriter packet(0x15b);
    packet.U32(Word(target->guildId)).U32(Word(target->accountId)).U32(Word(target->charId));
    PutTyped(packet, TextOf(args.p2), kReasonBytes);
    packet.Send();
    return 0;
}

// --- The master's edits. What is too long for one packet stays.

std::intptr_t SendMemberPositions(CGameMode&, const MessageArgs&) {
    constexpr std::size_t kEntryBytes = 12;
    // A reference, not a copy: clearing it below empties the list in `g_guildInfo` itself.
    auto& changes = g_guildInfo.m_pendingMemberChanges;
    const std::size_t size = kHeadBytes + kEntryBytes * changes.size();
    // On any of these returns the changes stay pending. The limit allows 170 of them, since 4 + 12
    // * 170 = 2044.
    if (g_guildInfo.m_isMaster == 0 || changes.empty() || size > kMostBytes) return 0;
    PacketWriter packet(0x155);
    for (const auto& [charId, change] : changes)
        packet.U32(Word(change.m_accountId)).U32(Word(charId)).U32(Word(change.m_positionId));
    packet.Send();
    // Sent changes have to go, or the next call would send them again together with the new ones.
    changes.clear();
    return 0;
}

std::intptr_t SendPositions(CGameMode&, const MessageArgs&) {
    // Four 32-bit values make 16 bytes, and the title field adds 24. This has to match what the
    // loop appends. At most 51 edits fit: 4 + 40 * 51 = 2044.
    constexpr std::size_t kEntryBytes = 40;
    auto& edits = g_guildInfo.m_pendingPositionEdits;
    const std::size_t size = kHeadBytes + kEntryBytes * edits.size();
    if (g_guildInfo.m_isMaster == 0 || edits.empty() || size > kMostBytes) return 0;
    PacketWriter packet(0x161);
    for (const auto& [id, edit] : edits) {
        const std::uint32_t rights =
            (edit.m_mayInvite != 0 ? kGuildMayInvite : 0u) | (edit.m_mayExpel != 0 ? kGuildMayExpel : 0u);
        packet.U32(Word(id)).U32(rights).U32(Word(edit.m_ranking)).U32(Word(edit.m_expTax));
        // The title is cut like typed text but gets no charset code, so all 23 bytes are left for
        // the title.
        packet.FixedText(CutLine(edit.m_title, kNameBytes - 1), kNameBytes);
    }
    packet.Send();
    edits.clear();
    return 0;
}

std::intptr_t SendNotice(CGameMode&, const MessageArgs& args) {
    PacketWriter packet(0x16e);
    packet.U32(Word(args.p1));
    // The charset code counts here too: 59 bytes remain for the subject with its code, and 119 for
    // the notice with its own.
    PutTyped(packet, TextOf(args.p2), 60);
    PutTyped(packet, TextOf(args.p3), 120);
    packet.Send();
    return 0;
}

// --- Emblems

std::intptr_t SendEmblem(CGameMode&, const MessageArgs& args) {
    // A negative length turns into a huge number here, which the limit in the next line refuses.
    const auto size = static_cast<std::size_t>(args.p2);
    if (g_guildInfo.m_isMaster == 0 || args.p1 == 0 || size == 0 || size > kMostBytes - kHeadBytes) return 0;
    // `p1` is the address of the picture and `p2` its length. The bytes are read straight from the
    // caller's memory, so the length mustn't exceed the buffer.
    PacketWriter(0x153).Bytes({args.Record<std::uint8_t>(), size}).Send();
    return 0;
}

// Wanting the same guild twice leaves one entry, and 0 is ignored.
std::intptr_t WantEmblem(CGameMode& mode, const MessageArgs& args) {
    if (args.p1 != 0) mode.m_emblemRequests.insert(static_cast<int>(args.p1));
    return 0;
}

// Erases first, so that a guild doesn't stay in `m_emblemRequests` when emblems are switched off.
std::intptr_t RequestEmblem(CGameMode& mode, const MessageArgs& args) {
    mode.m_emblemRequests.erase(static_cast<int>(args.p1));
    if (args.p1 != 0 && g_session.m_isEmblemOn) PacketWriter(0x151).U32(Word(args.p1)).Send();
    return 0;
}

// --- The server's answers

struct Answer {
    int code;
    int message;
    std::uint32_t color;
};

// clang-format off
constexpr Answer kFounded[]   = {{0, 374, kCyanColor}, {1, 375, kGoldColor}, {2, 376, kGoldColor}, {3, 405, kGoldColor}};
constexpr Answer kInvited[]   = {{0, 378, kRefusalColor}, {1, 379, kRefusalColor}, {2, 380, kCyanColor}, {3, 381, kRefusalColor}};
constexpr Answer kAllied[]    = {{0, 394, kGoldColor}, {1, 395, kGoldColor}, {2, 396, kCyanColor}, {3, 397, kGoldColor},
                                 {4, 398, kGoldColor}, {5, 1717, kGoldColor}};
constexpr Answer kHostile[]   = {{0, 495, kCyanColor}, {1, 496, kRefusalColor}, {2, 497, kRefusalColor}, {3, 1718, kRefusalColor}};
// Codes 1 and 2 have no row, so they show nothing.
constexpr Answer kRequested[] = {{0, 854, kCyanColor}, {3, 830, kGoldColor}, {4, 833, kGoldColor}};
constexpr Answer kManner[]    = {{0, 387, kCyanColor}};
// clang-format on

template <const auto& answers, int kind = kGuildLine, typename Code = std::uint8_t>
void OnAnswer(CGameMode&, ByteReader& in) {
    // `Code` must be as wide as the field in the packet. The result of a request has 6 bytes, 2
    // for the id and 4 for the code. An answer of 3 bytes has only 1 for the code.
    const int code = static_cast<int>(in.Get<Code>());
    for (const Answer& answer : answers) {
        if (answer.code != code) continue;
        // Sent only after a match, so an unknown code doesn't affect the chat window either.
        g_windowMgr.SendMsg(kMgrShowChat);
        g_windowMgr.AddChatLine(MsgStr(answer.message), answer.color, kind);
    }
}

template <int window, int message>
void OnQuestion(CGameMode&, ByteReader& in) {
    const int id = in.I32();
    // The 30 bytes of these packets are 2 for the packet id, 4 for `id` and 24 for the name.
    const std::string name = in.FixedText(kNameBytes);
    if (UIWindow* question = g_windowMgr.MakeWindow(window))
        question->SendMsg(nullptr, message, id, PtrArg(name));
}

// clang-format off
constexpr GamePacket kPackets[] = {
    {0x14a, 6,  OnAnswer<kRequested, kGeneralLine, std::uint32_t>},
    {0x14b, 27, OnAnswer<kManner, kGeneralLine>},
    {0x167, 3,  OnAnswer<kFounded>},
    {0x169, 3,  OnAnswer<kInvited>},
    {0x173, 3,  OnAnswer<kAllied>},
    {0x181, 3,  OnAnswer<kHostile>},
    {0x16a, 30, OnQuestion<kJoinGuildAcceptWnd, kUIInviteGuild>},
    {0x171, 30, OnQuestion<kAllyGuildAcceptWnd, kUIInviteAlliance>},
};
constexpr GameMessage kMessages[] = {
    {kModeSendEmblem,          SendEmblem},
    {kModeSendMemberPositions, SendMemberPositions},
    {kModeSendPositions,       SendPositions},
    {kModeRequestGuild,        SendBare<0x14d>},
    {kModeBreakUpGuild,        BreakUp},
    {kModeRequestGuildPage,    SendNumber<0x14f>},
    {kModeRequestEmblem,       RequestEmblem},
    {kModeRequestGuildMember,  SendNumber<0x157>},
    {kModeLeaveGuild,          Leave},
    {kModeExpelFromGuild,      Expel},
    {kModeCreateGuild,         Found},
    {kModeAnswerGuild,         SendNumbers<0x16b>},
    {kModeInviteToGuild,       AskAnother<0x168>},
    {kModeSendGuildNotice,     SendNotice},
    {kModeAskAlliance,         AskAnother<0x170>},
    {kModeAnswerAlliance,      SendNumbers<0x172>},
    {kModeDeclareHostility,    SendNumber<0x180>},
    {kModeWantEmblem,          WantEmblem},
    {kModeEndRelation,         SendNumbers<0x183>},
};
// clang-format on

}  // namespace

// The empty braces are the list of commands, of which there are none here.
constinit const GameSubject kOwnGuildSubject{kPackets, kMessages, {}};
