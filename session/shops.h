// The shops that the player deals with: an NPC's, another player's, and his own.
#pragma once

#include <string>

#include "session/item_bag.h"

struct NpcShop {
    ItemBag offered;
    ItemBag bought{ItemBag::Key::Name};  // what the player picked to buy
    ItemBag sold;                        // what he picked to sell
};

struct VisitedShop {
    ItemBag offered;
    ItemBag bought;
};

struct OwnShop {
    ItemBag offered;    // while it is open
    ItemBag setUp;      // while it is being set up
    ItemBag fillsFrom;  // what the set-up takes its goods from
    std::string title;
    int slots = 0;  // how many goods it may offer
};
