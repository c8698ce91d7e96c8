// The items in the account's storage, and how full it is.
#pragma once

#include "session/items/item_list.h"

struct StorageState {
    ItemList items;
    int itemCount = 0;
    int maxItemCount = 0;  // 0 until the server has sent it.
};
