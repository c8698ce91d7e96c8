// Finds items in the shops of players.
#include <algorithm>
#include <vector>

#include "sample/servers/zone/inventory.h"
#include "sample/servers/zone/services.h"
#include "sample/servers/zone/zone.h"

namespace {

// Lets a player search the shops on his map a limited number of times and then ask where a found
// shop stands. OpenShopSearch fills player.searchesLeft, and SearchShops uses it up.
// SendShopPosition takes an owner's id, which the search results carry for each match.
constexpr int kMaxSearches = 20;

void SearchShops(Zone& zone, ZoneActor& player, ByteReader& in) {
    if (player.searchesLeft == 0)
        return Zone::Send(player, PacketWriter(kTellShopSearchRefused).U8(kNoShopSearchLeft));
    const bool isBuying = in.U8() != 0;
    const int highest = in.I32(), lowest = in.I32(), items = in.U8();
    in.Skip(1);  // Skips the number of wanted cards, because no item in the sample's shops has cards.
    std::vector<int> ids;
    for (int i = 0; i < items; ++i) ids.push_back(in.U16());
    PacketWriter found(kTellShopsFound);
    // Announces the number of searches that remain after this one, although the field itself only
    // changes once something was found.
    found.U8(1).U8(0).U8(player.searchesLeft - 1);
    int count = 0;
    for (const ZoneActor& owner : zone.GetActors()) {
        if (owner.shop.isBuying != isBuying || owner.position.map != player.position.map) continue;
        for (const PlayerShop::Goods& goods : owner.shop.goods) {
            // A highest price of 0 means no upper limit: with lowest 100 and highest 0, goods at
            // 5000 match and goods at 90 don't.
            const bool isWanted = std::ranges::find(ids, goods.itemId) != ids.end() &&
                                  goods.price >= lowest && (highest == 0 || goods.price <= highest);
            if (!isWanted) continue;
            ++count;
            found.U32(goods.index).U32(owner.id).FixedText(owner.shop.title, kShopTitleBytes);
            found.U16(goods.itemId).U8(GetItemType(goods.itemId)).U32(goods.price);
            found.U16(goods.count).Skip(9);
        }
    }
    // A search without results costs nothing, because this return comes before the decrement.
    if (count == 0) return Zone::Send(player, PacketWriter(kTellShopSearchRefused).U8(kNoShopsFound));
    --player.searchesLeft;
    Zone::Send(player, found);
}

void SendShopPosition(Zone& zone, ZoneActor& player, ByteReader& in) {
    const ZoneActor* owner = zone.Find(in.I32());
    // The shop may have closed or sold out since the search, so an owner without goods is treated
    // like a missing one.
    if (owner == nullptr || owner->shop.goods.empty())
        return Zone::Send(player, PacketWriter(kTellShopSearchRefused).U8(kFoundShopGone));
    const Cell& cell = owner->position.cell;
    Zone::Send(player, PacketWriter(kTellShopPlace).U16(cell.x).U16(cell.y));
}

constexpr ZonePacket kPackets[] = {{kAskSearchShops, SearchShops}, {kAskShopPlace, SendShopPosition}};

}  // namespace

void OpenShopSearch(ZoneActor& player) {
    player.searchesLeft = kMaxSearches;
    Zone::Send(player, PacketWriter(kTellShopSearch).U16(0).U8(kMaxSearches));
}

constinit const ZoneHandlers kZoneShopSearchHandlers{.packets = kPackets};
