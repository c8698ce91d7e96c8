// The search through the shops of other players.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "session/awaited.h"
#include "session/items/item_info.h"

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
    bool isPaid = false;  // the kind that the player pays for
    int searchesLeft = 0;
    bool hasMore = false;
    Awaited<Repeat::Costs> searching;
    int ownerKey = -1;  // of the chosen shop
    int x = -1, y = -1;

    void Forget() {  // what was found, and the chosen shop: another map has others
        results.clear();
        hasMore = false;
        ownerKey = x = y = -1;
    }
};
