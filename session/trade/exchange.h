// What the player and another one offer each other. The player's offers have left his inventory.
#pragma once

#include "session/items/item_bag.h"

struct ExchangeState {
    static constexpr int kMostOffers = 10;  // of a side

    ItemBag mine;
    ItemBag others{ItemBag::Key::None};  // the server doesn't tell their indices
    int myZeny = 0, othersZeny = 0;
    bool isMineLocked = false, isOthersLocked = false;  // for good: nothing is added any more
};
