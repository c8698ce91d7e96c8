// Chat rooms: their title hangs over the owner, and who double-clicks it comes in.
#include <algorithm>

#include "sample/servers/zone/zone.h"
#include "session/chat/chat_room.h"

namespace {

// Runs the chat rooms, which are kept in `zone.rooms` under their ids. A room's `members` holds
// the ids of those inside, the owner first, and each member's `manners.roomId` holds the room's
// id, or 0 outside of a room. The two must change together. `Part` is the way out for leaving,
// expulsion, a map change and quitting. It removes a room that becomes empty, so other functions
// read `members.front()` without a check. After a change, `ShowTitle` informs the people in the
// room and around it.
std::uint32_t CountOf(const SampleRoom& room) { return static_cast<std::uint32_t>(room.members.size()); }

SampleRoom* FindRoom(Zone& zone, int id) {
    const auto room = zone.rooms.find(id);
    return room == zone.rooms.end() ? nullptr : &room->second;
}

void TellMembers(Zone& zone, const SampleRoom& room, PacketWriter& packet) {
    for (const int id : room.members) {
        // Ids that no longer belong to a being in the zone are passed over.
        if (const Being* member = zone.Find(id)) Zone::Tell(*member, packet);
    }
}

PacketWriter Describe(const SampleRoom& room, PacketId packetId) {
    PacketWriter packet(packetId);
    packet.U32(room.members.front()).U32(room.id).U16(room.limit).U16(CountOf(room));
    packet.U8(room.type);
    // The title goes last and without its length, so nothing may be written behind it.
    packet.Bytes({reinterpret_cast<const std::uint8_t*>(room.title.data()), room.title.size()});
    return packet;
}

// Its members see no title, but for the owner.
void TellTitle(const Being& player, const SampleRoom& room) {
    PacketWriter title = Describe(room, kTellRoomTitle);
    Zone::Tell(player, title);
}

// Sends the title to the owner and to players on the owner's map who aren't in the room, then the
// same data to the members as `kTellRoomChanged`. It takes the owner from the front of `members`,
// so call it after the list has changed.
void ShowTitle(Zone& zone, const SampleRoom& room) {
    for (const Being& player : zone.Beings()) {
        const Being* owner = zone.Find(room.members.front());
        const bool sees = owner != nullptr && player.isOnMap && player.place.map == owner->place.map;
        if (sees && (&player == owner || player.manners.roomId != room.id)) TellTitle(player, room);
    }
    PacketWriter news = Describe(room, kTellRoomChanged);
    TellMembers(zone, room, news);
}

// --- The way out

void Part(Zone& zone, Being& player, Parting how) {
    // For a player who is in no room, the loop ends without any news, so `Arrive` can call this
    // without asking first.
    for (auto& [id, room] : zone.rooms) {
        const auto member = std::ranges::find(room.members, player.id);
        if (member == room.members.end()) continue;
        // Worked out before the erase below, which makes `member` invalid.
        const bool wasOwner = member == room.members.begin();
        PacketWriter news(kTellRoomLeft);
        // The player who leaves is still in the list and gets this news too, so the count is one
        // less: with three members, 2 is sent.
        news.U16(CountOf(room) - 1).FixedText(player.name, kNameBytes).U8(how);
        TellMembers(zone, room, news);
        player.manners.roomId = 0;
        room.members.erase(member);
        if (room.members.empty()) {
            for (const Being& other : zone.Beings()) Zone::Tell(other, PacketWriter(kTellRoomGone).U32(id));
            zone.rooms.erase(id);
            // The loop can't go on after its current room is erased.
            return;
        }
        // The next in the list has moved to the front and is now the owner. The new role is
        // announced only if it was the owner who left.
        const Being* heir = zone.Find(room.members.front());
        if (wasOwner && heir != nullptr)
            TellMembers(zone, room,
                        PacketWriter(kTellRoomRole).U32(kRoomOwner).FixedText(heir->name, kNameBytes));
        ShowTitle(zone, room);
        return;
    }
}

void Leave(Zone& zone, Being& player, ByteReader&) { Part(zone, player, kHasGone); }
void LeaveGame(Zone& zone, Being& player) { Part(zone, player, kHasGone); }

// --- The owner's rights

SampleRoom* FindOwn(Zone& zone, const Being& player) {
    SampleRoom* room = FindRoom(zone, player.manners.roomId);
    return room != nullptr && room->members.front() == player.id ? room : nullptr;
}

Being* FindMember(Zone& zone, const SampleRoom& room, const std::string& name) {
    for (const int id : room.members) {
        Being* member = zone.Find(id);
        if (member != nullptr && member->name == name) return member;
    }
    return nullptr;
}

// Reads in the order of the packet. The title takes the bytes that are left, so it has to be read
// last.
void ReadSettings(ByteReader& in, SampleRoom& room) {
    room.limit = in.U16();
    room.type = in.U8();
    room.password = in.FixedText(kRoomPasswordBytes);
    room.title = in.FixedText(in.Left());
}

void Open(Zone& zone, Being& player, ByteReader& in) {
    if (player.manners.roomId != 0) return;
    SampleRoom room;
    ReadSettings(in, room);
    room.id = player.manners.roomId = zone.NextId();
    room.members = {player.id};
    Zone::Tell(player, PacketWriter(kTellRoomOpened).U8(kRoomIsOpen));
    // The assignment yields the stored room, so the title is built from the copy in the zone.
    ShowTitle(zone, zone.rooms[room.id] = room);
}

void Change(Zone& zone, Being& player, ByteReader& in) {
    SampleRoom* room = FindOwn(zone, player);
    if (room == nullptr) return;
    // A new limit below the number of members puts nobody out. It only makes `Enter` refuse
    // newcomers.
    ReadSettings(in, *room);
    ShowTitle(zone, *room);
}

void HandOver(Zone& zone, Being& player, ByteReader& in) {
    SampleRoom* room = FindOwn(zone, player);
    // The name starts after four bytes that aren't used here.
    in.Skip(4);
    const std::string name = in.FixedText(kNameBytes);
    const Being* heir = room == nullptr ? nullptr : FindMember(zone, *room, name);
    if (heir == nullptr || heir == &player) return;
    // The front place is what makes an owner, so the two swap places: with members 5, 8 and 9 and
    // the heir 9, the list becomes 9, 8, 5.
    std::iter_swap(room->members.begin(), std::ranges::find(room->members, heir->id));
    TellMembers(zone, *room, PacketWriter(kTellRoomRole).U32(kRoomMember).FixedText(player.name, kNameBytes));
    TellMembers(zone, *room, PacketWriter(kTellRoomRole).U32(kRoomOwner).FixedText(name, kNameBytes));
    ShowTitle(zone, *room);
}

void Expel(Zone& zone, Being& player, ByteReader& in) {
    const SampleRoom* room = FindOwn(zone, player);
    Being* member = room == nullptr ? nullptr : FindMember(zone, *room, in.FixedText(kNameBytes));
    // An owner who names himself is ignored.
    if (member != nullptr && member != &player) Part(zone, *member, kIsExpelled);
}

// --- The way in

void Enter(Zone& zone, Being& player, ByteReader& in) {
    SampleRoom* room = FindRoom(zone, in.I32());
    const std::string password = in.FixedText(kRoomPasswordBytes);
    if (room == nullptr || player.manners.roomId != 0) return;
    const bool isFull = static_cast<int>(room->members.size()) >= room->limit;
    // Only type 0 checks the password.
    const bool isWrong = room->type == 0 && password != room->password;
    if (isFull || isWrong) {
        // If the room is full and the password is wrong too, the player hears that the room is
        // full.
        Zone::Tell(player, PacketWriter(kTellRoomRefused).U8(isFull ? kRoomIsFull : kRoomPasswordWrong));
        return;
    }
    // Sent before the newcomer joins the list, so he doesn't get it and the count needs the added
    // 1. He gets the list of members instead, with himself in it.
    TellMembers(zone, *room,
                PacketWriter(kTellRoomEntered).U16(CountOf(*room) + 1).FixedText(player.name, kNameBytes));
    room->members.push_back(player.id);
    player.manners.roomId = room->id;
    PacketWriter members(kTellRoomMembers);
    members.U32(room->id);
    for (const int id : room->members) {
        const Being* member = zone.Find(id);
        if (member != nullptr)
            members.U32(id == room->members.front() ? kRoomOwner : kRoomMember)
                .FixedText(member->name, kNameBytes);
    }
    Zone::Tell(player, members);
    ShowTitle(zone, *room);
}

// A map change leads out of the room.
void Arrive(Zone& zone, Being& player) {
    // Comes first, because it can erase a room or give it a new owner, and the loop below reads
    // the rooms and their owners.
    Part(zone, player, kHasGone);
    for (const auto& [id, room] : zone.rooms) {
        const Being* owner = zone.Find(room.members.front());
        if (owner != nullptr && owner->place.map == player.place.map) TellTitle(player, room);
    }
}

constexpr ZonePacket kRoomsPackets[] = {
    {kAskOpenRoom, Open},           {kAskEnterRoom, Enter},     {kAskChangeRoom, Change},
    {kAskChangeRoomRole, HandOver}, {kAskExpelFromRoom, Expel}, {kAskLeaveRoom, Leave},
};

}  // namespace

constinit const ZoneSubject kRoomsSubject{.packets = kRoomsPackets, .arrive = Arrive, .leave = LeaveGame};
