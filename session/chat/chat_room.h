// Chat rooms: what a room's owner settles, and who is in the player's.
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
    int roomId = -1;  // of a room that is still to be made

    bool operator==(const ChatRoomInfo&) const = default;
};

// The room that the player is in.
struct ChatRoom {
    ChatRoomInfo info;  // `roomId` -1: he is in none, or its number isn't known yet
    // Newcomers stand behind the others. After any other change all are in the order of their names.
    std::vector<ChatRoomMember> members{};

    const ChatRoomMember* Find(std::string_view name) const;  // null: he isn't there
    void Add(const ChatRoomMember& member);
    void Remove(std::string_view name);
    void SetRole(std::string_view name, ChatRoomRole role);
};
