#include "gamemode/trade/shop_records.h"

#include "gamemode/items/item_records.h"

void ReadShopGoods(ByteReader& in, void (CSession::*add)(const ItemInfo&)) {
    constexpr std::size_t kEntry = 22;
    while (in.Left() >= kEntry) {
        ItemInfo item;
        item.m_price = item.m_price2 = in.I32();
        item.m_count = in.I16();
        item.m_itemIndex = in.I16();
        item.m_type = in.U8();
        item.SetItemId(in.U16());
        ReadCondition(in, item);
        (g_session.*add)(item);
    }
}

void ReadWantedGoods(ByteReader& in, void (CSession::*add)(const ItemInfo&)) {
    constexpr std::size_t kEntry = 9;
    for (int index = 1; in.Left() >= kEntry; ++index) {
        ItemInfo item;
        item.m_itemIndex = index;
        item.m_price = item.m_price2 = in.I32();
        item.m_count = in.I16();
        item.m_type = in.U8();
        item.SetItemId(in.U16());
        item.m_identified = true;
        (g_session.*add)(item);
    }
}
