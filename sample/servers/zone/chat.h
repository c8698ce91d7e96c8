// What the zone server knows of who talks with whom.
#pragma once

#include <cstdint>
#include <set>
#include <string>
#include <vector>

#include "platform/clock.h"

struct PlayerChatState {
    std::set<std::string> ignored;  // whose whispers don't reach the player
    bool ignoresAll = false;
    bool refusesParties = false;
    int roomId = 0;                            // 0: he is in none
    std::uint32_t nextAnswer = timeGetTime();  // when one that nobody plays whispers again
};

struct SampleRoom {
    int id = 0;
    std::string title, password;
    int type = 1;  // 0: with a password
    int limit = 20;
    std::vector<int> members;  // the owner first
};
