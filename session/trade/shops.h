// The shops that the player deals with: an NPC's, another player's, and his own.
#pragma once

#include <cstddef>
#include <string>

#include "session/awaited.h"
#include "session/items/item_bag.h"

inline constexpr std::size_t kLongestDeal = 2048;  // bytes: the server takes no longer list of goods

struct NpcShop {
    ItemBag offered;  // its goods; or of the player's things, what it takes
    // What the player picked.
    ItemBag bought{ItemBag::Key::Name};
    ItemBag sold;
    ItemBag ordered;  // of what he picked, from a cash shop that hasn't answered yet
};

// A shop that sells, or a buying store.
struct VisitedShop {
    ItemBag offered;    // or wanted
    ItemBag picked;     // by the player, to buy or to sell
    ItemBag ordered;    // what he picked last time: refusals come later, and only tell its indices
    ItemBag goods;      // the player's things that a buying store takes
    int zenyLimit = 0;  // that a buying store still spends

    void Leave() { offered.Clear(), picked.Clear(), goods.Clear(); }
};

struct OwnShop {
    ItemBag offered;                 // or wanted, while it is open
    ItemBag setUp;                   // while it is being set up
    Awaited<Repeat::Costs> opening;  // of what is set up
    ItemBag goods;                   // what can still be set up
    std::string title;
    int slots = 0;      // how many goods it may offer
    int zenyLimit = 0;  // that a buying store still spends
};

// Moves it from what the NPC takes to what the player sells. What he has no longer stays.
void PickToSell(const ItemInfo& item);
bool CanSellAll();  // he has all that he picked

// The player's things that a buying store may ask for; and of those what the visited one does, at its prices.
// Without what he has picked already.
void ListGoodsForBuying();
void ListGoodsForSale();
