// What a character owns. It stays his when he leaves the game. Storages and carts are kept like bags.
#pragma once

#include <array>
#include <vector>

class PacketWriter;
struct Being;

struct BagItem {
    int index;  // the client names it by that
    int itemId;
    int count;
    int worn = 0;  // where: a bit mask
    bool isIdentified = true;
    bool isDamaged = false;
    int refineLevel = 0;
    std::array<int, 4> cards{};

    // Neither worn nor the egg of a pet that is out: he can give it away.
    bool IsLoose() const;
};

struct Bag {
    std::vector<BagItem> items;
    int lastIndex = 1;
    int zeny = 1000;
    int arrows = 0;        // index of those that are loaded
    bool isShown = false;  // to who asks what he wears
    // What is his, but not at hand. A count of 0: there is none.
    BagItem enclosed{}, putUp{};  // in the letter that he writes; for an auction
    int enclosedZeny = 0;

    BagItem* Find(int index);
    BagItem& Add(int itemId, int count);  // joins a stack of the kind
    BagItem& Add(const BagItem& item);    // as it is
    void Remove(int index, int count);
};

Bag& BagOf(Being& player);
struct Strength {
    int attack = 0, defence = 0;
};
Strength GearOf(Being& player);                                             // of all that he wears
int HandsOf(Being& player);                                                 // as a look has them
void Give(Being& player, int itemId, int count, bool isIdentified = true);  // and tell him
void Give(Being& player, const BagItem& item);                              // as it is
bool Take(Being& player, int index, int count);  // false: he doesn't have so many to spare
// So many of what he holds, for another to keep. His client knows already. A count of 0: he doesn't have
// them.
BagItem TakeOut(Being& player, int index, int count);
int TypeOf(int itemId);
bool IsWearable(const BagItem& item);
int WeightOf(const Bag& bag);                                       // in tenths, as packets have it
void DescribeCondition(PacketWriter& packet, const BagItem& item);  // identified, damaged, refined, its cards
// All that is in it, as `kTellStacksV2` and `kTellEquipmentV3` list it.
void DescribeItems(const Bag& bag, PacketWriter& stacks, PacketWriter& wearables);
