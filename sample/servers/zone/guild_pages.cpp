// What the pages of the guild's window ask for and send: members and positions, notice and emblem, skills,
// allies and enemies.
#include <algorithm>

#include "core/emblem_res.h"
#include "sample/servers/zone/guild_records.h"
#include "sample/servers/zone/zone.h"

namespace {

std::uint32_t RightsOf(const GuildPositionInfo& position) {
    return (position.mayInvite ? kGuildMayInvite : 0u) | (position.mayExpel ? kGuildMayExpel : 0u);
}

// --- The pages

void TellRecord(Zone&, const SampleGuild& guild, const Being& player) {
    const auto here = std::ranges::count_if(guild.fellows, &GuildFellow::isHere);
    int levels = 0;
    for (const GuildFellow& fellow : guild.fellows) levels += fellow.level;
    PacketWriter record(kTellGuildV2);
    record.U32(guild.id).U32(1 + guild.hallLevel).U32(here).U32(guild.MostFellows());
    record.U32(levels / std::ssize(guild.fellows)).U32(0).U32(1000).U32(0).U32(0).U32(0);
    record.U32(guild.emblemVersion).FixedText(guild.name, kNameBytes);
    record.FixedText(guild.fellows.front().name, kNameBytes).FixedText("", 16).U32(0);
    Zone::Tell(player, record);
    PacketWriter relations(kTellGuildRelations);
    for (const GuildRelationInfo& other : guild.relations)
        relations.U32(other.type).U32(other.guildId).FixedText(other.name, kNameBytes);
    Zone::Tell(player, relations);
}

void TellTitles(const SampleGuild& guild, const Being& player) {
    PacketWriter titles(kTellGuildTitles);
    for (const GuildPositionInfo& position : guild.positions)
        titles.U32(position.positionId).FixedText(position.title, kNameBytes);
    Zone::Tell(player, titles);
}

void TellFellows(Zone&, const SampleGuild& guild, const Being& player) {
    TellTitles(guild, player);
    PacketWriter list(kTellGuildMembers);
    for (const GuildFellow& fellow : guild.fellows) {
        list.U32(fellow.id).U32(fellow.characterId).U16(fellow.head).U16(fellow.headPalette);
        list.U16(fellow.sex).U16(fellow.job).U16(fellow.level).U32(0).U32(fellow.isHere);
        list.U32(fellow.position).Skip(50).FixedText(fellow.name, kNameBytes);
    }
    Zone::Tell(player, list);
}

void TellPositions(Zone&, const SampleGuild& guild, const Being& player) {
    TellTitles(guild, player);
    PacketWriter list(kTellGuildPositions);
    for (const GuildPositionInfo& position : guild.positions)
        list.U32(position.positionId).U32(RightsOf(position)).U32(position.ranking).U32(position.expTax);
    Zone::Tell(player, list);
}

void TellExpulsions(Zone&, const SampleGuild& guild, const Being& player) {
    PacketWriter list(kTellGuildExpulsions);
    for (const GuildExpulsionInfo& expulsion : guild.expulsions)
        list.FixedText(expulsion.name, kNameBytes).FixedText(expulsion.reason, kReasonBytes);
    Zone::Tell(player, list);
}

void TellPage(Zone& zone, Being& player, ByteReader& in) {
    constexpr void (*kPages[])(Zone&, const SampleGuild&, const Being&) = {
        TellRecord, TellFellows, TellPositions, TellGuildSkills, TellExpulsions};
    const std::size_t page = in.U32();
    const SampleGuild* guild = FindGuild(zone, player);
    if (guild != nullptr && page < std::size(kPages)) kPages[page](zone, *guild, player);
}

void TellRights(Zone& zone, Being& player, ByteReader&) {
    constexpr std::uint32_t kAllPages = 0x93;
    if (FindGuild(zone, player) != nullptr) Zone::Tell(player, PacketWriter(kTellGuildPages).U32(kAllPages));
}

// --- The master's positions, notice and emblem

void SetPositions(Zone& zone, Being& player, ByteReader& in) {
    constexpr std::size_t kEntryBytes = 40;
    SampleGuild* guild = FindLedGuild(zone, player);
    PacketWriter news(kTellGuildPositionsChanged);
    while (guild != nullptr && in.CanHold(1, kEntryBytes)) {
        const std::size_t id = in.U32();
        const std::uint32_t rights = in.U32();
        in.Skip(4);
        const int tax = std::clamp(in.I32(), 0, 50);
        const std::string title = in.FixedText(kNameBytes);
        if (id >= guild->positions.size()) continue;
        GuildPositionInfo& position = guild->positions[id];
        position.mayInvite = id == 0 || (rights & kGuildMayInvite) != 0;
        position.mayExpel = id == 0 || (rights & kGuildMayExpel) != 0;
        position.expTax = tax;
        position.title = title;
        news.U32(position.positionId).U32(RightsOf(position)).U32(position.ranking).U32(tax);
        news.FixedText(title, kNameBytes);
    }
    if (guild == nullptr) return;
    TellGuild(zone, *guild, news);
    for (const GuildFellow& fellow : guild->fellows) TellMembership(zone, *guild, fellow);
}

void SetMemberPositions(Zone& zone, Being& player, ByteReader& in) {
    constexpr std::size_t kEntryBytes = 12;
    SampleGuild* guild = FindLedGuild(zone, player);
    while (guild != nullptr && in.CanHold(1, kEntryBytes)) {
        in.Skip(4);
        GuildFellow* fellow = FindFellow(*guild, in.U32());
        const int position = in.I32();
        if (fellow == nullptr || fellow->position == 0 || position < 1 ||
            position >= std::ssize(guild->positions))
            continue;
        fellow->position = position;
        PacketWriter news(kTellMemberPositions);
        TellGuild(zone, *guild, news.U32(fellow->id).U32(fellow->characterId).U32(position));
        TellMembership(zone, *guild, *fellow);
    }
}

void SetNotice(Zone& zone, Being& player, ByteReader& in) {
    SampleGuild* guild = FindLedGuild(zone, player);
    in.Skip(4);
    if (guild == nullptr) return;
    guild->noticeTitle = in.FixedText(60);
    guild->notice = in.FixedText(120);
    TellGuild(zone, *guild,
              PacketWriter(kTellGuildNotice).FixedText(guild->noticeTitle, 60).FixedText(guild->notice, 120));
}

PacketWriter MakeEmblemPacket(const SampleGuild& guild) {
    PacketWriter packet(kTellEmblem);
    packet.U32(guild.id).U32(guild.emblemVersion).Bytes(guild.emblem);
    return packet;
}

void TakeEmblem(Zone& zone, Being& player, ByteReader& in) {
    SampleGuild* guild = FindLedGuild(zone, player);
    const auto emblem = in.Bytes(in.Left());
    if (guild == nullptr || !IsEmblem(emblem)) return;
    guild->emblem.assign(emblem.begin(), emblem.end());
    ++guild->emblemVersion;
    PacketWriter packet = MakeEmblemPacket(*guild);
    TellGuild(zone, *guild, packet);
    for (const GuildFellow& fellow : guild->fellows) TellMembership(zone, *guild, fellow);
}

void TellEmblem(Zone& zone, Being& player, ByteReader& in) {
    const SampleGuild* guild = FindGuildById(zone, in.I32());
    if (guild == nullptr || guild->emblem.empty()) return;
    PacketWriter packet = MakeEmblemPacket(*guild);
    Zone::Tell(player, packet);
}

// --- Allies and enemies

void Relate(Zone& zone, SampleGuild& guild, const SampleGuild& other, GuildRelation type) {
    guild.relations.push_back({.guildId = other.id, .type = type, .name = other.name});
    PacketWriter news(kTellRelationBegun);
    TellGuild(zone, guild, news.U32(type).U32(other.id).FixedText(other.name, kNameBytes));
}

// Null: they don't know each other.
const GuildRelationInfo* FindRelation(const SampleGuild& guild, const SampleGuild& other) {
    const auto relation = std::ranges::find(guild.relations, other.id, &GuildRelationInfo::guildId);
    return relation == guild.relations.end() ? nullptr : &*relation;
}

// The guild that the player leads, and that of the other; null: they can't get to know each other.
struct TwoGuilds {
    SampleGuild *own = nullptr, *other = nullptr;
};
TwoGuilds FindTwo(Zone& zone, const Being& player, const Being* other) {
    TwoGuilds two{FindLedGuild(zone, player), other == nullptr ? nullptr : FindGuild(zone, *other)};
    return two.own == nullptr || two.other == nullptr || two.own == two.other ? TwoGuilds{} : two;
}

void AskAlliance(Zone& zone, Being& player, ByteReader& in) {
    constexpr std::uint32_t kRelated = 0, kNoMaster = 4;
    const Being* other = zone.Find(in.I32());
    const auto [own, their] = FindTwo(zone, player, other);
    if (own == nullptr) return;
    if (FindRelation(*own, *their) != nullptr)
        return Zone::Tell(player, PacketWriter(kTellAllianceAnswer).U8(kRelated));
    if (FindLedGuild(zone, *other) == nullptr)
        return Zone::Tell(player, PacketWriter(kTellAllianceAnswer).U8(kNoMaster));
    Zone::Tell(*other, PacketWriter(kTellAllianceAsked).U32(player.id).FixedText(own->name, kNameBytes));
}

void AnswerAlliance(Zone& zone, Being& player, ByteReader& in) {
    const Being* asker = zone.Find(in.I32());
    const bool isWilling = in.U32() != 0;
    const auto [own, their] = FindTwo(zone, player, asker);
    if (own == nullptr || FindRelation(*own, *their) != nullptr) return;
    Zone::Tell(*asker,
               PacketWriter(kTellAllianceAnswer).U8(isWilling ? kAllianceAccepted : kAllianceRefused));
    if (!isWilling) return;
    Relate(zone, *own, *their, kAlliance);
    Relate(zone, *their, *own, kAlliance);
}

void DeclareHostility(Zone& zone, Being& player, ByteReader& in) {
    const auto [own, their] = FindTwo(zone, player, zone.Find(in.I32()));
    if (own == nullptr) return;
    const GuildRelationInfo* relation = FindRelation(*own, *their);
    const int answer = relation == nullptr           ? kHostilityDeclared
                       : relation->type == kAlliance ? kHostilityRefused
                                                     : kIsHostileAlready;
    Zone::Tell(player, PacketWriter(kTellHostilityAnswer).U8(answer));
    if (answer == kHostilityDeclared) Relate(zone, *own, *their, kHostility);
}

void Forget(Zone& zone, SampleGuild& guild, int otherId, GuildRelation type) {
    const auto isIt = [=](const GuildRelationInfo& r) { return r.guildId == otherId && r.type == type; };
    if (std::erase_if(guild.relations, isIt) > 0)
        TellGuild(zone, guild, PacketWriter(kTellRelationEnded).U32(otherId).U32(type));
}

void EndRelation(Zone& zone, Being& player, ByteReader& in) {
    SampleGuild* guild = FindLedGuild(zone, player);
    const int otherId = in.I32();
    const GuildRelation type{in.I32()};
    if (guild == nullptr) return;
    Forget(zone, *guild, otherId, type);
    SampleGuild* other = FindGuildById(zone, otherId);
    if (other != nullptr && type == kAlliance) Forget(zone, *other, guild->id, type);
}

constexpr ZonePacket kGuildPagesPackets[] = {
    {kAskGuild, TellRights},
    {kAskGuildPage, TellPage},
    {kAskChangeGuildPositions, SetPositions},
    {kAskChangeMemberPositions, SetMemberPositions},
    {kAskChangeGuildNotice, SetNotice},
    {kAskChangeEmblem, TakeEmblem},
    {kAskEmblem, TellEmblem},
    {kAskAlliance, AskAlliance},
    {kAskAnswerAlliance, AnswerAlliance},
    {kAskHostility, DeclareHostility},
    {kAskEndRelation, EndRelation},
};

constexpr int kMostLevels = 5;

}  // namespace

void ForgetGuild(Zone& zone, int guildId) {
    for (SampleGuild& guild : zone.fellows.guilds) {
        for (const GuildRelation type : {kAlliance, kHostility}) Forget(zone, guild, guildId, type);
    }
}

// A larger hall has room for four members more.
void TellGuildSkills(Zone&, const SampleGuild& guild, const Being& player) {
    PacketWriter list(kTellGuildSkills);
    list.U16(guild.skillPoints).U16(kFirstGuildSkill).U32(0).U16(guild.hallLevel).U16(0).U16(0);
    Zone::Tell(player, list.Skip(kNameBytes).U8(guild.hallLevel < kMostLevels));
}

void RaiseGuildSkill(Zone& zone, const Being& player, int skillId) {
    SampleGuild* guild = FindLedGuild(zone, player);
    if (guild == nullptr || skillId != kFirstGuildSkill || guild->skillPoints == 0 ||
        guild->hallLevel == kMostLevels)
        return;
    --guild->skillPoints;
    ++guild->hallLevel;
    for (const GuildFellow& fellow : guild->fellows) {
        if (const Being* being = zone.Find(fellow.id)) TellGuildSkills(zone, *guild, *being);
    }
}

constinit const ZoneSubject kGuildPagesSubject{.packets = kGuildPagesPackets};
