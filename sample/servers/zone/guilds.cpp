// Guilds: founded, joined and left. Members hear who comes and goes, and where the others on their map are.
// The neighbour joins whoever asks him.
#include <algorithm>

#include "sample/servers/zone/guild_records.h"
#include "sample/servers/zone/sheet.h"
#include "sample/servers/zone/zone.h"

namespace {

GuildFellow MakeFellow(const Being& being, int position) {
    return {.id = being.id,
            .characterId = being.characterId,
            .name = being.name,
            .job = being.look.job,
            .sex = being.look.sex,
            .head = being.look.head,
            .headPalette = being.look.headPalette,
            .level = LevelOf(being),
            .position = position,
            .isHere = true};
}

std::vector<GuildPositionInfo> MakePositions() {
    constexpr const char* kTitles[] = {"Master", "Deputy", "Friend", "Guest"};
    std::vector<GuildPositionInfo> positions;
    for (const char* title : kTitles) {
        const int id = static_cast<int>(positions.size());
        positions.push_back({.ranking = id + 1,
                             .positionId = id,
                             .title = title,
                             .mayInvite = id < 2,
                             .mayExpel = id < 2,
                             .expTax = 0});
    }
    return positions;
}

bool MayDo(SampleGuild& guild, const Being& player, bool GuildPositionInfo::*right) {
    const GuildFellow* fellow = FindFellow(guild, player.characterId);
    return fellow != nullptr && guild.PositionOf(*fellow).*right != 0;
}

void Tell(const Being& player, PacketId packetId, int result) {
    Zone::Tell(player, PacketWriter(packetId).U8(result));
}

// --- What everybody sees of a member

PacketWriter MakeNames(Zone& zone, const Being& being) {
    std::string guildName, position;
    const SampleParty* party = FindParty(zone, being);
    if (SampleGuild* guild = FindGuild(zone, being)) {
        guildName = guild->name;
        position = guild->PositionOf(*FindFellow(*guild, being.characterId)).title;
    }
    PacketWriter names(kTellActorFullName);
    names.U32(being.id);
    for (const std::string& line :
         {being.name, party == nullptr ? std::string() : party->name, guildName, position})
        names.FixedText(line, kNameBytes);
    return names;
}

PacketWriter MakeSign(Zone& zone, const Being& being) {
    const SampleGuild* guild = FindGuild(zone, being);
    PacketWriter sign(kTellGuildSign);
    sign.U32(being.id).U32(guild == nullptr ? 0 : guild->id);
    sign.U16(guild == nullptr ? 0 : guild->emblemVersion);
    return sign;
}

void ShowSign(Zone& zone, int playerId) {
    const Being* being = zone.Find(playerId);
    if (being == nullptr) return;
    PacketWriter sign = MakeSign(zone, *being);
    zone.TellAround(*being, sign, false);
    ShowNames(zone, *being);
}

// --- Founding and ending

void Found(Zone& zone, Being& player, ByteReader& in) {
    in.Skip(4);
    const std::string name = in.FixedText(kNameBytes);
    auto& guilds = zone.fellows.guilds;
    const bool isTaken = std::ranges::find(guilds, name, &SampleGuild::name) != guilds.end();
    const int result = FindGuild(zone, player) != nullptr ? kIsNotFounded
                       : isTaken || name.empty()          ? kCannotFoundNow
                                                          : kIsFounded;
    Tell(player, kTellGuildFounded, result);
    if (result != kIsFounded) return;
    SampleGuild& guild = guilds.emplace_back();
    guild.id = zone.NextId();
    guild.name = name;
    guild.positions = MakePositions();
    guild.fellows.push_back(MakeFellow(player, 0));
    TellMembership(zone, guild, guild.fellows.back());
}

void BreakUp(Zone& zone, Being& player, ByteReader& in) {
    SampleGuild* guild = FindLedGuild(zone, player);
    if (guild == nullptr || in.FixedText(kReasonBytes) != guild->name) return;
    TellGuild(zone, *guild, PacketWriter(kTellGuildBrokenUp).U32(kIsDone));
    const std::vector<GuildFellow> fellows = guild->fellows;
    ForgetGuild(zone, guild->id);
    zone.fellows.guilds.remove_if([guild](const SampleGuild& other) { return &other == guild; });
    for (const GuildFellow& fellow : fellows) ShowSign(zone, fellow.id);
}

// --- Leaving and expelling

void Part(Zone& zone, SampleGuild& guild, std::uint32_t characterId, PacketId packetId,
          const std::string& reason) {
    const GuildFellow fellow = *FindFellow(guild, characterId);
    TellGuild(zone, guild,
              PacketWriter(packetId).FixedText(fellow.name, kNameBytes).FixedText(reason, kReasonBytes));
    std::erase_if(guild.fellows, [=](const GuildFellow& other) { return other.characterId == characterId; });
    ShowSign(zone, fellow.id);
}

void Leave(Zone& zone, Being& player, ByteReader& in) {
    SampleGuild* guild = FindGuild(zone, player);
    in.Skip(12);
    if (guild == nullptr || FindLedGuild(zone, player) != nullptr) return;
    Part(zone, *guild, player.characterId, kTellGuildMemberLeft, in.FixedText(kReasonBytes));
}

void Expel(Zone& zone, Being& player, ByteReader& in) {
    SampleGuild* guild = FindGuild(zone, player);
    in.Skip(8);
    const std::uint32_t characterId = in.U32();
    const std::string reason = in.FixedText(kReasonBytes);
    if (guild == nullptr || !MayDo(*guild, player, &GuildPositionInfo::mayExpel)) return;
    const GuildFellow* fellow = FindFellow(*guild, characterId);
    if (fellow == nullptr || fellow->position == 0) return;
    guild->expulsions.push_back({.name = fellow->name, .reason = reason});
    Part(zone, *guild, characterId, kTellGuildMemberExpelledV2, reason);
}

// --- Invitations

void Invite(Zone& zone, Being& player, ByteReader& in) {
    SampleGuild* guild = FindGuild(zone, player);
    Being* other = zone.Find(in.I32());
    if (guild == nullptr || other == nullptr || !MayDo(*guild, player, &GuildPositionInfo::mayInvite)) return;
    if (FindGuild(zone, *other) != nullptr) return Tell(player, kTellGuildAnswer, kInvitedCannotJoin);
    if (guild->fellows.size() >= guild->MostFellows())
        return Tell(player, kTellGuildAnswer, kInvitedWhereFull);
    guild->inviterId = player.id;
    if (other->peer != nullptr) {
        Zone::Tell(*other,
                   PacketWriter(kTellGuildInvitation).U32(guild->id).FixedText(guild->name, kNameBytes));
        return;
    }
    Tell(player, kTellGuildAnswer, kInvitationAccepted);
    LetIn(zone, *guild, *other);
}

void Answer(Zone& zone, Being& player, ByteReader& in) {
    SampleGuild* guild = FindGuildById(zone, in.I32());
    const bool isWilling = in.U32() != 0;
    const InvitationAnswer result = !isWilling ? kInvitationRefused
                                    : guild == nullptr || FindGuild(zone, player) != nullptr
                                        ? kInvitedCannotJoin
                                    : guild->fellows.size() >= guild->MostFellows() ? kInvitedWhereFull
                                                                                    : kInvitationAccepted;
    const Being* inviter = guild == nullptr ? nullptr : zone.Find(guild->inviterId);
    if (inviter != nullptr) Tell(*inviter, kTellGuildAnswer, result);
    if (result == kInvitationAccepted)
        LetIn(zone, *guild, player);
    else if (isWilling)
        Tell(player, kTellGuildAnswer, result);
}

// --- What members hear of one another

// To which guilds those belong whom he sees.
void TellSigns(Zone& zone, const Being& player) {
    for (const SampleGuild& guild : zone.fellows.guilds) {
        for (const GuildFellow& fellow : guild.fellows) {
            const Being* being = fellow.id == player.id ? nullptr : zone.Find(fellow.id);
            if (being == nullptr || being->place.map != player.place.map) continue;
            PacketWriter sign = MakeSign(zone, *being);
            Zone::Tell(player, sign);
        }
    }
}

void TellNotice(const SampleGuild& guild, const Being& player) {
    if (guild.notice.empty() && guild.noticeTitle.empty()) return;
    PacketWriter notice(kTellGuildNotice);
    Zone::Tell(player,
               notice.FixedText(guild.noticeTitle, kNoticeTitleBytes).FixedText(guild.notice, kNoticeBytes));
}

// They are told anew to who has just come.
void ForgetPlaces(SampleGuild& guild) {
    for (GuildFellow& fellow : guild.fellows) fellow.x = -1;
}

void Arrive(Zone& zone, Being& player) {
    TellSigns(zone, player);
    SampleGuild* guild = FindGuild(zone, player);
    if (guild == nullptr) return;
    TellMembership(zone, *guild, *FindFellow(*guild, player.characterId));
    ForgetPlaces(*guild);
    if (!player.knowsGame) TellNotice(*guild, player);
}

void Follow(Zone& zone, const SampleGuild& guild, GuildFellow& fellow) {
    const Being* being = zone.Find(fellow.id);
    const bool isHere = being != nullptr && being->characterId == fellow.characterId;
    if (isHere != fellow.isHere) {
        fellow.isHere = isHere;
        PacketWriter news(kTellGuildMemberOnlineV1);
        news.U32(fellow.id).U32(fellow.characterId).U32(isHere);
        TellGuild(zone, guild, news, fellow.id);
    }
    if (!isHere) return;
    fellow.level = LevelOf(*being);
    if (!being->isOnMap) return;
    const Cell& cell = being->place.cell;
    if (cell.x == fellow.x && cell.y == fellow.y) return;
    fellow.x = cell.x;
    fellow.y = cell.y;
    PacketWriter place(kTellGuildMemberPlace);
    place.U32(fellow.id).U16(cell.x).U16(cell.y);
    for (const GuildFellow& other : guild.fellows) {
        const Being* member = other.id == fellow.id ? nullptr : zone.Find(other.id);
        if (member != nullptr && member->isOnMap && member->place.map == being->place.map)
            Zone::Tell(*member, place);
    }
}

void Step(Zone& zone) {
    for (SampleGuild& guild : zone.fellows.guilds) {
        for (GuildFellow& fellow : guild.fellows) Follow(zone, guild, fellow);
    }
}

void Say(Zone& zone, Being& player, ByteReader& in) {
    const std::string line = in.FixedText(in.Left());
    const SampleGuild* guild = FindGuild(zone, player);
    if (guild != nullptr && line.starts_with(player.name + " : "))
        TellGuild(zone, *guild, PacketWriter(kTellSaidInGuild).Text(line));
}

constexpr ZonePacket kGuildsPackets[] = {
    {kAskFoundGuild, Found},     {kAskBreakUpGuild, BreakUp}, {kAskLeaveGuild, Leave},
    {kAskExpelFromGuild, Expel}, {kAskInviteToGuild, Invite}, {kAskAnswerGuild, Answer},
    {kAskSayToGuild, Say},
};

}  // namespace

SampleGuild* FindGuild(Zone& zone, const Being& player) {
    for (SampleGuild& guild : zone.fellows.guilds) {
        for (const GuildFellow& fellow : guild.fellows) {
            if (fellow.id == player.id && fellow.characterId == player.characterId) return &guild;
        }
    }
    return nullptr;
}

SampleGuild* FindGuildById(Zone& zone, int id) {
    const auto guild = std::ranges::find(zone.fellows.guilds, id, &SampleGuild::id);
    return guild == zone.fellows.guilds.end() ? nullptr : &*guild;
}

SampleGuild* FindLedGuild(Zone& zone, const Being& player) {
    SampleGuild* guild = FindGuild(zone, player);
    return guild != nullptr && guild->fellows.front().characterId == player.characterId ? guild : nullptr;
}

GuildFellow* FindFellow(SampleGuild& guild, std::uint32_t characterId) {
    const auto fellow = std::ranges::find(guild.fellows, characterId, &GuildFellow::characterId);
    return fellow == guild.fellows.end() ? nullptr : &*fellow;
}

void TellGuild(Zone& zone, const SampleGuild& guild, PacketWriter& packet, int exceptId) {
    for (const GuildFellow& fellow : guild.fellows) {
        const Being* being = fellow.id == exceptId ? nullptr : zone.Find(fellow.id);
        if (being != nullptr && being->isOnMap && being->characterId == fellow.characterId)
            Zone::Tell(*being, packet);
    }
}

void TellMembership(Zone& zone, const SampleGuild& guild, const GuildFellow& fellow) {
    const Being* being = zone.Find(fellow.id);
    if (being == nullptr) return;
    const GuildPositionInfo& position = guild.PositionOf(fellow);
    const bool isMaster = fellow.position == 0;
    PacketWriter membership(kTellGuildMembership);
    membership.U32(guild.id).U32(guild.emblemVersion);
    membership.U32((position.mayInvite ? kGuildMayInvite : 0u) | (position.mayExpel ? kGuildMayExpel : 0u));
    Zone::Tell(*being, membership.U8(isMaster));
    ShowSign(zone, fellow.id);
}

void LetIn(Zone& zone, SampleGuild& guild, Being& newcomer) {
    const int lowest = static_cast<int>(guild.positions.size()) - 1;
    const GuildFellow& fellow = guild.fellows.emplace_back(MakeFellow(newcomer, lowest));
    PacketWriter news(kTellGuildMemberJoined);
    news.U32(fellow.id).U32(fellow.characterId).U16(fellow.head).U16(fellow.headPalette);
    news.U16(fellow.sex).U16(fellow.job).U16(fellow.level).U32(0).U32(1);
    TellGuild(zone, guild, news.U32(fellow.position).Skip(50).FixedText(fellow.name, kNameBytes), fellow.id);
    TellMembership(zone, guild, fellow);
    TellNotice(guild, newcomer);
    ForgetPlaces(guild);
}

void ShowNames(Zone& zone, const Being& being) {
    PacketWriter names = MakeNames(zone, being);
    zone.TellAround(being, names);
}

bool TellFullName(Zone& zone, const Being& player, const Being& being) {
    if (FindGuild(zone, being) == nullptr && FindParty(zone, being) == nullptr) return false;
    PacketWriter names = MakeNames(zone, being);
    Zone::Tell(player, names);
    return true;
}

constinit const ZoneSubject kGuildsSubject{.packets = kGuildsPackets, .step = Step, .arrive = Arrive};
