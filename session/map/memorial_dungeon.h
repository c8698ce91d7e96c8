// The instance of a dungeon that the player waits for or is in.
#pragma once

#include <cstdint>
#include <string>

struct MemorialDungeon {
    enum State : int { kWaiting = 0, kWithEnd = 1, kWithoutEnd = 2 };

    bool isShown = false;  // its window: a new map opens it again
    int windowX = -1, windowY = -1;
    State state = kWaiting;
    std::string name;
    int queueNumber = 0;
    std::int64_t closesAt = 0;  // seconds since 1970
    std::int64_t endsAt = 0;    // of a stay with a time limit
};
