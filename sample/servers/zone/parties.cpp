// Parties: founded, joined, led and left. Their members hear how the others are and where. The neighbour
// joins whoever asks him.
#include <algorithm>

#include "sample/servers/zone/zone.h"

namespace {

constexpr std::size_t kMostFellows = 12;

// Whoever plays for a fellow now; null: nobody, or another character.
const Being* FindBeing(Zone& zone, const PartyFellow& fellow) {
    const Being* being = zone.Find(fellow.id);
    return being != nullptr && being->characterId == fellow.characterId ? being : nullptr;
}

// The party that the player leads; null: none.
SampleParty* FindOwn(Zone& zone, const Being& player) {
    SampleParty* party = FindParty(zone, player);
    return party != nullptr && party->leaderId == player.id ? party : nullptr;
}

void TellParty(Zone& zone, const SampleParty& party, PacketWriter& packet, int exceptId = 0) {
    for (const PartyFellow& fellow : party.fellows) {
        const Being* being = fellow.id == exceptId ? nullptr : FindBeing(zone, fellow);
        if (being != nullptr && being->isOnMap) Zone::Tell(*being, packet);
    }
}

// --- What members are told

void TellFellow(Zone& zone, const SampleParty& party, const PartyFellow& fellow) {
    PacketWriter packet(kTellPartyMemberV2);
    packet.U32(fellow.id).U32(fellow.id == party.leaderId ? 0 : 1).Skip(4).U8(fellow.isHere ? 0 : 1);
    packet.FixedText(party.name, kNameBytes)
        .FixedText(fellow.name, kNameBytes)
        .FixedText(fellow.map + ".gat", kMapBytes);
    packet.U8(party.pickup).U8(party.share);
    TellParty(zone, party, packet, fellow.id);
}

void TellAll(const Being& player, const SampleParty& party) {
    PacketWriter packet(kTellPartyMembers);
    packet.FixedText(party.name, kNameBytes);
    for (const PartyFellow& fellow : party.fellows) {
        packet.U32(fellow.id).FixedText(fellow.name, kNameBytes).FixedText(fellow.map + ".gat", kMapBytes);
        packet.U8(fellow.id == party.leaderId ? 0 : 1).U8(fellow.isHere ? 0 : 1);
    }
    Zone::Tell(player, packet);
}

void TellOptions(Zone& zone, const SampleParty& party) {
    PacketWriter options(kTellPartyOptionsV2);
    TellParty(zone, party, options.U32(party.experience).U8(party.pickup).U8(party.share));
}

// Whatever has changed since the others heard of him.
void Follow(Zone& zone, const SampleParty& party, PartyFellow& fellow) {
    const Being* being = FindBeing(zone, fellow);
    const bool isHere = being != nullptr && being->isOnMap;
    if (being != nullptr && !being->isOnMap) return;  // on his way to another map
    if (isHere != fellow.isHere || (isHere && being->place.map != fellow.map)) {
        fellow.isHere = isHere;
        if (isHere) fellow.map = being->place.map;
        TellFellow(zone, party, fellow);
    }
    if (!isHere) return;
    if (being->fight.hp != fellow.hp || being->fight.maxHp != fellow.maxHp) {
        fellow.hp = being->fight.hp;
        fellow.maxHp = being->fight.maxHp;
        PacketWriter health(kTellPartyMemberHealthV2);
        TellParty(zone, party, health.U32(fellow.id).U32(fellow.hp).U32(fellow.maxHp), fellow.id);
    }
    if (being->place.cell != fellow.cell) {
        fellow.cell = being->place.cell;
        PacketWriter place(kTellPartyMemberPlace);
        place.U32(fellow.id).U16(fellow.cell.x).U16(fellow.cell.y);
        for (const PartyFellow& other : party.fellows) {
            const Being* member = other.id == fellow.id ? nullptr : FindBeing(zone, other);
            if (member != nullptr && member->isOnMap && member->place.map == fellow.map)
                Zone::Tell(*member, place);
        }
    }
}

void Step(Zone& zone) {
    for (SampleParty& party : zone.fellows.parties) {
        for (PartyFellow& fellow : party.fellows) Follow(zone, party, fellow);
    }
}

// Health and places are told anew to who has just come.
void ForgetNews(SampleParty& party) {
    for (PartyFellow& fellow : party.fellows) {
        fellow.hp = -1;
        fellow.cell = {};
    }
}

void Arrive(Zone& zone, Being& player) {
    SampleParty* party = FindParty(zone, player);
    if (party == nullptr) return;
    for (PartyFellow& fellow : party->fellows) Follow(zone, *party, fellow);  // he is here again
    ForgetNews(*party);
    TellAll(player, *party);
}

// --- Coming and going

void Join(Zone& zone, SampleParty& party, const Being& newcomer) {
    party.fellows.push_back({.id = newcomer.id,
                             .characterId = newcomer.characterId,
                             .name = newcomer.name,
                             .isHere = true,
                             .map = newcomer.place.map,
                             .cell = {}});
    ForgetNews(party);
    TellAll(newcomer, party);
    TellFellow(zone, party, party.fellows.back());
    TellOptions(zone, party);
    ShowNames(zone, newcomer);
}

void Found(Zone& zone, Being& player, ByteReader& in) {
    const std::string name = in.FixedText(kNameBytes);
    const int pickup = in.U8(), share = in.U8();
    const bool isFree = FindParty(zone, player) == nullptr && !name.empty();
    Zone::Tell(player, PacketWriter(kTellPartyFounded).U8(isFree ? kIsFounded : kCannotFoundNow));
    if (!isFree) return;
    zone.fellows.parties.push_back({.id = zone.NextId(),
                                    .name = name,
                                    .leaderId = player.id,
                                    .pickup = pickup,
                                    .share = share,
                                    .fellows = {}});
    Join(zone, zone.fellows.parties.back(), player);
}

// Rather somebody who plays: he can lead it at once.
int ChooseLeader(Zone& zone, const SampleParty& party) {
    const auto isPlayed = [&](const PartyFellow& fellow) {
        const Being* being = FindBeing(zone, fellow);
        return being != nullptr && being->peer != nullptr;
    };
    const auto heir = std::ranges::find_if(party.fellows, isPlayed);
    return (heir == party.fellows.end() ? party.fellows.front() : *heir).id;
}

void Part(Zone& zone, SampleParty& party, int id, const std::string& name, Parting how) {
    PacketWriter news(kTellPartyMemberLeft);
    TellParty(zone, party, news.U32(id).FixedText(name, kNameBytes).U8(how));
    std::erase_if(party.fellows, [id](const PartyFellow& fellow) { return fellow.id == id; });
    if (const Being* being = zone.Find(id)) ShowNames(zone, *being);
    if (party.fellows.empty()) {
        zone.fellows.parties.remove_if([](const SampleParty& other) { return other.fellows.empty(); });
    } else if (party.leaderId == id) {
        party.leaderId = ChooseLeader(zone, party);
        TellParty(zone, party, PacketWriter(kTellPartyLeader).U32(id).U32(party.leaderId));
        for (const PartyFellow& fellow : party.fellows) TellFellow(zone, party, fellow);
    }
}

void Leave(Zone& zone, Being& player, ByteReader&) {
    if (SampleParty* party = FindParty(zone, player)) Part(zone, *party, player.id, player.name, kHasGone);
}

void Expel(Zone& zone, Being& player, ByteReader& in) {
    SampleParty* party = FindOwn(zone, player);
    const int id = in.I32();
    if (party == nullptr || id == player.id) return;
    const auto fellow = std::ranges::find(party->fellows, id, &PartyFellow::id);
    if (fellow != party->fellows.end()) Part(zone, *party, id, std::string(fellow->name), kIsExpelled);
}

// --- Invitations. Clients know fellows by their accounts, so each has but one character here.

bool HasAccount(const SampleParty& party, int id) {
    return std::ranges::find(party.fellows, id, &PartyFellow::id) != party.fellows.end();
}

void TellInvited(const Being& player, const std::string& name, InvitationAnswer result) {
    Zone::Tell(player, PacketWriter(kTellPartyAnswerV2).FixedText(name, kNameBytes).U32(result));
}

void Invite(Zone& zone, Being& player, ByteReader& in) {
    const std::string name = in.FixedText(kNameBytes);
    SampleParty* party = FindOwn(zone, player);
    const Being* other = FindPlayer(zone, name);
    if (other == nullptr) return TellInvited(player, name, kInvitedNotThere);
    if (party == nullptr || FindParty(zone, *other) != nullptr || HasAccount(*party, other->id))
        return TellInvited(player, name, kInvitedCannotJoin);
    if (party->fellows.size() >= kMostFellows) return TellInvited(player, name, kInvitedWhereFull);
    if (other->manners.refusesParties) return TellInvited(player, name, kInvitationRefused);
    if (other->peer != nullptr) {
        Zone::Tell(*other,
                   PacketWriter(kTellPartyInvitationV2).U32(party->id).FixedText(party->name, kNameBytes));
        return;
    }
    TellInvited(player, name, kInvitationAccepted);
    Join(zone, *party, *other);
}

void Answer(Zone& zone, Being& player, ByteReader& in) {
    const auto party = std::ranges::find(zone.fellows.parties, in.I32(), &SampleParty::id);
    const bool isWilling = in.U8() != 0;
    const bool isThere = party != zone.fellows.parties.end();
    const InvitationAnswer result = !isWilling                                       ? kInvitationRefused
                                    : !isThere || FindParty(zone, player) != nullptr ? kInvitedCannotJoin
                                    : party->fellows.size() >= kMostFellows          ? kInvitedWhereFull
                                                                                     : kInvitationAccepted;
    const Being* leader = isThere ? zone.Find(party->leaderId) : nullptr;
    if (leader != nullptr) TellInvited(*leader, player.name, result);
    if (result == kInvitationAccepted)
        Join(zone, *party, player);
    else if (isWilling)
        TellInvited(player, player.name, result);
}

void TakeInvitations(Zone&, Being& player, ByteReader& in) {
    player.manners.refusesParties = in.U8() != 0;
    Zone::Tell(player, PacketWriter(kTellPartyInvitations).U8(player.manners.refusesParties));
}

// --- The leader's rights, and talk among members

void SetOptions(Zone& zone, Being& player, ByteReader& in) {
    SampleParty* party = FindOwn(zone, player);
    if (party == nullptr) return;
    party->experience = in.I32();
    party->pickup = in.U8();
    party->share = in.U8();
    TellOptions(zone, *party);
}

void HandOver(Zone& zone, Being& player, ByteReader& in) {
    SampleParty* party = FindOwn(zone, player);
    const int heir = in.I32();
    if (party == nullptr || !HasAccount(*party, heir)) return;
    party->leaderId = heir;
    TellParty(zone, *party, PacketWriter(kTellPartyLeader).U32(player.id).U32(heir));
}

void Say(Zone& zone, Being& player, ByteReader& in) {
    const std::string line = in.FixedText(in.Left());
    const SampleParty* party = FindParty(zone, player);
    if (party == nullptr || !line.starts_with(player.name + " : ")) return;
    PacketWriter news(kTellSaidInParty);
    TellParty(zone, *party, news.U32(player.id).Text(line));
}

constexpr ZonePacket kPartiesPackets[] = {
    {kAskFoundParty, Found},       {kAskInviteToParty, Invite}, {kAskAnswerParty, Answer},
    {kAskLeaveParty, Leave},       {kAskExpelFromParty, Expel}, {kAskChangePartyOptionsV2, SetOptions},
    {kAskHandOverParty, HandOver}, {kAskSayToParty, Say},       {kAskTakePartyInvitations, TakeInvitations},
};

}  // namespace

SampleParty* FindParty(Zone& zone, const Being& player) {
    for (SampleParty& party : zone.fellows.parties) {
        for (const PartyFellow& fellow : party.fellows) {
            if (fellow.id == player.id && fellow.characterId == player.characterId) return &party;
        }
    }
    return nullptr;
}

constinit const ZoneSubject kPartiesSubject{.packets = kPartiesPackets, .step = Step, .arrive = Arrive};
