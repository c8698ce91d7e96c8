// What the player's deals with others depend on.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "session/pending_request.h"

struct TradeState {
    std::string exchangePartnerName;  // who trades with the player, or was asked to
    std::string requesterName;        // who asks him: the partner, once the player agrees
    struct Offer {
        static constexpr int kAnyItem = -1;  // a recording doesn't tell which
        int item;                            // its index, or `kZenyIndex`
        int count;
    };
    PendingRequest<Repeat::CostsPlayer> offer;  // the server takes one thing at a time
    std::vector<Offer> asked;                   // all that it hasn't answered: answers may be late
    bool locksOffer = false;                    // once the zeny that are on their way belong to it

    PendingRequest<Repeat::CostsPlayer> cashDeal;  // with the cash shop
    std::uint32_t lastShopOpenTime = 0;            // of a shop that he asked to look into
};
