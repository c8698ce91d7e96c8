// What the account keeps in the storage, and how full that is.
#pragma once

#include "session/items/item_bag.h"

struct StorageState {
    ItemBag items;
    int itemCount = 0;
    int maxItemCount = 0;  // 0: the server hasn't told it yet
};
