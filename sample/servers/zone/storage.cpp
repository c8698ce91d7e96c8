// The storage, which all characters of an account share, and the cart of each character.
#include <utility>

#include "sample/servers/accounts.h"
#include "sample/servers/zone/inventory.h"
#include "sample/servers/zone/zone.h"

namespace {

// Moves items between a player's inventory, the storage of his account and the cart of his
// character, and keeps his client informed. Storage and cart share their code: an ItemContainer
// says where the list is, how much fits and which packets report changes, and the packet handlers
// are templates over it. A handler lets Find check the request and copy the item, then adds it to
// one side and removes it from the other. Step compares the cart in the character's sheet with the
// one last shown, and sends the difference.
constexpr int kStorageCapacity = 600, kCartCapacity = 100;  // In stacks of items.

struct ItemContainer {
    // A function instead of a list, because the list depends on the player while the container is
    // a constant for all.
    SampleItemList& (*find)(ZoneActor& player);
    int capacity;
    PacketId added, removed, counts;
};
SampleItemList& GetStorage(ZoneActor& player) { return player.account->storage; }
constexpr ItemContainer kStorage{GetStorage, kStorageCapacity, kTellStorageAdded, kTellStorageRemoved,
                                 kTellStorageCounts};
constexpr ItemContainer kCart{GetCart, kCartCapacity, kTellCartAddedV2, kTellCartRemoved, kTellCartCounts};

void SendItemCounts(ZoneActor& player, const ItemContainer& container) {
    PacketWriter packet(container.counts);
    packet.U16(container.find(player).items.size()).U16(container.capacity);
    constexpr std::uint32_t kMaxCartWeight = 80000;
    // The cart's packet has two more fields, for its weight and the greatest weight. That maximum
    // is just shown here; AddToContainer checks the number of stacks.
    if (container.counts == kCart.counts) packet.U32(GetWeight(container.find(player))).U32(kMaxCartWeight);
    Zone::Send(player, packet);
}

bool AddToContainer(ZoneActor& player, const ItemContainer& container, const SampleItem& item) {
    SampleItemList& inventory = container.find(player);
    // Stacks are counted before the item is looked at, so with 100 stacks a cart refuses whatever
    // comes. The false result tells callers to leave the item where it was.
    if (static_cast<int>(inventory.items.size()) >= container.capacity) {
        Zone::Send(player, PacketWriter(kTellCartRefused).U8(kCartIsFull));
        return false;
    }
    PacketWriter packet(container.added);
    // Add decides on the index, which may differ from the one the item had at its source. The
    // count is the number added now, not the size of the stack.
    packet.U16(inventory.Add(item).index).U32(item.count);
    packet.U16(item.itemId).U8(GetItemType(item.itemId));
    WriteItemDetails(packet, item);
    Zone::Send(player, packet);
    SendItemCounts(player, container);
    return true;
}

void RemoveFromContainer(ZoneActor& player, const ItemContainer& container, int index, int count) {
    container.find(player).Remove(index, count);
    Zone::Send(player, PacketWriter(container.removed).U16(index).U32(count));
    SendItemCounts(player, container);
}

// Reads an item's index and a count from the packet, and returns the item with this count. The returned count
// is 0 if there are fewer items, or if the item can't be moved.
SampleItem Find(SampleItemList& inventory, ByteReader& in) {
    // The count is signed, so a negative one is caught by the check for less than 1.
    const int index = in.U16(), count = in.I32();
    const SampleItem* item = inventory.Find(index);
    if (item == nullptr || !item->CanBeGivenAway() || count < 1 || count > item->count) return {};
    // A copy, so callers can still use it when the stack it came from is gone. It keeps its index
    // in the source, which they need for removing it.
    SampleItem found = *item;
    found.count = count;
    return found;
}

bool IsAvailable(const ZoneActor& player, const ItemContainer& container) {
    // This compares addresses, so containers must be passed by reference; a copy of kCart would
    // pass as available without a cart.
    return &container != &kCart || GetSheet(player).hasCart;
}

template <const ItemContainer& to>
void StoreItem(Zone&, ZoneActor& player, ByteReader& in) {
    if (!IsAvailable(player, to)) return;
    const SampleItem item = Find(GetInventory(player), in);
    // Adding comes first because it can fail. If the container is full, the item stays in the
    // inventory and isn't lost.
    if (item.count != 0 && AddToContainer(player, to, item)) TakeItem(player, item.index, item.count);
}
template <const ItemContainer& from>
void RetrieveItem(Zone&, ZoneActor& player, ByteReader& in) {
    if (!IsAvailable(player, from)) return;
    const SampleItem item = Find(from.find(player), in);
    if (item.count == 0) return;
    RemoveFromContainer(player, from, item.index, item.count);
    GiveItem(player, item);
}
template <const ItemContainer& from, const ItemContainer& to>
void Move(Zone&, ZoneActor& player, ByteReader& in) {
    if (!IsAvailable(player, from) || !IsAvailable(player, to)) return;
    const SampleItem item = Find(from.find(player), in);
    // As in StoreItem, the source is touched last, so a full target leaves both sides as they
    // were.
    if (item.count != 0 && AddToContainer(player, to, item))
        RemoveFromContainer(player, from, item.index, item.count);
}

void Close(Zone&, ZoneActor& player, ByteReader&) {
    Zone::Send(player, PacketWriter(kTellStorageClosed).Skip(0));
}

// ---- The cart, which everybody sees behind its owner

void ReturnCart(Zone&, ZoneActor& player, ByteReader&) { GetSheet(player).hasCart = false; }

void SendCart(ZoneActor& player) {
    PacketWriter stacks(kTellCartStacksV2), wearables(kTellCartEquipmentV3);
    WriteItemLists(GetCart(player), stacks, wearables);
    Zone::Send(player, stacks);
    Zone::Send(player, wearables);
    SendItemCounts(player, kCart);
}

// Makes the next call of `Step` send the cart and its items again, because clients forget both when they load
// a map.
void OnMapLoaded(Zone&, ZoneActor& player) { player.look.hasCart = false; }
void Step(Zone& zone) {
    for (ZoneActor& player : zone.GetActors()) {
        if (player.account == nullptr || !player.isOnMap) continue;
        const bool hasCart = GetSheet(player).hasCart;
        // The exchange stores the new state and yields the old one, so a change is sent once. When
        // a cart appears, its contents follow; when it is returned, only the status goes out, and
        // the items stay in the account.
        if (std::exchange(player.look.hasCart, hasCart) == hasCart) continue;
        SendActorStatus(zone, player);
        if (hasCart) SendCart(player);
    }
}

constexpr ZonePacket kPackets[] = {
    {kAskInventoryToStorage, StoreItem<kStorage>},
    {kAskStorageToInventory, RetrieveItem<kStorage>},
    {kAskInventoryToCart, StoreItem<kCart>},
    {kAskCartToInventory, RetrieveItem<kCart>},
    {kAskCloseStorage, Close},
    {kAskRemoveCart, ReturnCart},
    {kAskStorageToCart, Move<kStorage, kCart>},
    {kAskCartToStorage, Move<kCart, kStorage>},
};

}  // namespace

// The player must have an account, which is why Step skips beings without one before it gets here.
SampleItemList& GetCart(ZoneActor& player) { return player.account->carts[player.characterId]; }
// The caller has to make sure that the cart holds this many, as Buy does for shops; nothing on the
// way checks it.
void TakeFromCart(ZoneActor& player, int index, int count) {
    RemoveFromContainer(player, kCart, index, count);
}

void OpenStorage(ZoneActor& player) {
    PacketWriter stacks(kTellStorageStacksV2), wearables(kTellStorageEquipmentV3);
    WriteItemLists(GetStorage(player), stacks, wearables);
    Zone::Send(player, stacks);
    Zone::Send(player, wearables);
    SendItemCounts(player, kStorage);
}

constinit const ZoneHandlers kZoneStorageHandlers{
    .packets = kPackets, .step = Step, .onMapLoaded = OnMapLoaded};
