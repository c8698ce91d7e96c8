// The chat rooms on the map, and the one that the player is in.
#pragma once

#include <map>

#include "ui/chat_room_info.h"

struct ChatRooms {
    std::map<int, int> owners;  // actors, by the room
    ChatRoomInfo own;           // `roomId` -1: he is in none
    bool requestPending = false;
};
