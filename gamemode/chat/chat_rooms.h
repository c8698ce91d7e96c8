// The chat rooms on the map, and the player's way into one.
#pragma once

#include <cstdint>
#include <map>

#include "session/chat/chat_room.h"
#include "session/pending_request.h"

struct ChatRooms {
    std::map<int, int> owners;                   // actors, by the room
    ChatRoomInfo wanted;                         // as the player last asked the server for it
    PendingRequest<Repeat::IsFree> entry{1000};  // into one
    PendingRequest<Repeat::IsFree> leave;
};

bool IsInRoom();                                   // the player
void AddRoomMember(const ChatRoomMember& member);  // to the player's; newcomers are heard

// No packet tells a recording of the room that the player asks for, or is in when it begins.
void RecordRoom(const ChatRoomInfo& room);

class CGameMode;
void CloseRoom(CGameMode& mode);              // the player's, whatever has ended it
void CloseRoomAfterTimeout(CGameMode& mode);  // once a frame: the server may never let the player go
