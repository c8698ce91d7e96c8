// Keeps the connection to the zone server alive, and the client's clock in step with the server's.
#pragma once

#include <cstdint>

class CGameMode;

struct KeepAliveState {
    std::uint32_t lastKeepAlive = 0;
    bool isClockSet = false;  // Whether the server has sent its time since the player arrived on this map.
};

// Asks the server for its time every 12 seconds, and also when a pending request needs proof that the server
// still responds. With `force`, sends the request at once.
void SendKeepAlive(CGameMode& mode, bool force = false);
