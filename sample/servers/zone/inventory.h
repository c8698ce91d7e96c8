// The items of a character, which are kept when the player leaves the game. Storages and carts use the same
// types.
#pragma once

#include <array>
#include <vector>

class PacketWriter;
struct ZoneActor;

struct SampleItem {
    int index;  // Packets name the item by this number.
    int itemId;
    int count;
    int worn = 0;  // A bit mask of where the item is worn. 0 if it isn't.
    bool isIdentified = true;
    bool isDamaged = false;
    int refineLevel = 0;
    std::array<int, 4> cards{};

    // Returns false if the item is worn, or if it is the egg of a pet that is out.
    bool CanBeGivenAway() const;
};

struct SampleItemList {
    std::vector<SampleItem> items;
    int lastIndex = 1;
    int zeny = 1000;
    int ammunitionIndex = 0;          // The index of the ammunition in use, or 0.
    bool isEquipmentVisible = false;  // Whether other players may look at the equipment.
    // The items that the player has taken out of the inventory for a new mail or a new auction. If the count
    // is 0, there is no such item.
    SampleItem mailItem{}, auctionItem{};
    int mailZeny = 0;

    SampleItem* Find(int index);
    SampleItem& Add(int itemId, int count);   // Adds to a stack of the same item if there is one.
    SampleItem& Add(const SampleItem& item);  // Keeps all details of the item, such as its cards.
    void Remove(int index, int count);
};

SampleItemList& GetInventory(ZoneActor& player);
struct EquipmentBonus {
    int attack = 0, defence = 0;
};
EquipmentBonus GetEquipmentBonus(ZoneActor& player);  // The sum for all worn items.
int GetItemsInHands(ZoneActor& player);  // Returns the ids of both items, packed as in `Look::hands`.
// Adds the items to the inventory on the server, and to the inventory that the client shows.
void GiveItem(ZoneActor& player, int itemId, int count, bool isIdentified = true);
// Like the other `GiveItem`, but keeps all details of the item, such as its cards.
void GiveItem(ZoneActor& player, const SampleItem& item);
// Removes the items from the inventory on the server, and from the inventory that the client shows. Does
// nothing and returns false if the player has fewer than `count`, or can't give them away.
bool TakeItem(ZoneActor& player, int index, int count);
// Like `TakeItem`, but for requests after which the client removes the items by itself. Returns the items,
// with a count of 0 if they can't be taken.
SampleItem TakeItemSilently(ZoneActor& player, int index, int count);
int GetItemType(int itemId);
bool IsWearable(const SampleItem& item);
// Returns ten times the weight that players see, as in packets.
int GetWeight(const SampleItemList& inventory);
// Writes whether the item is identified or damaged, its refine level and its cards.
void WriteItemDetails(PacketWriter& packet, const SampleItem& item);
// Adds all items to two packets, which the caller creates and sends. Equipment and pet eggs go into
// `wearables` (for the inventory, a `kTellEquipmentV3`), all other items into `stacks` (a `kTellStacksV2`).
void WriteItemLists(const SampleItemList& inventory, PacketWriter& stacks, PacketWriter& wearables);
