/*
 * Reads fixed-size records until too few bytes are left for another one, so the packet needs no
 * count of its goods.
 */
#include "gamemode/trade/shop_records.h"

#include "gamemode/items/item_records.h"
#include "session/items/item_list.h"

void ReadShopGoods(ByteReader& in, ItemList& goods) {
    constexpr std::size_t kEntry = 22;
    goods.Clear();
    while (in.BytesLeft() >= kEntry) {
        ItemInfo item;
        item.price = item.price2 = in.I32();
        item.count = in.I16();
        item.itemIndex = in.I16();
        item.type = in.U8();
        item.SetItemId(in.U16());
        ReadCondition(in, item);
        goods.Add(item);
    }
}

void ReadWantedGoods(ByteReader& in, ItemList& goods) {
    constexpr std::size_t kEntry = 9;
    goods.Clear();
    // These records carry no index, so the items are numbered from 1 in the order of the packet.
    // With 20 bytes left, two are read.
    for (int index = 1; in.BytesLeft() >= kEntry; ++index) {
        ItemInfo item;
        item.itemIndex = index;
        item.price = item.price2 = in.I32();
        item.count = in.I16();
        item.type = in.U8();
        item.SetItemId(in.U16());
        item.identified = true;
        goods.Add(item);
    }
}
