// Mail, auction and shop search, as their windows and packets share them.
#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <vector>

#include "session/awaited.h"
#include "session/items/item_info.h"
#include "session/revision.h"

struct MailHeaderInfo {
    int mailId = 0;
    std::string title;
    bool isRead = false;
    std::string sender;
    std::uint32_t time = 0;  // seconds since 1970

    bool operator==(const MailHeaderInfo&) const = default;
};

struct MailInfo {
    int mailId = 0;
    std::string title;
    std::string sender;
    std::uint32_t zeny = 0;
    ItemInfo item;  // attached, with its count
};

struct MailState {
    // On its way into the letter, until the server has answered.
    struct Attachment {
        int itemIndex;  // 0: zeny
        int count;
    };

    std::vector<MailHeaderInfo> list;
    MailInfo open;
    Awaited<Repeat::Costs> sending;  // a letter
    // Both in the order of the requests
    std::vector<int> taking;  // mails whose attachments were asked for
    std::vector<Attachment> attaching;
};

struct AuctionItemInfo {
    int auctionId = 0;
    std::string seller;
    ItemInfo item;
    int currentPrice = 0;
    int buyNowPrice = 0;
    std::string buyer;
    std::uint32_t endTime = 0;  // seconds since 1970
};

enum AuctionSearch : int { kAuctionsByName = 4, kAuctionsByNumber = 5 };  // below: a category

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

    // The server may mean an item that was replaced since. 0: whichever it is.
    void GiveBack(int itemIndex) {
        if (itemIndex == 0 || itemIndex == item->itemIndex) item.Edit() = {};
    }
};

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
    int ownerKey = -1;  // of the chosen shop
    int x = -1, y = -1;

    void Forget() {  // what was found, and the chosen shop: another map has others
        results.clear();
        hasMore = false;
        ownerKey = x = y = -1;
    }
};
