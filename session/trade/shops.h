// The shops with which the player deals: an NPC's, another player's, and their own.
#pragma once

#include <cstddef>
#include <string>

#include "session/items/item_list.h"
#include "session/pending_request.h"

// The longest list of goods that the server accepts, in bytes.
inline constexpr std::size_t kMaxDealBytes = 2048;

struct NpcShop {
    ItemList offered;  // What the NPC sells, or what it buys from the player.
    // What the player has chosen to buy or to sell.
    ItemList bought{ItemList::Key::Name};
    ItemList sold;
    ItemList ordered;  // What the player has ordered from a cash shop, until the server responds.
};

// Another player's shop, or a buying store.
struct VisitedShop {
    ItemList offered;  // What the shop sells, or what the buying store wants.
    ItemList picked;   // What the player has chosen to buy or to sell.
    // What the player last ordered. A refusal arrives later, and contains only the index of an item.
    ItemList ordered;
    ItemList goods;     // The player's items that the buying store accepts.
    int zenyLimit = 0;  // How much zeny the buying store can still spend.

    void ClearLists() { offered.Clear(), picked.Clear(), goods.Clear(); }
};

struct OwnShop {
    ItemList offered;                             // What the open shop sells, or what the buying store wants.
    ItemList setUp;                               // The goods of a shop that isn't open yet.
    PendingRequest<Repeat::CostsPlayer> opening;  // The pending request to open the shop.
    ItemList goods;                               // The items that can still be added to the shop.
    std::string title;
    int slots = 0;      // The number of goods that the shop can offer.
    int zenyLimit = 0;  // How much zeny the buying store can still spend.
};

// Moves `item.count` pieces of an item from `offered` to `sold`. Does nothing if the player no longer has
// enough pieces.
void MoveToSellList(const ItemInfo& item);
bool CanSellAll();  // Returns whether the player still has everything that they have chosen to sell.

// `ListGoodsForOwnStore` lists the player's items that their own buying store can ask for.
// `ListGoodsWantedByVisitedStore` lists those that the visited buying store wants, with its prices. Both
// leave out what the player has already chosen.
void ListGoodsForOwnStore();
void ListGoodsWantedByVisitedStore();
