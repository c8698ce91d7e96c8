// The members of the player's guild: who joins and leaves, who is online, and which rank each member has.
// Members on the map are marked on the minimap.
#include "gamemode/guild/guild_members.h"

#include <algorithm>

#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "render/texts/msg_strings.h"
#include "session/character/player_state.h"
#include "session/chat/chat_line_kind.h"
#include "session/guild/guild.h"
#include "session/map/map_tables.h"
#include "session/options.h"
#include "session/session.h"
#include "session/skills/skill_book.h"
#include "shell/packet_values.h"
#include "ui/chat.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "world/actors/player.h"
#include "world/map/world.h"

namespace {

// Applies the server's news about guild members to the shared record `g_guild` and tells the
// player about it in the chat. The marks on the minimap live in the game mode instead, by account
// id, and are changed through requests such as `kModeUnmarkGuildMember`. News of a member going
// online or offline first updates the record, then goes through `AnnounceMember`, which needs the
// member's name. When the player's own membership ends, `ClearPlayerGuild` resets everything at
// once.
void AddGuildLine(const std::string& text, TextColor color = kGoldColor) {
    GetChat().AddLine(text, color, kGuildLine);
}

// --- Marks on the minimap

void MarkMember(CGameMode& mode, int account, int x, int y) { mode.m_marks.guild[account] = {x, y}; }
void Unmark(CGameMode& mode, int account) { mode.m_marks.guild.erase(account); }
void UnmarkAll(CGameMode& mode) { mode.m_marks.guild.clear(); }

// Only removes marks: a member who is on the player's map gets no mark here, but through
// `kModeMarkGuildMember`.
void OnMemberMap(CGameMode& mode, ByteReader& in) {
    in.Skip(4);
    const int account = in.I32();
    // Both sides must be names of world files, such as "meadow.rsw", because `GetWorldFile`
    // includes the extension.
    if (GetRswName(in.FixedText(kMapBytes)) != mode.GetWorldFile()) Ask(kModeUnmarkGuildMember, account);
}

// --- The list of members

GuildMemberInfo ReadMember(ByteReader& in) {
    // The order of the reads is the layout of the packet. `OnMemberList` and `OnMemberJoined`
    // share it, so a change here affects both.
    constexpr std::size_t kMemoBytes = 50;
    GuildMemberInfo member;
    member.accountId = in.I32();
    member.charId = in.I32();
    member.headStyle = in.I16();
    member.headPalette = in.I16();
    member.sex = in.I16();
    member.job = in.I16();
    member.level = in.I16();
    member.exp = in.I32();
    member.isOnline = in.I32() != 0;
    member.positionId = in.I32();
    member.memo = in.FixedText(kMemoBytes);
    member.name = in.FixedText(kNameBytes);
    return member;
}

void OnMemberList(CGameMode&, ByteReader& in) {
    // The numbers take 4 + 4 + 5 * 2 + 3 * 4 = 30 bytes and the memo 50, which leaves 24 for the
    // name. This must match what `ReadMember` consumes, or the loop would start the next entry at
    // the wrong place.
    constexpr std::size_t kEntryBytes = 104;
    Guild& guild = g_guild.Edit();
    guild.members.clear();
    while (in.HasBytesFor(1, kEntryBytes)) guild.AddMember(ReadMember(in));
    // Replaces the number from the guild's record with the length of the list that has really
    // arrived.
    guild.memberCount = static_cast<int>(guild.members.size());
}

void OnMemberJoined(CGameMode&, ByteReader& in) {
    // `membersOpened` is set when the list is requested. Before that, a single new member would
    // make an otherwise missing list look complete.
    if (g_guild->membersOpened) g_guild.Edit().AddMember(ReadMember(in));
}

void OnMemberPositions(CGameMode&, ByteReader& in) {
    constexpr std::size_t kEntryBytes = 12;
    // Stops when fewer than 12 bytes are left, so an incomplete entry at the end is not read.
    while (in.HasBytesFor(1, kEntryBytes)) {
        const int account = in.I32(), charId = in.I32(), position = in.I32();
        g_guild.Edit().SetMemberPosition(account, charId, position);
    }
}

// --- Going online and offline

void ReportMemberOnline(CGameMode&, const std::string& name, bool came) {
    if (g_session.m_options.tellsLogins)
        AddGuildLine(FormatMsg(!came ? kTextGuildMemberWent : kTextGuildMemberCame, name), kCyanColor);
}

// Announces that a member has gone online or offline. If the member's name is unknown, this waits until the
// server has sent it.
void AnnounceMember(CGameMode& mode, int accountId, int charId, bool isOnline) {
    // Names are cached by character id, marks are kept by account id, so this needs both. A notice
    // that waits for its name holds only the latest state: if a member comes and goes before the
    // name arrives, only the going remains to be announced.
    const std::string name = mode.m_names.GetCachedName(charId);
    if (name.empty())
        mode.m_pendingGuildNotices[charId] = isOnline;
    else
        Ask(kModeReportMemberOnline, name, isOnline);
    // Doesn't wait for the name, since the mark must disappear in any case.
    if (!isOnline) Ask(kModeUnmarkGuildMember, accountId);
}

void OnMemberOnline(CGameMode& mode, ByteReader& in) {
    const int account = in.I32(), charId = in.I32();
    const bool isOnline = in.I32() != 0;
    g_guild.Edit().SetMemberOnline(charId, isOnline);
    AnnounceMember(mode, account, charId, isOnline);
}

// Like `OnMemberOnline`, but the packet also carries the sex and the head, which may have changed
// since the list arrived.
void OnMemberOnlineWithAppearance(CGameMode& mode, ByteReader& in) {
    GuildMemberState state;
    const int account = in.I32();
    state.charId = in.I32();
    state.isOnline = in.I32() != 0;
    state.sex = in.I16();
    state.headStyle = in.I16();
    state.headPalette = in.I16();
    g_guild.Edit().SetMemberState(state);
    AnnounceMember(mode, account, state.charId, state.isOnline);
}

// --- Leaving the guild

void RemoveMemberAndMark(CGameMode&, const std::string& name) {
    const auto member = std::ranges::find(g_guild->members, name, &GuildMemberInfo::name);
    // An unknown name changes nothing. This is normal if the list hasn't arrived yet.
    if (member == g_guild->members.end()) return;
    // If this character is offline, the mark on the map belongs to another character of the same account.
    if (member->isOnline) Ask(kModeUnmarkGuildMember, member->accountId);
    // Must come last, because `member` refers to the entry that is removed here.
    g_guild.Edit().RemoveMember(name);
}

void OnMemberLeft(CGameMode& mode, ByteReader& in) {
    const std::string name = in.FixedText(kNameBytes), reason = in.FixedText(kReasonBytes);
    // The packet is the same for the player and for others, so only the name tells whose departure
    // it is. The player gets a single message, without the reason.
    if (name == g_session.GetCharName()) {
        ClearPlayerGuild(mode);
        Report(MsgStr(kTextLeftGuild), kRefusalColor, kGuildLine);
        return;
    }
    RemoveMemberAndMark(mode, name);
    AddGuildLine(FormatMsg(kTextLeftGuildMember, name));
    AddGuildLine(FormatMsg(kTextLeavingReason, reason));
}

void OnMemberExpelled(CGameMode& mode, ByteReader& in) {
    const std::string name = in.FixedText(kNameBytes), reason = in.FixedText(kReasonBytes);
    // Unlike in `OnMemberLeft`, the player also sees the two general lines below, with the name
    // and the reason.
    const bool isPlayer = name == g_session.GetCharName();
    if (isPlayer) {
        ClearPlayerGuild(mode);
        AddGuildLine(MsgStr(kTextExpelledFromGuild), kRefusalColor);
    } else {
        RemoveMemberAndMark(mode, name);
    }
    AddGuildLine(FormatMsg(kTextExpelledGuildMember, name));
    AddGuildLine(FormatMsg(kTextExpulsionReason, reason));
    // Not for the player, whose guild record was just reset: the entry would be left over in a
    // record without a guild.
    if (!isPlayer) g_guild.Edit().expulsions.push_back({.name = name, .reason = reason});
}

// This packet names nobody, so the list of members can't be corrected here. Only the reason is
// shown.
void OnUnnamedMemberExpelled(CGameMode&, ByteReader& in) {
    AddGuildLine(FormatMsg(kTextExpelledForReason, in.FixedText(kReasonBytes)));
}

void OnGuildDissolved(CGameMode& mode, ByteReader& in) {
    enum { kDone = 0, kRefused = 1, kNotNow = 2 };
    // Only `kDone` clears the guild. After a refusal, the record stays as it is, and unknown codes
    // are ignored.
    switch (in.U32()) {
        case kDone:
            ClearPlayerGuild(mode);
            Report(MsgStr(kTextGuildDissolved), kGoldColor, kGuildLine);
            break;
        case kRefused: Report(MsgStr(kTextGuildNotDissolved), kGoldColor); break;
        case kNotNow: Report(MsgStr(kTextCannotDissolveGuild), kGoldColor, kGuildLine); break;
        default: break;
    }
}

// clang-format off
constexpr GamePacket kGuildMembersPackets[] = {
    {kTellGuildMembers,          OnMemberList},
    {kTellMemberPositions,       OnMemberPositions},
    {kTellGuildMemberLeft,       OnMemberLeft},
    {kTellGuildBrokenUp,         OnGuildDissolved},
    {kTellGuildMemberExpelledV1, OnUnnamedMemberExpelled},
    {kTellGuildMemberOnlineV1,   OnMemberOnline},
    {kTellGuildMemberJoined,     OnMemberJoined},
    {kTellGuildMemberMap,        OnMemberMap},
    {kTellGuildMemberOnlineV2,   OnMemberOnlineWithAppearance},
    {kTellGuildMemberExpelledV2, OnMemberExpelled},
};
// The arguments of a request follow the mode: `Ask(kModeReportMemberOnline, name, isOnline)` calls
// `ReportMemberOnline(mode, name, isOnline)`. `CGameMode::Answer` ignores these requests while a
// map loads.
constexpr GameMessage kGuildMembersMessages[] = {
    On<kModeReportMemberOnline, ReportMemberOnline>,
    On<kModeMarkGuildMember, MarkMember>,
    On<kModeUnmarkGuildMember, Unmark>,
    On<kModeUnmarkGuild, UnmarkAll>,
};
// clang-format on

}  // namespace

// Needs a world with a player in it, since the player's actor also carries the guild.
void ClearPlayerGuild(CGameMode&) {
    // Otherwise the window would keep the text that the player was typing for the old guild.
    g_windowMgr.CloseWindow(kGuildWnd);
    g_guild.Edit().Reset();
    // The guild's skills and skill points are stored outside `g_guild`, so resetting the record
    // doesn't reach them.
    g_session.m_skillBook.guild.Clear();
    g_session.m_status.guildSkillPoints = 0;
    Ask(kModeUnmarkGuild);
    GetWorld()->GetPlayer()->ClearGuild();
}

constinit const GameHandlers kGuildMembersHandlers{kGuildMembersPackets, kGuildMembersMessages, {}};
