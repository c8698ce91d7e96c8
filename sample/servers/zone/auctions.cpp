// The auction house. Buyers get their items by mail. Sellers get the zeny or the unsold item by mail, and pay
// a fee for each hour.
#include <algorithm>
#include <utility>

#include "platform/clock.h"
#include "sample/content_ids.h"
#include "sample/servers/zone/services.h"
#include "sample/servers/zone/zone.h"
#include "session/items/item_rules.h"

namespace {

constexpr int kPageRows = 5;

std::uint32_t GetTimeAfterHours(int hours) {
    // An absolute time in seconds, so 0 hours gives the present, which Step compares with the end
    // of each auction.
    return static_cast<std::uint32_t>(platform::SecondsSince1970()) + (hours * 3600);
}

const char* GetAuctionItemName(int itemId) {
    // Searches by name and the titles of mails use these names, so a new item that can be
    // auctioned needs an entry here.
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

void SendResult(const ZoneActor& player, AuctionAnswer answer) {
    Zone::Send(player, PacketWriter(kTellAuctionResult).U8(answer));
}

// ---- Lists

template <typename Wanted>
void SendAuctions(Zone& zone, ZoneActor& player, int page, Wanted isWanted) {
    // The pointers stay valid because the list of auctions doesn't change before the packet is
    // written.
    std::vector<const Auction*> found;
    for (const Auction& auction : zone.auctions) {
        if (isWanted(auction)) found.push_back(&auction);
    }
    // Pages count from 1. With 12 matches, page 3 shows rows 10 and 11, and the number of pages is
    // (12 + 4) / 5 = 3. Page 4 would begin at 15, which is clamped to 12 and gives an empty list.
    // Page 0 is clamped to the first row.
    const int count = static_cast<int>(found.size()), first = std::clamp((page - 1) * kPageRows, 0, count);
    const int last = std::min(first + kPageRows, count);
    PacketWriter list(kTellAuctions);
    list.U32((count + kPageRows - 1) / kPageRows).U32(last - first);
    for (int i = first; i < last; ++i) {
        const Auction& auction = *found[i];
        const SampleItem& item = auction.item;
        list.U32(auction.id).FixedText(auction.seller, kNameBytes).U16(item.itemId);
        list.U32(GetItemType(item.itemId)).U16(item.count);
        WriteItemDetails(list, item);
        list.U32(auction.price).U32(auction.buyNow);
        list.FixedText(auction.buyer, kNameBytes).U32(auction.end);
    }
    Zone::Send(player, list);
}

void SearchAuctions(Zone& zone, ZoneActor& player, ByteReader& in) {
    // The fields have to be read in the packet's order: kind, number, text and, in the call below,
    // the page.
    const int kind = in.U16(), number = in.I32();
    const std::string text = in.FixedText(kNameBytes);
    SendAuctions(zone, player, in.U16(), [&](const Auction& auction) {
        const int type = GetItemType(auction.item.itemId);
        switch (kind) {
            case kAuctionedArmours: return type == kArmourItem;
            case kAuctionedWeapons: return type == kWeaponItem;
            case kAuctionedCards: return type == kCardItem;
            case kAuctionedOthers: return type < 4 || type > 6;
            case kAuctionsByName:
                return std::string_view(GetAuctionItemName(auction.item.itemId)).find(text) != text.npos;
            // Any other kind looks for the one auction with this id.
            default: return auction.id == number;
        }
    });
}

void SendOwnAuctions(Zone& zone, ZoneActor& player, ByteReader& in) {
    // An auction knows only its highest bidder, so one on which the player has been outbid is no
    // longer among the player's bids.
    const bool areBids = in.U16() == kOwnBids;
    SendAuctions(zone, player, 1,
                 [&](const Auction& a) { return (areBids ? a.buyer : a.seller) == player.name; });
}

// ---- Selling

void ReturnAuctionItem(ZoneActor& player) {
    // Between SetAuctionItem and Create, the chosen item is in auctionItem and not among the
    // player's items. The exchange empties that place, so a second call gives nothing back twice.
    if (GetInventory(player).auctionItem.count != 0)
        GiveItem(player, std::exchange(GetInventory(player).auctionItem, {}));
}
void Reset(Zone&, ZoneActor& player, ByteReader&) { ReturnAuctionItem(player); }

void SetAuctionItem(Zone&, ZoneActor& player, ByteReader& in) {
    const int index = in.U16();
    // An item chosen earlier has to go back first, or the next line would overwrite it and the
    // player would lose it.
    ReturnAuctionItem(player);
    GetInventory(player).auctionItem = TakeItemSilently(player, index, 1);
    // A count of 0 marks an empty place, here and in Create.
    const bool isTaken = GetInventory(player).auctionItem.count != 0;
    Zone::Send(player, PacketWriter(kTellAuctionItem).U16(index).U8(isTaken ? kIsDone : kIsNotDone));
}

void Create(Zone& zone, ZoneActor& player, ByteReader& in) {
    constexpr int kFeePerHour = 12000;  // The fee for one hour, in zeny. The client shows the same fee.
    const int price = in.I32(), buyNow = in.I32(), hours = in.U16();
    if (GetInventory(player).auctionItem.count == 0) return SendResult(player, kAuctionNeedsItem);
    // The limit of 48 hours also keeps the fee small enough for an int: at most 48 * 12000 =
    // 576000. All checks come before the payment, so a refused player keeps the zeny and the
    // chosen item.
    if (price <= 0 || buyNow <= price || hours < 1 || hours > 48)
        return SendResult(player, kAuctionNeedsPrices);
    if (hours * kFeePerHour > GetInventory(player).zeny) return SendResult(player, kAuctionNeedsZeny);
    Pay(player, hours * kFeePerHour);
    // New auctions go to the front, so lists show them first. Emptying auctionItem keeps
    // ReturnAuctionItem from giving the player the item that is now for sale.
    zone.auctions.push_front({zone.MakeId(), player.name, std::exchange(GetInventory(player).auctionItem, {}),
                              price, buyNow, GetTimeAfterHours(hours)});
    SendResult(player, kAuctionDone);
}

// Ends an auction with or without a buyer and removes it, so the iterator is invalid afterwards.
// No zeny is taken here, because the highest bidder paid in PlaceBid. With a buyer, the seller
// gets the price and the buyer the item. Without one, the item goes back to the seller.
void CompleteAuction(Zone& zone, std::list<Auction>::iterator auction) {
    const std::string name = GetAuctionItemName(auction->item.itemId);
    if (!auction->buyer.empty()) {
        DeliverMail(
            zone, auction->seller,
            {.sender = "Auctions", .title = "Sold: " + name, .text = "Well sold!", .zeny = auction->price});
    }
    // This refers to a name inside the auction, so the auction may only be erased after the mail
    // has been delivered.
    const std::string& owner = auction->buyer.empty() ? auction->seller : auction->buyer;
    DeliverMail(zone, owner,
                {.sender = "Auctions", .title = name, .text = "It is yours.", .item = auction->item});
    zone.auctions.erase(auction);
}

void CancelAuction(Zone& zone, ZoneActor& player, ByteReader& in) {
    const auto auction = Find(zone, in.I32());
    if (auction == zone.auctions.end() || auction->seller != player.name)
        return SendResult(player, kAuctionIsOver);
    // The bidder has already paid, so a seller can cancel only before the first bid.
    // CompleteAuction then mails the item back, but the fee isn't returned.
    if (!auction->buyer.empty()) return SendResult(player, kAuctionHasBids);
    CompleteAuction(zone, auction);
    SendResult(player, kAuctionDone);
}

// Lets the seller end the auction early at the present price, provided that somebody has bid. The
// answer has the same packet id as the request.
void AcceptHighestBid(Zone& zone, ZoneActor& player, ByteReader& in) {
    const auto auction = Find(zone, in.I32());
    const bool isHis =
        auction != zone.auctions.end() && auction->seller == player.name && !auction->buyer.empty();
    if (isHis) CompleteAuction(zone, auction);
    Zone::Send(player, PacketWriter(kAskEndAuction).U16(isHis ? kIsDone : kIsNotDone));
}

// ---- Buying

void PlaceBid(Zone& zone, ZoneActor& player, ByteReader& in) {
    const auto auction = Find(zone, in.I32());
    const int amount = in.I32();
    if (auction == zone.auctions.end()) return SendResult(player, kAuctionIsOver);
    if (auction->seller == player.name) return SendResult(player, kAuctionIsOwn);
    if (amount <= auction->price) return SendResult(player, kAuctionBidTooLow);
    if (amount > GetInventory(player).zeny) return SendResult(player, kAuctionNeedsZeny);
    // The previous bidder has to be paid back before price and buyer are overwritten below. This
    // also holds for players who outbid themselves: they pay the whole new price and get the old
    // one by mail.
    if (!auction->buyer.empty()) {
        DeliverMail(zone, auction->buyer,
                    {.sender = "Auctions",
                     .title = "Somebody bids more",
                     .text = "Your zeny is back.",
                     .zeny = auction->price});
    }
    // Nobody pays more than buyNow. With a price of 120 and a buyNow of 300, a bid of 350 costs
    // 300 and ends the auction at once.
    auction->price = std::min(amount, auction->buyNow);
    auction->buyer = player.name;
    Pay(player, auction->price);
    // CompleteAuction reads the new price and buyer and erases the auction, so this has to come
    // after the lines above, and the iterator can't be used after it.
    if (auction->price == auction->buyNow) CompleteAuction(zone, auction);
    SendResult(player, kAuctionBidAccepted);
}

// Gives the player back an item that was chosen for an auction, if the auction never began.
void OnMapLoaded(Zone&, ZoneActor& player) { ReturnAuctionItem(player); }
void Step(Zone& zone) {
    for (auto auction = zone.auctions.begin(); auction != zone.auctions.end();) {
        // CompleteAuction erases the auction, so its successor is fetched first. Erasing from a
        // std::list leaves the other iterators valid.
        const auto next = std::next(auction);
        if (auction->end <= GetTimeAfterHours(0)) CompleteAuction(zone, auction);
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
    // These auctions are there from the start, in the order of the table, and no fee is paid for
    // them. A first bid has to be above the price: at least 121 for the hat.
    for (const auto& [seller, itemId, price, buyNow, hours, refineLevel] : kOffers) {
        const SampleItem item{.index = 0, .itemId = itemId, .count = 1, .refineLevel = refineLevel};
        zone.auctions.push_back({zone.MakeId(), seller, item, price, buyNow, GetTimeAfterHours(hours)});
    }
}

// The handlers share one signature so that they fit into this table, which is why some have
// parameters that they don't use.
constexpr ZonePacket kPackets[] = {
    {kAskAuctionKind, Reset},
    {kAskAuctionItem, SetAuctionItem},
    {kAskStartAuction, Create},
    {kAskCancelAuction, CancelAuction},
    {kAskBid, PlaceBid},
    {kAskEndAuction, AcceptHighestBid},
    {kAskSearchAuctions, SearchAuctions},
    {kAskOwnAuctions, SendOwnAuctions},
};

}  // namespace

void OpenAuctions(ZoneActor& player) {
    // Only opens the window. What the player does in it arrives as the packets in kPackets.
    Zone::Send(player, PacketWriter(kTellAuctionWindow).U32(kOpensWindow));
}

constinit const ZoneHandlers kZoneAuctionHandlers{
    .packets = kPackets, .open = Open, .step = Step, .onMapLoaded = OnMapLoaded};
