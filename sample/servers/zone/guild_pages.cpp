// Handles the requests of the pages in the guild window: members and their ranks, notice and emblem, skills,
// allies and enemies.
#include <algorithm>

#include "core/emblem_res.h"
#include "sample/servers/zone/guilds.h"
#include "sample/servers/zone/zone.h"

namespace {

// Serves the guild window: SendPage picks a page by number and sends it to one player, while the
// other handlers change the guild and tell its members. Handlers that change something look the
// guild up through FindGuildOfMaster, which gives null for anyone but the master, and then do
// nothing. Each guild keeps its own list of relations. An alliance stands in the lists of both
// guilds, but a hostility only in that of the guild that declared it, and the code that ends
// relations depends on this.
std::uint32_t GetRightFlags(const GuildPositionInfo& position) {
    return (position.mayInvite ? kGuildMayInvite : 0u) | (position.mayExpel ? kGuildMayExpel : 0u);
}

// --- Content of the pages

void SendGuildDetails(Zone&, const SampleGuild& guild, const ZoneActor& player) {
    const auto here = std::ranges::count_if(guild.members, &SampleGuildMember::isOnline);
    int levels = 0;
    for (const SampleGuildMember& member : guild.members) levels += member.level;
    PacketWriter record(kTellGuildV2);
    // hallLevel counts from 0 but is shown from 1, so a new guild appears as level 1.
    record.U32(guild.id).U32(1 + guild.hallLevel).U32(here).U32(guild.GetMaxMembers());
    // The average level, rounded down: levels 10 and 15 give 25 / 2 = 12. The division and the
    // call of front() below both need at least one member.
    record.U32(levels / std::ssize(guild.members)).U32(0).U32(1000).U32(0).U32(0).U32(0);
    record.U32(guild.emblemVersion).FixedText(guild.name, kNameBytes);
    record.FixedText(guild.members.front().name, kNameBytes).FixedText("", 16).U32(0);
    Zone::Send(player, record);
    PacketWriter relations(kTellGuildRelations);
    for (const GuildRelationInfo& other : guild.relations)
        relations.U32(other.type).U32(other.guildId).FixedText(other.name, kNameBytes);
    Zone::Send(player, relations);
}

void SendPositionTitles(const SampleGuild& guild, const ZoneActor& player) {
    PacketWriter titles(kTellGuildTitles);
    for (const GuildPositionInfo& position : guild.positions)
        titles.U32(position.positionId).FixedText(position.title, kNameBytes);
    Zone::Send(player, titles);
}

void SendMembers(Zone&, const SampleGuild& guild, const ZoneActor& player) {
    // The list below names ranks only by number, so their titles go ahead of it.
    SendPositionTitles(guild, player);
    PacketWriter list(kTellGuildMembers);
    for (const SampleGuildMember& member : guild.members) {
        list.U32(member.id).U32(member.characterId).U16(member.head).U16(member.headPalette);
        list.U16(member.sex).U16(member.job).U16(member.level).U32(0).U32(member.isOnline);
        // Each record has a fixed length, 80 bytes and the name, so fields without a value must
        // still be written or skipped.
        list.U32(member.position).Skip(50).FixedText(member.name, kNameBytes);
    }
    Zone::Send(player, list);
}

void SendPositions(Zone&, const SampleGuild& guild, const ZoneActor& player) {
    SendPositionTitles(guild, player);
    PacketWriter list(kTellGuildPositions);
    for (const GuildPositionInfo& position : guild.positions)
        list.U32(position.positionId).U32(GetRightFlags(position)).U32(position.ranking).U32(position.expTax);
    Zone::Send(player, list);
}

void SendExpulsions(Zone&, const SampleGuild& guild, const ZoneActor& player) {
    PacketWriter list(kTellGuildExpulsions);
    for (const GuildExpulsionInfo& expulsion : guild.expulsions)
        list.FixedText(expulsion.name, kNameBytes).FixedText(expulsion.reason, kReasonBytes);
    Zone::Send(player, list);
}

void SendPage(Zone& zone, ZoneActor& player, ByteReader& in) {
    // The position in this array is the page number that the client sends, so the order must not
    // change. The functions share one signature for this table, even where they don't use the
    // zone.
    constexpr void (*kPages[])(Zone&, const SampleGuild&, const ZoneActor&) = {
        SendGuildDetails, SendMembers, SendPositions, SendGuildSkills, SendExpulsions};
    const std::size_t page = in.U32();
    const SampleGuild* guild = FindGuild(zone, player);
    // The page is unsigned, so this one comparison rejects every number outside the table.
    if (guild != nullptr && page < std::size(kPages)) kPages[page](zone, *guild, player);
}

void SendAvailablePages(Zone& zone, ZoneActor& player, ByteReader&) {
    constexpr std::uint32_t kAllPages = 0x93;
    if (FindGuild(zone, player) != nullptr) Zone::Send(player, PacketWriter(kTellGuildPages).U32(kAllPages));
}

// --- Ranks ("positions"), notice and emblem. Only the guild's master can change them

void SetPositions(Zone& zone, ZoneActor& player, ByteReader& in) {
    // Four numbers of 4 bytes each, one of them skipped, which leaves 24 bytes for the title.
    constexpr std::size_t kEntryBytes = 40;
    SampleGuild* guild = FindGuildOfMaster(zone, player);
    PacketWriter update(kTellGuildPositionsChanged);
    // Stops when less than a whole entry is left, so an incomplete one at the end is ignored.
    while (guild != nullptr && in.HasBytesFor(1, kEntryBytes)) {
        const std::size_t id = in.U32();
        const std::uint32_t rights = in.U32();
        in.Skip(4);
        // Keeps the tax between 0 and 50: a request for 80 is stored as 50, and one for -5 as 0.
        const int tax = std::clamp(in.I32(), 0, 50);
        const std::string title = in.FixedText(kNameBytes);
        // Comes only after the whole entry has been read, so that the next round starts at the
        // next entry.
        if (id >= guild->positions.size()) continue;
        GuildPositionInfo& position = guild->positions[id];
        // Rank 0 is the master's and keeps both rights, whatever the request says.
        position.mayInvite = id == 0 || (rights & kGuildMayInvite) != 0;
        position.mayExpel = id == 0 || (rights & kGuildMayExpel) != 0;
        position.expTax = tax;
        position.title = title;
        // Reports the values as stored, which can differ from those requested.
        update.U32(position.positionId).U32(GetRightFlags(position)).U32(position.ranking).U32(tax);
        update.FixedText(title, kNameBytes);
    }
    if (guild == nullptr) return;
    SendToGuild(zone, *guild, update);
    // Any member may hold a rank that has changed, so the membership of each is sent again.
    for (const SampleGuildMember& member : guild->members) SendMembership(zone, *guild, member);
}

void SetMemberPositions(Zone& zone, ZoneActor& player, ByteReader& in) {
    // 4 skipped bytes, the character's number and the new rank.
    constexpr std::size_t kEntryBytes = 12;
    SampleGuild* guild = FindGuildOfMaster(zone, player);
    while (guild != nullptr && in.HasBytesFor(1, kEntryBytes)) {
        in.Skip(4);
        SampleGuildMember* member = FindGuildMember(*guild, in.U32());
        const int position = in.I32();
        // The member at rank 0 can't be moved, and nobody else can be given rank 0. With 20 ranks,
        // 1 to 19 are accepted, so a member's rank stays a valid index into positions.
        if (member == nullptr || member->position == 0 || position < 1 ||
            position >= std::ssize(guild->positions))
            continue;
        member->position = position;
        PacketWriter update(kTellMemberPositions);
        SendToGuild(zone, *guild, update.U32(member->id).U32(member->characterId).U32(position));
        SendMembership(zone, *guild, *member);
    }
}

void SetNotice(Zone& zone, ZoneActor& player, ByteReader& in) {
    SampleGuild* guild = FindGuildOfMaster(zone, player);
    in.Skip(4);
    if (guild == nullptr) return;
    // The widths 60 and 120 must match those in the packet below, which passes both texts on.
    guild->noticeTitle = in.FixedText(60);
    guild->notice = in.FixedText(120);
    SendToGuild(
        zone, *guild,
        PacketWriter(kTellGuildNotice).FixedText(guild->noticeTitle, 60).FixedText(guild->notice, 120));
}

// Builds the packet both for a new emblem and for a client that asks for one. The image has no
// fixed length, so it comes last.
PacketWriter MakeEmblemPacket(const SampleGuild& guild) {
    PacketWriter packet(kTellEmblem);
    packet.U32(guild.id).U32(guild.emblemVersion).Bytes(guild.emblem);
    return packet;
}

void SetEmblem(Zone& zone, ZoneActor& player, ByteReader& in) {
    SampleGuild* guild = FindGuildOfMaster(zone, player);
    // The request holds nothing but the image, so all remaining bytes belong to it.
    const auto emblem = in.Bytes(in.BytesLeft());
    if (guild == nullptr || !IsEmblem(emblem)) return;
    guild->emblem.assign(emblem.begin(), emblem.end());
    // The version goes out with the guild's details and with the image, so a client can tell a new
    // emblem from one it already has.
    ++guild->emblemVersion;
    PacketWriter packet = MakeEmblemPacket(*guild);
    SendToGuild(zone, *guild, packet);
    for (const SampleGuildMember& member : guild->members) SendMembership(zone, *guild, member);
}

void SendEmblem(Zone& zone, ZoneActor& player, ByteReader& in) {
    // Looks up the guild by its id rather than through the player, so players can also ask for the
    // emblems of other guilds.
    const SampleGuild* guild = FindGuildById(zone, in.I32());
    if (guild == nullptr || guild->emblem.empty()) return;
    PacketWriter packet = MakeEmblemPacket(*guild);
    Zone::Send(player, packet);
}

// --- Allies and enemies

void AddRelation(Zone& zone, SampleGuild& guild, const SampleGuild& other, GuildRelation type) {
    // Adds one direction only. For an alliance the caller makes a second call with the guilds
    // exchanged. The name is stored too, so the page can show it without looking up the other
    // guild.
    guild.relations.push_back({.guildId = other.id, .type = type, .name = other.name});
    PacketWriter update(kTellRelationBegun);
    SendToGuild(zone, guild, update.U32(type).U32(other.id).FixedText(other.name, kNameBytes));
}

// Returns null if the guilds are neither allies nor enemies.
const GuildRelationInfo* FindRelation(const SampleGuild& guild, const SampleGuild& other) {
    const auto relation = std::ranges::find(guild.relations, other.id, &GuildRelationInfo::guildId);
    return relation == guild.relations.end() ? nullptr : &*relation;
}

// The guild that the player leads, and the guild of another player. Both pointers are null if the player
// leads no guild, if the other player has none, or if both players are in the same guild.
struct GuildPair {
    SampleGuild *own = nullptr, *other = nullptr;
};
// Accepts a null other, so callers can pass on the result of Find directly. As the result is
// either complete or empty, they need to test only own, and a set own also proves that other was
// not null.
GuildPair FindBothGuilds(Zone& zone, const ZoneActor& player, const ZoneActor* other) {
    GuildPair two{FindGuildOfMaster(zone, player), other == nullptr ? nullptr : FindGuild(zone, *other)};
    return two.own == nullptr || two.other == nullptr || two.own == two.other ? GuildPair{} : two;
}

void RequestAlliance(Zone& zone, ZoneActor& player, ByteReader& in) {
    constexpr std::uint32_t kRelated = 0, kNoMaster = 4;
    const ZoneActor* other = zone.Find(in.I32());
    const auto [own, their] = FindBothGuilds(zone, player, other);
    if (own == nullptr) return;
    if (FindRelation(*own, *their) != nullptr)
        return Zone::Send(player, PacketWriter(kTellAllianceAnswer).U8(kRelated));
    // The question must go to a master, because AnswerAlliance finds the answering guild only if
    // the player leads it.
    if (FindGuildOfMaster(zone, *other) == nullptr)
        return Zone::Send(player, PacketWriter(kTellAllianceAnswer).U8(kNoMaster));
    Zone::Send(*other, PacketWriter(kTellAllianceAsked).U32(player.id).FixedText(own->name, kNameBytes));
}

void AnswerAlliance(Zone& zone, ZoneActor& player, ByteReader& in) {
    const ZoneActor* asker = zone.Find(in.I32());
    const bool isWilling = in.U32() != 0;
    // The roles are exchanged here: own is the guild of the player who answers, and their is that
    // of the asker.
    const auto [own, their] = FindBothGuilds(zone, player, asker);
    if (own == nullptr || FindRelation(*own, *their) != nullptr) return;
    Zone::Send(*asker,
               PacketWriter(kTellAllianceAnswer).U8(isWilling ? kAllianceAccepted : kAllianceRefused));
    if (!isWilling) return;
    AddRelation(zone, *own, *their, kAlliance);
    AddRelation(zone, *their, *own, kAlliance);
}

void DeclareHostility(Zone& zone, ZoneActor& player, ByteReader& in) {
    const auto [own, their] = FindBothGuilds(zone, player, zone.Find(in.I32()));
    if (own == nullptr) return;
    const GuildRelationInfo* relation = FindRelation(*own, *their);
    // Allies must end their alliance before one can declare hostility. A guild that is already an
    // enemy gets no second entry.
    const int answer = relation == nullptr           ? kHostilityDeclared
                       : relation->type == kAlliance ? kHostilityRefused
                                                     : kIsHostileAlready;
    Zone::Send(player, PacketWriter(kTellHostilityAnswer).U8(answer));
    // Only the declaring guild stores the hostility and hears of it here.
    if (answer == kHostilityDeclared) AddRelation(zone, *own, *their, kHostility);
}

void RemoveRelation(Zone& zone, SampleGuild& guild, int otherId, GuildRelation type) {
    const auto isIt = [=](const GuildRelationInfo& r) { return r.guildId == otherId && r.type == type; };
    // Sends a packet only if an entry was really removed, so callers may try relations that don't
    // exist.
    if (std::erase_if(guild.relations, isIt) > 0)
        SendToGuild(zone, guild, PacketWriter(kTellRelationEnded).U32(otherId).U32(type));
}

void EndRelation(Zone& zone, ZoneActor& player, ByteReader& in) {
    SampleGuild* guild = FindGuildOfMaster(zone, player);
    const int otherId = in.I32();
    const GuildRelation type{in.I32()};
    if (guild == nullptr) return;
    RemoveRelation(zone, *guild, otherId, type);
    SampleGuild* other = FindGuildById(zone, otherId);
    // An alliance also stands in the other guild's list and must end there too. A hostility that
    // the other guild has declared is its own and remains.
    if (other != nullptr && type == kAlliance) RemoveRelation(zone, *other, guild->id, type);
}

constexpr ZonePacket kPackets[] = {
    {kAskGuild, SendAvailablePages},
    {kAskGuildPage, SendPage},
    {kAskChangeGuildPositions, SetPositions},
    {kAskChangeMemberPositions, SetMemberPositions},
    {kAskChangeGuildNotice, SetNotice},
    {kAskChangeEmblem, SetEmblem},
    {kAskEmblem, SendEmblem},
    {kAskAlliance, RequestAlliance},
    {kAskAnswerAlliance, AnswerAlliance},
    {kAskHostility, DeclareHostility},
    {kAskEndRelation, EndRelation},
};

// With 16 places at level 0 and four more for each level, a guild can grow to 16 + 4 * 5 = 36
// members.
constexpr int kMaxHallLevel = 5;

}  // namespace

// Searches the lists of all guilds, because a guild's own list doesn't show who has declared
// hostility against it.
void RemoveRelationsTo(Zone& zone, int guildId) {
    for (SampleGuild& guild : zone.groups.guilds) {
        for (const GuildRelation type : {kAlliance, kHostility}) RemoveRelation(zone, guild, guildId, type);
    }
}

// Sends the only skill that guilds have here. Each of its levels makes room for four more members.
void SendGuildSkills(Zone&, const SampleGuild& guild, const ZoneActor& player) {
    PacketWriter list(kTellGuildSkills);
    list.U16(guild.skillPoints).U16(kFirstGuildSkill).U32(0).U16(guild.hallLevel).U16(0).U16(0);
    // The last byte tells whether the skill can still rise. It depends on the level alone, not on
    // the points left.
    Zone::Send(player, list.Skip(kNameBytes).U8(guild.hallLevel < kMaxHallLevel));
}

void RaiseGuildSkill(Zone& zone, const ZoneActor& player, int skillId) {
    SampleGuild* guild = FindGuildOfMaster(zone, player);
    // Checking the points first keeps skillPoints from falling below 0. From 3 points at level 0,
    // one call leads to 2 points at level 1.
    if (guild == nullptr || skillId != kFirstGuildSkill || guild->skillPoints == 0 ||
        guild->hallLevel == kMaxHallLevel)
        return;
    --guild->skillPoints;
    ++guild->hallLevel;
    for (const SampleGuildMember& member : guild->members) {
        // Members who are not in the game have no actor and are passed over.
        if (const ZoneActor* actor = zone.Find(member.id)) SendGuildSkills(zone, *guild, *actor);
    }
}

constinit const ZoneHandlers kZoneGuildPageHandlers{.packets = kPackets};
