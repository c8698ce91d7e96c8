// The chat rooms on the map, and the player's requests to enter or leave one.
#pragma once

#include <map>

#include "session/chat/chat_room.h"
#include "session/pending_request.h"

struct ChatRooms {
    // The id of each room's owner, by the id of the room.
    std::map<int, int> owners;
    // The settings that the player last requested for their own room.
    ChatRoomInfo wanted;
    PendingRequest<Repeat::IsFree> entry{1000};  // A request to enter a room.
    PendingRequest<Repeat::IsFree> leave;
};

bool IsInRoom();
// Adds a member to the player's room. Plays a sound unless the member owns the room.
void AddRoomMember(const ChatRoomMember& member);

// Adds the player's room to the replay that is being recorded, because no packet contains the room. Call this
// when the player opens a room, and when a recording begins while the player is in a room.
void RecordRoom(const ChatRoomInfo& room);

class CGameMode;
// Closes the player's room and its windows.
void CloseRoom(CGameMode& mode);
// Call this once per frame. Closes the room if the server hasn't answered the request to leave it.
void CloseRoomAfterTimeout(CGameMode& mode);
