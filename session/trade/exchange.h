// What the player and another player offer each other in a trade. The player's offers aren't in the inventory
// any more.
#pragma once

#include "session/items/item_list.h"

struct ExchangeState {
    static constexpr int kMaxOffers = 10;  // For each of the two players.

    ItemList mine;
    ItemList others{ItemList::Key::None};  // The server doesn't send the indices of these items.
    int myZeny = 0, othersZeny = 0;
    // Once an offer is locked, nothing can be added to it.
    bool isMineLocked = false, isOthersLocked = false;
};
