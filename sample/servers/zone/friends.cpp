// Friends: two who agreed to be told when the other comes and goes. The neighbour is everybody's friend.
#include <algorithm>
#include <utility>

#include "sample/servers/zone/zone.h"

namespace {

std::vector<Friend>& FriendsOf(Zone& zone, const Being& player) {
    return zone.fellows.friends[player.characterId];
}

void TellAnswer(const Being& player, const Being& other, FriendAnswer answer) {
    PacketWriter packet(kTellFriendAnswer);
    packet.U16(answer).U32(other.id).U32(other.characterId);
    Zone::Tell(player, packet.FixedText(other.name, kNameBytes));
}

void Befriend(Zone& zone, const Being& player, const Being& other) {
    auto& friends = FriendsOf(zone, player);
    if (std::ranges::find(friends, other.name, &Friend::name) != friends.end()) return;
    friends.push_back({other.id, other.characterId, other.name, true});
    TellAnswer(player, other, kFriendAccepts);
}

void Ask(Zone& zone, Being& player, ByteReader& in) {
    const Being* other = FindPlayer(zone, in.FixedText(kNameBytes));
    if (other == nullptr || other == &player) return;
    if (other->peer == nullptr) return Befriend(zone, player, *other);
    PacketWriter question(kTellFriendAsks);
    Zone::Tell(*other, question.U32(player.id).U32(player.characterId).FixedText(player.name, kNameBytes));
}

void TakeAnswer(Zone& zone, Being& player, ByteReader& in) {
    const Being* asker = zone.Find(in.I32());
    in.Skip(4);
    const bool isWilling = in.U32() != 0;
    if (asker == nullptr || asker->peer == nullptr) return;
    if (!isWilling) return TellAnswer(*asker, player, kFriendRefuses);
    Befriend(zone, *asker, player);
    Befriend(zone, player, *asker);
}

void Forget(Zone& zone, std::uint32_t characterId, int otherId, std::uint32_t otherCharacterId) {
    std::erase_if(zone.fellows.friends[characterId],
                  [=](const Friend& f) { return f.characterId == otherCharacterId && f.id == otherId; });
    for (const Being& being : zone.Beings()) {
        if (being.peer != nullptr && being.characterId == characterId)
            Zone::Tell(being, PacketWriter(kTellFriendRemoved).U32(otherId).U32(otherCharacterId));
    }
}

void Remove(Zone& zone, Being& player, ByteReader& in) {
    const int otherId = in.I32();
    const std::uint32_t otherCharacterId = in.U32();
    Forget(zone, player.characterId, otherId, otherCharacterId);
    Forget(zone, otherCharacterId, player.id, player.characterId);
}

// The list comes with the first map; then who is there.
void Arrive(Zone& zone, Being& player) {
    if (player.knowsGame) return;
    PacketWriter list(kTellFriends);
    for (Friend& other : FriendsOf(zone, player)) {
        list.U32(other.id).U32(other.characterId).FixedText(other.name, kNameBytes);
        other.isHere = false;
    }
    Zone::Tell(player, list);
}

void Step(Zone& zone) {
    for (const Being& player : zone.Beings()) {
        if (player.peer == nullptr || !player.knowsGame) continue;
        for (Friend& other : FriendsOf(zone, player)) {
            const Being* being = zone.Find(other.id);
            const bool isHere = being != nullptr && being->characterId == other.characterId;
            if (std::exchange(other.isHere, isHere) == isHere) continue;
            PacketWriter news(kTellFriendOnline);
            Zone::Tell(player, news.U32(other.id).U32(other.characterId).U8(isHere ? 0 : 1));
        }
    }
}

constexpr ZonePacket kFriendshipsPackets[] = {
    {kAskAddFriend, Ask}, {kAskAnswerFriend, TakeAnswer}, {kAskRemoveFriend, Remove}};

}  // namespace

constinit const ZoneSubject kFriendshipsSubject{
    .packets = kFriendshipsPackets, .step = Step, .arrive = Arrive};
