/*
 * Keeps the member list of a chat room with one entry per name. Add hands a name that is already
 * there to SetRole.
 */
#include "session/chat/chat_room.h"

#include <algorithm>

// The pointer leads into the vector. Adding, removing or sorting members can make it invalid or
// let it point to another member.
const ChatRoomMember* ChatRoom::Find(std::string_view name) const {
    const auto found = std::ranges::find(members, name, &ChatRoomMember::name);
    return found == members.end() ? nullptr : &*found;
}

void ChatRoom::Add(const ChatRoomMember& member) {
    if (Find(member.name) == nullptr)
        members.push_back(member);
    else
        SetRole(member.name, member.role);
}

void ChatRoom::Remove(std::string_view name) {
    if (std::erase_if(members, [name](const ChatRoomMember& member) { return member.name == name; }) > 0)
        std::ranges::sort(members, {}, &ChatRoomMember::name);
}

void ChatRoom::SetRole(std::string_view name, ChatRoomRole role) {
    const auto found = std::ranges::find(members, name, &ChatRoomMember::name);
    if (found != members.end()) found->role = role;
    std::ranges::sort(members, {}, &ChatRoomMember::name);
}
