// What the server tells of the player's guild as a whole: its record, emblem and notice, its positions, its
// allies and enemies, and whom it expelled.
#include "core/emblem_res.h"
#include "gamemode/game_mode.h"
#include "gamemode/subjects.h"
#include "render/msg_strings.h"
#include "session/guild_info.h"
#include "session/options.h"
#include "session/session.h"
#include "ui/chat.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "world/map/world.h"
#include "world/objects/player.h"

namespace {

constexpr std::size_t kNameBytes = 24;

void SetPlayerGuild(int guildId, int emblemId) {
    CPlayer& player = *GetWorld()->GetPlayer();
    if (guildId == 0)
        player.LeaveGuild();
    else
        player.SetGuild(guildId, emblemId);
}

// --- The guild

// The count of the long record stands for those on line, too.
template <bool isLong>
void OnRecord(CGameMode&, ByteReader& in) {
    CGuildInfo& guild = g_guildInfo;
    guild.m_guildId = in.I32();
    guild.m_level = in.I32();
    guild.m_memberCount = in.I32();
    if (isLong) guild.m_onlineCount = guild.m_memberCount;
    guild.m_maxMembers = in.I32();
    guild.m_averageLevel = in.I32();
    guild.m_exp = in.I32();
    in.Skip(4);
    guild.m_tribute = in.I32();
    guild.m_tendencyX = in.I32();
    guild.m_tendencyY = in.I32();
    guild.m_emblemId = in.I32();
    guild.m_name = in.FixedText(kNameBytes);
    guild.m_masterName = in.FixedText(kNameBytes);
    guild.m_managedLand = in.FixedText(16);
    guild.m_isMaster = guild.m_masterName == g_session.GetCharName();
    if (!guild.m_members.empty()) guild.CountMembers();
    g_windowMgr.RefreshGuildWindows();
}

// Of a new guild the name is needed, too, and what the player may see of it.
void LearnOfGuild(CGameMode&, int guildId) {
    if (g_guildInfo.m_guildId == guildId) return;
    constexpr int kRecordPage = 0;
    g_guildInfo.m_guildId = guildId;
    g_guildInfo.m_pageMask = -1;
    if (guildId != 0) Ask(kModeRequestGuildPage, kRecordPage);
}

void OnMembership(CGameMode& mode, ByteReader& in) {
    CGuildInfo& guild = g_guildInfo;
    LearnOfGuild(mode, in.I32());
    guild.m_emblemId = in.I32();
    const std::uint32_t rights = in.U32();
    guild.m_mayInvite = (rights & kGuildMayInvite) != 0;
    guild.m_mayExpel = (rights & kGuildMayExpel) != 0;
    guild.m_isMaster = in.U8();
    SetPlayerGuild(guild.m_guildId, guild.m_emblemId);
    g_windowMgr.RefreshGuildWindows();
}

void OnEmblem(CGameMode&, ByteReader& in) {
    in.Skip(2);
    const int guildId = in.I32(), emblemId = in.I32();
    const auto emblem = in.Bytes(in.Left());
    if (!IsEmblem(emblem)) return;
    g_session.SaveEmblemCache(emblem, guildId, emblemId);
    if (guildId != g_guildInfo.m_guildId) return;
    SetPlayerGuild(guildId, emblemId);
    g_windowMgr.SendToWindow(kGuildInfoManageWnd, kUIRefresh);
}

void OnNotice(CGameMode&, ByteReader& in) {
    g_guildInfo.m_noticeTitle = in.FixedText(60);
    g_guildInfo.m_notice = in.FixedText(120);
    if (!g_session.m_options.tellsLogins) return;
    for (const std::string& part : {g_guildInfo.m_noticeTitle, g_guildInfo.m_notice}) {
        if (!part.empty()) GetChat().AddLine("[ " + part + " ]", 0x80ffff);
    }
}

void OnContributed(CGameMode&, ByteReader& in) {
    constexpr int kMessages[] = {0, 0, 685, 686, 694};
    constexpr std::size_t kAccepted = 1;
    const std::size_t result = in.U8();
    if (result == kAccepted) g_windowMgr.SendToWindow(kGuildInfoManageWnd, kUIRefresh);
    if (result < std::size(kMessages) && kMessages[result] != 0)
        GetChat().AddLine(MsgStr(kMessages[result]), 0x2323fa);
}

// --- Other guilds

GuildRelationInfo ReadRelation(ByteReader& in) {
    GuildRelationInfo relation;
    relation.m_type = in.I32();
    relation.m_guildId = in.I32();
    relation.m_name = in.FixedText(kNameBytes);
    return relation;
}

void OnRelations(CGameMode&, ByteReader& in) {
    constexpr std::size_t kEntryBytes = 32;
    in.Skip(2);
    g_guildInfo.m_relations.clear();
    while (in.CanHold(1, kEntryBytes)) g_guildInfo.m_relations.push_back(ReadRelation(in));
    g_windowMgr.RefreshGuildWindows();
}

void OnRelationBegun(CGameMode&, ByteReader& in) {
    if (!g_guildInfo.m_relationsOpened) return;
    g_guildInfo.m_relations.push_back(ReadRelation(in));
    g_windowMgr.RefreshGuildWindows();
}

void OnRelationEnded(CGameMode&, ByteReader& in) {
    const int guildId = in.I32(), type = in.I32();
    if (g_guildInfo.m_relationsOpened) g_guildInfo.RemoveRelation(guildId, type);
}

void OnExpulsions(CGameMode&, ByteReader& in) {
    constexpr std::size_t kReasonBytes = 40;
    in.Skip(2);
    g_guildInfo.m_expulsions.clear();
    while (in.CanHold(1, kNameBytes + kReasonBytes)) {
        GuildExpulsionInfo expulsion;
        expulsion.m_name = in.FixedText(kNameBytes);
        expulsion.m_reason = in.FixedText(kReasonBytes);
        g_guildInfo.m_expulsions.push_back(std::move(expulsion));
    }
    g_windowMgr.RefreshGuildWindows();
}

// --- Positions. Their titles come apart from their rights.

void OnPositionTitles(CGameMode&, ByteReader& in) {
    in.Skip(2);
    while (in.CanHold(1, 4 + kNameBytes)) {
        const int id = in.I32();
        g_guildInfo.m_positionTitles[id] = in.FixedText(kNameBytes);
    }
    g_guildInfo.RefreshMemberList();
    g_windowMgr.RefreshGuildWindows();
}

GuildPositionInfo ReadPosition(ByteReader& in) {
    GuildPositionInfo position;
    position.m_positionId = in.I32();
    const std::uint32_t rights = in.U32();
    position.m_mayInvite = (rights & kGuildMayInvite) != 0;
    position.m_mayExpel = (rights & kGuildMayExpel) != 0;
    position.m_ranking = in.I32();
    position.m_expTax = in.I32();
    return position;
}

void OnPositions(CGameMode&, ByteReader& in) {
    constexpr std::size_t kEntryBytes = 16;
    in.Skip(2);
    g_guildInfo.m_positions.clear();
    while (in.CanHold(1, kEntryBytes)) {
        GuildPositionInfo position = ReadPosition(in);
        position.m_title = g_guildInfo.m_positionTitles[position.m_positionId];
        g_guildInfo.m_positions.push_back(std::move(position));
    }
    g_windowMgr.RefreshGuildWindows();
}

void OnPositionsChanged(CGameMode&, ByteReader& in) {
    constexpr std::size_t kEntryBytes = 40;
    if (!g_guildInfo.m_positionsOpened) return;
    in.Skip(2);
    while (in.CanHold(1, kEntryBytes)) {
        GuildPositionInfo position = ReadPosition(in);
        position.m_title = in.FixedText(kNameBytes);
        g_guildInfo.m_positionTitles[position.m_positionId] = position.m_title;
        g_guildInfo.UpdatePosition(position);
    }
    g_guildInfo.RefreshMemberList();
    g_windowMgr.RefreshGuildWindows();
}

// clang-format off
constexpr GamePacket kPackets[] = {
    {0x14c, 4,   OnRelations},
    {0x150, 110, OnRecord<false>},
    {0x152, 12,  OnEmblem},
    {0x160, 4,   OnPositions},
    {0x163, 4,   OnExpulsions},
    {0x166, 4,   OnPositionTitles},
    {0x16c, 43,  OnMembership},
    {0x16f, 182, OnNotice},
    {0x174, 4,   OnPositionsChanged},
    {0x184, 10,  OnRelationEnded},
    {0x185, 34,  OnRelationBegun},
    {0x1b6, 114, OnRecord<true>},
    {0x1b8, 3,   OnContributed},
};
// clang-format on

}  // namespace

constinit const GameSubject kGuildRecordsSubject{kPackets, {}, {}};
