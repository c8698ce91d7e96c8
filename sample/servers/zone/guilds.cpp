// Guilds: founding, joining, leaving and guild chat. Members see who is online, and where the others on their
// map are. Players controlled by the server accept every invitation.
#include "sample/servers/zone/guilds.h"

#include <algorithm>

#include "sample/servers/zone/character_sheet.h"
#include "sample/servers/zone/zone.h"

namespace {

// Keeps the players' guilds in a list that belongs to the zone. Client packets reach their
// handlers through a table. A handler looks for the sender's guild by a linear search, checks rank
// or rights, changes the members and informs the player, the guild or the map. Online states and
// positions are handled differently: `Step` compares them with what was last sent and sends the
// differences. Much of the code relies on the master being the first member and having position 0,
// and on signs and names being sent after the member list has changed, because they are built from
// it.
SampleGuildMember MakeMember(const ZoneActor& actor, int position) {
    return {.id = actor.id,
            .characterId = actor.characterId,
            .name = actor.name,
            .job = actor.look.job,
            .sex = actor.look.sex,
            .head = actor.look.head,
            .headPalette = actor.look.headPalette,
            .level = GetLevel(actor),
            .position = position,
            .isOnline = true};
}

// `GetPosition` uses a member's position as an index into this vector, so a rank's id must equal
// its place here. With `id < 2`, Master and Deputy may invite and expel, while Friend and Guest
// may do neither.
std::vector<GuildPositionInfo> MakePositions() {
    constexpr const char* kTitles[] = {"Master", "Deputy", "Friend", "Guest"};
    std::vector<GuildPositionInfo> positions;
    for (const char* title : kTitles) {
        // The size before the insertion is the index of the new rank. The first title gets id 0
        // and ranking 1, the last one id 3 and ranking 4.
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

// `right` points to one of the flags in `GuildPositionInfo`, so the same check serves inviting and
// expelling. Somebody who isn't a member has no rights.
bool HasRight(SampleGuild& guild, const ZoneActor& player, bool GuildPositionInfo::* right) {
    const SampleGuildMember* member = FindGuildMember(guild, player.characterId);
    return member != nullptr && guild.GetPosition(*member).*right != 0;
}

void SendResult(const ZoneActor& player, PacketId packetId, int result) {
    Zone::Send(player, PacketWriter(packetId).U8(result));
}

// --- Names and guild signs, which everybody sees. A guild sign is the emblem of an actor's guild.

PacketWriter MakeFullNamePacket(Zone& zone, const ZoneActor& actor) {
    // Both strings stay empty without a guild, but they are written all the same: the packet has
    // four name fields, for actor, party, guild and rank.
    std::string guildName, position;
    const SampleParty* party = FindParty(zone, actor);
    if (SampleGuild* guild = FindGuild(zone, actor)) {
        guildName = guild->name;
        // The search can't return null here, because `FindGuild` has just found this character
        // among the members.
        position = guild->GetPosition(*FindGuildMember(*guild, actor.characterId)).title;
    }
    PacketWriter names(kTellActorFullName);
    names.U32(actor.id);
    for (const std::string& line :
         {actor.name, party == nullptr ? std::string() : party->name, guildName, position})
        names.FixedText(line, kNameBytes);
    return names;
}

// Without a guild, the id and the emblem version are 0. This is also what the map receives about a
// player who has just left.
PacketWriter MakeGuildSignPacket(Zone& zone, const ZoneActor& actor) {
    const SampleGuild* guild = FindGuild(zone, actor);
    PacketWriter sign(kTellGuildSign);
    sign.U32(actor.id).U32(guild == nullptr ? 0 : guild->id);
    sign.U16(guild == nullptr ? 0 : guild->emblemVersion);
    return sign;
}

// Builds both packets from the current state of the guilds, so it has to be called after a change.
// Former members may be offline. Then the actor isn't found and nothing is sent.
void ShowGuildSignAndNames(Zone& zone, int playerId) {
    const ZoneActor* actor = zone.Find(playerId);
    if (actor == nullptr) return;
    PacketWriter sign = MakeGuildSignPacket(zone, *actor);
    zone.SendToMapOf(*actor, sign, false);
    SendNamesToMap(zone, *actor);
}

// --- Founding and ending

void CreateGuild(Zone& zone, ZoneActor& player, ByteReader& in) {
    in.Skip(4);
    const std::string name = in.FixedText(kNameBytes);
    auto& guilds = zone.groups.guilds;
    const bool isTaken = std::ranges::find(guilds, name, &SampleGuild::name) != guilds.end();
    // The order decides which answer wins: a player who is already in a guild gets `kIsNotFounded`
    // whatever the name is. A name that is taken or empty gives `kCannotFoundNow`.
    const int result = FindGuild(zone, player) != nullptr ? kIsNotFounded
                       : isTaken || name.empty()          ? kCannotFoundNow
                                                          : kIsFounded;
    SendResult(player, kTellGuildFounded, result);
    if (result != kIsFounded) return;
    SampleGuild& guild = guilds.emplace_back();
    guild.id = zone.MakeId();
    guild.name = name;
    guild.positions = MakePositions();
    // The founder needs both the first place and position 0. `FindGuildOfMaster` looks at the
    // place, while `ExpelMember` and `SendMembership` look at the position.
    guild.members.push_back(MakeMember(player, 0));
    // Has to come last, since it reads the id, the positions and the member list of the new guild.
    SendMembership(zone, guild, guild.members.back());
}

void DissolveGuild(Zone& zone, ZoneActor& player, ByteReader& in) {
    SampleGuild* guild = FindGuildOfMaster(zone, player);
    // Only the master gets past this, and only if the packet repeats the guild's name exactly.
    if (guild == nullptr || in.FixedText(kReasonBytes) != guild->name) return;
    SendToGuild(zone, *guild, PacketWriter(kTellGuildBrokenUp).U32(kIsDone));
    // The member list disappears with the guild, so the last loop needs a copy. That loop must run
    // after the removal: only then does the search find no guild, and the map receives empty names
    // and a sign with zeros.
    const std::vector<SampleGuildMember> members = guild->members;
    RemoveRelationsTo(zone, guild->id);
    zone.groups.guilds.remove_if([guild](const SampleGuild& other) { return &other == guild; });
    for (const SampleGuildMember& member : members) ShowGuildSignAndNames(zone, member.id);
}

// --- Leaving and expelling

void RemoveMember(Zone& zone, SampleGuild& guild, std::uint32_t characterId, PacketId packetId,
                  const std::string& reason) {
    // `characterId` must belong to a member, since the result is dereferenced at once. The copy
    // keeps the id available for the time after the erasure.
    const SampleGuildMember member = *FindGuildMember(guild, characterId);
    // Sent before the erasure, so that the person who goes still counts as a member and receives
    // it too.
    SendToGuild(zone, guild,
                PacketWriter(packetId).FixedText(member.name, kNameBytes).FixedText(reason, kReasonBytes));
    std::erase_if(guild.members,
                  [=](const SampleGuildMember& other) { return other.characterId == characterId; });
    ShowGuildSignAndNames(zone, member.id);
}

void LeaveGuild(Zone& zone, ZoneActor& player, ByteReader& in) {
    SampleGuild* guild = FindGuild(zone, player);
    in.Skip(12);
    // A master can't leave, only dissolve the guild. Otherwise the next member would move to the
    // first place and be taken for the master.
    if (guild == nullptr || FindGuildOfMaster(zone, player) != nullptr) return;
    RemoveMember(zone, *guild, player.characterId, kTellGuildMemberLeft, in.FixedText(kReasonBytes));
}

void ExpelMember(Zone& zone, ZoneActor& player, ByteReader& in) {
    SampleGuild* guild = FindGuild(zone, player);
    in.Skip(8);
    const std::uint32_t characterId = in.U32();
    const std::string reason = in.FixedText(kReasonBytes);
    if (guild == nullptr || !HasRight(*guild, player, &GuildPositionInfo::mayExpel)) return;
    const SampleGuildMember* member = FindGuildMember(*guild, characterId);
    // Position 0 is the master, whom nobody can expel, not even a deputy.
    if (member == nullptr || member->position == 0) return;
    // Must happen before `RemoveMember`, which erases the entry that `member` points to.
    guild->expulsions.push_back({.name = member->name, .reason = reason});
    RemoveMember(zone, *guild, characterId, kTellGuildMemberExpelledV2, reason);
}

// --- Invitations

void InviteToGuild(Zone& zone, ZoneActor& player, ByteReader& in) {
    SampleGuild* guild = FindGuild(zone, player);
    ZoneActor* other = zone.Find(in.I32());
    if (guild == nullptr || other == nullptr || !HasRight(*guild, player, &GuildPositionInfo::mayInvite))
        return;
    if (FindGuild(zone, *other) != nullptr) return SendResult(player, kTellGuildAnswer, kInvitedCannotJoin);
    // The limit is 16 plus 4 for each hall level: 16 at level 0, 24 at level 2.
    if (guild->members.size() >= guild->GetMaxMembers())
        return SendResult(player, kTellGuildAnswer, kPartyOrGuildIsFull);
    // Remembered because the answer arrives later in a packet of its own, and `AnswerInvitation`
    // must know whom to inform.
    guild->inviterId = player.id;
    // An actor with a peer has a client that can be asked, and joins in `AnswerInvitation` at the
    // earliest. Without a peer, the actor accepts and joins at once.
    if (other->peer != nullptr) {
        Zone::Send(*other,
                   PacketWriter(kTellGuildInvitation).U32(guild->id).FixedText(guild->name, kNameBytes));
        return;
    }
    SendResult(player, kTellGuildAnswer, kInvitationAccepted);
    AddGuildMember(zone, *guild, *other);
}

void AnswerInvitation(Zone& zone, ZoneActor& player, ByteReader& in) {
    SampleGuild* guild = FindGuildById(zone, in.I32());
    const bool isWilling = in.U32() != 0;
    // The first case that fits wins. Membership and room are checked again, because both can have
    // changed since the invitation was sent.
    const InvitationAnswer result = !isWilling ? kInvitationRefused
                                    : guild == nullptr || FindGuild(zone, player) != nullptr
                                        ? kInvitedCannotJoin
                                    : guild->members.size() >= guild->GetMaxMembers() ? kPartyOrGuildIsFull
                                                                                      : kInvitationAccepted;
    const ZoneActor* inviter = guild == nullptr ? nullptr : zone.Find(guild->inviterId);
    if (inviter != nullptr) SendResult(*inviter, kTellGuildAnswer, result);
    // A willing player who can't join learns the reason. One who refused gets no packet, as only
    // the inviter needs to know.
    if (result == kInvitationAccepted)
        AddGuildMember(zone, *guild, player);
    else if (isWilling)
        SendResult(player, kTellGuildAnswer, result);
}

// --- What members see of each other

// Sends the player the guild signs of all other players on the map who are in a guild.
void SendSigns(Zone& zone, const ZoneActor& player) {
    for (const SampleGuild& guild : zone.groups.guilds) {
        for (const SampleGuildMember& member : guild.members) {
            const ZoneActor* actor = member.id == player.id ? nullptr : zone.Find(member.id);
            if (actor == nullptr || actor->position.map != player.position.map) continue;
            PacketWriter sign = MakeGuildSignPacket(zone, *actor);
            Zone::Send(player, sign);
        }
    }
}

void SendNotice(const SampleGuild& guild, const ZoneActor& player) {
    if (guild.notice.empty() && guild.noticeTitle.empty()) return;
    PacketWriter notice(kTellGuildNotice);
    Zone::Send(player,
               notice.FixedText(guild.noticeTitle, kNoticeTitleBytes).FixedText(guild.notice, kNoticeBytes));
}

// Makes the next call of `Step` send the positions of all members again. Call this for a new member or a
// member on a new map, whose client doesn't know these positions yet.
void ResendMemberPositions(SampleGuild& guild) {
    // `SendMemberChanges` compares this with the actor's cell. A member who stands still at (50,
    // 60) is now stored as (-1, 60), which counts as a move, so (50, 60) is sent again.
    for (SampleGuildMember& member : guild.members) member.x = -1;
}

void OnMapLoaded(Zone& zone, ZoneActor& player) {
    SendSigns(zone, player);
    SampleGuild* guild = FindGuild(zone, player);
    if (guild == nullptr) return;
    SendMembership(zone, *guild, *FindGuildMember(*guild, player.characterId));
    ResendMemberPositions(*guild);
    // Later maps don't repeat the notice.
    if (!player.hasLoadedFirstMap) SendNotice(*guild, player);
}

void SendMemberChanges(Zone& zone, const SampleGuild& guild, SampleGuildMember& member) {
    const ZoneActor* actor = zone.Find(member.id);
    // Actors have the id of the account, so an actor can exist while the account plays another
    // character. The member then counts as offline.
    const bool isOnline = actor != nullptr && actor->characterId == member.characterId;
    if (isOnline != member.isOnline) {
        member.isOnline = isOnline;
        PacketWriter update(kTellGuildMemberOnlineV1);
        update.U32(member.id).U32(member.characterId).U32(isOnline);
        SendToGuild(zone, guild, update, member.id);
    }
    if (!isOnline) return;
    // A new level causes no packet here. The stored value remains when the member goes offline.
    member.level = GetLevel(*actor);
    if (!actor->isOnMap) return;
    const Cell& cell = actor->position.cell;
    if (cell.x == member.x && cell.y == member.y) return;
    // Stored even if no other member is on this map to receive it. Somebody who arrives later
    // would miss the position, so `OnMapLoaded` and `AddGuildMember` reset it for all members.
    member.x = cell.x;
    member.y = cell.y;
    PacketWriter place(kTellGuildMemberPlace);
    place.U32(member.id).U16(cell.x).U16(cell.y);
    for (const SampleGuildMember& other : guild.members) {
        const ZoneActor* receiver = other.id == member.id ? nullptr : zone.Find(other.id);
        if (receiver != nullptr && receiver->isOnMap && receiver->position.map == actor->position.map)
            Zone::Send(*receiver, place);
    }
}

void Step(Zone& zone) {
    for (SampleGuild& guild : zone.groups.guilds) {
        for (SampleGuildMember& member : guild.members) SendMemberChanges(zone, guild, member);
    }
}

void SayToGuild(Zone& zone, ZoneActor& player, ByteReader& in) {
    const std::string line = in.FixedText(in.BytesLeft());
    const SampleGuild* guild = FindGuild(zone, player);
    // The line contains the speaker's name, as in "Ann : hello". A line that doesn't begin with
    // the sender's own name is dropped. The speaker receives the line too, because no id is
    // excepted.
    if (guild != nullptr && line.starts_with(player.name + " : "))
        SendToGuild(zone, *guild, PacketWriter(kTellSaidInGuild).Text(line));
}

constexpr ZonePacket kPackets[] = {
    {kAskFoundGuild, CreateGuild},      {kAskBreakUpGuild, DissolveGuild},
    {kAskLeaveGuild, LeaveGuild},       {kAskExpelFromGuild, ExpelMember},
    {kAskInviteToGuild, InviteToGuild}, {kAskAnswerGuild, AnswerInvitation},
    {kAskSayToGuild, SayToGuild},
};

}  // namespace

// Both ids must match: the actor's id belongs to the account, and another character of that
// account may be in a different guild or in none.
SampleGuild* FindGuild(Zone& zone, const ZoneActor& player) {
    for (SampleGuild& guild : zone.groups.guilds) {
        for (const SampleGuildMember& member : guild.members) {
            if (member.id == player.id && member.characterId == player.characterId) return &guild;
        }
    }
    return nullptr;
}

SampleGuild* FindGuildById(Zone& zone, int id) {
    const auto guild = std::ranges::find(zone.groups.guilds, id, &SampleGuild::id);
    return guild == zone.groups.guilds.end() ? nullptr : &*guild;
}

// Newcomers are appended and erasing keeps the order, so the founder stays in front. `front` has
// an element here, since `FindGuild` has found the player in the list.
SampleGuild* FindGuildOfMaster(Zone& zone, const ZoneActor& player) {
    SampleGuild* guild = FindGuild(zone, player);
    return guild != nullptr && guild->members.front().characterId == player.characterId ? guild : nullptr;
}

// The result points into a vector. Adding or erasing a member makes it invalid.
SampleGuildMember* FindGuildMember(SampleGuild& guild, std::uint32_t characterId) {
    const auto member = std::ranges::find(guild.members, characterId, &SampleGuildMember::characterId);
    return member == guild.members.end() ? nullptr : &*member;
}

// Leaves out members who are offline, are not on a map or are playing another character of their
// account.
void SendToGuild(Zone& zone, const SampleGuild& guild, PacketWriter& packet, int exceptId) {
    for (const SampleGuildMember& member : guild.members) {
        const ZoneActor* actor = member.id == exceptId ? nullptr : zone.Find(member.id);
        if (actor != nullptr && actor->isOnMap && actor->characterId == member.characterId)
            Zone::Send(*actor, packet);
    }
}

void SendMembership(Zone& zone, const SampleGuild& guild, const SampleGuildMember& member) {
    const ZoneActor* actor = zone.Find(member.id);
    if (actor == nullptr) return;
    const GuildPositionInfo& position = guild.GetPosition(member);
    const bool isMaster = member.position == 0;
    PacketWriter membership(kTellGuildMembership);
    membership.U32(guild.id).U32(guild.emblemVersion);
    // The rights are combined as bits. A deputy gets both, a guest gets 0.
    membership.U32((position.mayInvite ? kGuildMayInvite : 0u) | (position.mayExpel ? kGuildMayExpel : 0u));
    Zone::Send(*actor, membership.U8(isMaster));
    ShowGuildSignAndNames(zone, member.id);
}

// Checks neither for room nor for another guild, so callers must have done both. Newcomers get the
// last rank: with four positions that is index 3, Guest.
void AddGuildMember(Zone& zone, SampleGuild& guild, ZoneActor& newcomer) {
    const int lowest = static_cast<int>(guild.positions.size()) - 1;
    const SampleGuildMember& member = guild.members.emplace_back(MakeMember(newcomer, lowest));
    PacketWriter update(kTellGuildMemberJoined);
    update.U32(member.id).U32(member.characterId).U16(member.head).U16(member.headPalette);
    update.U16(member.sex).U16(member.job).U16(member.level).U32(0).U32(1);
    // The newcomer is left out here and gets `SendMembership` instead.
    SendToGuild(zone, guild, update.U32(member.position).Skip(50).FixedText(member.name, kNameBytes),
                member.id);
    SendMembership(zone, guild, member);
    SendNotice(guild, newcomer);
    ResendMemberPositions(guild);
}

void SendNamesToMap(Zone& zone, const ZoneActor& actor) {
    PacketWriter names = MakeFullNamePacket(zone, actor);
    zone.SendToMapOf(actor, names);
}

bool SendFullName(Zone& zone, const ZoneActor& player, const ZoneActor& actor) {
    if (FindGuild(zone, actor) == nullptr && FindParty(zone, actor) == nullptr) return false;
    PacketWriter names = MakeFullNamePacket(zone, actor);
    Zone::Send(player, names);
    return true;
}

// `constinit` guarantees that this is initialised at compile time, so it doesn't depend on the
// order in which global objects are constructed.
constinit const ZoneHandlers kZoneGuildHandlers{
    .packets = kPackets, .step = Step, .onMapLoaded = OnMapLoaded};
