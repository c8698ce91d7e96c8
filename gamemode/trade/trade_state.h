// What the game remembers about the player's trades and purchases.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "session/pending_request.h"

struct TradeState {
    std::string exchangePartnerName;  // The player's partner in the trade, or the player who was asked.
    std::string requesterName;        // The last player who asked for a trade.
    struct Offer {
        static constexpr int kAnyItem = -1;  // For offers from a recording, which doesn't contain the item.
        int item;                            // The item's index, or `kZenyIndex`.
        int count;
    };
    PendingRequest<Repeat::CostsPlayer> offer;  // The server accepts one offer at a time.
    std::vector<Offer> pendingOffers;  // All offers that the server hasn't answered. Responses may be late.
    bool locksOffer = false;  // Whether to lock the offer as soon as the server has accepted the zeny.

    PendingRequest<Repeat::CostsPlayer> cashDeal;  // A purchase in the cash shop.
    std::uint32_t lastShopOpenTime = 0;            // When the player last asked to look into another shop.
};
