// Chat rooms. The title of a room is shown above its owner, and players enter the room by a double click on
// it.
#include <algorithm>

#include "sample/servers/zone/zone.h"
#include "session/chat/chat_room.h"

namespace {

// Handles the packets with which players open, enter, change and leave chat rooms, and keeps what
// the clients show up to date. A room lives in `zone.rooms` and lists its members' ids, while each
// member's `chatState.roomId` points back to it, so entering and leaving must update both sides.
// The owner is the front of `members`, and a room is erased as soon as that list is empty, which
// is why `front()` is read without a check. After a change, the handlers call `SendRoomToAll` to
// refresh the title on the owner's map and the settings for the members. Every departure goes
// through `RemoveFromRoom`, whatever its cause.
std::uint32_t GetMemberCount(const SampleRoom& room) {
    return static_cast<std::uint32_t>(room.members.size());
}

SampleRoom* FindRoom(Zone& zone, int id) {
    const auto room = zone.rooms.find(id);
    return room == zone.rooms.end() ? nullptr : &room->second;
}

// Ids without an actor in the zone are skipped, so a stale id in `members` does no harm here.
void SendToMembers(Zone& zone, const SampleRoom& room, PacketWriter& packet) {
    for (const int id : room.members) {
        if (const ZoneActor* member = zone.Find(id)) Zone::Send(*member, packet);
    }
}

// Builds the common body of the title and update packets, which differ only in their id. The title
// is written without a length or padding, so it has to stay the last field.
PacketWriter MakeRoomPacket(const SampleRoom& room, PacketId packetId) {
    PacketWriter packet(packetId);
    packet.U32(room.members.front()).U32(room.id).U16(room.limit).U16(GetMemberCount(room));
    packet.U8(room.type);
    packet.Bytes({reinterpret_cast<const std::uint8_t*>(room.title.data()), room.title.size()});
    return packet;
}

// Shows the player the room's title above its owner. Call this for the owner and for players outside the
// room, but not for the other members.
void SendRoomTitle(const ZoneActor& player, const SampleRoom& room) {
    PacketWriter title = MakeRoomPacket(room, kTellRoomTitle);
    Zone::Send(player, title);
}

void SendRoomToAll(Zone& zone, const SampleRoom& room) {
    for (const ZoneActor& player : zone.GetActors()) {
        // Titles go to players on the owner's map. If the owner can't be found, nobody gets a
        // title, but the members still get the update below.
        const ZoneActor* owner = zone.Find(room.members.front());
        const bool sees = owner != nullptr && player.isOnMap && player.position.map == owner->position.map;
        if (sees && (&player == owner || player.chatState.roomId != room.id)) SendRoomTitle(player, room);
    }
    PacketWriter update = MakeRoomPacket(room, kTellRoomChanged);
    SendToMembers(zone, room, update);
}

// --- Leaving a room

void RemoveFromRoom(Zone& zone, ZoneActor& player, LeaveReason how) {
    // A player is in one room at most, because `Open` and `EnterRoom` refuse anyone whose `roomId`
    // isn't 0. The search can therefore stop at the first match, and returning right away also
    // means that the loop never goes on after the erase.
    for (auto& [id, room] : zone.rooms) {
        const auto member = std::ranges::find(room.members, player.id);
        if (member == room.members.end()) continue;
        // Must be determined before the erase, which moves the next member to the front.
        const bool wasOwner = member == room.members.begin();
        PacketWriter update(kTellRoomLeft);
        // The leaving player is still in the list, so that the notice reaches them too. The count
        // is therefore reduced by hand: with 3 members, the packet says 2.
        update.U16(GetMemberCount(room) - 1).FixedText(player.name, kNameBytes).U8(how);
        SendToMembers(zone, room, update);
        // Cleared before `SendRoomToAll` below, which then treats the player as an outsider and
        // shows them the title again.
        player.chatState.roomId = 0;
        room.members.erase(member);
        if (room.members.empty()) {
            // Sent to all actors in the zone rather than to one map, and before the erase, because
            // `id` refers to the entry's own key.
            for (const ZoneActor& other : zone.GetActors())
                Zone::Send(other, PacketWriter(kTellRoomGone).U32(id));
            zone.rooms.erase(id);
            return;
        }
        // The longest-listed remaining member inherits the room. The role packet is needed only if
        // the front has changed, not when an ordinary member leaves.
        const ZoneActor* heir = zone.Find(room.members.front());
        if (wasOwner && heir != nullptr)
            SendToMembers(zone, room,
                          PacketWriter(kTellRoomRole).U32(kRoomOwner).FixedText(heir->name, kNameBytes));
        SendRoomToAll(zone, room);
        return;
    }
}

void LeaveRoom(Zone& zone, ZoneActor& player, ByteReader&) { RemoveFromRoom(zone, player, kHasGone); }
void OnLeaveGame(Zone& zone, ZoneActor& player) { RemoveFromRoom(zone, player, kHasGone); }

// --- The owner's rights

SampleRoom* FindOwnRoom(Zone& zone, const ZoneActor& player) {
    // The room is looked up by the player's own `roomId`, never by an id from the client, so a
    // player can only manage the room they are in.
    SampleRoom* room = FindRoom(zone, player.chatState.roomId);
    return room != nullptr && room->members.front() == player.id ? room : nullptr;
}

ZoneActor* FindMember(Zone& zone, const SampleRoom& room, const std::string& name) {
    for (const int id : room.members) {
        ZoneActor* member = zone.Find(id);
        if (member != nullptr && member->name == name) return member;
    }
    return nullptr;
}

// The fields must be read in this order. The title has no fixed size and takes whatever bytes
// remain. `ChangeRoom` uses this on a live room: a limit below the current member count expels
// nobody, but `EnterRoom` then refuses newcomers until enough members have left.
void ReadSettings(ByteReader& in, SampleRoom& room) {
    room.limit = in.U16();
    room.type = in.U8();
    room.password = in.FixedText(kRoomPasswordBytes);
    room.title = in.FixedText(in.BytesLeft());
}

void Open(Zone& zone, ZoneActor& player, ByteReader& in) {
    if (player.chatState.roomId != 0) return;
    SampleRoom room;
    ReadSettings(in, room);
    // The owner's `roomId` has to be set before `SendRoomToAll`.
    room.id = player.chatState.roomId = zone.MakeId();
    room.members = {player.id};
    Zone::Send(player, PacketWriter(kTellRoomOpened).U8(kRoomIsOpen));
    SendRoomToAll(zone, zone.rooms[room.id] = room);
}

void ChangeRoom(Zone& zone, ZoneActor& player, ByteReader& in) {
    SampleRoom* room = FindOwnRoom(zone, player);
    if (room == nullptr) return;
    ReadSettings(in, *room);
    SendRoomToAll(zone, *room);
}

void ChangeOwner(Zone& zone, ZoneActor& player, ByteReader& in) {
    SampleRoom* room = FindOwnRoom(zone, player);
    // These four bytes are passed over unread. The new owner is identified by the name that
    // follows.
    in.Skip(4);
    const std::string name = in.FixedText(kNameBytes);
    const ZoneActor* heir = room == nullptr ? nullptr : FindMember(zone, *room, name);
    if (heir == nullptr || heir == &player) return;
    // Swapping makes the heir the owner and puts the former owner in the heir's place: 5, 8, 9
    // becomes 9, 8, 5 if 9 is chosen. The other members keep their positions.
    std::iter_swap(room->members.begin(), std::ranges::find(room->members, heir->id));
    SendToMembers(zone, *room,
                  PacketWriter(kTellRoomRole).U32(kRoomMember).FixedText(player.name, kNameBytes));
    SendToMembers(zone, *room, PacketWriter(kTellRoomRole).U32(kRoomOwner).FixedText(name, kNameBytes));
    SendRoomToAll(zone, *room);
}

void ExpelMember(Zone& zone, ZoneActor& player, ByteReader& in) {
    const SampleRoom* room = FindOwnRoom(zone, player);
    ZoneActor* member = room == nullptr ? nullptr : FindMember(zone, *room, in.FixedText(kNameBytes));
    // Owners can't expel themselves. They can leave with `LeaveRoom`, which passes the room on.
    if (member != nullptr && member != &player) RemoveFromRoom(zone, *member, kIsExpelled);
}

// --- Entering a room

void EnterRoom(Zone& zone, ZoneActor& player, ByteReader& in) {
    SampleRoom* room = FindRoom(zone, in.I32());
    const std::string password = in.FixedText(kRoomPasswordBytes);
    if (room == nullptr || player.chatState.roomId != 0) return;
    // Full means that the count has reached the limit: with a limit of 20, the twentieth player
    // gets in and the next is refused. If the password is wrong as well, only the full room is
    // reported.
    const bool isFull = static_cast<int>(room->members.size()) >= room->limit;
    const bool isWrong = room->type == 0 && password != room->password;
    if (isFull || isWrong) {
        Zone::Send(player, PacketWriter(kTellRoomRefused).U8(isFull ? kRoomIsFull : kRoomPasswordWrong));
        return;
    }
    // Sent before the newcomer is added, so only the earlier members get it. The count already
    // includes the newcomer: 3 members are told 4. The newcomer gets the complete list below
    // instead.
    SendToMembers(
        zone, *room,
        PacketWriter(kTellRoomEntered).U16(GetMemberCount(*room) + 1).FixedText(player.name, kNameBytes));
    room->members.push_back(player.id);
    player.chatState.roomId = room->id;
    PacketWriter members(kTellRoomMembers);
    members.U32(room->id);
    for (const int id : room->members) {
        const ZoneActor* member = zone.Find(id);
        if (member != nullptr)
            members.U32(id == room->members.front() ? kRoomOwner : kRoomMember)
                .FixedText(member->name, kNameBytes);
    }
    Zone::Send(player, members);
    SendRoomToAll(zone, *room);
}

// Players leave their chat room when they change the map.
void OnMapLoaded(Zone& zone, ZoneActor& player) {
    // Leaving comes first, so the player is outside every room when the titles of the rooms on
    // this map are sent.
    RemoveFromRoom(zone, player, kHasGone);
    for (const auto& [id, room] : zone.rooms) {
        const ZoneActor* owner = zone.Find(room.members.front());
        if (owner != nullptr && owner->position.map == player.position.map) SendRoomTitle(player, room);
    }
}

constexpr ZonePacket kPackets[] = {
    {kAskOpenRoom, Open},
    {kAskEnterRoom, EnterRoom},
    {kAskChangeRoom, ChangeRoom},
    {kAskChangeRoomRole, ChangeOwner},
    {kAskExpelFromRoom, ExpelMember},
    {kAskLeaveRoom, LeaveRoom},
};

}  // namespace

constinit const ZoneHandlers kZoneChatRoomHandlers{
    .packets = kPackets, .onMapLoaded = OnMapLoaded, .onLeaveGame = OnLeaveGame};
