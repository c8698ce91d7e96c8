// What the player's character was asked to do, and what of it the server hasn't answered yet.
#pragma once

#include <array>
#include <cstdint>
#include <map>

#include "session/pending_request.h"

struct PlayerActions {
    PendingRequest<Repeat::CostsPlayer> statRaise, itemUse, drop;
    PendingRequest<Repeat::IsFree> emotion;
    std::uint32_t lastEmotionTime = 0;
    std::map<int, std::uint32_t> pickupRequests;     // when, by the item on the ground
    std::array<std::uint8_t, 6> pendingStatRaise{};  // by `PlayerStat`: the server takes one at a time
};

class CGameMode;
void SendStatRaises(CGameMode& mode);  // once a frame
