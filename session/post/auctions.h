// The state of the auctions. Their window and their packet handlers share it.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "session/items/item_info.h"
#include "session/pending_request.h"
#include "session/revision.h"

struct AuctionItemInfo {
    int auctionId = 0;
    std::string seller;
    ItemInfo item;
    int currentPrice = 0;
    int buyNowPrice = 0;
    std::string buyer;
    std::uint32_t endTime = 0;  // In seconds since 1970.
};

enum AuctionSearch : int;  // shell/packet_values.h

struct AuctionState {
    Versioned<std::vector<AuctionItemInfo>> list;
    int pages = 0;                             // The number of pages in the list.
    PendingRequest<Repeat::IsFree> searching;  // The pending request for the list.
    bool isOutdated = false;  // Whether the player has bid or sold something since the list arrived.
    // The last search. It is repeated for other pages, and after a bid.
    AuctionSearch search{};
    std::string searchText;
    int searchNumber = 0;

    Versioned<ItemInfo> item;  // The item that the player wants to sell. Its index is 0 if there is none.
    PendingRequest<Repeat::CostsPlayer> request;  // The pending request to start the auction.

    // Removes the item that the player wants to sell. Does nothing if the player has replaced it by an item
    // with a different index. `kEveryItem` removes any item.
    void ClearItem(int itemIndex) {
        if (itemIndex == kEveryItem || itemIndex == item->itemIndex) item.Edit() = {};
    }
};
