// Packets about the player's guild: its record, emblem and notice, the ranks of its members, its allies and
// enemies, and expelled members.
#include "core/emblem_res.h"
#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "render/texts/coded_texts.h"
#include "render/texts/msg_strings.h"
#include "session/guild/emblem_cache.h"
#include "session/guild/guild.h"
#include "session/options.h"
#include "session/session.h"
#include "shell/packet_values.h"
#include "ui/chat.h"
#include "ui/mode_messages.h"
#include "world/actors/player.h"
#include "world/map/world.h"

namespace {

// Copies the server's guild data into `g_guild`, and the guild id and emblem also into the
// player's actor, so that both agree. `OnMembership` starts the exchange: it stores the guild id
// and requests the record and the list of members, which arrive in packets of their own. Packets
// with a whole list replace the old one. Packets about single changes to relations or ranks count
// only once the matching `...Opened` flag is set. Titles of ranks are also kept by rank id,
// because they can arrive before the ranks.
void SetPlayerGuild(int guildId, int emblemId) {
    CPlayer& player = *GetWorld()->GetPlayer();
    if (guildId == 0)
        player.ClearGuild();
    else
        player.SetGuild(guildId, emblemId);
}

// --- The guild

// After the longer packet (`kTellGuildV2`), `onlineCount` is the number of all members until the list of
// members arrives.
template <bool isLong>
void OnGuildDetails(CGameMode&, ByteReader& in) {
    Guild& guild = g_guild.Edit();
    guild.guildId = in.I32();
    guild.level = in.I32();
    guild.memberCount = in.I32();
    if (isLong) guild.onlineCount = guild.memberCount;
    guild.maxMembers = in.I32();
    guild.averageLevel = in.I32();
    guild.exp = in.I32();
    // These four bytes are not used, but must be skipped to reach the tribute.
    in.Skip(4);
    guild.tribute = in.I32();
    guild.tendencyX = in.I32();
    guild.tendencyY = in.I32();
    guild.emblemId = in.I32();
    guild.name = in.FixedText(kNameBytes);
    guild.masterName = in.FixedText(kNameBytes);
    guild.managedLand = in.FixedText(16);
    // The packet has no flag for this, so the names are compared. `OnMembership` gets the same
    // fact directly from the server.
    guild.isMaster = guild.masterName == g_session.GetCharName();
    // If the list of members is already there, the counts are taken from it. With an empty list,
    // the numbers from the packet stay.
    if (!guild.members.empty()) guild.UpdateMemberCounts();
}

// Requests the guild's record and its list of members if the client doesn't have them yet. The record
// contains the guild's name and what the player may see of the guild. The client needs the list to recognise
// members, for example in the chat.
void RequestGuildIfUnknown(CGameMode&, int guildId) {
    // Nothing to do if the id is the same and the list was already requested, or if there is no
    // guild (id 0) as before. For example, when the id changes from 0 to 12, both pages are
    // requested, and a second packet with 12 ends here.
    if (g_guild->guildId == guildId && (guildId == 0 || g_guild->membersOpened)) return;
    constexpr int kRecordPage = 0, kMembersPage = 1;
    Guild& guild = g_guild.Edit();
    guild.guildId = guildId;
    if (guildId == 0) return;
    // Set at the time of the request, not of the response, so that further membership packets
    // don't request the pages again.
    guild.membersOpened = true;
    for (const int page : {kRecordPage, kMembersPage}) Ask(kModeRequestGuildPage, page);
}

void OnMembership(CGameMode& mode, ByteReader& in) {
    Guild& guild = g_guild.Edit();
    // Reads the first field of the packet. This call must compare it with the old id, so the id
    // may not be stored before. Afterwards `guild.guildId` is the new id, which `SetPlayerGuild`
    // needs below.
    RequestGuildIfUnknown(mode, in.I32());
    // The player may have a new rank, which may allow other pages of the guild window. Until the response,
    // the old `pageMask` applies.
    Ask(kModeRequestGuild);
    guild.emblemId = in.I32();
    const std::uint32_t rights = in.U32();
    // The rights are bits of one number, so a member can have both, one or none of them.
    guild.mayInvite = (rights & kGuildMayInvite) != 0;
    guild.mayExpel = (rights & kGuildMayExpel) != 0;
    guild.isMaster = in.U8() != 0;
    SetPlayerGuild(guild.guildId, guild.emblemId);
}

void OnEmblem(CGameMode&, ByteReader& in) {
    const int guildId = in.I32(), emblemId = in.I32();
    // The image has no length field of its own: it is the whole rest of the packet.
    const auto emblem = in.Bytes(in.BytesLeft());
    // Data that isn't an emblem is dropped before it can reach the saved emblems or the player's
    // record.
    if (!IsEmblem(emblem)) return;
    SaveEmblem(emblem, guildId, emblemId);
    // Emblems of other guilds are saved too, but must not change the player's own guild.
    if (guildId != g_guild->guildId) return;
    g_guild.Edit().emblemId = emblemId;
    SetPlayerGuild(guildId, emblemId);
}

void OnGuildNotice(CGameMode&, ByteReader& in) {
    Guild& guild = g_guild.Edit();
    guild.noticeTitle = in.FixedText(60);
    guild.notice = in.FixedText(120);
    // The option only silences the chat. The notice is stored before this, so the record is
    // current either way.
    if (!g_session.m_options.tellsLogins) return;
    for (const std::string& part : {g_guild->noticeTitle, g_guild->notice}) {
        // A title "War" with an empty notice gives the single line "[ War ]".
        if (!part.empty()) GetChat().AddLine("[ " + part + " ]", Rgb(255, 255, 0x80));
    }
}

void OnContributionRefused(CGameMode&, ByteReader& in) {
    constexpr CodedText kRefusals[] = {
        {2, kTextContributionFailed}, {3, kTextCannotContribute}, {4, kTextTooMuchZeny}};
    // Codes that are not in the table show no message.
    if (const TextId text = FindTextForCode(kRefusals, in.U8()); text != kNoText)
        Report(MsgStr(text), Rgb(0xfa, 0x23, 0x23));
}

// --- Other guilds

GuildRelationInfo ReadRelation(ByteReader& in) {
    GuildRelationInfo relation;
    relation.type = GuildRelation{in.I32()};
    relation.guildId = in.I32();
    relation.name = in.FixedText(kNameBytes);
    return relation;
}

void OnRelations(CGameMode&, ByteReader& in) {
    // Type and guild id take 8 bytes and the name 24, as `ReadRelation` reads them.
    constexpr std::size_t kEntryBytes = 32;
    auto& relations = g_guild.Edit().relations;
    relations.clear();
    while (in.HasBytesFor(1, kEntryBytes)) relations.push_back(ReadRelation(in));
}

void OnRelationBegun(CGameMode&, ByteReader& in) {
    // Without the full list, one new relation would look like the only one.
    if (!g_guild->relationsOpened) return;
    g_guild.Edit().relations.push_back(ReadRelation(in));
}

void OnRelationEnded(CGameMode&, ByteReader& in) {
    // Here the guild id comes before the type, the reverse of the order in `ReadRelation`.
    const int guildId = in.I32();
    const GuildRelation type{in.I32()};
    if (g_guild->relationsOpened) g_guild.Edit().RemoveRelation(guildId, type);
}

void OnExpulsions(CGameMode&, ByteReader& in) {
    auto& expulsions = g_guild.Edit().expulsions;
    // Also drops the entries that `OnMemberExpelled` has added, since the server's list replaces
    // them.
    expulsions.clear();
    while (in.HasBytesFor(1, kNameBytes + kReasonBytes)) {
        GuildExpulsionInfo expulsion;
        expulsion.name = in.FixedText(kNameBytes);
        expulsion.reason = in.FixedText(kReasonBytes);
        expulsions.push_back(std::move(expulsion));
    }
}

// --- Ranks of members ("positions"). Titles and rights come in separate packets, in any order

void UpdatePositionTitles(Guild& guild) {
    // Called after either packet, so the order doesn't matter. If the titles come first, there are
    // no ranks to fill yet, and the call from `OnPositions` does the work. If the ranks come
    // first, the call from `OnPositionTitles` completes them.
    for (GuildPositionInfo& position : guild.positions)
        position.title = guild.GetPositionTitle(position.positionId);
}

void OnPositionTitles(CGameMode&, ByteReader& in) {
    Guild& guild = g_guild.Edit();
    while (in.HasBytesFor(1, 4 + kNameBytes)) {
        const int id = in.I32();
        // Adds or overwrites single titles. Those that the packet doesn't mention are kept.
        guild.positionTitles[id] = in.FixedText(kNameBytes);
    }
    UpdatePositionTitles(guild);
}

// Reads the 16 bytes that both packets about ranks have in common. The title stays empty and is
// the caller's job.
GuildPositionInfo ReadPosition(ByteReader& in) {
    GuildPositionInfo position;
    position.positionId = in.I32();
    const std::uint32_t rights = in.U32();
    position.mayInvite = (rights & kGuildMayInvite) != 0;
    position.mayExpel = (rights & kGuildMayExpel) != 0;
    position.ranking = in.I32();
    position.expTax = in.I32();
    return position;
}

void OnPositions(CGameMode&, ByteReader& in) {
    constexpr std::size_t kEntryBytes = 16;
    Guild& guild = g_guild.Edit();
    guild.positions.clear();
    while (in.HasBytesFor(1, kEntryBytes)) guild.positions.push_back(ReadPosition(in));
    UpdatePositionTitles(guild);
}

void OnPositionsChanged(CGameMode&, ByteReader& in) {
    // The 16 bytes of `ReadPosition`, then a title of 24 bytes.
    constexpr std::size_t kEntryBytes = 40;
    if (!g_guild->positionsOpened) return;
    Guild& guild = g_guild.Edit();
    while (in.HasBytesFor(1, kEntryBytes)) {
        GuildPositionInfo position = ReadPosition(in);
        position.title = in.FixedText(kNameBytes);
        // Without this, the next `UpdatePositionTitles` would bring the old title back.
        guild.positionTitles[position.positionId] = position.title;
        guild.UpdatePosition(position);
    }
}

// clang-format off
constexpr GamePacket kGuildRecordsPackets[] = {
    {kTellGuildRelations,        OnRelations},
    {kTellGuildV1,               OnGuildDetails<false>},
    {kTellEmblem,                OnEmblem},
    {kTellGuildPositions,        OnPositions},
    {kTellGuildExpulsions,       OnExpulsions},
    {kTellGuildTitles,           OnPositionTitles},
    {kTellGuildMembership,       OnMembership},
    {kTellGuildNotice,           OnGuildNotice},
    {kTellGuildPositionsChanged, OnPositionsChanged},
    {kTellRelationEnded,         OnRelationEnded},
    {kTellRelationBegun,         OnRelationBegun},
    {kTellGuildV2,               OnGuildDetails<true>},
    {kTellContributed,           OnContributionRefused},
};
// clang-format on

}  // namespace

constinit const GameHandlers kGuildRecordsHandlers{kGuildRecordsPackets, {}, {}};
