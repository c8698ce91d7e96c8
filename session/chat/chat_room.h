// The settings of a chat room, and the members of the player's own room.
#pragma once

#include <string>
#include <string_view>
#include <vector>

enum ChatRoomRole : int { kRoomOwner = 0, kRoomMember = 1 };

struct ChatRoomMember {
    std::string name;
    ChatRoomRole role = kRoomMember;

    bool operator==(const ChatRoomMember&) const = default;
};

struct ChatRoomInfo {
    enum Type : int { kPrivate = 0, kPublic = 1, kTitleOnly = 3 };

    std::string title;
    std::string password{};
    Type type = kPublic;
    int memberCount = 0;
    int memberLimit = 0;
    int roomId = -1;  // -1 if the room doesn't exist yet.

    bool operator==(const ChatRoomInfo&) const = default;
};

// The room that the player is in.
struct ChatRoom {
    ChatRoomInfo info;  // `roomId` is -1 if the player is in no room, or if its id isn't known yet.
    // New members are added at the end. Any other change sorts the list by name.
    std::vector<ChatRoomMember> members{};

    const ChatRoomMember* Find(std::string_view name) const;  // Returns null if the room has no such member.
    void Add(const ChatRoomMember& member);
    void Remove(std::string_view name);
    void SetRole(std::string_view name, ChatRoomRole role);
};
