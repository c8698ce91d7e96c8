// What the game remembers about the player's trades and purchases.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "session/pending_request.h"

struct TradeState {
    // The other player in the trade. Set as soon as this player asks for a trade or agrees to one.
    std::string exchangePartnerName;
    std::string requesterName;  // The last player who asked this player for a trade.
    struct Offer {
        // Used for offers from a recording, which only contains the count.
        static constexpr int kAnyItem = -1;
        int item;  // The item's index, or `kZenyIndex`.
        int count;
    };
    // The request to add an item or zeny. Only one can be pending.
    PendingRequest<Repeat::CostsPlayer> offer;
    // The items and zeny that the player has offered, as long as the server hasn't answered. There can be
    // several: if an answer takes too long, the player may make the next offer, and the first answer can
    // still arrive.
    std::vector<Offer> pendingOffers;
    bool locksOffer = false;  // Whether to lock the offer as soon as the server has accepted the zeny.

    PendingRequest<Repeat::CostsPlayer> cashDeal;  // A purchase in the cash shop.
    // When the player last asked to look into another player's shop, in milliseconds.
    std::uint32_t lastShopOpenTime = 0;
};
