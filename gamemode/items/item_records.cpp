/*
 * Turns the bytes of a packet into items. The caller's `ItemFormat` decides which optional fields
 * `ReadItem` takes, and its `Size()` tells `ReadItems` whether another whole record is left. Both
 * must agree on the bytes of a record, or all later items are read from the wrong place.
 */
#include "gamemode/items/item_records.h"

namespace {

ItemInfo ReadItem(ByteReader& in, const ItemFormat& form) {
    ItemInfo item;
    item.itemIndex = in.U16();
    item.SetItemId(in.U16());
    item.type = in.U8();
    item.identified = in.U8() != 0;
    // Equipment has no count in its record, so it counts as one piece. The next two bytes are its
    // location, while for a stack they are the count.
    item.count = 1;
    (form.isEquipment ? item.location : item.count) = in.U16();
    item.wearState = in.U16();
    if (form.isEquipment) {
        item.damaged = in.U8() != 0;
        item.refineLevel = in.U8();
    }
    if (form.hasCards) ReadCards(in, item);
    if (form.hasTime) item.expirationTime = in.I32();
    if (form.hasBinding) {
        item.binding = ItemBinding{in.I16()};
        item.extraWord = in.U16();
    }
    return item;
}

}  // namespace

std::vector<ItemInfo> ReadItems(ByteReader& in, const ItemFormat& form) {
    std::vector<ItemInfo> items;
    // With 65 bytes left and `kFullEquipFormat`, which takes 10 + 2 + 8 + 4 + 4 = 28, this makes
    // room for 2 items, and 9 bytes stay unread.
    items.reserve(in.BytesLeft() / form.Size());
    while (in.BytesLeft() >= form.Size()) items.push_back(ReadItem(in, form));
    // Only stacks can be dropped here, since equipment has the count 1.
    std::erase_if(items, [](const ItemInfo& item) { return item.count == 0; });
    return items;
}

void ReadCards(ByteReader& in, ItemInfo& item) {
    for (int& card : item.cards) card = in.U16();
}

// Here the three state fields are adjacent. In the records of `ReadItem`, the count or location
// and the wear state lie between them, so the two can't share this code.
void ReadCondition(ByteReader& in, ItemInfo& item) {
    item.identified = in.U8() != 0;
    item.damaged = in.U8() != 0;
    item.refineLevel = in.U8();
    ReadCards(in, item);
}
