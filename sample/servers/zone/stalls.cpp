// Shops and buying stores of players. Two of the neighbours keep one each.
#include <algorithm>

#include "sample/servers/accounts.h"
#include "sample/servers/zone/bag.h"
#include "sample/servers/zone/zone.h"
#include "sample/things.h"
#include "session/character/jobs.h"

namespace {

// Runs the shops and buying stores of players and of two neighbours. A request to open is read
// into a local stall, checked, and handed to Open, which stores it in the owner and puts up the
// sign. Visit shows the goods from that same stall, while Buy and Sell move goods and zeny and
// then let Reduce shorten the list. A player's shop sells out of his cart, so the cart is looked
// at again at the time of sale; a neighbour's list is itself the stock.
constexpr int kStallRoom = 5, kStoreRoom = 3;  // goods

bool IsPlayed(const Being& being) { return being.peer != nullptr; }

// ---- Signs

PacketWriter Sign(const Being& owner) {
    PacketWriter packet(owner.stall.isBuying ? kTellBuyingStoreTitle : kTellShopTitle);
    packet.U32(owner.id).FixedText(owner.stall.title, kShopTitleBytes);
    return packet;
}

void Arrive(Zone& zone, Being& player) {
    // The old stall has to go before the loop, or the player could be sent the sign of a stall he
    // no longer keeps.
    player.stall = {};
    for (const Being& owner : zone.Beings()) {
        if (owner.stall.goods.empty() || owner.place.map != player.place.map) continue;
        PacketWriter sign = Sign(owner);
        Zone::Tell(player, sign);
    }
}

void Close(Zone& zone, Being& owner) {
    // The reset below empties the title, so closing a second time tells the others nothing. The
    // packet goes first because isBuying, which chooses it, is lost with the reset.
    if (!owner.stall.title.empty())
        zone.TellAround(
            owner,
            PacketWriter(owner.stall.isBuying ? kTellBuyingStoreTitleGone : kTellShopTitleGone).U32(owner.id),
            false);
    owner.stall = {};
}
void CloseAsked(Zone& zone, Being& owner, ByteReader&) { Close(zone, owner); }

// ---- Lists of goods

// As it lies in the owner's cart. A count of 0: he has taken it out since.
BagItem FindGoods(Being& owner, const Stall::Goods& goods) {
    // A neighbour has no cart to look in, so his listing stands for the item, and its count is
    // what he has left.
    if (!IsPlayed(owner)) return {.index = goods.index, .itemId = goods.itemId, .count = goods.count};
    const BagItem* item = CartOf(owner).Find(goods.index);
    return item == nullptr ? BagItem{} : *item;
}

// Shops add two things to a row: the index by which a visitor buys, and the condition of the item.
// A buying store wants a kind of item and not a particular one, so it has neither to show.
void DescribeGoods(PacketWriter& packet, Being& owner) {
    const bool isBuying = owner.stall.isBuying;
    for (const Stall::Goods& goods : owner.stall.goods) {
        packet.U32(goods.price).U16(goods.count);
        if (!isBuying) packet.U16(goods.index);
        packet.U8(TypeOf(goods.itemId)).U16(goods.itemId);
        if (!isBuying) DescribeCondition(packet, FindGoods(owner, goods));
    }
}

void Open(Zone& zone, Being& owner, Stall stall) {
    // DescribeGoods and Sign read the stall from its owner, so it has to be in place before they
    // are called.
    owner.stall = std::move(stall);
    PacketWriter packet(owner.stall.isBuying ? kTellOwnBuyingStore : kTellOwnShop);
    packet.U32(owner.id);
    if (owner.stall.isBuying) packet.U32(owner.stall.limit);
    DescribeGoods(packet, owner);
    Zone::Tell(owner, packet);
    PacketWriter sign = Sign(owner);
    zone.TellAround(owner, sign, false);
}

void OpenStall(Zone& zone, Being& owner, ByteReader& in) {
    Stall stall;
    stall.title = in.FixedText(kShopTitleBytes);
    if (in.U8() == 0) return;
    // An entry takes 8 bytes: 2 for the index, 2 for the count and 4 for the price. One bad entry
    // drops the whole request, and since the stall is still local, nothing has changed by then.
    while (in.Left() >= 8) {
        const int index = in.U16(), count = in.U16(), price = in.I32();
        const BagItem* item = CartOf(owner).Find(index);
        if (item == nullptr || count < 1 || count > item->count || price < 0) return;
        stall.goods.push_back({index, item->itemId, count, price});
    }
    if (!stall.goods.empty() && stall.goods.size() <= kStallRoom) Open(zone, owner, std::move(stall));
}

void OpenStore(Zone& zone, Being& owner, ByteReader& in) {
    Stall stall;
    stall.isBuying = true;
    stall.limit = in.I32();
    const bool isOpen = in.U8() != 0;
    stall.title = in.FixedText(kShopTitleBytes);
    while (in.Left() >= 8) {
        const int itemId = in.U16(), count = in.U16(), price = in.I32();
        // What is wanted has no place in a cart, so the index is just a position counted from 1.
        // Sell looks goods up by item number instead.
        stall.goods.push_back({static_cast<int>(stall.goods.size()) + 1, itemId, count, price});
    }
    // The limit is what the owner will spend at most, and he must have it when he opens: with 5000
    // zeny, a limit of 5000 passes and 5001 does not.
    const bool isFine = stall.limit > 0 && stall.limit <= BagOf(owner).zeny && !stall.goods.empty() &&
                        stall.goods.size() <= kStoreRoom;
    if (isOpen && isFine) Open(zone, owner, std::move(stall));
}

// ---- Visitors

template <bool isBuying>
void Visit(Zone& zone, Being& player, ByteReader& in) {
    Being* owner = zone.Find(in.I32());
    // Asking for a shop where there is a buying store, or the reverse, gets no answer, because the
    // two packets lay out their rows differently.
    if (owner == nullptr || owner->stall.goods.empty() || owner->stall.isBuying != isBuying) return;
    PacketWriter packet(isBuying ? kTellBuyingStoreWants : kTellShopGoodsV2);
    packet.U32(owner->id).U32(owner->id);
    if (isBuying) packet.U32(owner->stall.limit);
    DescribeGoods(packet, *owner);
    Zone::Tell(player, packet);
}

// Takes what is sold out off the list; without goods the shop closes.
void Reduce(Zone& zone, Being& owner, Stall::Goods& goods, int count) {
    goods.count -= count;
    // Erasing can invalidate the goods passed in, so neither this reference nor the caller's
    // iterator may be used afterwards.
    std::erase_if(owner.stall.goods, [](const Stall::Goods& g) { return g.count == 0; });
    // An empty buying store is left to Sell, which still has to tell the owner why it ends before
    // Close wipes it.
    if (owner.stall.goods.empty() && !owner.stall.isBuying) Close(zone, owner);
}

void Buy(Zone& zone, Being& player, ByteReader& in) {
    Being* owner = zone.Find(in.I32());
    in.Skip(4);
    // The list is searched anew for each line, because Reduce may have erased entries or closed
    // the shop. A refused line doesn't stop those after it.
    while (owner != nullptr && owner != &player && in.Left() >= 4) {
        const int count = in.U16(), index = in.U16();
        const auto goods = std::ranges::find(owner->stall.goods, index, &Stall::Goods::index);
        BagItem item = goods == owner->stall.goods.end() ? BagItem{} : FindGoods(*owner, *goods);
        // With 10 listed and 4 still in the cart, 4 are left. Goods that aren't found give an item
        // without a count, so the end of the list isn't dereferenced, and the check below refuses.
        const int left = item.count == 0 ? 0 : std::min(goods->count, item.count);
        const auto refuse = [&](int reason) {
            Zone::Tell(player, PacketWriter(kTellPurchaseFailed).U16(index).U16(left).U8(reason));
        };
        if (count < 1 || count > left || owner->stall.isBuying) {
            refuse(kPurchaseLeavesSome);
            continue;
        }
        // Multiplied in 64 bits, because 2 pieces at 2000000000 zeny would overflow an int.
        if (std::int64_t{goods->price} * count > BagOf(player).zeny) {
            refuse(kPurchaseNeedsZeny);
            continue;
        }
        const int price = goods->price * count;
        item.count = count;
        Pay(player, price);
        Give(player, item);
        if (IsPlayed(*owner)) {
            // Pay takes its amount away from a being, so a negative one credits the owner.
            Pay(*owner, -price);
            TakeFromCart(*owner, index, count);
            Zone::Tell(*owner, PacketWriter(kTellSoldInShop).U16(index).U16(count));
        }
        Reduce(zone, *owner, *goods, count);
    }
}

void Sell(Zone& zone, Being& player, ByteReader& in) {
    Being* owner = zone.Find(in.I32());
    in.Skip(4);
    while (owner != nullptr && owner != &player && in.Left() >= 6) {
        const int index = in.U16(), itemId = in.U16(), count = in.U16();
        Stall& store = owner->stall;
        const auto goods = std::ranges::find(store.goods, itemId, &Stall::Goods::itemId);
        const BagItem* item = BagOf(player).Find(index);
        // With a limit of 1000 and a price of 9, 111 pieces cost 999 and pass, while 112 cost 1008
        // and fail.
        const bool isFine = store.isBuying && goods != store.goods.end() && item != nullptr &&
                            item->itemId == itemId && item->IsLoose() && count > 0 && count <= item->count &&
                            count <= goods->count && std::int64_t{goods->price} * count <= store.limit;
        // Unlike in Buy, the first bad line ends the request. The lines before it stay sold.
        if (!isFine)
            return Zone::Tell(player, PacketWriter(kTellSaleFailed).U16(kStoreDoesNotWantIt).U16(itemId));
        // Price and item are copied now, because Remove and Reduce can take away what the pointer
        // and the iterator refer to.
        const int price = goods->price, total = price * count;
        BagItem sold = *item;
        sold.count = count;
        store.limit -= total;
        BagOf(player).Remove(index, count);  // the client does the same when it hears of the sale
        Zone::Tell(player, PacketWriter(kTellSoldToStore).U16(index).U16(count).U32(price));
        Pay(player, -total);
        Reduce(zone, *owner, *goods, count);
        // A neighbour neither pays nor receives, and his store stays open even when its goods or
        // its limit run out.
        if (!IsPlayed(*owner)) continue;
        Pay(*owner, total);
        Give(*owner, sold);
        Zone::Tell(*owner, PacketWriter(kTellBoughtInStore).U16(itemId).U16(count).U32(store.limit));
        if (!store.goods.empty() && store.limit > 0) continue;
        Zone::Tell(*owner, PacketWriter(kTellBuyingStoreClosed)
                               .U16(store.goods.empty() ? kStoreHasAll : kStoreHasNoZenyLeft));
        Close(zone, *owner);
        return;
    }
}

// ---- The neighbours' own

void OpenNeighbours(Zone& zone) {
    struct Keeper {
        int id;
        const char* name;
        Cell cell;
        Look look;
        Stall stall;
    };
    constexpr int kPlenty = 30000;
    // A stall is written as title, goods, isBuying and limit. The limit of 1000000 covers all
    // 30000 clovers, which cost 270000 at 9 each.
    const Keeper keepers[] = {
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
    for (const Keeper& keeper : keepers) {
        Being being;
        being.id = keeper.id;
        being.name = keeper.name;
        being.place = being.home = {"meadow", keeper.cell};
        being.look = keeper.look;
        being.fight.hp = being.fight.maxHp = 100;
        being.stall = keeper.stall;
        zone.Add(std::move(being));
    }
}

constexpr ZonePacket kStallsPackets[] = {
    {kAskOpenShop, OpenStall},        {kAskCloseShop, CloseAsked},
    {kAskOpenBuyingStore, OpenStore}, {kAskCloseBuyingStore, CloseAsked},
    {kAskVisitShop, Visit<false>},    {kAskVisitBuyingStore, Visit<true>},
    {kAskBuyFromShop, Buy},           {kAskSellToBuyingStore, Sell},
};

}  // namespace

void OfferStall(Being& player) { Zone::Tell(player, PacketWriter(kTellMayOpenShop).U16(kStallRoom)); }
void OfferBuyingStore(Being& player) {
    Zone::Tell(player, PacketWriter(kTellMayOpenBuyingStore).U8(kStoreRoom));
}

constinit const ZoneSubject kStallsSubject{
    .packets = kStallsPackets, .open = OpenNeighbours, .arrive = Arrive};
