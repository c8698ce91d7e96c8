// Parties: founding, joining, leading and leaving. Members see the health and the positions of the others.
// Players controlled by the server accept every invitation.
#include <algorithm>

#include "sample/servers/zone/zone.h"

namespace {

// Keeps the parties of the zone and tells their members what happens in them. A member's entry is
// also the record of what the others were last told about him: Step compares it with the living
// actor and sends only the differences. Requests from clients are checked first, and those that
// change who belongs to a party end in AddMember or RemoveMember, which keep the list, the leader
// and the clients in agreement. An entry belongs to an actor only if both the id and the
// character's id match.
constexpr std::size_t kMaxMembers = 12;

// Returns null if the member is offline or plays another character.
const ZoneActor* FindMemberActor(Zone& zone, const SamplePartyMember& member) {
    const ZoneActor* actor = zone.Find(member.id);
    return actor != nullptr && actor->characterId == member.characterId ? actor : nullptr;
}

// Returns null if the player isn't the leader of a party.
SampleParty* FindLedParty(Zone& zone, const ZoneActor& player) {
    SampleParty* party = FindParty(zone, player);
    return party != nullptr && party->leaderId == player.id ? party : nullptr;
}

// Members who are offline or loading a map are passed over, so they have to catch up later through
// OnMapLoaded. `exceptId` leaves out one member, usually the one the packet is about.
void SendToParty(Zone& zone, const SampleParty& party, PacketWriter& packet, int exceptId = 0) {
    for (const SamplePartyMember& member : party.members) {
        const ZoneActor* actor = member.id == exceptId ? nullptr : FindMemberActor(zone, member);
        if (actor != nullptr && actor->isOnMap) Zone::Send(*actor, packet);
    }
}

// --- What members see of each other

void SendMember(Zone& zone, const SampleParty& party, const SamplePartyMember& member) {
    PacketWriter packet(kTellPartyMemberV2);
    // Both flags are the reverse of what one might expect: 0 marks the leader, and 0 marks a
    // member who is online.
    packet.U32(member.id).U32(member.id == party.leaderId ? 0 : 1).Skip(4).U8(member.isOnline ? 0 : 1);
    packet.FixedText(party.name, kNameBytes)
        .FixedText(member.name, kNameBytes)
        .FixedText(member.map + ".gat", kMapBytes);
    packet.U8(party.pickup).U8(party.share);
    SendToParty(zone, party, packet, member.id);
}

// Goes to one player and contains the whole party, himself included. It repeats what the entries
// say, so these must be up to date.
void SendMemberList(const ZoneActor& player, const SampleParty& party) {
    PacketWriter packet(kTellPartyMembers);
    packet.FixedText(party.name, kNameBytes);
    for (const SamplePartyMember& member : party.members) {
        packet.U32(member.id).FixedText(member.name, kNameBytes).FixedText(member.map + ".gat", kMapBytes);
        packet.U8(member.id == party.leaderId ? 0 : 1).U8(member.isOnline ? 0 : 1);
    }
    Zone::Send(player, packet);
}

void SendOptions(Zone& zone, const SampleParty& party) {
    PacketWriter options(kTellPartyOptionsV2);
    SendToParty(zone, party, options.U32(party.experience).U8(party.pickup).U8(party.share));
}

// Sends the other members of the party what has changed about `member`.
void SendMemberChanges(Zone& zone, const SampleParty& party, SamplePartyMember& member) {
    const ZoneActor* actor = FindMemberActor(zone, member);
    const bool isOnline = actor != nullptr && actor->isOnMap;
    // Leaving here keeps the entry as it was. Otherwise the others would see the member go offline
    // and come back at every change of the map.
    if (actor != nullptr && !actor->isOnMap) return;  // The member is loading a map.
    if (isOnline != member.isOnline || (isOnline && actor->position.map != member.map)) {
        member.isOnline = isOnline;
        // An offline member keeps the last known map in the entry.
        if (isOnline) member.map = actor->position.map;
        SendMember(zone, party, member);
    }
    // From here on, `actor` can't be null, because being online requires an actor.
    if (!isOnline) return;
    if (actor->fight.hp != member.hp || actor->fight.maxHp != member.maxHp) {
        member.hp = actor->fight.hp;
        member.maxHp = actor->fight.maxHp;
        PacketWriter health(kTellPartyMemberHealthV2);
        SendToParty(zone, party, health.U32(member.id).U32(member.hp).U32(member.maxHp), member.id);
    }
    if (actor->position.cell != member.cell) {
        // The entry takes the new cell even if nobody is on the same map to be told. That is why a
        // member who comes to a map needs ResendMemberStates.
        member.cell = actor->position.cell;
        PacketWriter place(kTellPartyMemberPosition);
        place.U32(member.id).U16(member.cell.x).U16(member.cell.y);
        for (const SamplePartyMember& other : party.members) {
            const ZoneActor* receiver = other.id == member.id ? nullptr : FindMemberActor(zone, other);
            // A position means something only to members on the same map.
            if (receiver != nullptr && receiver->isOnMap && receiver->position.map == member.map)
                Zone::Send(*receiver, place);
        }
    }
}

void Step(Zone& zone) {
    for (SampleParty& party : zone.groups.parties) {
        for (SamplePartyMember& member : party.members) SendMemberChanges(zone, party, member);
    }
}

// Makes the next call of `Step` send the health and the positions of all members again. Call this for a new
// member or a member on a new map, whose client doesn't know them yet.
void ResendMemberStates(SampleParty& party) {
    for (SamplePartyMember& member : party.members) {
        // The health of -1 and the empty cell stand for "not told yet". They differ from what the
        // actor has, so the comparisons in SendMemberChanges find a change.
        member.hp = -1;
        member.cell = {};
    }
}

void OnMapLoaded(Zone& zone, ZoneActor& player) {
    SampleParty* party = FindParty(zone, player);
    if (party == nullptr) return;
    // The member list below says who is online, so the members have to be updated first.
    for (SamplePartyMember& member : party->members) SendMemberChanges(zone, *party, member);
    // Must follow the loop, which would fill the entries in again. This way the next Step sends
    // health and positions after the client has received the list.
    ResendMemberStates(*party);
    SendMemberList(player, *party);
}

// --- Joining and leaving

void AddMember(Zone& zone, SampleParty& party, const ZoneActor& newcomer) {
    // The health is left out because the next line but one resets it anyway, for the newcomer and
    // everybody else.
    party.members.push_back({.id = newcomer.id,
                             .characterId = newcomer.characterId,
                             .name = newcomer.name,
                             .isOnline = true,
                             .map = newcomer.position.map,
                             .cell = {}});
    ResendMemberStates(party);
    // The newcomer needs the whole list. The others know the rest already, so SendMember tells
    // them about the new entry alone and skips the newcomer.
    SendMemberList(newcomer, party);
    SendMember(zone, party, party.members.back());
    SendOptions(zone, party);
    SendNamesToMap(zone, newcomer);
}

void CreateParty(Zone& zone, ZoneActor& player, ByteReader& in) {
    const std::string name = in.FixedText(kNameBytes);
    const int pickup = in.U8(), share = in.U8();
    // A player can be in one party at a time, and the name can't be empty.
    const bool isFree = FindParty(zone, player) == nullptr && !name.empty();
    Zone::Send(player, PacketWriter(kTellPartyFounded).U8(isFree ? kIsFounded : kCannotFoundNow));
    if (!isFree) return;
    // Founded without members. AddMember then brings in the founder in the same way as anyone who
    // joins later.
    zone.groups.parties.push_back({.id = zone.MakeId(),
                                   .name = name,
                                   .leaderId = player.id,
                                   .pickup = pickup,
                                   .share = share,
                                   .members = {}});
    AddMember(zone, zone.groups.parties.back(), player);
}

// Prefers members who are online, because they can lead the party at once.
int ChooseLeader(Zone& zone, const SampleParty& party) {
    // Having a client is what counts, so players controlled by the server are passed over like
    // those who are offline.
    const auto isPlayed = [&](const SamplePartyMember& member) {
        const ZoneActor* actor = FindMemberActor(zone, member);
        return actor != nullptr && actor->peer != nullptr;
    };
    const auto heir = std::ranges::find_if(party.members, isPlayed);
    // Entries are in the order of joining, so the earliest suitable member wins. If there is none,
    // the first entry leads. The party must have at least one member.
    return (heir == party.members.end() ? party.members.front() : *heir).id;
}

void RemoveMember(Zone& zone, SampleParty& party, int id, const std::string& name, LeaveReason how) {
    PacketWriter update(kTellPartyMemberLeft);
    // Sent before the entry is erased, so that the one who leaves is told as well.
    SendToParty(zone, party, update.U32(id).FixedText(name, kNameBytes).U8(how));
    std::erase_if(party.members, [id](const SamplePartyMember& member) { return member.id == id; });
    if (const ZoneActor* actor = zone.Find(id)) SendNamesToMap(zone, *actor);
    if (party.members.empty()) {
        // This destroys the party that `party` refers to. Nothing may use the reference
        // afterwards, here or in the callers.
        zone.groups.parties.remove_if([](const SampleParty& other) { return other.members.empty(); });
    } else if (party.leaderId == id) {
        // Chosen after the erasing, so the old leader can't be picked again.
        party.leaderId = ChooseLeader(zone, party);
        SendToParty(zone, party, PacketWriter(kTellPartyLeader).U32(id).U32(party.leaderId));
        // The entries on the clients carry the mark of the leader, so they are all sent anew.
        for (const SamplePartyMember& member : party.members) SendMember(zone, party, member);
    }
}

void LeaveParty(Zone& zone, ZoneActor& player, ByteReader&) {
    if (SampleParty* party = FindParty(zone, player))
        RemoveMember(zone, *party, player.id, player.name, kHasGone);
}

void ExpelMember(Zone& zone, ZoneActor& player, ByteReader& in) {
    SampleParty* party = FindLedParty(zone, player);
    const int id = in.I32();
    // Leaders can't expel themselves. They go through LeaveParty like the others.
    if (party == nullptr || id == player.id) return;
    const auto member = std::ranges::find(party->members, id, &SamplePartyMember::id);
    // The name is copied because RemoveMember erases the entry that holds it.
    if (member != party->members.end())
        RemoveMember(zone, *party, id, std::string(member->name), kIsExpelled);
}

// --- Invitations. Clients identify members by their accounts, so only one character of an account can be in
// a party.

bool HasAccount(const SampleParty& party, int id) {
    // Unlike FindParty, this ignores the character, so a member's other characters are found too.
    return std::ranges::find(party.members, id, &SamplePartyMember::id) != party.members.end();
}

void SendInvitationResult(const ZoneActor& player, const std::string& name, InvitationAnswer result) {
    Zone::Send(player, PacketWriter(kTellPartyAnswerV2).FixedText(name, kNameBytes).U32(result));
}

void InviteToParty(Zone& zone, ZoneActor& player, ByteReader& in) {
    const std::string name = in.FixedText(kNameBytes);
    SampleParty* party = FindLedParty(zone, player);
    const ZoneActor* other = FindPlayer(zone, name);
    if (other == nullptr) return SendInvitationResult(player, name, kInvitedNotThere);
    // Someone who leads no party gets the same answer as one who invites a player already in a
    // party.
    if (party == nullptr || FindParty(zone, *other) != nullptr || HasAccount(*party, other->id))
        return SendInvitationResult(player, name, kInvitedCannotJoin);
    if (party->members.size() >= kMaxMembers) return SendInvitationResult(player, name, kPartyOrGuildIsFull);
    if (other->chatState.refusesParties) return SendInvitationResult(player, name, kInvitationRefused);
    // A player with a client has to be asked. Nothing is noted down about the invitation: the
    // reply brings back the party's id, and AnswerInvitation goes on from there.
    if (other->peer != nullptr) {
        Zone::Send(*other,
                   PacketWriter(kTellPartyInvitationV2).U32(party->id).FixedText(party->name, kNameBytes));
        return;
    }
    // Without a client there is nobody to ask, so the player joins at once.
    SendInvitationResult(player, name, kInvitationAccepted);
    AddMember(zone, *party, *other);
}

void AnswerInvitation(Zone& zone, ZoneActor& player, ByteReader& in) {
    // The party may have been dissolved since the invitation, so the id may lead nowhere.
    const auto party = std::ranges::find(zone.groups.parties, in.I32(), &SampleParty::id);
    const bool isWilling = in.U8() != 0;
    const bool isThere = party != zone.groups.parties.end();
    // InviteToParty made the same checks, but time has passed: the party may be full by now, or
    // the player may have joined another. A refusal comes first and needs no party, and the size
    // is read only once the party is known to exist.
    const InvitationAnswer result = !isWilling                                       ? kInvitationRefused
                                    : !isThere || FindParty(zone, player) != nullptr ? kInvitedCannotJoin
                                    : party->members.size() >= kMaxMembers           ? kPartyOrGuildIsFull
                                                                                     : kInvitationAccepted;
    // The answer goes to whoever leads the party now, even if another member sent the invitation.
    const ZoneActor* leader = isThere ? zone.Find(party->leaderId) : nullptr;
    if (leader != nullptr) SendInvitationResult(*leader, player.name, result);
    // A player who joins learns it from the member list. One who was willing but can't join is
    // told why, and one who refused needs no answer.
    if (result == kInvitationAccepted)
        AddMember(zone, *party, player);
    else if (isWilling)
        SendInvitationResult(player, player.name, result);
}

void SetInvitationsRefused(Zone&, ZoneActor& player, ByteReader& in) {
    player.chatState.refusesParties = in.U8() != 0;
    Zone::Send(player, PacketWriter(kTellPartyInvitations).U8(player.chatState.refusesParties));
}

// --- The leader's rights, and the party chat

void SetOptions(Zone& zone, ZoneActor& player, ByteReader& in) {
    SampleParty* party = FindLedParty(zone, player);
    if (party == nullptr) return;
    party->experience = in.I32();
    party->pickup = in.U8();
    party->share = in.U8();
    // All members get the new options, the leader included, whose client thus sees what was
    // accepted.
    SendOptions(zone, *party);
}

void ChangeLeader(Zone& zone, ZoneActor& player, ByteReader& in) {
    SampleParty* party = FindLedParty(zone, player);
    const int heir = in.I32();
    // The heir must be in the party already but doesn't have to be online.
    if (party == nullptr || !HasAccount(*party, heir)) return;
    party->leaderId = heir;
    SendToParty(zone, *party, PacketWriter(kTellPartyLeader).U32(player.id).U32(heir));
}

void SayToParty(Zone& zone, ZoneActor& player, ByteReader& in) {
    const std::string line = in.FixedText(in.BytesLeft());
    const SampleParty* party = FindParty(zone, player);
    // Clients send the whole line with the name in front. A player called Ann must send "Ann :
    // Hello", and a line that begins with another name is dropped.
    if (party == nullptr || !line.starts_with(player.name + " : ")) return;
    PacketWriter update(kTellSaidInParty);
    SendToParty(zone, *party, update.U32(player.id).Text(line));
}

constexpr ZonePacket kPackets[] = {
    {kAskFoundParty, CreateParty},
    {kAskInviteToParty, InviteToParty},
    {kAskAnswerParty, AnswerInvitation},
    {kAskLeaveParty, LeaveParty},
    {kAskExpelFromParty, ExpelMember},
    {kAskChangePartyOptionsV2, SetOptions},
    {kAskHandOverParty, ChangeLeader},
    {kAskSayToParty, SayToParty},
    {kAskTakePartyInvitations, SetInvitationsRefused},
};

}  // namespace

// Compares both ids, so another character of a member's account counts as being in no party. The
// first match is enough, since CreateParty and the invitations turn away players who have a party.
// The pointer holds until RemoveMember takes out the party's last member.
SampleParty* FindParty(Zone& zone, const ZoneActor& player) {
    for (SampleParty& party : zone.groups.parties) {
        for (const SamplePartyMember& member : party.members) {
            if (member.id == player.id && member.characterId == player.characterId) return &party;
        }
    }
    return nullptr;
}

constinit const ZoneHandlers kZonePartyHandlers{
    .packets = kPackets, .step = Step, .onMapLoaded = OnMapLoaded};
