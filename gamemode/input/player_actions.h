// Requests for the player's character that the server hasn't answered yet.
#pragma once

#include <array>
#include <cstdint>
#include <map>

#include "session/pending_request.h"

struct PlayerActions {
    PendingRequest<Repeat::CostsPlayer> statRaise, itemUse, drop;
    PendingRequest<Repeat::IsFree> emotion;
    std::uint32_t lastEmotionTime = 0;
    // When the player tried to pick up an item, by the id of the item.
    std::map<int, std::uint32_t> pickupRequests;
    // How often each stat is still to be raised, by `PlayerStat`. The server accepts one raise at a time.
    std::array<std::uint8_t, 6> pendingStatRaise{};
};

class CGameMode;
void SendStatRaises(CGameMode& mode);  // Call this once per frame.
