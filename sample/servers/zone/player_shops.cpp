// The shops that players open to sell items, and the buying stores that they open to buy items. One shop and
// one buying store are always open. Their owners are players controlled by the server.
#include <algorithm>

#include "sample/content_ids.h"
#include "sample/servers/accounts.h"
#include "sample/servers/zone/inventory.h"
#include "sample/servers/zone/zone.h"
#include "session/character/jobs.h"

namespace {

// Runs shops and buying stores on one piece of state, the `shop` of each actor; it counts as open
// while its list of goods is not empty. Opening fills it and shows a sign on the map, visiting
// sends the list, and each sale lowers the counts until `Close` clears it. Goods in a player's
// shop stay in the cart until they are sold, so each purchase looks at the cart again. Owners
// without a client have neither cart nor purse in play, and only their list and limit change.
constexpr int kMaxShopGoods = 5, kMaxStoreGoods = 3;

bool HasClient(const ZoneActor& actor) { return actor.peer != nullptr; }

// ---- Signs above the owners

PacketWriter MakeShopTitlePacket(const ZoneActor& owner) {
    PacketWriter packet(owner.shop.isBuying ? kTellBuyingStoreTitle : kTellShopTitle);
    packet.U32(owner.id).FixedText(owner.shop.title, kShopTitleBytes);
    return packet;
}

void OnMapLoaded(Zone& zone, ZoneActor& player) {
    // Loading a map ends the player's own shop. This comes before the loop, which would otherwise
    // send players their own sign.
    player.shop = {};
    for (const ZoneActor& owner : zone.GetActors()) {
        if (owner.shop.goods.empty() || owner.position.map != player.position.map) continue;
        PacketWriter sign = MakeShopTitlePacket(owner);
        Zone::Send(player, sign);
    }
}

void Close(Zone& zone, ZoneActor& owner) {
    // The packet depends on `isBuying`, so it must be sent before the shop is cleared.
    if (!owner.shop.title.empty())
        zone.SendToMapOf(
            owner,
            PacketWriter(owner.shop.isBuying ? kTellBuyingStoreTitleGone : kTellShopTitleGone).U32(owner.id),
            false);
    owner.shop = {};
}
void CloseOwnShop(Zone& zone, ZoneActor& owner, ByteReader&) { Close(zone, owner); }

// ---- Lists of goods

// Returns the item as it is in the owner's cart. Its count is 0 if the owner has taken it out meanwhile.
SampleItem FindItemOnSale(ZoneActor& owner, const PlayerShop::Goods& goods) {
    // Owners controlled by the server have no cart to look in, so the item is made up from the
    // entry in the list.
    if (!HasClient(owner)) return {.index = goods.index, .itemId = goods.itemId, .count = goods.count};
    const SampleItem* item = GetCart(owner).Find(goods.index);
    return item == nullptr ? SampleItem{} : *item;
}

void WriteGoods(PacketWriter& packet, ZoneActor& owner) {
    const bool isBuying = owner.shop.isBuying;
    for (const PlayerShop::Goods& goods : owner.shop.goods) {
        packet.U32(goods.price).U16(goods.count);
        // Buying stores want a kind of item and not a certain one, so their lists have neither an
        // index nor details.
        if (!isBuying) packet.U16(goods.index);
        packet.U8(GetItemType(goods.itemId)).U16(goods.itemId);
        if (!isBuying) WriteItemDetails(packet, FindItemOnSale(owner, goods));
    }
}

void Open(Zone& zone, ZoneActor& owner, PlayerShop shop) {
    // The shop must be in place first, because the list and the sign are both written from
    // `owner.shop`.
    owner.shop = std::move(shop);
    PacketWriter packet(owner.shop.isBuying ? kTellOwnBuyingStore : kTellOwnShop);
    packet.U32(owner.id);
    if (owner.shop.isBuying) packet.U32(owner.shop.limit);
    WriteGoods(packet, owner);
    Zone::Send(owner, packet);
    PacketWriter sign = MakeShopTitlePacket(owner);
    zone.SendToMapOf(owner, sign, false);
}

void OpenShop(Zone& zone, ZoneActor& owner, ByteReader& in) {
    PlayerShop shop;
    shop.title = in.FixedText(kShopTitleBytes);
    if (in.U8() == 0) return;
    // Each entry takes 8 bytes: 2 for the index, 2 for the count and 4 for the price. A shorter
    // rest is ignored.
    while (in.BytesLeft() >= 8) {
        const int index = in.U16(), count = in.U16(), price = in.I32();
        const SampleItem* item = GetCart(owner).Find(index);
        // One bad entry stops the whole shop from opening, and no answer is sent. A price of 0 is
        // allowed.
        if (item == nullptr || count < 1 || count > item->count || price < 0) return;
        shop.goods.push_back({index, item->itemId, count, price});
    }
    if (!shop.goods.empty() && shop.goods.size() <= kMaxShopGoods) Open(zone, owner, std::move(shop));
}

void OpenBuyingStore(Zone& zone, ZoneActor& owner, ByteReader& in) {
    PlayerShop shop;
    shop.isBuying = true;
    shop.limit = in.I32();
    const bool isOpen = in.U8() != 0;
    shop.title = in.FixedText(kShopTitleBytes);
    while (in.BytesLeft() >= 8) {
        const int itemId = in.U16(), count = in.U16(), price = in.I32();
        // Wanted goods have no place in a cart, so they are numbered from 1 in the order of the
        // packet.
        shop.goods.push_back({static_cast<int>(shop.goods.size()) + 1, itemId, count, price});
    }
    // The limit is the most that the owner will spend in all. It must be above 0 and within the
    // owner's zeny when the store opens.
    const bool isFine = shop.limit > 0 && shop.limit <= GetInventory(owner).zeny && !shop.goods.empty() &&
                        shop.goods.size() <= kMaxStoreGoods;
    if (isOpen && isFine) Open(zone, owner, std::move(shop));
}

// ---- Visiting a shop

template <bool isBuying>
void VisitShop(Zone& zone, ZoneActor& player, ByteReader& in) {
    ZoneActor* owner = zone.Find(in.I32());
    // The kind must match the packet, because shops and buying stores send lists of different
    // layout.
    if (owner == nullptr || owner->shop.goods.empty() || owner->shop.isBuying != isBuying) return;
    PacketWriter packet(isBuying ? kTellBuyingStoreWants : kTellShopGoodsV2);
    packet.U32(owner->id).U32(owner->id);
    if (isBuying) packet.U32(owner->shop.limit);
    WriteGoods(packet, *owner);
    Zone::Send(player, packet);
}

// Takes `count` from the goods, and removes them from the list if none are left. Closes a shop without goods.
// Buying stores are closed by `SellToStore`.
void RemoveSoldGoods(Zone& zone, ZoneActor& owner, PlayerShop::Goods& goods, int count) {
    // `goods` is an entry of the list that is cleaned up next. After this call it may be gone or
    // stand for another entry, so callers must not use it again. Stores are left open here because
    // `SellToStore` still needs their state to tell the owner why they close.
    goods.count -= count;
    std::erase_if(owner.shop.goods, [](const PlayerShop::Goods& g) { return g.count == 0; });
    if (owner.shop.goods.empty() && !owner.shop.isBuying) Close(zone, owner);
}

void BuyFromShop(Zone& zone, ZoneActor& player, ByteReader& in) {
    ZoneActor* owner = zone.Find(in.I32());
    in.Skip(4);
    // Each entry takes 4 bytes, with the count before the index. Owners cannot buy from
    // themselves.
    while (owner != nullptr && owner != &player && in.BytesLeft() >= 4) {
        const int count = in.U16(), index = in.U16();
        // Looked up anew for each entry, since the sale before may have changed the list or closed
        // the shop.
        const auto goods = std::ranges::find(owner->shop.goods, index, &PlayerShop::Goods::index);
        SampleItem item = goods == owner->shop.goods.end() ? SampleItem{} : FindItemOnSale(*owner, *goods);
        // What is left is the smaller of the count on offer and the count in the cart: with 10 on
        // offer and 4 in the cart, 4. It is 0 if the index is not in the list, and then `goods`
        // must not be read.
        const int left = item.count == 0 ? 0 : std::min(goods->count, item.count);
        const auto refuse = [&](int reason) {
            Zone::Send(player, PacketWriter(kTellPurchaseFailed).U16(index).U16(left).U8(reason));
        };
        // With nothing left, all counts are refused here, so the code below can rely on `goods`. A
        // refusal does not stop the entries after it.
        if (count < 1 || count > left || owner->shop.isBuying) {
            refuse(kPurchaseLeavesSome);
            continue;
        }
        // Multiplied in 64 bits, because 3000 items at 1000000 zeny would not fit into an `int`.
        if (std::int64_t{goods->price} * count > GetInventory(player).zeny) {
            refuse(kPurchaseNeedsZeny);
            continue;
        }
        const int price = goods->price * count;
        // `item` is a copy, so the buyer gets the details of the item in the cart but only the
        // count paid for.
        item.count = count;
        Pay(player, price);
        GiveItem(player, item);
        if (HasClient(*owner)) {
            // A negative price pays the owner.
            Pay(*owner, -price);
            TakeFromCart(*owner, index, count);
            Zone::Send(*owner, PacketWriter(kTellSoldInShop).U16(index).U16(count));
        }
        RemoveSoldGoods(zone, *owner, *goods, count);
    }
}

void SellToStore(Zone& zone, ZoneActor& player, ByteReader& in) {
    ZoneActor* owner = zone.Find(in.I32());
    in.Skip(4);
    while (owner != nullptr && owner != &player && in.BytesLeft() >= 6) {
        const int index = in.U16(), itemId = in.U16(), count = in.U16();
        PlayerShop& store = owner->shop;
        const auto goods = std::ranges::find(store.goods, itemId, &PlayerShop::Goods::itemId);
        const SampleItem* item = GetInventory(player).Find(index);
        // The order matters: `goods` and `item` are read only after the checks that they exist.
        // The sale must fit the player's items, the wanted count and what is left of the limit.
        const bool isFine = store.isBuying && goods != store.goods.end() && item != nullptr &&
                            item->itemId == itemId && item->CanBeGivenAway() && count > 0 &&
                            count <= item->count && count <= goods->count &&
                            std::int64_t{goods->price} * count <= store.limit;
        // Unlike in `BuyFromShop`, the first bad entry ends the request. Entries before it stay
        // sold.
        if (!isFine)
            return Zone::Send(player, PacketWriter(kTellSaleFailed).U16(kStoreDoesNotWantIt).U16(itemId));
        // Copied because `RemoveSoldGoods` may remove the entry.
        const int price = goods->price, total = price * count;
        // Copied before the items leave the inventory, since `item` points into it and the owner
        // still has to receive them.
        SampleItem sold = *item;
        sold.count = count;
        // Lowered first, so that the owner is told what remains: a limit of 1000 less 100 items at
        // 9 zeny leaves 100.
        store.limit -= total;
        // The client removes the items when it receives `kTellSoldToStore`, so no other packet about them is
        // needed.
        GetInventory(player).Remove(index, count);
        Zone::Send(player, PacketWriter(kTellSoldToStore).U16(index).U16(count).U32(price));
        Pay(player, -total);
        RemoveSoldGoods(zone, *owner, *goods, count);
        if (!HasClient(*owner)) continue;
        Pay(*owner, total);
        GiveItem(*owner, sold);
        Zone::Send(*owner, PacketWriter(kTellBoughtInStore).U16(itemId).U16(count).U32(store.limit));
        // The store stays open while it wants goods and has zeny to spend. Otherwise the reason is
        // sent before `Close` clears the list that it is read from.
        if (!store.goods.empty() && store.limit > 0) continue;
        Zone::Send(*owner, PacketWriter(kTellBuyingStoreClosed)
                               .U16(store.goods.empty() ? kStoreHasAll : kStoreHasNoZenyLeft));
        Close(zone, *owner);
        return;
    }
}

// ---- Shops of the server's own players

void AddNpcShops(Zone& zone) {
    struct ShopOwner {
        int id;
        const char* name;
        Cell cell;
        Look look;
        PlayerShop shop;
    };
    constexpr int kPlenty = 30000;
    // Each entry of goods gives index, item, count and price. The buyer's limit covers the whole
    // list, as 30000 clovers at 9 zeny come to 270000.
    const ShopOwner keepers[] = {
        {kShopKeeper,
         kSellerName,
         {44, 45},
         {.job = kMerchant, .sex = 1, .head = 4, .headPalette = 3},
         {"Apples and ribbons", {{1, kApple, kPlenty, 12}, {2, kRibbon, 20, 140}}}},
        {kBuyer,
         kBuyerName,
         {47, 46},
         {.job = kMagician, .sex = 0, .head = 5, .headPalette = 1},
         {"Clovers wanted!", {{1, kClover, kPlenty, 9}}, true, 1000000}},
    };
    for (const ShopOwner& keeper : keepers) {
        // The actor gets no `peer`, and `HasClient` tells it from a real player by that.
        ZoneActor actor;
        actor.id = actor.characterId = keeper.id;
        actor.name = keeper.name;
        actor.position = actor.home = {"meadow", keeper.cell};
        actor.look = keeper.look;
        actor.fight.hp = actor.fight.maxHp = 100;
        actor.shop = keeper.shop;
        zone.Add(std::move(actor));
    }
}

constexpr ZonePacket kPackets[] = {
    {kAskOpenShop, OpenShop},
    {kAskCloseShop, CloseOwnShop},
    {kAskOpenBuyingStore, OpenBuyingStore},
    {kAskCloseBuyingStore, CloseOwnShop},
    {kAskVisitShop, VisitShop<false>},
    {kAskVisitBuyingStore, VisitShop<true>},
    {kAskBuyFromShop, BuyFromShop},
    {kAskSellToBuyingStore, SellToStore},
};

}  // namespace

void OfferShopSetup(ZoneActor& player) {
    // Sends the same maximum that `OpenShop` checks, so that the client and the server agree.
    Zone::Send(player, PacketWriter(kTellMayOpenShop).U16(kMaxShopGoods));
}
void OfferBuyingStoreSetup(ZoneActor& player) {
    Zone::Send(player, PacketWriter(kTellMayOpenBuyingStore).U8(kMaxStoreGoods));
}

constinit const ZoneHandlers kZonePlayerShopHandlers{
    .packets = kPackets, .open = AddNpcShops, .onMapLoaded = OnMapLoaded};
