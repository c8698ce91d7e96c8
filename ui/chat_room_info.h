// A chat room as its windows, its title over the owner and the game mode know it.
#pragma once

#include <string>

enum ChatRoomRole : int { kRoomOwner = 0, kRoomMember = 1 };

struct ChatRoomMember {
    std::string name;
    ChatRoomRole role = kRoomMember;
};

struct ChatRoomInfo {
    enum Type : int { kPrivate = 0, kPublic = 1, kTitleOnly = 3 };

    std::string title;
    std::string password{};
    Type type = kPublic;
    int memberCount = 0;
    int memberLimit = 0;
    int roomId = -1;  // of a room that is still to be made
};
