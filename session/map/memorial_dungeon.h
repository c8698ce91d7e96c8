// The instance of a dungeon that the player waits for or is in.
#pragma once

#include <cstdint>
#include <string>

struct MemorialDungeon {
    enum State : int { kWaiting = 0, kWithEnd = 1, kWithoutEnd = 2 };

    bool isShown = false;  // Whether its window is open. It is opened again on each new map.
    int windowX = -1, windowY = -1;
    State state = kWaiting;
    std::string name;
    int queueNumber = 0;
    std::int64_t closesAt = 0;  // In seconds since 1970.
    std::int64_t endsAt = 0;    // Only if the stay has a time limit. In seconds since 1970.
};
