// What a character owns. It stays his when he leaves the game. Storages and carts are kept like bags.
#pragma once

#include <vector>

class PacketWriter;
struct Being;

struct BagItem {
    int index;  // the client names it by that
    int itemId;
    int count;
    int worn = 0;  // where: a bit mask
    bool isIdentified = true;
};

struct Bag {
    std::vector<BagItem> items;
    int lastIndex = 1;
    int zeny = 1000;
    int arrows = 0;        // index of those that are loaded
    bool isShown = false;  // to who asks what he wears

    BagItem* Find(int index);
    BagItem& Add(int itemId, int count);  // joins a stack of the kind
    void Remove(int index, int count);
};

Bag& BagOf(Being& player);
void Give(Being& player, int itemId, int count, bool isIdentified = true);  // and tell him
bool Take(Being& player, int index, int count);  // false: he doesn't have so many to spare
int TypeOf(int itemId);
// All that is in it, as the lists of stacks with cards (0x1ee) and of full equipment (0x2d0) have it.
void DescribeItems(const Bag& bag, PacketWriter& stacks, PacketWriter& wearables);
