// What the player and another player offer each other in a trade. The player's offers aren't in the inventory
// any more.
#pragma once

#include "session/items/item_list.h"

struct ExchangeState {
    static constexpr int kMaxOffers = 10;  // For each of the two players.

    ItemList mine;
    // The other player's offers. Each has an entry of its own, because the server doesn't send their indices.
    ItemList others{ItemList::Key::None};
    int myZeny = 0, othersZeny = 0;
    // Once an offer is locked, nothing can be added to it.
    bool isMineLocked = false, isOthersLocked = false;
};
