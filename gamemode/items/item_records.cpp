#include "gamemode/items/item_records.h"

namespace {

ItemInfo ReadItem(ByteReader& in, const ItemForm& form) {
    ItemInfo item;
    item.m_itemIndex = in.U16();
    item.SetItemId(in.U16());
    item.m_type = in.U8();
    item.m_identified = in.U8() != 0;
    item.m_count = 1;
    (form.isEquipment ? item.m_location : item.m_count) = in.U16();
    item.m_wearState = in.U16();
    if (form.isEquipment) {
        item.m_damaged = in.U8() != 0;
        item.m_refineLevel = in.U8();
    }
    if (form.hasCards) ReadCards(in, item);
    if (form.hasTime) item.m_expirationTime = in.I32();
    if (form.hasKind) {
        item.m_kind = in.I16();
        item.m_extraWord = in.U16();
    }
    return item;
}

}  // namespace

std::vector<ItemInfo> ReadItems(ByteReader& in, const ItemForm& form) {
    std::vector<ItemInfo> items;
    items.reserve(in.Left() / form.Size());
    while (in.Left() >= form.Size()) items.push_back(ReadItem(in, form));
    return items;
}

void ReadCards(ByteReader& in, ItemInfo& item) {
    for (int& card : item.m_cards) card = in.U16();
}

void ReadCondition(ByteReader& in, ItemInfo& item) {
    item.m_identified = in.U8() != 0;
    item.m_damaged = in.U8() != 0;
    item.m_refineLevel = in.U8();
    ReadCards(in, item);
}
