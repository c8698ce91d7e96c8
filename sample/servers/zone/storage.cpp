// The storage, which all characters of an account share, and their carts.
#include <utility>

#include "sample/servers/accounts.h"
#include "sample/servers/zone/bag.h"
#include "sample/servers/zone/zone.h"

namespace {

constexpr int kStorageRoom = 600, kCartRoom = 100;  // kinds of items

struct Keeping {
    Bag& (*find)(Being& player);
    int room;
    PacketId added, removed, counts;
};
Bag& StorageOf(Being& player) { return player.account->storage; }
constexpr Keeping kStorage{StorageOf, kStorageRoom, kTellStorageAdded, kTellStorageRemoved,
                           kTellStorageCounts};
constexpr Keeping kCart{CartOf, kCartRoom, kTellCartAddedV2, kTellCartRemoved, kTellCartCounts};

void TellCounts(Being& player, const Keeping& keeping) {
    PacketWriter packet(keeping.counts);
    packet.U16(keeping.find(player).items.size()).U16(keeping.room);
    constexpr std::uint32_t kCarries = 80000;
    if (keeping.counts == kCart.counts) packet.U32(WeightOf(keeping.find(player))).U32(kCarries);
    Zone::Tell(player, packet);
}

bool Put(Being& player, const Keeping& keeping, const BagItem& item) {
    Bag& bag = keeping.find(player);
    if (static_cast<int>(bag.items.size()) >= keeping.room) {
        Zone::Tell(player, PacketWriter(kTellCartRefused).U8(kCartIsFull));
        return false;
    }
    PacketWriter packet(keeping.added);
    packet.U16(bag.Add(item).index).U32(item.count);
    packet.U16(item.itemId).U8(TypeOf(item.itemId));
    DescribeCondition(packet, item);
    Zone::Tell(player, packet);
    TellCounts(player, keeping);
    return true;
}

void Remove(Being& player, const Keeping& keeping, int index, int count) {
    keeping.find(player).Remove(index, count);
    Zone::Tell(player, PacketWriter(keeping.removed).U16(index).U32(count));
    TellCounts(player, keeping);
}

// So many of it, when there are as many.
BagItem Find(Bag& bag, ByteReader& in) {
    const int index = in.U16(), count = in.I32();
    const BagItem* item = bag.Find(index);
    if (item == nullptr || !item->IsLoose() || count < 1 || count > item->count) return {};
    BagItem found = *item;
    found.count = count;
    return found;
}

bool IsThere(const Being& player, const Keeping& keeping) {
    return &keeping != &kCart || SheetOf(player).hasCart;
}

template <const Keeping& to>
void PutIn(Zone&, Being& player, ByteReader& in) {
    if (!IsThere(player, to)) return;
    const BagItem item = Find(BagOf(player), in);
    if (item.count != 0 && Put(player, to, item)) Take(player, item.index, item.count);
}
template <const Keeping& from>
void TakeOut(Zone&, Being& player, ByteReader& in) {
    if (!IsThere(player, from)) return;
    const BagItem item = Find(from.find(player), in);
    if (item.count == 0) return;
    Remove(player, from, item.index, item.count);
    Give(player, item);
}
template <const Keeping& from, const Keeping& to>
void Move(Zone&, Being& player, ByteReader& in) {
    if (!IsThere(player, from) || !IsThere(player, to)) return;
    const BagItem item = Find(from.find(player), in);
    if (item.count != 0 && Put(player, to, item)) Remove(player, from, item.index, item.count);
}

void Close(Zone&, Being& player, ByteReader&) {
    Zone::Tell(player, PacketWriter(kTellStorageClosed).Skip(0));
}

// ---- The cart, which everybody sees behind him

void GiveCartBack(Zone&, Being& player, ByteReader&) { SheetOf(player).hasCart = false; }

void TellCart(Being& player) {
    PacketWriter stacks(kTellCartStacksV2), wearables(kTellCartEquipmentV3);
    DescribeItems(CartOf(player), stacks, wearables);
    Zone::Tell(player, stacks);
    Zone::Tell(player, wearables);
    TellCounts(player, kCart);
}

// It is told anew on each map: the client knows what is in it only while he has one.
void Arrive(Zone&, Being& player) { player.look.hasCart = false; }
void Step(Zone& zone) {
    for (Being& player : zone.Beings()) {
        if (player.account == nullptr || !player.isOnMap) continue;
        const bool hasCart = SheetOf(player).hasCart;
        if (std::exchange(player.look.hasCart, hasCart) == hasCart) continue;
        TellStatus(zone, player);
        if (hasCart) TellCart(player);
    }
}

constexpr ZonePacket kStoragePackets[] = {
    {kAskInventoryToStorage, PutIn<kStorage>},
    {kAskStorageToInventory, TakeOut<kStorage>},
    {kAskInventoryToCart, PutIn<kCart>},
    {kAskCartToInventory, TakeOut<kCart>},
    {kAskCloseStorage, Close},
    {kAskRemoveCart, GiveCartBack},
    {kAskStorageToCart, Move<kStorage, kCart>},
    {kAskCartToStorage, Move<kCart, kStorage>},
};

}  // namespace

Bag& CartOf(Being& player) { return player.account->carts[player.characterId]; }
void TakeFromCart(Being& player, int index, int count) { Remove(player, kCart, index, count); }

void OpenStorage(Being& player) {
    PacketWriter stacks(kTellStorageStacksV2), wearables(kTellStorageEquipmentV3);
    DescribeItems(StorageOf(player), stacks, wearables);
    Zone::Tell(player, stacks);
    Zone::Tell(player, wearables);
    TellCounts(player, kStorage);
}

constinit const ZoneSubject kStorageSubject{.packets = kStoragePackets, .step = Step, .arrive = Arrive};
