// What the connection to the zone server needs beside its packets.
#pragma once

#include <cstdint>

class CGameMode;

struct KeepAliveState {
    std::uint32_t lastKeepAlive = 0;
    bool isClockSet = false;  // by the first answer on this map
};

// Every 12 seconds, and when somebody waits for an answer that may never come; `force`: at once.
void SendKeepAlive(CGameMode& mode, bool force = false);
