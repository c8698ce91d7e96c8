// The items in the account's storage, and how full it is.
#pragma once

#include "session/items/item_bag.h"

struct StorageState {
    ItemBag items;
    int itemCount = 0;
    int maxItemCount = 0;  // 0 until the server has sent it.
};
