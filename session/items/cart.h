// The items in the player's cart, and how full it is.
#pragma once

#include "session/items/item_list.h"

struct CartState {
    ItemList items;
    int itemCount = 0;
    int maxItemCount = 0;
    int weight = 0;
    int maxWeight = 0;
};
