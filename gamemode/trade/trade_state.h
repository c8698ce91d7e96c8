// What the player's deals with others depend on.
#pragma once

#include <cstdint>
#include <string>

#include "session/awaited.h"

struct TradeState {
    std::string exchangePartnerName;  // who trades with the player, or was asked to
    std::string requesterName;        // who asks him: the partner, once the player agrees
    Awaited offer;                    // the server takes one thing at a time
    int offeredCount = 0;
    bool locksOffer = false;  // once the zeny that are on their way belong to it

    Awaited cashDeal;                    // with the cash shop
    std::uint32_t lastShopOpenTime = 0;  // of a shop that he asked to look into
};
