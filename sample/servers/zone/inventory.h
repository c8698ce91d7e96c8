// What a character owns. It stays his when he leaves the game. Storages and carts are kept like bags.
#pragma once

#include <array>
#include <vector>

class PacketWriter;
struct ZoneActor;

struct SampleItem {
    int index;  // the client names it by that
    int itemId;
    int count;
    int worn = 0;  // where: a bit mask
    bool isIdentified = true;
    bool isDamaged = false;
    int refineLevel = 0;
    std::array<int, 4> cards{};

    // Neither worn nor the egg of a pet that is out: he can give it away.
    bool CanBeGivenAway() const;
};

struct SampleInventory {
    std::vector<SampleItem> items;
    int lastIndex = 1;
    int zeny = 1000;
    int ammunitionIndex = 0;          // index of those that are loaded
    bool isEquipmentVisible = false;  // to who asks what he wears
    // What is his, but not at hand. A count of 0: there is none.
    SampleItem mailItem{}, auctionItem{};  // in the letter that he writes; for an auction
    int mailZeny = 0;

    SampleItem* Find(int index);
    SampleItem& Add(int itemId, int count);   // joins a stack of the kind
    SampleItem& Add(const SampleItem& item);  // as it is
    void Remove(int index, int count);
};

SampleInventory& GetInventory(ZoneActor& player);
struct EquipmentBonus {
    int attack = 0, defence = 0;
};
EquipmentBonus GetEquipmentBonus(ZoneActor& player);                                // of all that he wears
int GetItemsInHands(ZoneActor& player);                                             // as a look has them
void GiveItem(ZoneActor& player, int itemId, int count, bool isIdentified = true);  // and tell him
void GiveItem(ZoneActor& player, const SampleItem& item);                           // as it is
bool TakeItem(ZoneActor& player, int index, int count);  // false: he doesn't have so many to spare
// So many of what he holds, for another to keep. His client knows already. A count of 0: he doesn't have
// them.
SampleItem TakeItemSilently(ZoneActor& player, int index, int count);
int GetItemType(int itemId);
bool IsWearable(const SampleItem& item);
int GetWeight(const SampleInventory& inventory);  // in tenths, as packets have it
void WriteItemDetails(PacketWriter& packet,
                      const SampleItem& item);  // identified, damaged, refined, its cards
// All that is in it, as `kTellStacksV2` and `kTellEquipmentV3` list it.
void WriteItemLists(const SampleInventory& inventory, PacketWriter& stacks, PacketWriter& wearables);
