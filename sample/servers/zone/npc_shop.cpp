// The merchant's shop. He sells a few items, and buys these and some others at half their price.
#include <algorithm>

#include "sample/content_ids.h"
#include "sample/servers/zone/inventory.h"
#include "sample/servers/zone/zone.h"

namespace {

// Offers the merchant's goods and settles purchases and sales against one table of prices.
// OfferDeal lets the client choose between buying and selling, and SendPriceList answers that
// choice with the matching list. BuyItems and SellItems look the prices up again, since their
// packets carry only items and counts. Money changes hands through Pay, which also sends the
// player the new balance.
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
// Half the price, rounded down but at least 1: a knife at 250 brings 125, and an arrow at 1 still
// brings 1. The result 0 means that the merchant doesn't want the item.
int GetSellingPrice(int itemId) {
    const Price* price = FindPrice(itemId);
    return price == nullptr ? 0 : std::max(1, price->price / 2);
}

void SendPriceList(Zone&, ZoneActor& player, ByteReader& in) {
    in.Skip(4);
    if (in.U8() == kDealToBuy) {
        PacketWriter goods(kTellGoods);
        for (const Price& item : kPrices) {
            if (!item.isOnSale) continue;
            goods.U32(item.price).U32(item.price).U8(GetItemType(item.itemId));
            goods.U16(item.itemId);
        }
        return Zone::Send(player, goods);
    }
    PacketWriter wanted(kTellWantedItems);
    for (const SampleItem& item : GetInventory(player).items) {
        const int worth = GetSellingPrice(item.itemId);
        // Items that the player wears are left out of the offer.
        if (worth != 0 && item.worn == 0) wanted.U16(item.index).U32(worth).U32(worth);
    }
    Zone::Send(player, wanted);
}

// Buys either everything in the packet or nothing.
void BuyItems(Zone&, ZoneActor& player, ByteReader& in) {
    struct Purchase {
        int count, itemId;
    };
    // Purchases are collected first, so that a bad entry late in the packet ends the call before
    // anything is paid or given.
    std::vector<Purchase> purchases;
    std::int64_t total = 0;
    while (in.BytesLeft() >= 4) {
        // Braces guarantee that the count is read before the id.
        const Purchase purchase{in.U16(), in.U16()};
        const Price* price = FindPrice(purchase.itemId);
        if (price == nullptr || !price->isOnSale || purchase.count == 0) return;
        // The sum has 64 bits because counts go up to 65535: 82 entries of that many swords at 400
        // would already exceed 32 signed bits.
        total += std::int64_t{price->price} * purchase.count;
        purchases.push_back(purchase);
    }
    if (total > GetInventory(player).zeny)
        return Zone::Send(player, PacketWriter(kTellBought).U8(kIsNotDone));
    Pay(player, static_cast<int>(total));
    for (const Purchase& purchase : purchases) GiveItem(player, purchase.itemId, purchase.count);
    Zone::Send(player, PacketWriter(kTellBought).U8(kIsDone));
}

// Unlike a purchase, each entry stands alone. One that fails doesn't stop the others, but the
// final answer then says that the sale wasn't done.
void SellItems(Zone&, ZoneActor& player, ByteReader& in) {
    bool isSold = true;
    while (in.BytesLeft() >= 4) {
        const int index = in.U16(), count = in.U16();
        const SampleItem* item = GetInventory(player).Find(index);
        // Worked out before TakeItem, so that the pointer isn't needed once the item has left the
        // inventory.
        const int worth = item == nullptr ? 0 : GetSellingPrice(item->itemId);
        if (worth != 0 && TakeItem(player, index, count))
            Pay(player, -worth * count);
        else
            isSold = false;
    }
    Zone::Send(player, PacketWriter(kTellSold).U8(isSold ? kIsDone : kIsNotDone));
}

constexpr ZonePacket kPackets[] = {{kAskDeal, SendPriceList}, {kAskBuy, BuyItems}, {kAskSell, SellItems}};

void OnMapLoaded(Zone&, ZoneActor& player) { SendZeny(player); }

}  // namespace

void OfferDeal(ZoneActor& player, int npcId) {
    Zone::Send(player, PacketWriter(kTellDealOffered).U32(npcId));
}

void SendZeny(ZoneActor& player) {
    Zone::Send(player, PacketWriter(kTellLongPlayerValue).U16(kValueZeny).U32(GetInventory(player).zeny));
}

// A negative amount adds money: three apples at 7 each are Pay(player, -21). The balance isn't
// checked here, so callers who charge must do so first, as BuyItems does.
void Pay(ZoneActor& player, int zeny) {
    GetInventory(player).zeny -= zeny;
    SendZeny(player);
}

constinit const ZoneHandlers kZoneNpcShopHandlers{.packets = kPackets, .onMapLoaded = OnMapLoaded};
