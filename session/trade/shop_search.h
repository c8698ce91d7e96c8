// The search through other players' shops.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "session/items/item_info.h"
#include "session/pending_request.h"

struct SearchStoreItemInfo {
    std::uint32_t entryKey = 0;
    std::uint32_t ownerKey = 0;
    std::string shopName;
    std::uint32_t price = 0;
    int count = 0;
    ItemInfo item;
};

struct StoreSearch {
    std::vector<SearchStoreItemInfo> results;
    bool isPaid = false;  // Whether this is the kind of search that the player pays for.
    int searchesLeft = 0;
    bool hasMore = false;
    PendingRequest<Repeat::CostsPlayer> searching;
    int ownerKey = -1;  // The owner of the shop that the player has chosen, or -1.
    int x = -1, y = -1;

    // Clears the results and the chosen shop. Call this on a map change, because the new map has different
    // shops.
    void ClearResults() {
        results.clear();
        hasMore = false;
        ownerKey = x = y = -1;
    }
};
