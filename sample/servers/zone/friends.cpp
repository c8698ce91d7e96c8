// Friend lists. Players see when their friends come or leave. Players controlled by the server accept every
// request.
#include <algorithm>
#include <utility>

#include "sample/servers/zone/zone.h"

namespace {

// Keeps a friend list for each character and tells clients about changes. A request either goes to
// the other player's client, whose answer can then fill both lists, or is accepted at once if that
// player has no client. OnMapLoaded sends the whole list and marks everyone in it as offline. From
// then on Step sends only differences from isOnline, the state that the player's client last heard
// of.
std::vector<Friend>& GetFriends(Zone& zone, const ZoneActor& player) {
    return zone.groups.friends[player.characterId];
}

void SendFriendAnswer(const ZoneActor& player, const ZoneActor& other, FriendAnswer answer) {
    PacketWriter packet(kTellFriendAnswer);
    packet.U16(answer).U32(other.id).U32(other.characterId);
    Zone::Send(player, packet.FixedText(other.name, kNameBytes));
}

void AddFriend(Zone& zone, const ZoneActor& player, const ZoneActor& other) {
    auto& friends = GetFriends(zone, player);
    // The name decides what counts as a duplicate. Accepting the same friend again changes nothing
    // and sends no answer.
    if (std::ranges::find(friends, other.name, &Friend::name) != friends.end()) return;
    friends.push_back({other.id, other.characterId, other.name, true});
    SendFriendAnswer(player, other, kFriendAccepts);
}

void RequestFriendship(Zone& zone, ZoneActor& player, ByteReader& in) {
    const ZoneActor* other = FindPlayer(zone, in.FixedText(kNameBytes));
    if (other == nullptr || other == &player) return;
    // There is no client to ask, so only the requesting player's list gains an entry.
    if (other->peer == nullptr) return AddFriend(zone, player, *other);
    PacketWriter question(kTellFriendAsks);
    Zone::Send(*other, question.U32(player.id).U32(player.characterId).FixedText(player.name, kNameBytes));
}

void AnswerFriendship(Zone& zone, ZoneActor& player, ByteReader& in) {
    const ZoneActor* asker = zone.Find(in.I32());
    in.Skip(4);
    const bool isWilling = in.U32() != 0;
    // The asker may have left since the question was sent.
    if (asker == nullptr || asker->peer == nullptr) return;
    if (!isWilling) return SendFriendAnswer(*asker, player, kFriendRefuses);
    AddFriend(zone, *asker, player);
    AddFriend(zone, player, *asker);
}

void RemoveFriend(Zone& zone, std::uint32_t characterId, int otherId, std::uint32_t otherCharacterId) {
    std::erase_if(zone.groups.friends[characterId],
                  [=](const Friend& f) { return f.characterId == otherCharacterId && f.id == otherId; });
    // The list belongs to a character who may be offline, so the packet goes out only if a client
    // is playing that character now.
    for (const ZoneActor& actor : zone.GetActors()) {
        if (actor.peer != nullptr && actor.characterId == characterId)
            Zone::Send(actor, PacketWriter(kTellFriendRemoved).U32(otherId).U32(otherCharacterId));
    }
}

void EndFriendship(Zone& zone, ZoneActor& player, ByteReader& in) {
    const int otherId = in.I32();
    const std::uint32_t otherCharacterId = in.U32();
    RemoveFriend(zone, player.characterId, otherId, otherCharacterId);
    // The same removal from the other side. It needs only the character's number, so it also works
    // while the other player is away.
    RemoveFriend(zone, otherCharacterId, player.id, player.characterId);
}

// Sends the friend list with the first map. `Step` then reports who is online.
void OnMapLoaded(Zone& zone, ZoneActor& player) {
    if (player.hasLoadedFirstMap) return;
    PacketWriter list(kTellFriends);
    for (Friend& other : GetFriends(zone, player)) {
        list.U32(other.id).U32(other.characterId).FixedText(other.name, kNameBytes);
        // Makes Step see a friend who is online as a change from false to true and report him. For
        // a friend who is away, false stays false and nothing is sent.
        other.isOnline = false;
    }
    Zone::Send(player, list);
}

void Step(Zone& zone) {
    for (const ZoneActor& player : zone.GetActors()) {
        if (player.peer == nullptr || !player.hasLoadedFirstMap) continue;
        for (Friend& other : GetFriends(zone, player)) {
            const ZoneActor* actor = zone.Find(other.id);
            // The id alone is not enough, because the same being may now play another character.
            const bool isOnline = actor != nullptr && actor->characterId == other.characterId;
            if (std::exchange(other.isOnline, isOnline) == isOnline) continue;
            PacketWriter update(kTellFriendState);
            Zone::Send(player, update.U32(other.id).U32(other.characterId).U8(isOnline ? 0 : 1));
        }
    }
}

constexpr ZonePacket kPackets[] = {{kAskAddFriend, RequestFriendship},
                                   {kAskAnswerFriend, AnswerFriendship},
                                   {kAskRemoveFriend, EndFriendship}};

}  // namespace

constinit const ZoneHandlers kZoneFriendHandlers{
    .packets = kPackets, .step = Step, .onMapLoaded = OnMapLoaded};
