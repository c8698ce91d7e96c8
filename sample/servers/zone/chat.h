// The chat settings of a player, and the chat rooms.
#pragma once

#include <cstdint>
#include <set>
#include <string>
#include <vector>

#include "platform/clock.h"

struct PlayerChatState {
    std::set<std::string> ignored;  // The names of the players whose whispers are refused.
    bool ignoresAll = false;
    bool refusesParties = false;
    int roomId = 0;  // 0 if the player is in no chat room.
    // When a player controlled by the server may reply to a whisper again.
    std::uint32_t nextAnswer = timeGetTime();
};

struct SampleRoom {
    int id = 0;
    std::string title, password;
    int type = 1;  // 0 if the room has a password.
    int limit = 20;
    std::vector<int> members;  // Their actor ids. The owner is the first.
};
