// Finds items in the shops of players.
#include <algorithm>
#include <vector>

#include "sample/servers/zone/bag.h"
#include "sample/servers/zone/services.h"
#include "sample/servers/zone/zone.h"

namespace {

constexpr int kSearches = 20;

void Search(Zone& zone, Being& player, ByteReader& in) {
    if (player.searchesLeft == 0)
        return Zone::Tell(player, PacketWriter(kTellShopSearchRefused).U8(kNoShopSearchLeft));
    const bool isBuying = in.U8() != 0;
    const int highest = in.I32(), lowest = in.I32(), items = in.U8();
    in.Skip(1);  // cards: the shops here have none
    std::vector<int> ids;
    for (int i = 0; i < items; ++i) ids.push_back(in.U16());
    PacketWriter found(kTellShopsFound);
    found.U8(1).U8(0).U8(player.searchesLeft - 1);
    int count = 0;
    for (const Being& owner : zone.Beings()) {
        if (owner.stall.isBuying != isBuying || owner.place.map != player.place.map) continue;
        for (const Stall::Goods& goods : owner.stall.goods) {
            const bool isWanted = std::ranges::find(ids, goods.itemId) != ids.end() &&
                                  goods.price >= lowest && (highest == 0 || goods.price <= highest);
            if (!isWanted) continue;
            ++count;
            found.U32(goods.index).U32(owner.id).FixedText(owner.stall.title, kShopTitleBytes);
            found.U16(goods.itemId).U8(TypeOf(goods.itemId)).U32(goods.price);
            found.U16(goods.count).Skip(9);
        }
    }
    if (count == 0) return Zone::Tell(player, PacketWriter(kTellShopSearchRefused).U8(kNoShopsFound));
    --player.searchesLeft;
    Zone::Tell(player, found);
}

// Where the shop is.
void Choose(Zone& zone, Being& player, ByteReader& in) {
    const Being* owner = zone.Find(in.I32());
    if (owner == nullptr || owner->stall.goods.empty())
        return Zone::Tell(player, PacketWriter(kTellShopSearchRefused).U8(kFoundShopGone));
    const Cell& cell = owner->place.cell;
    Zone::Tell(player, PacketWriter(kTellShopPlace).U16(cell.x).U16(cell.y));
}

constexpr ZonePacket kShopFinderPackets[] = {{kAskSearchShops, Search}, {kAskShopPlace, Choose}};

}  // namespace

void OpenShopSearch(Being& player) {
    player.searchesLeft = kSearches;
    Zone::Tell(player, PacketWriter(kTellShopSearch).U16(0).U8(kSearches));
}

constinit const ZoneSubject kShopFinderSubject{.packets = kShopFinderPackets};
