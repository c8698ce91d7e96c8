// What the player's deals with others depend on.
#pragma once

#include <cstdint>
#include <string>

struct TradeState {
    std::string exchangePartnerName;  // who trades with the player, or was asked to
    std::string requesterName;        // who asks him: the partner, once the player agrees
    // Sent, and not yet answered: the server takes one thing at a time.
    bool exchangeAddPending = false;
    int exchangeAddCount = 0;

    std::uint32_t lastShopOpenTime = 0;  // of a shop that he asked to look into
};
