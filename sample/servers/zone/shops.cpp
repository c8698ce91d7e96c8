// The merchant's shop: he sells a few things, and takes everything at half its price.
#include <algorithm>

#include "sample/servers/zone/bag.h"
#include "sample/servers/zone/zone.h"
#include "sample/things.h"

namespace {

// Trades at fixed prices from one table. Choose lists either the goods on sale or the items in the
// bag that have a worth. Buy and Sell then look the prices up again, so the client sends only
// numbers of items and never a price. All money passes through Pay, which changes the zeny in the
// bag and tells the client the new sum.
struct Price {
    int itemId, price;
    bool isOnSale;
};
constexpr Price kPrices[] = {{kTonic, 50, true},      {kApple, 15, true},       {kClover, 4, false},
                             {kSword, 400, true},     {kKnife, 250, true},      {kRod, 300, true},
                             {kWoodenArrow, 1, true}, {kBuckler, 300, true},    {kRibbon, 150, true},
                             {kStrawHat, 200, true},  {kLinenShirt, 180, true}, {kHareCard, 900, false}};

const Price* FindPrice(int itemId) {
    const auto price = std::ranges::find(kPrices, itemId, &Price::itemId);
    return price == std::end(kPrices) ? nullptr : &*price;
}
// Half the price, rounded down, but at least 1: an apple at 15 brings 7, an arrow at 1 brings 1. A
// result of 0 means that he doesn't take the item.
int GetWorth(int itemId) {
    const Price* price = FindPrice(itemId);
    return price == nullptr ? 0 : std::max(1, price->price / 2);
}

void Choose(Zone&, Being& player, ByteReader& in) {
    in.Skip(4);
    if (in.U8() == kWishToBuy) {
        PacketWriter goods(kTellGoods);
        for (const Price& item : kPrices) {
            if (!item.isOnSale) continue;
            goods.U32(item.price).U32(item.price).U8(TypeOf(item.itemId));
            goods.U16(item.itemId);
        }
        return Zone::Tell(player, goods);
    }
    PacketWriter wanted(kTellWantedItems);
    for (const BagItem& item : BagOf(player).items) {
        const int worth = GetWorth(item.itemId);
        if (worth != 0 && item.worn == 0) wanted.U16(item.index).U32(worth).U32(worth);
    }
    Zone::Tell(player, wanted);
}

// All of it, or nothing.
void Buy(Zone&, Being& player, ByteReader& in) {
    struct Purchase {
        int count, itemId;
    };
    std::vector<Purchase> purchases;
    // One entry can cost 400 * 65535 = 26214000, and 82 of these exceed a 32-bit int.
    std::int64_t total = 0;
    while (in.Left() >= 4) {
        const Purchase purchase{in.U16(), in.U16()};
        const Price* price = FindPrice(purchase.itemId);
        // A single bad entry drops the whole order without an answer, before anything is paid or
        // given.
        if (price == nullptr || !price->isOnSale || purchase.count == 0) return;
        total += std::int64_t{price->price} * purchase.count;
        purchases.push_back(purchase);
    }
    if (total > BagOf(player).zeny) return Zone::Tell(player, PacketWriter(kTellBought).U8(kIsNotDone));
    Pay(player, static_cast<int>(total));
    for (const Purchase& purchase : purchases) Give(player, purchase.itemId, purchase.count);
    Zone::Tell(player, PacketWriter(kTellBought).U8(kIsDone));
}

void Sell(Zone&, Being& player, ByteReader& in) {
    bool isSold = true;
    // Unlike in Buy, each entry is settled on its own: earlier sales stand even if a later one
    // fails and the answer is kIsNotDone.
    while (in.Left() >= 4) {
        const int index = in.U16(), count = in.U16();
        const BagItem* item = BagOf(player).Find(index);
        const int worth = item == nullptr ? 0 : GetWorth(item->itemId);
        // Take is only tried for items with a worth, and money follows only if it succeeds. Ten
        // apples call Pay with -70, which adds 70.
        if (worth != 0 && Take(player, index, count))
            Pay(player, -worth * count);
        else
            isSold = false;
    }
    Zone::Tell(player, PacketWriter(kTellSold).U8(isSold ? kIsDone : kIsNotDone));
}

constexpr ZonePacket kShopsPackets[] = {{kAskDeal, Choose}, {kAskBuy, Buy}, {kAskSell, Sell}};

void Arrive(Zone&, Being& player) { TellZeny(player); }

}  // namespace

void OfferDeal(Being& player, int npcId) { Zone::Tell(player, PacketWriter(kTellDealOffered).U32(npcId)); }

void TellZeny(Being& player) {
    Zone::Tell(player, PacketWriter(kTellLongNumber).U16(kNumberZeny).U32(BagOf(player).zeny));
}

// Doesn't check the balance, so whoever charges a player compares first, as Buy does.
void Pay(Being& player, int zeny) {
    BagOf(player).zeny -= zeny;
    TellZeny(player);
}

constinit const ZoneSubject kShopsSubject{.packets = kShopsPackets, .arrive = Arrive};
