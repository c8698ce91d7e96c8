// The auction house. What was bought, earned or not sold comes by mail. Putting something up costs nothing
// here.
#include <algorithm>
#include <ctime>
#include <list>
#include <utility>

#include "sample/servers/zone/services.h"
#include "sample/servers/zone/zone.h"

namespace {

constexpr std::size_t kNameSize = 24;
constexpr int kPageRows = 5;
enum Result { kDone = 1, kRefused = 2, kBidAccepted = 6, kBidRefused = 7 };
enum { kTaken = 0, kNotTaken = 1 };

struct Auction {
    int id;
    std::string seller;
    BagItem item;
    int price, buyNow;
    std::uint32_t end;  // seconds since 1970
    std::string buyer{};
};

std::uint32_t InHours(int hours) {
    return static_cast<std::uint32_t>(std::time(nullptr)) + Word(hours * 3600);
}

const char* NameOf(int itemId) {
    constexpr std::pair<int, const char*> kNames[] = {
        {1130, "Sword"},  {1230, "Knife"},        {1630, "Rod"},         {2130, "Round Shield"},
        {2240, "Ribbon"}, {2241, "Straw Hat"},    {2330, "Linen Shirt"}, {4040, "Hare Card"},
        {940, "Clover"},  {1740, "Wooden Arrow"}, {941, "Iron Lump"}};
    const auto name = std::ranges::find(kNames, itemId, &std::pair<int, const char*>::first);
    return name == std::end(kNames) ? "" : name->second;
}

std::list<Auction>& Auctions() {
    constexpr int kMakerless = 0;
    static std::list<Auction> auctions = {
        {1, "Hazel", {.index = kMakerless, .itemId = 2241, .count = 1}, 120, 300, InHours(20)},
        {2,
         "Hazel",
         {.index = kMakerless, .itemId = 1130, .count = 1, .refineLevel = 4},
         400,
         900,
         InHours(7)},
        {3, "Innkeeper", {.index = kMakerless, .itemId = 4040, .count = 1}, 500, 800, InHours(44)},
    };
    return auctions;
}

std::list<Auction>::iterator Find(int id) { return std::ranges::find(Auctions(), id, &Auction::id); }

void Tell(const Being& player, Result result) { Zone::Tell(player, PacketWriter(0x250).U8(result)); }

// ---- Lists

template <typename Wanted>
void List(Being& player, int page, Wanted isWanted) {
    std::vector<const Auction*> found;
    for (const Auction& auction : Auctions()) {
        if (isWanted(auction)) found.push_back(&auction);
    }
    const int count = static_cast<int>(found.size()), first = std::clamp((page - 1) * kPageRows, 0, count);
    const int last = std::min(first + kPageRows, count);
    PacketWriter list(0x252);
    list.U32(Word((count + kPageRows - 1) / kPageRows)).U32(Word(last - first));
    for (int i = first; i < last; ++i) {
        const Auction& auction = *found[static_cast<std::size_t>(i)];
        const BagItem& item = auction.item;
        list.U32(Word(auction.id)).FixedText(auction.seller, kNameSize).U16(Word(item.itemId));
        list.U32(Word(TypeOf(item.itemId))).U16(Word(item.count));
        DescribeCondition(list, item);
        list.U32(Word(auction.price)).U32(Word(auction.buyNow));
        list.FixedText(auction.buyer, kNameSize).U32(auction.end);
    }
    Zone::Tell(player, list);
}

void Search(Zone&, Being& player, ByteReader& in) {
    enum { kArmours = 0, kWeapons = 1, kCards = 2, kOthers = 3, kByName = 4 };
    const int kind = in.U16(), number = in.I32();
    const std::string text = in.FixedText(kNameSize);
    List(player, in.U16(), [&](const Auction& auction) {
        const int type = TypeOf(auction.item.itemId);
        switch (kind) {
            case kArmours: return type == 4;
            case kWeapons: return type == 5;
            case kCards: return type == 6;
            case kOthers: return type < 4 || type > 6;
            case kByName: return std::string_view(NameOf(auction.item.itemId)).find(text) != text.npos;
            default: return auction.id == number;
        }
    });
}

void ListOwn(Zone&, Being& player, ByteReader& in) {
    const bool areBids = in.U16() != 0;
    List(player, 1, [&](const Auction& a) { return (areBids ? a.buyer : a.seller) == player.name; });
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
    Zone::Tell(player, PacketWriter(0x256).U16(Word(index)).U8(isTaken ? kTaken : kNotTaken));
}

void Create(Zone&, Being& player, ByteReader& in) {
    static int lastId = 100;
    const int price = in.I32(), buyNow = in.I32(), hours = in.U16();
    if (BagOf(player).putUp.count == 0 || price <= 0 || buyNow <= price || hours < 1 || hours > 48)
        return Tell(player, kRefused);
    Auctions().push_front(
        {++lastId, player.name, std::exchange(BagOf(player).putUp, {}), price, buyNow, InHours(hours)});
    Tell(player, kDone);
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
    Auctions().erase(auction);
}

void Cancel(Zone& zone, Being& player, ByteReader& in) {
    const auto auction = Find(in.I32());
    const bool isHis =
        auction != Auctions().end() && auction->seller == player.name && auction->buyer.empty();
    if (isHis) HandOver(zone, auction);
    Tell(player, isHis ? kDone : kRefused);
}

void End(Zone& zone, Being& player, ByteReader& in) {
    enum { kEnded = 0, kNotEnded = 1 };
    const auto auction = Find(in.I32());
    const bool isHis =
        auction != Auctions().end() && auction->seller == player.name && !auction->buyer.empty();
    if (isHis) HandOver(zone, auction);
    Zone::Tell(player, PacketWriter(0x25d).U16(isHis ? kEnded : kNotEnded));
}

// ---- Buying

void Bid(Zone& zone, Being& player, ByteReader& in) {
    const auto auction = Find(in.I32());
    const int amount = in.I32();
    const bool isFine = auction != Auctions().end() && auction->seller != player.name &&
                        amount > auction->price && amount <= BagOf(player).zeny;
    if (!isFine) return Tell(player, kBidRefused);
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
    Tell(player, kBidAccepted);
}

// What he had put up when he left is at hand again; what was waited for too long comes back.
void Arrive(Zone&, Being& player) { GiveBack(player); }
void Step(Zone& zone) {
    for (auto auction = Auctions().begin(); auction != Auctions().end();) {
        const auto next = std::next(auction);
        if (auction->end <= InHours(0)) HandOver(zone, auction);
        auction = next;
    }
}

constexpr ZonePacket kPackets[] = {
    {0x24b, Reset}, {0x24c, PutUp}, {0x24d, Create}, {0x24e, Cancel},
    {0x24f, Bid},   {0x25d, End},   {0x251, Search}, {0x25c, ListOwn},
};

}  // namespace

void OpenAuctions(Being& player) { Zone::Tell(player, PacketWriter(0x25f).U32(0)); }

constinit const ZoneSubject kAuctioneerSubject{.packets = kPackets, .step = Step, .arrive = Arrive};
