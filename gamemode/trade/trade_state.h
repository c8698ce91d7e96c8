// What the player's deals with others depend on.
#pragma once

#include <cstdint>
#include <string>

struct TradeState {
    std::string partnerName;    // who trades with the player, or was asked to
    std::string requesterName;  // who asks him: the partner, once the player agrees
    bool isOpen = false;        // what the player offers is kept from his inventory
    // Sent, and not yet answered: the server takes one thing at a time.
    bool isAddPending = false;
    int addedCount = 0;

    std::uint32_t lastVisitTime = 0;  // of a shop that he asked to look into
};
