// The chat rooms on the map, and the one that the player is in.
#pragma once

#include <cstdint>
#include <map>

#include "ui/chat_room_info.h"

struct ChatRooms {
    std::map<int, int> owners;  // actors, by the room
    ChatRoomInfo own;           // `roomId` -1: he is in none, or its number isn't known yet
    ChatRoomInfo wanted;        // as he last asked the server for it
    bool requestPending = false;
    std::uint32_t requestTime = 0;  // milliseconds
};

// No packet tells a recording of the room that the player asks for, or is in when it begins.
void RecordRoom(const ChatRoomInfo& room);
