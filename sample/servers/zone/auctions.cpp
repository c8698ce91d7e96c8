// The auction house. What was bought, earned or not sold comes by mail. Who puts something up pays for the
// hours.
#include <algorithm>
#include <utility>

#include "platform/clock.h"
#include "sample/servers/zone/services.h"
#include "sample/servers/zone/zone.h"
#include "sample/things.h"
#include "session/items/item_rules.h"

namespace {

constexpr int kPageRows = 5;

std::uint32_t InHours(int hours) {
    return static_cast<std::uint32_t>(platform::SecondsSince1970()) + (hours * 3600);
}

const char* NameOf(int itemId) {
    constexpr std::pair<int, const char*> kNames[] = {
        {kSword, "Sword"},
        {kKnife, "Knife"},
        {kRod, "Rod"},
        {kBuckler, "Buckler"},
        {kRibbon, "Ribbon"},
        {kStrawHat, "Straw Hat"},
        {kLinenShirt, "Linen Shirt"},
        {kHareCard, "Hare Card"},
        {kClover, "Clover"},
        {kWoodenArrow, "Wooden Arrow"},
        {kIron, "Iron Lump"},
    };
    const auto name = std::ranges::find(kNames, itemId, &std::pair<int, const char*>::first);
    return name == std::end(kNames) ? "" : name->second;
}

auto Find(Zone& zone, int id) { return std::ranges::find(zone.auctions, id, &Auction::id); }

void Tell(const Being& player, AuctionAnswer answer) {
    Zone::Tell(player, PacketWriter(kTellAuctionResult).U8(answer));
}

// ---- Lists

template <typename Wanted>
void List(Zone& zone, Being& player, int page, Wanted isWanted) {
    std::vector<const Auction*> found;
    for (const Auction& auction : zone.auctions) {
        if (isWanted(auction)) found.push_back(&auction);
    }
    const int count = static_cast<int>(found.size()), first = std::clamp((page - 1) * kPageRows, 0, count);
    const int last = std::min(first + kPageRows, count);
    PacketWriter list(kTellAuctions);
    list.U32((count + kPageRows - 1) / kPageRows).U32(last - first);
    for (int i = first; i < last; ++i) {
        const Auction& auction = *found[i];
        const BagItem& item = auction.item;
        list.U32(auction.id).FixedText(auction.seller, kNameBytes).U16(item.itemId);
        list.U32(TypeOf(item.itemId)).U16(item.count);
        DescribeCondition(list, item);
        list.U32(auction.price).U32(auction.buyNow);
        list.FixedText(auction.buyer, kNameBytes).U32(auction.end);
    }
    Zone::Tell(player, list);
}

void Search(Zone& zone, Being& player, ByteReader& in) {
    const int kind = in.U16(), number = in.I32();
    const std::string text = in.FixedText(kNameBytes);
    List(zone, player, in.U16(), [&](const Auction& auction) {
        const int type = TypeOf(auction.item.itemId);
        switch (kind) {
            case kAuctionedArmours: return type == kArmourItem;
            case kAuctionedWeapons: return type == kWeaponItem;
            case kAuctionedCards: return type == kCardItem;
            case kAuctionedOthers: return type < 4 || type > 6;
            case kAuctionsByName:
                return std::string_view(NameOf(auction.item.itemId)).find(text) != text.npos;
            default: return auction.id == number;
        }
    });
}

void ListOwn(Zone& zone, Being& player, ByteReader& in) {
    const bool areBids = in.U16() == kOwnBids;
    List(zone, player, 1, [&](const Auction& a) { return (areBids ? a.buyer : a.seller) == player.name; });
}

// ---- Selling

void GiveBack(Being& player) {
    if (BagOf(player).putUp.count != 0) Give(player, std::exchange(BagOf(player).putUp, {}));
}
void Reset(Zone&, Being& player, ByteReader&) { GiveBack(player); }

void PutUp(Zone&, Being& player, ByteReader& in) {
    const int index = in.U16();
    GiveBack(player);
    BagOf(player).putUp = TakeOut(player, index, 1);
    const bool isTaken = BagOf(player).putUp.count != 0;
    Zone::Tell(player, PacketWriter(kTellAuctionItem).U16(index).U8(isTaken ? kIsDone : kIsNotDone));
}

void Create(Zone& zone, Being& player, ByteReader& in) {
    constexpr int kHour = 12000;  // zeny, as the client tells the player
    const int price = in.I32(), buyNow = in.I32(), hours = in.U16();
    if (BagOf(player).putUp.count == 0) return Tell(player, kAuctionNeedsItem);
    if (price <= 0 || buyNow <= price || hours < 1 || hours > 48) return Tell(player, kAuctionNeedsPrices);
    if (hours * kHour > BagOf(player).zeny) return Tell(player, kAuctionNeedsZeny);
    Pay(player, hours * kHour);
    zone.auctions.push_front(
        {zone.NextId(), player.name, std::exchange(BagOf(player).putUp, {}), price, buyNow, InHours(hours)});
    Tell(player, kAuctionDone);
}

void HandOver(Zone& zone, std::list<Auction>::iterator auction) {
    const std::string name = NameOf(auction->item.itemId);
    if (!auction->buyer.empty()) {
        Deliver(
            zone, auction->seller,
            {.sender = "Auctions", .title = "Sold: " + name, .text = "Well sold!", .zeny = auction->price});
    }
    const std::string& owner = auction->buyer.empty() ? auction->seller : auction->buyer;
    Deliver(zone, owner,
            {.sender = "Auctions", .title = name, .text = "It is yours.", .item = auction->item});
    zone.auctions.erase(auction);
}

void Cancel(Zone& zone, Being& player, ByteReader& in) {
    const auto auction = Find(zone, in.I32());
    if (auction == zone.auctions.end() || auction->seller != player.name) return Tell(player, kAuctionIsOver);
    if (!auction->buyer.empty()) return Tell(player, kAuctionHasBids);
    HandOver(zone, auction);
    Tell(player, kAuctionDone);
}

void End(Zone& zone, Being& player, ByteReader& in) {
    const auto auction = Find(zone, in.I32());
    const bool isHis =
        auction != zone.auctions.end() && auction->seller == player.name && !auction->buyer.empty();
    if (isHis) HandOver(zone, auction);
    Zone::Tell(player, PacketWriter(kAskEndAuction).U16(isHis ? kIsDone : kIsNotDone));
}

// ---- Buying

void Bid(Zone& zone, Being& player, ByteReader& in) {
    const auto auction = Find(zone, in.I32());
    const int amount = in.I32();
    if (auction == zone.auctions.end()) return Tell(player, kAuctionIsOver);
    if (auction->seller == player.name) return Tell(player, kAuctionIsOwn);
    if (amount <= auction->price) return Tell(player, kAuctionBidTooLow);
    if (amount > BagOf(player).zeny) return Tell(player, kAuctionNeedsZeny);
    if (!auction->buyer.empty()) {
        Deliver(zone, auction->buyer,
                {.sender = "Auctions",
                 .title = "Somebody bids more",
                 .text = "Your zeny are back.",
                 .zeny = auction->price});
    }
    auction->price = std::min(amount, auction->buyNow);
    auction->buyer = player.name;
    Pay(player, auction->price);
    if (auction->price == auction->buyNow) HandOver(zone, auction);
    Tell(player, kAuctionBidAccepted);
}

// What he had put up when he left is at hand again; what was waited for too long comes back.
void Arrive(Zone&, Being& player) { GiveBack(player); }
void Step(Zone& zone) {
    for (auto auction = zone.auctions.begin(); auction != zone.auctions.end();) {
        const auto next = std::next(auction);
        if (auction->end <= InHours(0)) HandOver(zone, auction);
        auction = next;
    }
}

void Open(Zone& zone) {
    struct Offer {
        const char* seller;
        int itemId, price, buyNow, hours, refineLevel;
    };
    constexpr Offer kOffers[] = {
        {"Hazel", kStrawHat, 120, 300, 20, 0},
        {"Hazel", kSword, 400, 900, 7, 4},
        {"Innkeeper", kHareCard, 500, 800, 44, 0},
    };
    for (const auto& [seller, itemId, price, buyNow, hours, refineLevel] : kOffers) {
        const BagItem item{.index = 0, .itemId = itemId, .count = 1, .refineLevel = refineLevel};
        zone.auctions.push_back({zone.NextId(), seller, item, price, buyNow, InHours(hours)});
    }
}

constexpr ZonePacket kAuctioneerPackets[] = {
    {kAskAuctionKind, Reset},
    {kAskAuctionItem, PutUp},
    {kAskStartAuction, Create},
    {kAskCancelAuction, Cancel},
    {kAskBid, Bid},
    {kAskEndAuction, End},
    {kAskSearchAuctions, Search},
    {kAskOwnAuctions, ListOwn},
};

}  // namespace

void OpenAuctions(Being& player) { Zone::Tell(player, PacketWriter(kTellAuctionWindow).U32(kOpensWindow)); }

constinit const ZoneSubject kAuctioneerSubject{
    .packets = kAuctioneerPackets, .open = Open, .step = Step, .arrive = Arrive};
