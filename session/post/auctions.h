// Auctions, as their window and packets share them.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "session/awaited.h"
#include "session/items/item_info.h"
#include "session/revision.h"

struct AuctionItemInfo {
    int auctionId = 0;
    std::string seller;
    ItemInfo item;
    int currentPrice = 0;
    int buyNowPrice = 0;
    std::string buyer;
    std::uint32_t endTime = 0;  // seconds since 1970
};

enum AuctionSearch : int;  // shell/packet_words.h

struct AuctionState {
    Revised<std::vector<AuctionItemInfo>> list;
    int pages = 0;                      // in all
    Awaited<Repeat::IsFree> searching;  // the list is still due
    bool isOutdated = false;            // since the player has bid or sold
    // The last search, for its other pages and after a bid.
    AuctionSearch search{};
    std::string searchText;
    int searchNumber = 0;

    Revised<ItemInfo> item;          // that the player puts up; without an index: none
    Awaited<Repeat::Costs> request;  // to put it up

    // The server may mean an item that was replaced since.
    void GiveBack(int itemIndex) {
        if (itemIndex == kEveryItem || itemIndex == item->itemIndex) item.Edit() = {};
    }
};
